#include "levels/gamecontainer22/gamecontainer22.h"

namespace levels {

static const LevelSheet level22 = {
    .number = 22,
    .row = {"main2", "main1", "main3", "main4"},
    .start = "main2",
    .views = {{.number = 1,
               .scene = "main3",
               .scale = 9,
               .seen = "puzzle1",
               .neverRewinds = true,
               .paper = true,
               .gone = Reached{"puzzle4", 2}},
              {.number = 3, .scene = "main4", .scale = 9, .rewound = ViewSheet::onFrame2ByButton},
              {.number = 4, .scene = "main2", .scale = 6, .tap = 6},
              {.number = 5, .scene = "main1", .scale = 5, .tap = 7}},
    .hotspots = {"zoom5", "zoom4", "zoom1", "zoom3"},
    .messageTime = 2000,
    .cameras = GuardSheet{.safe = "main1", .thrownOutOf = {1}},
    .patrol = GuardSheet{.says = {8, 9, 10}, .leaves = true},
    .puzzle = {.back = "main2", .done = 2, .wait = 500, .ends = 0, .figure = "man", .entrance = 69, .chimes = PuzzleSheet::atOnce},
    .door = {.hides = {"puz5", "main2"}},
    .tip = "tip.table",
};

gamecontainer22::gamecontainer22(stage::Stage& stage) : Level(stage, level22) {
  shows("d", spices.order);
  shows("s", *stains);
  props.add(Box{.clip = "puz3",
                .progress = puzzle4,
                .lock =
                    [this] {
                      if (!at("zoom3")) return;
                      spices.arm();
                      clip("puz3.fan").gotoAndStop(1);
                    },
                .closes = 100});
  props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return puzzle4 >= 2; }, .sound = "boxopen", .chimes = true});
  props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = [this] { return puzzle7 >= 2; }});
}

// One blade more glows with each right spice; after a wrong one a noodle hangs in it.
void gamecontainer22::turnFan(int presses) {
  static constexpr int frames[] = {11, 5, 10, 15, 21};
  stage.glide(clip("puz3.fan"), frames[presses]);
}

}  // namespace levels
