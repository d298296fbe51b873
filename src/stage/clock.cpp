/*
 * Runs timers, tweens and ticks on a time that advance() moves forward, halting at each due moment
 * in turn. A tween that takes time is two entries with one id: the motions, which moveTweens()
 * sets, and a timer that calls finish() at the end. Both hold their scope weakly, and advance()
 * drops them without a call once it has expired.
 */
#include "stage/clock.h"

#include <algorithm>

namespace stage {

double eased(Ease ease, double t) {
  if (t <= 0) return 0;
  if (t >= 1) return 1;
  constexpr double overshoot = 1.70158;
  switch (ease) {
    case Ease::linear: return t;
    case Ease::out: return t * (2 - t);
    case Ease::inOut: return t < .5 ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t);
    // The back curves leave the range 0 to 1: at .5 this gives about -.088 and backOut about
    // 1.088, so setters get values beyond from and to.
    case Ease::backIn: return t * t * ((overshoot + 1) * t - overshoot);
    case Ease::backOut: return 1 + (t - 1) * (t - 1) * ((overshoot + 1) * (t - 1) + overshoot);
  }
  return t;
}

int Clock::after(double ms, const Scope& scope, std::function<void()> run) {
  timers.emplace(time + std::max(0.0, ms), Timer{++lastId, 0, scope.alive(), std::move(run)});
  return lastId;
}

int Clock::every(double ms, const Scope& scope, std::function<void()> run) {
  timers.emplace(time + ms, Timer{++lastId, ms, scope.alive(), std::move(run)});
  return lastId;
}

void Clock::cancel(int id) {
  std::erase_if(timers, [id](auto& entry) { return entry.second.id == id; });
}

bool Clock::hurry(const Scope& scope, double ms) {
  const auto owner = scope.alive().lock();
  const auto next = std::find_if(timers.begin(), timers.end(), [&](auto& entry) { return !entry.second.every && entry.second.scope.lock() == owner; });
  // At time 1000 with ms 300, a timer due at 1250 runs now and one due at 1400 stays. It is
  // extracted before it runs, so it cannot fire again, and the clock does not move.
  if (next == timers.end() || next->first > time + ms) return false;
  const auto run = std::move(timers.extract(next).mapped().run);
  run();
  return true;
}

void Clock::tween(std::vector<Motion> motions, double ms, Ease ease, const Scope& scope, std::function<void()> done) {
  for (const Motion& fresh : motions)
    for (Tween& old : tweens) {
      auto replaced = std::erase_if(old.motions, [&](const Motion& m) { return m.thing == fresh.thing && m.part == fresh.part; });
      // A tween that loses a motion to a newer one never calls done, though its other motions go
      // on.
      if (replaced) old.done = nullptr;
    }
  std::erase_if(tweens, [](const Tween& t) { return t.motions.empty(); });
  if (ms <= 0) {
    for (Motion& m : motions) m.set(m.to);
    if (done) done();
    return;
  }
  int id = ++lastId;
  tweens.push_back({id, time, ms, ease, std::move(motions), scope.alive(), std::move(done)});
  timers.emplace(time + ms, Timer{id, 0, scope.alive(), [this, id] { finish(id); }});
}

void Clock::stopTweens(const void* thing) {
  for (Tween& tween : tweens)
    if (std::erase_if(tween.motions, [thing](const Motion& m) { return m.thing == thing; })) tween.done = nullptr;
  std::erase_if(tweens, [](const Tween& t) { return t.motions.empty(); });
}

void Clock::arrive(const void* thing) {
  // Walks a copy, for finish() erases tweens and done may start new ones; an id that is already
  // gone is passed over.
  for (const Tween& tween : std::vector(tweens))
    if (std::any_of(tween.motions.begin(), tween.motions.end(), [thing](const Motion& m) { return m.thing == thing; })) finish(tween.id);
}

void Clock::finish(int id) {
  auto found = std::find_if(tweens.begin(), tweens.end(), [id](const Tween& t) { return t.id == id; });
  if (found == tweens.end() || found->scope.expired()) return;
  Tween ended = std::move(*found);
  tweens.erase(found);
  for (Motion& m : ended.motions) m.set(m.to);
  if (ended.done) ended.done();
}

void Clock::moveTweens() {
  std::erase_if(tweens, [](const Tween& t) { return t.scope.expired(); });
  for (size_t i = 0; i < tweens.size(); ++i) {
    double part = eased(tweens[i].ease, (time - tweens[i].start) / tweens[i].length);
    auto motions = tweens[i].motions;  // a setter may start or end tweens
    for (Motion& m : motions) m.set(m.from + (m.to - m.from) * part);
  }
}

void Clock::runTimer() {
  auto node = timers.extract(timers.begin());
  Timer& timer = node.mapped();
  if (timer.scope.expired()) return;
  auto run = timer.run;
  if (timer.every > 0) {
    // Counted from the due moment, so repeats don't drift; back among the timers before run(), it
    // can be cancelled from there.
    node.key() += timer.every;
    timers.insert(std::move(node));
  }
  run();
}

void Clock::advance(double ms) {
  if (held) {
    lost += ms;
    return;
  }
  const double end = time + ms;
  while (true) {
    double due = timers.empty() ? end + 1 : timers.begin()->first;
    double next = std::min(due, nextTick);
    if (next > end) break;
    // Time stands at the event itself while it runs: in an advance(100) from 0, a timer due at 30
    // that calls after(50) gets its run at 80, still within the same call.
    time = next;
    moveTweens();
    if (due <= nextTick) {
      runTimer();
    } else {
      nextTick += tick;
      if (onTick) onTick();
    }
  }
  time = end;
  moveTweens();
}

double Clock::untilNextEvent() const {
  constexpr double longest = 1000;
  if (held) return longest;
  if (!tweens.empty()) return 0;
  double next = timers.empty() ? time + longest : timers.begin()->first;
  // Ticks that nobody needs don't shorten the wait; advance() makes up each one later.
  if (needsTicks && needsTicks()) next = std::min(next, nextTick);
  return std::max(0.0, next - time);
}

}  // namespace stage
