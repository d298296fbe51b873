#include "levels/gamecontainer50/gamecontainer50.h"

namespace levels {

static const LevelSheet level50 = {
    .number = 50,
    .row = {"main2", "main4", "main1", "main3"},
    .start = "main2",
    .views = {{.number = 1, .scene = "main3", .scale = 4, .way = 3},
              {.number = 2, .scene = "main4", .scale = 7},
              {.number = 5,
               .scene = "main4",
               .scale = 4,
               .seen = "puzzle8",
               .neverRewinds = true,
               .gone = Reached{"puzzle4", 2},
               .way = 21},
              {.number = 3, .scene = "main2", .scale = 5, .rewound = ViewSheet::onFrame2ByButton, .way = 2, .solution = 412},
              {.number = 4, .scene = "main1", .scale = 6}},
    .hotspots = {"zoom4", "zoom3", "zoom1", "zoom2", "zoom5"},
    .dog = GuardSheet{},
    .lastYes = 1,
    .puzzle = {.back = "main1",
               .done = 2,
               .wait = 0,
               .soundFromVersion1 = false,
               .entrance = 69},
    .skipPanel = {.paidHintOnPress = true},
    // only menu and time stay over the ending
    .door = {.condition = "puzzle7",
             .hides = {"puz4", "main3", "main4", "gadgets", "Bghint", "bulb", "mcGamePlayUI.walk", "invbtn", "invbtn1", "bg_inMc", "indicationbox"}},
    .drops = {{.where = "zoom2", .target = "puz2", .label = "a2", .variable = "puzzle2", .sound = "itemcollect", .taken = "puzzle1", .used = 2, .key = 131}},
    .musicAfterEffect = .3,
    .tip = "tip.mirrors",
};

gamecontainer50::gamecontainer50(stage::Stage& stage) : Level(stage, level50) {
  shows("v", *ansar2);
  props.add(Item{.clip = "puz1", .progress = puzzle1});
  props.add(Steps{.clip = "puz2", .stages = {{puzzle2, 1, "slide"}, {puzzle2, 2}}, .closes = 500});
  props.add(WheelBox{.clip = "puz3",
                     .progress = puzzle4,
                     .answer = *ansar2,
                     .clueSeen = [this] { return puzzle8 >= 1; },
                     .lid = "slide",
                     .button = "",
                     .startsAtOne = true,
                     .opensSilently = true,
                     .closes = 100,
                     .chimes = true});
  props.add(WayIn{.clip = "puz4", .progress = puzzle9, .free = [this] { return puzzle4 >= 2; }, .chimes = true});
  scenes.script("puz5", "a1", [this] { puz5fun1(); });
}

// Locked, until whoever comes back from the counter sees it spring open.
void gamecontainer50::puz5fun1() {
  if (puzzle25 >= 1) return clip("puz5").gotoAndStop("a2");
  if (!at("main4")) return;
  if (puzzle2 < 2) {
    clip("zoom5").visible = false;
    return use.answers(clip("puz5"), 3);
  }
  puzzle25 = 1;
  sound.playsound("slide");
  clip("puz5").play();
}

void gamecontainer50::checfun() {
  for (int row = 0; row < 3; ++row) {
    bool right = true;
    for (int place = row * 3 + 1; place <= row * 3 + 3; ++place) right = right && mirrors.on(place) == place;
    clip("puz11.l" + std::to_string(row + 1)).gotoAndStop(right ? 2 : 1);
  }
}

// ---------------------------------------------------------------- the end of the journey

// Whoever left it half-way sees it again from the start.
void gamecontainer50::arrived(const std::string& label) {
  if (label == "main1") puzzle15 = 0;
}

void gamecontainer50::pauseGame() {
  Level::pauseGame();
  if (opening()) clip("doora1").stop();
}

void gamecontainer50::everySecond() {
  if (opening()) clip("doora1").play();
}

}  // namespace levels
