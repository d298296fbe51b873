#pragma once
#include "framework/unit.h"

namespace levels {

// A loft full of straw. A bale is pushed by the finger, or picked and pushed by the arrows, along its own direction only. Each of
// the three balls rolls once nothing lies in its lane any more, and is gone then. Nothing of it is saved: every visit begins at
// the start.
class BallRun : public Unit {
 public:
  explicit BallRun(Level&);
  void fun11();              // all straw and every ball in its place

 private:
  struct Bale {
    int column, row;         // the first of its two squares
    bool upright;
    int& at() { return upright ? row : column; }
  };
  static const std::vector<Bale> start;
  Clip& bale(int k) const { return clip("puz11.a" + std::to_string(k)); }
  Clip& ball(int n) const { return clip("puz11.b" + std::to_string(n)); }
  Clip& window(int n) const { return clip("puz11.p" + std::to_string(n)); }
  int baleOn(int column, int row) const;  // 0: none

  void clickFun2(int k);     // a bale is picked
  void pull(stage::Point by);
  void follow();             // square by square, to where it is led
  bool push(int ahead);      // the picked one, unless something is in its way
  void movefun(Clip& arrow, bool upright, int ahead);
  bool checkfun1(Bale, int ahead) const;  // there is room for it
  void ballfun(int n);
  void chkfun(int n);        // it has rolled next door

  std::vector<stage::Point> homes;
  std::vector<Bale> bales;
  int picked = 0, held = 0;
  int taken = 0;             // where the picked one lay when the finger took it
  stage::Point pulled;       // how far the finger has come since
  int next = 0;              // the next square; 0: it lies still
  bool stuck = false;        // and the player knows
};

}  // namespace levels
