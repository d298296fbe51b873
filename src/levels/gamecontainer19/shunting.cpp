/*
 * Runs a sliding puzzle of wagons on a line of places with one siding. A move comes from two
 * touches or from the leash that follows a finger; both ask train() what would roll and end in
 * roll(), which moves the wagons and compares the whole layout with the goal. A touched move must
 * be a train of one, while a led one may push others.
 */
#include "levels/gamecontainer19/shunting.h"

#include "framework/level.h"

namespace levels {

static constexpr int ice = 1, coal = 2, nothing = 3;
static constexpr int points = 8, siding = 16;            // the siding hangs from the middle of the track
static constexpr double rolls = 250;                     // however far
static constexpr stage::Glow chosen{0x00ffffff, 10};
static const Numbered start = {ice, ice, ice, ice, nothing, nothing, nothing, nothing, nothing, nothing, nothing, coal, coal, coal, coal, nothing};
// The siding counts too: a wagon left there keeps the puzzle unsolved.
static const Numbered goal = {coal, coal, coal, coal, nothing, nothing, nothing, nothing, nothing, nothing, nothing, ice, ice, ice, ice, nothing};

static const std::vector<std::pair<int, int>> track = [] {
  std::vector<std::pair<int, int>> links = {{points, siding}};
  for (int k = 1; k + 1 < siding; ++k) links.push_back({k, k + 1});
  return links;
}();

Shunting::Shunting(Level& level)
    : Unit(level),
      places(level, level.sheet.puzzle.clip, "n", rolls),
      leash(level, places, {.links = track,
                            .room = [this](int from, int to) { return train(from, to); },
                            .go = [this](const Train& rolling, double begun) { roll(rolling, begun); }}) {
  level.puzzle.putRight = [this] { deal(goal); };
  level.puzzle.layOut = [this] {
    deal(start);
    for (int k = 1; k <= siding; ++k) places.at(k).on(Event::press, {"fun2", [this, k] { fun2(k); }});
    leash.arm();
  };
}

void Shunting::deal(const Numbered& wagons) {
  places.deal(wagons);
  leash.take(0);
  pick(0);
}

bool Shunting::isFree(int place) const { return places.on(place) == nothing; }

// ---------------------------------------------------------------- touches

void Shunting::pick(int place) {
  if (picked) places.at(picked).glow.reset();
  picked = place;
  if (picked) places.at(picked).glow = chosen;
  // An occupied place gets no lamp, since going there would push its wagon or find no room.
  for (int k = 1; k <= siding; ++k) places.at(k).piece("lamp").visible = picked && reaches(picked, k);
}

void Shunting::fun2(int place) {
  // A led wagon and any rolling ones are settled first, so that what follows judges the places as
  // they then stand.
  leash.letGo();
  places.land();
  if (level.puzzle.solved()) return;
  level.sound.playsound("btn8");
  leash.take(isFree(place) ? 0 : place);
  if (!isFree(place)) return pick(place);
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

// ---------------------------------------------------------------- on the track

Places::Way Shunting::way(int from, int to) const {
  Places::Way found{from, to};
  for (int k = leash.next(from, to); k != to; k = leash.next(k, to)) found.over.push_back(k);
  return found;
}

Shunting::Train Shunting::train(int from, int to) const {
  // The loop below starts beyond the points and never looks at the siding, so these two are
  // checked here.
  if ((from == siding && !isFree(points)) || (to == siding && !isFree(siding))) return {};
  const int begin = from == siding ? points : from, end = to == siding ? points : to, ahead = end < begin ? -1 : 1;
  Train rolling = {way(from, to)};
  int room = end + ahead;
  // The end moves on with each wagon pushed. From the starting layout, 1 to 3 also sends 2 to 4, 3
  // to 5 and 4 to 6, and stops at 7.
  for (int k = begin + ahead; k != room; k += ahead) {
    if (isFree(k)) continue;
    // Only a wagon that still needs a place fails here; the first one may itself stop on 1 or 15.
    if (room < 1 || room >= siding) return {};
    rolling.push_back(way(k, room));
    room += ahead;
  }
  return rolling;
}

void Shunting::roll(const Train& rolling, double begun) {
  if (picked) level.sound.playsound("Swap4");  // it sets off; led on, it makes no new one
  pick(0);
  places.travel(rolling, nothing, {}, {}, begun);
  if (places.all() == goal) level.puzzle.solve();
}

}  // namespace levels
