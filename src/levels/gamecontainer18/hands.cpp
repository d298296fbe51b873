/*
 * Runs a clock puzzle in which each press sends one hand to a fixed hour and moves the other back
 * by one. The hours kept in the two hands are what counts; the clips only follow them, so the
 * puzzle is solved while they still turn.
 */
#include "levels/gamecontainer18/hands.h"

#include <cmath>

#include "framework/level.h"

namespace levels {

static constexpr int hours = 12, numbers = 6;             // numbers for each hand
static constexpr int longStart = 0, shortStart = 6;       // six o'clock
static constexpr int longHome = 7, shortHome = 3;
static constexpr double degrees = 360 / hours, turning = 250;

Hands::Hands(Level& level) : Unit(level) {
  level.puzzle.layOut = [this] { layOut(); };
  level.puzzle.putRight = [this] { put(longHand, longHome), put(shortHand, shortHome); };
}

void Hands::layOut() {
  put(longHand, longStart), put(shortHand, shortStart);
  for (int k = 1; k <= numbers; ++k) {
    clip(longHand.buttons + std::to_string(k)).on(Event::press, {"afun", [this, k] { afun(k); }});
    clip(shortHand.buttons + std::to_string(k)).on(Event::press, {"bfun", [this, k] { bfun(k); }});
  }
}

void Hands::put(Hand& hand, int hour) const {
  stage().clock.stopTweens(&clip(hand.clip));
  clip(hand.clip).rotation = hour * degrees;
  hand.hour = hour;
  light(hand, 0);
}

void Hands::afun(int k) { call(longHand, k, (hours + 1 - k) % hours, shortHand); }
void Hands::bfun(int k) { call(shortHand, k, k, longHand); }

// From the start, b4 puts the short hand on 4 and the long one on 11; a6 then puts the long one on
// 7 and slips the short one to 3, which solves it.
void Hands::call(Hand& called, int k, int hour, Hand& other) {
  if (level.puzzle.solved()) return;
  level.sound.playsound("btn6");
  called.hour = hour;
  other.hour = (other.hour + hours - 1) % hours;
  light(called, k);
  turn(called), turn(other);
  finalfun();
}

// One sees where a hand was sent, and that it has slipped since.
void Hands::light(Hand& hand, int k) const {
  // Out first, then lit: a number pressed twice running stays lit.
  if (hand.lit) clip(hand.buttons + std::to_string(hand.lit)).gotoAndStop(1);
  hand.lit = k;
  if (k) clip(hand.buttons + std::to_string(k)).gotoAndStop(2);
}

// The shorter way round, from wherever it is.
void Hands::turn(const Hand& hand) const {
  Clip& shown = clip(hand.clip);
  // The rotation may leave 0 to 360: from 0 to hour 11 the way is 330, taken as -30.
  const double way = std::remainder(hand.hour * degrees - shown.rotation, 360);
  stage().tween(shown, {.rotation = shown.rotation + way}, turning, Ease::out, level.visit);
}

void Hands::finalfun() const {
  if (longHand.hour == longHome && shortHand.hour == shortHome) level.puzzle.solve();
}

}  // namespace levels
