#pragma once
#include "framework/puzzles/places.h"

namespace levels {

// One track of fifteen places, from the furnace to the ice cellar, and a siding that holds one wagon. Four wagons of ice
// and four of coal stand at the wrong ends. A touched wagon rolls to a place that is touched next, past no other; one that
// a finger leads pushes ahead of it whatever stands there.
class Shunting : public Unit {
 public:
  explicit Shunting(Level&);

 private:
  using Train = std::vector<Places::Way>;
  void deal(const Numbered& wagons);
  bool isFree(int place) const;
  void fun2(int place);                     // a place is touched
  void pick(int place);
  bool reaches(int from, int to) const;     // in one move, pushing nobody
  int nearest(int taken, stage::Point pulled) const;
  void lead(int to);                        // the finger is there
  Train train(int from, int to) const;      // a wagon and all that it pushes; empty: there is no room
  void roll(const Train&);

  Places places;
  int picked = 0;                           // 0: none
  int held = 0;                             // where the wagon is that the finger leads; 0: it leads none
};

}  // namespace levels
