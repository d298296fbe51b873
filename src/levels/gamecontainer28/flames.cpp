#include "levels/gamecontainer28/flames.h"

#include <algorithm>

#include "framework/level.h"

namespace levels {

static constexpr const char* tap = "flame";
static constexpr int candles = 19, windows = 6, first = 19;
static constexpr double onItsWay = 250;
static constexpr stage::Glow white{0xffffffff, 20};
enum Light { dark = 1, alight = 2 };
enum WickFrame { whole = 1, burnt = 2, cold = 3 };   // cold: both its candles burn, no flame can run there any more
enum Cover { lifted = 1, down = 2, lit = 3 };

const std::vector<Flames::Wick> Flames::wicks = {
    {1, 2, {1}}, {5, 6, {2}}, {6, 7, {3}}, {11, 12, {4}}, {12, 13, {5}}, {17, 18, {6}}, {9, 10, {2, 5}}, {1, 5},
    {2, 6},      {4, 8},      {4, 5},      {3, 4},        {3, 19},       {5, 9},        {6, 10},         {7, 16},
    {3, 11},     {9, 12},     {10, 13},    {15, 16},      {13, 15},      {14, 15},      {12, 17},        {13, 18}};

static int lampOf(int candle) { return candle == 8 ? 1 : candle == 14 ? 2 : 0; }

Flames::Flames(Level& level) : Unit(level) {
  level.puzzle.layOut = [this] { reset_fun2(); };
  level.puzzle.putRight = [this] { putRight(); };
}

bool Flames::lampBurns(int lamp) const { return cover(lamp).frame() == lit; }

bool Flames::burns(int k) const {
  return k == first || std::any_of(led.begin(), led.end(), [k](const Wick* wick) { return wick->across(k); });
}

void Flames::reset_fun2() {
  led.clear();
  pick(0);
  for (int k = 1; k <= candles; ++k) {
    candle(k).on(Event::press, {tap, [this, k] { touch(k); }});
    candle(k).on(Event::over, {tap, [this, k] { glideOver(k); }});
  }
  clip("puz51.stand").on(Event::press, {tap, [this] { showHow(picked); }});
  level.puzzle.invite(true);
  show();
}

// ---------------------------------------------------------------- the finger

void Flames::touch(int k) {
  show();
  level.sound.playsound("btn7");
  if (burns(k)) return pick(k);
  const int lamp = lampOf(k);
  if (lamp && cover(lamp).frame() != lifted) return stage().refuse(cover(lamp));
  if (const Wick* way = wickTo(k)) lead(*way, k);
  else showHow(k);
}

const Flames::Wick* Flames::wickTo(int k) const {
  std::vector<const Wick*> ways;
  for (const Wick& wick : wicks) {
    const int from = wick.across(k);
    if (from && from == picked) return &wick;
    if (burns(from)) ways.push_back(&wick);
  }
  const auto turnsTheSame = [&ways](const Wick* way) { return way->windows == ways.front()->windows; };
  const bool alike = std::all_of(ways.begin(), ways.end(), turnsTheSame);
  return !ways.empty() && alike ? ways.front() : nullptr;
}

void Flames::glideOver(int k) {
  if (!stage().touched() || !picked) return;
  if (std::any_of(wicks.begin(), wicks.end(), [this, k](const Wick& wick) { return wick.across(k) == picked; })) touch(k);
}

void Flames::pick(int k) {
  if (picked) candle(picked).glow.reset();
  picked = k;
  if (picked) candle(picked).glow = white;
}

void Flames::showHow(int beside) {
  const Wick* way = nullptr;
  for (const Wick& wick : wicks) {
    const bool free = burns(wick.one) != burns(wick.other) && !lampOf(wick.one) && !lampOf(wick.other);
    if (free && (!way || wick.across(beside))) way = &wick;
  }
  if (!way) return pick(0);
  pick(burns(way->one) ? way->one : way->other);
  fly(picked, way->across(picked));
}

// ---------------------------------------------------------------- the flames

void Flames::fly(int from, int to) {
  Clip &flame = clip("puz51.spark"), &start = candle(from), &there = candle(to);
  flame.x = start.x, flame.y = start.y, flame.visible = true;
  stage().tween(flame, {.x = there.x, .y = there.y}, onItsWay, Ease::linear, level.visit, [&flame] { flame.visible = false; });
}

void Flames::lead(const Wick& wick, int to) {
  level.sound.playsound("Swap5");
  fly(wick.across(to), to);
  level.puzzle.invite(false);
  led.insert(&wick);
  if (!wick.windows.empty()) level.sound.playsound("rotation");
  hole_check();
  after(onItsWay, [this] { show(); });

  const int lamp = lampOf(to);
  if (!lamp) return pick(to);
  pick(0);
  cover(lamp).gotoAndStop(lit);
  if (lampBurns(1) && lampBurns(2)) level.puzzle.solve();
}

bool Flames::isOpen(int window) const {
  return std::count_if(led.begin(), led.end(), [window](const Wick* wick) { return wick->windows.contains(window); }) % 2;
}

void Flames::show() {
  for (int k = 1; k <= candles; ++k) candle(k).gotoAndStop(burns(k) ? alight : dark);
  for (int k = 1; k <= windows; ++k) part("w", k).gotoAndStop(isOpen(k) ? alight : dark);
  for (size_t k = 0; k < wicks.size(); ++k) {
    const bool spent = burns(wicks[k].one) && burns(wicks[k].other);
    part("k", int(k) + 1).gotoAndStop(led.contains(&wicks[k]) ? burnt : spent ? cold : whole);
  }
  hole_check();
}

void Flames::hole_check() {
  bool allOpen = true;
  for (int k = 1; k <= windows; ++k) allOpen &= isOpen(k);
  for (int lamp : {1, 2})
    if (!lampBurns(lamp)) cover(lamp).gotoAndStop(allOpen ? lifted : down);
}

void Flames::putRight() {
  pick(0);
  for (int k = 1; k <= candles; ++k) candle(k).gotoAndStop(alight);
  for (int k = 1; k <= windows; ++k) part("w", k).gotoAndStop(alight);
  for (int k = 1; k <= int(wicks.size()); ++k) part("k", k).gotoAndStop(burnt);
  for (int lamp : {1, 2}) cover(lamp).gotoAndStop(lit);
}

}  // namespace levels
