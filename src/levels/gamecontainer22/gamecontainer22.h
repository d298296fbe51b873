#pragma once
#include "framework/level.h"
#include "framework/puzzles/button_order.h"
#include "framework/puzzles/slide.h"

namespace levels {

using namespace framework;

// Second course: the guard's roast. Whoever lays his table by its stains needn't slip past him any more.
class gamecontainer22 : public Level {
 public:
  explicit gamecontainer22(stage::Stage&);
  void layOut() override { table.layOut(); }

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the comic strip has been read
  Value<int> puzzle4{values, "puzzle4"};    // the spice fan: 1 its cover is off, 2 it has blown
  Value<int> puzzle6{values, "puzzle6"};    // the food lift stands open
  Value<int> puzzle7{values, "puzzle7"};    // the table: 1 right or skipped, 2 he has eaten and sleeps
  Value<int> puzzle8{values, "puzzle8"};    // the gong: 1 its mallet is free, 2 struck
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<std::string> puz2strsz15{values, "puz2strsz15", "q2q1q1q2", unsaved};
  Value<std::string> puz2stz15{values, "puz2stz15", "", unsaved};
  Value<Numbered> stains{values, "stains", {2, 3, 4, 3, 2, 5, 3, 1, 2, 5}, unsaved};

  void turnFan(int presses);

  ButtonOrder spices{*this, {.clip = "puz3",
                             .count = 2,
                             .answer = puz2strsz15,
                             .entered = puz2stz15,
                             .clue = puzzle1,
                             .progress = puzzle4,
                             .right = "rotation",
                             .wrong = "wrongString2",
                             .wrongTime = 150,
                             .pressTime = 100,
                             .springsBack = true,
                             .shows = [this](int presses) { turnFan(presses); }}};
  // The cloth's ten places, then the lift's tray.
  Slide table{*this, {.clip = "puz11",
                      .start = {5, 5, 5, 5, 5, 5, 5, 5, 5, 5, 1, 2, 2, 2, 3, 3, 3, 4},
                      .goals = {{2, 3, 4, 3, 2, 5, 3, 1, 2, 5, 5, 5, 5, 5, 5, 5, 5, 5}},
                      .empty = 5,
                      .picks = true}};
};

}  // namespace levels
