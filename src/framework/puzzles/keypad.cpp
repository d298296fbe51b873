/*
 * Collects key presses, shows the last ones and opens the lock as soon as they equal the answer.
 */
#include "framework/puzzles/keypad.h"

#include <algorithm>

#include "framework/level.h"
#include "framework/proofread.h"
#include "framework/puzzles/pressed.h"

namespace framework {

static constexpr const char* touch = "key";

void Keypad::arm(bool alive) {
  clear();
  if (!alive) return;
  for (int key = 1; key <= pad.keys; ++key)
    part("i" + std::to_string(key)).on(Event::press, {touch, [this, key] { press(key); }});
  part("clr").on(Event::press, {touch, [this] {
                                  level.sound.playsound(pad.clear);
                                  showPressed(level, part("clr"));
                                  clear();
                                }});
}

void Keypad::clear() {
  typed.clear();
  show(typed);
}

void Keypad::show(const Numbered& keys) {
  std::string shown;
  // Key 10 gives a 0 and key 11 a stroke: 1, 10, 11, 5 shows as "10/5".
  for (int key : keys) shown += key == 11 ? '/' : char('0' + key % 10);
  part("txt").write(shown);
}

void Keypad::press(int key) {
  level.sound.playsound(pad.press);
  showPressed(level, part("i" + std::to_string(key)));
  typed.push_back(key);
  // As long as the answer, or shorter while less has been typed: for the answer 1 2 3, typing 9 1
  // 2 3 opens at the fourth key.
  const Numbered last(typed.end() - long(std::min(typed.size(), answer.size())), typed.end());
  show(last);
  if (last == answer) {
    if (pad.chimes) host().extrasdSoundFun();
    return open();
  }
  // `typed` isn't cut, so its length counts on: with three digits the display shakes at the third,
  // sixth and ninth key.
  if (typed.size() % answer.size() == 0) stage().refuse(part("txt"));
}

void Keypad::needs(const Proofreader& reader) const {
  for (int key = 1; key <= pad.keys; ++key) reader.clip(box + ".i" + std::to_string(key));
  for (auto name : {".clr", ".txt"}) reader.clip(box + name);
}

}  // namespace framework
