/*
 * Hangs five sizes on a bar and lets the player swap them until their pulls cancel out. The first
 * touch is kept in `picked`, and a touch on another place makes the two travel; the callback then
 * tilts the bar and solves the puzzle once pull() is 0. The skip goes through hang() as the start
 * does, but with an order that is already level.
 */
#include "levels/gamecontainer8/airlift.h"

#include <utility>

#include "framework/level.h"

namespace levels {

static constexpr int count = 5, middle = 3;
static constexpr double swaps = 250, tilts = 300, degrees = -1.5, slides = -18, rises = 2.5;  // by pull
static const Numbered bySize = {1, 2, 3, 4, 5}, balanced = {4, 3, 2, 1, 5};

Airlift::Airlift(Level& level) : Unit(level), johns(level, "puz11.bar", "j", swaps) {
  level.puzzle.layOut = [this] { layOut(); };
  level.puzzle.putRight = [this] { hang(balanced); };
}

void Airlift::layOut() {
  hang(bySize);
  for (int place = 1; place <= count; ++place) johns.at(place).on(Event::press, {"johns", [this, place] { touch(place); }});
}

void Airlift::hang(const Numbered& sizes) {
  picked = 0;
  johns.deal(sizes);
  tilt(0);
}

void Airlift::touch(int place) {
  johns.land();
  if (level.puzzle.solved()) return;
  // Clears the pick on every way through; only a first touch sets it again below.
  const int other = std::exchange(picked, 0);
  level.sound.playsound(other && other != place ? "Swap2" : "btn4");
  if (other) johns.at(other).glow.reset();
  if (other == place) return;
  if (!other) {
    picked = place;
    johns.at(place).glow = stage::Glow{0xffffffff, 20};
    return;
  }
  johns.travel({{other, place}, {place, other}}, johns.on(place), [this] {
    tilt(tilts);
    if (pull() == 0) level.puzzle.solve();
  });
}

// Size times distance from the middle: 1 2 3 4 5 gives -2 - 2 + 0 + 4 + 10 = 10, and 4 3 2 1 5
// gives -8 - 3 + 0 + 1 + 10 = 0.
int Airlift::pull() const {
  int sum = 0;
  for (int place = 1; place <= count; ++place) sum += johns.on(place) * (place - middle);
  return sum;
}

void Airlift::tilt(double ms) const {
  stage().tween(clip("puz11.bar"), {.rotation = degrees * pull()}, ms, Ease::out, level.visit);
  stage().tween(clip("puz11.bar.mouse"), {.x = slides * pull()}, ms, Ease::out, level.visit);
  stage().tween(clip("puz11.bar.bubble"), {.x = rises * pull()}, ms, Ease::out, level.visit);
}

}  // namespace levels
