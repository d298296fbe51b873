#pragma once
#include "framework/puzzles/tile_swap.h"

namespace levels {

// Twelve cabins hang on one chain, and anywhere. In order, each two neighbours can be hooked together, with the hook that
// carries their numbers, or by a finger that runs along the chain. Then they ride up, and their backs come from below:
// a picture to be put in order, too.
class Lift : public Unit {
 public:
  explicit Lift(Level&);
  void layOut();  // the side that shows, as it was found

 private:
  struct Joint {
    int one, other;  // the cabins that it joins
  };
  static const std::vector<Joint> joints;
  Clip& cabin(int k) const { return clip("puz51.i" + std::to_string(k)); }
  Clip& hook(int k) const { return clip("puz51.t" + std::to_string(k)); }
  Clip& joint(int k) const { return clip("puz51.c" + std::to_string(k)); }
  bool closed(int k) const;
  bool fits(int k) const;  // both its cabins hang where they belong
  bool hooked(int cabin) const;
  static int between(int one, int other);  // the joint of two cabins; 0: none
  void show(int side);
  void func32(int hook);    // it is picked
  void func321(int joint);  // it is touched
  void glide(int joint);    // the finger comes by
  void close(int joint);
  void turnRound();
  void pick(int hook);      // 0: none
  void showJoints() const;
  void checkfun();  // front or back is in order
  TileSwap cabins;
  int picked = 0;           // the hook in the player's hand; 0: none
  int finger = 0;           // the cabin that it has come by last
};

}  // namespace levels
