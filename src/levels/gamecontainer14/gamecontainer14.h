#pragma once
#include "framework/level.h"
#include "framework/puzzles/keypad.h"
#include "levels/gamecontainer14/raffle_drum.h"

namespace levels {

// The watch holds its raffle, and the night watchman has a ticket. Should he win, he would be off at once and lock
// nothing behind him.
class gamecontainer14 : public Level {
 public:
  explicit gamecontainer14(stage::Stage&);
  void layOut() override { drum.layOut(); }

 private:
  Value<int> puzzle1{values, "puzzle1"};    // a ticket has been unfolded
  Value<int> puzzle4{values, "puzzle4"};    // the strongbox: 1 its lid is up, 2 open
  Value<int> puzzle6{values, "puzzle6"};    // the drum's cover is off
  Value<int> puzzle7{values, "puzzle7"};    // the raffle: 1 every ball in its pocket or skipped, 2 it waits, 3 drawn
  Value<int> puzzle16{values, "puzzle16"};  // the exit is open

  Value<Numbered> ansstr1{values, "ansstr1", {2, 7, 11, 10, 8, 11, 1, 9, 6, 4}, unsaved};  // 27/08/1964, by key

  Keypad keypad{*this, {.clip = "puz3", .answer = *ansstr1, .clue = puzzle1, .keys = 11, .press = "btn7", .clear = "btn7"}};
  RaffleDrum drum{*this};
};

}  // namespace levels
