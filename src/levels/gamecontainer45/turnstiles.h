#pragma once
#include <array>

#include "framework/puzzles/places.h"

namespace levels {

// A mole with a suitcase walks through eighteen turnstiles, each with three arms. Nobody passes a broken one, neither of the
// turnstile that he leaves nor of the one that he steps into; and that one turns by a third with him. He goes where a finger
// touches or glides, one turnstile at a time.
class Turnstiles : public Unit {
 public:
  explicit Turnstiles(Level&);
  void puz51fun1();             // the hall is laid out

 private:
  static constexpr int count = 18;
  using Arms = std::array<int, 3>;  // the turnstile that each reaches, clockwise; 0: none
  static const std::array<Arms, count> arms;
  Clip& turnstile(int k) const { return clip("puz51.r" + std::to_string(k)); }
  void stand(int place);        // he stands there, and every turnstile as at the start
  void puz51fun3(int place);    // it is touched
  void glide(int place);        // the finger comes by
  bool beside(int place) const;
  void step(int to);
  bool bars(int turnstile, int way) const;
  void turn(int turnstile);
  void puz51check();            // has he reached the way out?
  Places places;                // where he could stand
  std::array<int, count> thirds = {};  // by how many each has turned
  int mole = 0;
};

}  // namespace levels
