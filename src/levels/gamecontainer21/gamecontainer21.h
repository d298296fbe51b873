#pragma once
#include "framework/level.h"
#include "framework/puzzles/steppers.h"

namespace levels {

using namespace framework;

// First course: the cook's soup. The player cooks it behind the back of a guard who keeps tasting.
class gamecontainer21 : public Level {
 public:
  explicit gamecontainer21(stage::Stage&);
  void layOut() override { pot.layOut(); }
  void arrived(const std::string& label) override;

 private:
  Value<int> puzzle9{values, "puzzle9"};    // the sign has been closed
  Value<int> puzzle1{values, "puzzle1"};    // 2: the recipe book has been taken
  Value<int> puzzle21{values, "puzzle21"};  // it lies on its stand
  Value<int> puzzle2{values, "puzzle2"};    // its page has been read
  Value<int> puzzle4{values, "puzzle4"};    // the spice cupboard: 1 its door is aside, 2 open; the smell brings the guard
  Value<int> puzzle6{values, "puzzle6"};    // the pot's lid is off
  Value<int> puzzle7{values, "puzzle7"};    // the soup: 1 right or skipped, 3 served
  Value<int> puzzle8{values, "puzzle8"};    // the ladle: 1 free, 2 pulled
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar42{values, "ansar42", {4, 2, 6, 3}, unsaved};  // chili, garlic, bay leaf, star anise
  Value<Numbered> recipe{values, "recipe", {3, 4, 2, 6, 2}, unsaved};  // each step is one more than what lies in the pot

  void puz2fun1();  // the empty stand
  void puz2fun2();  // the open book

  Steppers pot{*this, {.clip = "puz11",
                       .start = {1, 1, 1, 1, 1},
                       .goal = *recipe,
                       .last = 7,
                       .button = "a",
                       .buttons = {{{1}}, {{2}}, {{3}}, {{4}}, {{5}}},
                       .effect = "btn2"}};
};

}  // namespace levels
