/*
 * Plays the raffle on twenty-four clips, twelve fixed places in the tray and twelve pockets that
 * turn with the drum; a ball is no more than the frame that one of them shows. A tap works out
 * from the count of turns which pocket and place face each other, slides the clip across, then
 * swaps the two frames and tests the goal. Turning and rolling share one tween owner, so a touch
 * first lands whatever still moves.
 */
#include "levels/gamecontainer14/raffle_drum.h"

#include <utility>

#include "framework/level.h"
#include "framework/puzzles/pressed.h"

namespace levels {

static constexpr const char* touch = "raffle";
static constexpr int balls = 12, nobody = 13;               // a ball's frame is its number
static constexpr double inTray = 165, inPocket = 105;       // from the middle
static constexpr double takes = 250;
static const Numbered start = {6, 5, 4, 3, 2, 1, 12, 11, 10, 9, 8, 7};

// Wraps negative numbers too: 0 gives 12, -1 gives 11, 13 gives 1.
static int hourOf(int k) { return (k % balls + balls - 1) % balls + 1; }

static void put(Clip& ball, int hour, double away) {
  const double angle = hour * M_PI / 6;
  ball.x = away * std::sin(angle), ball.y = -away * std::cos(angle);
}

RaffleDrum::RaffleDrum(Level& level) : Unit(level) {
  level.puzzle.layOut = [this] { layOut(); };
  level.puzzle.putRight = [this] { deal(true); };
}

// Place k is drawn at hour k - 1 but pocket k at hour k, and a turn shifts the drum by two hours.
// After two turns place 12, where ball 7 starts, faces hourOf(12 - 1 - 4), pocket 7; placeAt is
// the inverse.
int RaffleDrum::pocketAt(int place) const { return hourOf(place - 1 - 2 * turns); }
int RaffleDrum::placeAt(int number) const { return hourOf(number + 1 + 2 * turns); }

// ---------------------------------------------------------------- laying out

void RaffleDrum::layOut() {
  deal(false);
  for (int k = 1; k <= balls; ++k) {
    tray(k).on(Event::press, {touch, [this, k] { ifun(k); }});
    pocket(k).on(Event::press, {touch, [this, k] { mcifun(k); }});
  }
  for (int b : {1, 2}) clip("puz11.b" + std::to_string(b)).on(Event::press, {touch, [this, b] { bfun(b); }});
}

void RaffleDrum::deal(bool filled) {
  // A roll still under way would otherwise write its frames over the new deal.
  stage().clock.stopTweens(this);
  turns = 0, secondHalf = false;
  clip("puz11.mc").rotation = 0;
  for (int k = 1; k <= balls; ++k) {
    tray(k).gotoAndStop(filled ? nobody : start[size_t(k)]);
    pocket(k).gotoAndStop(filled ? k : nobody);
    put(tray(k), k - 1, inTray), put(pocket(k), k, inPocket);
  }
  lay(1);
}

void RaffleDrum::lay(int half) const {
  for (auto glass : {"puz11.glass", "puz11.mc.glass"}) stage().glide(clip(glass), half);
}

// ---------------------------------------------------------------- touches

void RaffleDrum::bfun(int button) {
  land();
  if (level.puzzle.solved()) return;
  level.sound.playsound("rotation");
  showPressed(level, clip("puz11.b" + std::to_string(button)));
  // The count is not wrapped, so a sixth turn runs from 300 to 360 degrees instead of spinning
  // back to 0.
  const int before = std::exchange(turns, turns + (button == 1 ? 1 : -1));
  move(before * 60.0, turns * 60.0, [this](double angle) { clip("puz11.mc").rotation = angle; }, [] {});
}

void RaffleDrum::ifun(int place) {
  // Frames change only when a roll arrives, and that arrival may solve the puzzle, so both are
  // looked at after landing.
  land();
  if (level.puzzle.solved() || tray(place).frame() == nobody) return;
  level.sound.playsound("btn8");
  Clip& into = pocket(pocketAt(place));
  if (underGlass(place) || into.frame() != nobody) return stage().refuse(tray(place));
  roll(tray(place), place - 1, inTray, into, inPocket);
}

void RaffleDrum::mcifun(int number) {
  land();
  if (level.puzzle.solved() || pocket(number).frame() == nobody) return;
  level.sound.playsound("btn8");
  Clip& into = tray(placeAt(number));
  if (underGlass(number) || into.frame() != nobody) return stage().refuse(pocket(number));
  roll(pocket(number), number, inPocket, into, inTray);
}

// ---------------------------------------------------------------- movement

// Once it has arrived the ball is back at home, and its number is in the other place.
void RaffleDrum::roll(Clip& from, int hour, double away, Clip& into, double until) {
  level.sound.playsound("Swap4");
  move(away, until, [&from, hour](double now) { put(from, hour, now); }, [this, &from, hour, away, &into] {
    into.gotoAndStop(from.frame());
    from.gotoAndStop(nobody);
    put(from, hour, away);
    test();
  });
}

void RaffleDrum::move(double from, double to, std::function<void(double)> show, std::function<void()> then) {
  stage().clock.tween({{this, 0, from, to, std::move(show)}}, takes, Ease::out, level.visit, std::move(then));
}

// ---------------------------------------------------------------- the goal

bool RaffleDrum::halfRight(int first) const {
  for (int k = first; k < first + 6; ++k)
    if (pocket(k).frame() != k) return false;
  return true;
}

void RaffleDrum::test() {
  // Stays set until the next deal. Pockets 7 to 12 need no second look: a full one takes no ball,
  // and the glass now refuses taps on them.
  if (!secondHalf && final7to12()) {
    secondHalf = true;
    lay(2);
  }
  if (secondHalf && final1to6()) level.puzzle.solve();
}

}  // namespace levels
