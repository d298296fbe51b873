#pragma once
#include <array>

#include "framework/puzzles/places.h"

namespace levels {

// A hall full of files, seen from its gallery, and twenty drawers in its walls. A drawer pushes everything that stands in its
// line one square on, if there is room, and lies out as far as nothing is before it. Drawers that are out bar the way of
// those that cross them. Nothing of it is saved: every visit begins at the start.
class Drawers : public Unit {
 public:
  explicit Drawers(Level&);
  void layOut();

 private:
  static constexpr int count = 20;
  void deal(const Numbered& things);
  void z43listenfun(int drawer);  // it is touched
  void z4movfun(int drawer);      // it pushes
  void checkhitfun1(int drawer);  // it comes out as far as it can
  void checkhitfun2();            // and all others, one after the other
  void showDrawers() const;
  void z43checkans();  // are all three where they belong?
  bool empty(int square) const;
  bool covers(int drawer, int square) const;
  bool crossed(int square, int drawer) const;  // by one that runs the other way
  bool covered(int square, int but) const;     // by any other
  Places hall;
  std::array<int, count + 1> out = {};  // how many squares each covers, from its own wall
};

}  // namespace levels
