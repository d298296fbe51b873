#include "levels/gamecontainer23/gamecontainer23.h"

namespace levels {

static const LevelSheet level23 = {
    .number = 23,
    .row = {"main2", "main1", "main3", "main4"},
    .views = {{.number = 1,
               .scene = "main3",
               .scale = 4.11,
               .seen = "puzzle1",
               .neverRewinds = true,
               .gone = Reached{"puzzle4", 2}},
              {.number = 3, .scene = "main4", .scale = 4.64, .rewound = ViewSheet::onFrame2ByButton},
              {.number = 4, .scene = "main2", .scale = 4.75, .tap = 6},
              {.number = 5, .scene = "main1", .tap = 7},
              {.number = 2, .scene = "main3"}},
    .hotspots = {"zoom5", "zoom4", "zoom1", "zoom2", "zoom3"},
    .cameras = GuardSheet{.safe = "main1", .thrownOutOf = {1, 2}},
    .patrol = GuardSheet{.says = {8, 9, 11}, .leaves = true},
    .puzzle = {.back = "main2", .wait = 600, .soundFromVersion1 = false, .entrance = 69},
    .door = {.hides = {"main2"}},
    .tip = "tip.gingerbread",
};

gamecontainer23::gamecontainer23(stage::Stage& stage) : Level(stage, level23) {
  shows("d", *price);
  props.add(Box{.clip = "puz3", .progress = puzzle4, .lock = [this] { keypad.arm(); }, .chimes = true});
  props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return puzzle4 >= 2; }, .sound = "boxopen", .chimes = true});
  props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = [this] { return puzzle7 >= 3; }});
  puzzle.ended = [this] { zoom51fun2(); };
}

void gamecontainer23::finished() {
  if (puzzle.solved()) return;
  if (house.reached() == 1) puzzle17 = 1;
  if (house.reached() == 2) puzzle16 = 1;
}

void gamecontainer23::zoom51fun2() {
  clip("puz11.symbol").visible = puzzle17 == 1;
  clip("puz11.symbol1").visible = puzzle16 == 1;
  clip("puz11.crumbs").visible = puzzle17 == 0 && puzzle16 == 0;
  for (int place : {1, 8})
    if (house.on(place) == lift) clip("puz11.q" + std::to_string(place)).gotoAndStop(emptyLift);
}

}  // namespace levels
