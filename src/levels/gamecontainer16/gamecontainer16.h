#pragma once
#include "framework/level.h"
#include "levels/gamecontainer16/stamps.h"

namespace levels {

// The number-plate works. A car gate without a handle lets out one thing alone, the warden's car, and it knows it by
// its plate. So the great press gets its power back, stamps that plate, and the player leaves behind it, on foot.
class gamecontainer16 : public Level {
 public:
  explicit gamecontainer16(stage::Stage&);
  Hint HintCountFun1() override;
  void layOut() override { stamps.fun11(); }

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the order sheet has been read
  Value<int> puzzle2{values, "puzzle2"};    // 2: the rule book has been taken
  Value<int> puzzle4{values, "puzzle4"};    // the switch cabinet: 1 upright on the book, 2 the press has power
  Value<int> puzzle6{values, "puzzle6"};    // the press's hood is up
  Value<int> puzzle7{values, "puzzle7"};    // the plate: 1 right or skipped, 2 the press is loaded, 3 stamped
  Value<int> puzzle8{values, "puzzle8"};    // the gate's plate holder: 1 the plate hangs in it, 2 the eye has seen it
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar78{values, "ansar78", {3, 5, 2, 6, 4, 2}, unsaved};  // plates for bus, tractor, motorbike, lorry, car, scooter
  Value<Numbered> plate{values, "plate", {13, 2, 18, 6, 10}, unsaved};      // the stamps of the warden's plate, as they are touched

  Stamps stamps{*this, *plate};
};

}  // namespace levels
