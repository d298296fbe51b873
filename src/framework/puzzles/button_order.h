#pragma once
#include "framework/unit.h"

namespace framework {

// What a level says about its buttons.
struct ButtonsSheet {
  std::string clip;                      // the box; it holds the buttons `q1`, `q2` ..., frame 1 up, frame 2 pressed
  int count;
  const Value<std::string>& answer;      // the names of those to press, written together: "q4q2q7"
  Value<std::string>& entered;           // those pressed so far
  const Value<int>& clue;                // tells the order: before it has been found, the box only says so
  Value<int>& progress;                  // 1 while the box is open, then 2
  std::string press = {}, right = {}, wrong = "wrongString1";  // sounds: of every press, of a right one, of a wrong one
  double wrongTime = 50;                 // how long a wrong press shows
  double pressTime = 0;                  // a press keeps the next one waiting
  bool springsBack = false;              // a right button comes up again after that time
  bool once = false;                     // a button that is down takes no second press
  std::optional<stage::Glow> glow = {}, wrongGlow = {};
  std::function<void(int presses)> shows = {};  // lamps, a needle: after each right press; 0: from the beginning again
  double opens = 0;                      // from the last press until the box is at "a3"
};

// A box that opens when its buttons are pressed in the right order. One wrong press, and all come up again.
class ButtonOrder : public Unit {
 public:
  ButtonOrder(Level&, ButtonsSheet);
  void arm();                            // the box stands open, nothing is pressed yet
  const Numbered order;                  // the buttons' numbers: for clue and solution

 private:
  Clip& button(int k) const { return clip(box.clip + ".q" + std::to_string(k)); }
  void press(int k);
  void allUp();
  void wrong();
  void open();
  const ButtonsSheet box;
};

}  // namespace framework
