#pragma once
#include "framework/unit.h"

namespace framework {

// What a level says about its disc.
struct DialSheet {
  std::string clip;                         // holds the disc `c1` and the buttons `r1` ...; frame 2 pressed, if they have one
  std::string lamp = "q";                   // eight of them; frame 1 dark, 2 lit
  std::vector<int> turns = {-1, 1};         // by button, in eighths, clockwise
  std::string fire = "r3";                  // switches; none: every turn does, at its end
  std::vector<int> lights = {1, 3, 5};      // which lamps, while the disc stands at its start ...
  int on = 1;                               // ... and by how many numbers that moves on with each eighth
  double time = 200;                        // of a turn; the next touch needn't wait
  std::string effect = "rotation", flash = "btn2";
  std::optional<stage::Glow> glow = {};     // on the button touched last
};

// A disc that stands at one of eight steps and switches the lamps it points at, on and off. All of them lit is the goal.
// The disc may hold beams `l1`, `l2` ..., frame 2 while it flashes.
class LampDial : public Unit {
 public:
  LampDial(Level&, DialSheet);
  void needs(const Proofreader&) const override;
  void layOut();                            // back to the start, all dark

 private:
  Clip& part(const std::string& name) const { return clip(dial.clip + "." + name); }
  Clip& lamp(int k) const { return part(dial.lamp + std::to_string(k)); }
  void showAll(int frame);
  void press(const std::string& button);
  void turn(int eighths);
  void flash();
  void showBeams(int frame) const;
  const DialSheet dial;
  int step = 0;                             // in eighths from the start, clockwise
};

}  // namespace framework
