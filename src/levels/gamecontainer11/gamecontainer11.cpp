#include "framework/level.h"
#include "framework/puzzles/lamp_dial.h"
#include "framework/puzzles/tile_swap.h"

namespace levels {

// The night watchman reads, both boots on the lever of the exit. Only a proper racket gets him up: eight prisoners and
// their spoons, woken by the lamp of the watch tower.
static const LevelSheet level11 = {
    .number = 11,
    .row = {"main1", "main2", "main3", "main4"},
    .views = {{.number = 1, .scene = "main3", .scale = 8, .neverRewinds = true},
              {.number = 2,
               .scene = "main3",
               .scale = 5,
               .seen = "puzzle2",
               .gone = Reached{"puzzle4", 2},
               .comes = Reached{"puzzle1"},
               .watched = ViewSheet::shut},
              {.number = 3, .scene = "main2", .scale = 1.2, .rewound = ViewSheet::onFrame2ByButton},
              {.number = 4, .scene = "main4"},
              {.number = 5, .scene = "main1"}},
    .hotspots = {"zoom5", "zoom3", "zoom1", "zoom2", "zoom4"},
    .cameras = GuardSheet{.thrownOutOf = {1, 2}, .spentJamCloses = true},
    .puzzle = {.machine = MachineSheet{.waitingLoop = "mpuzanim1", .runningLoop = "mpuzanim11"}, .loop = "puzanim11"},
    .door = {.hides = {"puz5"}},
    .sign = SignSheet{},
    .duckTime = 1000,
    .tip = "tip.roundhouse",
};

class gamecontainer11 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the screen's plug is in its socket
  Value<int> puzzle2{values, "puzzle2"};    // its standby picture has been seen
  Value<int> puzzle4{values, "puzzle4"};    // the wall of screens: 1 its doors are open, 2 in order
  Value<int> puzzle6{values, "puzzle6"};    // the hatch to the tower's lamp is open
  Value<int> puzzle7{values, "puzzle7"};    // the round house: 1 all awake or skipped, 2 spoons up, 3 they have drummed
  Value<int> puzzle8{values, "puzzle8"};    // the lever: 1 his boots are gone, 2 pulled
  Value<int> puzzle9{values, "puzzle9"};    // the sign about the jammer has been closed
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> puz1_Amc9rrmc9{values, "puz1_Amc9rrmc9", {1, 2, 3, 4, 5, 6, 7, 8, 9}, unsaved};  // the screens as found
  Value<Numbered> puz1_finalmc{values, "puz1_finalmc", {4, 9, 2, 3, 5, 7, 8, 1, 6}, unsaved};      // and as they belong

  PictureLock screens{*this, {.clip = "puz3",
                           .start = *puz1_Amc9rrmc9,
                           .goal = *puz1_finalmc,
                           .tile = "q",
                           .pause = 0,
                           .pick = "btn1"}};
  LampDial lamp{*this, {.clip = "puz11"}};

 public:
  explicit gamecontainer11(stage::Stage& stage) : Level(stage, level11) {
    shows("t", *puz1_finalmc);
    props.add(Cover{.clip = "puz1", .progress = puzzle1, .closes = 10});
    props.add(Box{.clip = "puz3",
                  .progress = puzzle4,
                  .lock = screens,
                  .clueSeen = once(puzzle2),
                  .shut = 2,
                  .free = once(puzzle2),
                  .opens = 500,
                  .closes = 100,
                  .chimes = true});
    props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = once(puzzle4, 2), .sound = "boxopen", .chimes = true});
    props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = once(puzzle7, 3)});
  }
};

std::unique_ptr<Level> make11(stage::Stage& stage) { return std::make_unique<gamecontainer11>(stage); }

}  // namespace levels
