#include "levels/gamecontainer19/shunting.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "framework/level.h"

namespace levels {

static constexpr int ice = 1, coal = 2, nothing = 3;
static constexpr int points = 8, siding = 16;            // the siding hangs from the middle of the track
static constexpr double rolls = 250;                     // however far
static constexpr stage::Glow chosen{0x00ffffff, 10};
static const Numbered start = {ice, ice, ice, ice, nothing, nothing, nothing, nothing, nothing, nothing, nothing, coal, coal, coal, coal, nothing};
static const Numbered goal = {coal, coal, coal, coal, nothing, nothing, nothing, nothing, nothing, nothing, nothing, ice, ice, ice, ice, nothing};

Shunting::Shunting(Level& level) : Unit(level), places(level, level.sheet.puzzle.clip, "n", rolls) {
  level.puzzle.putRight = [this] { deal(goal); };
  level.puzzle.layOut = [this] {
    deal(start);
    for (int k = 1; k <= siding; ++k) {
      places.at(k).on(Event::press, {"fun2", [this, k] { fun2(k); }});
      places.at(k).on(Event::pull, {"pull", [this, k](Touch& touch) { lead(nearest(k, touch.pulled)); }});
    }
  };
}

void Shunting::deal(const Numbered& wagons) {
  places.deal(wagons);
  pick(0);
  held = 0;
}

bool Shunting::isFree(int place) const { return places.on(place) == nothing; }

// ---------------------------------------------------------------- touches

void Shunting::pick(int place) {
  if (picked) places.at(picked).glow.reset();
  picked = place;
  if (picked) places.at(picked).glow = chosen;
  for (int k = 1; k <= siding; ++k) places.at(k).piece("lamp").visible = picked && reaches(picked, k);
}

void Shunting::fun2(int place) {
  places.land();
  if (level.puzzle.solved()) return;
  level.sound.playsound("btn8");
  held = isFree(place) ? 0 : place;
  if (held) return pick(held);
  if (!picked) return;
  if (reaches(picked, place)) return roll(train(picked, place));
  stage().refuse(places.at(picked));
  pick(0);
}

// Into the siding and out of it only from and to the points.
bool Shunting::reaches(int from, int to) const {
  const Train rolling = train(from, to);
  return rolling.size() == 1 && (rolling.front().over.empty() || (from != siding && to != siding));
}

// ---------------------------------------------------------------- the finger

int Shunting::nearest(int taken, stage::Point pulled) const {
  const auto away = [this, from = places.at(taken).bounds().middle(), pulled](int k) {
    const stage::Point there = places.at(k).bounds().middle();
    return std::hypot(there.x - from.x - pulled.x, there.y - from.y - pulled.y);
  };
  return std::ranges::min(std::views::iota(1, siding + 1), {}, away);
}

// The next place on the way from one to another.
static int towards(int from, int to) {
  if (from == siding) return points;
  if (to == siding) return from == points ? siding : towards(from, points);
  return from < to ? from + 1 : from - 1;
}

void Shunting::lead(int to) {
  if (!held || to == held || level.puzzle.solved()) return;
  const Train rolling = train(held, to);
  if (rolling.empty()) return lead(towards(to, held));  // as far as there is room
  held = to;
  roll(rolling);
}

// ---------------------------------------------------------------- on the track

static Places::Way way(int from, int to) {
  Places::Way found{from, to};
  for (int k = towards(from, to); k != to; k = towards(k, to)) found.over.push_back(k);
  return found;
}

Shunting::Train Shunting::train(int from, int to) const {
  if ((from == siding && !isFree(points)) || (to == siding && !isFree(siding))) return {};
  const int begin = from == siding ? points : from, end = to == siding ? points : to, ahead = end < begin ? -1 : 1;
  Train rolling = {way(from, to)};
  int room = end + ahead;
  for (int k = begin + ahead; k != room; k += ahead) {
    if (isFree(k)) continue;
    if (room < 1 || room >= siding) return {};
    rolling.push_back(way(k, room));
    room += ahead;
  }
  return rolling;
}

void Shunting::roll(const Train& rolling) {
  if (picked) level.sound.playsound("Swap4");  // it sets off; led on, it makes no new one
  pick(0);
  places.travel(rolling, nothing, {});
  if (places.all() == goal) level.puzzle.solve();
}

}  // namespace levels
