#pragma once
#include "framework/level.h"
#include "levels/gamecontainer28/bells.h"
#include "levels/gamecontainer28/flames.h"

namespace levels {

using namespace framework;

// The prison chapel in the dead of night. A songbook tells which bells belong to the evening song; they unlock the
// screen before the candle stand, where one flame is led on until the whole chapel shines. That is too much for the
// bats who sleep on the exit's lever.
class gamecontainer28 : public Level {
 public:
  explicit gamecontainer28(stage::Stage&);
  void layOut() override { flames.reset_fun2(); }

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the songbook has been opened; its chain has lifted the cabinet's latch
  Value<int> puzzle4{values, "puzzle4"};    // the bell cabinet: 1 its doors are open, 2 the song has been rung
  Value<int> puzzle6{values, "puzzle6"};    // the screen before the candle stand is open
  Value<int> puzzle7{values, "puzzle7"};    // the candles: 1 both lamps burn, or skipped, 3 the chapel is bright
  Value<int> puzzle8{values, "puzzle8"};    // the exit's lever: 1 free of bats, 2 pulled
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> tune{values, "tune", {3, 7, 2, 5}, unsaved};  // cowbell, hotel bell, sleigh bell, hand bell

  Bells bells{*this, *tune};
  Flames flames{*this};
};

}  // namespace levels
