#include "framework/level.h"
#include "framework/puzzles/keypad.h"
#include "levels/gamecontainer42/parade.h"

namespace levels {

// The sergeant's right hand lies on the exit's lever, and nothing moves him, except something to salute.
static const LevelSheet level42 = {
    .number = 42,
    .row = {"main1", "main2", "main3", "main4"},
    .views = {{.number = 1, .scene = "main3", .scale = 8, .neverRewinds = true, .way = 5},
              {.number = 2,
               .scene = "main3",
               .scale = 1.5,
               .seen = "puzzle2",
               .paper = true,
               .gone = Reached{"puzzle4", 2},
               .way = 3},
              {.number = 3, .scene = "main2", .scale = 5, .rewound = ViewSheet::onFrame2ByButton, .way = 2, .solution = 412},
              {.number = 4, .scene = "main4", .scale = 5, .way = 6},
              {.number = 5, .scene = "main1", .scale = 10}},
    .hotspots = {"zoom5", "zoom3", "zoom1", "zoom2", "zoom4"},
    .dog = GuardSheet{.harmless = Reached{"puzzle1"}},
    .puzzle = {.clip = "puz51", .whenDone = "main1", .solved = 2, .done = 4, .wait = 300, .chimes = PuzzleSheet::never},
    .skipPanel = {.paidHintOnPress = true},
    .door = {.hides = {"puz5", "main2"}},
    .musicAfterEffect = .3,
    .solutions = {{1, "zoom3"}, {3, "zoom51"}},
    .tip = "tip.parade",
};

class gamecontainer42 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the loudspeaker has power
  Value<int> puzzle2{values, "puzzle2"};    // the order of the day has been read
  Value<int> puzzle4{values, "puzzle4"};    // the loudspeaker's box: 1 open, 2 the order is right
  Value<int> puzzle5{values, "puzzle5"};    // the recruits have been called
  Value<int> puzzle16{values, "puzzle16"};  // the tower's shutter is open
  Value<int> puzzle7{values, "puzzle7"};    // the parade: 1 free, 2 the face is whole or skipped, 4 it has winked
  Value<int> puzzle8{values, "puzzle8"};    // the lever: 1 free, 2 pulled
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansstr1{values, "ansstr1", {4, 7, 2}, unsaved};  // drums, boots, umbrellas, by key

  Keypad keypad{*this, {.answer = *ansstr1, .press = "btn3", .clear = "btn3"}};
  Parade parade{*this};

 public:
  explicit gamecontainer42(stage::Stage& stage) : Level(stage, level42) {
    shows("d", *ansstr1);
    props.add(Cover{.clip = "puz1", .progress = puzzle1, .closes = 100});
    props.add(Box{.clip = "puz3",
                  .progress = puzzle4,
                  .lock = keypad,
                  .clueSeen = once(puzzle2),
                  .shut = 2,
                  .free = once(puzzle1),
                  .closes = 100});
    props.add(WayIn{.clip = "puz4",
                    .progress = puzzle16,
                    .free = once(puzzle4, 2),
                    .sound = "boxopen",
                    .unlocks = [this] { raise(puzzle7, 1); },
                    .unlocked = &puzzle5,
                    .chimes = true});
    props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = once(puzzle7, 4)});
  }
};

std::unique_ptr<Level> make42(stage::Stage& stage) { return std::make_unique<gamecontainer42>(stage); }

}  // namespace levels
