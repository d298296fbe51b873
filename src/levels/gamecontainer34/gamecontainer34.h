#pragma once
#include "framework/level.h"
#include "framework/puzzles/keypad.h"
#include "framework/puzzles/rings.h"

namespace levels {

using namespace framework;

// The exit is driven by mice, but three families are mixed up in its wheels, and who runs with strangers? Four curled tails
// open the cheese safe; the same cheese, set on the tasting board, opens the hatch. With every family at home they all run,
// and the door has power.
class gamecontainer34 : public Level {
 public:
  explicit gamecontainer34(stage::Stage&);
  void layOut() override { wheels.layOut(); }

 private:
  Value<int> puzzle19{values, "puzzle19"};  // the four tails have been seen
  Value<int> puzzle18{values, "puzzle18"};  // the cheese safe is open
  Value<int> puzzle2{values, "puzzle2"};    // the cheese in it has been seen
  Value<int> puzzle4{values, "puzzle4"};    // the cheese board: 1 its dome is lifted, 2 its cheese is right
  Value<int> puzzle6{values, "puzzle6"};    // the hatch to the wheels is open
  Value<int> puzzle7{values, "puzzle7"};    // the wheels: 1 every family at home or skipped, 2 they run
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansstr1{values, "ansstr1", {3, 8, 5, 2}, unsaved};  // the safe's digits
  Value<Numbered> ansar4{values, "ansar4", {2, 5, 3, 4}, unsaved};    // holes in the cheese

  Keypad keypad{*this, {.clip = "puz6", .answer = *ansstr1, .clue = puzzle19}};

  // Three wheels of four mice, clockwise from the top. A tube joins each wheel with the next.
  Rings wheels{*this, {.clip = "puz11",
                       .start = {1, 2, 3, 1, 2, 3, 1, 2, 3, 1, 2, 3},
                       .goal = {1, 1, 1, 1, 2, 2, 2, 2, 3, 3, 3, 3},
                       .rings = {{{1, 2, 3, 4}}, {{5, 6, 7, 8}}, {{9, 10, 11, 12}}, {{2, 8}}, {{6, 12}}},
                       .buttons = {"k1", "k2", "k3", "s1", "s2"}}};
};

}  // namespace levels
