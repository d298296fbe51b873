#include "levels/gamecontainer36/dance.h"

#include <cmath>
#include <map>

#include "framework/level.h"

namespace levels {

static constexpr int hats = 7;  // a dancer's picture is his own, and so many more
static constexpr double time = 500;
static constexpr double leads = 40;  // a finger that goes so far brings the clerk along
static const Numbered wallflowers = {1, 1, 6, 6, 5, 5, 4, 4, 3, 3, 2, 2, 7, 7};

// One round of the band: eight walk on in a ring, and two in its middle change places. Who is in their way steps aside.
static const std::vector<Places::Way> onward = {{1, 2},   {2, 5},  {5, 9},      {9, 14, {12}}, {14, 13},
                                                {13, 10}, {10, 6}, {6, 1, {3}}, {4, 11, {8}},  {11, 4, {7}}};
static const std::map<int, double> aside = {{3, -56}, {7, -46}, {8, 46}, {12, 56}};

static int leadsTo(int place) {
  for (const Places::Way& way : onward)
    if (way.from == place) return way.to;
  return place;
}

Dance::Dance(Level& level) : Unit(level), floor(level, "puz11", "n", time) {
  level.puzzle.layOut = [this] { layOut(); };
  level.puzzle.putRight = [this] {
    Numbered dancing = wallflowers;
    for (int& hat : dancing) hat += hats;
    deal(dancing);
  };
}

void Dance::layOut() {
  level.puzzle.hum("");
  deal(wallflowers);
  for (int place = 1; place <= int(wallflowers.size()); ++place) {
    floor.at(place).on(Event::press, {"clerk", [this, place](Touch& touch) {
                                        touched = touch.place;
                                        ClickCheckFun(place);
                                      }});
    floor.at(place).on(Event::release, {"partner", [this, place](Touch& touch) {
                                          const bool led = std::hypot(touch.place.x - touched.x, touch.place.y - touched.y) > leads;
                                          if (asked && led) ClickCheckFun(place);
                                        }});
  }
}

void Dance::deal(const Numbered& pictures) {
  floor.deal(pictures);
  ask(0);
}

void Dance::ask(int place) {
  if (asked) mark(asked).gotoAndStop(1), floor.at(asked).glow.reset();
  asked = place;
  if (asked) mark(asked).gotoAndStop(2), floor.at(asked).glow = stage::Glow{0xffffffff, 10};
}

// While they walk, the clerk under the finger is meant: his new place has moved with him.
void Dance::ClickCheckFun(int place) {
  floor.land();
  if (place == asked || level.puzzle.solved()) return;
  level.sound.playsound("btn2");
  const int first = asked;
  ask(first ? 0 : place);
  if (first) funROtate(first, place);
}

void Dance::funROtate(int one, int other) {
  const int hat = floor.on(one);
  const bool couple = hat <= hats && floor.on(other) == hat;
  for (int place : {one, other})
    if (couple) floor.at(place).gotoAndStop(hat + hats);
  level.puzzle.hum("rotation_1");
  floor.travel(onward, 1, [this, one, other, couple] {
    for (int place : {one, other})
      if (!couple) stage().refuse(floor.at(leadsTo(place)));
    puz11checkfun();
  });
  for (int place = 1; place <= int(wallflowers.size()); ++place) floor.lift(place);  // the front row stands in front
  for (auto [place, far] : aside) giveWay(floor.at(place), far);
}

void Dance::giveWay(Clip& clerk, double far) const {
  const auto step = [&clerk, far](double part) { clerk.shaken = far * std::sin(part * M_PI); };
  stage().clock.tween({{&clerk.shaken, 0, 0, 1, step}}, time, Ease::linear, level.visit);
}

void Dance::puz11checkfun() {
  level.puzzle.hum("");
  for (int hat : floor.all())
    if (hat <= hats) return;
  level.puzzle.solve();
}

}  // namespace levels
