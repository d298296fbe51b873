#include "levels/gamecontainer26/gamecontainer26.h"

namespace levels {

static const Reached blindsUp{"puzzle4", 2};

static const LevelSheet level26 = {
    .number = 26,
    .row = {"main1", "main2", "main3", "main4"},
    .views = {{.number = 1, .scene = "main3", .scale = 1.5, .seen = "puzzle1", .neverRewinds = true, .gone = blindsUp},
              {.number = 3, .scene = "main4", .scale = 7, .rewound = ViewSheet::onFrame2ByButton},
              {.number = 4, .scene = "main2", .scale = 6, .tap = 6},
              {.number = 5, .scene = "main1", .scale = 7.5, .tap = 7}},
    .hotspots = {"zoom4", "zoom1", "zoom3"},
    .cameras = GuardSheet{.safe = "main1", .thrownOutOf = {1}},
    .patrol = GuardSheet{.says = {8, 9, 11}, .leaves = true},
    .puzzle = {.clip = "puz51", .back = "main2", .wait = 500, .chimes = PuzzleSheet::never},
    .door = {.opens = DoorSheet::onClick, .tapped = "puzzle16", .pointer = 90, .hides = {"main2"}},
    .tells = {{"blinds", blindsUp}},
    .solutions = {{1, "zoom3"}, {3, "zoom51"}},
    .tip = "tip.lenses",
};

gamecontainer26::gamecontainer26(stage::Stage& stage) : Level(stage, level26) {
  shows("d", *ansar2);
  shows("k", *sunbeams);
  shows("t", *wanted);
  props.add(WheelBox{.clip = "puz3",
                     .progress = puzzle4,
                     .answer = *ansar2,
                     .clueSeen = [this] { return puzzle1 >= 1; },
                     .effect = "btn1",
                     .opensSilently = true,
                     .chimes = true,
                     .keepsWheels = true});
  props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return reached(blindsUp); }, .chimes = true});
  props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = [this] { return puzzle7 >= 3; }, .byItself = true});
}

// ---------------------------------------------------------------- the lenses

static constexpr int lenses = 5, enough = 20, directions = 4;
static constexpr int around[lenses][4] = {{1, 2, 5, 6}, {3, 4, 7, 8}, {9, 10, 13, 14}, {11, 12, 15, 16}, {6, 7, 10, 11}};

int gamecontainer26::throughLens(int lens) const {
  int beams = 0;
  for (int shutter : around[lens - 1]) beams += (*sunbeams)[size_t((shutter - 1) * directions + shutters.step(shutter))];
  return beams;
}

bool gamecontainer26::allGlow() const {
  for (int lens = 1; lens <= lenses; ++lens)
    if (throughLens(lens) != enough) return false;
  return true;
}

void gamecontainer26::finacheck() {
  for (int lens = 1; lens <= lenses; ++lens)
    clip("puz51.g" + std::to_string(lens)).gotoAndStop(throughLens(lens) == enough ? 2 : 1);
}

}  // namespace levels
