#pragma once
#include "framework/puzzles/leash.h"

namespace levels {

// One track of fifteen places, from the furnace to the ice cellar, and a siding that holds one wagon. Four wagons of ice
// and four of coal stand at the wrong ends. A touched wagon rolls to a place that is touched next, past no other; one that
// a finger leads pushes ahead of it whatever stands there.
class Shunting : public Unit {
 public:
  explicit Shunting(Level&);

 private:
  using Train = Leash::Ways;
  void deal(const Numbered& wagons);
  bool isFree(int place) const;
  void fun2(int place);                     // a place is touched
  void pick(int place);
  bool reaches(int from, int to) const;     // in one move, pushing nobody
  Places::Way way(int from, int to) const;
  Train train(int from, int to) const;      // a wagon and all that it pushes; empty: there is no room
  void roll(const Train&, double begun = 0);

  Places places;
  int picked = 0;                           // 0: none
  Leash leash;
};

}  // namespace levels
