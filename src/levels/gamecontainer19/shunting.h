#pragma once
#include "framework/puzzles/places.h"

namespace levels {

// One track of fifteen places, from the furnace to the ice cellar, and a siding that holds one wagon. Four wagons of ice
// and four of coal stand at the wrong ends. A wagon rolls where a finger leads it, or, once touched, to a place that is
// touched next, and pushes ahead of it whatever stands there. Once the player has parked a wagon, let the others pass and
// brought it out again, the yard does the rest of that by itself whenever the next one is parked, and in the end everybody
// rolls home.
class Shunting : public Unit {
 public:
  explicit Shunting(Level&);
  void layOut();

 private:
  void fun2(int place);                     // a place is touched
  void pick(int place);
  bool reaches(int from, int to) const;
  bool isFree(int place) const;

  void take(int place);                     // the finger rests on this wagon
  void pull(stage::Point by);
  void follow();                            // place by place
  bool push();                              // one place further, if it isn't there yet and there is room
  int wanted() const;                       // where the led wagon goes

  void plan();                              // what the yard does by itself, if anything
  int last(int load) const;                 // the one of its train that comes last on its way home
  bool past(int load) const;                // all of them are on their side of the points
  void land() const;                        // at the next place
  void arrive();                            // whatever rolls, now: the next touch needn't wait
  void halt();

  Places places;
  int picked = 0;                           // 0: none
  int led = 0;                              // the wagon that rolls, or will if the finger leads it on; 0: none
  int bound = 0;                            // the place to which it was sent; 0: it follows the finger
  bool understood = false;                  // the player has brought a wagon through
  bool stuck = false;                       // something is in its way
  stage::Point taken, aim;                  // where the finger took the led wagon, and where it leads it
  int next = 0;                             // the next place; 0: it stands still
};

}  // namespace levels
