#include "framework/puzzles/tile_swap.h"

#include <algorithm>
#include <utility>

#include "framework/level.h"

namespace framework {

static constexpr const char* pickUp = "pick";
static constexpr double refused = 100;  // two tiles that can't change places stay marked this long

TileSwap::TileSwap(Level& level, TilesSheet tiles) : Unit(level), tiles(std::move(tiles)) {
  if (!this->tiles.solved) level.puzzle.putRight = [this] { putRight(); };
}

void TileSwap::layOut(bool alive) {
  picked = 0;
  for (int k = 1; k <= int(tiles.start.size()); ++k) {
    tile(k).gotoAndStop(tiles.start[size_t(k)]);
    tile(k).glow.reset();
    if (alive) tile(k).on(Event::press, {pickUp, [this, k] { pick(k); }});
  }
}

void TileSwap::putRight() {
  letGo();
  for (int k = 1; k <= int(tiles.goal.size()); ++k) tile(k).gotoAndStop(tiles.goal[size_t(k)]);
}

void TileSwap::letGo() {
  if (picked) tile(std::exchange(picked, 0)).glow.reset();
}

bool TileSwap::right(int k) const { return tile(k).frame() == tiles.goal[size_t(k)]; }

bool TileSwap::near(int one, int other) const {
  if (tiles.neighbours.empty()) return true;
  auto pair = std::minmax(one, other);
  return std::any_of(tiles.neighbours.begin(), tiles.neighbours.end(),
                     [&](auto n) { return std::minmax(n.first, n.second) == pair; });
}

void TileSwap::pick(int k) {
  if (tiles.fixed && tiles.fixed(k)) return;
  level.sound.playsound(tiles.pick);
  if (k == picked) return letGo();
  Clip& touched = tile(k);
  if (touched.parent) touched.parent->toFront(touched);
  touched.glow = tiles.glow;
  if (picked) fly(std::exchange(picked, 0), k);
  else picked = k;
}

void TileSwap::fly(int one, int other) {
  const int held = level.input.hold();
  Clip &a = tile(one), &b = tile(other);
  if (!near(one, other)) {
    after(refused, [this, &a, &b, held] {
      a.glow.reset(), b.glow.reset();
      level.input.release(held);
    });
    return;
  }
  const stage::Point from{a.x, a.y}, to{b.x, b.y};
  after(tiles.pause, [this, &a, &b, from, to] {
    level.sound.playsound(tiles.swap);
    stage().tween(a, {.x = to.x, .y = to.y}, tiles.flight, Ease::backOut, level.visit);
    stage().tween(b, {.x = from.x, .y = from.y}, tiles.flight, Ease::backOut, level.visit);
  });
  after(tiles.pause + tiles.flight + tiles.rest, [this, &a, &b, from, to, held] {
    stage().clock.stopTweens(&a), stage().clock.stopTweens(&b);
    a.x = from.x, a.y = from.y, b.x = to.x, b.y = to.y;
    exchange(a, b);
    level.input.release(held);
  });
}

// Each place keeps its tile: only the pictures have moved.
void TileSwap::exchange(Clip& a, Clip& b) {
  const int shown = a.frame();
  a.gotoAndStop(b.frame());
  b.gotoAndStop(shown);
  a.glow.reset(), b.glow.reset();
  if (tiles.swapped) tiles.swapped();
  test();
}

void TileSwap::test() {
  const int count = int(tiles.goal.size());
  for (int k = 1; k <= count; ++k)
    if (!right(k)) return;
  for (int k = 1; k <= count; ++k) tile(k).off(Event::press, pickUp);
  if (tiles.solved) tiles.solved();
  else level.puzzle.solve();
}

}  // namespace framework
