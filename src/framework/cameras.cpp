/*
 * Runs the room in which the player can be caught, with three dials: the watch, the jam and the
 * offer to go on. Closing the notice arms the watch, and second() steps it until caught() leads to
 * relife() and the host's panel. A gadget press is passed to the host; its answer, useyes_fun(),
 * starts the jam, and jamEnds() lets the cameras see again. Whether the cameras watch follows from
 * puzzle10 and alarm1 alone, so those must be set before showRoom() or arrive() draws the room
 * from them.
 */
#include "framework/cameras.h"

#include <algorithm>
#include <cmath>

#include "framework/level.h"

namespace framework {

// ---------------------------------------------------------------- the dials

static constexpr int rattles = 3;  // seconds before its end, a dial shakes with each

// Frames count from 1, so the last one is a step further: 10 seconds at 12 frames end at 121, and
// (121 - 1) / 12 is 10 again at the start.
Countdown::Countdown(Level& level, std::string clip, int seconds, int framesASecond)
    : Unit(level), name(std::move(clip)), last(seconds * framesASecond + 1), perSecond(framesASecond) {}

Clip& Countdown::dial() const { return clip(name + ".clock1.runn"); }
void Countdown::show(bool shown) const { clip(name).visible = shown; }
bool Countdown::shows() const { return clip(name).visible; }
int Countdown::frame() const { return dial().frame(); }
int Countdown::secondsLeft() const { return int(std::lround(double(last - frame()) / perSecond)); }
void Countdown::write() const { clip(name + ".clock1.runn.txt").write(secondsLeft()); }
void Countdown::full() const { stand(1); }

// A dial that was saved at its end starts again: nothing may wait for an end that has passed.
void Countdown::stand(int frame) const {
  // With a last frame of 481 and 8 frames a second, a dial saved at 241 goes on with 30 seconds,
  // and one saved at 481 has its 60 again.
  dial().gotoAndStop(frame >= last ? 1 : frame);
  write();
}

// True only for the step that reaches the last frame. A dial already there returns false, so its
// end is handled once, and it needs full() or stand() before it can end again.
bool Countdown::step() const {
  if (frame() >= last) return false;
  dial().gotoAndStop(std::min(frame() + perSecond, last));
  write();
  if (secondsLeft() <= rattles) stage().refuse(clip(name));
  return frame() >= last;
}

// ---------------------------------------------------------------- the room

Cameras::Cameras(Level& level)
    : Unit(level),
      puzzle10(values(), "puzzle10"),
      alarm1(values(), "alarm1"),
      puzzle13(values(), "puzzle13", 1),
      alarm4(values(), "alarm4"),
      alarm3(values(), "alarm3", false, unsaved),
      puzzle14(values(), "puzzle14"),
      use_num(values(), "use_num", 0, unsaved),
      camera(level, "time_pan1", 10, 12),
      jammer(level, "time_pan2", 60, 8),
      offer(level, "time_pan3", 10, 12) {}

bool Cameras::inRoom() const { return sheet().cameras && at(sheet().cameras->scene); }

void Cameras::build() {
  if (!sheet().cameras) return;
  level.display.hud("gadgets.use1").on(Event::press, {this, &Cameras::useobjectfun});
  clip("red_alert").on(Event::click, {this, &Cameras::red_alertfun});
  clip("mid_text.close_btn").on(Event::click, {this, &Cameras::mid_textfun});
  // puzzle13 holds the frame the jam had reached, so a saved jam goes on from there.
  jammer.stand(puzzle13);
  const int room = level.scenes.placeInRow(sheet().cameras->scene);
  // The room's x counts from bg_inMc, so both are added to place objmain over it.
  clip("objmain").x = clip("bg_inMc").x + clip("bg_inMc.room" + std::to_string(room)).x;
}

void Cameras::arrive(const std::string& scene) {
  if (!sheet().cameras) return;
  for (auto shown : {"red_alert", "objmain", "mid_text"}) clip(shown).visible = false;
  camera.show(false), jammer.show(false), offer.show(false);
  // Leaving for another scene refills the watch; a view of the room comes with the room's own
  // scene name and keeps what is left.
  if (scene != sheet().cameras->scene) {
    silence();
    camera.full();
    return;
  }
  searchBin();
  switchCameras(!alarm1);
  jammer.show(alarm1);
  // An empty dial never reports its end again, so without this nobody could be caught here a
  // second time.
  if (camera.secondsLeft() == 0) camera.full();
  camera.show(watching());  // it stands still in the room's views
  // alarm4 is set once a jam has ended in the room itself. On sheets with spentJamCloses, views
  // then lead straight back to the room until a new jam clears it.
  if (inRoom()) showRoom();
  else if (sheet().cameras->spentJamCloses && !alarm1 && alarm4) level.scenes.go(scene);
}

void Cameras::switchCameras(bool on) const {
  for (auto name : {"cam1", "cam2"})
    if (Clip* found = level.gameMc().find(name)) found->gotoAndStop(on ? "a1" : "a2");
}

void Cameras::showRoom() {
  clip("mid_text").visible = puzzle10 < 1;
  clip("objmain").visible = !alarm1;
  clip("red_alert").visible = watching();
  camera.show(watching());
  // A warning that already sounds is left alone: a second loop would overwrite the number that
  // silence() needs to stop the first.
  if (watching() && !alarm3) Warningsound();
}

void Cameras::mid_textfun() {
  level.sound.playsound("closeSnd");
  // The watch is armed only after the delay. Until then watching() is false, so the dial neither
  // shows nor runs.
  after(sheet().cameras->noticeDelay, [this] {
    puzzle10 = 1;
    camera.full();
    showRoom();
  });
}

// text_funs() has no usual words for 7, so the sheet must bring its own.
void Cameras::red_alertfun() { level.display.text_funs(7); }

// ---------------------------------------------------------------- the jammer

void Cameras::useobjectfun(Touch& touch) {
  if (!inRoom()) return level.display.WrongsoundFun(touch);
  level.sound.playsound("arrowsnd");
  // Nothing is asked of the host while a jam runs, or once the watch has run out and the player is
  // as good as caught.
  if (alarm1 || camera.secondsLeft() == 0) return;
  level.hints.GlowVisFalseFun();
  use_num = 1;
  clip("objmain").visible = false;
  host().useobject_mainfun(use_num);
  host().stopPlayingSound();
}

void Cameras::useyes_fun() {
  // The host may answer late; outside the room the answer starts no jam.
  if (!inRoom()) return;
  alarm1 = true;
  alarmtimerstart();
}

void Cameras::alarmtimerstart() {
  silence();
  level.display.hideMessage();
  alarm4 = false;
  puzzle13 = 1;
  jammer.full();
  jammer.show(true);
  switchCameras(false);
  showRoom();
}

// Three cases: in a listed view the player is sent back to a full watch; elsewhere outside the
// room only the jam is cleared, and arrive() does the rest later; in the room the cameras see
// again at once.
void Cameras::jamEnds() {
  jammer.show(false);
  alarm1 = false;
  for (int view : sheet().cameras->thrownOutOf)
    if (at("zoom" + std::to_string(view))) {
      level.hints.GlowVisFalseFun();
      level.scenes.go(sheet().cameras->scene);
      return camera.full();
    }
  if (!inRoom()) return;
  camera.full();
  switchCameras(true);
  showRoom();
  alarm4 = true;
}

// ---------------------------------------------------------------- caught

void Cameras::caught() {
  level.input.hold();
  after(500, [this] {
    alarm1 = false;
    camera.show(false), jammer.show(false);
    if (!host().life_game1->visible) relife();
  });
}

void Cameras::relife() {
  silence();
  level.hints.GlowVisFalseFun();
  offer.full();
  offer.show(true);
  Clip& panel = *host().life_game1;
  panel.visible = true;
  for (auto part : {"txt1", "yes_btn1", "no_btn1"})
    if (Clip* found = panel.find(part)) found->gotoAndStop(host().Language);
  // second() deafens and fades this button near the end of an offer, so each new offer has to undo
  // that.
  panel.piece("yes_btn1").deaf = false;
  panel.piece("yes_btn1").alpha = 1;
  panel.piece("yes_btn1").on(Event::press, {"life", [this] { yeslife_fun(); }});
  panel.piece("no_btn1").on(Event::press, {"life", [this] { nolife_fun(); }});
}

void Cameras::yeslife_fun() {
  // second() steps the watch only while red_alert shows, so hiding it keeps the dial still until
  // the host answers.
  clip("red_alert").visible = false;
  camera.full();
  host().lifeAd();
}

void Cameras::nolife_fun() {
  // Hidden first, for second() would go on counting the offer down and lose the level once more.
  host().life_game1->visible = false;
  level.ending.lose();
}

void Cameras::lifecontinue() {
  if (at("Fail")) return;  // the answer came too late
  alarm1 = false;
  level.scenes.go(sheet().cameras->safe);
}

void Cameras::lifecontinue1() { level.scenes.go("Fail"); }

// ---------------------------------------------------------------- every second

void Cameras::silence() {
  level.sound.stop(warning);
  alarm3 = false;
}

void Cameras::Warningsound() {
  if (!watching() || !inRoom() || level.blocked(Level::warnings)) return silence();
  warning = level.sound.loop("warningsd");
  // If no loop was started, alarm3 stays false and second() tries again.
  alarm3 = warning != 0;
}

void Cameras::second() {
  if (!sheet().cameras) return;
  if (level.blocked(Level::warnings)) silence();
  else if (inRoom() && !alarm3 && !level.scenes.tweenControl && !clip("mid_text").visible) Warningsound();
  if (level.blocked(Level::clocks)) return;

  // step() stands last in the chain, so the dial moves only when all the other conditions hold.
  if (inRoom() && watching() && clip("red_alert").visible && !host().life_game1->visible && camera.step()) caught();
  if (alarm1) {
    const bool ended = jammer.step();
    // Kept each second, before jamEnds() can change scenes. The jam runs on wherever the player
    // is.
    puzzle13 = jammer.frame();
    if (ended) jamEnds();
  }
  if (host().life_game1->visible) {
    const bool ended = offer.step();
    if (offer.secondsLeft() <= 2) host().life_game1->piece("yes_btn1").deaf = true, host().life_game1->piece("yes_btn1").alpha = .4;
    if (!ended) return;
    host().life_game1->visible = false;
    offer.show(false);
    level.ending.lose(500);
  }
}

// ---------------------------------------------------------------- the dust bin

void Cameras::searchBin() {
  Clip* bin = level.gameMc().find("dust_bin");
  if (!bin) return;
  if (puzzle14 >= 1) bin->gotoAndStop(bin->frames());
  else bin->on(Event::click, {this, &Cameras::dust_binfun});
}

void Cameras::dust_binfun() {
  Clip& bin = clip("dust_bin");
  // Taken off before the bin moves, so that a second click cannot start it again.
  bin.off(Event::click);
  puzzle14 = 1;
  const int held = level.input.hold();
  level.sound.playsound("dustbin");
  bin.onLabel("a2", [this, &bin, held] {
    bin.stop();
    level.input.release(held);
  });
  bin.play();
}

}  // namespace framework
