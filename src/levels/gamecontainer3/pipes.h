#pragma once
#include "framework/unit.h"

namespace levels {

// Four pieces of pipe, `i1` to `i4`, between the bellows and the horn: two in the upper row, two in the lower.
// A touch picks one. The button `st` turns it by an eighth; a touch on the other piece of its row lets the two
// change places; after a turn, and in the other row, it picks that piece. When every piece leads on, the air has its way.
class Pipes : public Unit {
 public:
  explicit Pipes(Level&);
  void layOut();

 private:
  Value<Numbered> puz53arr1{values(), "puz53arr1", {3, 2, 1, 4}, unsaved};        // the piece in each place at the start
  Value<Numbered> puz53arr2{values(), "puz53arr2", {180, 135, 45, 45}, unsaved};  // and how it is turned
  Value<Numbered> ansarr53{values(), "ansarr53", {1, 4, 3, 2}, unsaved};          // the piece that belongs there
  Value<Numbered> angles{values(), "angles", {90, 90, 270, 180}, unsaved};        // and how it leads on

  Clip& tile(int place) const;
  Clip& turnButton() const;
  void puz53m_fun(int place);  // a piece is touched
  void letGo();
  void swap(int one, int other);
  void stfun();  // the turn button
  void checkfun11();
  bool leadsOn(int place) const;

  Numbered turns;       // of each place's piece, in eighths
  int picked = 0;       // 0: none
  bool turned = false;  // the picked piece, since it was picked
};

}  // namespace levels
