#pragma once
#include "framework/puzzles/places.h"

namespace levels {

// Twenty-five recruits under painted umbrellas, on a field of seven rows and five columns. A trumpet sends its whole row or
// column one step on; who has no room stays. Together they are a face. Nothing of it is saved: every visit begins at the start.
class Parade : public Unit {
 public:
  explicit Parade(Level&);
  void z43listen();              // the field is laid out

 private:
  void z43listenfun(int trumpet);
  void z4movfun(const std::vector<int>& line);  // it marches towards its first square
  void z43checkans();
  Places field;
};

}  // namespace levels
