#pragma once
#include "framework/level.h"
#include "levels/gamecontainer3/pipes.h"

namespace levels {

using namespace framework;

// The cell of a band that plays on what the kitchen throws away. A sheet of music tells how full its six bottles
// must be; their tune frees a cabinet, and in it a horn waits for its pipes. One toot, and the exit opens.
class gamecontainer3 : public Level {
 public:
  explicit gamecontainer3(stage::Stage&);
  void layOut() override { pipes.layOut(); }
  void machineWaits() override;
  void arrived(const std::string& label) override;

 private:
  Value<int> game3_1{values, "game3_1"};  // the music has been seen
  Value<int> game3_2{values, "game3_2"};  // the crate: 1 open, 2 its bottles are in tune
  Value<int> game3_3{values, "game3_3"};  // the horn: 1 within reach, 2 pipes right or skipped, 3 it has air, 4 it has been blown
  Value<int> game3_5{values, "game3_5"};  // how often the drum was beaten
  Value<int> game3_6{values, "game3_6"};  // the cabinet has been heard to unlock
  Value<int> game3_7{values, "game3_7"};  // the player has been told that something has opened
  Value<int> game3_8{values, "game3_8"};  // the cabinet's shutter is up
  Value<int> games3_10{values, "games3_10"};  // the exit is open

  // The notes, from the lowest line up: so high stands the water in each bottle.
  Value<Numbered> ansar2{values, "ansar2", {3, 5, 4, 2, 4, 1}, unsaved};

  void puz4fun1();  // the drum
  void drumfun();
  void ring(int bottle);  // it sounds as full as it is
  void tune(int bottle);  // one after another, from this one on

  Pipes pipes{*this};
};

}  // namespace levels
