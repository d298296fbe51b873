#include "framework/level.h"
#include "framework/puzzles/one_stroke.h"
#include "framework/puzzles/wheels.h"

namespace levels {

static const Reached domeOpen{"puzzle4", 2};

// The star room by night, its dome shut. The star-gazer's diary tells which constellations are up; set in the sky clock
// behind the guard's back they open the dome, and through the telescope 26 stars are joined in one stroke. They are an
// owl, which lets down the exit's cord.
static const LevelSheet level27 = {
    .number = 27,
    .row = {"main2", "main1", "main3", "main4"},
    .start = "main2",
    .views = {{.number = 1,
               .scene = "main3",
               .scale = 1.5,
               .seen = "puzzle1",
               .neverRewinds = true,
               .paper = true,
               .gone = domeOpen},
              {.number = 3, .scene = "main4", .scale = 6.5, .rewound = ViewSheet::onFrame2ByButton},
              {.number = 4, .scene = "main2", .scale = 4, .tap = 6},
              {.number = 5, .scene = "main1", .scale = 9, .tap = 7}},
    .hotspots = {"zoom5", "zoom4", "zoom1", "zoom3"},
    .messageTime = 2000,
    .cameras = GuardSheet{.safe = "main1", .thrownOutOf = {1}},
    .patrol = GuardSheet{.says = {8, 9, 10}, .leaves = true},
    .puzzle = {.back = "main2", .wait = 500, .entrySound = "arrowsnd", .chimes = PuzzleSheet::never},
    .door = {.hides = {"puz5", "main2"}},
    .tells = {{"dome", domeOpen}},
    .tip = "tip.owl",
};

class gamecontainer27 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the diary page has been read
  Value<int> puzzle4{values, "puzzle4"};    // the sky clock: 1 its lid is off, 2 it runs, the dome is open
  Value<int> puzzle6{values, "puzzle6"};    // the eyepiece is uncovered
  Value<int> puzzle7{values, "puzzle7"};    // the stars: 1 joined or skipped, 3 the owl has flown
  Value<int> puzzle8{values, "puzzle8"};    // the pull cord: 1 within reach, 2 pulled
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar2{values, "ansar2", {2, 5, 8, 3, 6}, unsaved};  // tonight: sock, key, cat, duck, fish
  Wheels wheels{*this, {.answer = *ansar2, .effect = "btn3"}};

  OneStroke owl{*this, {.clip = "puz11",
                        .dots = 26,
                        .edges = {{1, 2}, {1, 3}, {2, 3}, {3, 4}, {3, 5}, {4, 5}, {2, 5}, {2, 6},
                                  {5, 6}, {6, 7}, {6, 9}, {7, 8}, {8, 9}, {9, 18}, {9, 10}, {18, 19},
                                  {19, 21}, {20, 21}, {20, 23}, {21, 22}, {18, 22}, {22, 23}, {17, 18}, {10, 11},
                                  {10, 12}, {17, 22}, {17, 24}, {23, 24}, {16, 17}, {16, 24}, {24, 25}, {25, 26},
                                  {16, 26}, {15, 16}, {14, 15}, {12, 14}, {13, 14}, {12, 13}, {11, 12}, {4, 11}},
                        .everyEdge = false,
                        .effect = "btn4",
                        .pen = "worm"}};

 public:
  explicit gamecontainer27(stage::Stage& stage) : Level(stage, level27) {
    shows("d", *ansar2);
    props.add(Box{.clip = "puz3",
                  .progress = puzzle4,
                  .lock = wheels,
                  .clueSeen = once(puzzle1),
                  .opens = 100,
                  .closes = 100,
                  .chimes = true});
    props.add(WayIn{.clip = "puz4",
                    .progress = puzzle6,
                    .free = [this] { return reached(domeOpen); },
                    .sound = "boxopen",
                    .chimes = true});
    props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = once(puzzle7, 3)});
  }
};

std::unique_ptr<Level> make27(stage::Stage& stage) { return std::make_unique<gamecontainer27>(stage); }

}  // namespace levels
