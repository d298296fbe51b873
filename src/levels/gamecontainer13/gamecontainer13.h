#pragma once
#include "framework/level.h"
#include "framework/puzzles/rings.h"

namespace levels {

using namespace framework;

// Who took the watchman's sandwich? A clock that fell over tells the time of the deed, the archive has the film of it,
// and seven pictures in order convict the mouse. Then the exit's lever is no evidence any more.
class gamecontainer13 : public Level {
 public:
  explicit gamecontainer13(stage::Stage&);
  void layOut() override { film.layOut(); }
  void machineWaits() override;

 private:
  Value<int> puzzle2{values, "puzzle2"};    // the fallen clock has been seen
  Value<int> puzzle4{values, "puzzle4"};    // the archive: 1 its roller is up, 2 open
  Value<int> puzzle6{values, "puzzle6"};    // the projector's side is open
  Value<int> puzzle7{values, "puzzle7"};    // the film: 1 in order or skipped, 2 its lamp is warm, 3 shown
  Value<int> puzzle8{values, "puzzle8"};    // the lever: 1 no evidence any more, 2 pulled
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar2{values, "ansar2", {2, 3, 4, 7, 1, 5}, unsaved};  // 23:47:15, the time of the deed
  Value<Numbered> array7_13{values, "array7_13", {7, 3, 6, 4, 2, 5, 1}, unsaved};              // the pictures as found
  Value<Numbered> final_array7_13{values, "final_array7_13", {2, 3, 4, 1, 5, 6, 7}, unsaved};  // and as it happened, along the strip

  // Two reels of four gates; the one in the middle belongs to both.
  Rings film{*this, {.clip = "puz11", .start = *array7_13, .goal = *final_array7_13, .rings = {{{1, 2, 3, 4}}, {{3, 5, 6, 7}}}}};
};

}  // namespace levels
