#include "framework/level.h"
#include "framework/puzzles/wheels.h"
#include "levels/gamecontainer41/ball_run.h"

namespace levels {

// On the rope that opens the dog school hang three puppies. They let go for a ball and for nothing else.
static const LevelSheet level41 = {
    .number = 41,
    .row = {"main2", "main4", "main1", "main3"},
    .start = "main2",
    .views = {{.number = 6, .scene = "main3", .scale = 7.98, .tap = 9, .way = 5},
              {.number = 1, .scene = "main3", .scale = 20.5, .way = 3},
              {.number = 2,
               .scene = "main3",
               .scale = 2.07,
               .seen = "puzzle2",
               .neverRewinds = true,
               .gone = Reached{"puzzle4", 2},
               .comes = Reached{"puzzle1"},
               .uncovered = true},
              {.number = 3, .scene = "main2", .scale = .75, .neverRewinds = true, .way = 2, .solution = 412},
              {.number = 4, .scene = "main4", .scale = 4, .way = 6},
              {.number = 5, .scene = "main1", .scale = 8}},
    .hotspots = {"zoom5", "zoom3", "zoom6", "zoom1", "zoom2", "zoom4"},
    .messages = {{8, "message.stand"}},
    .dog = GuardSheet{.harmless = Reached{"puzzle1"}, .harmlessHere = Reached{"puzzle1"}},
    .puzzle = {.whenDone = "main1", .solved = 2, .wait = 0},
    .skipPanel = {.paidHintOnPress = true},
    .door = {.hides = {"puz5", "main4", "main3"}},
    .sign = SignSheet{},
    .drops = {{.where = "zoom3",
               .target = "puz3",
               .label = "a1",
               .variable = "puzzle4",
               .sound = "itemcollect",
               .taken = "puzzle6",
               .key = 411}},
    .musicAfterEffect = .3,
    .tip = "tip.puppies",
};

class gamecontainer41 : public Level {
  Value<int> puzzle9{values, "puzzle9"};    // the school's sign has been read
  Value<int> puzzle6{values, "puzzle6"};    // 2: the trainer's book has been taken
  Value<int> puzzle1{values, "puzzle1"};    // the chart's bow is undone
  Value<int> puzzle2{values, "puzzle2"};    // the chart has been read
  Value<int> puzzle4{values, "puzzle4"};    // the stand: 1 the book lies on it, 2 the horn has called the four words
  Value<int> puzzle5{values, "puzzle5"};    // the trapdoor is open
  Value<int> puzzle7{values, "puzzle7"};    // the loft: 1 free, 2 three balls away or skipped, 3 the puppies are busy
  Value<int> puzzle8{values, "puzzle8"};    // the rope: 1 free, 2 pulled
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar78{values, "ansar78", {3, 4, 2, 5}, unsaved};  // begs, barks, gives his paw, rolls over
  Wheels wheels{*this, {.answer = *ansar78, .effect = "btn1", .button = ""}};

  BallRun loft{*this};

 public:
  explicit gamecontainer41(stage::Stage& stage) : Level(stage, level41) {
    shows("d", *ansar78);
    props.add(Item{.clip = "puz6.obj1", .progress = puzzle6});
    props.add(Cover{.clip = "puz1", .progress = puzzle1, .sound = "slide", .closes = 400});
    props.add(Box{.clip = "puz3", .progress = puzzle4, .lock = wheels, .clueSeen = once(puzzle2), .needsItem = 8, .closes = 100});
    props.add(WayIn{.clip = "puz4",
                    .progress = puzzle5,
                    .free = once(puzzle4, 2),
                    .sound = "boxopen",
                    .unlocked = &puzzle7,
                    .chimes = true});
    props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = once(puzzle7, 3)});
  }
};

std::unique_ptr<Level> make41(stage::Stage& stage) { return std::make_unique<gamecontainer41>(stage); }

}  // namespace levels
