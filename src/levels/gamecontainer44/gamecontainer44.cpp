#include "framework/level.h"
#include "framework/puzzles/wheels.h"
#include "levels/gamecontainer44/tunnels.h"

namespace levels {

// The exit's lever is bolted to the ground, and the bolt can be drawn from below only. There live moles, who would help if
// their tunnels hadn't fallen in. Tracks in a strip of sand open the gardener's log, and with it the way down to them.
static const LevelSheet level44 = {
    .number = 44,
    .row = {"main2", "main4", "main1", "main3"},
    .start = "main4",
    .views = {{.number = 1, .scene = "main3", .scale = 10},
              {.number = 2,
               .scene = "main3",
               .scale = 5,
               .seen = "puzzle2",
               .neverRewinds = true,
               .gone = Reached{"puzzle4", 2},
               .comes = Reached{"puzzle1"},
               .uncovered = true,
               .way = 3},
              {.number = 3, .scene = "main2", .scale = 5, .rewound = ViewSheet::onFrame2ByButton, .way = 5, .solution = 61},
              {.number = 4, .scene = "main4", .scale = 5, .way = 6},
              {.number = 5, .scene = "main1", .scale = 6}},
    .hotspots = {"zoom5", "zoom3", "zoom1", "zoom2", "zoom4"},
    .secondCameras = GuardSheet{.thrownOutOf = {3}},
    .dog = GuardSheet{.hint = 8, .way = 1, .harmless = Reached{"puzzle1"}},
    .puzzle = {.whenDone = "main1", .done = 2, .wait = 50, .loop = "mpuzanim10"},
    .skipPanel = {.paidHintOnPress = true},
    .door = {.hides = {"puz5", "main3", "main4"}},
    .musicAfterEffect = .3,
    .tip = "tip.moles",
};

class gamecontainer44 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the tarpaulin is off the sand
  Value<int> puzzle2{values, "puzzle2"};    // the tracks have been looked at closely
  Value<int> puzzle4{values, "puzzle4"};    // the log: 1 open, 2 its tracks are right
  Value<int> puzzle5{values, "puzzle5"};    // the trapdoor: 1 unlocked, 2 open
  Value<int> puzzle7{values, "puzzle7"};    // the moles: 1 all lamps burn or skipped, 2 they have drawn the bolt
  Value<int> puzzle8{values, "puzzle8"};    // the lever: 1 free, 2 pulled
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar2{values, "ansar2", {2, 3, 2, 2, 4, 2, 2, 5, 2}, unsaved};  // who has walked there
  Wheels wheels{*this, {.answer = *ansar2, .effect = "btn7"}};

  Tunnels tunnels{*this};

 public:
  explicit gamecontainer44(stage::Stage& stage) : Level(stage, level44) {
    shows("d", *ansar2);
    props.add(Cover{.clip = "puz1", .progress = puzzle1, .sound = "slide", .closes = 400});
    props.add(Box{.clip = "puz3", .progress = puzzle4, .lock = wheels, .clueSeen = once(puzzle1), .opens = 100, .closes = 100});
    props.add(WayIn{.clip = "puz4",
                    .progress = puzzle5,
                    .open = 2,
                    .free = once(puzzle4, 2),
                    .sound = "boxopen",
                    .unlocked = &puzzle5,
                    .chimes = true});
    props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = once(puzzle7, 2)});
  }
};

std::unique_ptr<Level> make44(stage::Stage& stage) { return std::make_unique<gamecontainer44>(stage); }

}  // namespace levels
