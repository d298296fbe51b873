#include "levels/gamecontainer14/gamecontainer14.h"

namespace levels {

static const LevelSheet level14 = {
    .number = 14,
    .row = {"main1", "main2", "main3", "main4"},
    .views = {{.number = 1,
               .scene = "main3",
               .scale = 5,
               .rewound = ViewSheet::onFrame2,
               .paper = true,
               .growsAt = "a2",
               .gone = Reached{"puzzle4", 2}},
              {.number = 3, .scene = "main4", .scale = 5, .rewound = ViewSheet::onFrame2},
              {.number = 4, .scene = "main2"},
              {.number = 5, .scene = "main1"}},
    .hotspots = {"zoom4", "zoom1", "zoom3", "doora1"},
    .cameras = GuardSheet{.thrownOutOf = {1}},
    .puzzle = {.back = "main2", .whenDone = "main1", .machine = MachineSheet{.hostSound = false}},
    .door = {.opens = DoorSheet::onClick, .condition = "puzzle7", .from = 3, .variable = "puzzle16", .end = 500},
    .tells = {{"puz5", {"puzzle7", 3}}},
    .tip = "tip.raffle",
};

gamecontainer14::gamecontainer14(stage::Stage& stage) : Level(stage, level14) {
  shows("d", *ansstr1);
  props.add(Paper{.clip = "puz1", .progress = puzzle1});
  props.add(Box{.clip = "puz3", .progress = puzzle4, .lock = [this] { keypad.arm(); }, .chimes = true});
  props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return puzzle4 >= 2; }, .sound = "boxopen", .chimes = true});
}

}  // namespace levels
