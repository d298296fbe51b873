#pragma once
#include "framework/lock.h"

namespace levels {

// The lock of the bell cabinet: a dial shows one of eight bells, a rope rings it, and a candle burns for each bell of
// the song. One wrong bell puts them all out.
class Bells : public Lock {
 public:
  using Lock::Lock;   // the song, bell by bell
  void arm(bool alive) override;
  void keepAnswer() override { light(int(answer.size())); }

 private:
  void light(int candles);
  void solve_fun();   // the dial
  void check_fun1();  // the rope
  int rung = 0;       // bells of the song, so far
};

}  // namespace levels
