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
  Event touch() const { return row.button.empty() ? Event::click : Event::press; }
  void clk_fun(int wheel);
  void checkfun_open();
  const WheelsSheet row;
};

}  // namespace framework
