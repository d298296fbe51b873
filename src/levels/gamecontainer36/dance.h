#pragma once
#include "framework/puzzles/places.h"

namespace levels {

// Fourteen clerks in paper hats, and none of them dances. Two who are brought together and wear the same hat do. After every
// try the band plays one round, and everybody moves on. Nothing of it is saved: every visit begins at the start.
class Dance : public Unit {
 public:
  explicit Dance(Level&);
  void layOut();

 private:
  Clip& mark(int place) const { return floor.at(place).piece("s1"); }
  void deal(const Numbered& hats);
  void ask(int place);
  void ClickCheckFun(int place);
  void funROtate(int one, int other);  // is it a couple?
  void giveWay(Clip&, double far) const;
  void puz11checkfun();                // does everybody dance?
  Places floor;
  int asked = 0;                       // who waits for a partner; 0: nobody
  stage::Point touched;                // where the finger came down
};

}  // namespace levels
