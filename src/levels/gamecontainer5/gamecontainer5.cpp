#include "framework/level.h"
#include "framework/puzzles/tile_swap.h"
#include "levels/gamecontainer5/night_lights.h"

namespace levels {

// An old man has been here so long that his cell is a home, his canary's cage stands open and his ivy has grown
// to the gate. His way out is ready too, he only never wanted it: the missing book opens the shelf, behind it one
// sees which windows to light in his model house, and his picture knows where the lever's key is.
static const LevelSheet level5 = {
    .number = 5,
    .row = {"main1", "main2"},
    .views = {{.number = 1, .scene = "main2", .scale = 8, .tap = 2},
              {.number = 2, .scene = "main2", .scale = 12, .neverRewinds = true, .done = Reached{"puzzle2"}},
              {.number = 3, .scene = "main1", .scale = 9},
              {.number = 4, .scene = "main1", .scale = 6},
              {.number = 5, .scene = "main1", .scale = 7, .tap = 15}},
    .hotspots = {"zoom1", "zoom2", "zoom3", "zoom4", "zoom5"},
    .onward = 4,
    .puzzle = {.clip = "puz51",
               .back = "main1",
               .variable = "puzzle5",
               .wait = 210,
               .machine = MachineSheet{.waitingLoop = "mpuzanim5", .runningLoop = "mpuzanim5"},
               .sound = "puzanim5",
               .soundFromVersion1 = false,
               .savesLabel = true,
               .hintId = 251,
               .button = 6},
    .door = {.condition = "puzzle6", .from = 1, .variable = "puzzle7", .hides = {"puz5", "main2"}},
    .drops = {{.where = "zoom2", .target = "puz2", .label = "a1", .variable = "puzzle2", .loop = "Screw_1", .closesBar = false,
               .taken = "puzzle1"}},
    .tip = "tip.oldman",
};

class gamecontainer5 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // 2: the book has been taken
  Value<int> puzzle2{values, "puzzle2"};    // it stands in the shelf again, which opens
  Value<int> puzzle3{values, "puzzle3"};    // the model house: 1 its lid is open, 2 its lights are right
  Value<int> puzzle4{values, "puzzle4"};    // the doors before the picture: 1 free, 2 open
  Value<int> puzzle5{values, "puzzle5"};    // the picture: 1 in order or skipped, 2 he is awake, 3 the canary has brought the key
  Value<int> puzzle6{values, "puzzle6"};    // the lever is pulled
  Value<int> puzzle7{values, "puzzle7"};    // the exit is open
  Value<int> puzzle8{values, "puzzle8"};    // the lever has been heard to come free
  Value<int> puzzle10{values, "puzzle10"};  // the shelf has opened, and the bar has closed after it

  Value<Numbered> lit{values, "lit", {3, 5, 12, 14}, unsaved};  // the windows that shine across the yard
  // The picture's tiles at the start. Its upper corners are alike: both are 1, and 4 is never dealt.
  Value<Numbered> puz51_Arr{values, "puz51_Arr", {13, 11, 1, 15, 9, 12, 14, 10, 5, 2, 8, 6, 3, 16, 1, 7}, unsaved};
  // And in order.
  Value<Numbered> finalcheck55{values, "finalcheck55", {1, 2, 3, 1, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16}, unsaved};

  NightLights lights{*this, *lit};
  TileSwap picture{*this, {.clip = "puz51",
                           .start = *puz51_Arr,
                           .goal = *finalcheck55,
                           .pick = "btn10",
                           .swap = "Swap5",
                           .glow = {0x00ff00ff, 20}}};

 public:
  explicit gamecontainer5(stage::Stage& stage) : Level(stage, level5) {
    shows("d", *lit);
    shows("t", *puz51_Arr);
    props.add(Item{.clip = "puz1", .progress = puzzle1});
    scenes.script("puz2", "a1", [this] { mc2fun1(); });
    scenes.script("puz2", "a2", [this] { mc2fun2(); });
    props.add(Box{.clip = "puz3", .progress = puzzle3, .lock = lights, .clueSeen = once(puzzle2), .closes = 100});
    auto clanks = [this] { parentContainer->metaldoor1SoundFun(); };
    props.add(WayIn{.clip = "puz4",
                    .progress = puzzle4,
                    .open = 2,
                    .free = once(puzzle3, 2),
                    .sound = "boxopen",
                    .unlocks = clanks,
                    .unlocked = &puzzle4});
    props.add(Lever{.clip = "puz5",
                    .progress = puzzle6,
                    .pulled = 1,
                    .free = once(puzzle5, 3),
                    .unlocks = clanks,
                    .unlocked = &puzzle8,
                    .closes = 400});
  }

 private:
  // The shelf with its gap.
  void mc2fun1() {
    if (puzzle2 >= 1) clip("puz2").gotoAndStop("a2");
  }

  // Open.
  void mc2fun2() {
    if (puzzle10 < 1) {
      puzzle10 = 1;
      inventory.invton();
    }
    if (puzzle3 >= 2) scenes.hide("zoom2");
  }
};

std::unique_ptr<Level> make5(stage::Stage& stage) { return std::make_unique<gamecontainer5>(stage); }

}  // namespace levels
