#pragma once
#include "framework/level.h"
#include "framework/puzzles/steppers.h"

namespace levels {

using namespace framework;

// Two clues under the cameras open an eight-wheel lock; behind it lie bars to balance, a lever, and the
// way out.
class gamecontainer15 : public Level {
 public:
  explicit gamecontainer15(stage::Stage&);
  Hint HintCountFun1() override;
  void layOut() override { bars.layOut(); }

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the note under the cameras has been read
  Value<int> puzzle2{values, "puzzle2"};    // the watch board has been read
  Value<int> puzzle4{values, "puzzle4"};    // the lock: 1 its cover is off, 2 open
  Value<int> puzzle6{values, "puzzle6"};    // the panel to the bars has slid open
  Value<int> puzzle7{values, "puzzle7"};    // the bars: 1 solved or skipped, 3 the machine has run
  Value<int> puzzle8{values, "puzzle8"};    // the lever: 1 free, 2 pulled
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar78{values, "ansar78", {4, 2, 3, 5, 2, 3, 2, 3}, unsaved};      // the lock's numbers, told by both clues
  Value<Numbered> puz11_array7{values, "puz11_array7", {1, 3, 2, 5, 1}, unsaved};     // where the bars start

  bool cluesSeen() const { return puzzle1 >= 1 && puzzle2 >= 1; }

  // Bars between five heights; each button moves two of them, up or down, until all stand in the middle.
  Steppers bars{*this, {.clip = "puz11",
                        .start = *puz11_array7,
                        .goal = {3, 3, 3, 3, 3},
                        .piece = "a",
                        .last = 5,
                        .goesRound = false,
                        .buttons = {{{1, 3}, -1}, {{2, 4}, -1}, {{3, 1}, -1}, {{4, 2}, -1}, {{5, 3}, -1},
                                    {{1, 3}, +1}, {{2, 4}, +1}, {{3, 1}, +1}, {{4, 2}, +1}, {{5, 3}, +1}},
                        .effect = "btn10"}};
};

}  // namespace levels
