#include "levels/gamecontainer15/gamecontainer15.h"

namespace levels {

static const Reached lockOpen{"puzzle4", 2};

static const LevelSheet level15 = {
    .number = 15,
    .row = {"main3", "main1", "main2", "main4"},
    .views = {{.number = 1, .scene = "main3", .scale = 16.67, .seen = "puzzle1", .neverRewinds = true, .gone = lockOpen},
              {.number = 2, .scene = "main3", .scale = 1.22, .seen = "puzzle2", .gone = lockOpen},
              {.number = 3,
               .scene = "main2",
               .scale = 1.45,
               .rewound = ViewSheet::onFrame2ByButton,
               .tap = 74},
              {.number = 4, .scene = "main4", .scale = 1.2},
              {.number = 5, .scene = "main1", .scale = 1.1}},
    .hotspots = {"zoom5", "zoom3", "zoom1", "zoom2", "zoom4"},
    .glows = {{7, "zoom2"}},
    .cameras = GuardSheet{.thrownOutOf = {1, 2}},
    .puzzle = {.whenDone = "main1"},
    .door = {.hides = {"puz5", "main2", "main3"}},
    .tells = {{"current", lockOpen}},
    .tip = "tip.bars",
};

gamecontainer15::gamecontainer15(stage::Stage& stage) : Level(stage, level15) {
  shows("d", *ansar78);
  props.add(WheelBox{.clip = "puz3",
                     .progress = puzzle4,
                     .answer = *ansar78,
                     .clueSeen = [this] { return cluesSeen(); },
                     .lid = "slide",
                     .closes = 300,
                     .chimes = true});
  props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return puzzle4 >= 2; }, .chimes = true});
  props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = [this] { return puzzle7 >= 3; }});
}

// The watch board glows under a number of its own.
Hint gamecontainer15::HintCountFun1() {
  const Hint next = hints.next();
  return next.kind == Hint::scene && next.number == 4 ? sceneHint(7) : next;
}

}  // namespace levels
