#pragma once
#include "framework/level.h"
#include "framework/puzzles/rings.h"

namespace levels {

using namespace framework;

// The last gate opens at first light, if that can fall in: through a spy-hole whose nine mirrors are out of order, and which
// no prisoner may look through. So the player dresses as he was before it all began. What the gate's opening then shows is the
// end of the story that was told before level 1.
class gamecontainer50 : public Level {
 public:
  explicit gamecontainer50(stage::Stage&);
  void layOut() override { mirrors.layOut(); }
  void arrived(const std::string& label) override;
  void everySecond() override;
  void pauseGame() override;

 private:
  Value<int> puzzle1{values, "puzzle1"};    // 2: the book of lost property has been taken
  Value<int> puzzle2{values, "puzzle2"};    // the porter's counter: 1 its shutter is up, 2 the book lies there
  Value<int> puzzle25{values, "puzzle25"};  // his drawer has sprung open
  Value<int> puzzle8{values, "puzzle8"};    // the photo has been seen
  Value<int> puzzle4{values, "puzzle4"};    // the wardrobe: 1 its doors are open, 2 he is dressed
  Value<int> puzzle9{values, "puzzle9"};    // the spy-hole is open
  Value<int> puzzle7{values, "puzzle7"};    // the mirrors: 1 right or skipped, 2 the first light has fallen in
  Value<int> puzzle15{values, "puzzle15"};  // the gate is opening

  Value<Numbered> ansar2{values, "ansar2", {4, 3, 2}, unsaved};  // his head, chest and feet on the night of his arrest

  void puz5fun1();  // the drawer
  void checfun();   // the lamps of the rows
  bool opening() { return at("main1") && puzzle15 >= 1; }

  Rings mirrors{*this, {.clip = "puz11",
                        .start = {8, 1, 3, 6, 4, 5, 2, 9, 7},
                        .goal = {1, 2, 3, 4, 5, 6, 7, 8, 9},
                        .rings = {{{3, 2, 1}}, {{6, 5, 4}}, {{9, 8, 7}}, {{7, 4, 1}}, {{8, 5, 2}}, {{9, 6, 3}}},
                        .straight = true,
                        .moved = [this] { checfun(); }}};
};

}  // namespace levels
