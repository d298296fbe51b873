#pragma once
#include "framework/level.h"
#include "levels/gamecontainer45/turnstiles.h"

namespace levels {

using namespace framework;

// The visitors' door has a handle on the outside only. But a mole is off on a holiday, with a suitcase and a ticket, and
// stands before eighteen turnstiles. Once he is outside, a pull at the bell, and he holds the door open.
class gamecontainer45 : public Level {
 public:
  explicit gamecontainer45(stage::Stage&);
  void layOut() override { turnstiles.puz51fun1(); }

 private:
  Value<int> puzzle1{values, "puzzle1"};    // at least 1: the punched ticket has been seen
  Value<int> puzzle4{values, "puzzle4"};    // the ticket machine: 1 open, 2 its pins are right
  Value<int> puzzle5{values, "puzzle5"};    // the counter has been found unlocked
  Value<int> puzzle16{values, "puzzle16"};  // the counter's shutter is open
  Value<int> puzzle7{values, "puzzle7"};    // the turnstiles: 1 free, 2 the mole is through or skipped, 4 he is outside
  Value<int> puzzle8{values, "puzzle8"};    // the bell: 1 free, 2 rung
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar78{values, "ansar78", {2, 4, 1, 5, 3, 2}, unsaved};  // heights

  Turnstiles turnstiles{*this};
};

}  // namespace levels
