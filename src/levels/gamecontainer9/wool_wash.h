#pragma once
#include "framework/unit.h"

namespace levels {

// Five jumpers are far too big, and every wash takes stripes off those that lie in the copper: one, two or four, as hot as
// it is. There is soap for one wash of each kind, and a jumper may go in more than once.
//
// `j1` ... are the jumpers, with a frame for each number of stripes; `o1` ... their owners (1 cold, 2 warm, 3 squeezed),
// `t1` ... what would fit, on their chests; `w1` ... the washes, on frame 2 without soap.
class WoolWash : public Unit {
 public:
  WoolWash(Level&, const Numbered& sizes);
  void layOut();                    // new wool and new soap

 private:
  enum Fit { tooBig = 1, fits, tooSmall };
  Clip& part(const char* kind, int k) const { return clip("puz11." + (kind + std::to_string(k))); }
  void touch(int jumper);
  void wash(int kind);
  bool spoilt() const;              // no soap is left, and one doesn't fit
  Fit tryOn(int jumper) const;
  void dress(double ms);            // everybody puts on what is theirs
  const Numbered& sizes;
  std::vector<double> line;         // where the jumpers hang
  std::vector<bool> inCopper;
};

}  // namespace levels
