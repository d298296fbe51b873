/*
 * Bales slide along their own length on a board of seven by five, led by a finger or by arrows,
 * until a ball's column is clear and it can roll to its window. Squares in bales decide what is
 * possible; the clips merely follow them. Finger and arrows share the picked bale and both move it
 * through push, one square at a time.
 */
#include "levels/gamecontainer41/ball_run.h"

#include <algorithm>
#include <cmath>
#include <tuple>
#include <utility>

#include "framework/level.h"
#include "framework/puzzles/pressed.h"

namespace levels {

static constexpr int columns = 7, rows = 5, balls = 3;
static constexpr double square = 50, slides = 120;
static constexpr const char* touch = "loft";

const std::vector<BallRun::Bale> BallRun::start = {
    {6, 1, false}, {1, 2, false}, {5, 3, false}, {3, 4, false}, {1, 5, false}, {4, 5, false},
    {1, 3, true},  {3, 1, true},  {5, 1, true},  {7, 2, true},  {7, 4, true}};

BallRun::BallRun(Level& level) : Unit(level) {
  level.puzzle.layOut = [this] { fun11(); };
  level.puzzle.putRight = [this] {
    for (int n = 1; n <= balls; ++n) ball(n).rewindTo(ball(n).frameOf("a1")), window(n).gotoAndStop(2);
  };
}

void BallRun::fun11() {
  if (picked) bale(picked).glow.reset();
  bales = start, picked = 0;
  for (int k = 1; k <= int(bales.size()); ++k) {
    Clip& straw = bale(k);
    // Homes are read on the first layout only, before the clip is placed, since later the bales
    // may lie elsewhere.
    if (homes.size() < bales.size()) homes.push_back({straw.x, straw.y});
    straw.x = homes[size_t(k) - 1].x, straw.y = homes[size_t(k) - 1].y;
    straw.on(Event::press, {touch, [this, k] { clickFun2(k); }});
    straw.on(Event::pull, {touch, [this](Touch& touch) { pull(touch.pulled); }});
  }
  for (int n = 1; n <= balls; ++n) {
    ball(n).gotoAndStop(1), window(n).gotoAndStop(1);
    ball(n).onLabel("a1", [this, n] { chkfun(n); });
    ball(n).on(Event::press, {touch, [this, n] { ballfun(n); }});
  }
  for (auto [name, upright, ahead] : {std::tuple{"d1", false, -1}, {"d2", false, 1}, {"u11", true, -1}, {"u12", true, 1}}) {
    Clip& arrow = clip(std::string("puz11.") + name);
    arrow.gotoAndStop(1);                   // two are named like the signs that tell an answer
    arrow.on(Event::press, {touch, [this, &arrow, upright = upright, ahead = ahead] { movefun(arrow, upright, ahead); }});
  }
}

int BallRun::baleOn(int column, int row) const {
  for (int k = 1; k <= int(bales.size()); ++k) {
    const auto [left, top, upright] = bales[size_t(k) - 1];
    const int right = upright ? left : left + 1, bottom = upright ? top + 1 : top;
    if (column >= left && column <= right && row >= top && row <= bottom) return k;
  }
  return 0;
}

// ---------------------------------------------------------------- bales

void BallRun::clickFun2(int k) {
  level.sound.playsound("btn3");
  if (picked) bale(picked).glow.reset();
  picked = k;
  bale(k).glow = stage::Glow{0x0ff3ffff, 6};
  taken = bales[size_t(k) - 1].at();
  // A step still waiting would measure the old pull from the new bale's square.
  stage().clock.cancel(std::exchange(next, 0));
  stuck = false;
}

void BallRun::pull(stage::Point by) {
  pulled = by;
  if (!next) follow();
}

void BallRun::follow() {
  next = 0;
  if (!picked) return;
  Bale& led = bales[size_t(picked) - 1];
  // The pull counts from the square where the bale was taken. Bale 4, taken at column 3 and pulled
  // 120 to the right, is due two squares on: it goes to 4, then after the slide to 5, and rests.
  const int squares = int(std::lround((led.upright ? pulled.y : pulled.x) / square));
  const int ahead = std::clamp(taken + squares - led.at(), -1, 1);
  const bool moves = ahead && push(ahead);
  if (ahead && !moves && !stuck) stage().refuse(bale(picked));
  // Remembered so that a blocked bale shakes once, not at each further pull.
  stuck = ahead && !moves;
  if (moves) next = after(slides, [this] { follow(); });
}

bool BallRun::checkfun1(Bale pushed, int ahead) const {
  // A bale at 3 covers 3 and 4, so it enters 5 going on and 2 going back. Neither is its own, so
  // baleOn can't find the bale itself.
  pushed.at() += ahead > 0 ? 2 : -1;        // the square that it will cover, too
  const auto [column, row, upright] = pushed;
  return column >= 1 && column <= columns && row >= 1 && row <= rows && !baleOn(column, row);
}

void BallRun::movefun(Clip& arrow, bool upright, int ahead) {
  level.sound.playsound("btn1");
  showPressed(level, arrow);
  if (!picked) return;
  stage().clock.cancel(std::exchange(next, 0));  // the finger has let go of it
  if (upright != bales[size_t(picked) - 1].upright || !push(ahead)) stage().refuse(bale(picked));
}

bool BallRun::push(int ahead) {
  const size_t k = size_t(picked) - 1;
  Bale& pushed = bales[k];
  if (!checkfun1(pushed, ahead)) return false;
  pushed.at() += ahead;
  // Reckoned from home rather than from where the clip is, which may still be sliding.
  const double x = homes[k].x + (pushed.column - start[k].column) * square, y = homes[k].y + (pushed.row - start[k].row) * square;
  stage().tween(bale(picked), {.x = x, .y = y}, slides, Ease::out, level.visit);
  return true;
}

// ---------------------------------------------------------------- balls

void BallRun::ballfun(int n) {
  if (ball(n).frame() > 1) return;
  level.sound.playsound("btn2");
  // Ball 1 runs down column 2, ball 2 down 4, ball 3 down 6. The topmost bale in the way shakes;
  // at the start that is bale 2 for the first ball.
  for (int row = 1; row <= rows; ++row)
    if (const int inTheWay = baleOn(2 * n, row)) return stage().refuse(bale(inTheWay));
  held = level.input.hold();
  ball(n).gotoAndPlay(2);
}

void BallRun::chkfun(int n) {
  ball(n).stop();
  // Opened before the count, so that the last ball finds its own window done. Bales moved
  // afterwards don't undo a window.
  window(n).gotoAndStop(2);
  level.input.release(held);
  for (int other = 1; other <= balls; ++other)
    if (window(other).frame() < 2) return;
  level.puzzle.solve();
}

}  // namespace levels
