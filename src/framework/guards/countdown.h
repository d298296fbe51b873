#pragma once
#include "framework/unit.h"

namespace framework {

// A dial that runs down by a step a second, with the seconds left beside it. What happens at its end
// happens once, wherever the player is.
class Countdown : public Unit {
 public:
  Countdown(Level&, std::string clip, int seconds, int framesASecond);
  void show(bool) const;
  void full() const;          // back to the start
  void stand(int frame) const;
  bool step() const;          // one second less; true when it has run out
  int frame() const;
  int end() const { return last; }
  int secondsLeft() const;

 private:
  Clip& dial() const;
  void write() const;
  std::string name;
  int last, perSecond;
};

}  // namespace framework
