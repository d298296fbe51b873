#include "levels/gamecontainer48/gamecontainer48.h"

namespace levels {

static const LevelSheet level48 = {
    .number = 48,
    .row = {"main1", "main2", "main3", "main4"},
    .views = {{.number = 1, .scene = "main3", .scale = 8, .neverRewinds = true, .gone = Reached{"puzzle4", 2}},
              {.number = 4, .scene = "main2", .scale = 6, .rewound = ViewSheet::onFrame2, .tap = 6, .way = 73},
              {.number = 2, .scene = "main4", .scale = 3, .rewound = ViewSheet::onFrame2, .way = 2},
              {.number = 3, .scene = "main1", .scale = 6}},
    .hotspots = {"zoom3", "zoom4", "zoom1", "zoom2"},
    .messageTime = 2000,
    .alarm = GuardSheet{.way = 17, .thrownOutOf = {4}},
    .dog = GuardSheet{.safe = "main1", .hint = 10, .way = 2, .says = {12, 15, 13, 14}},
    .puzzle = {.clip = "puz51",
               .entry = 3,
               .back = "main1",
               .done = 2,
               .wait = 500,
               .soundFromVersion1 = false,
               .savesLabel = true,
               .entrance = 69},
    .door = {.condition = "puzzle7", .hides = {"main2"}},
    .tells = {{"knight", {"puzzle7", 2}}},
    .musicAfterEffect = .3,
    .solutions = {{1, "zoom4"}, {3, "zoom51"}},
    .tip = "tip.stair",
};

gamecontainer48::gamecontainer48(stage::Stage& stage) : Level(stage, level48) {
  shows("v", *ansar2);
  auto knowsHim = [this] { return puzzle1 >= 1; };
  props.add(Cover{.clip = "puz1", .progress = puzzle1});
  props.add(WheelBox{.clip = "puz4",
                     .progress = puzzle4,
                     .answer = *ansar2,
                     .clueSeen = knowsHim,
                     .lid = "slide",
                     .shut = 2,
                     .free = knowsHim,
                     .effect = "btn5",
                     .button = "",
                     .opens = 0,
                     .startsAtOne = true,
                     .opensSilently = true,
                     .chimes = true});
  props.add(Steps{.clip = "puz2",
                  .stages = {{puzzle2, 1, "boxopen"}, {puzzle2, 2, "click"}},
                  .first = 2,
                  .free = [this] { return puzzle4 >= 2; },
                  .closes = 500});
  props.add(WayIn{.clip = "puz3", .progress = puzzle6, .free = [this] { return puzzle2 >= 2; }, .sound = "boxopen", .chimes = true});
}

}  // namespace levels
