#include "framework/level.h"
#include "framework/puzzles/button_order.h"
#include "levels/gamecontainer36/dance.h"

namespace levels {

// The offices give a party and nobody dances. The exit, a clerk at heart, watches who wants to leave early, until there is
// something better to look at.
static const LevelSheet level36 = {
    .number = 36,
    .row = {"main2", "main1", "main4", "main3"},
    .views = {{.number = 1,
               .scene = "main3",
               .scale = .7,
               .rewound = ViewSheet::onFrame2,
               .paper = true,
               .growsAt = "a2",
               .gone = Reached{"puzzle4", 2},
               .tap = 2},
              {.number = 3, .scene = "main2", .scale = 1.6, .tap = 2, .way = 4},
              {.number = 4, .scene = "main4", .scale = 1.4, .tap = 3}},
    .hotspots = {"doora1", "zoom3", "zoom1", "zoom4"},
    .onward = 14,
    .back = 15,
    .cameras = GuardSheet{.safe = "main4", .hint = 5, .way = 1, .thrownOutOf = {1}},
    .puzzle = {.done = 2, .wait = 100, .entrance = 69},
    .door = {.opens = DoorSheet::onPress, .condition = "puzzle7", .wait = 0},
    .fadeDown = 500,
    .solutions = {{1, "zoom3"}, {3, "zoom51"}},
    .tip = "tip.hats",
};

class gamecontainer36 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the dance card has been read
  Value<int> puzzle4{values, "puzzle4"};    // the gramophone: 1 its lid is up, 2 it plays
  Value<int> puzzle6{values, "puzzle6"};    // the folding doors of the hall are open
  Value<int> puzzle7{values, "puzzle7"};    // the dance: 1 seven couples or skipped, 2 the exit looks on
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<std::string> puz3strsz15{values, "puz3strsz15", "q5q2q6q3", unsaved};
  Value<std::string> puz3stz15{values, "puz3stz15", "", unsaved};

  ButtonOrder keys{*this, {.count = 6,
                           .answer = puz3strsz15,
                           .entered = puz3stz15,
                           .press = "btn1",
                           .time = 150,
                           .glow = stage::Glow{0x00ff00ff, 20},
                           .wrongGlow = stage::Glow{0xff0000ff, 20}}};
  Dance dance{*this};

 public:
  explicit gamecontainer36(stage::Stage& stage) : Level(stage, level36) {
    shows("d", keys.answer);
    props.add(Paper{.clip = "puz1", .progress = puzzle1});
    props.add(Box{.clip = "puz3", .progress = puzzle4, .lock = keys, .clueSeen = once(puzzle1), .closes = 100, .chimes = true});
    props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = once(puzzle4, 2), .sound = "boxopen", .chimes = true});
    puzzle.ended = [this] { parentContainer->extrasdSoundFun(); };  // at its end, too
  }
};

std::unique_ptr<Level> make36(stage::Stage& stage) { return std::make_unique<gamecontainer36>(stage); }

}  // namespace levels
