#pragma once
#include <cairo.h>

#include <chrono>
#include <condition_variable>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <thread>
#include <unordered_map>
#include <vector>

#include "stage/geometry.h"

namespace stage {

inline const int processors = std::clamp(int(std::thread::hardware_concurrency()), 1, 4);  // so many at most work for the game

// How large a thing is shown, and how turned: a matrix without its place, in pixels to a unit and so fine that
// what fills the window fills it to the last pixel.
struct Shape {
  static constexpr double one = 1 << 20;
  int a = 0, b = 0, c = 0, d = 0;

  static Shape of(const Matrix&);
  Matrix matrix() const { return {a / one, b / one, c / one, d / one, 0, 0}; }
  double scale() const { return std::sqrt(std::abs(double(a) * d - double(b) * c)) / one; }
  auto operator<=>(const Shape&) const = default;
};

// A picture or a text, finished: the pixels of one shape, ready to be laid on the screen.
struct Print {
  Shape shape;
  int x = 0, y = 0, w = 0, h = 0;  // in pixels, from the clip's 0,0
  cairo_rectangle_int_t solid{};   // of its pixels, those through which nothing shines
  bool opaque() const { return solid.width == w && solid.height == h; }
  std::shared_ptr<cairo_surface_t> pixels = {};  // null: there is nothing to see
};
using PrintPtr = std::shared_ptr<const Print>;

// What prints are made of. Two of the same id are the same thing to see.
struct Motif {
  uint64_t id = 0;
  std::function<Box()> measure;                       // in its own units
  std::function<void(cairo_t*, const Matrix&)> draw;  // the matrix leads to pixels
  std::function<double()> softEdge = {};              // how far it may reach beyond its measure
  std::function<bool()> lasts = {};                   // false: the next start may draw it better
  bool goesOn = false;                                // beyond its measure there is more, which nobody will see
};
Motif partOf(const Motif&, Box);

uint64_t fingerprint(std::string_view, uint64_t from = 1469598103934665603ull);

// Gives a print its pixels, which lie in this memory. Cairo copies opaque ones, and mixes the others with what lies below.
PrintPtr printOf(Print, uint32_t* pixels, std::shared_ptr<void> memory);

// Every print of the program. To draw one takes milliseconds, so they are kept: in memory while there is
// room, and in folders from one start to the next.
class Prints {
 public:
  Prints();
  ~Prints();

  // `shipped` came with the game and is only read; `own` grows with what the player sees, up to `most` bytes. Either may
  // be empty.
  void keepIn(std::string shipped, std::string own, std::uintmax_t most = 150 << 20);
  void resized();  // the window: what is drawn from now on is for another one

  Box size(const Motif&);
  bool has(const Motif&, Shape);                            // without drawing it first
  std::optional<Shape> likeliest(const Motif&, Shape);      // of all shapes at hand the best one to stretch
  void order(const Motif&, Shape);                          // gets it ready in the background
  PrintPtr get(const Motif&, Shape);                        // waits until it is ready
  void expect(const std::vector<std::pair<Motif, Shape>>&);  // orders them, and keeps them until others are expected
  void trim();                                              // forgets what nobody has looked at lately
  bool finish();                                            // waits until all that was ordered is ready; false: some can't be kept
  void clearOut();                                          // takes from the own folder what nobody has asked for in this run

  static constexpr size_t memory = 36 << 20;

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
    double pixels;  // the largest is begun first, so that all are done sooner
    int windowSize;
  };

  Known& known(const Motif&);
  PrintPtr find(const Motif&, Shape);
  void make(const Job&, std::unique_lock<std::mutex>&);
  void write(std::unique_lock<std::mutex>&);
  void makeRoom(std::uintmax_t bytes, std::unique_lock<std::mutex>&);
  void work();

  std::string shipped, own;
  std::uintmax_t most = 0;
  std::mutex lock;  // for all below
  std::unordered_map<uint64_t, Known> all;
  std::set<std::pair<uint64_t, Shape>> expected;
  uint64_t uses = 0;
  size_t bytes = 0;
  std::vector<Job> jobs;
  std::vector<std::pair<uint64_t, Shape>> underWay;
  std::vector<std::pair<Motif, PrintPtr>> unwritten;
  int windowSize = 0;  // counts up when it changes
  std::chrono::steady_clock::time_point settled;  // until then the window may only be passing through its size
  std::uintmax_t unchecked = UINTMAX_MAX / 2;     // bytes written since somebody looked how large the folder is
  int writing = 0;                       // workers that write one down
  bool allWritten = true;
  std::vector<std::thread> workers;
  std::condition_variable more, done;
  bool ends = false;
};

Prints& prints();

}  // namespace stage
