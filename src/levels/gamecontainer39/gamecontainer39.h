#pragma once
#include "framework/level.h"
#include "framework/puzzles/steppers.h"

namespace levels {

using namespace framework;

// The exit rings up the guards as soon as anybody comes near. But it can only ring if a line is free: with twelve receivers
// off their hooks it hears the busy tone, and hangs up for good.
class gamecontainer39 : public Level {
 public:
  explicit gamecontainer39(stage::Stage&);
  void layOut() override;

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the number on the pad has been seen
  Value<int> puzzle4{values, "puzzle4"};    // the locked telephone: 1 its hood is up, 2 free
  Value<int> puzzle6{values, "puzzle6"};    // the exchange's cabinet is open
  Value<int> puzzle7{values, "puzzle7"};    // the twelve: 1 all off the hook or skipped, 3 every line is busy
  Value<int> puzzle8{values, "puzzle8"};    // 2: the exit has hung up
  Value<int> puzzle16{values, "puzzle16"};  // the free exit has been touched and is opening
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar2{values, "ansar2", {5, 2, 7, 4}, unsaved};

  Steppers receivers;
};

}  // namespace levels
