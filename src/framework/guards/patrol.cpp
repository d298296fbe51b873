#include "framework/guards/patrol.h"

#include "framework/level.h"
#include "framework/proofread.h"

namespace framework {

Patrol::Patrol(Level& level, const GuardKind& kind, const GuardSheet& own)
    : Guard(level, kind, own), chara2(values(), "chara2"), chara3(values(), "chara3") {}

bool Patrol::onDuty() const { return !own.from || level.reached(*own.from); }
bool Patrol::puzzleEnded() const { return level.variable(sheet().puzzle.variable) >= sheet().puzzle.done; }

// ---------------------------------------------------------------- arriving

// A run that was under way has arrived, and no record locks the player in.
void Patrol::mendRecord() {
  const bool back = chara3 && (!own.earned || !puzzleEnded());
  if (back || !onDuty() || !resting) {
    if (chara2) chara2 = false;
    if (chara3) chara3 = false;
  }
}

void Patrol::show() {
  mendRecord();
  Guard::show();
  if (Clip* guard = drawn("police")) guard->visible = onDuty() && !(own.leaves && puzzleEnded() && !(own.earned && beyond()));
  if (Clip* glance = drawn("hidezm")) glance->visible = looksAfterIt();
  arm();
  showRunner();
  for (const std::string& scene : sheet().row)
    if (Clip* arrow = level.gameMc().find(scene + ".arrow_not")) {
      arrow->visible = beyond();
      arrow->on(Event::press, {"stay", [this] { sayStay(); }});
    }
}

// Once the way back has been earned, the usual words say that it is open.
void Patrol::sayStay() const {
  const auto& [number, usual] = kind.says[stay];
  if (own.earned && puzzleEnded()) level.display.say(number, usual);
  else say(stay);
}

// The eye tells whether he looks. He walks on when he has gone: what it says is always true. A touch on the gate sends the
// prisoner through, and so does one on himself.
void Patrol::arm() {
  for (auto name : {"escape_dr", "char1", "char2"}) clip(name).on(Event::press, {"gate", [this] { touchGate(); }});
  clip("hidezm").on(Event::press, {"seen", [this] { explain(); }});
  Clip &guard = clip("police"), &sign = clip("escape_dr.eye");
  if (!onDuty()) return sign.gotoAndStop(2);
  guard.onLabel("a1", [&sign] { sign.gotoAndStop(2); });
  guard.onLabel("a2", [&sign] { sign.gotoAndStop(1); });
  guard.play();
}

void Patrol::showRunner() {
  Clip &cap = clip("char1"), &runner = clip("char2");
  cap.visible = resting && !beyond();
  runner.visible = beyond();
  if (!cap.playing()) cap.gotoAndStop("a2");
  runner.gotoAndStop(beyond() ? "a2" : "a1");
}

// ---------------------------------------------------------------- the cap and the gate

void Patrol::granted() {
  Guard::granted();
  Clip& cap = clip("char1");
  cap.gotoAndStop("a1");
  cap.onLabel("a2", [&cap] { cap.stop(); });
  cap.play();
}

void Patrol::touchGate() {
  const bool shut = own.earned && (beyond() ? !puzzleEnded() : *chara3);  // the way back has to be earned
  if (!onDuty() || !resting || shut) {
    stage().refuse(clip("escape_dr"));
    if (beyond()) say(stay);
  } else if (!clip("police").at("a1")) {
    stage().refuse(clip("escape_dr"));
    say(eye);
  } else {
    run();
  }
}

void Patrol::run() {
  const bool back = chara2;
  (back ? chara3 : chara2) = true;
  level.hints.GlowVisFalseFun();
  const int held = level.input.hold();
  level.sound.playsound("click");
  steps = level.sound.loop("running_1");
  clip("escape_dr").playsOnce = true;  // then it is shut
  clip("escape_dr").gotoAndPlay(1);
  clip("char1").visible = false;
  Clip& runner = clip("char2");
  runner.visible = true;
  runner.onLabel(back ? "a3" : "a2", [this, &runner, back, held] {
    runner.stop();
    arrived(back);
    level.input.release(held);
  });
  runner.gotoAndPlay(back ? "a2" : "a1");
}

void Patrol::arrived(bool back) {
  level.sound.stop(steps);
  if (back && !own.earned) chara2 = chara3 = false;
  Clip& guard = clip("police");
  const bool seen = guard.visible;
  show();
  guard.visible = seen;  // he doesn't go while the player looks
}

// ---------------------------------------------------------------- what he guards

bool Patrol::looksAfterIt() const { return onDuty() && !beyond() && !level.props.nothingLeftIn(room); }
bool Patrol::closes(const ViewSheet& view) const { return view.scene == room && looksAfterIt(); }

void Patrol::explain() const {
  stage().refuse(clip("escape_dr"));
  say(seen);
}

// ---------------------------------------------------------------- hints

int Patrol::gateHint() const { return (own.hint ? own.hint : kind.hint) + 1; }

Obstacle Patrol::before() const {
  if (const Obstacle gadget = Guard::before()) return gadget;
  if (!looksAfterIt()) return {};
  return {gateHint(), own.wayRun};
}

Obstacle Patrol::leaving() const {
  if (!beyond()) return {};
  return {gateHint(), own.wayRun};
}

std::string Patrol::target(int hint) const { return hint == gateHint() ? "escape_dr" : Guard::target(hint); }

void Patrol::needs(const Proofreader& reader) const {
  Guard::needs(reader);
  for (auto name : {"police", "hidezm", "escape_dr.eye", "char1", "char2"}) reader.clipIn(room, name);
}

}  // namespace framework
