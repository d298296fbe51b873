#include "levels/gamecontainer18/gamecontainer18.h"

namespace levels {

static const Reached allRing{"puzzle4", 2}, homeTime{"puzzle7", 3};

static const LevelSheet level18 = {
    .number = 18,
    .row = {"main1", "main2", "main3", "main4"},
    .views = {{.number = 1, .scene = "main3", .scale = 7, .seen = "puzzle1", .neverRewinds = true, .gone = allRing},
              {.number = 2, .scene = "main3", .neverRewinds = true, .paper = true, .gone = allRing},
              {.number = 3, .scene = "main2", .scale = 7, .rewound = ViewSheet::onFrame2ByButton},
              {.number = 4, .scene = "main4", .scale = 1.5},
              {.number = 5, .scene = "main1"}},
    .hotspots = {"zoom5", "zoom3", "zoom1", "zoom2", "zoom4"},
    .cameras = GuardSheet{.thrownOutOf = {1, 2}},
    .puzzle = {.wait = 300,
               .machine = MachineSheet{.waitingLoop = "mpuzanim18", .runningLoop = "mpuzanim18", .hostSound = false}},
    .door = {.hides = {"puz5", "main2"}},
    .tells = {{"birds", homeTime}, {"shift", homeTime}},
    .tip = "tip.hands",
};

gamecontainer18::gamecontainer18(stage::Stage& stage) : Level(stage, level18) {
  shows("d", *ansar42);
  props.add(Cover{.clip = "puz2", .progress = puzzle2, .sound = "papersnd"});
  props.add(WheelBox{.clip = "puz3",
                     .progress = puzzle4,
                     .answer = *ansar42,
                     .clueSeen = [this] { return puzzle1 >= 1 && puzzle2 >= 1; },
                     .effect = "btn5",
                     .chimes = true,
                     .showsAnswer = true});
  props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return reached(allRing); }, .sound = "boxopen"});
  props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = [this] { return reached(homeTime); }});
}

}  // namespace levels
