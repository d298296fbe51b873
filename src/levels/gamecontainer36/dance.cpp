#include "levels/gamecontainer36/dance.h"

#include "framework/level.h"

namespace levels {

static constexpr int hats = 7;  // a dancer's picture is his own, and so many more
static constexpr double moves = 250, looks = 200;
static const Numbered wallflowers = {1, 1, 6, 6, 5, 5, 4, 4, 3, 3, 2, 2, 7, 7};
static const std::vector<std::vector<int>> rounds = {{3, 7, 10, 6}, {5, 9, 12, 8}, {1, 4, 7, 3}, {8, 12, 14, 11}, {7, 11, 13, 10}, {2, 5, 8, 4}};

Dance::Dance(Level& level) : Unit(level), floor(level, "puz11", "n", moves) {
  level.puzzle.putRight = [this] {
    Numbered dancing = wallflowers;
    for (int& hat : dancing) hat += hats;
    deal(dancing);
  };
}

void Dance::layOut() {
  deal(wallflowers);
  for (int place = 1; place <= int(wallflowers.size()); ++place)
    floor.at(place).on(Event::press, {"clerk", [this, place] { ClickCheckFun(place); }});
}

void Dance::deal(const Numbered& pictures) {
  floor.deal(pictures);
  asked = 0;
  for (int place = 1; place <= int(pictures.size()); ++place) mark(place).gotoAndStop(1);
}

void Dance::ClickCheckFun(int place) {
  if (place == asked || level.puzzle.solved()) return;
  level.sound.playsound("btn2");
  mark(place).gotoAndStop(2);
  floor.at(place).glow = stage::Glow{0xffffffff, 10};
  if (!asked) return void(asked = place);
  const int first = std::exchange(asked, 0);
  held = level.input.hold();
  after(looks, [this, first, place] { funROtate(first, place); });
}

void Dance::funROtate(int one, int other) {
  const int hat = floor.on(one);
  const bool couple = hat <= hats && floor.on(other) == hat;
  for (int place : {one, other}) {
    mark(place).gotoAndStop(1);
    floor.at(place).glow.reset();
    if (couple) floor.at(place).gotoAndStop(hat + hats);
  }
  level.puzzle.hum("rotation_1");
  turn(0);
}

void Dance::turn(size_t round) {
  if (round == rounds.size()) return puz11checkfun();
  const std::vector<int>& ring = rounds[round];
  std::vector<Places::Way> ways;
  stage::Point middle;
  for (size_t k = 0; k < ring.size(); ++k) {
    const Clip& place = floor.at(ring[k]);
    middle.x += place.x / double(ring.size()), middle.y += place.y / double(ring.size());
    ways.push_back({ring[k], ring[(k + 1) % ring.size()]});
  }
  floor.travel(ways, 1, [this, round] { turn(round + 1); }, middle);
}

void Dance::puz11checkfun() {
  level.puzzle.hum("");
  for (int hat : floor.all())
    if (hat <= hats) return level.input.release(held);
  level.puzzle.solve();
}

}  // namespace levels
