#pragma once
#include "framework/unit.h"

namespace levels {

using namespace framework;

// Eight stands in a ring, before each of them what one animal likes best. In the middle turns a crane with two hooks, a
// quarter turn apart. Both act at once: an empty hook takes the animal below it, a full one puts its own on an empty stand.
// A finger pulls a hook to a stand, and there they act; buttons turn the crane and let them act, too.
class Crane : public Unit {
 public:
  Crane(Level&, const Numbered& start, const Numbered& goal);
  void puz11init();                // the start

 private:
  Clip& stand(int k) const { return clip("puz11.i" + std::to_string(k)); }
  Clip& hook(int h) const { return clip("puz11.w1.s" + std::to_string(h)); }
  Clip& button(const char* name) const { return clip(std::string("puz11.") + name); }
  int below(int h, int further = 0) const;  // the stand under a hook, or there once the crane has turned so many eighths
  bool moves(int hook, int stand) const;    // an animal, one way or the other
  void deal(const Numbered& animals, int hung) const;
  void rot1m_fun(int eighths);     // the crane turns
  void swapfun1();                 // its hooks act
  void land();                     // the next touch needn't wait for a turn
  void swing(double from);         // to where it has turned
  void pull(stage::Point place);   // by a hook: the crane follows the finger, and acts where that lets go
  void follow();
  void letGo();
  void announce(bool pulled) const;  // marks the stands where something will happen
  double pulledBy() const;         // degrees
  int eighthsPulled() const;       // to the nearest stand
  double fingerAt() const;
  Clip& finger() const { return clip("puz11.finger"); }
  void act();
  void hop(Clip& there, const Clip& from);  // between hook and stand, to where it is already
  void showHops(double part) const;
  void showAt(double angle) const;
  const Numbered &start, &goal;
  void light() const;              // a bulb for every animal before its food
  int turned = 0;                  // in eighths, clockwise
  struct Hop {
    ClipPtr animal;
    stage::Point home;
    double from;                   // so many times as far from the middle
  };
  std::vector<Hop> hops;           // under way
  std::optional<double> grip;      // where the finger took hold, in degrees
  int next = 0;                    // the next look at it
};

}  // namespace levels
