#include "framework/level.h"
#include "levels/gamecontainer28/bells.h"
#include "levels/gamecontainer28/flames.h"

namespace levels {

// The prison chapel in the dead of night. A songbook tells which bells belong to the evening song; they unlock the
// screen before the candle stand, where one flame is led on until the whole chapel shines. That is too much for the
// bats who sleep on the exit's lever.
static const LevelSheet level28 = {
    .number = 28,
    .row = {"main2", "main1", "main3", "main4"},
    .start = "main2",
    .views = {{.number = 1,
               .scene = "main3",
               .scale = 4,
               .seen = "puzzle1",
               .neverRewinds = true,
               .paper = true,
               .gone = Reached{"puzzle4", 2}},
              {.number = 3, .scene = "main4", .scale = 4, .rewound = ViewSheet::onFrame2ByButton},
              {.number = 4, .scene = "main2", .scale = 4, .tap = 6},
              {.number = 5, .scene = "main1", .tap = 7}},
    .hotspots = {"zoom5", "zoom4", "zoom1", "zoom3"},
    .messageTime = 2000,
    .cameras = GuardSheet{.thrownOutOf = {1}},
    .puzzle = {.clip = "puz51", .back = "main2", .wait = 1000, .entrySound = "arrowsnd", .chimes = PuzzleSheet::never},
    .door = {.hides = {"puz5", "main2"}},
    .tells = {{"light", {"puzzle7", 3}}},
    .solutions = {{1, "zoom3"}, {3, "zoom51"}},
    .tip = "tip.flames",
};

class gamecontainer28 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the songbook has been opened; its chain has lifted the cabinet's latch
  Value<int> puzzle4{values, "puzzle4"};    // the bell cabinet: 1 its doors are open, 2 the song has been rung
  Value<int> puzzle6{values, "puzzle6"};    // the screen before the candle stand is open
  Value<int> puzzle7{values, "puzzle7"};    // the candles: 1 both lamps burn, or skipped, 3 the chapel is bright
  Value<int> puzzle8{values, "puzzle8"};    // the exit's lever: 1 free of bats, 2 pulled
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> tune{values, "tune", {3, 7, 2, 5}, unsaved};  // cowbell, hotel bell, sleigh bell, hand bell

  Bells bells{*this, *tune};
  Flames flames{*this};

 public:
  explicit gamecontainer28(stage::Stage& stage) : Level(stage, level28) {
    shows("d", *tune);
    props.add(Box{.clip = "puz3",
                  .progress = puzzle4,
                  .lock = bells,
                  .clueSeen = once(puzzle1),
                  .shut = 2,
                  .free = once(puzzle1),
                  .opens = 500,
                  .closes = 100,
                  .chimes = true});
    props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = once(puzzle4, 2), .sound = "boxopen", .chimes = true});
    props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = once(puzzle7, 3)});
  }
};

std::unique_ptr<Level> make28(stage::Stage& stage) { return std::make_unique<gamecontainer28>(stage); }

}  // namespace levels
