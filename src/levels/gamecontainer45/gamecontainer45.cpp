#include "framework/level.h"
#include "framework/puzzles/wheels.h"
#include "levels/gamecontainer45/turnstiles.h"

namespace levels {

// The visitors' door has a handle on the outside only. But a mole is off on a holiday, with a suitcase and a ticket, and
// stands before eighteen turnstiles. Once he is outside, a pull at the bell, and he holds the door open.
static const LevelSheet level45 = {
    .number = 45,
    .row = {"main1", "main4", "main3", "main2"},
    .views = {{.number = 1, .scene = "main3", .scale = 12, .gone = Reached{"puzzle4", 2}, .way = 5},
              {.number = 3, .scene = "main2", .scale = 6, .rewound = ViewSheet::onFrame2ByButton, .way = 2, .solution = 412},
              {.number = 4, .scene = "main4", .scale = 6, .way = 6},
              {.number = 5, .scene = "main1", .scale = 10}},
    .hotspots = {"zoom5", "zoom3", "zoom1", "zoom4"},
    .dog = GuardSheet{},
    .puzzle = {.clip = "puz51", .whenDone = "main1", .solved = 2, .done = 4, .wait = 500},
    .skipPanel = {.paidHintOnPress = true},
    .door = {.hides = {"puz5", "main4"}},
    .musicAfterEffect = .3,
    .solutions = {{1, "zoom3"}, {3, "zoom51"}},
    .tip = "tip.turnstiles",
};

class gamecontainer45 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // at least 1: the punched ticket has been seen
  Value<int> puzzle4{values, "puzzle4"};    // the ticket machine: 1 open, 2 its pins are right
  Value<int> puzzle5{values, "puzzle5"};    // the counter has been found unlocked
  Value<int> puzzle16{values, "puzzle16"};  // the counter's shutter is open
  Value<int> puzzle7{values, "puzzle7"};    // the turnstiles: 1 free, 2 the mole is through or skipped, 4 he is outside
  Value<int> puzzle8{values, "puzzle8"};    // the bell: 1 free, 2 rung
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar78{values, "ansar78", {2, 4, 1, 5, 3, 2}, unsaved};  // heights
  Wheels wheels{*this, {.answer = *ansar78, .effect = "btn9", .button = "", .pull = -20}};

  Turnstiles turnstiles{*this};

 public:
  explicit gamecontainer45(stage::Stage& stage) : Level(stage, level45) {
    shows("d", *ansar78);
    props.add(Cover{.clip = "puz1", .progress = puzzle1, .sound = "slide", .comesBack = true, .counts = true});
    props.add(Box{.clip = "puz3", .progress = puzzle4, .lock = wheels, .clueSeen = once(puzzle1), .opens = 100, .closes = 100});
    props.add(WayIn{.clip = "puz4",
                    .progress = puzzle16,
                    .free = once(puzzle4, 2),
                    .unlocks = [this] { raise(puzzle7, 1); },
                    .unlocked = &puzzle5,
                    .chimes = true});
    props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = once(puzzle7, 4), .sound = "slide"});
  }
};

std::unique_ptr<Level> make45(stage::Stage& stage) { return std::make_unique<gamecontainer45>(stage); }

}  // namespace levels
