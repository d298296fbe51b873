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
  Clip& stand(int k) const { return clip("puz11.i" + std::to_string(k)); }
  Clip& hook(int h) const { return clip("puz11.w1.s" + std::to_string(h)); }
  Clip& button(const char* name) const { return clip(std::string("puz11.") + name); }
  int below(int h, int further = 0) const;  // the stand under a hook, or there once the crane has turned so many eighths
  void deal(const Numbered& animals, int hung) const;
  void light() const;                       // a bulb for every animal before its food
  void wait();                              // for the next touch
  void land();                              // that needn't wait for a turn, nor for what follows it

  void rot1m_fun(int eighths);              // the crane turns
  void swing(double from);                  // to where it has turned
  void arrive();
  void showAt(double angle) const;

  void take(int hook, stage::Point finger);
  void follow(stage::Point finger);
  void letGo();
  double directionOf(stage::Point finger) const;  // seen from the middle, in degrees
  void announce(int stand) const;           // marks where the finger would let go; 0: nowhere

  void swapfun1();                          // both hooks act
  void act(int hook);
  bool moves(int hook, int stand) const;    // an animal, one way or the other
  void settle();                            // after what the hooks did

  void visit(int stand);
  void exchange(int stand, double from);
  void bring(int hook, int stand, double from, int second);  // and then the second one; 0: none
  int quickest(int stand, bool full) const;  // which such hook is there first; 0: none
  int way(int hook, int stand) const;       // in eighths

  void hop(Clip& there, const Clip& from);  // between hook and stand, to where it is already
  void showHops(double part) const;
  void endHops();

  struct Pull {
    int hook;
    double from, by = 0;                    // degrees
    int eighths() const;                    // to the nearest stand
  };
  struct Hop {
    ClipPtr animal;
    stage::Point home;
    double from;                            // so many times as far from the middle
  };
  const Numbered &start, &goal;
  int turned = 0;                           // in eighths, clockwise
  std::optional<Pull> pull;
  std::function<void()> arrival;            // what the crane will do there
  std::vector<Hop> hops;                    // under way
  int hint = 0;                             // to come
};

}  // namespace levels
