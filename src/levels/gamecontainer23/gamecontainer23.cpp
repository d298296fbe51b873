#include "framework/level.h"
#include "framework/puzzles/keypad.h"
#include "framework/puzzles/slide.h"

namespace levels {

// Third course: the gingerbread house. Three loaves tell the price of the cake; paid for behind the guard's back, its box
// opens, and in it stands a house whose rooms have slipped. Its lodger wants to get out as well: he runs ahead to the
// exit's crank, but alone he is too light for it.
static const LevelSheet level23 = {
    .number = 23,
    .row = {"main2", "main1", "main3", "main4"},
    .views = {{.number = 1,
               .scene = "main3",
               .scale = 4.11,
               .seen = "puzzle1",
               .neverRewinds = true,
               .gone = Reached{"puzzle4", 2}},
              {.number = 3, .scene = "main4", .scale = 4.64, .rewound = ViewSheet::onFrame2ByButton},
              {.number = 4, .scene = "main2", .scale = 4.75, .tap = 6},
              {.number = 5, .scene = "main1", .tap = 7},
              {.number = 2, .scene = "main3"}},
    .hotspots = {"zoom5", "zoom4", "zoom1", "zoom2", "zoom3"},
    .cameras = GuardSheet{.safe = "main1", .thrownOutOf = {1, 2}},
    .patrol = GuardSheet{.says = {8, 9, 11}, .leaves = true},
    .puzzle = {.back = "main2", .wait = 600, .soundFromVersion1 = false, .entrance = 69, .chimes = PuzzleSheet::never},
    .door = {.hides = {"main2"}},
    .tells = {{"lift", {"puzzle16"}}},
    .tip = "tip.gingerbread",
};

class gamecontainer23 : public Level {
  enum Room { lift = 1, shaft = 8, emptyLift };

  Value<int> puzzle1{values, "puzzle1"};    // the price has been seen
  Value<int> puzzle4{values, "puzzle4"};    // the till: 1 its cloth is off, 2 the cake is paid for
  Value<int> puzzle6{values, "puzzle6"};    // the cake box is open
  Value<int> puzzle7{values, "puzzle7"};    // the house: 1 whole or skipped, 3 its lodger is out
  Value<int> puzzle17{values, "puzzle17"};  // it was finished with the lift upstairs: he leaves over the roof
  Value<int> puzzle16{values, "puzzle16"};  // ... downstairs: he leaves through the door
  Value<int> puzzle8{values, "puzzle8"};    // the crank: 1 he clings to it, 2 pulled down together
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> price{values, "price", {3, 1, 4}, unsaved};  // slashes in the small, the middle and the large loaf

  Keypad keypad{*this, {.answer = *price, .keys = 11, .clear = "wrongString3"}};

  // Two floors: 3 1 5 4 over 2 8 7 6.
  Slide house{*this, {.clip = "puz11",
                      .start = {2, 8, 6, 5, 7, 4, 1, 3},
                      .goals = {{1, 2, 3, 4, 5, 6, 7, 8}, {8, 2, 3, 4, 5, 6, 7, 1}},
                      .empty = shaft,
                      .links = {{1, 3}, {1, 5}, {1, 8}, {2, 3}, {2, 8}, {4, 5}, {4, 6}, {5, 7}, {6, 7}, {7, 8}},
                      .touch = "btn6",
                      .move = "Swap3",
                      .moved = [this] { finished(); }}};

 public:
  explicit gamecontainer23(stage::Stage& stage) : Level(stage, level23) {
    shows("d", *price);
    props.add(Box{.clip = "puz3", .progress = puzzle4, .lock = keypad, .clueSeen = once(puzzle1)});
    props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = once(puzzle4, 2), .sound = "boxopen", .chimes = true});
    props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = once(puzzle7, 3)});
    puzzle.putRight = [this] { house.putRight(puzzle16 == 1 ? 2 : 1); };
    puzzle.ended = [this] { zoom51fun2(); };
  }

 private:
  // By hand, and on which floor the lift stopped.
  void finished() {
    if (puzzle.solved()) return;
    if (house.reached() == 1) puzzle17 = 1;
    if (house.reached() == 2) puzzle16 = 1;
  }

  // Which of the two ends the house shows.
  void zoom51fun2() {
    clip("puz11.symbol").visible = puzzle17 == 1;
    clip("puz11.symbol1").visible = puzzle16 == 1;
    clip("puz11.crumbs").visible = puzzle17 == 0 && puzzle16 == 0;
    for (int place : {1, 8})
      if (house.on(place) == lift) clip("puz11.q" + std::to_string(place)).gotoAndStop(emptyLift);
  }
};

std::unique_ptr<Level> make23(stage::Stage& stage) { return std::make_unique<gamecontainer23>(stage); }

}  // namespace levels
