#include "framework/level.h"
#include "framework/puzzles/wheels.h"
#include "levels/gamecontainer20/crane.h"

namespace levels {

static const Reached chestOpen{"puzzle4", 2};

// The toy workshop. Toys move only when nobody looks: blind the cameras, and the tin guard lets himself be wound up and
// marches off the drawing behind him. Built of blocks it opens the toy chest, and a merry-go-round winds up the exit.
static const LevelSheet level20 = {
    .number = 20,
    .row = {"main2", "main1", "main4", "main3"},
    .views = {{.number = 1, .scene = "main3", .scale = 10, .neverRewinds = true, .watched = ViewSheet::useless, .tap = 2},
              {.number = 2,
               .scene = "main3",
               .scale = 5,
               .seen = "puzzle2",
               .neverRewinds = true,
               .gone = chestOpen,
               .comes = Reached{"puzzle1"},
               .uncovered = true,
               .way = 3},
              {.number = 3, .scene = "main2", .scale = 1.3, .rewound = ViewSheet::onFrame2ByButton, .tap = 2, .way = 4},
              {.number = 4, .scene = "main4", .tap = 2, .way = 5},
              {.number = 5, .scene = "main1", .scale = 8, .tap = 4}},
    .hotspots = {"zoom5", "zoom3", "zoom1", "zoom2", "zoom4"},
    .onward = 14,
    .back = 15,
    .messages = {{8, "message.shy"}},
    .cameras = GuardSheet{.way = 1, .thrownOutOf = {1, 2}},
    .puzzle = {.wait = 300,
               .machine = MachineSheet{.runsFrom = "a2",
                                       .waitingLoop = "mpuzanim20",
                                       .runningLoop = "mpuzanim20",
                                       .hostSound = false},
               .entrance = 35,
               .button = 8,
               .entrySound = "arrowsnd"},
    .door = {.hides = {"puz5", "main2", "main4"}},
    .tells = {{"pennants", chestOpen}},
    .solutions = {{1, "zoom3"}, {3, "zoom51"}},
    .tip = "tip.crane",
};

class gamecontainer20 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the tin guard has marched aside
  Value<int> puzzle2{values, "puzzle2"};    // the drawing behind him has been seen
  Value<int> puzzle4{values, "puzzle4"};    // the toy chest: 1 its lid is off, 2 the figure is right
  Value<int> puzzle6{values, "puzzle6"};    // the merry-go-round is unveiled
  Value<int> puzzle7{values, "puzzle7"};    // the merry-go-round: 1 in order or skipped, 2 it is ready, 3 it has turned
  Value<int> puzzle8{values, "puzzle8"};    // the exit's key: 1 free, 2 wound up
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar42{values, "ansar42", {4, 2, 5, 3}, unsaved};  // a clown's hat, a cook's face, a knight's armour, a diver's fins
  Wheels wheels{*this, {.answer = *ansar42, .effect = "btn10"}};
  Value<Numbered> array7_20{values, "array7_20", {7, 2, 3, 4, 5, 9, 8, 1}, unsaved};              // the animals at the start; 9: nobody
  Value<Numbered> final_array7_20{values, "final_array7_20", {6, 1, 5, 8, 3, 2, 4, 7}, unsaved};  // and before their food

  Crane crane{*this, *array7_20, *final_array7_20};

 public:
  explicit gamecontainer20(stage::Stage& stage) : Level(stage, level20) {
    shows("d", *ansar42);
    shows("t", *final_array7_20);
    props.add(Cover{.clip = "puz1",
                    .progress = puzzle1,
                    .free = [this] { return !guards.awake("main3"); },
                    .says = 8,
                    .closes = 500});
    props.add(Box{.clip = "puz3",
                  .progress = puzzle4,
                  .lock = wheels,
                  .clueSeen = once(puzzle2),
                  .lid = "slide",
                  .opens = 100,
                  .closes = 100,
                  .chimes = true});
    props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return reached(chestOpen); }, .sound = "handle_snd"});
    props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = once(puzzle7, 3)});
  }
};

std::unique_ptr<Level> make20(stage::Stage& stage) { return std::make_unique<gamecontainer20>(stage); }

}  // namespace levels
