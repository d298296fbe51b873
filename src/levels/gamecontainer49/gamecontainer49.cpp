#include "levels/gamecontainer49/gamecontainer49.h"

namespace levels {

static const LevelSheet level49 = {
    .number = 49,
    .row = {"main2", "main4", "main1", "main3"},
    .start = "main4",
    .views = {{.number = 1, .scene = "main3", .scale = 10},
              {.number = 2, .scene = "main3", .scale = 3, .comes = Reached{"puzzle26"}, .way = 3},
              {.number = 5,
               .scene = "main2",
               .scale = 3,
               .seen = "puzzle8",
               .neverRewinds = true,
               .gone = Reached{"puzzle4", 2},
               .comes = Reached{"puzzle18"},
               .way = 131},
              {.number = 3, .scene = "main4", .scale = 6, .rewound = ViewSheet::onFrame2ByButton, .tap = 6, .way = 5, .solution = 61},
              {.number = 4, .scene = "main1", .scale = 6}},
    .hotspots = {"zoom4", "zoom5", "zoom1", "zoom2", "zoom3"},
    .messages = {{8, "message.shy"}},
    .secondCameras = GuardSheet{.thrownOutOf = {5}},
    .dog = GuardSheet{.safe = "main1", .hint = 8, .way = 1},
    .puzzle = {.back = "main1",
               .done = 2,
               .wait = 50,
               .ends = 500,
               .figure = "mc",
               .loop = "mpuzanim1",
               .soundFromVersion1 = false},
    .skipPanel = {.paidHintOnPress = true},
    .door = {.condition = "puzzle7", .hides = {"main3", "main4"}},
    .drops = {{.where = "main2",
               .target = "noball",
               .label = "a1",
               .variable = "puzzle18",
               .sound = "slide",
               .taken = "puzzle2",
               .unwatched = true,
               .key = 131}},
    .musicAfterEffect = .3,
    .tip = "tip.gargoyles",
};

gamecontainer49::gamecontainer49(stage::Stage& stage) : Level(stage, level49) {
  shows("v", *ansar2);
  props.add(Cover{.clip = "puz1", .progress = puzzle1, .sound = "slide", .closes = 400});
  props.add(Item{.clip = "puz2", .progress = puzzle2});
  props.add(WheelBox{.clip = "puz3",
                     .progress = puzzle4,
                     .answer = *ansar2,
                     .clueSeen = [this] { return puzzle8 >= 1; },
                     .lid = "slide",
                     .effect = "btn7",
                     .button = "",
                     .opens = 0,
                     .startsAtOne = true,
                     .closes = 100});
  props.add(WayIn{.clip = "puz4",
                  .progress = puzzle5,
                  .open = 2,
                  .free = [this] { return puzzle4 >= 2; },
                  .unlocked = &puzzle5,
                  .closes = 100,
                  .chimes = true});
  scenes.script("dust_bin", "a1", [this] { dust_binfun1(); });
  scenes.script("dust_bin", "a2", [this] { dust_binfun2(); });
  scenes.script("noball", "a1", [this] { nozoomfun1(); });
  scenes.script("noball", "a2", [this] { nozoomfun2(); });
}

// Other dust bins can be searched. This one only moves for cheese.
void gamecontainer49::arrived(const std::string& label) {
  if (label == "main3") clip("dust_bin").off(Event::click);
}

// It has stood there, or sat, until now.
void gamecontainer49::reveal(int view) {
  const std::string number = std::to_string(view);
  clip("puz" + number).visible = true;
  clip("zoom" + number).visible = scenes.isMain(scenes.label());
}

// ---------------------------------------------------------------- the dust bin, and who is in it

void gamecontainer49::dust_binfun1() {
  if (puzzle26 >= 1) return clip("dust_bin").gotoAndStop("a2");
  if (!at("main3") || puzzle1 < 1) return;
  input.hold();
  sound.playsound("slide");
  clip("dust_bin").play();
}

void gamecontainer49::dust_binfun2() {
  if (puzzle26 >= 1) return;
  puzzle26 = 1;
  scenes.go("main3");
}

// ---------------------------------------------------------------- the gargoyle

void gamecontainer49::nozoomfun1() {
  if (puzzle18 >= 1) clip("noball").gotoAndStop("a2");
}

void gamecontainer49::nozoomfun2() {
  if (puzzle4 < 2) reveal(5);
}

}  // namespace levels
