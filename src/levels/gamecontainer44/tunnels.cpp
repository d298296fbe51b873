/*
 * Lets the player dig tunnels between neighbouring hills and lights each lamp by comparing the
 * hill's doors with its tunnels. Touches and glides both end in join, which digs, refreshes the
 * lamps and tests for the end. The tunnel clips themselves hold the count, so there is no second
 * copy to keep in step.
 */
#include "levels/gamecontainer44/tunnels.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "framework/level.h"

namespace levels {

// These are frames of the lamp's clip, hence the start at 1.
enum Lamp { dark = 1, burning, draught };
static constexpr int room = 2;  // for so many tunnels between two neighbours
static constexpr stage::Glow glow{0x2edaf7ff, 10};

// There is no other way to give every door its tunnel.
const std::vector<Tunnels::Place> Tunnels::places = {
    {1, 2, 1}, {2, 3, 1},  {3, 4, 1},  {5, 6, 2}, {7, 8, 0},  {9, 10, 0}, {10, 11, 1}, {11, 12, 1}, {13, 14, 1}, {15, 16, 2},
    {1, 5, 1}, {3, 7, 0},  {4, 8, 1},  {5, 9, 1}, {6, 10, 1}, {7, 11, 1}, {8, 12, 0},  {9, 13, 0},  {10, 14, 2}, {12, 16, 1}};

Tunnels::Tunnels(Level& level) : Unit(level) {
  level.puzzle.layOut = [this] { listenfpuz11(); };
  // Only this reads the right numbers; finalans goes by doors alone. The lamps are set once, after
  // the last tunnel.
  level.puzzle.putRight = [this] {
    for (size_t p = 0; p < places.size(); ++p) dig(p, places[p].right);
    checkfunmc();
  };
}

void Tunnels::listenfpuz11() {
  picked = finger = 0;
  for (size_t p = 0; p < places.size(); ++p) dig(p, 0);
  for (int k = 1; k <= hills; ++k) {
    hill(k).glow.reset();
    hill(k).on(Event::press, {"hill", [this, k] { puz11funmc(k); }});
    hill(k).on(Event::over, {"hill", [this, k] { glide(k); }});
  }
  // Only the glide ends here. The picked hill stays picked, or a second touch could never join it.
  level.gameMc().on(Event::letGo, {"hill", [this] { finger = 0; }});
  checkfunmc();
}

// A hidden tunnel still stands on frame 1, so visibility has to be asked first.
int Tunnels::dug(size_t place) const { return tunnel(place).visible ? tunnel(place).frame() : 0; }

void Tunnels::dig(size_t place, int number) const {
  tunnel(place).visible = number > 0;
  tunnel(place).gotoAndStop(std::max(number, 1));
}

void Tunnels::puz11funmc(int k) {
  if (level.puzzle.solved()) return;
  level.sound.playsound("btn8");
  level.hints.GlowVisFalseFun();
  finger = k;
  if (!picked) {
    picked = k;
    hill(k).glow = glow;
    return;
  }
  const int other = letGo();
  // The same hill touched twice is merely let go, without a refusal.
  if (other == k || join(other, k)) return;
  stage().refuse(hill(k)), stage().refuse(hill(other));
}

// A finger that cuts a corner goes on from where it was.
void Tunnels::glide(int k) {
  if (!stage().touched() || level.puzzle.solved()) return;
  // A glide that began beside the hills starts at the first one it meets; join(k, k) then finds no
  // place and returns false. From 1 over 6 to 5, finger stays 1 at 6, and 1 and 5 are joined.
  if (!finger) finger = k;
  if (!join(finger, k)) return;
  level.sound.playsound("btn8");
  stage().yield(hill(k));
  letGo();
  finger = k;
}

int Tunnels::letGo() {
  if (picked) hill(picked).glow.reset();
  return std::exchange(picked, 0);
}

bool Tunnels::join(int one, int other) {
  const auto between = std::find_if(places.begin(), places.end(), [=](const Place& p) {
    // Every place lists its lower hill first, so either direction finds it.
    return p.from == std::min(one, other) && p.to == std::max(one, other);
  });
  if (between == places.end()) return false;
  const size_t place = size_t(between - places.begin());
  // A third pass leaves two tunnels but still counts as joined, so the finger can travel on.
  dig(place, std::min(dug(place) + 1, room));
  checkfunmc();
  if (finalans()) level.puzzle.solve();
  return true;
}

int Tunnels::spare(int k) const {
  int doors = hill(k).frame();
  // Two doors with two tunnels to one neighbour and one to another give 2 - 2 - 1 = -1, a draught.
  for (size_t p = 0; p < places.size(); ++p)
    if (places[p].from == k || places[p].to == k) doors -= dug(p);
  return doors;
}

// With a tunnel too many, dust comes out of the doors, and only a new start helps.
void Tunnels::checkfunmc() const {
  bool dusty = false;
  for (int k = 1; k <= hills; ++k) {
    Clip& lamp = hill(k).piece("mc");
    const int doors = spare(k), shows = doors > 0 ? dark : doors < 0 ? draught : burning;
    if (shows != lamp.frame()) stage().glide(lamp, shows);
    dusty = dusty || shows == draught;
  }
  if (dusty) beckon(clip("scont.skippanels.resetbtn"));
}

void Tunnels::beckon(Clip& button) const {
  // As part runs from 0 to 1 the button swells four times, up to 1.18, and ends at its normal
  // size.
  const auto beat = [&button](double part) { button.scaleX = button.scaleY = 1 + .18 * std::abs(std::sin(part * 4 * M_PI)); };
  stage().clock.tween({{&button.scaleX, 0, 0, 1, beat}}, 2000, Ease::linear, level.visit);
}

bool Tunnels::finalans() const {
  for (int k = 1; k <= hills; ++k)
    if (spare(k)) return false;
  return true;
}

}  // namespace levels
