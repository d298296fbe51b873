#include "levels/gamecontainer41/ball_run.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <utility>

#include "framework/level.h"
#include "framework/puzzles/pressed.h"

namespace levels {

static constexpr int columns = 7, rows = 5, balls = 3;
static constexpr double square = 50, slides = 120;
static constexpr const char* touch = "loft";

const std::vector<BallRun::Bale> BallRun::start = {
    {{6, 1}, 2, false}, {{1, 2}, 2, false}, {{5, 3}, 2, false}, {{3, 4}, 2, false}, {{1, 5}, 2, false}, {{4, 5}, 2, false},
    {{1, 3}, 2, true},  {{3, 1}, 2, true},  {{5, 1}, 2, true},  {{7, 2}, 2, true},  {{7, 4}, 2, true}};

bool BallRun::Bale::covers(Square s) const {
  const int along = upright ? s.row - corner.row : s.column - corner.column;
  return (upright ? s.column == corner.column : s.row == corner.row) && along >= 0 && along < length;
}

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
    if (homes.size() < bales.size()) homes.push_back({straw.x, straw.y});
    stage().clock.stopTweens(&straw);
    straw.x = homes[size_t(k) - 1].x, straw.y = homes[size_t(k) - 1].y;
    straw.on(Event::press, {touch, [this, k] { clickFun2(k); }});
    straw.on(Event::pull, {touch, [this](Touch& touch) { pull(touch.pulled); }});
  }
  for (int n = 1; n <= balls; ++n) {
    ball(n).gotoAndStop(1), window(n).gotoAndStop(1);
    ball(n).onLabel("a1", [this, n] { chkfun(n); });
    ball(n).on(Event::press, {touch, [this, n] { ballfun(n); }});
  }
  static const std::map<std::string, Square> arrows = {{"d1", {-1, 0}}, {"d2", {1, 0}}, {"u11", {0, -1}}, {"u12", {0, 1}}};
  for (const auto& [arrow, step] : arrows) {
    clip("puz11." + arrow).gotoAndStop(1);  // two are named like the signs that tell an answer
    clip("puz11." + arrow).on(Event::press, {touch, [this, arrow = arrow, step = step] { movefun(arrow, step); }});
  }
}

int BallRun::baleOn(Square s) const {
  for (int k = 1; k <= int(bales.size()); ++k)
    if (bales[size_t(k) - 1].covers(s)) return k;
  return 0;
}

// ---------------------------------------------------------------- bales

void BallRun::clickFun2(int k) {
  if (level.puzzle.solved()) return;
  level.sound.playsound("btn3");
  if (picked) bale(picked).glow.reset();
  picked = k;
  bale(k).glow = stage::Glow{0x0ff3ffff, 6};
  taken = aim = placeOf(k);
  stage().clock.cancel(std::exchange(next, 0));
  stuck = false;
}

void BallRun::pull(stage::Point by) {
  aim = {taken.x + by.x, taken.y + by.y};
  if (!next) follow();
}

void BallRun::follow() {
  next = 0;
  if (!picked) return;
  const bool upright = bales[size_t(picked) - 1].upright;
  const stage::Point from = placeOf(picked);
  const int squares = int(std::lround((upright ? aim.y - from.y : aim.x - from.x) / square));
  const int ahead = std::clamp(squares, -1, 1);
  const bool moves = ahead && push(upright ? Square{0, ahead} : Square{ahead, 0});
  if (ahead && !moves && !stuck) stage().refuse(bale(picked));
  stuck = ahead && !moves;
  if (moves) next = after(slides, [this] { follow(); });
}

stage::Point BallRun::placeOf(int k) const {
  const Square now = bales[size_t(k) - 1].corner, first = start[size_t(k) - 1].corner;
  const stage::Point home = homes[size_t(k) - 1];
  return {home.x + (now.column - first.column) * square, home.y + (now.row - first.row) * square};
}

bool BallRun::checkfun1(int k, Square step) const {
  const Bale& pushed = bales[size_t(k) - 1];
  if (pushed.upright != (step.row != 0)) return false;
  const int ahead = step.column + step.row > 0 ? pushed.length : -1;
  Square next = pushed.corner;
  (pushed.upright ? next.row : next.column) += ahead;
  return next.column >= 1 && next.column <= columns && next.row >= 1 && next.row <= rows && !baleOn(next);
}

void BallRun::movefun(const std::string& arrow, Square step) {
  if (level.puzzle.solved()) return;
  level.sound.playsound("btn1");
  showPressed(level, clip("puz11." + arrow));
  if (!picked) return;
  stage().clock.cancel(std::exchange(next, 0));  // the finger has let go of it
  if (!push(step)) stage().refuse(bale(picked));
}

bool BallRun::push(Square step) {
  if (!checkfun1(picked, step)) return false;
  Square& corner = bales[size_t(picked) - 1].corner;
  corner = {corner.column + step.column, corner.row + step.row};
  const stage::Point to = placeOf(picked);
  stage().tween(bale(picked), {.x = to.x, .y = to.y}, slides, Ease::out, level.visit);
  return true;
}

// ---------------------------------------------------------------- balls

void BallRun::ballfun(int n) {
  if (level.puzzle.solved() || ball(n).frame() > 1) return;
  level.sound.playsound("btn2");
  for (int row = 1; row <= rows; ++row)
    if (const int inTheWay = baleOn({2 * n, row})) return stage().refuse(bale(inTheWay));
  held = level.input.hold();
  ball(n).gotoAndPlay(2);
}

void BallRun::chkfun(int n) {
  ball(n).stop();
  window(n).gotoAndStop(2);
  level.input.release(held);
  for (int other = 1; other <= balls; ++other)
    if (window(other).frame() < 2) return;
  level.puzzle.solve();
}

}  // namespace levels
