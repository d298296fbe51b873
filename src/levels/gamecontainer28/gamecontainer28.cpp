#include "levels/gamecontainer28/gamecontainer28.h"

namespace levels {

static const LevelSheet level28 = {
    .number = 28,
    .row = {"main2", "main1", "main3", "main4"},
    .start = "main2",
    .views = {{.number = 1,
               .scene = "main3",
               .scale = 4,
               .seen = "puzzle1",
               .neverRewinds = true,
               .paper = true,
               .gone = Reached{"puzzle4", 2}},
              {.number = 3, .scene = "main4", .scale = 4, .rewound = ViewSheet::onFrame2ByButton},
              {.number = 4, .scene = "main2", .scale = 4, .tap = 6},
              {.number = 5, .scene = "main1", .tap = 7}},
    .hotspots = {"zoom5", "zoom4", "zoom1", "zoom3"},
    .messageTime = 2000,
    .cameras = GuardSheet{.thrownOutOf = {1}},
    .puzzle = {.clip = "puz51", .back = "main2", .wait = 1000, .entrySound = "arrowsnd", .chimes = PuzzleSheet::never},
    .door = {.hides = {"puz5", "main2"}},
    .tells = {{"light", {"puzzle7", 3}}},
    .solutions = {{1, "zoom3"}, {3, "zoom51"}},
    .tip = "tip.flames",
};

gamecontainer28::gamecontainer28(stage::Stage& stage) : Level(stage, level28) {
  shows("d", *tune);
  props.add(Box{.clip = "puz3",
                .progress = puzzle4,
                .lock = [this] { bells.arm(); },
                .shut = 2,
                .free = [this] { return puzzle1 >= 1; },
                .opens = 500,
                .closes = 100,
                .chimes = true});
  props.add(
      WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return puzzle4 >= 2; }, .sound = "boxopen", .chimes = true});
  props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = [this] { return puzzle7 >= 3; }});
}

}  // namespace levels
