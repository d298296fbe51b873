#pragma once
#include "framework/unit.h"

namespace framework {

// What a level says about its keypad.
struct KeypadSheet {
  std::string clip;                           // the box; it holds the keys `i1` ..., `clr` and the text `txt`; frame 2 pressed
  const Numbered& answer;                     // by key: `i1` to `i9` type their digit, `i10` a 0, `i11` a stroke
  const Value<int>& clue;                     // tells the number: before it has been found, the box only says so
  int keys = 10;
  std::string press = "click", clear = "click";
};

// A box that opens as soon as the right number stands in its display. A wrong one stays until it is cleared.
class Keypad : public Unit {
 public:
  Keypad(Level&, KeypadSheet);
  void arm();                                 // nothing is typed yet

 private:
  Clip& part(const std::string& name) const { return clip(pad.clip + "." + name); }
  void press(int key);
  void type(Numbered keys);
  const KeypadSheet pad;
  Numbered typed;
};

}  // namespace framework
