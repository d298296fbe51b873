#pragma once
#include "framework/level.h"
#include "framework/puzzles/rings.h"

namespace levels {

using namespace framework;

// The eye doctor is out, and his model eye keeps the exit. Red letters that vanish in the cameras' red light open the
// light box behind the guard, and with it the waiting-room clock, whose numbers are out of order. Put right it strikes
// bedtime: the tired eye's lid comes down, and the way out is free.
class gamecontainer31 : public Level {
 public:
  explicit gamecontainer31(stage::Stage&);
  void layOut() override { clock.layOut(); }

 private:
  Value<int> puzzle9{values, "puzzle9"};    // the sign before the exit has been read
  Value<int> puzzle1{values, "puzzle1"};    // the eye chart has been looked at
  Value<int> puzzle4{values, "puzzle4"};    // the light box: 1 its blind is up, 2 its letters are right
  Value<int> puzzle6{values, "puzzle6"};    // the clock's case is open
  Value<int> puzzle7{values, "puzzle7"};    // the clock: 1 in order or skipped, 3 it has struck
  Value<int> puzzle8{values, "puzzle8"};    // the eye: 1 tired, 2 its lid is down
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  // Where the chart's letters point, row by row: 1 right, 2 down, 3 left, 4 up.
  Value<Numbered> ansar2{values, "ansar2", {2, 4, 1, 3, 3, 1, 4, 2, 4}, unsaved};

  // The clock's twelve places, from the top against its own way. Two buttons turn all numbers, the third one swaps the
  // two beside the top.
  Rings clock{*this, {.clip = "puz11",
                      .start = {6, 9, 8, 5, 4, 3, 2, 1, 10, 11, 12, 7},
                      .goal = {12, 11, 10, 9, 8, 7, 6, 5, 4, 3, 2, 1},
                      .rings = {{{12, 11, 10, 9, 8, 7, 6, 5, 4, 3, 2, 1}}, {{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12}}, {{2, 12}, "Swap1"}}}};
};

}  // namespace levels
