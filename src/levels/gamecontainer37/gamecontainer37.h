#pragma once
#include "framework/level.h"
#include "framework/puzzles/button_order.h"
#include "framework/puzzles/rings.h"

namespace levels {

using namespace framework;

// Early in the morning the exit is asleep on its feet. Seven mugs have to get to their owners, for the one with the keyhole on
// it is the door's own.
class gamecontainer37 : public Level {
 public:
  explicit gamecontainer37(stage::Stage&);
  void layOut() override { mugs.layOut(); }

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the note about the blend has been read
  Value<int> puzzle4{values, "puzzle4"};    // the bean rack: 1 its hood is up, 2 the blend is ground
  Value<int> puzzle6{values, "puzzle6"};    // the coffee machine is open
  Value<int> puzzle7{values, "puzzle7"};    // the mugs: 1 each at its place or skipped, 2 the door has had its coffee
  Value<int> puzzle8{values, "puzzle8"};    // the little shutter: 1 free, 2 open; nothing waits for it
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<std::string> puz3strsz15{values, "puz3strsz15", "q4q9q2q6", unsaved};
  Value<std::string> puz3stz15{values, "puz3stz15", "", unsaved};
  // Whose coaster lies where. Trays of three only make even rearrangements, so half of all orders can't be reached.
  Value<Numbered> coasters{values, "coasters", {7, 6, 5, 4, 3, 2, 1}, unsaved};

  ButtonOrder jars{*this, {.clip = "puz3",
                           .count = 9,
                           .answer = puz3strsz15,
                           .entered = puz3stz15,
                           .clue = puzzle1,
                           .progress = puzzle4,
                           .press = "btn3",
                           .wrong = "wrongString2",
                           .wrongTime = 150,
                           .glow = stage::Glow{0x00ff00ff, 20},
                           .wrongGlow = stage::Glow{0xff0000ff, 20}}};
  Rings mugs{*this, {.clip = "puz11", .start = {5, 6, 4, 3, 2, 7, 1}, .goal = *coasters, .rings = {{{1, 4, 6}}, {{4, 2, 5}}, {{5, 3, 7}}}}};
};

}  // namespace levels
