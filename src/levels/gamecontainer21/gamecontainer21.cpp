#include "levels/gamecontainer21/gamecontainer21.h"

namespace levels {

static const LevelSheet level21 = {
    .number = 21,
    .row = {"main1", "main2", "main4", "main3"},
    .views = {{.number = 1, .scene = "main3", .scale = 8},
              {.number = 2,
               .scene = "main3",
               .scale = 5,
               .neverRewinds = true,
               .done = Reached{"puzzle2"},
               .gone = Reached{"puzzle4", 2}},
              {.number = 3, .scene = "main2", .scale = 6, .rewound = ViewSheet::onFrame2},
              {.number = 4, .scene = "main4", .scale = 6, .tap = 6},
              {.number = 5, .scene = "main1", .tap = 7}},
    .hotspots = {"zoom5", "zoom3", "zoom1", "zoom2", "zoom4"},
    .pointers = {{16, "escape_dr"}},
    .freeHints = {{8, 16}},
    .messages = {{4, "message.soup"}},
    .cameras = GuardSheet{.safe = "main2", .thrownOutOf = {1, 2}},
    .patrol = GuardSheet{.says = {4, 9, 11}, .from = Reached{"puzzle4", 2}, .earned = true},
    .lastYes = 5,
    .puzzle = {.wait = 500, .ends = 2500},
    .door = {.hides = {"puz5", "main2"}},
    .sign = SignSheet{},
    .drops = {{.where = "zoom2", .target = "puz2", .label = "a1", .variable = "puzzle21", .sound = "itemcollect", .taken = "puzzle1", .key = 13}},
    .tip = "tip.soup",
};

gamecontainer21::gamecontainer21(stage::Stage& stage) : Level(stage, level21) {
  shows("d", *ansar42);
  shows("t", *recipe);
  props.add(Item{.clip = "puz1.obj1", .progress = puzzle1});
  props.add(WheelBox{.clip = "puz3",
                     .progress = puzzle4,
                     .answer = *ansar42,
                     .clueSeen = [this] { return puzzle2 >= 1; },
                     .lid = "slide",
                     .shut = 2,
                     .effect = "btn1",
                     .closes = 300,
                     .chimes = true,
                     .keepsWheels = true,
                     .showsAnswer = true});
  props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return puzzle4 >= 2; }, .sound = "boxopen", .chimes = true});
  props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = [this] { return puzzle7 >= 3; }});
  scenes.script("puz2", "a1", [this] { puz2fun1(); });
  scenes.script("puz2", "a2", [this] { puz2fun2(); });
}

// A game that was left in a close-up under the cameras' eyes goes on in their room.
void gamecontainer21::arrived(const std::string& label) {
  const bool touched = *scenes.str == label;
  if (!touched && scenes.room() == "main3" && !scenes.isMain(label) && guards.awake("main3")) scenes.downbtnfun();
}

void gamecontainer21::puz2fun1() {
  if (puzzle21 >= 1) clip("puz2").gotoAndStop("a2");
}

void gamecontainer21::puz2fun2() {
  if (at("zoom2")) puzzle2 = 1;
}

}  // namespace levels
