#include "levels/gamecontainer33/xrays.h"

#include <algorithm>
#include <numeric>

#include "framework/level.h"

namespace levels {

enum Cell { dark = 1, bright, struck, fixed };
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

std::vector<XRays::Line> XRays::lines(const Film& film) {
  std::vector<Line> all;
  const int side = int(film.rows.size());
  for (const std::string direction : {"row", "column"})
    for (int line = 0; line < side; ++line) {
      Line& made = all.emplace_back(Line{direction + std::to_string(line + 1) + "_", {}, {}});
      bool inGroup = false;
      for (int step = 0; step < side; ++step) {
        const int row = direction == "row" ? line : step, column = direction == "row" ? step : line;
        made.cells.push_back(row * side + column + 1);
        const bool shines = film.rows[size_t(row)][size_t(column)] == '#';
        if (shines && !inGroup) made.groups.push_back(0);
        if (shines) ++made.groups.back();
        inGroup = shines;
      }
    }
  return all;
}

bool XRays::shines(int k) const { return cell(k).frame() == bright || cell(k).frame() == fixed; }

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
    write(all[size_t(k)], -.7 * numberSize, (k + .5) * size, -numberSize, 0);
    write(all[size_t(side + k)], (k + .5) * size, -.8 * numberSize, 0, -numberSize);
  }
  checkfun_33_1();
}

// The last group's number stands beside the film, the others before it.
void XRays::write(const Line& line, double x, double y, double stepX, double stepY) const {
  for (size_t group = line.groups.size(); group--; x += stepX, y += stepY) {
    Clip& number = level.place(holder(), "number", line.name + std::to_string(group + 1));
    number.x = x, number.y = y;
    number.piece("txt").write(line.groups[group]);
  }
}

void XRays::clickFun_33_1(int k) {
  Clip& touched = cell(k);
  if (touched.frame() != dark && touched.frame() != bright) return;
  level.sound.playsound("click");
  level.hints.GlowVisFalseFun();
  touched.gotoAndStop(touched.frame() == dark ? bright : dark);
  checkfun_33_1();
  finalcheckfun9();
}

void XRays::checkfun_33_1() {
  for (const Line& line : lines(film())) {
    const int shining = int(std::count_if(line.cells.begin(), line.cells.end(), [this](int k) { return shines(k); }));
    const bool full = shining == std::accumulate(line.groups.begin(), line.groups.end(), 0);
    for (int k : line.cells)
      if (full && cell(k).frame() <= bright) cell(k).gotoAndStop(shines(k) ? fixed : struck);
    int reached = 0;
    for (size_t group = 1; group <= line.groups.size(); ++group) {
      reached += line.groups[group - 1];
      const bool done = full || (group < line.groups.size() && shining >= reached);
      clip(holder() + "." + line.name + std::to_string(group)).alpha = done ? dim : 1;
    }
  }
}

void XRays::finalcheckfun9() {
  const Film& present = film();
  const int side = int(present.rows.size());
  for (int k = 0; k < side * side; ++k)
    if (present.rows[size_t(k / side)][size_t(k % side)] == '#' && cell(k + 1).frame() != fixed) return;
  Clip& out = clip("puz51.films.out" + std::to_string(number()));
  out.visible = true, out.alpha = 0;
  stage().tween(out, {.alpha = 1}, outComes, Ease::out, level.visit);
  level.sound.playsound("btn2");
  if (number() == int(films.size())) return level.puzzle.solve();
  const int held = level.input.hold();
  after(outShows, [this, held] {
    level.input.release(held);
    clip("puz51.films").gotoAndStop(number() + 1);
    layOut();
  });
}

}  // namespace levels
