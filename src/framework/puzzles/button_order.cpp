#include "framework/puzzles/button_order.h"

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

ButtonOrder::ButtonOrder(Level& level, ButtonsSheet sheet) : Lock(level, numbersIn(sheet.answer)), row(std::move(sheet)) {}

void ButtonOrder::arm(bool alive) {
  allUp(0);
  for (int k = 1; alive && k <= row.count; ++k) button(k).on(Event::press, {touch, [this, k] { press(k); }});
}

void ButtonOrder::allUp(int presses) {
  row.entered = std::string();
  comeUp();
  if (row.shows) row.shows(presses);
}

void ButtonOrder::comeUp() {
  stage().clock.cancel(std::exchange(rising, 0));
  for (int k = 1; k <= row.count; ++k) {
    button(k).gotoAndStop(1);
    button(k).glow.reset();
  }
}

// Only the newest letter is compared, so `q1` passes for `q10` until the next press.
void ButtonOrder::press(int k) {
  if (row.springsBack) comeUp();  // the next press needn't wait for it
  else if (button(k).frame() == 2) return;  // it is down already
  level.sound.playsound(row.press);
  button(k).gotoAndStop(2);
  row.entered += button(k).name;
  const std::string &entered = row.entered, &answer = row.answer;
  if (entered.size() > answer.size() || entered.back() != answer[entered.size() - 1]) {
    button(k).glow = row.wrongGlow;
    return wrong();
  }
  button(k).glow = row.glow;
  level.sound.playsound(row.right);
  if (row.shows) row.shows(int(numbersIn(entered).size()));
  if (entered == answer) solved();
  else if (row.springsBack) rising = after(row.pressTime, [this] { comeUp(); });
}

void ButtonOrder::wrong() {
  level.sound.playsound(row.wrong);
  row.entered = std::string();
  const int held = level.input.hold();
  after(row.wrongTime, [this, held] {
    allUp(spoilt);
    level.input.release(held);
  });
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
