#include "levels/gamecontainer37/gamecontainer37.h"

namespace levels {

static const LevelSheet level37 = {
    .number = 37,
    .row = {"main1", "main2", "main4", "main3"},
    .views = {{.number = 1,
               .scene = "main2",
               .scale = 2,
               .rewound = ViewSheet::onFrame2,
               .paper = true,
               .growsAt = "a2",
               .gone = Reached{"puzzle4", 2}},
              {.number = 3, .scene = "main4", .scale = 1.5},
              {.number = 4, .scene = "main3", .scale = 8, .tap = 6},
              {.number = 5, .scene = "main1", .scale = 5, .done = Reached{"puzzle8", 0}, .tap = 7}},
    .hotspots = {"zoom5", "zoom1", "zoom4", "zoom3"},
    .messageTime = 2000,
    .alarm = GuardSheet{.way = 2, .thrownOutOf = {1}},
    .patrol = GuardSheet{.safe = "main1", .way = 71, .wayRun = 81},
    .puzzle = {.back = "main3", .done = 2, .wait = 500, .savesLabel = true, .entrance = 69},
    .door = {.opens = DoorSheet::onPress, .condition = "puzzle7", .wait = 0},
    .fadeDown = 500,
    .tip = "tip.mugs",
};

gamecontainer37::gamecontainer37(stage::Stage& stage) : Level(stage, level37) {
  shows("d", jars.order);
  shows("g", *coasters);
  props.add(Paper{.clip = "puz1", .progress = puzzle1});
  props.add(Box{.clip = "puz3", .progress = puzzle4, .lock = [this] { jars.arm(); }});
  props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return puzzle4 >= 2; }, .sound = "boxopen", .chimes = true});
  props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = [this] { return puzzle7 >= 2; }, .sound = "slide"});
}

}  // namespace levels
