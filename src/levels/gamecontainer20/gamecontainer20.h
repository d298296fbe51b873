#pragma once
#include "framework/level.h"
#include "levels/gamecontainer20/crane.h"

namespace levels {

// The toy workshop. Toys move only when nobody looks: blind the cameras, and the tin guard lets himself be wound up and
// marches off the drawing behind him. Built of blocks it opens the toy chest, and a merry-go-round winds up the exit.
class gamecontainer20 : public Level {
 public:
  explicit gamecontainer20(stage::Stage&);
  void layOut() override { crane.puz11init(); }

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the tin guard has marched aside
  Value<int> puzzle2{values, "puzzle2"};    // the drawing behind him has been seen
  Value<int> puzzle4{values, "puzzle4"};    // the toy chest: 1 its lid is off, 2 the figure is right
  Value<int> puzzle6{values, "puzzle6"};    // the merry-go-round is unveiled
  Value<int> puzzle7{values, "puzzle7"};    // the merry-go-round: 1 in order or skipped, 2 it is ready, 3 it has turned
  Value<int> puzzle8{values, "puzzle8"};    // the exit's key: 1 free, 2 wound up
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar42{values, "ansar42", {4, 2, 5, 3}, unsaved};  // a clown's hat, a cook's face, a knight's armour, a diver's fins
  Value<Numbered> array7_20{values, "array7_20", {7, 2, 3, 4, 5, 9, 8, 1}, unsaved};              // the animals at the start; 9: nobody
  Value<Numbered> final_array7_20{values, "final_array7_20", {6, 1, 5, 8, 3, 2, 4, 7}, unsaved};  // and before their food

  Crane crane{*this, *array7_20, *final_array7_20};
};

}  // namespace levels
