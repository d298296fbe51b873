/*
 * Plays a number-logic puzzle in three rounds, using each clip's current frame as the only record
 * of progress. `layOut` builds the grid and its numbers for whichever film `puz51.films` shows. A
 * press then toggles one cell, `checkfun_33_1` refreshes struck cells and dimmed numbers from the
 * bright cells, and `finalcheckfun9` compares the grid with the solution. A finished film either
 * leads to the next round or, after the last, solves the level's puzzle.
 */
#include "levels/gamecontainer33/xrays.h"

#include <bit>

#include "framework/level.h"

namespace levels {

static constexpr double size = 40, numberSize = 22;
static constexpr double dim = .5, outComes = 300, outShows = 900;

// Each has one solution only.
const std::vector<XRays::Film> XRays::films = {
    {"a", {".##..",
           "##..#",
           ".####",
           ".####",
           ".#..#"}},    // a dog
    {"b", {".##...",
           "###.##",
           "..####",
           "..##..",
           "...#..",
           ".###.."}},   // a rubber duck
    {"c", {".#####.",
           "..###..",
           "######.",
           "..###..",
           "#######",
           "#.###..",
           "..###.."}}};  // ribs

XRays::XRays(Level& level) : Unit(level) {
  level.puzzle.layOut = [this] { layOut(); };
}

// Cells count from 1, row by row, in a square film: in the five-wide dog, 8 gives place 7, so row
// 1, column 2, counted from 0.
bool XRays::Film::shines(int k) const {
  const size_t side = rows.size(), place = size_t(k) - 1;
  return rows[place / side][place % side] == '#';
}

// Some cells of a line, a bit each.
using Bits = unsigned;

template <class Shines>
static Bits bits(const std::vector<int>& cells, Shines shines) {
  Bits all = 0;
  for (size_t k = 0; k < cells.size(); ++k) all |= Bits(shines(cells[k])) << k;
  return all;
}

// A group starts where the cell before it is dark; for the first cell that test is 1 / 2 = 0, so
// it needs no special case. The row `##..#` is 19 and gives the masks 3 and 16.
static std::vector<Bits> groups(Bits shining) {
  std::vector<Bits> all;
  for (Bits cell = 1; cell <= shining; cell *= 2) {
    if (!(shining & cell)) continue;
    if (!(shining & cell / 2)) all.push_back(0);
    all.back() |= cell;
  }
  return all;
}

static std::vector<int> numbers(Bits shining) {
  std::vector<int> all;
  for (Bits group : groups(shining)) all.push_back(std::popcount(group));
  return all;
}

// All rows come before all columns, and `layOut` relies on that when it takes the columns from
// index `side` on.
std::vector<XRays::Line> XRays::lines(const Film& film) {
  std::vector<Line> all;
  const int side = int(film.rows.size());
  for (const std::string direction : {"row", "column"})
    for (int line = 0; line < side; ++line) {
      Line& made = all.emplace_back(Line{direction + std::to_string(line + 1) + "_", {}, {}});
      for (int step = 0; step < side; ++step)
        made.cells.push_back(direction == "row" ? line * side + step + 1 : step * side + line + 1);
      made.numbers = numbers(bits(made.cells, [&film](int k) { return film.shines(k); }));
    }
  return all;
}

// Whether this number's group is there and can't be another one's: it lies there however the line may end.
bool XRays::isFound(const Line& line, size_t number, unsigned shining) {
  // Tries every way the line could end, 128 at most for seven cells. With 2 and 1 in five cells
  // and the first two bright, the ends are 11 and 19: the 2 is the mask 3 in both and is found,
  // the 1 moves and is not. If no end fits, nothing is found.
  Bits there = 0;
  for (Bits end = 0; end < 1u << line.cells.size(); ++end) {
    if ((end & shining) != shining || numbers(end) != line.numbers) continue;
    const Bits group = groups(end)[number];
    if ((group & shining) != group || (there && there != group)) return false;
    there = group;
  }
  return there;
}

void XRays::layOut() {
  const int side = int(film().rows.size());
  for (int k = 1; k <= side * side; ++k) {
    Clip& made = level.place(holder(), "cell", film().cells + std::to_string(k));
    made.x = ((k - 1) % side + .5) * size, made.y = ((k - 1) / side + .5) * size;
    made.gotoAndStop(dark);
    made.on(Event::press, {"cell", [this, k] { clickFun_33_1(k); }});
  }
  const std::vector<Line> all = lines(film());
  for (int k = 0; k < side; ++k) {
    write(all[size_t(k)], -numberSize, (k + .5) * size, -numberSize, 0);
    write(all[size_t(side + k)], (k + .5) * size, -.8 * numberSize, 0, -numberSize);
  }
  checkfun_33_1();
}

// The last group's number stands beside the film, the others before it.
void XRays::write(const Line& line, double x, double y, double stepX, double stepY) const {
  // The index is tested before it is lowered, so the loop ends with group 0. For 2 and 1 beside a
  // row, the 1 stands at -22 and the 2 at -44.
  for (size_t group = line.numbers.size(); group--; x += stepX, y += stepY) {
    Clip& number = level.place(holder(), "number", line.name + std::to_string(group + 1));
    number.x = x, number.y = y;
    number.piece("txt").write(line.numbers[group]);
  }
}

void XRays::clickFun_33_1(int k) {
  Clip& touched = cell(k);
  level.sound.playsound("click");
  if (touched.frame() == struck) return stage().refuse(touched);
  level.hints.GlowVisFalseFun();
  touched.gotoAndStop(touched.frame() == dark ? bright : dark);
  checkfun_33_1();
  finalcheckfun9();
}

// Clearing needs a pass of its own: each cell lies in a row and a column, so clearing line by line
// would wipe strikes just made by another line. Only group sizes count here, not their places: in
// the dog's third row, cells 1 to 4 bright match the 4 and strike cell 5, although the solution
// wants 2 to 5.
void XRays::checkfun_33_1() {
  const std::vector<Line> all = lines(film());
  for (const Line& line : all)
    for (int k : line.cells)
      if (!shines(k)) cell(k).gotoAndStop(dark);
  for (const Line& line : all) {
    const Bits shining = bits(line.cells, [this](int k) { return shines(k); });
    for (int k : line.cells)
      if (numbers(shining) == line.numbers && !shines(k)) cell(k).gotoAndStop(struck);
    for (size_t group = 0; group < line.numbers.size(); ++group)
      clip(holder() + "." + line.name + std::to_string(group + 1)).alpha = isFound(line, group, shining) ? dim : 1;
  }
}

void XRays::finalcheckfun9() {
  const int side = int(film().rows.size());
  for (int k = 1; k <= side * side; ++k)
    if (shines(k) != film().shines(k)) return;
  Clip& out = clip("puz51.films.out" + std::to_string(number()));
  out.visible = true, out.alpha = 0;
  stage().tween(out, {.alpha = 1}, outComes, Ease::out, level.visit);
  level.sound.playsound("btn2");
  if (number() == int(films.size())) return level.puzzle.solve();
  // Input stays held until the next film is due, so the finished grid can't be changed meanwhile.
  const int held = level.input.hold();
  after(outShows, [this, held] {
    level.input.release(held);
    // The frame must change before `layOut`, which takes the film, its grid and its cell names
    // from it.
    clip("puz51.films").gotoAndStop(number() + 1);
    layOut();
  });
}

}  // namespace levels
