#pragma once
#include "framework/level.h"
#include "levels/gamecontainer8/airlift.h"

namespace levels {

using namespace framework;

// An iron bar lies across the exit, and somebody uses it as a clothes rail. Three pairs of scales tell what the washing
// weighs, the steam cock wants to know, and full of steam the long johns carry the bar off, if only it hangs level.
class gamecontainer8 : public Level {
 public:
  explicit gamecontainer8(stage::Stage&);
  void layOut() override { airlift.layOut(); }

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the towel is off the scales
  Value<int> puzzle4{values, "puzzle4"};    // the steam cock: 1 its hood is up, 2 the steam is on
  Value<int> puzzle6{values, "puzzle6"};    // the flap of the hose box is open
  Value<int> puzzle7{values, "puzzle7"};    // the bar: 1 level or skipped, 3 it has flown off
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  // How many clothes-pegs a cap weighs, and by how many a shirt is heavier. Trousers weigh as much as both.
  Value<Numbered> pegs{values, "pegs", {2, 1}, unsaved};
  // What the steam cock must show for trousers, cap and shirt.
  Value<Numbered> ansar2{values, "ansar2", {2 * pegs->at(0) + pegs->at(1), pegs->at(0), pegs->at(0) + pegs->at(1)}, unsaved};

  Airlift airlift{*this};
};

}  // namespace levels
