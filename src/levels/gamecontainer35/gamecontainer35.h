#pragma once
#include "framework/level.h"
#include "levels/gamecontainer35/glasses.h"

namespace levels {

using namespace framework;

// The oldest, thickest padlock of the house shuts the exit, under the end of a dry pipe. The chemist's notes tell in which
// order his vessels hang; they open the mixing bench, and what is brewed there runs to the exit, drop by drop, until the
// padlock is a puddle.
class gamecontainer35 : public Level {
 public:
  explicit gamecontainer35(stage::Stage&);
  void layOut() override { glasses.layOut(); }

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the notes have been read
  Value<int> puzzle4{values, "puzzle4"};    // the glass cabinet: 1 its door is open, 2 its vessels are right
  Value<int> puzzle6{values, "puzzle6"};    // the cover is off the mixing bench
  Value<int> puzzle7{values, "puzzle7"};    // the brew: 1 mixed or skipped, 3 it has run off through the pipe
  Value<int> puzzle8{values, "puzzle8"};    // 2: the padlock has melted
  Value<int> puzzle16{values, "puzzle16"};  // the exit has been touched and is opening
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar2{values, "ansar2", {5, 3, 4, 2}, unsaved};  // funnel, ball, test tube, cone

  Glasses glasses{*this};
};

}  // namespace levels
