#include "levels/gamecontainer5/gamecontainer5.h"

namespace levels {

static const LevelSheet level5 = {
    .number = 5,
    .row = {"main1", "main2"},
    .views = {{.number = 1, .scene = "main2", .scale = 8},
              {.number = 2, .scene = "main2", .scale = 12, .neverRewinds = true},
              {.number = 3, .scene = "main1", .scale = 9, .resets = FallBack{"puzzle3"}},
              {.number = 4, .scene = "main1", .scale = 6, .resets = FallBack{"puzzle4", 2, 1}},
              {.number = 5, .scene = "main1", .scale = 7}},
    .hotspots = {"zoom1", "zoom2", "zoom3", "zoom4", "zoom5"},
    .pointers = {{4, "main2"}, {6, "puz51.mc.bttn"}},
    .puzzle = {.clip = "puz51",
               .back = "main1",
               .variable = "puzzle5",
               .wait = 210,
               .machine = MachineSheet{.waitingLoop = "mpuzanim5", .runningLoop = "mpuzanim5"},
               .sound = "puzanim5",
               .soundFromVersion1 = false,
               .savesLabel = true,
               .resets = FallBack{"puzzle4", 2, 1},
               .hintId = 251},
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
  props.add(Box{.clip = "puz3", .progress = puzzle3, .lock = [this] { lights.lock_fun(); }, .closes = 100});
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
  hints.pass(2);
}

// ---------------------------------------------------------------- hints

Hint gamecontainer5::HintCountFun1() {
  if (at("main1")) {
    if (puzzle2 < 1) return freePointer(4);
    if (puzzle4 >= 2 && puzzle5 < 3) return {.kind = Hint::scene, .number = 4, .free = true};
    return hints.search({3, 4, 5});
  }
  if (at("main2")) {
    if (Hint here = hints.search({1, 2})) return here;
    return freePointer(3);
  }
  return conditionCheck();
}

// The way to what has to be done first.
Hint gamecontainer5::missing() const {
  if (puzzle1 < 1) return wayOut("main2", 1, 2);
  if (puzzle2 < 1) return wayOut("main2", 2, 4);
  if (puzzle3 < 2) return wayOut("main1", 3, 7);
  return wayOut("main1", 4, 8);
}

Hint gamecontainer5::conditionCheck() {
  if (at("zoom51")) return puzzle.solved() ? freePointer(6) : solutionPanel(251);
  if (at("zoom1")) return puzzle1 < 1 ? freePointer(2) : closePointer();
  const Clip& open = clip("puz" + scenes.label().substr(4));
  if (at("zoom2")) {
    if (open.at("a2")) return closePointer();
    return puzzle1 < 1 ? missing() : itemHint(1, 3);
  }
  if (at("zoom3")) {
    if (open.at("a1")) return freePointer(5);
    if (!open.at("a2")) return {};
    return puzzle2 < 1 ? missing() : solutionPanel(5);
  }
  if (open.at("a1")) return missing();
  return open.at("a2") ? freePointer(at("zoom4") ? 5 : 15) : Hint{};
}

}  // namespace levels
