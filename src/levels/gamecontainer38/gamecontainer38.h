#pragma once
#include "framework/level.h"
#include "framework/puzzles/button_order.h"
#include "levels/gamecontainer38/lift.h"

namespace levels {

// The exit's lever hangs in the shaft of a lift without doors and without an end, which stands still. A page of its
// handbook tells how to start it; its cabins have to hang on the chain in order. Then a guard steps in for a look, and
// can't get off any more.
class gamecontainer38 : public Level {
 public:
  explicit gamecontainer38(stage::Stage&);
  void layOut() override { lift.layOut(); }

 private:
  Value<int> puzzle2{values, "puzzle2"};    // 2: the lift's handbook has been taken
  Value<int> puzzle1{values, "puzzle1"};    // the copier: 1 its lid is up, 2 the book lies on it
  Value<int> puzzle3{values, "puzzle3"};    // its lid is down on the book
  Value<int> puzzle22{values, "puzzle22"};  // its button has been pressed
  Value<int> puzzle28{values, "puzzle28"};  // the copy has been pulled out
  Value<int> puzzle26{values, "puzzle26"};  // a copy has been seen, ever
  Value<int> puzzle4{values, "puzzle4"};    // the starting panel: 1 its flap is open, 2 the lift has power
  Value<int> puzzle6{values, "puzzle6"};    // the engine room is open
  Value<int> puzzle7{values, "puzzle7"};    // the cabins: 1 in order or skipped, 3 the lift runs
  Value<int> puzzle8{values, "puzzle8"};    // 2: the lever in the shaft is down
  Value<int> puzzle16{values, "puzzle16"};  // the free exit has been touched and is opening
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<std::string> puz3strsz15{values, "puz3strsz15", "q1q3q1q2q2q4q1q3q4q2", unsaved};
  Value<std::string> puz3stz15{values, "puz3stz15", "", unsaved};

  void next1();             // another copy
  void lamps(int presses);  // one for each line of the copy

  ButtonOrder buttons{*this,
                      {.clip = "puz3",
                       .count = 4,
                       .answer = puz3strsz15,
                       .entered = puz3stz15,
                       .clue = puzzle26,
                       .progress = puzzle4,
                       .press = "btn5",
                       .wrong = "wrongString3",
                       .wrongTime = 150,
                       .pressTime = 80,
                       .springsBack = true,
                       .shows = [this](int presses) { lamps(presses); },
                       .opens = 300}};
  Lift lift{*this};
};

}  // namespace levels
