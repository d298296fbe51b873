#pragma once
#include "framework/unit.h"

namespace levels {

// A basin with two ducks, the balls `b1` and `b2`, and a drain for each, `k1` and `k2`. A held key moves both
// at once; the kerbs `h1` to `h67` of the drawing stop each one by itself. A duck that has reached its drain
// stays there.
class TwinMaze : public Unit {
 public:
  // The values remember that a duck has been home once: only the first time sounds.
  TwinMaze(Level&, Value<int>& firstHome, Value<int>& secondHome);
  void layOut();

 private:
  struct Ball {
    int number;
    stage::Point start;
    Value<int>& home;
  };
  Clip& part(const char* prefix, int number) const;
  Clip& ball(const Ball& b) const { return part("b", b.number); }
  void but_val();
  void z1nav(int direction);
  void z1_enterfrm();
  void step(const Ball&, double units) const;
  void check_fun();
  void halt();
  const Ball balls[2];
  std::vector<stage::Box> walls;  // on the stage
  int way = 0;                    // 1 up, 2 right, 3 down, 4 left
  int motion = 0;                 // runs while a key is held
};

}  // namespace levels
