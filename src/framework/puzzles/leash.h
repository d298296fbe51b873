#pragma once
#include "framework/puzzles/places.h"

namespace framework {

// A finger that leads a picture from place to place. The picture is where the links come nearest to the finger, and rolls
// along them if that is suddenly far away; let go, it rolls to the nearer place.
class Leash : public Unit {
 public:
  using Ways = std::vector<Places::Way>;
  struct Track {
    std::vector<std::pair<int, int>> links;             // places beside each other
    std::function<Ways(int from, int to)> room;         // all that moves if it goes to the place beside it; none: it can't
    std::function<void(const Ways&, double begun)> go;  // it does, and so much of the way lies behind it
  };
  Leash(Level&, Places&, Track);
  void arm();
  void take(int place);                     // what the finger has touched; 0: nothing to lead
  void letGo();                             // it is there at once: the next touch needn't wait
  int next(int from, int to) const;         // the place beside `from` on the way there

 private:
  void pull();
  bool follow(double reach);                // at most so far; answers whether it is there
  std::pair<int, double> aim() const;       // the next place on the way to the finger, and how much of the way there to go
  Places& places;
  const Track track;
  int held = 0, ahead = 0;                  // where it is at home, and towards which place it leans ...
  double leans = 0;                         // ... by so much of the way
  stage::Point grip, finger, followed;      // on the stage: where it was taken, where the finger wants it, and did last time
  double moved = 0;                         // when that was
  int later = 0;                            // it rolls on
  bool loose = false;                       // let go, and still on its way
};

}  // namespace framework
