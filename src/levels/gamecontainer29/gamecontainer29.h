#pragma once
#include "framework/level.h"
#include "framework/puzzles/steppers.h"

namespace levels {

using namespace framework;

// The cloister at first light; roses have swallowed the exit's lever. In the chapel's round window stands a gardener of
// coloured glass, who has hung crooked for a hundred years. Turned upright he climbs out and prunes the lever free.
class gamecontainer29 : public Level {
 public:
  explicit gamecontainer29(stage::Stage&);
  void layOut() override { rings.layOut(); }
  void arrived(const std::string& label) override;

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the flowers have been looked at, open or shut
  Value<int> puzzle4{values, "puzzle4"};    // the tool cupboard: 1 its flap is up, 2 open, the window's shutters are free
  Value<int> puzzle6{values, "puzzle6"};    // the shutters stand open
  Value<int> puzzle7{values, "puzzle7"};    // the window: 1 the gardener stands upright, or skipped, 2 he has climbed out
  Value<int> puzzle8{values, "puzzle8"};    // the exit's lever: 1 cut free, 2 pulled
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar2{values, "ansar2", {3, 6, 2, 5}, unsaved};  // five, eight, four and seven petals

  void zoom1Handler();  // the flowers that shut

  // The inner disc and the two rings around it; all hang one notch too far, and only turn clockwise.
  Steppers rings{*this, {.clip = "puz11",
                         .start = {2, 2, 2},
                         .goal = {1, 1, 1},
                         .last = 12,
                         .angle = 30,
                         .time = 150,
                         .hurries = true,
                         .glow = stage::Glow{0x0000ffff, 5}}};
};

}  // namespace levels
