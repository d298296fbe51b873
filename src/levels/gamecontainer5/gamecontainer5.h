#pragma once
#include "framework/level.h"
#include "framework/puzzles/tile_swap.h"
#include "levels/gamecontainer5/night_lights.h"

namespace levels {

using namespace framework;

// An old man has been here so long that his cell is a home, his canary's cage stands open and his ivy has grown
// to the gate. His way out is ready too, he only never wanted it: the missing book opens the shelf, behind it one
// sees which windows to light in his model house, and his picture knows where the lever's key is.
class gamecontainer5 : public Level {
 public:
  explicit gamecontainer5(stage::Stage&);
  void layOut() override { picture.layOut(); }

 private:
  Value<int> puzzle1{values, "puzzle1"};    // 2: the book has been taken
  Value<int> puzzle2{values, "puzzle2"};    // it stands in the shelf again, which opens
  Value<int> puzzle3{values, "puzzle3"};    // the model house: 1 its lid is open, 2 its lights are right
  Value<int> puzzle4{values, "puzzle4"};    // the doors before the picture: 1 free, 2 open
  Value<int> puzzle5{values, "puzzle5"};    // the picture: 1 in order or skipped, 2 he is awake, 3 the canary has brought the key
  Value<int> puzzle6{values, "puzzle6"};    // the lever is pulled
  Value<int> puzzle7{values, "puzzle7"};    // the exit is open
  Value<int> puzzle8{values, "puzzle8"};    // the lever has been heard to come free
  Value<int> puzzle9{values, "puzzle9"};    // nothing: saved games may hold it
  Value<int> puzzle10{values, "puzzle10"};  // the shelf has opened, and the bar has closed after it

  Value<Numbered> lit{values, "lit", {3, 5, 12, 14}, unsaved};  // the windows that shine across the yard
  // The picture's tiles at the start. Its upper corners are alike: both are 1, and 4 is never dealt.
  Value<Numbered> puz51_Arr{values, "puz51_Arr", {13, 11, 1, 15, 9, 12, 14, 10, 5, 2, 8, 6, 3, 16, 1, 7}, unsaved};
  Value<Numbered> finalcheck55{values, "finalcheck55", {1, 2, 3, 1, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16}, unsaved};  // in order

  void mc2fun1();   // the shelf with its gap
  void mc2fun2();   // open

  NightLights lights{*this, *lit, puzzle2, puzzle3};
  TileSwap picture{*this, {.clip = "puz51",
                           .start = *puz51_Arr,
                           .goal = *finalcheck55,
                           .pick = "btn10",
                           .swap = "Swap5",
                           .glow = {0x00ff00ff, 20}}};
};

}  // namespace levels
