#pragma once
#include "framework/puzzles/places.h"

namespace framework {

// The places between which one button sends pictures on, in the order in which they travel. Two just swap.
struct Ring {
  std::vector<int> places;
  std::string effect = "rotation";
  std::string wheel = {};                 // a clip that turns with them
};

// What a level says about its rings.
struct RingsSheet {
  std::string clip;                       // holds the places `i1`, `i2` ...; the picture on a place is its frame
  Numbered start, goal;
  std::vector<Ring> rings;                // by button
  std::vector<std::string> buttons = {};  // none: `n1`, `n2` ...; frame 2 pressed, if they have one
  std::function<bool()> right = {};       // another test than the goal, which is then only what a skip shows
  bool straight = false;                  // in a line, and the last one jumps back; otherwise round their middle
  double time = 250;                      // of a move; the next touch needn't wait
  std::function<void()> moved = {};       // after every move, and whenever the pictures have been laid out
};

// Pictures that go round in rings. The rings share places, and there a picture changes from one to the other. Nothing
// of it is saved: every visit begins at the start.
class Rings : public Unit {
 public:
  Rings(Level&, RingsSheet);
  void needs(const Proofreader&) const override;
  void layOut();                          // back to the start
  int on(int place) const { return places.on(place); }

 private:
  void deal(const Numbered& pictures);
  void press(int button);
  void turn(Clip& wheel, double step) const;
  std::string button(int b) const;
  stage::Point middle(const Ring&) const;
  const RingsSheet board;
  Places places;
};

}  // namespace framework
