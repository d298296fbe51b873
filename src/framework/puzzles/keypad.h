#pragma once
#include "framework/lock.h"

namespace framework {

// What a level says about its keypad.
struct KeypadSheet {
  Numbered answer;                            // by key: `i1` to `i9` type their digit, `i10` a 0, `i11` a stroke
  int keys = 10;
  std::string press = "click", clear = "click";
};

// A lock that opens as soon as the right number stands in its display `txt`. A wrong one shakes once it is as long, and the
// next key begins anew; so does `clr`.
class Keypad : public Lock {
 public:
  Keypad(Level& level, KeypadSheet sheet) : Lock(level, sheet.answer), pad(std::move(sheet)) {}
  void arm(bool alive) override;
  void keepAnswer() override { type(answer); }
  void needs(const Proofreader&) const override;

 private:
  void press(int key);
  void type(Numbered keys);
  const KeypadSheet pad;
  Numbered typed;
};

}  // namespace framework
