#include "levels/gamecontainer47/gamecontainer47.h"

namespace levels {

static const LevelSheet level47 = {
    .number = 47,
    .row = {"main2", "main4", "main1", "main3"},
    .start = "main4",
    .views = {{.number = 1,
               .scene = "main3",
               .scale = 10,
               .rewound = ViewSheet::onFrame2,
               .paper = true,
               .growsAt = "a2",
               .gone = Reached{"puzzle4", 2}},
              {.number = 3, .scene = "main2", .scale = 7, .tap = 4, .way = 5, .solution = 61},
              {.number = 4, .scene = "main4", .scale = 7, .way = 6},
              {.number = 5, .scene = "main1", .scale = 6, .rewound = ViewSheet::onFrame2, .tap = 8}},
    .hotspots = {"zoom5", "zoom3", "zoom1", "zoom4"},
    .secondCameras = GuardSheet{.safe = "main1", .thrownOutOf = {3}},
    .dog = GuardSheet{.safe = "main1", .hint = 8, .way = 1},
    .puzzle = {.whenDone = "main1", .done = 2, .wait = 100},
    .skipPanel = {.paidHintOnPress = true},
    .door = {.from = 3, .hides = {"puz5", "main3", "main4"}},
    .tip = "tip.vanes",
};

gamecontainer47::gamecontainer47(stage::Stage& stage) : Level(stage, level47) {
  shows("v", *ansar2);
  props.add(Paper{.clip = "puz1", .progress = puzzle1});
  props.add(WheelBox{.clip = "puz3",
                     .progress = puzzle4,
                     .answer = *ansar2,
                     .clueSeen = [this] { return puzzle1 >= 1; },
                     .effect = "btn3",
                     .button = "",
                     .opens = 0,
                     .startsAtOne = true,
                     .opensSilently = true,
                     .closes = 100,
                     .chimes = true});
  props.add(WayIn{.clip = "puz4",
                  .progress = puzzle5,
                  .open = 2,
                  .free = [this] { return puzzle4 >= 2; },
                  .sound = "boxopen",
                  .unlocked = &puzzle5,
                  .chimes = true});
  props.add(Steps{.clip = "puz5",
                  .stages = {{puzzle8, 2, "slide"}, {puzzle8, 3, "handle_snd"}},
                  .first = 2,
                  .free = [this] { return puzzle7 >= 2; },
                  .closes = 500});
}

}  // namespace levels
