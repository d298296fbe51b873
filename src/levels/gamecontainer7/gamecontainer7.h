#pragma once
#include "framework/level.h"
#include "framework/puzzles/steppers.h"

namespace levels {

using namespace framework;

// The boiler family. Their picture tells the pressures that free the steam whistle; it wakes the pump's
// control box, and there the three of them wait with their faces awry. Put right, they make steam for the exit.
class gamecontainer7 : public Level {
 public:
  explicit gamecontainer7(stage::Stage&);
  Hint HintCountFun1() override;
  void layOut() override;
  void arrived(const std::string& label) override;

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the family: 1 awake, 2 all faces right or skipped, 3 ready, 4 their steam is on
  Value<int> puzzle2{values, "puzzle2"};    // the long bolt is pulled back from the shutter
  Value<int> puzzle3{values, "puzzle3"};    // how often the shutter has been rolled up from the picture
  Value<int> puzzle4{values, "puzzle4"};    // the gauges: 1 right, 2 the whistle behind them has been blown
  Value<int> puzzle5{values, "puzzle5"};    // the control box is open
  Value<int> puzzle8{values, "puzzle8"};    // the whistle has been heard
  Value<int> puzzle9{values, "puzzle9"};    // the control box has been heard to unlock
  Value<int> puzzle10{values, "puzzle10"};  // the exit is open

  Value<Numbered> ansar78{values, "ansar78", {3, 5, 8}, unsaved};  // the pressures of child, mother and father

  void puz3fun1();  // the shutter, bolted
  void puz3fun2();  // free
  void puz4fun1();  // the gauges, dead
  void puz4fun2();  // alive
  void puz4fun3();  // the whistle
  void puz4fun4();  // blown
  void puz4funm12();

  // How often to tap the nose, the left eye, the right eye and the right corner of the mouth; the left corner
  // turns with its eye. Every face begins as these taps, taken back, leave it.
  Value<Numbered> taps{values, "taps",
                       {1, 1, 1, 1,   // father
                        2, 1, 3, 1,   // mother
                        2, 3, 1, 2},  // child
                       unsaved};
  SteppersSheet face(int number);
  void faceRight(int number);
  Steppers faces[3] = {{*this, face(1)}, {*this, face(2)}, {*this, face(3)}};
};

}  // namespace levels
