#pragma once
#include "framework/level.h"
#include "framework/puzzles/button_order.h"
#include "levels/gamecontainer36/dance.h"

namespace levels {

// The offices give a party and nobody dances. The exit, a clerk at heart, watches who wants to leave early, until there is
// something better to look at.
class gamecontainer36 : public Level {
 public:
  explicit gamecontainer36(stage::Stage&);
  void layOut() override { dance.layOut(); }

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the dance card has been read
  Value<int> puzzle4{values, "puzzle4"};    // the gramophone: 1 its lid is up, 2 it plays
  Value<int> puzzle6{values, "puzzle6"};    // the folding doors of the hall are open
  Value<int> puzzle7{values, "puzzle7"};    // the dance: 1 seven couples or skipped, 2 the exit looks on
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<std::string> puz3strsz15{values, "puz3strsz15", "q5q2q6q3", unsaved};
  Value<std::string> puz3stz15{values, "puz3stz15", "", unsaved};

  ButtonOrder keys{*this, {.clip = "puz3",
                           .count = 6,
                           .answer = puz3strsz15,
                           .entered = puz3stz15,
                           .clue = puzzle1,
                           .progress = puzzle4,
                           .press = "btn1",
                           .wrongTime = 150,
                           .glow = stage::Glow{0x00ff00ff, 20},
                           .wrongGlow = stage::Glow{0xff0000ff, 20}}};
  Dance dance{*this};
};

}  // namespace levels
