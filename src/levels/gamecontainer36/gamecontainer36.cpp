#include "levels/gamecontainer36/gamecontainer36.h"

namespace levels {

static const LevelSheet level36 = {
    .number = 36,
    .row = {"main2", "main1", "main4", "main3"},
    .views = {{.number = 1,
               .scene = "main3",
               .scale = .7,
               .rewound = ViewSheet::onFrame2,
               .paper = true,
               .growsAt = "a2",
               .gone = Reached{"puzzle4", 2},
               .tap = 2},
              {.number = 3, .scene = "main2", .scale = 1.6, .tap = 2, .way = 4},
              {.number = 4, .scene = "main4", .scale = 1.4, .tap = 3}},
    .hotspots = {"doora1", "zoom3", "zoom1", "zoom4"},
    .onward = 14,
    .back = 15,
    .cameras = GuardSheet{.safe = "main4", .hint = 5, .way = 1, .thrownOutOf = {1}},
    .puzzle = {.done = 2, .wait = 100, .entrance = 69},
    .door = {.opens = DoorSheet::onPress, .condition = "puzzle7", .wait = 0},
    .fadeDown = 500,
    .solutions = {{1, "zoom3"}, {3, "zoom51"}},
    .tip = "tip.hats",
};

gamecontainer36::gamecontainer36(stage::Stage& stage) : Level(stage, level36) {
  shows("d", keys.order);
  props.add(Paper{.clip = "puz1", .progress = puzzle1});
  props.add(Box{.clip = "puz3", .progress = puzzle4, .lock = [this] { keys.arm(); }, .closes = 100, .chimes = true});
  props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return puzzle4 >= 2; }, .sound = "boxopen", .chimes = true});
}

}  // namespace levels
