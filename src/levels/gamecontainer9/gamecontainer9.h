#pragma once
#include "framework/level.h"
#include "framework/puzzles/button_order.h"
#include "levels/gamecontainer9/wool_wash.h"

namespace levels {

using namespace framework;

// Our mouse has knitted a scarf for years. It hangs to dry through three rooms, and its fringe is tied to the exit's lever,
// high under the ceiling. Wool that is washed too hot shrinks: so a cold family gets its jumpers, and its steam does the rest.
class gamecontainer9 : public Level {
 public:
  explicit gamecontainer9(stage::Stage&);
  void layOut() override { jumpers.layOut(); }
  void arrived(const std::string& label) override;

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the lid is off the wool basket
  Value<int> puzzle4{values, "puzzle4"};    // the pattern box: 1 its lid is up, 2 the whole scarf is right
  Value<int> puzzle6{values, "puzzle6"};    // the lid is off the wash copper
  Value<int> puzzle7{values, "puzzle7"};    // the jumpers: 1 all fit or skipped, 3 the steam is hot and the scarf short
  Value<int> puzzle8{values, "puzzle8"};    // the lever: 1 within reach, 2 pulled
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<std::string> puz3strsz15{values, "puz3strsz15", "q6q1q4q8q3", unsaved};  // the scarf's pictures, from its fringe on
  Value<std::string> puz3stz15{values, "puz3stz15", {}, unsaved};                // those pressed
  Value<Numbered> sizes{values, "sizes", {7, 5, 4, 2, 1}, unsaved};              // the jumpers that fit, by their stripes

  ButtonOrder pattern{*this, {.clip = "puz3",
                              .count = 8,
                              .answer = puz3strsz15,
                              .entered = puz3stz15,
                              .clue = puzzle1,
                              .progress = puzzle4,
                              .press = "btn3",
                              .wrongTime = 150,
                              .once = true,
                              .glow = stage::Glow{0x00ff00ff, 10},
                              .wrongGlow = stage::Glow{0xff0000ff, 10}}};
  WoolWash jumpers{*this, *sizes};
};

}  // namespace levels
