#include "levels/gamecontainer11/gamecontainer11.h"

namespace levels {

static const LevelSheet level11 = {
    .number = 11,
    .row = {"main1", "main2", "main3", "main4"},
    .views = {{.number = 1, .scene = "main3", .scale = 8, .neverRewinds = true},
              {.number = 2,
               .scene = "main3",
               .scale = 5,
               .seen = "puzzle2",
               .gone = Reached{"puzzle4", 2},
               .comes = Reached{"puzzle1"},
               .watched = ViewSheet::shut},
              {.number = 3, .scene = "main2", .scale = 1.2, .rewound = ViewSheet::onFrame2ByButton},
              {.number = 4, .scene = "main4"},
              {.number = 5, .scene = "main1"}},
    .hotspots = {"zoom5", "zoom3", "zoom1", "zoom2", "zoom4"},
    .cameras = GuardSheet{.thrownOutOf = {1, 2}, .spentJamCloses = true},
    .puzzle = {.machine = MachineSheet{.waitingLoop = "mpuzanim1", .runningLoop = "mpuzanim11"}, .loop = "puzanim11"},
    .door = {.hides = {"puz5"}},
    .sign = SignSheet{},
    .duckTime = 1000,
    .tip = "tip.roundhouse",
};

gamecontainer11::gamecontainer11(stage::Stage& stage) : Level(stage, level11) {
  shows("t", *puz1_finalmc);
  props.add(Cover{.clip = "puz1", .progress = puzzle1, .closes = 10});
  props.add(Box{.clip = "puz3",
                .progress = puzzle4,
                .lock = [this] { screens.layOut(); },
                .shut = 2,
                .free = [this] { return puzzle2 >= 1; },
                .opens = 500,
                .closes = 100,
                .chimes = true});
  props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return puzzle4 >= 2; }, .sound = "boxopen", .chimes = true});
  props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = [this] { return puzzle7 >= 3; }});
}

}  // namespace levels
