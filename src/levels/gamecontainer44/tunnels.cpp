#include "levels/gamecontainer44/tunnels.h"

#include <algorithm>
#include <utility>

#include "framework/level.h"

namespace levels {

enum Lamp { dark = 1, burning };
static constexpr int room = 2;  // for so many tunnels between two neighbours
static constexpr stage::Glow glow{0x2edaf7ff, 10};

// There is no other way to give every door its tunnel.
const std::vector<Tunnels::Place> Tunnels::places = {
    {1, 2, 1}, {2, 3, 1},  {3, 4, 1},  {5, 6, 2}, {7, 8, 0},  {9, 10, 0}, {10, 11, 1}, {11, 12, 1}, {13, 14, 1}, {15, 16, 2},
    {1, 5, 1}, {3, 7, 0},  {4, 8, 1},  {5, 9, 1}, {6, 10, 1}, {7, 11, 1}, {8, 12, 0},  {9, 13, 0},  {10, 14, 2}, {12, 16, 1}};

Tunnels::Tunnels(Level& level) : Unit(level) {
  level.puzzle.putRight = [this] {
    for (size_t p = 0; p < places.size(); ++p) dig(p, places[p].right);
    checkfunmc();
  };
}

void Tunnels::listenfpuz11() {
  picked = 0;
  for (size_t p = 0; p < places.size(); ++p) dig(p, 0);
  for (int k = 1; k <= hills; ++k) {
    hill(k).glow.reset();
    hill(k).on(Event::press, {"hill", [this, k] { puz11funmc(k); }});
  }
  checkfunmc();
}

int Tunnels::dug(size_t place) const { return tunnel(place).visible ? tunnel(place).frame() : 0; }

void Tunnels::dig(size_t place, int number) const {
  tunnel(place).visible = number > 0;
  tunnel(place).gotoAndStop(std::max(number, 1));
}

void Tunnels::puz11funmc(int k) {
  if (level.puzzle.solved()) return;
  level.sound.playsound("btn8");
  level.hints.GlowVisFalseFun();
  if (!picked) {
    picked = k;
    hill(k).glow = glow;
    return;
  }
  const int other = std::exchange(picked, 0);
  hill(other).glow.reset();
  if (other != k) join(std::min(k, other), std::max(k, other));
}

void Tunnels::join(int one, int other) {
  const auto between = std::find_if(places.begin(), places.end(), [=](const Place& p) { return p.from == one && p.to == other; });
  if (between == places.end()) return stage().refuse(hill(one)), stage().refuse(hill(other));
  const size_t place = size_t(between - places.begin());
  dig(place, std::min(dug(place) + 1, room));
  checkfunmc();
  if (finalans()) level.puzzle.solve();
}

// With a tunnel too many there is a draught.
bool Tunnels::lit(int k) const {
  int tunnels = 0;
  for (size_t p = 0; p < places.size(); ++p)
    if (places[p].from == k || places[p].to == k) tunnels += dug(p);
  return tunnels == hill(k).frame();  // its doors
}

void Tunnels::checkfunmc() const {
  for (int k = 1; k <= hills; ++k) hill(k).piece("mc").gotoAndStop(lit(k) ? burning : dark);
}

bool Tunnels::finalans() const {
  for (int k = 1; k <= hills; ++k)
    if (!lit(k)) return false;
  return true;
}

}  // namespace levels
