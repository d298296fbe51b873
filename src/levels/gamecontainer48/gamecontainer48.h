#pragma once
#include "framework/level.h"
#include "framework/puzzles/steppers.h"

namespace levels {

using namespace framework;

// An old knight has kept this gate until he rusted to it. All he wants is to go to bed, but the stair to his chamber has sunk
// into the mud. His medals open the oil, the oil opens the hatch, and step by step the stair comes up again.
class gamecontainer48 : public Level {
 public:
  explicit gamecontainer48(stage::Stage&);
  void layOut() override { stair.layOut(); }

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the portrait has been seen
  Value<int> puzzle4{values, "puzzle4"};    // the medal case: 1 its glass is up, 2 the medals hang right
  Value<int> puzzle2{values, "puzzle2"};    // the oil press: 1 its hood is up, 2 pressed
  Value<int> puzzle6{values, "puzzle6"};    // the hatch to the stair's chains is open
  Value<int> puzzle7{values, "puzzle7"};    // the stair: 1 stands or skipped, 2 he is in bed
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar2{values, "ansar2", {3, 1, 4, 2, 2, 1, 3, 4, 2}, unsaved};  // 1 cross, 2 star, 3 spoon, 4 shell

  Steppers stair{*this, {.clip = "puz51",
                         .start = {1, 1, 1, 1, 1, 1, 1},
                         .goal = {1, 2, 3, 4, 5, 6, 7},
                         .piece = "n",
                         .last = 7,
                         .effect = "btn6"}};
};

}  // namespace levels
