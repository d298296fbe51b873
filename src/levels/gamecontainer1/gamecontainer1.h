#pragma once
#include "framework/level.h"
#include "framework/puzzles/button_order.h"
#include "framework/puzzles/tile_swap.h"
#include "levels/gamecontainer1/tutorial.h"

namespace levels {

using namespace framework;

// The first cell: a page tells which keys of a box to press, the box frees a picture, and the picture,
// put in order, opens the door. Whoever has never played such a game may be led through it by the hand.
class gamecontainer1 : public Level {
 public:
  explicit gamecontainer1(stage::Stage&);
  Hint HintCountFun1() override;
  void layOut() override { tiles.layOut(); }
  void arrived(const std::string& label) override;
  void machineWaits() override { guide.help(); }
  std::vector<std::string> openHotspots() const;  // what is still to be done, in its order

 private:
  Value<int> game1_1{values, "game1_1"};  // the page has been read
  Value<int> game1_2{values, "game1_2"};  // the box: 1 open, 2 its keys were pressed in order
  Value<int> game1_3{values, "game1_3"};  // the hatch before the picture has slid open
  Value<int> game1_4{values, "game1_4"};  // the picture: 1 in order or skipped, 2 it has come to life, 3 its end has run
  Value<int> game1_5{values, "game1_5"};  // the exit is open
  Value<int> game1_6{values, "game1_6"};  // the hatch has been heard to unlock
  Value<int> game1_7{values, "game1_7"};  // the player has been told that something has opened

  Value<std::string> puz2strsz15{values, "puz2strsz15", "q4q10q2q9q3q5", unsaved};   // the keys to press, told by the page
  Value<std::string> puz2stz15{values, "puz2stz15", {}, unsaved};                    // those pressed
  Value<Numbered> mc47_Arr{values, "mc47_Arr", {7, 4, 6, 5, 2, 3, 1}, unsaved};      // the picture's strips at the start

  void puz2fun2();  // the box, open

  ButtonOrder box{*this, {.clip = "puz2",
                          .count = 12,
                          .answer = puz2strsz15,
                          .entered = puz2stz15,
                          .clue = game1_1,
                          .progress = game1_2,
                          .right = "btn1"}};
  TileSwap tiles{*this, {.clip = "mc47", .start = *mc47_Arr, .goal = {1, 2, 3, 4, 5, 6, 7}}};
  Tutorial guide{*this};
};

}  // namespace levels
