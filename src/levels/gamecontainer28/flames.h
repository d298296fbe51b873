#pragma once
#include <set>

#include "framework/unit.h"

namespace levels {

using namespace framework;

// Nineteen candles `q1` ..., joined by wicks; one burns. A touch picks a burning candle, a touch on a dark one beside it
// lights that too. A flame that runs under one of the little windows `w1` ... turns it: shut, open, shut. Only while all
// of them are open do the glass covers `h1` and `h2` lift from the two altar lamps, and both are to burn.
class Flames : public Unit {
 public:
  explicit Flames(Level&);
  void reset_fun2();                        // all are out but the first, and a lamp that burns

 private:
  struct Wick { int one, other; std::vector<int> windows = {}; };
  static const std::vector<Wick> wicks;
  Clip& part(const char* prefix, int k) const { return clip("puz51." + (prefix + std::to_string(k))); }
  Clip& candle(int k) const { return part("q", k); }
  Clip& cover(int lamp) const { return part("h", lamp); }
  bool lampBurns(int lamp) const;
  void touch(int candle);
  void pick(int candle);                    // 0: none
  void lead(const Wick&, int to);           // the picked flame runs there
  void show();
  void hole_check();                        // the covers
  void putRight();
  std::set<int> burning, open;              // candles and windows
  int picked = 0;
};

}  // namespace levels
