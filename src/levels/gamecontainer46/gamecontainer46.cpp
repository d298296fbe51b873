#include "framework/level.h"
#include "framework/puzzles/lamp_dial.h"
#include "framework/puzzles/wheels.h"

namespace levels {

// Midnight on the outer wall, rain, and not a light anywhere. The drawbridge comes down only for people who can be seen, and
// its eight lanterns hang under the pole of a clockwork lamplighter: what is dark he lights, what burns he snuffs.
static const LevelSheet level46 = {
    .number = 46,
    .row = {"main1", "main2", "main4", "main3"},
    .views = {{.number = 1, .scene = "main2", .scale = 12, .neverRewinds = true},
              {.number = 2,
               .scene = "main2",
               .scale = 6,
               .seen = "puzzle2",
               .neverRewinds = true,
               .gone = Reached{"puzzle4", 2},
               .comes = Reached{"puzzle1"},
               .way = 2},
              {.number = 4, .scene = "main3", .scale = 6, .rewound = ViewSheet::onFrame2, .tap = 6, .way = 73},
              {.number = 3, .scene = "main4", .scale = 6}},
    .hotspots = {"doora1", "zoom1", "zoom2", "zoom4", "zoom3"},
    .messageTime = 2000,
    .alarm = GuardSheet{.way = 2, .thrownOutOf = {1, 2}},
    .patrol = GuardSheet{.safe = "main1", .way = 71, .wayRun = 81},
    .dog = GuardSheet{.safe = "main1", .hint = 10, .way = 16, .says = {12, 15, 13, 14}},
    .puzzle = {.clip = "puz51",
               .entry = 3,
               .done = 2,
               .wait = 500,
               .savesLabel = true,
               .entrance = 69,
               .chimes = PuzzleSheet::never},
    .door = {.opens = DoorSheet::onPress, .condition = "puzzle7", .wait = 0},
    .tells = {{"mc1", {"puzzle1"}}},
    .musicAfterEffect = .3,
    .solutions = {{1, "zoom4"}, {3, "zoom51"}},
    .tip = "tip.lamplighter",
};

class gamecontainer46 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the moth has flown, the lamp shines
  Value<int> puzzle2{values, "puzzle2"};    // the chalk marks have been read
  Value<int> puzzle4{values, "puzzle4"};    // the match cabinet: 1 its door is open, 2 the matches are counted out
  Value<int> puzzle6{values, "puzzle6"};    // the lantern tower stands open
  Value<int> puzzle7{values, "puzzle7"};    // the wheel: 1 all eight burn or skipped, 2 the bridge is lit
  Value<int> puzzle15{values, "puzzle15"};  // the bridge is down

  Value<Numbered> ansar2{values, "ansar2", {1, 2, 1, 2, 3, 2, 3, 4, 3}, unsaved};  // matches for each lantern, the largest first
  Wheels wheels{*this, {.answer = *ansar2, .effect = "btn1", .button = "", .opensSilently = true}};

  // One crank turns the wheel back by a quarter, the other on by three eighths. Only the lantern on top changes.
  LampDial wheel{*this, {.clip = "puz51",
                         .lamp = "s",
                         .turns = {-2, 3},
                         .fire = "",
                         .lights = {1},
                         .on = -1,
                         .time = 250,
                         .flash = "",
                         .glow = stage::Glow{0xff0000ff, 5}}};

 public:
  explicit gamecontainer46(stage::Stage& stage) : Level(stage, level46) {
    shows("v", *ansar2);
    props.add(Cover{.clip = "puz1", .progress = puzzle1, .closes = 200});
    props.add(Box{.clip = "puz4",
                  .progress = puzzle4,
                  .lock = wheels,
                  .clueSeen = once(puzzle2),
                  .lid = "slide",
                  .chimes = true});
    props.add(WayIn{.clip = "puz3", .progress = puzzle6, .free = once(puzzle4, 2), .sound = "boxopen"});
  }
};

std::unique_ptr<Level> make46(stage::Stage& stage) { return std::make_unique<gamecontainer46>(stage); }

}  // namespace levels
