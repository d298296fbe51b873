#pragma once
#include "framework/level.h"
#include "framework/puzzles/slide.h"

namespace levels {

using namespace framework;

// The locked wing of the library, where books have faces. A portrait that only looks away while the cameras are blind
// hides how they like to look; each opens once it makes its face, and together they free the bookcase with a dachshund
// over five volumes. Whole, it wants its tummy tickled, and rolls over with the bookcase.
class gamecontainer30 : public Level {
 public:
  explicit gamecontainer30(stage::Stage&);
  Hint HintCountFun1() override;
  void layOut() override { dachshund.layOut(); }
  void arrived(const std::string& label) override;

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the portrait has been slid aside
  Value<int> puzzle2{values, "puzzle2"};    // the drawing of the faces has been seen
  Value<int> puzzle4{values, "puzzle4"};    // the book with the bow tie is open
  Value<int> puzzle16{values, "puzzle16"};  // the one with the beard
  Value<int> puzzle17{values, "puzzle17"};  // the one with the pearls
  Value<int> puzzle18{values, "puzzle18"};  // the one with the nightcap
  Value<int> puzzle6{values, "puzzle6"};    // the bookcase's doors stand open
  Value<int> puzzle7{values, "puzzle7"};    // the dog: 1 in one piece, or skipped, 2 awake, 3 the bookcase has rolled over
  Value<int> puzzle8{values, "puzzle8"};    // the candlestick: 1 loose, 2 pulled
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  // The faces that the books like to make: eyes and mouth.
  Value<Numbered> ansar3{values, "ansar3", {2, 5}, unsaved};  // beams with shut eyes
  Value<Numbered> ansar4{values, "ansar4", {4, 4}, unsaved};  // has seen a spider
  Value<Numbered> ansar6{values, "ansar6", {3, 3}, unsaved};  // just silly
  Value<Numbered> ansar8{values, "ansar8", {6, 2}, unsaved};  // in love

  bool allOpen() const { return puzzle4 >= 1 && puzzle16 >= 1 && puzzle17 >= 1 && puzzle18 >= 1; }
  void puz2fun1();  // what hangs behind the portrait

  // The volumes lie on the table, places 1 to 5; the shelf has five gaps, 6 to 10.
  Slide dachshund{*this, {.clip = "puz11",
                          .start = {1, 2, 3, 4, 5, 6, 6, 6, 6, 6},
                          .goals = {{6, 6, 6, 6, 6, 3, 5, 1, 4, 2}},
                          .empty = 6,
                          .links = tableAndShelf(),
                          .picks = true,
                          .touch = "btn10",
                          .move = "",
                          .glow = {0xffffffff, 10}}};
  static std::vector<std::pair<int, int>> tableAndShelf();
};

}  // namespace levels
