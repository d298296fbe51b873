#pragma once
#include "framework/level.h"
#include "levels/gamecontainer6/twin_maze.h"

namespace levels {

using namespace framework;

// The wash hall, and ducks everywhere: one in the old bath's tiles tells how to lay those of a box, two more
// plug the drains of a steam machine, and its steam moves the lever of the exit.
class gamecontainer6 : public Level {
 public:
  explicit gamecontainer6(stage::Stage&);
  void layOut() override { maze.layOut(); }

 private:
  Value<int> game6_1{values, "game6_1"};    // the curtain has been drawn from the tiles
  Value<int> game6_2{values, "game6_2"};    // the tiled box: 1 open, 2 its picture is right
  Value<int> game6_3{values, "game6_3"};    // the machine: 1 within reach, 2 drains plugged or skipped, 3 full, 4 its steam is on
  Value<int> game6_4{values, "game6_4"};    // the lever is pulled
  Value<int> game6_5{values, "game6_5"};    // how often the drum has gone round
  Value<int> game6_6{values, "game6_6"};    // the hatch has been heard to unlock
  Value<int> game6_7{values, "game6_7"};    // the player has been told that something has opened
  Value<int> game6_9{values, "game6_9"};    // the hatch before the machine has slid open
  Value<int> game6_10{values, "game6_10"};  // the exit is open
  Value<int> puzzle1{values, "puzzle1"};    // the white duck has reached its drain once
  Value<int> puzzle2{values, "puzzle2"};    // so has the yellow one

  // The tiles, row by row: 1 water, 2 yellow, 3 to 5 a yellow corner. They make a duck, and the drawings of
  // clue and box add its eye and beak.
  Value<Numbered> ansar2{values, "ansar2", {1, 1, 2, 3, 3, 1, 2, 1, 2, 2, 2, 3, 4, 2, 2, 5}, unsaved};

  void drumfun1();

  TwinMaze maze{*this, puzzle2, puzzle1};
};

}  // namespace levels
