/*
 * Turns the drag of a finger into steps along the links. pull allows a certain distance, follow
 * spends it, and aim and next choose the place to head for. Short of that place the picture only
 * leans and still counts as being on its old one; once there, track.go makes the move real. While
 * nothing is held, follow does nothing, so take has to come first.
 */
#include "framework/puzzles/leash.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "framework/level.h"

namespace framework {

using stage::Point;

Leash::Leash(Level& level, Places& places, Track track) : Unit(level), places(places), track(std::move(track)) {}

void Leash::arm() {
  // There are no places to count before the first deal, so that has to come earlier.
  for (int k = 1; k <= places.count(); ++k) {
    places.at(k).on(Event::pull, {"leash", [this](Touch& touch) {
                                    finger = {grip.x + touch.pulled.x, grip.y + touch.pulled.y};
                                    pull();
                                  }});
    places.at(k).on(Event::letGo, {"leash", [this] { loose = true, pull(); }});
  }
}

void Leash::take(int place) {
  held = place, ahead = 0, leans = 0, loose = false;
  if (held) grip = finger = followed = places.onStage(held), moved = stage().clock.now();
}

static double distance(Point a, Point b) { return std::hypot(b.x - a.x, b.y - a.y); }

// As far as the finger itself has come, and a bit more.
void Leash::pull() {
  constexpr double frame = stage::Clock::tick / 2, rolls = 2;  // units in a millisecond
  // Waiting counts for one frame at most, so a finger that rests for long doesn't save up a jump.
  const double now = stage().clock.now(), reach = distance(followed, finger) + rolls * std::min(now - moved, frame);
  followed = finger, moved = now;
  stage().clock.cancel(later);
  if (!follow(reach)) later = after(frame, [this] { moved = stage().clock.now() - frame, pull(); });  // also when hurried
  else if (loose) letGo();
}

void Leash::letGo() {
  follow(std::numeric_limits<double>::infinity());
  // At .7 the move is made with .3 left to roll; at exactly .5 the picture goes back.
  if (held && leans > .5) track.go(track.room(held, ahead), leans);
  else if (held) places.settle();
  take(0);
}

bool Leash::follow(double reach) {
  while (held && !level.puzzle.solved()) {
    auto [to, goal] = aim();
    // It leans along one link at a time. With a reach of 50, going back .3 of a link 100 long
    // costs 30, and the next round has 20 left for the new link.
    const bool back = leans > 0 && to != ahead;  // first of all
    if (back) to = ahead, goal = 0;
    const Ways ways = track.room(held, to);
    if (ways.empty()) goal = 0;
    const double length = distance(places.onStage(held), places.onStage(to)), way = (goal - leans) * length;
    const bool there = std::abs(way) <= reach;
    ahead = to, leans = there ? goal : leans + std::copysign(reach, way) / length;
    reach -= std::abs(way);
    if (leans == 1) {
      held = to, leans = 0;
      track.go(ways, 1);
      continue;
    }
    places.lean(ways, leans);
    if (!there || !back) return there;
  }
  return true;
}

// How far along the way from one point to another another one is nearest.
static double nearest(Point p, Point from, Point to) {
  const double x = to.x - from.x, y = to.y - from.y;
  return std::clamp(((p.x - from.x) * x + (p.y - from.y) * y) / (x * x + y * y), 0.0, 1.0);
}

std::pair<int, double> Leash::aim() const {
  int from = 0, to = 0;
  double come = 0, closest = std::numeric_limits<double>::infinity();
  for (auto [one, other] : track.links) {
    const Point a = places.onStage(one), b = places.onStage(other);
    const double part = nearest(finger, a, b), away = distance(finger, {std::lerp(a.x, b.x, part), std::lerp(a.y, b.y, part)});
    if (away < closest) closest = away, from = one, to = other, come = part;
  }
  if (held == from) return {to, come};
  if (held == to) return {from, 1 - come};
  return {next(held, from), 1};
}

int Leash::next(int from, int to) const {
  // Searches backwards from the goal, so the answer is the first step of a shortest way: with
  // links 1-2, 2-3 and 3-4, going from 1 to 4 gives 2. Unconnected places give `to`.
  std::vector<int> reached = {to};
  for (size_t k = 0; k < reached.size(); ++k)
    for (auto [one, other] : track.links) {
      if (one != reached[k] && other != reached[k]) continue;
      const int beside = one == reached[k] ? other : one;
      if (beside == from) return reached[k];
      if (std::ranges::find(reached, beside) == reached.end()) reached.push_back(beside);
    }
  return to;
}

}  // namespace framework
