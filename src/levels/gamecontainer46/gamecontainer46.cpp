#include "levels/gamecontainer46/gamecontainer46.h"

namespace levels {

static const LevelSheet level46 = {
    .number = 46,
    .row = {"main1", "main2", "main4", "main3"},
    .views = {{.number = 1, .scene = "main2", .scale = 12, .neverRewinds = true},
              {.number = 2,
               .scene = "main2",
               .scale = 6,
               .seen = "puzzle2",
               .neverRewinds = true,
               .gone = Reached{"puzzle4", 2},
               .comes = Reached{"puzzle1"},
               .way = 2},
              {.number = 4, .scene = "main3", .scale = 6, .rewound = ViewSheet::onFrame2, .tap = 6, .way = 73},
              {.number = 3, .scene = "main4", .scale = 6}},
    .hotspots = {"doora1", "zoom1", "zoom2", "zoom4", "zoom3"},
    .messageTime = 2000,
    .alarm = GuardSheet{.way = 2, .thrownOutOf = {1, 2}},
    .patrol = GuardSheet{.safe = "main1", .way = 71, .wayRun = 81},
    .dog = GuardSheet{.safe = "main1", .hint = 10, .way = 16, .says = {12, 15, 13, 14}},
    .lastYes = 1,
    .puzzle = {.clip = "puz51", .entry = 3, .done = 2, .wait = 500, .savesLabel = true, .entrance = 69},
    .door = {.opens = DoorSheet::onPress, .condition = "puzzle7", .wait = 0},
    .tells = {{"mc1", {"puzzle1"}}},
    .musicAfterEffect = .3,
    .solutions = {{1, "zoom4"}, {3, "zoom51"}},
    .tip = "tip.lamplighter",
};

gamecontainer46::gamecontainer46(stage::Stage& stage) : Level(stage, level46) {
  shows("v", *ansar2);
  props.add(Cover{.clip = "puz1", .progress = puzzle1, .closes = 200});
  props.add(WheelBox{.clip = "puz4",
                     .progress = puzzle4,
                     .answer = *ansar2,
                     .clueSeen = [this] { return puzzle2 >= 1; },
                     .lid = "slide",
                     .effect = "btn1",
                     .button = "",
                     .startsAtOne = true,
                     .opensSilently = true,
                     .chimes = true});
  props.add(WayIn{.clip = "puz3", .progress = puzzle6, .free = [this] { return puzzle4 >= 2; }, .sound = "boxopen"});
}

}  // namespace levels
