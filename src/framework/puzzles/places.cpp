/*
 * Moves pictures between fixed places by changing frames at once and letting positions catch up.
 * travel gives each target its new frame, then show places that clip somewhere on the way, driven
 * by the tween in roll. lean uses the same journey without changing frames. Homes are recorded by
 * the first deal, which everything else relies on.
 */
#include "framework/puzzles/places.h"

#include <cmath>
#include <utility>

#include "framework/level.h"
#include "framework/puzzles/lift_among.h"

namespace framework {

using stage::Point;

Places::Places(Level& level, std::string clip, std::string place, double time)
    : Unit(level), holder(std::move(clip)), name(std::move(place)), time(time) {}

void Places::deal(const Numbered& pictures) {
  stage().clock.stopTweens(this);
  journey.clear(), come = 1;
  // Recorded only once, since clips are later moved about by put. Later deals therefore can't have
  // more pictures than the first.
  if (homes.empty())
    for (int k = 1; k <= int(pictures.size()); ++k) homes.push_back({{at(k).x, at(k).y}, at(k).touch});
  for (int k = 1; k <= int(pictures.size()); ++k) {
    Clip& place = at(k);
    place.gotoAndStop(pictures[size_t(k)]);
    put(k, home(k));
    place.glow.reset();
  }
}

Numbered Places::all() const {
  Numbered pictures;
  for (int k = 1; k <= int(homes.size()); ++k) pictures.push_back(on(k));
  return pictures;
}

void Places::lift(int place) const {
  liftAmong(at(place), int(homes.size()), [this](int k) -> Clip& { return at(k); });
}

void Places::travel(std::vector<Way> ways, int left, std::function<void()> landed, std::optional<Point> around, double begun) {
  land();
  show(1);  // whoever leaned elsewhere
  // Ways may form a ring, so frames are read before the first is overwritten. If 1 and 2 show 5
  // and 6 and swap, both are emptied, then 2 gets 5 and 1 gets 6.
  const Numbered before = all();
  for (const Way& way : ways) at(way.from).gotoAndStop(left);
  for (const Way& way : ways) {
    at(way.to).gotoAndStop(before[size_t(way.from)]);
    lift(way.to);
  }
  journey = std::move(ways), middle = around;
  show(begun);
  roll(std::move(landed));
}

void Places::roll(std::function<void()> landed) {
  // Only the rest of the time is used: from .6 on, a journey of 250 takes another 100.
  stage().clock.tween({{this, 0, come, 1, [this](double part) { show(part); }}}, time * (1 - come), Ease::out, level.visit, std::move(landed));
}

// The last bit of a way back.
void Places::lean(std::vector<Way> ways, double part) {
  land();
  show(1);
  for (Way& way : ways) {
    lift(way.from);
    // The picture keeps its place and frame, so a lean of .3 is shown as .7 of a journey home.
    // settle can then simply finish that journey.
    std::swap(way.from, way.to);
  }
  journey = std::move(ways), middle.reset();
  show(1 - part);
}

// ---------------------------------------------------------------- on the way

static Point between(Point a, Point b, double part) { return {a.x + (b.x - a.x) * part, a.y + (b.y - a.y) * part}; }
static double distance(Point a, Point b) { return std::hypot(b.x - a.x, b.y - a.y); }

static Point along(const std::vector<Point>& route, double part) {
  double ahead = 0;
  for (size_t k = 1; k < route.size(); ++k) ahead += distance(route[k - 1], route[k]);
  ahead *= part;
  for (size_t k = 1; k < route.size(); ++k) {
    const double leg = distance(route[k - 1], route[k]);
    // With legs of 30 and 10, a part of .8 is 32 along, so .2 into the second leg. A leg of length
    // 0 fails this test and is never divided by.
    if (ahead < leg) return between(route[k - 1], route[k], ahead / leg);
    ahead -= leg;
  }
  return route.back();
}

// The shorter way round. Two that are opposite each other both turn clockwise, so they don't meet.
static Point round(Point from, Point to, Point middle, double part) {
  const double start = std::atan2(from.y - middle.y, from.x - middle.x);
  // Brings the turn between half a circle back and half a circle forward: from 170 to -170 degrees
  // is 20, not -340.
  double turn = std::remainder(std::atan2(to.y - middle.y, to.x - middle.x) - start, 2 * M_PI);
  if (turn < .001 - M_PI) turn += 2 * M_PI;
  const double away = std::lerp(distance(middle, from), distance(middle, to), part), angle = start + turn * part;
  return {middle.x + away * std::cos(angle), middle.y + away * std::sin(angle)};
}

std::vector<Point> Places::route(const Way& way) const {
  std::vector<Point> passes = {home(way.from)};
  for (int place : way.over) passes.push_back(home(place));
  passes.push_back(home(way.to));
  return passes;
}

void Places::show(double part) {
  come = part;
  for (const Way& way : journey) {
    const Point from = home(way.from), to = home(way.to);
    put(way.to, part >= 1 ? to : middle ? round(from, to, *middle, part) : along(route(way), part));
  }
}

// The picture alone: a finger finds the place where it always is.
void Places::put(int place, Point p) const {
  Clip& picture = at(place);
  picture.x = p.x, picture.y = p.y;
  // Starts from the recorded box each time, or the shifts would add up. The box is in the clip's
  // own scale: 60 away from home at scale 2 shifts it by 30.
  picture.touch = homes[size_t(place) - 1].touch;
  if (!picture.touch) return;
  picture.touch->x += (home(place).x - p.x) / picture.scaleX;
  picture.touch->y += (home(place).y - p.y) / picture.scaleY;
}

}  // namespace framework
