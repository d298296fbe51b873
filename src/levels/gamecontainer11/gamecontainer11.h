#pragma once
#include "framework/level.h"
#include "framework/puzzles/lamp_dial.h"
#include "framework/puzzles/tile_swap.h"

namespace levels {

using namespace framework;

// The night watchman reads, both boots on the lever of the exit. Only a proper racket gets him up: eight prisoners and
// their spoons, woken by the lamp of the watch tower.
class gamecontainer11 : public Level {
 public:
  explicit gamecontainer11(stage::Stage&);
  void layOut() override { lamp.layOut(); }

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the screen's plug is in its socket
  Value<int> puzzle2{values, "puzzle2"};    // its standby picture has been seen
  Value<int> puzzle4{values, "puzzle4"};    // the wall of screens: 1 its doors are open, 2 in order
  Value<int> puzzle6{values, "puzzle6"};    // the hatch to the tower's lamp is open
  Value<int> puzzle7{values, "puzzle7"};    // the round house: 1 all awake or skipped, 2 spoons up, 3 they have drummed
  Value<int> puzzle8{values, "puzzle8"};    // the lever: 1 his boots are gone, 2 pulled
  Value<int> puzzle9{values, "puzzle9"};    // the sign about the jammer has been closed
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> puz1_Amc9rrmc9{values, "puz1_Amc9rrmc9", {1, 2, 3, 4, 5, 6, 7, 8, 9}, unsaved};  // the screens as found
  Value<Numbered> puz1_finalmc{values, "puz1_finalmc", {4, 9, 2, 3, 5, 7, 8, 1, 6}, unsaved};      // the round house, as the standby picture shows it

  TileSwap screens{*this, {.clip = "puz3",
                           .start = *puz1_Amc9rrmc9,
                           .goal = *puz1_finalmc,
                           .solved = [this] { props.open("puz3"); },
                           .tile = "q",
                           .pause = 0,
                           .pick = "btn1"}};
  LampDial lamp{*this, {.clip = "puz11"}};
};

}  // namespace levels
