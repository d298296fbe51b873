#pragma once
#include "framework/level.h"
#include "framework/puzzles/slide.h"

namespace levels {

using namespace framework;

// Fourth course: cheese for the mice. Marks that glow only in the dark open the cheese safe, and its smell wakes the mice
// behind a door a hand high. Put to their own beds and well rested, they pull up the exit's bolt.
class gamecontainer24 : public Level {
 public:
  explicit gamecontainer24(stage::Stage&);
  void layOut() override { beds.layOut(); }

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the barrel has been looked at, in the dark or not
  Value<int> puzzle4{values, "puzzle4"};    // the cheese safe: 1 its grille is up, 2 open
  Value<int> puzzle6{values, "puzzle6"};    // the mouse door stands open
  Value<int> puzzle7{values, "puzzle7"};    // the beds: 1 right or skipped, 3 all have slept, and the bolt is up
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar42{values, "ansar42", {7, 3, 5, 2}, unsaved};               // wheel, wedge, loaf, ball
  Value<Numbered> owners{values, "owners", {9, 8, 7, 6, 5, 1, 3, 4, 2}, unsaved};  // whose sign hangs over which bed

  // Nine alcoves, joined by tunnels. Guest 9 is nobody: the bed with the star stays free.
  Slide beds{*this, {.clip = "puz11",
                     .start = {1, 5, 7, 2, 4, 6, 8, 9, 3},
                     .goals = {*owners},
                     .empty = 9,
                     .links = {{1, 2}, {1, 3}, {1, 4}, {1, 5}, {2, 3}, {2, 6}, {3, 7}, {4, 5}, {4, 8}, {5, 8}, {5, 9}, {6, 7}, {7, 8}, {8, 9}},
                     .touch = "btn8",
                     .move = "Swap4"}};
};

}  // namespace levels
