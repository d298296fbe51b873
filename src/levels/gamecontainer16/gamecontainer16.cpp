#include "levels/gamecontainer16/gamecontainer16.h"

namespace levels {

static const Reached powerOn{"puzzle4", 2};

static const LevelSheet level16 = {
    .number = 16,
    .row = {"main1", "main2", "main3", "main4"},
    .views = {{.number = 2, .scene = "main2", .scale = 13},
              {.number = 1, .scene = "main3", .scale = 1.36, .seen = "puzzle1", .paper = true, .gone = powerOn},
              {.number = 3, .scene = "main2", .scale = 5.56, .neverRewinds = true},
              {.number = 4, .scene = "main4", .scale = 1.08},
              {.number = 5, .scene = "main1", .scale = 1.1}},
    .hotspots = {"zoom5", "zoom2", "zoom3", "zoom1", "zoom4"},
    .messages = {{9, "message.wobbly"}},
    .cameras = GuardSheet{.thrownOutOf = {1}},
    .puzzle = {.wait = 700, .machine = MachineSheet{.waitingLoop = "mpuzanim16", .runningLoop = "gear2", .hostSound = false}},
    .door = {.hides = {"puz5", "main2"}},
    .drops = {{.where = "zoom3", .target = "puz3", .label = "a1", .variable = "puzzle4", .sound = "slide", .taken = "puzzle2"}},
    .fadeDown = 500,
    .tip = "tip.stamps",
};

gamecontainer16::gamecontainer16(stage::Stage& stage) : Level(stage, level16) {
  shows("d", *ansar78);
  shows("t", *plate);
  shows("s", *plate);
  props.add(Item{.clip = "puz2.obj1", .progress = puzzle2});
  props.add(WheelBox{.clip = "puz3",
                     .progress = puzzle4,
                     .answer = *ansar78,
                     .clueSeen = [this] { return puzzle1 >= 1; },
                     .needsItem = 9,
                     .effect = "click",
                     .closes = 100,
                     .showsAnswer = true});
  props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return reached(powerOn); }, .sound = "boxopen"});
  props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = [this] { return puzzle7 >= 3; }});
}

// Book and order sheet may come in either order: who stands before the sheet is told about that first.
Hint gamecontainer16::HintCountFun1() {
  if (at("main3") && puzzle1 < 1) return sceneHint(guards.awake("main3") ? 6 : 4);
  return hints.next();
}

}  // namespace levels
