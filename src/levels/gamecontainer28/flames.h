#pragma once
#include <set>

#include "framework/unit.h"

namespace levels {

// Nineteen candles `q1` ..., joined by wicks `k1` ...; one burns. A touch picks a burning candle, a touch on a dark one
// beside it lights that too, and a gliding finger draws the flame along. A flame that runs under one of the little windows
// `w1` ... turns it: shut, open, shut. Only while all of them are open do the glass covers `h1` and `h2` lift from the two
// altar lamps. Both are to burn; once the first does, the board begins anew.
class Flames : public Unit {
 public:
  explicit Flames(Level&);
  void reset_fun2();                        // all are out but the first, and a lamp that burns

 private:
  struct Wick {
    int one, other;
    std::set<int> windows = {};
    int across(int candle) const { return candle == one ? other : candle == other ? one : 0; }  // 0: it isn't at either end
  };
  static const std::vector<Wick> wicks;
  Clip& part(const char* prefix, int k) const { return clip("puz51." + (prefix + std::to_string(k))); }
  Clip& candle(int k) const { return part("q", k); }
  Clip& cover(int lamp) const { return part("h", lamp); }
  bool lampBurns(int lamp) const;
  bool burns(int candle) const;
  void beginAnew();                         // once a lamp has been lit: soon after, or with the next touch
  void touch(int candle);
  const Wick* wickTo(int candle) const;     // from the picked flame; null: none
  void pick(int candle);                    // 0: none
  void lead(const Wick&, int to);           // the picked flame runs there
  void show();
  bool isOpen(int window) const;
  void hole_check();                        // the covers
  void putRight();
  std::set<const Wick*> led;                // along which a flame has run
  int picked = 0;
};

}  // namespace levels
