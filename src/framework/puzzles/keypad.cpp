#include "framework/puzzles/keypad.h"

#include "framework/level.h"
#include "framework/proofread.h"
#include "framework/puzzles/pressed.h"

namespace framework {

static constexpr const char* touch = "key";

void Keypad::arm(bool alive) {
  type({});
  if (!alive) return;
  for (int key = 1; key <= pad.keys; ++key)
    part("i" + std::to_string(key)).on(Event::press, {touch, [this, key] { press(key); }});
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
  const bool full = typed.size() == answer.size();
  Numbered keys = full ? Numbered() : typed;
  keys.push_back(key);
  type(std::move(keys));
  if (typed == answer) return host().extrasdSoundFun(), open();
  if (typed.size() == answer.size()) stage().refuse(part("txt"));
}

void Keypad::needs(const Proofreader& reader) const {
  for (int key = 1; key <= pad.keys; ++key) reader.clip(box + ".i" + std::to_string(key));
  for (auto name : {".clr", ".txt"}) reader.clip(box + name);
}

}  // namespace framework
