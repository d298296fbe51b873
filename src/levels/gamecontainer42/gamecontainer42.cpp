#include "levels/gamecontainer42/gamecontainer42.h"

namespace levels {

static const LevelSheet level42 = {
    .number = 42,
    .row = {"main1", "main2", "main3", "main4"},
    .views =
        {{.number = 1, .scene = "main3", .scale = 8, .neverRewinds = true, .way = 5},
         {.number = 2, .scene = "main3", .scale = 1.5, .seen = "puzzle2", .paper = true, .gone = Reached{"puzzle4", 2}, .way = 3},
         {.number = 3, .scene = "main2", .scale = 5, .rewound = ViewSheet::onFrame2ByButton, .way = 2, .solution = 412},
         {.number = 4, .scene = "main4", .scale = 5, .way = 6},
         {.number = 5, .scene = "main1", .scale = 10}},
    .hotspots = {"zoom5", "zoom3", "zoom1", "zoom2", "zoom4"},
    .dog = GuardSheet{},
    .lastYes = 1,
    .puzzle = {.clip = "puz51", .whenDone = "main1", .solved = 2, .done = 4, .wait = 300, .chimes = PuzzleSheet::never},
    .skipPanel = {.paidHintOnPress = true},
    .door = {.hides = {"puz5", "main2"}},
    .musicAfterEffect = .3,
    .solutions = {{1, "zoom3"}, {3, "zoom51"}},
    .tip = "tip.parade",
};

gamecontainer42::gamecontainer42(stage::Stage& stage) : Level(stage, level42) {
  shows("d", *ansstr1);
  props.add(Cover{.clip = "puz1", .progress = puzzle1, .closes = 100});
  props.add(Box{.clip = "puz3",
                .progress = puzzle4,
                .lock = [this] { keypad.arm(); },
                .free = [this] { return puzzle1 >= 1; },
                .closes = 100});
  props.add(WayIn{.clip = "puz4",
                  .progress = puzzle16,
                  .free = [this] { return puzzle4 >= 2; },
                  .sound = "boxopen",
                  .unlocks = [this] { puzzle7 = 1; },
                  .unlocked = &puzzle5,
                  .chimes = true});
  props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = [this] { return puzzle7 >= 4; }});
}

}  // namespace levels
