#include "levels/gamecontainer12/gamecontainer12.h"

namespace levels {

static const LevelSheet level12 = {
    .number = 12,
    .row = {"main1", "main2", "main3", "main4"},
    .views = {{.number = 1, .scene = "main3", .scale = 13.53, .neverRewinds = true},
              {.number = 2, .scene = "main3", .scale = 2.25, .seen = "puzzle2", .gone = Reached{"puzzle4", 2}, .comes = Reached{"puzzle1"}},
              {.number = 3, .scene = "main2", .scale = 1.4, .rewound = ViewSheet::onFrame2},
              {.number = 4, .scene = "main4", .scale = 1.11},
              {.number = 5, .scene = "main1", .scale = 0.74}},
    .hotspots = {"zoom5", "zoom3", "zoom1", "zoom2", "zoom4"},
    .cameras = GuardSheet{.thrownOutOf = {1, 2}, .spentJamCloses = true},
    .puzzle = {.clip = "puz51", .savesLabel = true},
    .door = {.hides = {"puz5", "main2"}},
    .tip = "tip.robots",
};

gamecontainer12::gamecontainer12(stage::Stage& stage) : Level(stage, level12) {
  shows("d", *ansar78);
  shows("t", *puz51crctArr);
  props.add(Cover{.clip = "puz1", .progress = puzzle1, .closes = 10});
  props.add(WheelBox{.clip = "puz3",
                     .progress = puzzle4,
                     .answer = *ansar78,
                     .clueSeen = [this] { return puzzle2 >= 1; },
                     .lid = "slide",
                     .shut = 2,
                     .effect = "btn3",
                     .closes = 100,
                     .chimes = true,
                     .showsAnswer = true});
  props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return puzzle4 >= 2; }, .sound = "boxopen", .chimes = true});
  props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = [this] { return puzzle7 >= 3; }});
}

// One beside each plug: green while a robot with the right eye stands on it.
void gamecontainer12::lightLamps() {
  for (int k = 1; k <= int(puz51crctArr->size()); ++k) {
    const int plug = (*puz51crctArr)[size_t(k)];
    if (plug != none) clip("puz51.z" + std::to_string(k)).gotoAndStop(patrol.on(k) == plug ? 2 : 1);
  }
}

}  // namespace levels
