#pragma once
#include "framework/level.h"
#include "framework/puzzles/steppers.h"

namespace levels {

using namespace framework;

// A sailor built this gate, with a mast and a sail, and no wind ever stood right for it. The player orders tonight's weather,
// and up on the roofs the wind follows the weathercocks: rooster by rooster it is led down into the sail.
class gamecontainer47 : public Level {
 public:
  explicit gamecontainer47(stage::Stage&);
  void layOut() override { weathercocks.layOut(); }

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the forecast has been read
  Value<int> puzzle4{values, "puzzle4"};    // the weather board: 1 its flap is open, 2 the weather is ordered
  Value<int> puzzle5{values, "puzzle5"};    // the skylight: 1 free, 2 open
  Value<int> puzzle7{values, "puzzle7"};    // the weathercocks: 1 right or skipped, 2 the wind blows into the sail
  Value<int> puzzle8{values, "puzzle8"};    // the gate's winch: 1 free, 2 the sail is up, 3 the rope is off
  Value<int> puzzle15{values, "puzzle15"};  // the gate has sailed

  // From one o'clock to twelve: 1 rain, 2 cloud, 3 lightning, 4 sun.
  Value<Numbered> ansar2{values, "ansar2", {1, 1, 3, 1, 2, 1, 1, 3, 1, 1, 2, 4}, unsaved};

  Steppers weathercocks{*this, {.clip = "puz11",
                                .start = {12, 1, 11, 2, 10, 3, 9, 4, 8, 5, 7, 6},
                                .goal = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12},
                                .piece = "n",
                                .last = 12,
                                .angle = 30,
                                .time = 100,
                                .hurries = true,
                                .effect = "btn3"}};
};

}  // namespace levels
