/*
 * Counts the seconds of play and takes the level from its exit door to the winning or losing
 * panel. doora1fun1() readies the door on arrival; once open, it leads through doora1fun2() to the
 * reward question, and level_skipfun() takes the answer and goes to "cong". lose() goes to "Fail"
 * instead. arrive() then builds the panel of either scene, and playagnfn() starts over from there.
 */
#include "framework/ending.h"

#include <algorithm>
#include <utility>

#include "framework/level.h"
#include "framework/proofread.h"
#include "stage/numbers.h"

namespace framework {

static constexpr int parTime = 480, slowTime = 720, parScore = 4000, slowScore = 2000;

Ending::Ending(Level& level)
    : Unit(level), timeCount(values(), "timeCount"), scoreValue(values(), "scoreValue", 0, unsaved) {}

void Ending::start() {
  asked = soonFree = won = false;
  // A timer left from the play before would count along with the new one, two seconds for each.
  stage().clock.cancel(id);
  id = stage().clock.every(1000, level.life, [this] { timerfun(); });
  level.display.hud("timeText").write(values().holds("saved") ? stage::clockText(timeCount) : "0:0");
}

void Ending::timerfun() {
  level.warnAndHum();
  // Warnings are refreshed above even when the clock stands still; time, guards and the level's
  // own second wait until play goes on.
  if (level.blocked(Level::clocks) || won || at("Fail")) return;
  timeCount = timeCount + 1;
  level.guards.second();
  level.everySecond();
  level.display.hud("timeText").write(stage::clockText(timeCount));
}

// ---------------------------------------------------------------- the exit door

bool Ending::conditionHolds() const { return level.variable(sheet().door.condition) >= sheet().door.from; }

// The last check of an arrival, so that nothing that happens on it can free the input again.
void Ending::doora1fun1() {
  // Sets the door up by its state: closed, opened earlier, opening by itself, or waiting for a
  // touch. In other scenes only its lights are set.
  const DoorSheet& exit = sheet().door;
  Clip* door = level.gameMc().find("doora1");
  if (!door) return;
  const bool isFree = conditionHolds();
  if (Clip* lights = door->find("free")) lights->visible = isFree;
  if (Clip* before = door->find("was")) before->visible = !isFree;
  if (!at(exit.scene)) return;  // it is seen behind a close-up
  // Set before any branch moves the door, since label a2 is what leads on to the reward.
  door->onLabel("a2", [this, door] {
    door->stop();
    doora1fun2();
  });
  if (!isFree) {
    door->on(Event::tapOrPull, {"doorclickFun", [this, door] {
                                  // While soonFree is set, a tap on the closed door is remembered;
                                  // when the condition holds at a later call, the door opens
                                  // without another.
                                  if (soonFree && !sheet().door.tapped.empty()) return void(level.variable(sheet().door.tapped) = 1);
                                  stage().refuse(*door);
                                  level.display.text_funs(sheet().door.closedMessage);
                                }});
  } else if (level.variable(exit.variable) >= 1) {
    // The door was opened in an earlier visit or a saved game, so it skips the wait and the
    // movement and goes straight to a2.
    clearTheWay();
    level.input.hold();
    door->gotoAndStop("a2");
  } else if (exit.opens == DoorSheet::byItself || (!exit.tapped.empty() && level.variable(exit.tapped) >= 1)) {
    openDoor(*door);
  } else {
    door->on(exit.opens == DoorSheet::onPress ? Event::press : Event::tapOrPull, {"doorclickFun", [this, door] {
      if (!sheet().door.tapped.empty()) level.variable(sheet().door.tapped) = 1;
      openDoor(*door);
    }});
  }
}

// The menu, too: the last puzzle may have played to its end behind it.
void Ending::clearTheWay() const {
  if (level.display.menuOpen()) level.display.closeMenu();
  for (const std::string& name : sheet().door.hides) level.scenes.hide(name);
  if (Clip* lever = level.gameMc().find("pulled")) lever->visible = true;  // from now on it belongs to the wall
}

void Ending::openDoor(Clip& door) {
  // Held before the wait, so that no further touch reaches the door in the meantime.
  level.input.hold();
  level.hints.GlowVisFalseFun();
  clearTheWay();
  const auto opens = [this, &door] {
    // Marked as open only when the wait is over and the door begins to move.
    level.variable(sheet().door.variable) = 1;
    level.sound.decreaseBgSound();
    host().maindoorSoundFun();
    door.play();
  };
  if (sheet().door.wait > 0) after(sheet().door.wait, opens);
  else opens();
}

void Ending::doora1fun2() {
  after(sheet().door.end, [this] {
    // Set before the question, because the host may answer during the call and level_skipfun()
    // ignores answers nobody asked for.
    asked = true;
    if (std::ranges::count(host().Arr_isRewardGet, host().ssst)) level_skipfun(true);
    else host().RewardFun();
  });
}

// ---------------------------------------------------------------- won and lost

int Ending::score(int seconds) {
  // 300 seconds give 4000 + 480 - 300 = 4180 and 720 give 3760; from 721 on it is a flat 2000.
  if (seconds > slowTime) return slowScore;
  return parScore + parTime - seconds;
}

void Ending::level_skipfun(bool granted) {
  // Each question takes one answer. A refusal uses it up too, and the scene stays.
  if (!std::exchange(asked, false) || !granted) return;
  removel();
  level.scenes.go("cong");
}

void Ending::removel() {
  stage().speakers.stopAll();
  stage().clock.cancel(id);
  level.gameMc().off(Event::press);
  level.gameMc().off(Event::letGo);
}

// From here on the next play begins anew, whatever still shows of this one.
void Ending::win() {
  // Only the first call reports the result. Score and time are taken before startOver() prepares
  // the next play.
  if (std::exchange(won, true)) return;
  scoreValue = score(timeCount);
  host().timeValue = *timeCount;
  host().ClearShar();
  host().shared_object(host().walkNO, scoreValue);
  level.startOver();
}

void Ending::arrive() {
  stage().changed();
  if (at("cong")) congHandler();
  if (at("Fail")) FailHandler();
  host().settled();
}

void Ending::congHandler() {
  Clip& panel = level.place("congUI", "fgameCong", "mcGameCong");
  win();
  clip("congUI.mcGameCong.playagnbtn1").on(Event::click, {this, &Ending::playagnfn});
  if (Clip* next = panel.find("nextbtn1")) next->on(Event::click, {"next", [this] { host().nextLevel(); }});
  clip("congUI.mcGameCong.exitbtn").on(Event::click, {"leave", [this] { host().leaveLevel(); }});
  clip("congUI.mcGameCong.score1").write(scoreValue);
  // Taken from the host, where win() has stored it, as the level has been started over by now.
  if (Clip* time = panel.find("time1")) time->write(stage::clockText(int(host().timeValue)));
}

void Ending::FailHandler() {
  level.place("Failui", "fGameFail", "mcGameFail");
  // lose() has done this already, but "Fail" is also reached through Cameras::lifecontinue1(),
  // which has not.
  level.startOver();
  host().ClearShar();
  clip("Failui.mcGameFail.mc.playagnbtn1").on(Event::click, {this, &Ending::playagnfn});
  clip("Failui.mcGameFail.exitbtn").on(Event::click, {"leave", [this] { host().leaveLevel(); }});
}

void Ending::playagnfn() {
  level.sound.playsound("arrowsnd");
  level.startOver();
  level.start();
  stage().changed();
  host().hideFrame();
}

void Ending::lose() {
  // Sounds and the second timer stop first, so nothing counts on during the change to "Fail".
  removel();
  level.startOver();
  level.scenes.go("Fail");
}

void Ending::needs(const Proofreader& reader) const {
  const DoorSheet& exit = sheet().door;
  reader.clipIn(exit.scene, "doora1");
  reader.variable(exit.condition);
  reader.variable(exit.variable);
  for (const std::string& name : exit.hides) reader.clip(name);
}

}  // namespace framework
