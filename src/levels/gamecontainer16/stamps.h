#pragma once
#include "framework/unit.h"

namespace levels {

// Eighteen stamps, five blank pieces of tin, and a belt that runs to the right. A stamp prints its mirror image, and
// the first blank travels farthest: so the row comes out the wrong way round, too.
class Stamps : public Unit {
 public:
  // `plate`: the stamps that print the right plate, in the order in which they are touched.
  Stamps(Level&, const Numbered& plate);
  void fun11();                   // the belt is cleared

 private:
  Clip& blank(int k) const { return clip("puz11.n" + std::to_string(k)); }
  void LClickFun(int stamp);      // a stamp is touched
  void roll();
  bool full() const { return printed == int(plate.size()); }
  void refuse() const;
  bool right() const;
  const Numbered& plate;
  int printed = 0;                // blanks on the belt
};

}  // namespace levels
