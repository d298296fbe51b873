#pragma once
#include "framework/unit.h"

namespace levels {

// Three films to develop, one after the other. The numbers at a row or column tell how many of its cells shine, group by
// group. Where they do, the other cells of the line are struck out, until one of its bright cells is dark again.
class XRays : public Unit {
 public:
  explicit XRays(Level&);
  void layOut();                 // the film that shows is dark again; those before it stay out

 private:
  enum Cell { dark = 1, bright, struck };
  struct Film {
    std::string cells;           // how they are called: `a1` ...
    std::vector<std::string> rows;
    bool shines(int cell) const;
  };
  struct Line {
    std::string name;            // of its numbers: `row1_` and a 1 for the first
    std::vector<int> cells, numbers;
  };
  static const std::vector<Film> films;
  int number() const { return clip("puz51.films").frame(); }
  const Film& film() const { return films[size_t(number()) - 1]; }
  std::string holder() const { return "puz51.films.grid" + std::to_string(number()); }
  Clip& cell(int k) const { return clip(holder() + "." + film().cells + std::to_string(k)); }
  static std::vector<Line> lines(const Film&);
  static bool isFound(const Line&, size_t number, unsigned shining);
  bool shines(int k) const { return cell(k).frame() == bright; }
  void write(const Line&, double x, double y, double stepX, double stepY) const;
  void clickFun_33_1(int cell);  // a cell is touched
  void checkfun_33_1();          // rows and columns are counted
  void finalcheckfun9();         // is the film out?
};

}  // namespace levels
