/*
 * Runs a puzzle in which two hooks on turning arms carry animals between eight stands. The arms
 * are turned by buttons, by pulling a hook or by touching a stand; the last two end in exchange(),
 * which picks the hooks and lets bring() swing, swap and check. Who is where is held only in the
 * frames of the hook and stand clips. Each new touch first calls land(), which completes what the
 * previous one began.
 */
#include "levels/gamecontainer20/crane.h"

#include <cmath>
#include <utility>

#include "framework/level.h"

namespace levels {

static constexpr int stands = 8, nobody = 9, bear = 6;     // the bear hangs on the first hook at the start
static constexpr int honey = 1;                            // lies before this stand
static constexpr double eighth = 360 / stands, turning = 250, hopping = 180, patience = 10000;
static constexpr stage::Glow touchedLast{0xffcc66ff, 8};
static constexpr std::pair<const char*, int> turns[] = {{"c1", 1}, {"c2", -1}};

Crane::Crane(Level& level, const Numbered& start, const Numbered& goal) : Unit(level), start(start), goal(goal) {
  level.puzzle.layOut = [this] { puz11init(); };
}

void Crane::puz11init() {
  pulled = 0;
  showAt(0);
  announce(0);
  wait();
  for (int k = 1; k <= stands; ++k) stand(k).gotoAndStop(start[size_t(k)]);
  hook(1).gotoAndStop(bear), hook(2).gotoAndStop(nobody);
  settle();
  for (int h : {1, 2}) {
    hook(h).on(Event::press, {"take", [this, h](Touch& touch) { take(h, touch.place); }});
    hook(h).on(Event::pull, {"follow", [this](Touch& touch) { follow(touch.place); }});
    hook(h).on(Event::letGo, {this, &Crane::letGo});
  }
  for (int k = 1; k <= stands; ++k) stand(k).on(Event::press, {"visit", [this, k] { visit(k); }});
  for (auto [name, eighths] : turns) {
    button(name).glow.reset();
    button(name).on(Event::press, {"rot1m_fun", [this, eighths = eighths] { rot1m_fun(eighths); }});
  }
  button("swp1").on(Event::press, {this, &Crane::swapfun1});
}

// Whoever doesn't know what to do with the bear sees a glimmer round the honey.
void Crane::wait() {
  level.puzzle.invite(false);
  stage().clock.cancel(hint);
  hint = after(patience, [this] {
    // With both hooks and the honey's stand full, exchange() would refuse, so there is no
    // invitation then.
    const bool roomForBoth = hook(2).frame() == nobody || stand(honey).frame() == nobody;
    if (hook(1).frame() == bear && roomForBoth) level.puzzle.invite(true);
  });
}

// The next touch needn't wait for a turn, nor for what follows it.
void Crane::land() {
  wait();
  // Letting go comes before arriving, because it may itself start an exchange that has to be
  // completed. Arriving at the end of the first swing can start the second, hence one round for
  // each leg.
  letGo();
  constexpr int legs = 2;                   // one for each hook
  for (int leg = 0; leg < legs; ++leg) stage().clock.arrive(this);
}

// ---------------------------------------------------------------- turning

void Crane::rot1m_fun(int eighths) {
  land();
  level.sound.playsound("btn10");
  for (auto [name, way] : turns) button(name).glow = way == eighths ? std::optional(touchedLast) : std::nullopt;
  swing(eighths);
}

int Crane::turned() const { return int(std::lround(arms().rotation / eighth)); }

void Crane::swing(int eighths, std::function<void()> there) {
  // The target is a whole eighth even from a crooked position: pulled to 50 degrees, the arms
  // count as 1 eighth, so swing(0) brings them back to 45 and swing(1) on to 90.
  const double to = (turned() + eighths) * eighth;
  stage().clock.tween({{this, 0, arms().rotation, to, [this](double angle) { showAt(angle); }}}, turning, Ease::out, level.visit, std::move(there));
}

// What hangs on it stays upright.
void Crane::showAt(double angle) const {
  arms().rotation = angle;
  hook(1).rotation = hook(2).rotation = -angle;
}

// ---------------------------------------------------------------- the finger

double Crane::directionOf(stage::Point finger) const {
  const stage::Point own = clip("puz11").onStage().back(finger);
  return std::atan2(own.y, own.x) * 180 / M_PI;
}

void Crane::take(int h, stage::Point finger) {
  land();
  if (level.puzzle.solved()) return;
  pulled = h;
  // The angle between finger and arms is kept, so the arms don't jump to the finger when it takes
  // hold.
  grip = directionOf(finger) - arms().rotation;
  announce(below(h));
}

void Crane::follow(stage::Point finger) {
  if (!pulled) return;
  // The finger's direction leaps from 180 to -180. With the arms at 170 and no grip, a finger at
  // -175 gives -345, taken as 15, and the arms go on to 185.
  showAt(arms().rotation + std::remainder(directionOf(finger) - grip - arms().rotation, 360));
  announce(below(pulled));
}

void Crane::letGo() {
  if (!pulled) return;
  announce(0);
  // The pull is ended before the exchange begins, so a second letting go does nothing.
  exchange(below(std::exchange(pulled, 0)));
}

void Crane::announce(int reached) const {
  for (int k = 1; k <= stands; ++k) clip("puz11.r" + std::to_string(k)).visible = k == reached;
}

// ---------------------------------------------------------------- the hooks

int Crane::below(int h) const {
  const int quarter = 2 * (h - 1);
  // The second hook is two eighths further on. Turns may be negative: at -3 the first hook is over
  // stand 6 and the second over stand 8.
  return ((turned() + quarter) % stands + stands) % stands + 1;
}

void Crane::swapfun1() {
  land();
  level.sound.playsound("btn10");
  for (int h : {1, 2}) act(h);
  settle();
}

// An animal changes over, one way or the other.
void Crane::act(int h) {
  Clip &hung = hook(h), &standing = stand(below(h));
  // A hop still under way is finished first, as hop() measures from where both clips are.
  for (Clip* place : {&hung, &standing}) stage().clock.arrive(place);
  const int animal = hung.frame();
  // Two animals can't change places, and two empty places have nothing to change.
  if ((animal == nobody) == (standing.frame() == nobody)) return;
  hung.gotoAndStop(standing.frame());
  standing.gotoAndStop(animal);
  if (animal == nobody) hop(hung, standing);
  else hop(standing, hung);
}

void Crane::hop(Clip& there, const Clip& from) const {
  // Only the distance is taken from the other clip; the direction stays that of the clip itself,
  // so the animal moves along its own ray from the origin. Neither the clip's place nor its
  // distance may be zero here.
  const double away = std::hypot(from.x, from.y) / std::hypot(there.x, there.y);
  stage().comeFrom(there, {there.x * away, there.y * away}, hopping, Ease::out, level.visit);
}

void Crane::settle() {
  bool right = true;
  for (int k = 1; k <= stands; ++k) {
    const bool fed = stand(k).frame() == goal[size_t(k)];
    clip("puz11.l" + std::to_string(k)).gotoAndStop(fed ? "lit" : "out");
    // No early exit, since every lamp has to be set.
    right &= fed;
  }
  if (right) level.puzzle.solve();
}

// ---------------------------------------------------------------- an exchange

void Crane::visit(int k) {
  land();
  // Landing may have just solved the puzzle, so this is asked afterwards.
  if (!level.puzzle.solved()) exchange(k);
}

// First the empty hook takes who is there, then the full one puts its animal down.
void Crane::exchange(int k) {
  // Zero means that there is no such hook. Even when nothing can be exchanged, swing(0)
  // straightens arms left crooked by a pull.
  const int full = quickest(k, true), empty = quickest(k, false);
  if (stand(k).frame() == nobody) return full ? bring(full, k) : swing(0);
  if (empty) return bring(empty, k, full);
  stage().refuse(stand(k));
  swing(0);
}

int Crane::quickest(int k, bool full) const {
  int found = 0;
  for (int h : {1, 2})
    if ((hook(h).frame() != nobody) == full && (!found || std::abs(way(h, k)) < std::abs(way(found, k)))) found = h;
  return found;
}

// The shorter way, with its sign: from stand 8 to stand 1 the difference is -7, which becomes 1.
int Crane::way(int h, int k) const { return int(std::remainder(k - below(h), stands)); }

void Crane::bring(int h, int k, int next) {
  swing(way(h, k), [this, h, k, next] {
    level.sound.playsound("btn10");
    act(h);
    settle();
    // The second hook's way is worked out only now, from where the first swing has left the arms.
    if (next) bring(next, k);
  });
}

}  // namespace levels
