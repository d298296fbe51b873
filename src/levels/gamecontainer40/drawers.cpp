/*
 * A press on a drawer first moves the things in its line, then measures anew how far each drawer
 * can come out, and last compares three squares with their goals. Things live in the hall and
 * drawers only as lengths in out, so both must be read together to know whether a square is free.
 * Order matters throughout, because a drawer measured earlier takes squares from those measured
 * later.
 */
#include "levels/gamecontainer40/drawers.h"

#include <algorithm>

#include "framework/level.h"
#include "framework/puzzles/pressed.h"

namespace levels {

enum Thing { director = 1, dog, files, nothing };
static constexpr double glides = 200;

// Six rows of squares; the first and the last have two less, for the corners are wall.
static constexpr int D = director, d = dog, b = files, o = nothing;
static const Numbered start = {o, o, o, o, o, o,        //
                               o, b, o, b, b, b, b, o,  //
                               o, b, b, b, D, b, b, o,  //
                               o, o, d, b, b, d, b, b,  //
                               o, o, b, b, b, b, b, b,  //
                               o, b, o, o, o, o};
// Either dog will do on either dog square, since only the kind of thing is compared. The starting
// square serves putRight alone.
struct Goal {
  int square;
  Thing thing;
  int from;  // where it stands at the start
};
static constexpr Goal goals[] = {{3, director, 19}, {16, dog, 25}, {20, dog, 28}};

// Twenty lines, each from its drawer's wall: six columns from above and from below, four rows from the left and the right.
static constexpr int upright = 12;
// Index 0 stays blank so that drawers count from 1: 1 to 6 from above, 7 to 12 from below, 13 to
// 16 from the left, 17 to 20 from the right. The constant upright depends on this order.
static const std::vector<std::vector<int>> lines = [] {
  std::vector<std::vector<int>> all(1);
  auto bothWays = [&all](const std::vector<std::vector<int>>& some) {
    all.insert(all.end(), some.begin(), some.end());
    for (const auto& line : some) all.emplace_back(line.rbegin(), line.rend());
  };
  std::vector<std::vector<int>> columns, rows;
  for (int c = 0; c < 6; ++c) columns.push_back({1 + c, 8 + c, 16 + c, 24 + c, 32 + c, 39 + c});
  for (int first : {7, 15, 23, 31}) {
    rows.emplace_back();
    for (int c = 0; c < 8; ++c) rows.back().push_back(first + c);
  }
  bothWays(columns), bothWays(rows);
  return all;
}();

Drawers::Drawers(Level& level) : Unit(level), hall(level, "puz11", "q", glides) {
  level.puzzle.layOut = [this] { layOut(); };
  level.puzzle.putRight = [this] {
    Numbered right = start;
    for (const Goal& goal : goals) std::swap(right[size_t(goal.square)], right[size_t(goal.from)]);
    deal(right);
  };
}

void Drawers::layOut() {
  deal(start);
  for (int k = 1; k <= count; ++k)
    clip("puz11.n" + std::to_string(k)).on(Event::press, {"drawer", [this, k] { z43listenfun(k); }});
}

void Drawers::deal(const Numbered& things) {
  // At the start drawer 16 thus covers 31 and 32, and drawer 7 stops after 39. In its turn, 7
  // would have run over 39, 32 and 24 and shortened 15 and 16.
  static constexpr int late = 7;  // lets the one across come out first
  hall.deal(things);
  out.fill(0);
  for (int k = 1; k <= count; ++k)
    if (k != late) checkhitfun1(k);
  checkhitfun1(late);
  showDrawers();
}

bool Drawers::empty(int square) const { return hall.on(square) == nothing; }

bool Drawers::covers(int drawer, int square) const {
  const auto wall = lines[size_t(drawer)].begin(), front = wall + out[size_t(drawer)];
  return std::find(wall, front, square) != front;
}

bool Drawers::covered(int square, int but) const {
  for (int k = 1; k <= count; ++k)
    if (k != but && covers(k, square)) return true;
  return false;
}

bool Drawers::crossed(int square, int drawer) const {
  for (int k = 1; k <= count; ++k)
    if ((k <= upright) != (drawer <= upright) && covers(k, square)) return true;
  return false;
}

void Drawers::z43listenfun(int drawer) {
  hall.land();
  if (level.puzzle.solved()) return;
  level.sound.playsound("btn10");
  level.hints.GlowVisFalseFun();
  showPressed(level, clip("puz11.n" + std::to_string(drawer)));
  z4movfun(drawer);
  // The touched drawer is measured before the rest, so it gets the room that its push has made,
  // and the others stop at it.
  checkhitfun1(drawer);
  checkhitfun2();
  showDrawers();
  z43checkans();
}

// Whatever has room moves away from the wall, the farthest first. An empty square under a drawer that crosses ends the push;
// if nothing can move, that drawer shakes.
void Drawers::z4movfun(int drawer) {
  // From the start, drawer 18 finds 15 empty and moves six things, 16 to 15 first and 21 to 20
  // last. Drawer 13 gets nowhere: 9 is empty but under drawer 2, so the thing on 8 has no room and
  // drawer 2 shakes. A drawer from the opposite wall doesn't end a push; it is shortened when
  // measured again. Against the far wall nothing shakes.
  const std::vector<int>& line = lines[size_t(drawer)];
  std::vector<Places::Way> pushed;
  const auto end = std::find_if(line.begin(), line.end(), [&](int square) { return empty(square) && crossed(square, drawer); });
  bool room = false;  // on the square behind
  for (auto square = end; square != line.begin();) {
    --square;
    const bool moves = !empty(*square) && room;
    if (moves) pushed.push_back({*square, *(square + 1)});
    room = moves || empty(*square);
  }
  if (!pushed.empty()) return hall.travel(pushed, nothing, [] {});
  for (int k = 1; k <= count; ++k)
    if (end != line.end() && covers(k, *end)) stage().refuse(clip("puz11.p" + std::to_string(k)));
}

void Drawers::checkhitfun1(int drawer) {
  const std::vector<int>& line = lines[size_t(drawer)];
  int& squares = out[size_t(drawer)] = 0;
  while (squares < int(line.size()) && empty(line[size_t(squares)]) && !covered(line[size_t(squares)], drawer)) ++squares;
}

void Drawers::checkhitfun2() {
  for (int k = 1; k <= count; ++k) checkhitfun1(k);
}

void Drawers::showDrawers() const {
  for (int k = 1; k <= count; ++k) stage().glide(clip("puz11.p" + std::to_string(k)), out[size_t(k)] + 1);
}

void Drawers::z43checkans() {
  for (const Goal& goal : goals)
    if (hall.on(goal.square) != goal.thing) return;
  level.puzzle.solve();
}

}  // namespace levels
