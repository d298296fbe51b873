#pragma once
#include "framework/unit.h"

namespace levels {

// Sixteen molehills with one to four doors each. A finger that glides from hill to hill digs a tunnel, and a second one
// where it comes by again; so do two touches. A house has its lamp lit while it has as many tunnels as doors. Only a new
// start fills a tunnel, and then all of them.
class Tunnels : public Unit {
 public:
  explicit Tunnels(Level&);
  void listenfpuz11();            // the garden without tunnels

 private:
  struct Place {
    int from, to;                 // the hills at its ends
    int right;                    // how many tunnels belong there
  };
  static const std::vector<Place> places;
  static constexpr int hills = 16;
  Clip& hill(int k) const { return clip("puz11.n" + std::to_string(k)); }
  Clip& tunnel(size_t place) const { return clip("puz11.l" + std::to_string(place + 1)); }
  int dug(size_t place) const;    // how many there are by now
  void dig(size_t place, int number) const;
  void puz11funmc(int hill);      // it is touched
  void glide(int hill);           // the finger has come there
  int letGo();                    // of the picked hill; tells which it was
  bool join(int one, int other);  // if there is room for a tunnel between them
  int spare(int hill) const;      // its doors without a tunnel; below 0: tunnels without a door
  void checkfunmc() const;        // the lamps
  void beckon(Clip& button) const;
  bool finalans() const;          // all of them burn
  int picked = 0, finger = 0;     // hills; 0: none. The finger glides on from one
};

}  // namespace levels
