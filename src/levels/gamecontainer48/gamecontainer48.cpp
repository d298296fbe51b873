#include "framework/level.h"
#include "framework/puzzles/steppers.h"
#include "framework/puzzles/wheels.h"

namespace levels {

// An old knight has kept this gate until he rusted to it. All he wants is to go to bed, but the stair to his chamber has sunk
// into the mud. His medals open the oil, the oil opens the hatch, and step by step the stair comes up again.
static const LevelSheet level48 = {
    .number = 48,
    .row = {"main1", "main2", "main3", "main4"},
    .views = {{.number = 1, .scene = "main3", .scale = 8, .neverRewinds = true, .gone = Reached{"puzzle4", 2}},
              {.number = 4, .scene = "main2", .scale = 6, .rewound = ViewSheet::onFrame2, .tap = 6, .way = 73},
              {.number = 2, .scene = "main4", .scale = 3, .rewound = ViewSheet::onFrame2, .way = 2},
              {.number = 3, .scene = "main1", .scale = 6}},
    .hotspots = {"zoom3", "zoom4", "zoom1", "zoom2"},
    .messageTime = 2000,
    .alarm = GuardSheet{.way = 17, .thrownOutOf = {4}},
    .dog = GuardSheet{.safe = "main1", .hint = 10, .way = 2, .freshFrom = "main4", .says = {12, 15, 13, 14}},
    .puzzle = {.clip = "puz51",
               .entry = 3,
               .back = "main1",
               .done = 2,
               .wait = 500,
               .soundFromVersion1 = false,
               .savesLabel = true,
               .entrance = 69,
               .chimes = PuzzleSheet::never},
    .door = {.condition = "puzzle7", .hides = {"main2"}},
    .tells = {{"knight", {"puzzle7", 2}}},
    .musicAfterEffect = .3,
    .solutions = {{1, "zoom4"}, {3, "zoom51"}},
    .tip = "tip.stair",
};

class gamecontainer48 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the portrait has been seen
  Value<int> puzzle4{values, "puzzle4"};    // the medal case: 1 its glass is up, 2 the medals hang right
  Value<int> puzzle2{values, "puzzle2"};    // the oil press: 1 its hood is up, 2 pressed
  Value<int> puzzle6{values, "puzzle6"};    // the hatch to the stair's chains is open
  Value<int> puzzle7{values, "puzzle7"};    // the stair: 1 stands or skipped, 2 he is in bed
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar2{values, "ansar2", {3, 1, 3, 2, 4, 2, 3, 1, 3}, unsaved};  // 1 cross, 2 star, 3 spoon, 4 shell
  Wheels wheels{*this, {.answer = *ansar2, .effect = "btn5", .button = "", .opensSilently = true}};

  Steppers stair{*this, {.clip = "puz51",
                         .start = {1, 1, 1, 1, 1, 1, 1},
                         .goal = {1, 2, 3, 4, 5, 6, 7},
                         .piece = "n",
                         .last = 7,
                         .effects = {"btn6"}}};

 public:
  explicit gamecontainer48(stage::Stage& stage) : Level(stage, level48) {
    shows("v", *ansar2);
    auto knowsHim = once(puzzle1);
    props.add(Cover{.clip = "puz1", .progress = puzzle1});
    props.add(Box{.clip = "puz4",
                  .progress = puzzle4,
                  .lock = wheels,
                  .clueSeen = knowsHim,
                  .lid = "slide",
                  .shut = 2,
                  .free = knowsHim,
                  .opens = 0,
                  .chimes = true});
    props.add(Steps{.clip = "puz2",
                    .stages = {{puzzle2, 1, "boxopen"}, {puzzle2, 2, "click"}},
                    .first = 2,
                    .free = once(puzzle4, 2),
                    .closes = 500,
                    .chimes = true});
    props.add(WayIn{.clip = "puz3", .progress = puzzle6, .free = once(puzzle2, 2), .sound = "boxopen", .chimes = true});
  }
};

std::unique_ptr<Level> make48(stage::Stage& stage) { return std::make_unique<gamecontainer48>(stage); }

}  // namespace levels
