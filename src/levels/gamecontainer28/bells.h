#pragma once
#include "framework/unit.h"

namespace levels {

using namespace framework;

// The lock of the bell cabinet: a dial shows one of eight bells, a rope rings it, and a candle burns for each bell of
// the song. One wrong bell puts them all out.
class Bells : public Unit {
 public:
  Bells(Level& level, const Numbered& tune) : Unit(level), tune(tune) {}
  void arm();

 private:
  Clip& candle(int k) const { return clip("puz3.a" + std::to_string(k)); }
  void solve_fun();   // the dial
  void check_fun1();  // the rope
  const Numbered& tune;
  int rung = 0;       // bells of the song, so far
};

}  // namespace levels
