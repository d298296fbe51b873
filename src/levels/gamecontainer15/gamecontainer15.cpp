#include "framework/level.h"
#include "framework/puzzles/steppers.h"
#include "framework/puzzles/wheels.h"

namespace levels {

static const Reached lockOpen{"puzzle4", 2};

// Two clues under the cameras open an eight-wheel lock; behind it lie bars to balance, a lever, and the
// way out.
static const LevelSheet level15 = {
    .number = 15,
    .row = {"main3", "main1", "main2", "main4"},
    .views = {{.number = 1, .scene = "main3", .scale = 16.67, .seen = "puzzle1", .neverRewinds = true, .gone = lockOpen},
              {.number = 2, .scene = "main3", .scale = 1.22, .seen = "puzzle2", .gone = lockOpen},
              {.number = 3, .scene = "main2", .scale = 1.45, .rewound = ViewSheet::onFrame2ByButton, .tap = 74},
              {.number = 4, .scene = "main4", .scale = 1.2},
              {.number = 5, .scene = "main1", .scale = 1.1}},
    .hotspots = {"zoom5", "zoom3", "zoom1", "", "zoom4", "", "zoom2"},
    .cameras = GuardSheet{.thrownOutOf = {1, 2}},
    .puzzle = {.whenDone = "main1"},
    .door = {.hides = {"puz5", "main2", "main3"}},
    .tells = {{"current", lockOpen}},
    .tip = "tip.bars",
};

class gamecontainer15 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the note under the cameras has been read
  Value<int> puzzle2{values, "puzzle2"};    // the watch board has been read
  Value<int> puzzle4{values, "puzzle4"};    // the lock: 1 its cover is off, 2 open
  Value<int> puzzle6{values, "puzzle6"};    // the panel to the bars has slid open
  Value<int> puzzle7{values, "puzzle7"};    // the bars: 1 solved or skipped, 3 the machine has run
  Value<int> puzzle8{values, "puzzle8"};    // the lever: 1 free, 2 pulled
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar78{values, "ansar78", {4, 2, 3, 5, 2, 3, 2, 3}, unsaved};      // the lock's numbers, told by both clues
  Wheels wheels{*this, {.answer = *ansar78}};
  Value<Numbered> puz11_array7{values, "puz11_array7", {1, 3, 2, 5, 1}, unsaved};     // where the bars start

  // Bars between five heights; each button moves two of them, up or down, until all stand in the middle.
  Steppers bars{*this, {.clip = "puz11",
                        .start = *puz11_array7,
                        .goal = {3, 3, 3, 3, 3},
                        .piece = "a",
                        .last = 5,
                        .goesRound = false,
                        .buttons = {{{1, 3}, -1}, {{2, 4}, -1}, {{3, 1}, -1}, {{4, 2}, -1}, {{5, 3}, -1},
                                    {{1, 3}, +1}, {{2, 4}, +1}, {{3, 1}, +1}, {{4, 2}, +1}, {{5, 3}, +1}},
                        .effects = {"btn10"}}};

 public:
  explicit gamecontainer15(stage::Stage& stage) : Level(stage, level15) {
    shows("d", *ansar78);
    props.add(Box{.clip = "puz3",
                  .progress = puzzle4,
                  .lock = wheels,
                  .clueSeen = [this] { return puzzle1 >= 1 && puzzle2 >= 1; },
                  .lid = "slide",
                  .closes = 300,
                  .chimes = true});
    props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = once(puzzle4, 2), .chimes = true});
    props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = once(puzzle7, 3)});
  }
};

std::unique_ptr<Level> make15(stage::Stage& stage) { return std::make_unique<gamecontainer15>(stage); }

}  // namespace levels
