#pragma once
#include "framework/unit.h"

namespace levels {

// The great clock's twelve numbers are buttons. Twelve down to seven call the long hand, one to six the short one. The
// called hand goes straight there, and the other slips back by one. It is home time when both stand right.
class Hands : public Unit {
 public:
  explicit Hands(Level&);
  void layOut();

 private:
  struct Hand {
    const char* clip;
    const char* buttons;    // `a1` is twelve, `a2` eleven ...; `b1` is one, `b2` two ...
    int hour = 0;           // 0 is twelve
    int lit = 0;            // the number to which it was sent last
  };
  void afun(int k);         // a number for the long hand
  void bfun(int k);         // one for the short hand
  void call(Hand& called, int k, int hour, Hand& other);
  void light(Hand&, int k) const;
  void turn(const Hand&) const;
  void put(Hand&, int hour) const;
  void finalfun() const;    // is it home time?
  Hand longHand{"puz11.l", "puz11.a"}, shortHand{"puz11.s", "puz11.b"};
};

}  // namespace levels
