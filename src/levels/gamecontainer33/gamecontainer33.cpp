#include "framework/level.h"
#include "framework/puzzles/wheels.h"
#include "levels/gamecontainer33/xrays.h"

namespace levels {

// Three patients wait for their X-rays: a dog, a rubber duck, and a skeleton that has waited longest. Under a lead apron
// four hands tell how many fingers the rubber gloves hold up; they open the viewer, and once the three films are out, the
// next one is called, and the exit opens.
static const LevelSheet level33 = {
    .number = 33,
    .row = {"main1", "main2", "main3", "main4"},
    .views = {{.number = 1, .scene = "main3", .scale = 3, .neverRewinds = true, .way = 3},
              {.number = 2,
               .scene = "main3",
               .scale = 3,
               .seen = "puzzle2",
               .neverRewinds = true,
               .gone = Reached{"puzzle4", 2},
               .comes = Reached{"puzzle1"},
               .uncovered = true,
               .way = 3},
              {.number = 3, .scene = "main2", .scale = 2.5, .solution = 132},
              {.number = 4, .scene = "main1", .scale = 4}},
    .hotspots = {"zoom4", "zoom3", "zoom1", "zoom2"},
    .messageTime = 2000,
    .alarm = GuardSheet{.scene = "main3", .thrownOutOf = {1, 2}},
    .puzzle = {.clip = "puz51", .back = "main1", .wait = 1000, .ends = 2500, .savesLabel = true},
    .door = {.condition = "puzzle7", .from = 3, .wait = 700, .hides = {"main2"}},
    .tip = "tip.xray",
};

class gamecontainer33 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the apron is off the light box
  Value<int> puzzle2{values, "puzzle2"};    // the four hands have been seen
  Value<int> puzzle4{values, "puzzle4"};    // the gloves: 1 their flap is open, 2 their fingers are right
  Value<int> puzzle6{values, "puzzle6"};    // the viewer's doors are open
  Value<int> puzzle7{values, "puzzle7"};    // the X-rays: 1 all three out or skipped, 3 the patients are called
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar2{values, "ansar2", {3, 5, 2, 4}, unsaved};  // fingers
  Wheels wheels{*this, {.answer = *ansar2, .effect = "btn5", .button = ""}};

  XRays films{*this};

 public:
  explicit gamecontainer33(stage::Stage& stage) : Level(stage, level33) {
    shows("d", *ansar2);
    props.add(Cover{.clip = "puz1", .progress = puzzle1, .sound = "arrowsnd", .closes = 200});
    props.add(Box{.clip = "puz3", .progress = puzzle4, .lock = wheels, .clueSeen = once(puzzle2), .opens = 100});
    props.add(WayIn{.clip = "puz4",
                    .progress = puzzle6,
                    .free = once(puzzle4, 2),
                    .sound = "boxopen",
                    .closes = 700,
                    .chimes = true});
  }
};

std::unique_ptr<Level> make33(stage::Stage& stage) { return std::make_unique<gamecontainer33>(stage); }

}  // namespace levels
