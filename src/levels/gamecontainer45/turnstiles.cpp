/*
 * Runs a walking puzzle on three rows of six turnstiles. A press or glide is checked against the
 * arms table and the broken arms; an allowed move changes mole at once, and the entered turnstile
 * turns when the travel ends. The counts in thirds decide both what is barred and the angle drawn.
 * The layout must run first, because the checks index arms by mole - 1.
 */
#include "levels/gamecontainer45/turnstiles.h"

#include <algorithm>
#include <map>
#include <utility>

#include "framework/level.h"

namespace levels {

enum Place { here = 1, nobody };
enum Shape { whole = 1, stump };
static constexpr int start = 12, wayOut = 7;
static constexpr double third = 120, time = 250;
static constexpr stage::Glow glow{0xffffffff, 10};

// Every other one has its first arm up, the rest down.
const std::array<Turnstiles::Arms, Turnstiles::count> Turnstiles::arms = {{
    {0, 2, 0},  {8, 1, 3},   {0, 4, 2},   {10, 3, 5},  {0, 6, 4},    {12, 5, 0},
    {13, 0, 8}, {2, 9, 7},   {15, 8, 10}, {4, 11, 9},  {17, 10, 12}, {6, 0, 11},
    {7, 14, 0}, {0, 13, 15}, {9, 16, 14}, {0, 15, 17}, {11, 18, 16}, {0, 17, 0}}};
// Row plus column is even: 1 and 8 stand upright, 2 and 7 are turned by 180 degrees.
static bool upright(int k) { return ((k - 1) / 6 + (k - 1) % 6) % 2 == 0; }

// Both ways to the exit are barred, and one on the way there.
static const std::map<int, int> broken = {{7, 2}, {13, 0}, {15, 1}};  // a turnstile, and which of its arms
static bool isBroken(int k) { return broken.count(k) > 0; }

Turnstiles::Turnstiles(Level& level) : Unit(level), places(level, "puz51", "n", time) {
  level.puzzle.layOut = [this] { puz51fun1(); };
  level.puzzle.putRight = [this] { stand(wayOut); };
}

void Turnstiles::puz51fun1() {
  stand(start);
  places.at(mole).glow = glow;
  for (int k = 1; k <= count; ++k) {
    places.at(k).on(Event::press, {"place", [this, k] { puz51fun3(k); }});
    places.at(k).on(Event::over, {"place", [this, k] { glide(k); }});
  }
}

// Tweens are stopped before the rotation is set, so that a turn still running can't overwrite it.
void Turnstiles::stand(int place) {
  Numbered pictures;
  pictures.assign(count, nobody);
  pictures[size_t(place)] = here;
  places.deal(pictures);
  mole = place;
  for (int k = 1; k <= count; ++k) {
    thirds[size_t(k - 1)] = isBroken(k) ? broken.at(k) : 0;
    stage().clock.stopTweens(&turnstile(k));
    turnstile(k).gotoAndStop(isBroken(k) ? stump : whole);
    turnstile(k).rotation = (upright(k) ? 0 : 180) + third * thirds[size_t(k - 1)];
  }
}

void Turnstiles::puz51fun3(int place) {
  places.land();
  if (level.puzzle.solved()) return;
  level.sound.playsound("btn10");
  level.hints.GlowVisFalseFun();
  if (place == mole) return;
  if (!beside(place)) return stage().refuse(places.at(mole));
  if (bars(mole, place)) return stage().refuse(turnstile(mole));
  if (bars(place, mole)) return stage().refuse(turnstile(place));
  step(place);
}

// Far places are dropped silently here, but a barred neighbour is still refused.
void Turnstiles::glide(int place) {
  if (stage().touched() && beside(place)) puz51fun3(place);
}

bool Turnstiles::beside(int place) const { return std::ranges::count(arms[size_t(mole - 1)], place); }

// The broken arm points that way. How far a turnstile has turned on the screen doesn't matter.
bool Turnstiles::bars(int k, int way) const {
  // Turnstile 15 starts at 1 and bars 16; entered once it bars 14, entered twice 9. So he must
  // enter it twice to go on to 14.
  return isBroken(k) && arms[size_t(k - 1)][size_t(thirds[size_t(k - 1)] % 3)] == way;
}

void Turnstiles::step(int to) {
  level.sound.playsound("Swap5");
  const int from = std::exchange(mole, to);
  places.at(from).glow.reset();
  places.at(to).glow = glow;
  places.travel({{from, to}}, nobody, [this, to] {
    turn(to);
    puz51check();
  });
}

// The count isn't wrapped at 3, so the angle keeps growing: 15 goes from 120 to 240 to 360, not
// back to 0.
void Turnstiles::turn(int k) {
  ++thirds[size_t(k - 1)];
  level.sound.playsound("rotation");
  stage().clock.stopTweens(&turnstile(k));
  stage().tween(turnstile(k), {.rotation = (upright(k) ? 0 : 180) + third * thirds[size_t(k - 1)]}, time, Ease::out, level.visit);
}

void Turnstiles::puz51check() {
  if (mole == wayOut) level.puzzle.solve();
}

}  // namespace levels
