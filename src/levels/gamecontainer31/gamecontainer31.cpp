#include <algorithm>

#include "framework/level.h"
#include "framework/puzzles/rings.h"
#include "framework/puzzles/wheels.h"

namespace levels {

// The eye doctor is out, and his model eye keeps the exit. Red letters that vanish in the cameras' red light open the
// light box behind the guard, and with it the waiting-room clock, whose numbers are out of order. Put right it strikes
// bedtime: the tired eye's lid comes down, and the way out is free.
static const LevelSheet level31 = {
    .number = 31,
    .row = {"main1", "main2", "main4", "main3"},
    .views = {{.number = 1,
               .scene = "main3",
               .rewound = ViewSheet::onFrame2,
               .paper = true,
               .growsAt = "a2",
               .gone = Reached{"puzzle4", 2},
               .watched = ViewSheet::useless,
               .way = 3},
              {.number = 3, .scene = "main4", .scale = .8, .way = 5, .solution = 132},
              {.number = 4, .scene = "main2", .scale = 1.3, .way = 2},
              {.number = 5, .scene = "main1", .scale = 5}},
    .hotspots = {"zoom5", "zoom4", "zoom1", "zoom3"},
    .cameras = GuardSheet{.safe = "main1", .way = 61, .thrownOutOf = {1}},
    .alarm = GuardSheet{.thrownOutOf = {4, 51}},
    .patrol = GuardSheet{.safe = "main1", .way = 71, .wayRun = 81},
    .puzzle = {.back = "main2", .wait = 500, .ends = 2500, .savesLabel = true},
    .door = {.hides = {"main2"}},
    .sign = SignSheet{.clip = "statingpanel", .variable = "puzzle9", .sound = "arrowsnd"},
    .tip = "tip.clock",
};

class gamecontainer31 : public Level {
  Value<int> puzzle9{values, "puzzle9"};    // the sign before the exit has been read
  Value<int> puzzle1{values, "puzzle1"};    // the eye chart has been looked at
  Value<int> puzzle4{values, "puzzle4"};    // the light box: 1 its blind is up, 2 its letters are right
  Value<int> puzzle6{values, "puzzle6"};    // the clock's case is open
  Value<int> puzzle7{values, "puzzle7"};    // the clock: 1 in order or skipped, 3 it has struck
  Value<int> puzzle8{values, "puzzle8"};    // the eye: 1 tired, 2 its lid is down
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  // Where the chart's letters point, row by row: 1 right, 2 down, 3 left, 4 up. They spread like a fountain.
  Value<Numbered> ansar2{values, "ansar2", {2, 3, 2, 1, 3, 3, 2, 1, 1}, unsaved};
  Wheels wheels{*this, {.answer = *ansar2, .effect = "btn1", .button = ""}};

  // The clock's twelve places, from the top against its own way. Two buttons turn all numbers, the third one swaps the
  // two beside the top. Two pairs have changed places: one stands there already, the other has to be turned there.
  const Numbered order{6, 7, 4, 5, 8, 3, 2, 1, 10, 11, 12, 9};
  Rings clock{*this, {.clip = "puz11",
                      .start = {6, 9, 8, 5, 4, 3, 2, 1, 10, 11, 12, 7},
                      .goal = order,
                      .rings = {{{12, 11, 10, 9, 8, 7, 6, 5, 4, 3, 2, 1}},
                                {{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12}},
                                {{2, 12}, "Swap1"}},
                      .moved = [this] { lightLinks(); }}};

 public:
  explicit gamecontainer31(stage::Stage& stage) : Level(stage, level31) {
    shows("d", *ansar2);
    props.add(Paper{.clip = "puz1", .progress = puzzle1, .legible = [this] { return !guards.awake("main3"); }});
    props.add(Box{.clip = "puz3", .progress = puzzle4, .lock = wheels, .clueSeen = once(puzzle1), .lid = "slide"});
    props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = once(puzzle4, 2), .sound = "boxopen", .chimes = true});
    props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = once(puzzle7, 3)});
  }

 private:
  // The link after a place shines while the next number is the one that follows on a clock.
  void lightLinks() {
    const auto hour = [this](int place) { return int(std::find(order.begin(), order.end(), clock.on(place)) - order.begin()); };
    for (int k = 1; k <= 12; ++k) clip("puz11.s" + std::to_string(k)).gotoAndStop((hour(k) + 1) % 12 == hour(k % 12 + 1) ? 2 : 1);
  }
};

std::unique_ptr<Level> make31(stage::Stage& stage) { return std::make_unique<gamecontainer31>(stage); }

}  // namespace levels
