#include "levels/gamecontainer20/crane.h"

#include <cmath>
#include <utility>

#include "framework/level.h"

namespace levels {

static constexpr int stands = 8, nobody = 9, bear = 6;     // the bear hangs on the first hook at the start
static constexpr double eighth = 360 / stands, turning = 250, hopping = 180, looks = 16;
static constexpr stage::Glow touchedLast{0xffcc66ff, 8};
static constexpr std::pair<const char*, int> turns[] = {{"c1", 1}, {"c2", -1}};

Crane::Crane(Level& level, const Numbered& start, const Numbered& goal) : Unit(level), start(start), goal(goal) {
  level.puzzle.putRight = [this] {
    grip.reset();
    deal(this->goal, nobody);
  };
}

void Crane::puz11init() {
  grip.reset();
  turned = 0;
  land();
  deal(start, bear);
  for (int h : {1, 2}) hook(h).on(Event::press, {"pull", [this](Touch& touch) { pull(touch.place); }});
  for (auto [name, eighths] : turns) {
    button(name).glow.reset();
    button(name).on(Event::press, {"rot1m_fun", [this, eighths = eighths] { rot1m_fun(eighths); }});
  }
  button("swp1").on(Event::press, {this, &Crane::swapfun1});
}

void Crane::deal(const Numbered& animals, int hung) const {
  for (int k = 1; k <= stands; ++k) stand(k).gotoAndStop(animals[size_t(k)]);
  hook(1).gotoAndStop(hung), hook(2).gotoAndStop(nobody);
  announce(false);
  light();
}

void Crane::light() const {
  for (int k = 1; k <= stands; ++k) clip("puz11.l" + std::to_string(k)).gotoAndStop(stand(k).frame() == goal[size_t(k)] ? "lit" : "out");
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
  stage().clock.tween({{this, 0, from, turned * eighth, [this](double angle) { showAt(angle); }}}, turning, Ease::out, level.visit);
}

void Crane::land() {
  if (grip) letGo();
  stage().clock.stopTweens(this);
  showAt(turned * eighth);
  showHops(1);
  hops.clear();
}

// What hangs on it stays upright.
void Crane::showAt(double angle) const {
  clip("puz11.w1").rotation = angle;
  hook(1).rotation = hook(2).rotation = -angle;
}

// ---------------------------------------------------------------- the finger

double Crane::fingerAt() const { return std::atan2(finger().y, finger().x) * 180 / M_PI; }
double Crane::pulledBy() const { return std::remainder(fingerAt() - *grip, 360); }

void Crane::pull(stage::Point place) {
  land();
  if (level.puzzle.solved()) return;
  const stage::Point own = clip("puz11").onStage().back(place);
  finger().x = own.x, finger().y = own.y;
  stage().drag(finger());
  grip = fingerAt();
  follow();
}

void Crane::follow() {
  if (!grip) return;
  if (stage().dragged() != &finger()) return letGo();
  showAt(turned * eighth + pulledBy());
  announce(true);
  next = after(looks, [this] { follow(); });
}

int Crane::eighthsPulled() const { return int(std::lround(pulledBy() / eighth)); }

void Crane::announce(bool pulled) const {
  const auto mark = [this](int k) -> Clip& { return clip("puz11.r" + std::to_string(k)); };
  for (int k = 1; k <= stands; ++k) mark(k).visible = false;
  if (!pulled) return;
  for (int h : {1, 2}) {
    const int reached = below(h, eighthsPulled());
    mark(reached).visible = moves(h, reached);
  }
}

void Crane::letGo() {
  stage().clock.cancel(next);
  announce(false);
  const double from = turned * eighth + pulledBy();
  turned += eighthsPulled();
  grip.reset();
  swing(from);
  act();
}

// ---------------------------------------------------------------- the hooks

int Crane::below(int h, int further) const {
  const int quarter = 2 * (h - 1);
  return ((turned + further + quarter) % stands + stands) % stands + 1;
}

bool Crane::moves(int h, int k) const { return (hook(h).frame() == nobody) != (stand(k).frame() == nobody); }

void Crane::swapfun1() {
  land();
  act();
}

void Crane::act() {
  level.sound.playsound("btn10");
  for (int h : {1, 2}) {
    Clip &hung = hook(h), &standing = stand(below(h));
    if (!moves(h, below(h))) continue;
    const int animal = hung.frame();
    hung.gotoAndStop(standing.frame());
    standing.gotoAndStop(animal);
    if (animal == nobody) hop(hung, standing);
    else hop(standing, hung);
  }
  showHops(0);
  stage().clock.tween({{this, 1, 0, 1, [this](double part) { showHops(part); }}}, hopping, Ease::out, level.visit);
  light();
  for (int k = 1; k <= stands; ++k)
    if (stand(k).frame() != goal[size_t(k)]) return;
  level.puzzle.solve();
}

void Crane::hop(Clip& there, const Clip& from) {
  hops.push_back({there.shared_from_this(), {there.x, there.y}, std::hypot(from.x, from.y) / std::hypot(there.x, there.y)});
}

void Crane::showHops(double part) const {
  for (const Hop& hop : hops) {
    const double away = std::lerp(hop.from, 1, part);
    hop.animal->x = hop.home.x * away, hop.animal->y = hop.home.y * away;
  }
}

}  // namespace levels
