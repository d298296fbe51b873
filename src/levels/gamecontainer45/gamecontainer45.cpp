#include "levels/gamecontainer45/gamecontainer45.h"

namespace levels {

static const LevelSheet level45 = {
    .number = 45,
    .row = {"main1", "main4", "main3", "main2"},
    .views = {{.number = 1, .scene = "main3", .scale = 12, .gone = Reached{"puzzle4", 2}, .way = 5},
              {.number = 3, .scene = "main2", .scale = 6, .rewound = ViewSheet::onFrame2ByButton, .way = 2, .solution = 412},
              {.number = 4, .scene = "main4", .scale = 6, .way = 6},
              {.number = 5, .scene = "main1", .scale = 10}},
    .hotspots = {"zoom5", "zoom3", "zoom1", "zoom4"},
    .dog = GuardSheet{},
    .puzzle = {.clip = "puz51", .whenDone = "main1", .solved = 2, .done = 4, .wait = 500},
    .skipPanel = {.paidHintOnPress = true},
    .door = {.hides = {"puz5", "main4"}},
    .musicAfterEffect = .3,
    .solutions = {{1, "zoom3"}, {3, "zoom51"}},
    .tip = "tip.turnstiles",
};

gamecontainer45::gamecontainer45(stage::Stage& stage) : Level(stage, level45) {
  shows("d", *ansar78);
  props.add(Cover{.clip = "puz1", .progress = puzzle1, .sound = "slide", .comesBack = true, .counts = true});
  props.add(WheelBox{.clip = "puz3",
                     .progress = puzzle4,
                     .answer = *ansar78,
                     .clueSeen = [this] { return puzzle1 >= 1; },
                     .effect = "btn9",
                     .button = "",
                     .opens = 100,
                     .startsAtOne = true,
                     .closes = 100});
  props.add(WayIn{.clip = "puz4",
                  .progress = puzzle16,
                  .free = [this] { return puzzle4 >= 2; },
                  .unlocks = [this] { puzzle7 = 1; },
                  .unlocked = &puzzle5,
                  .chimes = true});
  props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = [this] { return puzzle7 >= 4; }, .sound = "slide"});
}

}  // namespace levels
