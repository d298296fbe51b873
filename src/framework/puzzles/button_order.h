#pragma once
#include "framework/lock.h"

namespace framework {

// What a level says about its buttons.
struct ButtonsSheet {
  int count;                             // of the buttons `q1`, `q2` ..., frame 1 up, frame 2 pressed
  const Value<std::string>& answer;      // the names of those to press, written together: "q4q2q7"
  Value<std::string>& entered;           // those pressed so far
  std::string press = {}, right = {}, wrong = "wrongString1";  // sounds: of every press, of a right one, of a wrong one
  double wrongTime = 50;                 // how long a wrong press shows
  double pressTime = 0;                  // how long a right one shows
  bool springsBack = false;              // a right button comes up again after that time; others take no second press
  std::optional<stage::Glow> glow = {}, wrongGlow = {};
  std::function<void(int presses)> shows = {};  // lamps, a needle: so many were right; `spoilt`: the last one was wrong
};

// A lock that opens when its buttons are pressed in the right order: `answer` has their numbers. One wrong press, and all
// come up again.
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
  void allUp(int presses);
  void comeUp();                         // the buttons alone: what was pressed still counts
  void wrong();
  void solved();
  const ButtonsSheet row;
  int rising = 0;                        // a button springs back soon
};

}  // namespace framework
