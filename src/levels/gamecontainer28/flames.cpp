#include "levels/gamecontainer28/flames.h"

#include "framework/level.h"

namespace levels {

static constexpr const char* tap = "flame";
static constexpr int candles = 19, windows = 6, first = 19;
static constexpr int lamps[] = {8, 14};
static constexpr double onItsWay = 250, lampShows = 600;
static constexpr stage::Glow white{0xffffffff, 20};
enum Cover { lifted = 1, down = 2, lit = 3 };

const std::vector<Flames::Wick> Flames::wicks = {
    {1, 2, {1}}, {5, 6, {2}}, {6, 7, {3}}, {11, 12, {4}}, {12, 13, {5}}, {17, 18, {6}}, {9, 10, {2, 5}}, {1, 5},
    {2, 6},      {4, 8},      {4, 5},      {3, 4},        {3, 19},       {5, 9},        {6, 10},         {7, 16},
    {3, 11},     {9, 12},     {10, 13},    {15, 16},      {13, 15},      {14, 15},      {12, 17},        {13, 18}};

static int lampOf(int candle) { return candle == lamps[0] ? 1 : candle == lamps[1] ? 2 : 0; }

Flames::Flames(Level& level) : Unit(level) {
  level.puzzle.putRight = [this] { putRight(); };
}

bool Flames::lampBurns(int lamp) const { return cover(lamp).frame() == lit; }

void Flames::reset_fun2() {
  burning = {first};
  open.clear();
  pick(0);
  for (int k = 1; k <= candles; ++k) candle(k).on(Event::press, {tap, [this, k] { touch(k); }});
  show();
}

void Flames::touch(int k) {
  level.sound.playsound("btn7");
  if (burning.contains(k)) return pick(k);
  const int lamp = lampOf(k);
  for (const Wick& wick : wicks) {
    if (std::minmax(wick.one, wick.other) != std::minmax(picked, k)) continue;
    if (!lamp || cover(lamp).frame() == lifted) return lead(wick, k);
    return stage().refuse(cover(lamp));
  }
  pick(0);
}

void Flames::pick(int k) {
  if (picked) candle(picked).glow.reset();
  picked = k;
  if (picked) candle(picked).glow = white;
}

void Flames::lead(const Wick& wick, int to) {
  Clip &flame = clip("puz51.spark"), &from = candle(picked), &there = candle(to);
  level.sound.playsound("Swap5");
  flame.x = from.x, flame.y = from.y, flame.visible = true;
  stage().tween(flame, {.x = there.x, .y = there.y}, onItsWay, Ease::linear, level.visit, [&flame] { flame.visible = false; });

  burning.insert(to);
  for (int window : wick.windows)
    if (!open.erase(window)) open.insert(window);
  if (!wick.windows.empty()) level.sound.playsound("rotation");
  hole_check();
  after(onItsWay, [this] { show(); });

  const int lamp = lampOf(to);
  if (!lamp) return pick(to);
  pick(0);
  cover(lamp).gotoAndStop(lit);
  if (lampBurns(1) && lampBurns(2)) return level.puzzle.solve();
  const int held = level.input.hold();
  after(lampShows, [this, held] {
    level.input.release(held);
    reset_fun2();
  });
}

void Flames::show() {
  for (int k = 1; k <= candles; ++k) candle(k).gotoAndStop(burning.contains(k) ? 2 : 1);
  for (int k = 1; k <= windows; ++k) part("w", k).gotoAndStop(open.contains(k) ? 2 : 1);
  hole_check();
}

void Flames::hole_check() {
  for (int lamp : {1, 2})
    if (!lampBurns(lamp)) cover(lamp).gotoAndStop(int(open.size()) == windows ? lifted : down);
}

void Flames::putRight() {
  for (int k = 1; k <= candles; ++k) burning.insert(k);
  for (int k = 1; k <= windows; ++k) open.insert(k);
  for (int lamp : {1, 2}) cover(lamp).gotoAndStop(lit);
  show();
}

}  // namespace levels
