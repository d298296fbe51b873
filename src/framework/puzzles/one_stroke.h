#pragma once
#include "framework/unit.h"

namespace framework {

// What a level says about its path.
struct StrokeSheet {
  std::string clip;                         // holds the dots `q1` ... and the edges `a1` ...
  int dots;
  std::vector<std::pair<int, int>> edges;   // the two dots that each edge joins
  bool everyEdge = true;                    // the goal; otherwise the stroke only has to come by every dot
  std::string effect = "btn10";             // a dot is touched
  std::string pen = {};                     // a clip that stands where the stroke ends
};

// Dots to be joined in one stroke, no edge twice, by a tap on each dot or by a finger that glides from dot to
// dot. Whoever goes wrong begins again: a tap on a dot to which nothing leads wipes the stroke. A gliding finger only
// ever draws. Nothing of it is saved.
//
// A dot is on frame 1, or 2 once the stroke has come by. An edge is drawn on frame 1 and open on frame 2,
// where a clip `lost` may show for a moment how its line falls.
class OneStroke : public Unit {
 public:
  OneStroke(Level&, StrokeSheet);
  void needs(const Proofreader&) const override;
  void layOut();                            // no stroke yet

 private:
  Clip& part(const std::string& prefix, int k) const { return clip(path.clip + "." + prefix + std::to_string(k)); }
  void touch(int dot);
  int edgeTo(int dot) const;                // from the stroke's end; 0: none
  void wipe();
  void showLost(int edge, bool shown) const;
  void putRight();
  void movePen(int dot) const;
  bool complete() const;
  const StrokeSheet path;
  std::vector<bool> drawn, passed;          // edges and dots, by number
  int end = 0;                              // the dot where the stroke ends; 0: it has not begun
};

}  // namespace framework
