#pragma once
#include "framework/level.h"
#include "levels/gamecontainer33/xrays.h"

namespace levels {

using namespace framework;

// Three patients wait for their X-rays: a dog, a rubber duck, and a skeleton that has waited longest. Under a lead apron
// four hands tell how many fingers the rubber gloves hold up; they open the viewer, and once the three films are out, the
// next one is called, and the exit opens.
class gamecontainer33 : public Level {
 public:
  explicit gamecontainer33(stage::Stage&);
  void layOut() override { films.layOut(); }

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the apron is off the light box
  Value<int> puzzle2{values, "puzzle2"};    // the four hands have been seen
  Value<int> puzzle4{values, "puzzle4"};    // the gloves: 1 their flap is open, 2 their fingers are right
  Value<int> puzzle6{values, "puzzle6"};    // the viewer's doors are open
  Value<int> puzzle7{values, "puzzle7"};    // the X-rays: 1 all three out or skipped, 3 the patients are called
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar2{values, "ansar2", {3, 5, 2, 4}, unsaved};  // fingers

  XRays films{*this};
};

}  // namespace levels
