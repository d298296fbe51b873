#pragma once
#include "framework/level.h"
#include "framework/puzzles/rings.h"

namespace levels {

using namespace framework;

// Six guards with a cold lie awake and count sheep, and the ear over the exit lets people out of a quiet ward only. The
// moons that glow in the dark light the night nurse's lamp; then the mobiles can be turned, until everybody has counted
// as many sheep as he needs.
class gamecontainer32 : public Level {
 public:
  explicit gamecontainer32(stage::Stage&);
  void layOut() override { mobiles.layOut(); }

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the night sky has been looked at
  Value<int> puzzle4{values, "puzzle4"};    // the moon lamp: 1 its flap is open, 2 its moons are right
  Value<int> puzzle6{values, "puzzle6"};    // the box with the mobiles' cranks is open
  Value<int> puzzle7{values, "puzzle7"};    // the ward: 1 asleep or skipped, 3 snoring
  Value<int> puzzle8{values, "puzzle8"};    // 2: the ear's needle has dropped
  Value<int> puzzle16{values, "puzzle16"};  // the exit has been touched and is opening
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar2{values, "ansar2", {4, 2, 5, 3}, unsaved};  // the moons: 1 new to 5 full

  struct Bed { int left, right, sheep; };  // the plates at its sides, and how many sheep its guard needs
  static const std::vector<Bed> beds;
  bool asleep(const Bed& bed) const { return mobiles.on(bed.left) + mobiles.on(bed.right) == bed.sheep; }
  bool quiet() const;
  void checkFun();  // each guard counts his sheep

  // Three large mobiles of six plates, clockwise from the top. The small one carries the three where it meets them.
  Rings mobiles{*this, {.clip = "puz51",
                        .start = {3, 4, 5, 5, 6, 1, 2, 3, 4, 4, 1, 5, 2, 1, 3, 6, 6, 2},
                        .goal = {1, 3, 4, 2, 5, 6, 5, 2, 3, 4, 4, 5, 6, 2, 1, 1, 3, 6},
                        .rings = {{{1, 2, 3, 4, 5, 6}}, {{7, 8, 9, 10, 11, 12}}, {{13, 14, 15, 16, 17, 18}}, {{3, 11, 13}}},
                        .buttons = {"b1", "b2", "b3", "b4"},
                        .right = [this] { return quiet(); },
                        .moved = [this] { checkFun(); }}};
};

}  // namespace levels
