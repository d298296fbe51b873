#pragma once
#include "framework/level.h"
#include "framework/puzzles/one_stroke.h"

namespace levels {

using namespace framework;

// The linen store, and somebody's plan: a kite of old laundry with three odd socks for a tail lifts the bolt
// of the loading door. A washer full of lost socks keeps the window shut behind which the kite waits to be sewn.
class gamecontainer10 : public Level {
 public:
  explicit gamecontainer10(stage::Stage&);
  void layOut() override { seams.layOut(); }
  void arrived(const std::string& label) override;

 private:
  Value<int> game10_1{values, "game10_1"};    // the plan has been seen
  Value<int> game10_2{values, "game10_2"};    // the sock washer: 1 open, 2 its three socks are right
  Value<int> game10_3{values, "game10_3"};    // the kite: 1 within reach, 2 sewn or skipped; it pulls the bolt
  Value<int> game10_6{values, "game10_6"};    // the window has been unbarred
  Value<int> game10_7{values, "game10_7"};    // the player has been told that something has opened
  Value<int> game10_9{values, "game10_9"};    // the shutters are open
  Value<int> game10_10{values, "game10_10"};  // the exit is open

  Value<Numbered> ansar_2{values, "ansar_2", {4, 2, 3}, unsaved};  // the socks, from the kite on: zigzag, stripes, dots

  void puz4fun1();  // the door's bolt, down
  void puz4fun2();  // up

  // The kite's seams: round its edge, from each corner to the middle, and two straight across.
  OneStroke seams{*this, {.clip = "puz63",
                          .dots = 7,
                          .edges = {{1, 2}, {2, 3}, {3, 4}, {4, 5}, {5, 6}, {6, 1}, {7, 2},
                                    {1, 7}, {2, 6}, {3, 7}, {6, 7}, {4, 7}, {5, 7}, {3, 5}},
                          .pen = "needle"}};
};

}  // namespace levels
