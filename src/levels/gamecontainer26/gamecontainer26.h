#pragma once
#include "framework/level.h"
#include "framework/puzzles/steppers.h"

namespace levels {

using namespace framework;

// A late afternoon in the prison library, every blind down. A painting shows how they like to hang; set that way
// behind a reading guard's back they run up, and the sun falls on a cabinet of shutters and lenses. Its one beam
// crosses the hall and burns through the rope that ties up the exit's lever.
class gamecontainer26 : public Level {
 public:
  explicit gamecontainer26(stage::Stage&);
  void layOut() override { shutters.layOut(); }

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the painting has been seen
  Value<int> puzzle4{values, "puzzle4"};    // the blind box: 1 its lid is off, 2 all blinds are up
  Value<int> puzzle6{values, "puzzle6"};    // the sun cabinet stands open
  Value<int> puzzle7{values, "puzzle7"};    // the lenses: 1 all glow, or skipped, 3 the beam has left
  Value<int> puzzle8{values, "puzzle8"};    // the exit's lever: 1 its rope smoulders, 2 it has fallen
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open
  Value<int> puzzle16{values, "puzzle16"};  // the free exit has been tapped

  Value<Numbered> ansar2{values, "ansar2", {5, 3, 4}, unsaved};  // the blinds: 1 covers no pane, 5 all four

  // How many sunbeams a shutter lets through, by where its notch points: above, right, below, left.
  Value<Numbered> sunbeams{values, "sunbeams", {2, 4, 9, 1, 4, 6, 1, 2, 6, 3, 1, 2, 9, 1, 7, 5,
                                                2, 4, 5, 3, 8, 9, 5, 4, 7, 5, 9, 8, 1, 9, 4, 7,
                                                5, 6, 1, 3, 9, 1, 6, 7, 6, 5, 8, 9, 1, 9, 8, 5,
                                                7, 2, 3, 5, 8, 2, 3, 7, 1, 2, 9, 7, 5, 8, 3, 6}, unsaved};
  Value<Numbered> wanted{values, "wanted", {2, 10}, unsaved};  // twenty, as digits

  int throughLens(int lens) const;
  bool allGlow() const;
  void finacheck();  // which lenses glow

  Steppers shutters{*this, {.clip = "puz51",
                            .start = {1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1},
                            .goal = {1, 2, 1, 4, 2, 1, 2, 3, 1, 2, 1, 3, 1, 4, 1, 1},
                            .last = 4,
                            .angle = 90,
                            .time = 200,
                            .hurries = true,
                            .glow = stage::Glow{0xff0000ff, 5},
                            .moved = [this] { finacheck(); },
                            .right = [this] { return allGlow(); }}};
};

}  // namespace levels
