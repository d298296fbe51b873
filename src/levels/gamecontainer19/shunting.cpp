#include "levels/gamecontainer19/shunting.h"

#include <cmath>
#include <utility>

#include "framework/level.h"

namespace levels {

static constexpr int ice = 1, coal = 2, nothing = 3;
static constexpr int points = 8, siding = 16;            // the siding hangs from the middle of the track
static constexpr int coalEnds = 4, iceBegins = 12;       // sorted
static constexpr double pushes = 80;                     // one place
static constexpr stage::Glow chosen{0x00ffffff, 10};
static const Numbered start = {ice, ice, ice, ice, nothing, nothing, nothing, nothing, nothing, nothing, nothing, coal, coal, coal, coal, nothing};
static const Numbered goal = {coal, coal, coal, coal, nothing, nothing, nothing, nothing, nothing, nothing, nothing, ice, ice, ice, ice, nothing};

Shunting::Shunting(Level& level) : Unit(level), places(level, level.sheet.puzzle.clip, "n", pushes) {
  level.puzzle.layOut = [this] { layOut(); };
  level.puzzle.putRight = [this] {
    halt();
    pick(0);
    places.deal(goal);
  };
}

void Shunting::layOut() {
  halt();
  understood = false;
  pick(0);
  places.deal(start);
  for (int k = 1; k <= siding; ++k) {
    places.at(k).on(Event::press, {"fun2", [this, k] { fun2(k); }});
    places.at(k).on(Event::pull, {"pull", [this](Touch& touch) { pull(touch.pulled); }});
  }
}

static int other(int load) { return load == ice ? coal : ice; }

bool Shunting::isFree(int place) const { return places.on(place) == nothing; }

// ---------------------------------------------------------------- touches

void Shunting::pick(int place) {
  if (picked) places.at(picked).glow.reset();
  picked = place;
  if (picked) places.at(picked).glow = chosen;
  for (int k = 1; k <= siding; ++k) places.at(k).piece("lamp").visible = picked && reaches(picked, k);
}

void Shunting::fun2(int place) {
  arrive();
  if (level.puzzle.solved()) return;
  if (!isFree(place)) take(place);
  if (place == picked || (!picked && isFree(place))) return;
  level.sound.playsound("btn8");
  if (!isFree(place)) return pick(place);
  const int from = picked;
  pick(0);
  if (!reaches(from, place)) return stage().refuse(places.at(from));
  take(from);
  bound = place;
  follow();
}

// Whatever it pushes ahead of it needs room there.
bool Shunting::reaches(int from, int to) const {
  if (!isFree(to) || (from == siding && !isFree(points))) return false;
  const int begin = from == siding ? points : from, end = to == siding ? points : to, ahead = end < begin ? -1 : 1;
  int room = 0;
  for (int k = begin + ahead; k > 0 && k < siding; k += ahead) room += isFree(k);
  return room >= std::abs(end - begin);
}

// ---------------------------------------------------------------- the finger

void Shunting::take(int place) {
  led = place;
  bound = 0;
  stuck = false;
  taken = aim = {places.at(place).x, places.at(place).y};
}

void Shunting::pull(stage::Point by) {
  aim = {taken.x + by.x, taken.y + by.y};
  if (led && !next) follow();
}

int Shunting::wanted() const {
  if (bound) return bound;
  int nearest = 1;
  const auto away = [this](int k) { return std::hypot(places.at(k).x - aim.x, places.at(k).y - aim.y); };
  for (int k = 2; k <= siding; ++k)
    if (away(k) < away(nearest)) nearest = k;
  return nearest;
}

// The next place on the way from one to another.
static int towards(int from, int to) {
  if (from == siding) return points;
  if (to == siding) return from == points ? siding : towards(from, points);
  return from < to ? from + 1 : from - 1;
}

void Shunting::follow() {
  next = 0;
  const bool rolls = push();
  if (level.puzzle.solved()) return;
  const bool blocked = !rolls && led != wanted();
  if (blocked && !stuck) stage().refuse(places.at(led));
  stuck = blocked;
  if (rolls) next = after(pushes, [this] { follow(); });
}

bool Shunting::push() {
  land();
  if (understood) plan();
  if (led == wanted()) return false;
  const int to = towards(led, wanted()), ahead = to - led;
  std::vector<int> row = {led, to};         // all that move, up to the free place
  while (!isFree(row.back())) {
    const int further = row.back() + ahead;  // on the way into the siding or out of it that is no place: only one fits
    if (further < 1 || further >= siding) return false;
    row.push_back(further);
  }
  pick(0);
  level.sound.playsound("btn5");
  for (size_t k = row.size() - 1; k > 0; --k) {
    Clip &there = places.at(row[k]), &behind = places.at(row[k - 1]);
    there.gotoAndStop(behind.frame());
    stage().comeFrom(there, {behind.x, behind.y}, pushes, Ease::linear, level.visit);
  }
  places.at(led).gotoAndStop(nothing);
  understood |= led == siding && past(other(places.on(points)));
  led = to;
  if (places.all() == goal) level.puzzle.solve();
  return true;
}

// ---------------------------------------------------------------- by itself

int Shunting::last(int load) const {
  int found = 0;
  for (int k = 1; k < siding; ++k)
    if (places.on(k) == load && (!found || load == coal)) found = k;
  return found;
}

bool Shunting::past(int load) const { return load == coal ? last(coal) < points : last(ice) > points; }

// All for whom the parked wagon made way pass the points, then it comes out. Once they are sorted, they roll home.
void Shunting::plan() {
  if (!isFree(siding)) {
    const int waits = other(places.on(siding));
    if (past(waits)) led = siding, bound = points;
    else led = last(waits), bound = waits == coal ? points - 1 : points + 1;
  } else if (last(coal) < last(ice)) {
    if (last(coal) != coalEnds) led = last(coal), bound = coalEnds;
    else led = last(ice), bound = iceBegins;
  }
}

void Shunting::land() const {
  for (int k = 1; k <= siding; ++k) stage().clock.arrive(&places.at(k));
}

void Shunting::arrive() {
  while (led && !level.puzzle.solved() && push()) {}
  halt();
}

void Shunting::halt() {
  stage().clock.cancel(std::exchange(next, 0));
  land();
  led = 0;
}

}  // namespace levels
