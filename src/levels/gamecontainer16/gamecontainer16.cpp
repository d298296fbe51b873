#include "framework/level.h"
#include "framework/puzzles/wheels.h"
#include "levels/gamecontainer16/stamps.h"

namespace levels {

static const Reached powerOn{"puzzle4", 2};

// The number-plate works. A car gate without a handle lets out one thing alone, the warden's car, and it knows it by
// its plate. So the great press gets its power back, stamps that plate, and the player leaves behind it, on foot.
static const LevelSheet level16 = {
    .number = 16,
    .row = {"main1", "main2", "main3", "main4"},
    .views = {{.number = 2, .scene = "main2", .scale = 13},
              {.number = 1, .scene = "main3", .scale = 1.36, .seen = "puzzle1", .paper = true, .gone = powerOn},
              {.number = 3, .scene = "main2", .scale = 5.56, .neverRewinds = true},
              {.number = 4, .scene = "main4", .scale = 1.08},
              {.number = 5, .scene = "main1", .scale = 1.1}},
    .hotspots = {"zoom5", "zoom2", "zoom3", "zoom1", "zoom4"},
    .messages = {{9, "message.wobbly"}},
    .cameras = GuardSheet{.thrownOutOf = {1}},
    .puzzle = {.wait = 700, .machine = MachineSheet{.waitingLoop = "mpuzanim16", .runningLoop = "gear2", .hostSound = false}},
    .door = {.hides = {"puz5", "main2"}},
    .drops = {{.where = "zoom3", .target = "puz3", .label = "a1", .variable = "puzzle4", .sound = "slide", .taken = "puzzle2"}},
    .tells = {{"sent", {"puzzle7", 3}}},
    .fadeDown = 500,
    .tip = "tip.stamps",
};

class gamecontainer16 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the order sheet has been read
  Value<int> puzzle2{values, "puzzle2"};    // 2: the rule book has been taken
  Value<int> puzzle4{values, "puzzle4"};    // the switch cabinet: 1 upright on the book, 2 the press has power
  Value<int> puzzle6{values, "puzzle6"};    // the press's hood is up
  Value<int> puzzle7{values, "puzzle7"};    // the plate: 1 right or skipped, 2 the press is loaded, 3 stamped
  Value<int> puzzle8{values, "puzzle8"};    // the gate's plate holder: 1 the plate hangs in it, 2 the eye has seen it
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  // Plates for bus, tractor, motorbike, lorry, car, scooter.
  Value<Numbered> ansar78{values, "ansar78", {3, 5, 2, 6, 4, 2}, unsaved};
  Wheels wheels{*this, {.answer = *ansar78, .effect = "click"}};

  // The stamps of the warden's plate, as they are touched.
  Value<Numbered> plate{values, "plate", {13, 2, 18, 6, 10}, unsaved};
  Stamps stamps{*this, *plate};

 public:
  explicit gamecontainer16(stage::Stage& stage) : Level(stage, level16) {
    shows("d", *ansar78);
    shows("t", *plate);
    shows("s", *plate);
    props.add(Item{.clip = "puz2.obj1", .progress = puzzle2});
    props.add(Box{.clip = "puz3", .progress = puzzle4, .lock = wheels, .clueSeen = once(puzzle1), .needsItem = 9, .closes = 100});
    props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return reached(powerOn); }, .sound = "boxopen"});
    props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = once(puzzle7, 3)});
  }

  // Book and order sheet may come in either order: who stands before the sheet is told about that first.
  Hint HintCountFun1() override { return at("main3") && puzzle1 < 1 ? hints.to(scenes.view("zoom1")) : hints.next(); }
};

std::unique_ptr<Level> make16(stage::Stage& stage) { return std::make_unique<gamecontainer16>(stage); }

}  // namespace levels
