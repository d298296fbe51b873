#include "framework/level.h"
#include "framework/puzzles/keypad.h"
#include "levels/gamecontainer14/raffle_drum.h"

namespace levels {

// The watch holds its raffle, and the night watchman has a ticket. Should he win, he would be off at once and lock
// nothing behind him.
static const LevelSheet level14 = {
    .number = 14,
    .row = {"main1", "main2", "main3", "main4"},
    .views = {{.number = 1,
               .scene = "main3",
               .scale = 5,
               .rewound = ViewSheet::onFrame2,
               .paper = true,
               .growsAt = "a2",
               .gone = Reached{"puzzle4", 2}},
              {.number = 3, .scene = "main4", .scale = 5, .rewound = ViewSheet::onFrame2},
              {.number = 4, .scene = "main2"},
              {.number = 5, .scene = "main1"}},
    .hotspots = {"zoom4", "zoom1", "zoom3", "doora1"},
    .cameras = GuardSheet{.thrownOutOf = {1}},
    .puzzle = {.back = "main2", .whenDone = "main1", .machine = MachineSheet{.runningLoop = "gear2", .hostSound = false}},
    .door = {.opens = DoorSheet::onClick, .condition = "puzzle7", .from = 3, .variable = "puzzle16", .end = 500},
    .tells = {{"puz5", {"puzzle7", 3}}},
    .tip = "tip.raffle",
};

class gamecontainer14 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // a ticket has been unfolded
  Value<int> puzzle4{values, "puzzle4"};    // the strongbox: 1 its lid is up, 2 open
  Value<int> puzzle6{values, "puzzle6"};    // the drum's cover is off
  Value<int> puzzle7{values, "puzzle7"};    // the raffle: 1 every ball in its pocket or skipped, 2 it waits, 3 drawn
  Value<int> puzzle16{values, "puzzle16"};  // the exit is open

  Value<Numbered> ansstr1{values, "ansstr1", {2, 7, 11, 10, 8, 11, 1, 9, 6, 4}, unsaved};  // 27/08/1964, by key

  Keypad keypad{*this, {.answer = *ansstr1, .keys = 11, .press = "btn7", .clear = "btn7", .chimes = false}};
  RaffleDrum drum{*this};

 public:
  explicit gamecontainer14(stage::Stage& stage) : Level(stage, level14) {
    shows("d", *ansstr1);
    props.add(Paper{.clip = "puz1", .progress = puzzle1});
    props.add(Box{.clip = "puz3", .progress = puzzle4, .lock = keypad, .clueSeen = once(puzzle1), .chimes = true});
    props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = once(puzzle4, 2), .sound = "boxopen", .chimes = true});
  }
};

std::unique_ptr<Level> make14(stage::Stage& stage) { return std::make_unique<gamecontainer14>(stage); }

}  // namespace levels
