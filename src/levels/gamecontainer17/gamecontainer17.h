#pragma once
#include "framework/level.h"
#include "framework/puzzles/button_order.h"
#include "levels/gamecontainer17/tool_wall.h"

namespace levels {

// The joinery. The exit's handle lies under sawdust as high as a man, and the foreman's tools lie about. Hung in their
// outlines they are his own face, with a spoon for a nose; tickled there, the wall sneezes the handle free.
class gamecontainer17 : public Level {
 public:
  explicit gamecontainer17(stage::Stage&);
  void layOut() override { wall.layOut(); }

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the work plan has been read
  Value<int> puzzle4{values, "puzzle4"};    // the saw line's desk: 1 its cover is off, 2 the line runs, the shutter has power
  Value<int> puzzle6{values, "puzzle6"};    // the tool wall's shutter is up
  Value<int> puzzle7{values, "puzzle7"};    // the tool wall: 1 complete or skipped, 2 the face is awake, 3 it has sneezed
  Value<int> puzzle8{values, "puzzle8"};    // the exit's handle: 1 blown free, 2 pulled
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<std::string> puz3strsz15{values, "puz3strsz15", "q4q1q3q2", unsaved};   // he paints first, then he saws, planes, drills
  Value<std::string> puz3stz15{values, "puz3stz15", {}, unsaved};               // those pressed
  Value<Numbered> frameadjarr{values, "frameadjarr", {3, 2, 4, 2, 3, 1, 4}, unsaved};  // how each tool is turned when it hangs

  ButtonOrder desk{*this, {.clip = "puz3",
                           .count = 4,
                           .answer = puz3strsz15,
                           .entered = puz3stz15,
                           .clue = puzzle1,
                           .progress = puzzle4,
                           .press = "btn3",
                           .wrong = "wrongString2",
                           .glow = stage::Glow{0x00ff00ff, 20},
                           .wrongGlow = stage::Glow{0xff0000ff, 20},
                           .opens = 300}};
  ToolWall wall{*this, *frameadjarr};
};

}  // namespace levels
