#pragma once
#include "framework/lock.h"

namespace framework {

// What a level says about its wheels.
struct WheelsSheet {
  Numbered answer;                              // by wheel: the frame that it must show
  std::string effect = "btn9";                  // a wheel turns
  std::string wheel = "a", button = "n";        // `a1` ..., and what turns them; no button: they are touched themselves
  bool opensSilently = false;
  std::function<void(int wheel)> turned = {};   // after each press
  double pull = 0;                              // a finger pulls a wheel to its next frame: so far down; below 0: up
};

// A lock of wheels that opens as soon as each shows its number. A wheel has one frame more than values: its last looks like
// its first. A child `mc` of it shows the press.
class Wheels : public Lock {
 public:
  Wheels(Level& level, WheelsSheet sheet) : Lock(level, sheet.answer), row(std::move(sheet)) {}
  void arm(bool alive) override;
  void keepAnswer() override;
  void opening() override;
  void needs(const Proofreader&) const override;

 private:
  int count() const { return int(answer.size()); }
  Clip& wheel(int k) const { return part(row.wheel + std::to_string(k)); }
  Clip& button(int k) const { return part((row.button.empty() ? row.wheel : row.button) + std::to_string(k)); }
  Event touch() const { return row.button.empty() || row.pull ? Event::tapOrPull : Event::press; }
  void clk_fun(int wheel);
  void follow(int wheel, Touch&);               // where the finger pulls it
  void show(int wheel, int frame);
  void checkfun_open();
  const WheelsSheet row;
  double grip = 0;                              // where the finger would hold the wheel on frame 0
  bool pulled = false;                          // by this touch, which is no tap any more
};

}  // namespace framework
