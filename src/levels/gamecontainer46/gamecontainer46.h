#pragma once
#include "framework/level.h"
#include "framework/puzzles/lamp_dial.h"

namespace levels {

using namespace framework;

// Midnight on the outer wall, rain, and not a light anywhere. The drawbridge comes down only for people who can be seen, and
// its eight lanterns hang under the pole of a clockwork lamplighter: what is dark he lights, what burns he snuffs.
class gamecontainer46 : public Level {
 public:
  explicit gamecontainer46(stage::Stage&);
  void layOut() override { wheel.layOut(); }

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the moth has flown, the lamp shines
  Value<int> puzzle2{values, "puzzle2"};    // the chalk marks have been read
  Value<int> puzzle4{values, "puzzle4"};    // the match cabinet: 1 its door is open, 2 the matches are counted out
  Value<int> puzzle6{values, "puzzle6"};    // the lantern tower stands open
  Value<int> puzzle7{values, "puzzle7"};    // the wheel: 1 all eight burn or skipped, 2 the bridge is lit
  Value<int> puzzle15{values, "puzzle15"};  // the bridge is down

  Value<Numbered> ansar2{values, "ansar2", {2, 4, 1, 3, 2, 1, 4, 2, 3}, unsaved};  // matches for each lantern, the largest first

  // One crank turns the wheel back by a quarter, the other on by three eighths. Only the lantern on top changes.
  LampDial wheel{*this, {.clip = "puz51",
                         .lamp = "s",
                         .turns = {-2, 3},
                         .fire = "",
                         .lights = {1},
                         .on = -1,
                         .time = 250,
                         .flash = "",
                         .glow = stage::Glow{0xff0000ff, 5}}};
};

}  // namespace levels
