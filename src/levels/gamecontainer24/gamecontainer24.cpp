#include "framework/level.h"
#include "framework/puzzles/slide.h"
#include "framework/puzzles/wheels.h"

namespace levels {

// Fourth course: cheese for the mice. Marks that glow only in the dark open the cheese safe, and its smell wakes the mice
// behind a door a hand high. Put to their own beds and well rested, they pull up the exit's bolt.
static const LevelSheet level24 = {
    .number = 24,
    .row = {"main2", "main1", "main3", "main4"},
    .start = "main2",
    .views = {{.number = 1, .scene = "main3", .scale = 3, .seen = "puzzle1", .gone = Reached{"puzzle4", 2}, .watched = ViewSheet::useless},
              {.number = 4, .scene = "main2", .scale = 7},
              {.number = 3, .scene = "main4", .scale = 6, .rewound = ViewSheet::onFrame2ByButton}},
    .hotspots = {"doora1", "zoom4", "zoom1", "zoom3"},
    .cameras = GuardSheet{.safe = "main1", .thrownOutOf = {1}},
    .patrol = GuardSheet{.way = 21, .says = {8, 9, 10}},
    .puzzle = {.entry = 3, .wait = 600, .soundFromVersion1 = false, .entrance = 69, .chimes = PuzzleSheet::never},
    .door = {.opens = DoorSheet::onPress, .condition = "puzzle7", .from = 3, .wait = 0},
    .tells = {{"puz5", {"puzzle7", 3}}},
    .solutions = {{1, "zoom4"}, {3, "zoom51"}},
    .tip = "tip.beds",
};

class gamecontainer24 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the barrel has been looked at, in the dark or not
  Value<int> puzzle4{values, "puzzle4"};    // the cheese safe: 1 its grille is up, 2 open
  Value<int> puzzle6{values, "puzzle6"};    // the mouse door stands open
  Value<int> puzzle7{values, "puzzle7"};    // the beds: 1 right or skipped, 3 all have slept, and the bolt is up
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar42{values, "ansar42", {7, 3, 5, 2}, unsaved};               // wheel, wedge, loaf, ball
  Wheels wheels{*this, {.answer = *ansar42, .effect = "btn7"}};
  Value<Numbered> owners{values, "owners", {9, 8, 7, 6, 5, 1, 3, 4, 2}, unsaved};  // whose sign hangs over which bed

  // Nine alcoves, joined by tunnels. Guest 9 is nobody: the bed with the star stays free. Light shows who can get to the
  // free bed, and whoever is home sleeps.
  Slide beds{*this, {.clip = "puz11",
                     .start = {1, 5, 7, 2, 4, 6, 8, 9, 3},
                     .goals = {*owners},
                     .empty = 9,
                     .links = {{1, 2}, {1, 3}, {1, 4}, {1, 5}, {2, 3}, {2, 6}, {3, 7}, {4, 5}, {4, 8}, {5, 8}, {5, 9}, {6, 7}, {7, 8}, {8, 9}},
                     .road = "tunnel",
                     .home = "home",
                     .touch = "btn8",
                     .move = "Swap4"}};

 public:
  explicit gamecontainer24(stage::Stage& stage) : Level(stage, level24) {
    shows("d", *ansar42);
    shows("h", *owners);
    props.add(Box{.clip = "puz4",
                  .progress = puzzle4,
                  .lock = wheels,
                  .clueSeen = once(puzzle1),
                  .opens = 0,
                  .closes = 100,
                  .chimes = true});
    props.add(WayIn{.clip = "puz3", .progress = puzzle6, .free = once(puzzle4, 2), .sound = "boxopen"});
  }
};

std::unique_ptr<Level> make24(stage::Stage& stage) { return std::make_unique<gamecontainer24>(stage); }

}  // namespace levels
