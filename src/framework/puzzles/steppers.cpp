/*
 * Keeps the step of each piece as a number in `steps` and lets the picture follow. A touch goes
 * through turnOn() and press() to turn(), which changes the numbers at once; when the turn's time
 * is up, arrived() draws the pieces where they stand and test() looks for the solution. `turns`
 * ties the two halves together: an end whose number is out of date no longer moves or tests
 * anything. Buttons answer once layOut() has run.
 */
#include "framework/puzzles/steppers.h"

#include <algorithm>

#include "framework/level.h"
#include "framework/proofread.h"

namespace framework {

static constexpr const char* touch = "step";
static constexpr double aRest = 400;  // so long a finger rests on a piece before it holds it

// `steps` reads `row`, which is declared before it, since the sheet has been moved from by then. A
// row with its own `solved` leaves the level's big puzzle alone, so layOut() has to be called from
// elsewhere.
Steppers::Steppers(Level& level, SteppersSheet sheet) : Unit(level), row(std::move(sheet)), steps(row.start) {
  if (row.solved) return;
  level.puzzle.layOut = [this] { layOut(); };
  level.puzzle.putRight = [this] { putRight(); };
}

void Steppers::layOut() {
  ++turns;                                  // none is under way any more
  steps = row.start;
  for (int k = 1; k <= pieces(); ++k) show(k);
  dim();
  for (int b = 1; b <= buttons(); ++b) button(b).on(Event::press, {touch, [this, b] { turnOn(b, aRest); }});
  if (row.moved) row.moved();
}

void Steppers::putRight() {
  ++turns;
  steps = row.goal;
  for (int k = 1; k <= pieces(); ++k) show(k);
  dim();
  if (row.moved) row.moved();
}

void Steppers::show(int k) {
  if (!row.angle) return stage().glide(piece(k), step(k));
  stage().clock.stopTweens(&piece(k));
  piece(k).rotation = row.angle * (step(k) - row.first);
}

void Steppers::dim() {
  for (int k = 1; k <= pieces(); ++k) piece(k).glow.reset();
}

// Going round from 1 to 8, one step back from 1 wants 0: (0 - 1) % 8 is -1 in C++, and adding 8
// before the second % makes it 7, which is step 8.
int Steppers::stepAfter(int k, int by) const {
  const int wanted = step(k) + by, all = row.last - row.first + 1;
  if (!row.goesRound) return std::clamp(wanted, row.first, row.last);
  return row.first + ((wanted - row.first) % all + all) % all;
}

StepperButton Steppers::movedBy(int b) const {
  return row.buttons.empty() ? StepperButton{{b}} : row.buttons[size_t(b) - 1];
}

void Steppers::turnOn(int b, double rest) {
  press(b);
  if (!row.turnsOn) return;
  // One timer serves all buttons, so a press on another one ends the repeating of the first.
  stage().clock.cancel(nextStep);
  nextStep = after(rest, [this, b] {
    const bool held = stage().touched() && stage().reaches(stage().fingerAt(), button(b));
    if (held && !(row.stops && right(b))) turnOn(b, row.turnsOn);
  });
}

void Steppers::press(int b) {
  if (isSolved() || (row.fixed && row.fixed(b))) return;  // its last turn may be under way still
  for (const std::string& effect : row.effects) level.sound.playsound(effect);
  dim();
  if (row.glow) button(b).glow = row.glow;

  const StepperButton pressed = movedBy(b);
  const int held = row.hurries ? 0 : level.input.hold();
  for (int k : pressed.pieces) turn(k, pressed.by);
  // The hold is released even when the turn is out of date, or the input would stay locked.
  const auto ends = [this, b, held, turn = ++turns] {
    level.input.release(held);
    if (turn == turns) arrived(b);  // or else the next one is under way
  };
  if (row.time > 0) after(row.time, ends);
  else ends();
}

// The tween adds `by` steps instead of aiming at the new angle, so going round keeps its
// direction: at 45 degrees a step, 8 to 1 turns from 315 to 360, and show() then sets 0.
void Steppers::turn(int k, int by) {
  if (row.hurries) show(k);  // where it was turning to
  const int next = stepAfter(k, by);
  const bool stays = next == step(k);
  steps[size_t(k)] = next;
  if (stays) stage().refuse(piece(k));
  else if (row.angle && row.time > 0)
    stage().tween(piece(k), {.rotation = piece(k).rotation + row.angle * by}, row.time, Ease::out, level.visit);
}

void Steppers::arrived(int b) {
  const std::vector<int> moved = movedBy(b).pieces;
  for (int k : moved) show(k);
  if (row.moved) row.moved();
  if (std::any_of(moved.begin(), moved.end(), [this](int k) { return right(k); })) level.sound.playsound(row.chime);
  test();
}

bool Steppers::isSolved() const { return row.right ? row.right() : steps == row.goal; }

void Steppers::test() {
  if (!isSolved()) return;
  dim();
  for (int b = 1; b <= buttons(); ++b) button(b).off(Event::press, touch);
  if (row.solved) row.solved();
  else level.puzzle.solve();
}

void Steppers::needs(const Proofreader& reader) const {
  for (int k = 1; k <= pieces(); ++k) reader.clip(row.clip + "." + row.piece + std::to_string(k), row.angle ? 1 : row.last);
  for (int b = 1; b <= int(row.buttons.size()); ++b) reader.clip(row.clip + "." + row.button + std::to_string(b));
}

}  // namespace framework
