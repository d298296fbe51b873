#pragma once
#include "framework/lock.h"

namespace levels {

// The lock on the old man's model house: four floors of four windows, and on every floor one light that is on
// across the yard. A lamp ticks off each floor that is right; one wrong light, and the whole house is dark again.
class NightLights : public Lock {
 public:
  using Lock::Lock;               // the right windows, row by row
  void arm(bool alive) override;  // all is dark
  void keepAnswer() override;

 private:
  static int floorOf(int window) { return (window + 3) / 4; }
  Clip& window(int k) const { return part("q" + std::to_string(k)); }
  Clip& lamp(int floor) const { return part("b" + std::to_string(floor)); }
  bool right(int k) const { return answer[size_t(floorOf(k))] == k; }
  void funz621(int k);            // a window is touched
  void check_puz3();
  bool solved = false;
};

}  // namespace levels
