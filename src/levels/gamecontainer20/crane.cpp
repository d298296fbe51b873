#include "levels/gamecontainer20/crane.h"

#include <utility>

#include "framework/level.h"

namespace levels {

static constexpr int stands = 8, nobody = 9, bear = 6;     // the bear hangs on the first hook at the start
static constexpr double eighth = 360 / stands, turning = 250;
static constexpr stage::Glow touchedLast{0xffcc66ff, 8};
static constexpr std::pair<const char*, int> turns[] = {{"c1", 1}, {"c2", -1}};

Crane::Crane(Level& level, const Numbered& start, const Numbered& goal) : Unit(level), start(start), goal(goal) {
  level.puzzle.putRight = [this] { deal(this->goal, nobody); };
}

void Crane::puz11init() {
  turned = 0;
  land();
  deal(start, bear);
  for (auto [name, eighths] : turns) {
    button(name).glow.reset();
    button(name).on(Event::press, {"rot1m_fun", [this, eighths = eighths] { rot1m_fun(eighths); }});
  }
  button("swp1").on(Event::press, {this, &Crane::swapfun1});
}

void Crane::deal(const Numbered& animals, int hung) const {
  for (int k = 1; k <= stands; ++k) stand(k).gotoAndStop(animals[size_t(k)]);
  hook(1).gotoAndStop(hung), hook(2).gotoAndStop(nobody);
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
  stage().clock.tween({{this, 0, from, turned * eighth, [this](double angle) { showAt(angle); }}}, turning, Ease::out, level.visit);
}

void Crane::land() {
  stage().clock.stopTweens(this);
  showAt(turned * eighth);
}

// What hangs on it stays upright.
void Crane::showAt(double angle) const {
  clip("puz11.w1").rotation = angle;
  hook(1).rotation = hook(2).rotation = -angle;
}

// ---------------------------------------------------------------- the hooks

int Crane::below(int h) const {
  const int quarter = 2 * (h - 1);
  return ((turned + quarter) % stands + stands) % stands + 1;
}

void Crane::swapfun1() {
  land();
  level.sound.playsound("btn10");
  for (int h : {1, 2}) {
    Clip &hung = hook(h), &standing = stand(below(h));
    if ((hung.frame() == nobody) == (standing.frame() == nobody)) continue;
    const int animal = hung.frame();
    hung.gotoAndStop(standing.frame());
    standing.gotoAndStop(animal);
  }
  for (int k = 1; k <= stands; ++k)
    if (stand(k).frame() != goal[size_t(k)]) return;
  level.puzzle.solve();
}

}  // namespace levels
