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
  level.puzzle.putRight = [this] {
    pull.reset();
    arrival = nullptr;
    this->level.puzzle.invite(false);
    deal(this->goal, nobody);
  };
}

void Crane::puz11init() {
  pull.reset();
  arrival = nullptr;
  turned = 0;
  land();
  deal(start, bear);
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

void Crane::deal(const Numbered& animals, int hung) const {
  for (int k = 1; k <= stands; ++k) stand(k).gotoAndStop(animals[size_t(k)]);
  hook(1).gotoAndStop(hung), hook(2).gotoAndStop(nobody);
  announce(0);
  light();
}

void Crane::light() const {
  for (int k = 1; k <= stands; ++k) clip("puz11.l" + std::to_string(k)).gotoAndStop(stand(k).frame() == goal[size_t(k)] ? "lit" : "out");
}

// Whoever doesn't know what to do with the bear sees a glimmer round the honey.
void Crane::wait() {
  level.puzzle.invite(false);
  stage().clock.cancel(hint);
  hint = after(patience, [this] {
    const bool roomForBoth = hook(2).frame() == nobody || stand(honey).frame() == nobody;
    if (hook(1).frame() == bear && roomForBoth) level.puzzle.invite(true);
  });
}

// ---------------------------------------------------------------- turning

void Crane::rot1m_fun(int eighths) {
  land();
  level.sound.playsound("btn10");
  for (auto [name, way] : turns)
    if (way == eighths) button(name).glow = touchedLast;
    else button(name).glow.reset();
  const double from = turned * eighth;
  turned += eighths;
  swing(from);
}

void Crane::swing(double from) {
  stage().clock.tween({{this, 0, from, turned * eighth, [this](double angle) { showAt(angle); }}}, turning, Ease::out, level.visit,
                      [this] { arrive(); });
}

void Crane::arrive() {
  if (const auto now = std::exchange(arrival, nullptr)) now();
}

void Crane::land() {
  wait();
  letGo();
  stage().clock.stopTweens(this);
  showAt(turned * eighth);
  endHops();
  if (!arrival) return;
  arrive();
  land();
}

// What hangs on it stays upright.
void Crane::showAt(double angle) const {
  clip("puz11.w1").rotation = angle;
  hook(1).rotation = hook(2).rotation = -angle;
}

// ---------------------------------------------------------------- the finger

int Crane::Pull::eighths() const { return int(std::lround(by / eighth)); }

double Crane::directionOf(stage::Point finger) const {
  const stage::Point own = clip("puz11").onStage().back(finger);
  return std::atan2(own.y, own.x) * 180 / M_PI;
}

void Crane::take(int h, stage::Point finger) {
  land();
  if (level.puzzle.solved()) return;
  pull = Pull{h, directionOf(finger)};
  announce(below(h));
}

void Crane::follow(stage::Point finger) {
  if (!pull) return;
  pull->by = std::remainder(directionOf(finger) - pull->from, 360);
  showAt(turned * eighth + pull->by);
  announce(below(pull->hook, pull->eighths()));
}

// It goes on to the nearest stand.
void Crane::letGo() {
  if (!pull) return;
  const Pull ended = *std::exchange(pull, {});
  announce(0);
  const double from = turned * eighth + ended.by;
  turned += ended.eighths();
  exchange(below(ended.hook), from);
}

void Crane::announce(int reached) const {
  for (int k = 1; k <= stands; ++k) clip("puz11.r" + std::to_string(k)).visible = k == reached;
}

// ---------------------------------------------------------------- the hooks

int Crane::below(int h, int further) const {
  const int quarter = 2 * (h - 1);
  return ((turned + further + quarter) % stands + stands) % stands + 1;
}

bool Crane::moves(int h, int k) const { return (hook(h).frame() == nobody) != (stand(k).frame() == nobody); }

void Crane::swapfun1() {
  land();
  level.sound.playsound("btn10");
  for (int h : {1, 2}) act(h);
  settle();
}

void Crane::act(int h) {
  Clip &hung = hook(h), &standing = stand(below(h));
  if (!moves(h, below(h))) return;
  const int animal = hung.frame();
  hung.gotoAndStop(standing.frame());
  standing.gotoAndStop(animal);
  if (animal == nobody) hop(hung, standing);
  else hop(standing, hung);
}

void Crane::settle() {
  showHops(0);
  stage().clock.tween({{this, 1, 0, 1, [this](double part) { showHops(part); }}}, hopping, Ease::out, level.visit);
  light();
  for (int k = 1; k <= stands; ++k)
    if (stand(k).frame() != goal[size_t(k)]) return;
  level.puzzle.solve();
}

// ---------------------------------------------------------------- an exchange

void Crane::visit(int k) {
  land();
  if (level.puzzle.solved()) return;
  exchange(k, turned * eighth);
}

int Crane::quickest(int k, bool full) const {
  int found = 0;
  for (int h : {1, 2})
    if ((hook(h).frame() != nobody) == full && (!found || std::abs(way(h, k)) < std::abs(way(found, k)))) found = h;
  return found;
}

int Crane::way(int h, int k) const { return int(std::remainder(k - below(h), stands)); }

// First the empty hook takes who is there, then the full one puts its animal down.
void Crane::exchange(int k, double from) {
  const int full = quickest(k, true);
  if (stand(k).frame() == nobody) return full ? bring(full, k, from, 0) : swing(from);
  if (const int empty = quickest(k, false)) return bring(empty, k, from, full);
  stage().refuse(stand(k));
  swing(from);
}

void Crane::bring(int h, int k, double from, int second) {
  turned += way(h, k);
  arrival = [this, h, k, second] {
    endHops();
    level.sound.playsound("btn10");
    act(h);
    settle();
    if (second) bring(second, k, turned * eighth, 0);
  };
  swing(from);
}

void Crane::hop(Clip& there, const Clip& from) {
  hops.push_back({there.shared_from_this(), {there.x, there.y}, std::hypot(from.x, from.y) / std::hypot(there.x, there.y)});
}

void Crane::endHops() {
  showHops(1);
  hops.clear();
}

void Crane::showHops(double part) const {
  for (const Hop& hop : hops) {
    const double away = std::lerp(hop.from, 1, part);
    hop.animal->x = hop.home.x * away, hop.animal->y = hop.home.y * away;
  }
}

}  // namespace levels
