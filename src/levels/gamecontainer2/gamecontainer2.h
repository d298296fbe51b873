#pragma once
#include "framework/level.h"
#include "framework/puzzles/button_order.h"
#include "framework/puzzles/steppers.h"

namespace levels {

using namespace framework;

// A postcard tells which blocks of a wooden box to press; the box frees a cabinet, and in it a picture of
// eight round pieces waits to be turned right. Then the exit opens.
class gamecontainer2 : public Level {
 public:
  explicit gamecontainer2(stage::Stage&);
  void layOut() override { dials.layOut(); }
  void arrived(const std::string& label) override;

 private:
  Value<int> game2_1{values, "game2_1"};    // the postcard has been read
  Value<int> game2_3{values, "game2_3"};    // the box: 1 open, 2 its blocks were pressed in order
  Value<int> game2_4{values, "game2_4"};    // the cabinet is open
  Value<int> game2_5{values, "game2_5"};    // the picture: 1 right or skipped, 2 it has come to life, 3 its end has run
  Value<int> game2_7{values, "game2_7"};    // the player has been told that something has opened
  Value<int> game2_8{values, "game2_8"};    // the cabinet has been heard to unlock
  Value<int> game2_10{values, "game2_10"};  // the exit is open

  Value<std::string> puz10strsz15{values, "puz10strsz15", "q6q1q4q8q3", unsaved};     // the blocks to press, told by the postcard
  Value<std::string> puz10stz15{values, "puz10stz15", {}, unsaved};                   // those pressed
  Value<Numbered> puz1arr1{values, "puz1arr1", {0, 0, 0, 0, 0, 0, 0, 0}, unsaved};    // how the round pieces stand at the start
  Value<Numbered> turns{values, "turns", {2, 1, 3, 2, 1, 4, 2, 3}, unsaved};          // what turns each one right, in eighths

  ButtonOrder box{*this, {.clip = "puz10",
                          .count = 8,
                          .answer = puz10strsz15,
                          .entered = puz10stz15,
                          .clue = game2_1,
                          .progress = game2_3,
                          .press = "btn3",
                          .wrong = "wrongString2"}};
  Steppers dials{*this, {.clip = "puz52",
                         .start = *puz1arr1,
                         .goal = *turns,
                         .first = 0,
                         .last = 7,
                         .angle = 45,
                         .time = 250,
                         .hurries = true,
                         .glow = stage::Glow{0x00ccccff, 5}}};
};

}  // namespace levels
