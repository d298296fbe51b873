#pragma once
#include "framework/level.h"
#include "framework/puzzles/keypad.h"
#include "levels/gamecontainer42/parade.h"

namespace levels {

// The sergeant's right hand lies on the exit's lever, and nothing moves him, except something to salute.
class gamecontainer42 : public Level {
 public:
  explicit gamecontainer42(stage::Stage&);
  void layOut() override { parade.layOut(); }

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the loudspeaker has power
  Value<int> puzzle2{values, "puzzle2"};    // the order of the day has been read
  Value<int> puzzle4{values, "puzzle4"};    // the loudspeaker's box: 1 open, 2 the order is right
  Value<int> puzzle5{values, "puzzle5"};    // the recruits have been called
  Value<int> puzzle16{values, "puzzle16"};  // the tower's shutter is open
  Value<int> puzzle7{values, "puzzle7"};    // the parade: 1 free, 2 the face is whole or skipped, 4 it has winked
  Value<int> puzzle8{values, "puzzle8"};    // the lever: 1 free, 2 pulled
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansstr1{values, "ansstr1", {4, 7, 2}, unsaved};  // drums, boots, umbrellas, by key

  Keypad keypad{*this, {.clip = "puz3", .answer = *ansstr1, .clue = puzzle2, .press = "btn3", .clear = "btn3"}};
  Parade parade{*this};
};

}  // namespace levels
