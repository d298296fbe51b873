#include "framework/puzzles/keypad.h"

#include <algorithm>

#include "framework/level.h"
#include "framework/puzzles/pressed.h"

namespace framework {

static constexpr const char* touch = "key";

Keypad::Keypad(Level& level, KeypadSheet sheet) : Unit(level), pad(std::move(sheet)) {}

void Keypad::arm() {
  type({});
  if (pad.clue < 1) return level.use.answers(clip(pad.clip), 2);
  clip(pad.clip).off(Event::press, "message");
  for (int key = 1; key <= pad.keys; ++key) part("i" + std::to_string(key)).on(Event::press, {touch, [this, key] { press(key); }});
  part("clr").on(Event::press, {touch, [this] {
                                  level.sound.playsound(pad.clear);
                                  showPressed(level, part("clr"));
                                  type({});
                                }});
}

void Keypad::type(Numbered keys) {
  typed = std::move(keys);
  std::string shown;
  for (int key : typed) shown += key == 11 ? '/' : char('0' + key % 10);
  part("txt").write(shown);
}

void Keypad::press(int key) {
  level.sound.playsound(pad.press);
  showPressed(level, part("i" + std::to_string(key)));
  Numbered longer = typed;
  longer.push_back(key);
  type(std::move(longer));
  if (typed == pad.answer) return level.props.open(pad.clip);
  const bool mayBecomeRight = typed.size() < pad.answer.size() && std::equal(typed.begin(), typed.end(), pad.answer.begin());
  if (!mayBecomeRight) stage().refuse(part("txt"));
}

}  // namespace framework
