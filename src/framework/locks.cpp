/*
 * Runs locks whose wheels must all show their numbers. `openLock` arms them; each touch then goes
 * through `clk_fun`, which turns one wheel by a frame, and on to `checkfun_open`, which opens the
 * lock on a full match. What is remembered lies in the frames of the wheels and the lock's
 * progress.
 */
#include "framework/locks.h"

#include "framework/level.h"

namespace framework {

static constexpr const char* turn = "clk_fun";

static Clip* part(const Lock& lock, const std::string& prefix, size_t k) { return lock.clip.find(prefix + std::to_string(k)); }

void Locks::openLock(const Lock& lock) {
  lock.clip.stop();
  lock.clip.off(Event::press, "message");
  for (size_t k = 1; k <= lock.answer.size(); ++k) {
    if (Clip* wheel = part(lock, lock.wheel, k); wheel && lock.startsAtOne) wheel->gotoAndStop(1);
    // The handler keeps a copy of the lock, but its clip, answer and progress are references and
    // have to outlive it.
    if (Clip* button = part(lock, lock.button.empty() ? lock.wheel : lock.button, k))
      button->on(lock.button.empty() ? Event::click : Event::press, {turn, [this, lock, k] { clk_fun(lock, int(k)); }});
  }
}

void Locks::openLockstop(const Lock& lock, bool keepsWheels) {
  lock.clip.stop();
  for (size_t k = 1; k <= lock.answer.size(); ++k)
    if (Clip* wheel = part(lock, lock.wheel, k); wheel && !keepsWheels) wheel->gotoAndStop(1);
}

// A wheel of 11 frames shows ten: pressed on frame 10, it returns to 1.
void Locks::clk_fun(const Lock& lock, int k) {
  level.hints.GlowVisFalseFun();
  level.sound.playsound(lock.effect);
  Clip* wheel = part(lock, lock.wheel, size_t(k));
  if (!wheel) return;
  if (lock.feedback > 0) {
    if (Clip* press = wheel->find("mc")) press->gotoAndStop(2);
    after(lock.feedback, [wheel] {
      if (Clip* press = wheel->find("mc")) press->gotoAndStop(1);
    });
  }
  // The last frame looks like the first and is never left standing.
  wheel->gotoAndStop(wheel->frame() + 1 >= wheel->frames() ? 1 : wheel->frame() + 1);
  if (lock.turned) lock.turned(k);
  checkfun_open(lock);
}

void Locks::checkfun_open(const Lock& lock) {
  // A missing wheel counts as a mismatch, so the lock then stays shut.
  for (size_t k = 1; k <= lock.answer.size(); ++k)
    if (Clip* wheel = part(lock, lock.wheel, k); !wheel || wheel->frame() != lock.answer[k]) return;
  // Both names and both events are cleared, since either may have carried the handler.
  for (size_t k = 1; k <= lock.answer.size(); ++k)
    for (const std::string& prefix : {lock.button, lock.wheel})
      if (Clip* armed = prefix.empty() ? nullptr : part(lock, prefix, k)) armed->off(Event::press, turn), armed->off(Event::click, turn);
  if (lock.holdsSomething) level.input.enablefalse();  // until it is open
  else level.input.hold();  // until the view has closed: nobody can cover a solved lock again
  // Progress rises before the pause, so the lock already counts as open while its clip still waits
  // to move.
  lock.progress = *lock.progress + 1;
  if (!lock.opensSilently) host().slidedoorSoundFun();
  after(lock.opens, [this, lock] {
    if (!lock.opensSilently) host().extrasdSoundFun();
    lock.clip.gotoAndPlay(lock.opensFrom);
  });
}

}  // namespace framework
