#pragma once
#include <set>

#include "framework/unit.h"

namespace framework {

// Whether the level takes touches. Scripts switch one plain flag; walks, flights, opening locks and the
// like hold input on their own account, so that nobody else's unlocking can interrupt them.
class Input : public Unit {
 public:
  using Unit::Unit;
  void enablefalse();
  void enabletrue();

  int hold();              // until this is released, or the player stands in another scene
  void holdFor(double ms);
  void release(int held);
  void newVisit();
  bool free() const { return enabled && holds.empty(); }

 private:
  void refresh();
  bool enabled = true;
  std::set<int> holds;
  int lastHold = 0;
};

}  // namespace framework
