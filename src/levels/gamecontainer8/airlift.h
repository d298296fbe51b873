#pragma once
#include "framework/puzzles/places.h"

namespace levels {

// Five long johns lift an iron bar. Big ones pull harder, and hardest at the ends; the bar only comes out of its brackets
// if it rises level. A touch picks one, a touch on another one lets the two change places.
class Airlift : public Unit {
 public:
  explicit Airlift(Level&);
  void layOut();                 // hung by size, as a tidy soul has left them

 private:
  void hang(const Numbered& sizes);
  void touch(int place);
  int pull() const;              // at the right end; below 0: at the left one
  void tilt(double ms) const;    // the stronger end goes up, and our mouse slides to the other
  Places johns;
  int picked = 0;                // 0: none
};

}  // namespace levels
