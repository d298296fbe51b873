#include "levels/gamecontainer44/gamecontainer44.h"

namespace levels {

static const LevelSheet level44 = {
    .number = 44,
    .row = {"main2", "main4", "main1", "main3"},
    .start = "main4",
    .views = {{.number = 1, .scene = "main3", .scale = 10},
              {.number = 2,
               .scene = "main3",
               .scale = 5,
               .seen = "puzzle2",
               .neverRewinds = true,
               .gone = Reached{"puzzle4", 2},
               .comes = Reached{"puzzle1"},
               .way = 3},
              {.number = 3, .scene = "main2", .scale = 5, .rewound = ViewSheet::onFrame2ByButton, .way = 5, .solution = 61},
              {.number = 4, .scene = "main4", .scale = 5, .way = 6},
              {.number = 5, .scene = "main1", .scale = 6}},
    .hotspots = {"zoom5", "zoom3", "zoom1", "zoom2", "zoom4"},
    .secondCameras = GuardSheet{.thrownOutOf = {3}},
    .dog = GuardSheet{.hint = 8, .way = 1},
    .puzzle = {.whenDone = "main1", .done = 2, .wait = 50, .loop = "mpuzanim10"},
    .skipPanel = {.paidHintOnPress = true},
    .door = {.hides = {"puz5", "main3", "main4"}},
    .musicAfterEffect = .3,
    .tip = "tip.moles",
};

gamecontainer44::gamecontainer44(stage::Stage& stage) : Level(stage, level44) {
  shows("d", *ansar2);
  props.add(Cover{.clip = "puz1", .progress = puzzle1, .sound = "slide", .closes = 400});
  props.add(WheelBox{.clip = "puz3",
                     .progress = puzzle4,
                     .answer = *ansar2,
                     .clueSeen = [this] { return puzzle2 >= 1; },
                     .effect = "btn7",
                     .opens = 100,
                     .startsAtOne = true,
                     .closes = 100});
  props.add(WayIn{.clip = "puz4",
                  .progress = puzzle5,
                  .open = 2,
                  .free = [this] { return puzzle4 >= 2; },
                  .sound = "boxopen",
                  .unlocked = &puzzle5,
                  .chimes = true});
  props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = [this] { return puzzle7 >= 2; }});
}

}  // namespace levels
