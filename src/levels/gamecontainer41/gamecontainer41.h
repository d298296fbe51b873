#pragma once
#include "framework/level.h"
#include "levels/gamecontainer41/ball_run.h"

namespace levels {

// On the rope that opens the dog school hang three puppies. They let go for a ball and for nothing else.
class gamecontainer41 : public Level {
 public:
  explicit gamecontainer41(stage::Stage&);
  void layOut() override { loft.layOut(); }

 private:
  Value<int> puzzle9{values, "puzzle9"};    // the school's sign has been read
  Value<int> puzzle6{values, "puzzle6"};    // 2: the trainer's book has been taken
  Value<int> puzzle1{values, "puzzle1"};    // the chart's bow is undone
  Value<int> puzzle2{values, "puzzle2"};    // the chart has been read
  Value<int> puzzle4{values, "puzzle4"};    // the stand: 1 the book lies on it, 2 the horn has called the four words
  Value<int> puzzle5{values, "puzzle5"};    // the trapdoor is open
  Value<int> puzzle7{values, "puzzle7"};    // the loft: 1 free, 2 three balls away or skipped, 3 the puppies are busy
  Value<int> puzzle8{values, "puzzle8"};    // the rope: 1 free, 2 pulled
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar78{values, "ansar78", {3, 4, 2, 5}, unsaved};  // begs, barks, gives his paw, rolls over

  BallRun loft{*this};
};

}  // namespace levels
