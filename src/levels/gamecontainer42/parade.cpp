/*
 * Turns each trumpet press into a march along one row or column of the field and looks for the
 * face afterwards. The press becomes a list of places, the one marched towards first; whoever has
 * a gap ahead moves up, and the finished field is compared with the face place by place.
 */
#include "levels/gamecontainer42/parade.h"

#include <algorithm>

#include "framework/level.h"
#include "framework/puzzles/pressed.h"

namespace levels {

// Recruits are numbered 1 to 25, so 26 is free to mean an empty square in the same list.
static constexpr int rows = 7, columns = 5, sand = 26;
static constexpr double step = 160;

static constexpr int o = sand;
static const Numbered start = {o,  o,  4,  o,  21,   //
                               o,  5,  8,  o,  17,   //
                               o,  6,  9,  14, 18,   //
                               1,  7,  10, 15, 22,   //
                               2,  o,  11, 16, 23,   //
                               3,  o,  12, 19, 24,   //
                               o,  o,  13, 20, 25};
static const Numbered face = {o,  o,  o,  o,  o,     //
                              5,  4,  o,  17, 21,    // ears
                              1,  8,  9,  14, 18,    //
                              2,  6,  10, 15, 22,    // eyes
                              3,  7,  11, 16, 23,    //
                              o,  12, 19, 24, o,     // nose
                              o,  13, 20, 25, o};    // tongue

Parade::Parade(Level& level) : Unit(level), field(level, "puz51", "q", step) {
  level.puzzle.layOut = [this] { z43listen(); };
  level.puzzle.putRight = [this] { field.deal(face); };
}

void Parade::z43listen() {
  field.deal(start);
  for (int t = 1; t <= 2 * (rows + columns); ++t)
    clip("puz51.n" + std::to_string(t)).on(Event::press, {"trumpet", [this, t] { z43listenfun(t); }});
}

// First the rows to the right, then to the left, then the columns down, then up.
void Parade::z43listenfun(int trumpet) {
  field.land();
  if (level.puzzle.solved()) return;
  level.sound.playsound("btn4");
  showPressed(level, clip("puz51.n" + std::to_string(trumpet)));
  const bool along = trumpet <= 2 * rows;
  // Trumpet 9 gives (9 - 1) % 7 = 1, the second row, places 6 to 10; trumpet 16 gives (16 - 14 -
  // 1) % 5 = 1, the second column.
  const int nth = along ? (trumpet - 1) % rows : (trumpet - 2 * rows - 1) % columns;
  std::vector<int> line;
  for (int k = 0; k < (along ? columns : rows); ++k) line.push_back(along ? nth * columns + k + 1 : k * columns + nth + 1);
  // z4movfun needs the edge marched towards in front, which for right and down is the highest
  // place.
  if (trumpet <= rows || (!along && trumpet <= 2 * rows + columns)) std::reverse(line.begin(), line.end());
  z4movfun(line);
}

void Parade::z4movfun(const std::vector<int>& line) {
  std::vector<Places::Way> marching;
  // One gap makes room for everybody behind it. If o, 5, 8, o, 17 is sent right, 17 stays, 8 and 5
  // step on, and the row reads o, o, 5, 8, 17.
  bool room = field.on(line.front()) == sand;
  for (size_t k = 1; k < line.size(); ++k) {
    const bool nobody = field.on(line[k]) == sand;
    if (room && !nobody) marching.push_back({line[k], line[k - 1]});
    room = room || nobody;
  }
  // Only a line without any gap is refused; if there are gaps but nobody behind them, nothing
  // happens.
  if (!marching.empty()) field.travel(marching, sand, [this] { z43checkans(); });
  else if (!room) stage().refuse(field.at(line.front()));  // who stands at the edge
}

void Parade::z43checkans() {
  if (field.all() == face) level.puzzle.solve();
}

}  // namespace levels
