#pragma once
#include "framework/level.h"
#include "levels/gamecontainer44/tunnels.h"

namespace levels {

using namespace framework;

// The exit's lever is bolted to the ground, and the bolt can be drawn from below only. There live moles, who would help if
// their tunnels hadn't fallen in. Tracks in a strip of sand open the gardener's log, and with it the way down to them.
class gamecontainer44 : public Level {
 public:
  explicit gamecontainer44(stage::Stage&);
  void layOut() override { tunnels.listenfpuz11(); }

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the tarpaulin is off the sand
  Value<int> puzzle2{values, "puzzle2"};    // the tracks have been seen
  Value<int> puzzle4{values, "puzzle4"};    // the log: 1 open, 2 its tracks are right
  Value<int> puzzle5{values, "puzzle5"};    // the trapdoor: 1 unlocked, 2 open
  Value<int> puzzle7{values, "puzzle7"};    // the moles: 1 all lamps burn or skipped, 2 they have drawn the bolt
  Value<int> puzzle8{values, "puzzle8"};    // the lever: 1 free, 2 pulled
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar2{values, "ansar2", {2, 5, 3, 1, 4, 5, 2, 3, 4}, unsaved};  // who has walked there

  Tunnels tunnels{*this};
};

}  // namespace levels
