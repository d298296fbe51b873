#pragma once
#include "framework/puzzles/places.h"

namespace levels {

using namespace framework;

// One track of fifteen places, from the furnace to the ice cellar, and a siding that holds one wagon. Four wagons of ice
// and four of coal stand at the wrong ends. A wagon rolls as far as one likes, but past no other.
class Shunting : public Unit {
 public:
  explicit Shunting(Level&);
  void layOut();

 private:
  void fun2(int place);                     // a place is touched
  void pick(int place);
  void send(int from, int to);
  std::vector<int> way(int from, int to) const;  // the places between them
  bool isFree(int place) const;
  Places places;
  int picked = 0;                           // 0: none
};

}  // namespace levels
