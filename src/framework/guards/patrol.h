#pragma once
#include "framework/guards/guard.h"

namespace framework {

// A guard who walks to and fro; behind him lies what is needed, a gate between. In his cap, and while he looks away,
// the player runs through, and back the same way.
//
// The room has `police` (on "a1" while he looks away), `hidezm` over what he guards, the gate `escape_dr` with its `eye`
// (1 open, 2 shut), `char1` (puts on the cap, "a1" to "a2") and `char2` (runs there, "a1" to "a2", and back, to "a3").
class Patrol : public Guard {
 public:
  Patrol(Level&, const GuardKind&, const GuardSheet&);
  void needs(const Proofreader&) const override;
  bool onDuty() const override;
  void show() override;
  void granted() override;
  bool closes(const ViewSheet&) const override;
  void explain() const override;
  Obstacle before() const override;
  Obstacle leaving() const override;
  std::string target(int hint) const override;

 private:
  enum Saying { stay, seen, eye };
  bool beyond() const { return chara2 && !chara3; }  // the player is on his side
  bool puzzleEnded() const;
  bool looksAfterIt() const;   // what he guards can be neither reached nor touched
  int gateHint() const;
  void mendRecord();
  void sayStay() const;        // at the barred arrows
  void arm();
  void showRunner();
  void touchGate();
  void run();
  void arrived(bool back);
  Value<bool> chara2, chara3;  // has run through the gate; runs back, or has
  int steps = 0;               // the sound of them
};

}  // namespace framework
