#include "framework/level.h"
#include "framework/puzzles/steppers.h"
#include "framework/puzzles/wheels.h"

namespace levels {

static const Reached blindsUp{"puzzle4", 2};

// A late afternoon in the prison library, every blind down. A painting shows how they like to hang; set that way
// behind a reading guard's back they run up, and the sun falls on a cabinet of shutters and lenses. Its one beam
// crosses the hall and burns through the rope that ties up the exit's lever.
static const LevelSheet level26 = {
    .number = 26,
    .row = {"main1", "main2", "main3", "main4"},
    .views = {{.number = 1, .scene = "main3", .scale = 1.5, .seen = "puzzle1", .neverRewinds = true, .gone = blindsUp},
              {.number = 3, .scene = "main4", .scale = 7, .rewound = ViewSheet::onFrame2ByButton},
              {.number = 4, .scene = "main2", .scale = 6, .tap = 6},
              {.number = 5, .scene = "main1", .scale = 7.5, .tap = 7}},
    .hotspots = {"zoom4", "zoom1", "zoom3"},
    .cameras = GuardSheet{.safe = "main1", .thrownOutOf = {1}},
    .patrol = GuardSheet{.says = {8, 9, 11}, .leaves = true},
    .puzzle = {.clip = "puz51", .back = "main2", .wait = 500, .chimes = PuzzleSheet::never},
    .door = {.opens = DoorSheet::onClick, .tapped = "puzzle16", .pointer = 90, .hides = {"main2"}},
    .tells = {{"blinds", blindsUp}},
    .solutions = {{1, "zoom3"}, {3, "zoom51"}},
    .tip = "tip.lenses",
};

static constexpr int lenses = 5, enough = 20, directions = 4;
static constexpr int around[lenses][4] = {{1, 2, 5, 6}, {3, 4, 7, 8}, {9, 10, 13, 14}, {11, 12, 15, 16}, {6, 7, 10, 11}};

class gamecontainer26 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the painting has been seen
  Value<int> puzzle4{values, "puzzle4"};    // the blind box: 1 its lid is off, 2 all blinds are up
  Value<int> puzzle6{values, "puzzle6"};    // the sun cabinet stands open
  Value<int> puzzle7{values, "puzzle7"};    // the lenses: 1 all glow, or skipped, 3 the beam has left
  Value<int> puzzle8{values, "puzzle8"};    // the exit's lever: 1 its rope smoulders, 2 it has fallen
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open
  Value<int> puzzle16{values, "puzzle16"};  // the free exit has been tapped

  Value<Numbered> ansar2{values, "ansar2", {5, 3, 4}, unsaved};  // the blinds: 1 covers no pane, 5 all four
  Wheels wheels{*this, {.answer = *ansar2, .effect = "btn1", .opensSilently = true, .pull = 36}};

  // How many sunbeams a shutter lets through, by where its notch points: above, right, below, left.
  Value<Numbered> sunbeams{values, "sunbeams", {2, 4, 9, 1, 4, 6, 1, 2, 6, 3, 1, 2, 9, 1, 7, 5,
                                                2, 4, 5, 3, 8, 9, 5, 4, 7, 5, 9, 8, 1, 9, 4, 7,
                                                5, 6, 1, 3, 9, 1, 6, 7, 6, 5, 8, 9, 1, 9, 8, 5,
                                                7, 2, 3, 5, 8, 2, 3, 7, 1, 2, 9, 7, 5, 8, 3, 6}, unsaved};
  Value<Numbered> wanted{values, "wanted", {2, 10}, unsaved};  // twenty, as digits

  Steppers shutters{*this, {.clip = "puz51",
                            .start = {1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1},
                            .goal = {1, 2, 1, 4, 2, 1, 2, 3, 1, 2, 1, 3, 1, 4, 1, 1},
                            .last = 4,
                            .angle = 90,
                            .time = 200,
                            .hurries = true,
                            .glow = stage::Glow{0x66ccffff, 5},
                            .moved = [this] { finacheck(); },
                            .right = [this] { return allGlow(); }}};

 public:
  explicit gamecontainer26(stage::Stage& stage) : Level(stage, level26) {
    shows("d", *ansar2);
    shows("k", *sunbeams);
    shows("t", *wanted);
    props.add(Box{.clip = "puz3", .progress = puzzle4, .lock = wheels, .clueSeen = once(puzzle1), .chimes = true});
    props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return reached(blindsUp); }, .chimes = true});
    props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = once(puzzle7, 3), .sound = {}, .byItself = true});
  }

 private:
  int throughLens(int lens) const {
    int beams = 0;
    for (int shutter : around[lens - 1]) beams += (*sunbeams)[size_t((shutter - 1) * directions + shutters.step(shutter))];
    return beams;
  }

  bool allGlow() const {
    for (int lens = 1; lens <= lenses; ++lens)
      if (throughLens(lens) != enough) return false;
    return true;
  }

  // Which lenses glow.
  void finacheck() {
    for (int lens = 1; lens <= lenses; ++lens)
      clip("puz51.g" + std::to_string(lens)).gotoAndStop(throughLens(lens) == enough ? 2 : 1);
  }
};

std::unique_ptr<Level> make26(stage::Stage& stage) { return std::make_unique<gamecontainer26>(stage); }

}  // namespace levels
