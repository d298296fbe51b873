#pragma once
#include "framework/guards/guard.h"

namespace framework {

// Cameras and bells. Their rest ends, wherever the player is by then, and its end throws him out of some close-ups.
//
// `cam1` to `cam4` and `alarm_1`, wherever they lie in the room, stand on "a1", at rest on "a2". `nouse` shows until
// a bell rests: where it lies over a hotspot, the gadget is needed.
class Sensors : public Guard {
 public:
  Sensors(Level&, const GuardKind&, const GuardSheet&);
  void needs(const Proofreader&) const override;
  void build() override;
  void hide(const std::string& scene) override;
  void show() override;
  void second() override;
  void granted() override;

 private:
  bool spent() const override { return !resting && run >= rest.end(); }
  void restEnds();
  bool throwsOut() const;
  Value<int> run;        // how far the rest has run
  const Countdown rest;
};

}  // namespace framework
