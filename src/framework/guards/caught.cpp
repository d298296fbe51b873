#include "framework/guards/caught.h"

#include <utility>

#include "framework/level.h"

namespace framework {

static constexpr double seen = 600;

void Caught::forget() {
  who = nullptr;
  asked = steppedAside = false;
}

void Caught::by(Guard& guard) {
  if (offered()) return;
  who = &guard;
  asked = false;
  level.guards.silence();
  guard.hideSeconds();
  level.hints.GlowVisFalseFun();
  dial.emplace(level, guard.offerDial(), 10, 12);
  dial->full();
  dial->show(true);
  panel().visible = true;
  panel().piece("who").gotoAndStop(guard.picture);
  for (auto part : {"txt1", "yes_btn1", "no_btn1"})
    if (Clip* found = panel().find(part)) found->gotoAndStop(host().Language);
  allowYes(true);
  panel().piece("yes_btn1").on(Event::click, {"life", [this] { yeslife_fun(); }});
  panel().piece("no_btn1").on(Event::click, {"life", [this] { nolife_fun(); }});
  panel().deaf = true;  // it appears under a finger that is playing
  stage().clock.after(seen, level.life, [this] { panel().deaf = false; });
}

void Caught::allowYes(bool allowed) const {
  Clip& yes = panel().piece("yes_btn1");
  yes.deaf = !allowed;
  yes.alpha = allowed ? 1 : .4;
}

void Caught::close() {
  panel().visible = false;
  dial->show(false);
  forget();
}

void Caught::yeslife_fun() {
  asked = true;
  host().lifeAd();
}

void Caught::nolife_fun() {
  close();
  level.ending.lose();
}

void Caught::lifecontinue() {
  if (!std::exchange(asked, false) || !who) return;
  const Guard& guard = *who;
  close();
  guard.startAgain();
  level.scenes.go(guard.safe);
}

void Caught::lifecontinue1() {
  if (!std::exchange(asked, false) || !who) return;
  close();
  level.scenes.go("Fail");
}

// The offer would lie over the pause screen.
void Caught::aside(bool paused) {
  if (paused && panel().visible) steppedAside = true, panel().visible = false;
  else if (!paused && std::exchange(steppedAside, false)) panel().visible = true;
}

void Caught::second() {
  if (!offered() || !panel().visible) return;
  const bool ended = dial->step();
  if (dial->secondsLeft() < sheet().lastYes) allowYes(false);
  if (!ended) return;
  close();
  level.ending.lose(500);
}

}  // namespace framework
