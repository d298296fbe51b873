#pragma once
#include <cairo.h>

#include <condition_variable>
#include <cstdint>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <thread>
#include <unordered_map>
#include <vector>

#include "stage/geometry.h"

namespace stage {

// How large a thing is shown, and how turned: pixels to a unit, in 1/4096. A matrix without its place.
struct Shape {
  int a = 0, b = 0, c = 0, d = 0;

  static Shape of(const Matrix&);
  Matrix matrix() const { return {a / 4096., b / 4096., c / 4096., d / 4096., 0, 0}; }
  double scale() const { return std::sqrt(std::abs(double(a) * d - double(b) * c)) / 4096; }
  auto operator<=>(const Shape&) const = default;
};

// A picture or a text, finished: the pixels of one shape, ready to be laid on the screen.
struct Print {
  Shape shape;
  int x = 0, y = 0, w = 0, h = 0;  // in pixels, from the clip's 0,0
  bool opaque = false;
  std::shared_ptr<cairo_surface_t> pixels;  // null: there is nothing to see
};
using PrintPtr = std::shared_ptr<const Print>;

// What prints are made of. Two of the same id are the same thing to see.
struct Motif {
  uint64_t id = 0;
  std::function<Box()> measure;                       // in its own units
  std::function<void(cairo_t*, const Matrix&)> draw;  // the matrix leads to pixels
  std::function<double()> softEdge = {};              // how far it may reach beyond its measure
};

uint64_t fingerprint(std::string_view, uint64_t from = 1469598103934665603ull);

// Every print of the program. To draw one takes milliseconds, so they are kept: in memory while there is
// room, and in folders from one start to the next.
class Prints {
 public:
  Prints();
  ~Prints();

  // `shipped` came with the game and is only read; `own` grows with what the player sees. Either may be empty.
  void keepIn(std::string shipped, std::string own);

  Box size(const Motif&);
  bool has(const Motif&, Shape);                            // without drawing it first
  std::optional<Shape> likeliest(const Motif&, Shape);      // of all shapes at hand the best one to stretch
  void order(const Motif&, Shape);                          // gets it ready in the background
  PrintPtr get(const Motif&, Shape);                        // waits until it is ready
  void trim();                                              // forgets what nobody has looked at lately
  void finish();                                            // waits until all that was ordered is ready
  void clearOut();                                          // takes from the own folder what nobody has asked for in this run

  static constexpr size_t memory = 48 << 20;

 private:
  struct Kept {
    PrintPtr print;
    uint64_t used = 0;
  };
  struct Known {
    std::optional<Box> size;
    std::map<Shape, Kept> prints;
    std::map<Shape, std::string> files;
    bool looked = false;                 // into the folders
  };
  struct Job {
    Motif motif;
    Shape shape;
  };

  Known& known(const Motif&);
  PrintPtr find(const Motif&, Shape);
  void make(const Job&, std::unique_lock<std::mutex>&);
  void work();

  std::string shipped, own;
  std::mutex lock;  // for all below
  std::unordered_map<uint64_t, Known> all;
  uint64_t uses = 0;
  size_t bytes = 0;
  std::deque<Job> jobs;
  std::vector<std::pair<uint64_t, Shape>> underWay;
  std::vector<std::thread> workers;
  std::condition_variable more, done;
  bool ends = false;
};

Prints& prints();

}  // namespace stage
