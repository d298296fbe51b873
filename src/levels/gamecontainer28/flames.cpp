/*
 * Leads a flame from candle to candle along a fixed graph of wicks until both lamps burn. Burning
 * candles, open windows and used-up wicks are all worked out from the set led, and show draws
 * them. Each touch either picks a burning candle or has lead run the picked flame on. A lit lamp
 * is kept only as its cover's frame, so it outlasts the clearing of led between two runs.
 */
#include "levels/gamecontainer28/flames.h"

#include <algorithm>

#include "framework/level.h"

namespace levels {

static constexpr const char* tap = "flame";
static constexpr int candles = 19, windows = 6, first = 19;
static constexpr double onItsWay = 250, lampShows = 600;
static constexpr stage::Glow white{0xffffffff, 20};
enum Light { dark = 1, alight = 2 };
enum WickFrame { whole = 1, burnt = 2, cold = 3 };   // cold: both its candles burn, no flame can run there any more
enum Cover { lifted = 1, down = 2, lit = 3 };

// An entry's place gives its clip, k1 for the first, so the order here must match the clips. Two
// wicks may share a window: 5 to 6 opens window 2, and 9 to 10 then shuts it again.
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
    // Gliding counts only where a wick leads from the picked flame; otherwise crossing a far
    // candle would drop the pick.
    candle(k).on(Event::over, {tap, [this, k] {
                                 if (stage().touched() && wickTo(k)) touch(k);
                               }});
  }
  level.puzzle.invite(true);
  show();
}

void Flames::beginAnew() {
  if ((burns(8) || burns(14)) && !level.puzzle.solved()) reset_fun2();
}

void Flames::touch(int k) {
  beginAnew();
  // A flame still gliding is in led but not yet drawn, so the covers are brought up to date before
  // their frames are tested.
  show();
  level.sound.playsound("btn7");
  if (burns(k)) return pick(k);
  const int lamp = lampOf(k);
  // A lamp already lit is refused too, so the next run has to end at the other one.
  if (lamp && cover(lamp).frame() != lifted) return stage().refuse(cover(lamp));
  if (const Wick* way = wickTo(k)) lead(*way, k);
  else pick(0);
}

const Flames::Wick* Flames::wickTo(int k) const {
  for (const Wick& wick : wicks)
    if (wick.across(picked) == k) return &wick;
  return nullptr;
}

void Flames::pick(int k) {
  if (picked) candle(picked).glow.reset();
  picked = k;
  if (picked) candle(picked).glow = white;
}

void Flames::lead(const Wick& wick, int to) {
  Clip &flame = clip("puz51.spark"), &from = candle(picked), &there = candle(to);
  flame.x = from.x, flame.y = from.y, flame.visible = true;
  stage().tween(flame, {.x = there.x, .y = there.y}, onItsWay, Ease::linear, level.visit, [this, &flame] {
    flame.visible = false;
    show();
  });
  level.sound.playsound("Swap5");
  if (!wick.windows.empty()) level.sound.playsound("rotation");
  level.puzzle.invite(false);
  led.insert(&wick);

  const int lamp = lampOf(to);
  if (!lamp) return pick(to);
  pick(0);
  cover(lamp).gotoAndStop(lit);
  if (lampBurns(1) && lampBurns(2)) return level.puzzle.solve();
  // Longer than the glide, 600 against 250, so the flame arrives before the board is cleared.
  after(lampShows, [this] { beginAnew(); });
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
  // This leaves out only 9 to 10, which runs under windows 2 and 5; each window is then passed
  // once and stands open.
  for (const Wick& wick : wicks)
    if (wick.windows.size() < 2) led.insert(&wick);
  for (int lamp : {1, 2}) cover(lamp).gotoAndStop(lit);
  pick(0);
  show();
}

}  // namespace levels
