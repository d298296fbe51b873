#pragma once
#include "framework/unit.h"

namespace levels {

using namespace framework;

// The lock on the old man's model house: four floors of four windows, and on every floor one light that is on
// across the yard. A lamp ticks off each floor that is right; one wrong light, and the whole house is dark again.
class NightLights : public Unit {
 public:
  // `lit` numbers the right windows, row by row; `seen` and `progress`: the yard has been seen, the lock.
  NightLights(Level& level, const Numbered& lit, const Value<int>& seen, const Value<int>& progress)
      : Unit(level), lit(lit), seen(seen), progress(progress) {}
  void lock_fun();                // all is dark; without the clue nothing can be lit

 private:
  static int floorOf(int window) { return (window + 3) / 4; }
  Clip& window(int k) const { return clip("puz3.q" + std::to_string(k)); }
  Clip& lamp(int floor) const { return clip("puz3.b" + std::to_string(floor)); }
  bool right(int k) const { return lit[size_t(floorOf(k))] == k; }
  void dark();
  void funz621(int k);            // a window is touched
  void check_puz3();
  const Numbered& lit;
  const Value<int>& seen;
  const Value<int>& progress;
};

}  // namespace levels
