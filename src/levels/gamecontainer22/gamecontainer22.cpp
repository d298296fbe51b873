#include "framework/level.h"
#include "framework/puzzles/button_order.h"
#include "framework/puzzles/tile_swap.h"

namespace levels {

// Second course: the guard's roast. Whoever lays his table by its stains needn't slip past him any more.
static const LevelSheet level22 = {
    .number = 22,
    .row = {"main2", "main1", "main3", "main4"},
    .start = "main2",
    .views = {{.number = 1,
               .scene = "main3",
               .scale = 9,
               .seen = "puzzle1",
               .neverRewinds = true,
               .paper = true,
               .gone = Reached{"puzzle4", 2}},
              {.number = 3, .scene = "main4", .scale = 9, .rewound = ViewSheet::onFrame2ByButton},
              {.number = 4, .scene = "main2", .scale = 6, .tap = 6},
              {.number = 5, .scene = "main1", .scale = 5, .tap = 7}},
    .hotspots = {"zoom5", "zoom4", "zoom1", "zoom3"},
    .messageTime = 2000,
    .cameras = GuardSheet{.safe = "main1", .thrownOutOf = {1}},
    .patrol = GuardSheet{.says = {8, 9, 10}, .leaves = true},
    .puzzle = {.back = "main2",
               .done = 2,
               .wait = 500,
               .ends = 0,
               .figure = "man",
               .entrance = 69,
               .chimes = PuzzleSheet::atOnce},
    .door = {.hides = {"puz5", "main2"}},
    .tip = "tip.table",
};

class gamecontainer22 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the comic strip has been read
  Value<int> puzzle4{values, "puzzle4"};    // the spice fan: 1 its cover is off, 2 it has blown
  Value<int> puzzle6{values, "puzzle6"};    // the food lift stands open
  Value<int> puzzle7{values, "puzzle7"};    // the table: 1 right or skipped, 2 he has eaten and sleeps
  Value<int> puzzle8{values, "puzzle8"};    // the gong: 1 its mallet is free, 2 struck
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<std::string> puz2strsz15{values, "puz2strsz15", "q2q1q1q2", unsaved};
  Value<std::string> puz2stz15{values, "puz2stz15", "", unsaved};

  ButtonOrder spices{*this, {.count = 2,
                             .answer = puz2strsz15,
                             .entered = puz2stz15,
                             .right = "rotation",
                             .wrong = "wrongString2",
                             .time = 150,
                             .springsBack = true,
                             .shows = [this](int presses) { turnFan(presses); }}};

  // The cloth's ten places, then the lift's tray: as the stains ask for it, and as it comes up.
  Value<Numbered> stains{values, "stains", {2, 3, 4, 3, 2, 5, 3, 1, 2, 5, 5, 5, 5, 5, 5, 5, 5, 5}, unsaved};
  TileSwap table{*this, {.clip = "puz11",
                         .start = {5, 5, 5, 5, 5, 5, 5, 5, 5, 5, 1, 2, 2, 2, 3, 3, 3, 4},
                         .goal = *stains,
                         .tile = "q",
                         .empty = 5,
                         .pause = 0,
                         .flight = 250,
                         .pick = "btn4",
                         .swap = "Swap2"}};

 public:
  explicit gamecontainer22(stage::Stage& stage) : Level(stage, level22) {
    shows("d", spices.answer);
    shows("s", *stains);
    props.add(Box{.clip = "puz3", .progress = puzzle4, .lock = spices, .clueSeen = once(puzzle1), .closes = 100});
    props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = once(puzzle4, 2), .sound = "boxopen", .chimes = true});
    props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = once(puzzle7, 2)});
    // He has eaten.
    puzzle.ended = [this] { clip("puz11.man").onLabel("full", [this] { sound.playsound("arrowsnd"); }); };
  }

 private:
  // One blade more glows with each right spice; after a wrong one a noodle hangs in it.
  void turnFan(int presses) {
    static constexpr int frames[] = {1, 5, 10, 15, 21};
    stage.glide(clip("puz3.fan"), presses == ButtonOrder::spoilt ? 11 : frames[presses]);
  }
};

std::unique_ptr<Level> make22(stage::Stage& stage) { return std::make_unique<gamecontainer22>(stage); }

}  // namespace levels
