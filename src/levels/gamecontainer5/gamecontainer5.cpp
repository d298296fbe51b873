#include "levels/gamecontainer5/gamecontainer5.h"

namespace levels {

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

gamecontainer5::gamecontainer5(stage::Stage& stage) : Level(stage, level5) {
  shows("d", *lit);
  shows("t", *puz51_Arr);
  props.add(Item{.clip = "puz1", .progress = puzzle1});
  scenes.script("puz2", "a1", [this] { mc2fun1(); });
  scenes.script("puz2", "a2", [this] { mc2fun2(); });
  props.add(Box{.clip = "puz3",
                .progress = puzzle3,
                .lock = [this] { lights.lock_fun(); },
                .clueSeen = [this] { return puzzle2 >= 1; },
                .closes = 100});
  auto clanks = [this] { parentContainer->metaldoor1SoundFun(); };
  props.add(WayIn{.clip = "puz4",
                  .progress = puzzle4,
                  .open = 2,
                  .free = [this] { return puzzle3 >= 2; },
                  .sound = "boxopen",
                  .unlocks = clanks,
                  .unlocked = &puzzle4});
  props.add(Lever{.clip = "puz5",
                  .progress = puzzle6,
                  .pulled = 1,
                  .free = [this] { return puzzle5 >= 3; },
                  .unlocks = clanks,
                  .unlocked = &puzzle8,
                  .closes = 400});
}

// ---------------------------------------------------------------- the shelf

void gamecontainer5::mc2fun1() {
  if (puzzle2 >= 1) clip("puz2").gotoAndStop("a2");
}

void gamecontainer5::mc2fun2() {
  if (puzzle10 < 1) {
    puzzle10 = 1;
    inventory.invton();
  }
  if (puzzle3 >= 2) scenes.hide("zoom2");
}

}  // namespace levels
