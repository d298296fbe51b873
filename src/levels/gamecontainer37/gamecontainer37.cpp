#include "framework/level.h"
#include "framework/puzzles/button_order.h"
#include "framework/puzzles/rings.h"

namespace levels {

// Early in the morning the exit is asleep on its feet. Seven mugs have to get to their owners, for the one with the keyhole on
// it is the door's own.
static const LevelSheet level37 = {
    .number = 37,
    .row = {"main1", "main2", "main4", "main3"},
    .views = {{.number = 1,
               .scene = "main2",
               .scale = 2,
               .rewound = ViewSheet::onFrame2,
               .paper = true,
               .growsAt = "a2",
               .gone = Reached{"puzzle4", 2}},
              {.number = 3, .scene = "main4", .scale = 1.5},
              {.number = 4, .scene = "main3", .scale = 8, .tap = 6},
              {.number = 5, .scene = "main1", .scale = 5, .done = Reached{"puzzle8", 0}, .tap = 7}},
    .hotspots = {"zoom5", "zoom1", "zoom4", "zoom3"},
    .messageTime = 2000,
    .alarm = GuardSheet{.way = 2, .thrownOutOf = {1}},
    .patrol = GuardSheet{.safe = "main1", .way = 71, .wayRun = 81},
    .puzzle = {.back = "main3", .done = 2, .wait = 500, .savesLabel = true, .entrance = 69},
    .door = {.opens = DoorSheet::onPress, .condition = "puzzle7", .wait = 0},
    .fadeDown = 500,
    .tip = "tip.mugs",
};

class gamecontainer37 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the note about the blend has been read
  Value<int> puzzle4{values, "puzzle4"};    // the bean rack: 1 its hood is up, 2 the blend is ground
  Value<int> puzzle6{values, "puzzle6"};    // the coffee machine is open
  Value<int> puzzle7{values, "puzzle7"};    // the mugs: 1 each at its place or skipped, 2 the door has had its coffee
  Value<int> puzzle8{values, "puzzle8"};    // the little shutter: 1 free, 2 open; nothing waits for it
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<std::string> puz3strsz15{values, "puz3strsz15", "q4q9q2q6", unsaved};
  Value<std::string> puz3stz15{values, "puz3stz15", "", unsaved};
  // Whose coaster lies where. Trays of three only make even rearrangements, so half of all orders can't be reached.
  Value<Numbered> coasters{values, "coasters", {7, 6, 5, 4, 3, 2, 1}, unsaved};

  ButtonOrder jars{*this, {.count = 9,
                           .answer = puz3strsz15,
                           .entered = puz3stz15,
                           .press = "btn3",
                           .wrong = "wrongString2",
                           .time = 150,
                           .glow = stage::Glow{0x00ff00ff, 20},
                           .wrongGlow = stage::Glow{0xff0000ff, 20}}};
  Rings mugs{*this, {.clip = "puz11",
                     .start = {5, 6, 4, 3, 2, 7, 1},
                     .goal = *coasters,
                     .rings = {{{1, 4, 6}}, {{4, 2, 5}}, {{5, 3, 7}}}}};

 public:
  explicit gamecontainer37(stage::Stage& stage) : Level(stage, level37) {
    shows("d", jars.answer);
    shows("g", *coasters);
    props.add(Paper{.clip = "puz1", .progress = puzzle1});
    props.add(Box{.clip = "puz3", .progress = puzzle4, .lock = jars, .clueSeen = once(puzzle1)});
    props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = once(puzzle4, 2), .sound = "boxopen", .chimes = true});
    props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = once(puzzle7, 2), .sound = "slide"});
  }
};

std::unique_ptr<Level> make37(stage::Stage& stage) { return std::make_unique<gamecontainer37>(stage); }

}  // namespace levels
