#pragma once
#include "framework/level.h"
#include "framework/puzzles/slide.h"

namespace levels {

using namespace framework;

// The watchman has run off, and robots keep the watch. The smallest tells its way home; then fifteen of them are sent
// to their plugs, and when the last one charges, the big one lets go of the lever, too.
class gamecontainer12 : public Level {
 public:
  explicit gamecontainer12(stage::Stage&);
  void layOut() override { patrol.layOut(); }

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the small robot has rolled off its plan
  Value<int> puzzle2{values, "puzzle2"};    // the plan has been read
  Value<int> puzzle4{values, "puzzle4"};    // the control box: 1 its cover is up, 2 open
  Value<int> puzzle6{values, "puzzle6"};    // the patrol desk is open
  Value<int> puzzle7{values, "puzzle7"};    // the patrol: 1 all at their plugs or skipped, 3 all asleep
  Value<int> puzzle8{values, "puzzle8"};    // the lever: 1 out of the claw, 2 pulled
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar78{values, "ansar78", {2, 3, 4, 3}, unsaved};  // the steps of the plan: 1 up, 2 right, 3 down, 4 left

  enum Eye { none = 4 };  // 1 round, 2 square, 3 three-cornered
  // Corridor by corridor, with the passages between them: where the patrol is found, and where its plugs are.
  Value<Numbered> puz51frmArr{values, "puz51frmArr", {2, 1, 2, 4, 3, 2, 1, 3, 2, 4, 2, 1, 3, 1, 3, 1, 4, 3, 4}, unsaved};
  Value<Numbered> puz51crctArr{values, "puz51crctArr", {1, 2, 2, 2, 3, 4, 4, 3, 2, 2, 1, 1, 4, 4, 3, 3, 1, 1, 3}, unsaved};

  void lightLamps();
  Slide patrol{*this, {.clip = "puz51",
                       .start = *puz51frmArr,
                       .goals = {*puz51crctArr},
                       .empty = none,
                       .links = {{1, 2}, {2, 3}, {3, 4}, {4, 5}, {2, 6}, {6, 9}, {4, 7}, {7, 11}, {8, 9}, {9, 10}, {10, 11}, {11, 12},
                                 {9, 13}, {13, 16}, {11, 14}, {14, 18}, {15, 16}, {16, 17}, {17, 18}, {18, 19}},
                       .picks = true,
                       .place = "n",
                       .moved = [this] { lightLamps(); },
                       .glow = {0x00ff00b3, 20}}};
};

}  // namespace levels
