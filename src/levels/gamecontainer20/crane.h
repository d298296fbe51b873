#pragma once
#include "framework/unit.h"

namespace levels {

// Eight stands in a ring, before each of them what one animal likes best. In the middle turns a crane with two hooks, a
// quarter turn apart. An empty hook takes the animal below it, a full one puts its own on an empty stand. At a stand that is
// touched, or to which a finger pulls a hook, the crane exchanges who stands for who hangs. By its buttons it turns an
// eighth, and both hooks act at once.
class Crane : public Unit {
 public:
  Crane(Level&, const Numbered& start, const Numbered& goal);
  void puz11init();                // the start

 private:
  Clip& arms() const { return clip("puz11.w1"); }
  Clip& stand(int k) const { return clip("puz11.i" + std::to_string(k)); }
  Clip& hook(int h) const { return clip("puz11.w1.s" + std::to_string(h)); }
  Clip& button(const char* name) const { return clip(std::string("puz11.") + name); }
  int turned() const;                       // in eighths, clockwise
  int below(int hook) const;                // the stand there
  void wait();                              // for the next touch
  void land();

  void rot1m_fun(int eighths);              // the crane turns
  void swing(int eighths, std::function<void()> there = {});
  void showAt(double angle) const;

  void take(int hook, stage::Point finger);
  void follow(stage::Point finger);
  void letGo();
  double directionOf(stage::Point finger) const;  // seen from the middle, in degrees
  void announce(int stand) const;           // marks where the finger would let go; 0: nowhere

  void swapfun1();                          // both hooks act
  void act(int hook);
  void hop(Clip& there, const Clip& from) const;
  void settle();                            // a bulb for every animal before its food, and all of them solve it

  void visit(int stand);
  void exchange(int stand);
  void bring(int hook, int stand, int next = 0);  // and then another hook; 0: none
  int quickest(int stand, bool full) const;  // which such hook is there first; 0: none
  int way(int hook, int stand) const;       // in eighths

  const Numbered &start, &goal;
  int pulled = 0;                           // the hook that the finger has; 0: none
  double grip = 0;                          // in degrees, from the crane to the finger
  int hint = 0;                             // to come
};

}  // namespace levels
