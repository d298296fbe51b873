#pragma once
#include "framework/puzzles/places.h"

namespace framework {

// A finger that leads a picture from place to place. The picture is always where the links come nearest to the finger; let
// go, it rolls to the nearer place.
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

 private:
  void letGo();
  bool step(double enough);                 // goes to the next place if so much of the way there is done, else leans towards it
  int towards(int place) const;             // the next one on the way there
  Places& places;
  const Track track;
  int held = 0;
  stage::Point grip, finger;                // on the stage: where it was taken, and where the finger wants it
};

}  // namespace framework
