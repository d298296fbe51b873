#pragma once
#include "framework/level.h"
#include "levels/gamecontainer18/hands.h"

namespace levels {

// The clock workshop: a hundred cuckoo clocks, all of them silent. The exit opens to those who clock out at the end of
// the shift. So the player makes it the end of the shift, and the cuckoos turn out to be none.
class gamecontainer18 : public Level {
 public:
  explicit gamecontainer18(stage::Stage&);
  void layOut() override { hands.layOut(); }

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the left half of the repair slip has been read
  Value<int> puzzle2{values, "puzzle2"};    // its right half has been unfolded
  Value<int> puzzle4{values, "puzzle4"};    // the test cabinet: 1 its doors are open, 2 its eight clocks are right
  Value<int> puzzle6{values, "puzzle6"};    // the great clock's glass is open
  Value<int> puzzle7{values, "puzzle7"};    // the great clock: 1 right or skipped, 2 about to strike, 3 it has struck
  Value<int> puzzle8{values, "puzzle8"};    // the punch clock: 1 its slot is open, 2 clocked out
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar42{values, "ansar42", {3, 5, 1, 4, 2, 6, 3, 2}, unsaved};  // the hour of leaf, fish, star, drop, key, bell, boot, spoon

  Hands hands{*this};
};

}  // namespace levels
