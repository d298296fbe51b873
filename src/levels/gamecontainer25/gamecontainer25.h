#pragma once
#include "framework/level.h"
#include "framework/puzzles/button_order.h"
#include "framework/puzzles/slide.h"

namespace levels {

using namespace framework;

// Last course: the washing-up. Three dirty plates tell which ones to press in the cabinet; that heats the dishwasher behind
// the guard. Once its shelves are in order the belt starts, and a tower of clean plates opens the way out by itself.
class gamecontainer25 : public Level {
 public:
  explicit gamecontainer25(stage::Stage&);
  void layOut() override;

 private:
  enum Dish { cup = 1, pot, plate, nothing };

  Value<int> puzzle1{values, "puzzle1"};    // the photo has been seen
  Value<int> puzzle4{values, "puzzle4"};    // the cabinet: 1 its doors are open, 2 the right plates are in
  Value<int> puzzle6{values, "puzzle6"};    // the dishwasher's hatch is up
  Value<int> puzzle7{values, "puzzle7"};    // the dishes: 1 sorted or skipped, 3 clean, and the belt runs
  Value<int> puzzle8{values, "puzzle8"};    // the lever: 1 free, 2 down
  Value<int> puzzle16{values, "puzzle16"};  // the free exit has been tapped
  Value<int> puzzle15{values, "puzzle15"};  // it is open

  Value<std::string> puz3strsz15{values, "puz3strsz15", "q6q1q8", unsaved};  // fish, dots, hearts
  Value<std::string> puz3stz15{values, "puz3stz15", "", unsaved};

  void staysIn();      // the open cabinet goes on showing what opened it
  void checkFunz21();  // what is clean after each move

  ButtonOrder plates{*this, {.clip = "puz3",
                             .count = 9,
                             .answer = puz3strsz15,
                             .entered = puz3stz15,
                             .clue = puzzle1,
                             .progress = puzzle4,
                             .right = "click",
                             .wrong = "wrongString5",
                             .glow = stage::Glow{0x66ccffff, 20},
                             .wrongGlow = stage::Glow{0x66ccffff, 20},
                             .opens = 300}};

  // Three shelves of three, joined by rails, and a tray at their side.
  Slide dishes{*this, {.clip = "puz51",
                       .start = {plate, pot, cup, plate, cup, pot, pot, cup, nothing, plate},
                       .goals = {{cup, cup, cup, plate, plate, plate, pot, pot, pot, nothing}},
                       .empty = nothing,
                       .links = {{1, 2}, {2, 3}, {4, 5}, {5, 6}, {7, 8}, {8, 9}, {1, 4}, {4, 7}, {2, 5}, {5, 8}, {3, 6}, {6, 9}, {2, 6}, {5, 7}, {3, 10}, {9, 10}},
                       .touch = "btn9",
                       .move = "Swap5",
                       .moved = [this] { checkFunz21(); },
                       .glow = {0x66ccffff, 20}}};
};

}  // namespace levels
