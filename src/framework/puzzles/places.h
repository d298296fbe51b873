#pragma once
#include "framework/unit.h"

namespace framework {

// Pictures that travel. The clips, of one name and a number, are places that keep where they are: from the first moment
// of a journey a place shows what comes to it and takes the touches, and only the eye still follows it there.
class Places : public Unit {
 public:
  struct Way {
    int from, to;
    std::vector<int> over = {};             // places that it passes
  };
  Places(Level&, std::string clip, std::string place, double time);
  void deal(const Numbered& pictures);      // one on each place, at once, without a glow; ends a journey
  int on(int place) const { return at(place).frame(); }
  Numbered all() const;
  Clip& at(int place) const { return clip(holder + "." + name + std::to_string(place)); }
  void lift(int place) const;               // in front of all others
  // All at once. `left` is what an abandoned place shows; around a point, they keep their distance from it.
  void travel(std::vector<Way>, int left, std::function<void()> landed, std::optional<stage::Point> around = {}, double begun = 0);
  void land() const { stage().clock.arrive(this); }
  void lean(std::vector<Way>, double part);  // only shown so far on their way; all others stand at home
  void settle() { roll({}); }               // back home
  int count() const { return int(homes.size()); }
  stage::Point onStage(int place) const { return at(place).parent->onStage() * home(place); }

 private:
  const stage::Point& home(int place) const { return homes[size_t(place) - 1].middle; }
  std::vector<stage::Point> route(const Way&) const;
  void roll(std::function<void()> landed);  // the rest of the way
  void show(double part);                   // how far the pictures have come, 0 to 1
  void put(int place, stage::Point) const;
  const std::string holder, name;
  const double time;
  struct Home {
    stage::Point middle;
    std::optional<stage::Box> touch;
  };
  std::vector<Home> homes;
  std::vector<Way> journey;                 // the last one
  std::optional<stage::Point> middle;
  double come = 1;                          // so much of it
};

}  // namespace framework
