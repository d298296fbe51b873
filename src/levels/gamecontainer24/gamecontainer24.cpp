#include "levels/gamecontainer24/gamecontainer24.h"

namespace levels {

static const LevelSheet level24 = {
    .number = 24,
    .row = {"main2", "main1", "main3", "main4"},
    .start = "main2",
    .views = {{.number = 1, .scene = "main3", .scale = 3, .seen = "puzzle1", .gone = Reached{"puzzle4", 2}},
              {.number = 4, .scene = "main2", .scale = 7},
              {.number = 3, .scene = "main4", .scale = 6, .rewound = ViewSheet::onFrame2ByButton}},
    .hotspots = {"doora1", "zoom4", "zoom1", "zoom3"},
    .cameras = GuardSheet{.safe = "main1", .thrownOutOf = {1}},
    .patrol = GuardSheet{.way = 21, .says = {8, 9, 10}},
    .lastYes = 1,
    .puzzle = {.entry = 3, .wait = 600, .soundFromVersion1 = false, .entrance = 69},
    .door = {.opens = DoorSheet::onPress, .condition = "puzzle7", .from = 3, .wait = 0},
    .tells = {{"puz5", {"puzzle7", 3}}},
    .solutions = {{1, "zoom4"}, {3, "zoom51"}},
    .tip = "tip.beds",
};

gamecontainer24::gamecontainer24(stage::Stage& stage) : Level(stage, level24) {
  shows("d", *ansar42);
  shows("h", *owners);
  props.add(WheelBox{.clip = "puz4",
                     .progress = puzzle4,
                     .answer = *ansar42,
                     .clueSeen = [this] { return puzzle1 >= 1; },
                     .effect = "btn7",
                     .opens = 0,
                     .closes = 100,
                     .chimes = true});
  props.add(WayIn{.clip = "puz3", .progress = puzzle6, .free = [this] { return puzzle4 >= 2; }, .sound = "boxopen"});
}

}  // namespace levels
