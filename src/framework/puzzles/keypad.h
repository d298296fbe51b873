#pragma once
#include "framework/lock.h"

namespace framework {

// What a level says about its keypad.
struct KeypadSheet {
  Numbered answer;                            // by key: `i1` to `i9` type their digit, `i10` a 0, `i11` a stroke
  int keys = 10;
  std::string press = "click", clear = "click";
  bool chimes = true;                         // as it opens; or else its box may, when the view closes
};

// A lock that opens as soon as the right number has been typed, whatever came before it: the display `txt` shows the last
// digits. It shakes each time that as many new ones were wrong; `clr` empties it.
class Keypad : public Lock {
 public:
  Keypad(Level& level, KeypadSheet sheet) : Lock(level, sheet.answer), pad(std::move(sheet)) {}
  void arm(bool alive) override;
  void keepAnswer() override { show(answer); }
  void needs(const Proofreader&) const override;

 private:
  void press(int key);
  void clear();
  void show(const Numbered& keys);
  const KeypadSheet pad;
  Numbered typed;                             // since it was empty
};

}  // namespace framework
