#pragma once
#include "framework/unit.h"

namespace levels {

// Four measuring glasses to fill to their marks, with cups that each work once: poured in, or to scoop out. A glass that
// stands at its mark after a cup brews, and its other cups are put away. One that foams over begins anew; the others go on.
class Glasses : public Unit {
 public:
  explicit Glasses(Level&);
  void layOut();                                    // all empty, with all their cups

 private:
  struct Glass {
    int holds, mark;
    std::vector<int> cups;
  };
  static const std::vector<Glass> glasses;
  static constexpr int cupsEach = 3;
  Clip& brew(int glass) const { return clip("puz51.a" + std::to_string(glass)); }
  Clip& flame(int glass) const { return clip("puz51.g" + std::to_string(glass)); }
  Clip& button(int glass, int cup, bool scoops) const;
  int filled(int glass) const { return brew(glass).frame() - 1; }
  bool cupsLeft(int glass) const;
  void begin(int glass);
  void puz51funi(int glass, int cup, bool scoops);  // a cup is used
  void incremntfun(int glass) const;                // it rises by a line
  void Decrecremntfun(int glass) const;             // it sinks by one
  void checkans63(int glass, bool foamsOver);       // flames, glasses that begin anew, all four right
};

}  // namespace levels
