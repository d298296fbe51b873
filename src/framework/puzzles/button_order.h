#pragma once
#include "framework/lock.h"

namespace framework {

// What a level says about its buttons.
struct ButtonsSheet {
  int count;                             // of the buttons `q1`, `q2` ..., frame 1 up, frame 2 pressed
  const Value<std::string>& answer;      // the names of those to press, written together: "q4q2q7"
  Value<std::string>& entered;           // the last presses, as far as they are the beginning of that order
  std::string press = {}, right = {}, wrong = "wrongString1";  // sounds: of every press, of a right one, of a wrong one
  double time = 50;                      // how long a press shows that leaves no button down
  bool springsBack = false;              // none stays down; otherwise the right ones do, and take no second press
  std::optional<stage::Glow> glow = {}, wrongGlow = {};
  std::function<void(int presses)> shows = {};  // lamps, a needle: so many are right; `spoilt`: the last one was wrong
};

// A lock that opens as soon as its buttons have been pressed in the right order, whatever came before: `answer` has their
// numbers. A press is right if the order can go on, or begin, with it. After a wrong one all come up again.
class ButtonOrder : public Lock {
 public:
  ButtonOrder(Level&, ButtonsSheet);
  void arm(bool alive) override;
  void keepAnswer() override;
  void needs(const Proofreader&) const override;
  static constexpr int spoilt = -1;

 private:
  Clip& button(int k) const { return part("q" + std::to_string(k)); }
  void press(int k);
  void comeUp();                         // all that don't stay down
  void solved();
  const ButtonsSheet row;
  int rising = 0;                        // one does so soon
};

}  // namespace framework
