/*
 * A pressed key starts a clock through z1nav, and each tick moves both ducks by the same small
 * steps in z1_enterfrm. After a step, check_fun looks for drains first, then the kerbs push back
 * whoever ran into them. Once both ducks are hidden in their drains, the puzzle is solved.
 */
#include "levels/gamecontainer6/twin_maze.h"

#include <utility>

#include "framework/level.h"

namespace levels {

static constexpr double stepLength = 2, tick = 1000.0 / 60;
static constexpr int stepsInTick = 3, keys = 4, kerbs = 67;
static constexpr stage::Glow touched{0xff0000ff, 6};

TwinMaze::TwinMaze(Level& level, Value<int>& firstHome, Value<int>& secondHome)
    : Unit(level), balls{{1, {130.25, 419.25}, firstHome}, {2, {711.85, 418.8}, secondHome}} {
  level.puzzle.layOut = [this] { layOut(); };
}

Clip& TwinMaze::part(const char* prefix, int number) const {
  return clip(sheet().puzzle.clip + "." + prefix + std::to_string(number));
}

void TwinMaze::layOut() {
  halt();
  walls.clear();
  for (int k = 1; k <= kerbs; ++k) walls.push_back(part("h", k).bounds());
  for (const Ball& b : balls) {
    ball(b).x = b.start.x, ball(b).y = b.start.y;
    // Frames count like way: 2 looks right, 4 left.
    ball(b).gotoAndStop(b.number == 1 ? 2 : 4);  // they look at each other
    ball(b).visible = true;
    ball(b).glow.reset();
    ball(b).on(Event::press, {this, &TwinMaze::but_val});
    part("k", b.number).gotoAndStop(1);
  }
  for (int k = 1; k <= keys; ++k) {
    part("n", k).on(Event::press, {"z1nav", [this, k] { z1nav(k); }});
    // The thumb may slide from one key to the next.
    part("n", k).on(Event::over, {"z1nav", [this, k] {
                                    if (motion) z1nav(k);
                                  }});
  }
}

// A touched duck shows that the two belong together.
void TwinMaze::but_val() {
  level.sound.playsound("btn2");
  for (const Ball& b : balls) ball(b).glow = touched;
}

void TwinMaze::z1nav(int direction) {
  if (motion && direction == way) return;
  halt();
  level.sound.playsound("btn2");
  way = direction;
  part("n", way).gotoAndStop(2);
  for (const Ball& b : balls) ball(b).gotoAndStop(way);  // they look where they swim
  motion = stage().clock.every(tick, level.visit, [this] {
    for (int n = 0; n < stepsInTick && motion; ++n) z1_enterfrm();
  });
}

void TwinMaze::halt() {
  // Zeroing motion also ends the loop of steps when halt is called from within it.
  stage().clock.cancel(std::exchange(motion, 0));
  for (int k = 1; k <= keys; ++k) part("n", k).gotoAndStop(1);
}

void TwinMaze::step(const Ball& b, double units) const {
  // Negative units undo a step: for way 1 and -2, y grows by 2 again.
  if (way == 1 || way == 3) ball(b).y += way == 3 ? units : -units;
  else ball(b).x += way == 2 ? units : -units;
}

void TwinMaze::z1_enterfrm() {
  // The end of the touch is noticed here, as no key listens for it.
  if (!stage().touched() || level.puzzle.solved()) return halt();
  for (const Ball& b : balls) step(b, stepLength);
  check_fun();
  // A duck is measured anew at each kerb, so one that hits two at once steps back only once.
  for (const stage::Box& wall : walls)
    for (const Ball& b : balls)
      if (ball(b).bounds().overlaps(wall)) step(b, -stepLength);
}

void TwinMaze::check_fun() {
  for (const Ball& b : balls) {
    Clip& drain = part("k", b.number);
    if (!ball(b).visible || !ball(b).bounds().overlaps(drain.bounds())) continue;
    if (b.home < 1) {
      b.home = 1;
      level.sound.playsound("arrowsnd");
    }
    ball(b).visible = false;
    drain.gotoAndStop(2);
  }
  // Being hidden counts here, not home, which keeps its 1 when the basin is laid out again.
  if (ball(balls[0]).visible || ball(balls[1]).visible) return;
  halt();
  level.puzzle.solve();
}

}  // namespace levels
