/*
 * Follows the buttons of a lock until they have been pressed in the order of the answer. Each
 * press is added to `entered`, which keeps only as much of its end as can begin the answer;
 * buttons, lamps and sounds are set from that, and the whole answer opens the lock.
 */
#include "framework/puzzles/button_order.h"

#include <algorithm>
#include <utility>

#include "framework/level.h"
#include "framework/proofread.h"

namespace framework {

static constexpr const char* touch = "order";

static Numbered numbersIn(const std::string& names) {
  Numbered numbers;
  for (size_t q = names.find('q'); q != names.npos; q = names.find('q', q + 1))
    numbers.push_back(std::atoi(names.c_str() + q + 1));
  return numbers;
}

// `Lock` is built before `row`, so the answer is read before the sheet is moved.
ButtonOrder::ButtonOrder(Level& level, ButtonsSheet sheet) : Lock(level, numbersIn(sheet.answer)), row(std::move(sheet)) {}

void ButtonOrder::arm(bool alive) {
  row.entered = std::string();
  comeUp();
  if (row.shows) row.shows(0);
  for (int k = 1; alive && k <= row.count; ++k) button(k).on(Event::press, {touch, [this, k] { press(k); }});
}

void ButtonOrder::comeUp() {
  stage().clock.cancel(std::exchange(rising, 0));
  const Numbered right = numbersIn(row.entered);
  for (int k = 1; k <= row.count; ++k) {
    if (!row.springsBack && std::ranges::count(right, k)) continue;
    button(k).gotoAndStop(1);
    button(k).glow.reset();
  }
}

void ButtonOrder::press(int k) {
  comeUp();  // the next press needn't wait for it
  if (button(k).frame() == 2) return;
  // With the answer "q4q2q7" and buttons that spring back, "q4q2" and a press on 4 give "q4q2q4",
  // then "q2q4", then "q4": one is right. The closing "q" keeps "q1" from passing for the
  // beginning of "q12".
  const std::string all = *row.entered + button(k).name;
  std::string last = all;
  while (!(*row.answer + "q").starts_with(last + "q")) last.erase(0, last.find('q', 1));
  row.entered = last;
  const int right = int(numbersIn(last).size());
  button(k).gotoAndStop(2);
  button(k).glow = right ? row.glow : row.wrongGlow;
  level.sound.playsound(row.press);
  level.sound.playsound(last == all ? row.right : row.wrong);  // a wrong one may still be a new beginning
  if (row.shows) row.shows(right ? right : spoilt);
  // No rise is set for the solving press: its button stays down.
  if (right == int(answer.size())) solved();
  else if (!right || row.springsBack) rising = after(row.time, [this] { comeUp(); });
}

void ButtonOrder::solved() {
  for (int k = 1; k <= row.count; ++k) button(k).off(Event::press, touch);
  host().extrasdSoundFun();
  open();
}

void ButtonOrder::keepAnswer() {
  for (int k : answer) button(k).gotoAndStop(row.springsBack ? 1 : 2);
  if (row.shows) row.shows(int(answer.size()));
}

void ButtonOrder::needs(const Proofreader& reader) const {
  for (int k = 1; k <= row.count; ++k) reader.clip(box + ".q" + std::to_string(k));
}

}  // namespace framework
