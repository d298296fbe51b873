#include "framework/puzzles/button_order.h"

#include "framework/level.h"

namespace framework {

static constexpr const char* touch = "order";

static Numbered numbersIn(const std::string& names) {
  Numbered numbers;
  for (size_t q = names.find('q'); q != names.npos; q = names.find('q', q + 1))
    numbers.push_back(std::atoi(names.c_str() + q + 1));
  return numbers;
}

ButtonOrder::ButtonOrder(Level& level, ButtonsSheet sheet) : Unit(level), order(numbersIn(sheet.answer)), box(std::move(sheet)) {}

void ButtonOrder::arm() {
  Clip& holder = clip(box.clip);
  if (box.clue < 1) level.use.answers(holder, 2);
  else holder.off(Event::press, "message");
  allUp();
  for (int k = 1; k <= box.count; ++k) button(k).on(Event::press, {touch, [this, k] { press(k); }});
}

void ButtonOrder::allUp() {
  box.entered = std::string();
  for (int k = 1; k <= box.count; ++k) {
    button(k).gotoAndStop(1);
    button(k).glow.reset();
  }
  if (box.shows) box.shows(0);
}

// Only the newest letter is compared, so `q1` passes for `q10` until the next press.
void ButtonOrder::press(int k) {
  if (box.clue < 1 || (box.once && button(k).frame() == 2)) return;
  if (!box.press.empty()) level.sound.playsound(box.press);
  button(k).gotoAndStop(2);
  box.entered += button(k).name;
  const std::string &entered = box.entered, &answer = box.answer;
  if (entered.size() > answer.size() || entered.back() != answer[entered.size() - 1]) {
    button(k).glow = box.wrongGlow;
    return wrong();
  }
  button(k).glow = box.glow;
  if (!box.right.empty()) level.sound.playsound(box.right);
  if (box.shows) box.shows(int(numbersIn(entered).size()));
  if (entered == answer) return open();
  if (box.pressTime <= 0) return;
  const int held = level.input.hold();
  after(box.pressTime, [this, k, held] {
    if (box.springsBack) button(k).gotoAndStop(1), button(k).glow.reset();
    level.input.release(held);
  });
}

void ButtonOrder::wrong() {
  level.sound.playsound(box.wrong);
  box.entered = std::string();
  const int held = level.input.hold();
  after(box.wrongTime, [this, held] {
    allUp();
    level.input.release(held);
  });
}

// From here on the box can't be touched, so nobody shuts what is solved.
void ButtonOrder::open() {
  for (int k = 1; k <= box.count; ++k) button(k).off(Event::press, touch);
  level.input.hold();
  box.progress = 2;
  host().extrasdSoundFun();
  if (box.opens <= 0) return clip(box.clip).gotoAndStop("a3");
  after(box.opens, [this] { clip(box.clip).gotoAndStop("a3"); });
}

}  // namespace framework
