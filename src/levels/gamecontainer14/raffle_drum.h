#pragma once
#include "framework/unit.h"

namespace levels {

// The raffle's drum turns in a round tray. Twelve balls lie around it, numbered the wrong way round; a tap rolls one
// straight into the pocket that it faces, or out again. First the pockets 7 to 12 are filled, then 1 to 6: glass lies
// over the others. Nothing of it is saved: every visit begins at the start.
class RaffleDrum : public Unit {
 public:
  explicit RaffleDrum(Level&);
  void layOut();

 private:
  // Places in the tray and pockets in the drum count clockwise, place 1 and pocket 12 at the top.
  Clip& tray(int place) const { return clip("puz11.i" + std::to_string(place)); }
  Clip& pocket(int number) const { return clip("puz11.mc.i" + std::to_string(number)); }
  int pocketAt(int place) const;
  int placeAt(int number) const;
  bool underGlass(int k) const { return secondHalf == (k > 6); }

  void deal(bool filled);
  void bfun(int button);       // the drum turns
  void ifun(int place);        // a ball in the tray is tapped
  void mcifun(int number);     // one in a pocket
  void roll(Clip& from, int hour, double away, Clip& into, double until);
  void move(double from, double to, std::function<void(double)> show, std::function<void()> then);
  void land() const { stage().clock.arrive(this); }
  void test();
  bool halfRight(int first) const;
  bool final7to12() const { return halfRight(7); }
  bool final1to6() const { return halfRight(1); }
  void lay(int half) const;    // the glass, over places and pockets

  int turns = 0;               // of the drum, by two places each, clockwise
  bool secondHalf = false;
};

}  // namespace levels
