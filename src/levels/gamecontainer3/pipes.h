#pragma once
#include "framework/puzzles/tile_swap.h"

namespace levels {

// Four pieces of pipe, `i1` to `i4`, between the bellows and the horn: 1 and 3 share the upper row, 2 and 4 the lower.
// The two of a row change places, and the button `st` turns the picked one by an eighth. When every piece leads on, the air
// has its way.
class Pipes : public Unit {
 public:
  explicit Pipes(Level&);
  void layOut();

 private:
  Value<Numbered> puz53arr1{values(), "puz53arr1", {3, 2, 1, 4}, unsaved};        // the piece in each place at the start
  Value<Numbered> puz53arr2{values(), "puz53arr2", {180, 135, 45, 45}, unsaved};  // and how it is turned
  Value<Numbered> ansarr53{values(), "ansarr53", {1, 4, 3, 2}, unsaved};          // the piece that belongs there
  Value<Numbered> angles{values(), "angles", {90, 90, 270, 180}, unsaved};        // and how it leads on

  Clip& piece(int place) const;
  Clip& turnButton() const;
  int& angleOf(int place);  // of the piece that lies there
  void show();              // every piece as it is turned
  void stfun();             // the turn button
  bool leadsOn();

  TileSwap pieces;
  Numbered turned;          // by piece
  int picked = 0;           // the place of the one that the button turns; 0: none
};

}  // namespace levels
