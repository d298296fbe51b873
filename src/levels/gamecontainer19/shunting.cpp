#include "levels/gamecontainer19/shunting.h"

#include <algorithm>
#include <utility>

#include "framework/level.h"

namespace levels {

static constexpr int ice = 1, coal = 2, nothing = 3;
static constexpr int points = 8, siding = 16;            // the siding hangs from the middle of the track
static constexpr double rolls = 250;                     // however far
static constexpr stage::Glow chosen{0x00ffffff, 10};
static const Numbered start = {ice, ice, ice, ice, nothing, nothing, nothing, nothing, nothing, nothing, nothing, coal, coal, coal, coal, nothing};
static const Numbered goal = {coal, coal, coal, coal, nothing, nothing, nothing, nothing, nothing, nothing, nothing, ice, ice, ice, ice, nothing};

Shunting::Shunting(Level& level) : Unit(level), places(level, level.sheet.puzzle.clip, "n", rolls) {
  level.puzzle.putRight = [this] { places.deal(goal); };
}

void Shunting::layOut() {
  places.deal(start);
  picked = 0;
  for (int k = 1; k <= siding; ++k) places.at(k).on(Event::press, {"fun2", [this, k] { fun2(k); }});
}

bool Shunting::isFree(int place) const { return places.on(place) == nothing; }

void Shunting::pick(int place) {
  if (picked) places.at(picked).glow.reset();
  picked = place;
  if (picked) places.at(picked).glow = chosen;
}

void Shunting::fun2(int place) {
  places.land();
  if (level.puzzle.solved() || place == picked || (!picked && isFree(place))) return;
  level.sound.playsound("btn8");
  if (!picked) return pick(place);
  const int from = picked;
  pick(0);
  if (isFree(place)) send(from, place);
}

std::vector<int> Shunting::way(int from, int to) const {
  std::vector<int> between;
  for (int k = std::min(from, to) + 1; k < std::max(from, to); ++k) between.push_back(k);
  if (from > to) std::reverse(between.begin(), between.end());
  return between;
}

// Into the siding and out of it the way leads to the points, and no further.
void Shunting::send(int from, int to) {
  const bool shunts = from == siding || to == siding;
  std::vector<int> over = shunts ? std::vector<int>() : way(from, to);
  const bool open = shunts ? from == points || to == points : std::all_of(over.begin(), over.end(), [this](int k) { return isFree(k); });
  if (!open) return stage().refuse(places.at(from));
  level.sound.playsound("Swap4");
  places.travel({{from, to, std::move(over)}}, nothing, {});
  if (places.all() == goal) level.puzzle.solve();
}

}  // namespace levels
