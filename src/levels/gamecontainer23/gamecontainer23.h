#pragma once
#include "framework/level.h"
#include "framework/puzzles/keypad.h"
#include "framework/puzzles/slide.h"

namespace levels {

using namespace framework;

// Third course: the gingerbread house. Three loaves tell the price of the cake; paid for behind the guard's back, its box
// opens, and in it stands a house whose rooms have slipped. Its lodger wants to get out as well: he runs ahead to the
// exit's crank, but alone he is too light for it.
class gamecontainer23 : public Level {
 public:
  explicit gamecontainer23(stage::Stage&);
  void layOut() override { house.layOut(); }

 private:
  enum Room { lift = 1, shaft = 8, emptyLift };

  Value<int> puzzle1{values, "puzzle1"};    // the price has been seen
  Value<int> puzzle4{values, "puzzle4"};    // the till: 1 its cloth is off, 2 the cake is paid for
  Value<int> puzzle6{values, "puzzle6"};    // the cake box is open
  Value<int> puzzle7{values, "puzzle7"};    // the house: 1 whole or skipped, 3 its lodger is out
  Value<int> puzzle17{values, "puzzle17"};  // it was finished with the lift upstairs: he leaves over the roof
  Value<int> puzzle16{values, "puzzle16"};  // ... downstairs: he leaves through the door
  Value<int> puzzle8{values, "puzzle8"};    // the crank: 1 he clings to it, 2 pulled down together
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> price{values, "price", {3, 1, 4}, unsaved};  // slashes in the small, the middle and the large loaf

  void finished();    // by hand, and on which floor the lift stopped
  void zoom51fun2();  // which of the two ends the house shows

  Keypad keypad{*this, {.clip = "puz3", .answer = *price, .clue = puzzle1, .keys = 11, .clear = "wrongString3"}};

  // Two floors: 3 1 5 4 over 2 8 7 6.
  Slide house{*this, {.clip = "puz11",
                      .start = {2, 8, 6, 5, 7, 4, 1, 3},
                      .goals = {{1, 2, 3, 4, 5, 6, 7, 8}, {8, 2, 3, 4, 5, 6, 7, 1}},
                      .empty = shaft,
                      .links = {{1, 3}, {1, 5}, {1, 8}, {2, 3}, {2, 8}, {4, 5}, {4, 6}, {5, 7}, {6, 7}, {7, 8}},
                      .touch = "btn6",
                      .move = "Swap3",
                      .moved = [this] { finished(); }}};
};

}  // namespace levels
