#pragma once
#include "framework/level.h"
#include "framework/puzzles/tile_swap.h"

namespace levels {

using namespace framework;

// Three gargoyles used to haul up this portcullis, until lightning muddled their heads, bellies and feet. A fourth one sits
// before what the player has to see, bored to stone; a thriller moves him, but only while no camera looks.
class gamecontainer49 : public Level {
 public:
  explicit gamecontainer49(stage::Stage&);
  void layOut() override { gargoyles.layOut(); }
  void arrived(const std::string& label) override;

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the cheese has rolled
  Value<int> puzzle26{values, "puzzle26"};  // the dust bin has run after it
  Value<int> puzzle2{values, "puzzle2"};    // 2: the thriller has been taken
  Value<int> puzzle18{values, "puzzle18"};  // the gargoyle reads
  Value<int> puzzle8{values, "puzzle8"};    // the mason's marks have been seen
  Value<int> puzzle4{values, "puzzle4"};    // the stone chest: 1 its slab is aside, 2 open
  Value<int> puzzle5{values, "puzzle5"};    // the hatch below the perches: 1 free, 2 open
  Value<int> puzzle7{values, "puzzle7"};    // the gargoyles: 1 whole or skipped, 2 they have heaved
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar2{values, "ansar2", {4, 2, 5}, unsaved};  // the marks, from above

  void dust_binfun1();  // the bin runs
  void dust_binfun2();  // it stands
  void nozoomfun1();    // the gargoyle squats
  void nozoomfun2();    // he reads
  void reveal(int view);

  TileSwap gargoyles{*this, {.clip = "puz11",
                             .start = {5, 3, 2, 7, 4, 6, 9, 1, 8},
                             .goal = {1, 2, 3, 4, 5, 6, 7, 8, 9},
                             .neighbours = {{1, 2}, {2, 3}, {4, 5}, {5, 6}, {7, 8}, {8, 9}, {1, 4}, {2, 5}, {3, 6}, {4, 7}, {5, 8}, {6, 9}},
                             .pause = 0,
                             .flight = 400,
                             .pick = "btn8",
                             .swap = "Swap4",
                             .glow = {0xffffffff, 10}}};
};

}  // namespace levels
