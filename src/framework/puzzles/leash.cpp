#include "framework/puzzles/leash.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "framework/level.h"

namespace framework {

using stage::Point;

Leash::Leash(Level& level, Places& places, Track track) : Unit(level), places(places), track(std::move(track)) {}

void Leash::arm() {
  held = 0;
  for (int k = 1; k <= places.count(); ++k) {
    places.at(k).on(Event::pull, {"leash", [this](Touch& touch) {
                                    finger = {grip.x + touch.pulled.x, grip.y + touch.pulled.y};
                                    while (step(1)) {}
                                  }});
    places.at(k).on(Event::letGo, {"leash", [this] { letGo(); }});
  }
}

void Leash::take(int place) {
  held = place;
  if (held) grip = finger = places.onStage(held);
}

void Leash::letGo() {
  if (held && !step(.5)) places.settle();
  held = 0;
}

// How far along the way from one point to another another one is nearest.
static double nearest(Point p, Point from, Point to) {
  const double x = to.x - from.x, y = to.y - from.y;
  return std::clamp(((p.x - from.x) * x + (p.y - from.y) * y) / (x * x + y * y), 0.0, 1.0);
}

bool Leash::step(double enough) {
  if (!held || level.puzzle.solved()) return false;
  int from = 0, to = 0;
  double come = 0, closest = std::numeric_limits<double>::infinity();
  for (auto [one, other] : track.links) {
    const Point a = places.onStage(one), b = places.onStage(other);
    const double part = nearest(finger, a, b), away = std::hypot(std::lerp(a.x, b.x, part) - finger.x, std::lerp(a.y, b.y, part) - finger.y);
    if (away < closest) closest = away, from = one, to = other, come = part;
  }
  if (held == to) std::swap(from, to), come = 1 - come;
  if (held != from) to = towards(from), come = 1;
  const Ways ways = track.room(held, to);
  if (ways.empty() || come < enough) return places.lean(ways, come), false;
  held = to;
  track.go(ways, come);
  return true;
}

int Leash::towards(int place) const {
  std::vector<int> reached = {place};
  for (size_t k = 0; k < reached.size(); ++k)
    for (auto [one, other] : track.links) {
      if (one != reached[k] && other != reached[k]) continue;
      const int next = one == reached[k] ? other : one;
      if (next == held) return reached[k];
      if (std::ranges::find(reached, next) == reached.end()) reached.push_back(next);
    }
  return held;
}

}  // namespace framework
