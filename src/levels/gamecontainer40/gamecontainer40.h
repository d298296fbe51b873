#pragma once
#include "framework/level.h"
#include "levels/gamecontainer40/drawers.h"

namespace levels {

// The exit has its orders: one switch in the floor that takes a director's feet, two that take a dachshund each. The director
// sits in the middle of his archive, behind his newspaper, on a chair with wheels. The archive's drawers are a mile long, and
// push whatever stands before them.
class gamecontainer40 : public Level {
 public:
  explicit gamecontainer40(stage::Stage&);
  void layOut() override { drawers.layOut(); }

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the book lift has been called
  Value<int> puzzle5{values, "puzzle5"};    // 2: the register has been taken
  Value<int> puzzle2{values, "puzzle2"};    // the card: 1 unfolded, 2 it lies on the book, 3 its numbers have been seen
  Value<int> puzzle4{values, "puzzle4"};    // the index cabinet: 1 its shutter is up, 2 open
  Value<int> puzzle6{values, "puzzle6"};    // the gallery's shutters are open
  Value<int> puzzle7{values, "puzzle7"};    // the hall: 1 all three in place or skipped, 2 the exit is satisfied
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar2{values, "ansar2", {6, 3, 8}, unsaved};  // at one, two and three dots

  void puz2fun5();  // the card lies on the open register

  Drawers drawers{*this};
};

}  // namespace levels
