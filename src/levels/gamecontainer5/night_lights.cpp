/*
 * A touch darkens the window's floor and, after a short delay, lights the window itself. If it is
 * right, check_puz3 counts the floors and opens the lock at four. If not, arm darkens the house
 * again.
 */
#include "levels/gamecontainer5/night_lights.h"

#include "framework/level.h"

namespace levels {

static constexpr int floors = 4, windows = 16;
static constexpr double switching = 50, wrongShows = 300;
static constexpr const char* touch = "funz621";

void NightLights::arm(bool alive) {
  solved = false;
  for (int r = 1; r <= floors; ++r) lamp(r).gotoAndStop(1);
  for (int k = 1; k <= windows; ++k) {
    window(k).gotoAndStop(1);
    if (alive) window(k).on(Event::tapOrPull, {touch, [this, k] { funz621(k); }});
  }
}

void NightLights::keepAnswer() {
  for (int r = 1; r <= floors; ++r) window(answer[size_t(r)]).gotoAndStop(2), lamp(r).gotoAndStop(2);
}

void NightLights::funz621(int k) {
  level.sound.playsound("btn9");
  level.hints.GlowVisFalseFun();
  // Window 6 is on floor (6 + 3) / 4 = 2, so 5 to 8 go dark.
  for (int other = 1; other <= windows; ++other)
    if (floorOf(other) == floorOf(k)) window(other).gotoAndStop(1);
  const int held = level.input.hold();
  after(switching, [this, k, held] {
    window(k).gotoAndStop(2);
    level.input.release(held);
    if (right(k)) return check_puz3();
    after(wrongShows, [this] {
      if (solved) return;  // the last right light was quicker
      level.sound.playsound("wrongString1");
      arm(true);
    });
  });
}

void NightLights::check_puz3() {
  int done = 0;
  for (int r = 1; r <= floors; ++r) {
    Clip& light = window(answer[size_t(r)]);
    const bool on = light.frame() == 2;
    lamp(r).gotoAndStop(on ? 2 : 1);
    // It takes no more touches, yet a neighbour can still darken it; arm then gives it its touch
    // back.
    if (on) light.off(Event::tapOrPull, touch), ++done;
  }
  if (done < floors) return;
  solved = true;
  host().extrasdSoundFun();
  open();
}

}  // namespace levels
