#pragma once
#include "framework/unit.h"

namespace levels {

// Seven tools lie on the bench, their outlines are painted on the wall. One is taken in hand, turned on the turntable
// by quarters, and hung where it fits: by touches, or dragged there. What hangs, hangs.
class ToolWall : public Unit {
 public:
  // `turns`: the frame on which each tool looks like its outline.
  ToolWall(Level&, const Numbered& turns);
  void layOut();

 private:
  Clip& tool(int k) const { return clip("puz11.a" + std::to_string(k)); }
  Clip& outline(int k) const { return clip("puz11.a" + std::to_string(k + tools())); }
  Clip& turntable() const { return clip("puz11.dummy"); }
  int tools() const { return int(turns.size()); }
  bool hangs(int k) const;
  void fun2(int k);      // a tool is touched, or, after the last one, an outline
  void moveframe();      // the turntable
  void take(int k);      // in hand; 0: put down, turned as it is
  void hang(int k) const;
  void drag();           // the one in hand follows the finger
  void drop(Touch&);
  const Numbered& turns;
  int held = 0;          // 0: none
  stage::Point home;     // where it lay
};

}  // namespace levels
