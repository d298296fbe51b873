#pragma once
#include "framework/unit.h"

namespace framework {

// A lock of wheels: every wheel must show its number. Its clip holds the wheels `a1` ..., each with a
// child `mc` for the press, and the buttons `n1` ... that turn them.
struct Lock {
  Clip& clip;
  const Numbered& answer;        // as many as there are wheels
  Value<int>& progress;          // rises by one when the lock opens
  std::string opensFrom = "a2";  // the label from which the clip then plays
  std::string effect = "btn9";   // a wheel turns
  std::string wheel = "a", button = "n";  // their names; with no button the wheels answer themselves
  double feedback = 100;         // how long a press shows
  double opens = 300;            // from the match to the opening
  bool startsAtOne = false;      // arming turns all wheels back
  bool opensSilently = false;
  std::function<void(int wheel)> turned = {};  // after each press
  bool holdsSomething = false;   // to be touched once the lock is open
};

class Locks : public Unit {
 public:
  using Unit::Unit;
  void openLock(const Lock&);                        // arms it
  void openLockstop(const Lock&, bool keepsWheels = false);  // shows it, but nothing turns

 private:
  void clk_fun(const Lock&, int wheel);
  void checkfun_open(const Lock&);
};

}  // namespace framework
