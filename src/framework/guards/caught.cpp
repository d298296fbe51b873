/*
 * Offers a caught player to go on, and carries out the choice. by() remembers the guard and opens
 * the panel; a "yes" only asks the host, whose reply then leads back to the guard's safe scene or
 * to "Fail", while a "no" or a dial that runs out loses the level.
 */
#include "framework/guards/caught.h"

#include <utility>

#include "framework/level.h"

namespace framework {

void Caught::forget() {
  who = nullptr;
  asked = false;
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
  panel().piece("yes_btn1").on(Event::click, {"life", [this] { yeslife_fun(); }});
  panel().piece("no_btn1").on(Event::click, {"life", [this] { nolife_fun(); }});
  panel().piece("no_btn1").costs = true;
  stage().lookFirst();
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
  // Taking asked back to false makes a second reply do nothing. The guard is fetched before
  // close(), which clears who.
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

// No second passes while a finger rests on a button, for it has decided.
void Caught::second() {
  // step() has to come last, since it moves the dial.
  if (!offered() || !panel().visible || stage().touched() || !dial->step()) return;
  close();
  level.ending.lose();
}

}  // namespace framework
