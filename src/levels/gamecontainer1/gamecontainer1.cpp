#include "levels/gamecontainer1/gamecontainer1.h"

namespace levels {

static const LevelSheet level1 = {
    .number = 1,
    .row = {"main1"},
    .views = {{.number = 1, .scene = "main1", .scale = 2, .seen = "game1_1", .neverRewinds = true, .paper = true},
              {.number = 2, .scene = "main1", .scale = 5, .resets = FallBack{"game1_2"}, .restsUpTo = 1},
              {.number = 3, .scene = "main1", .scale = 6, .resets = FallBack{"game1_3"}}},
    .hotspots = {"zoom1", "zoom2", "zoom3"},
    .pointers = {{2, "puz2.latch"}, {3, "puz3.handle"}, {70, "mc47.mc.bttn"}},
    .messages = {{7, "tutorial.stay"}},
    .puzzle = {.clip = "mc47",
               .entry = 3,
               .back = "main1",
               .variable = "game1_4",
               .wait = 400,
               .machine = MachineSheet{.waitingLoop = "mpuzanim1"},
               .soundFromVersion1 = false,
               .savesLabel = true,
               .resets = FallBack{"game1_3"}},
    .door = {.condition = "game1_4", .from = 3, .variable = "game1_5"},
    .freeCloseupHints = true,
    .foundHintsFree = true,
    .solutions = {{1, "zoom2"}, {3, "zoom51"}},
    .closesHelp = "closeSnd",
    .emptyItem = 31,
};

gamecontainer1::gamecontainer1(stage::Stage& stage) : Level(stage, level1) {
  shows("d", box.order);
  scenes.script("puz2", "a1", [this] { puz2fun1(); });
  scenes.script("puz2", "a2", [this] { puz2fun2(); });
  scenes.script("puz2", "a3", [this] { puz2fun3(); });
  props.add(WayIn{.clip = "puz3",
                  .progress = game1_3,
                  .free = [this] { return game1_2 >= 2; },
                  .unlocks = [this] { parentContainer->metaldoor1SoundFun(); },
                  .waits = [this] { guide.help(); },
                  .unlocked = &game1_6});
}

void gamecontainer1::arrived(const std::string& label) {
  if (label == "zoom1") hints.pass(1);
  guide.arrive();
}

std::vector<std::string> gamecontainer1::openHotspots() const {
  std::vector<std::string> open;
  if (game1_1 < 1) open.push_back("zoom1");
  if (game1_2 < 2) open.push_back("zoom2");
  if (game1_4 < 3) open.push_back("zoom3");
  return open;
}

// ---------------------------------------------------------------- the box

void gamecontainer1::puz2fun1() {
  if (game1_2 >= 1) return clip("puz2").gotoAndStop("a2");
  if (!at("zoom2")) return;
  use.Click_Movefun(clip("puz2"), game1_2, "a1", "boxopen");
  guide.help();
}

void gamecontainer1::puz2fun2() {
  if (game1_2 >= 2) return clip("puz2").gotoAndStop("a3");
  if (!at("zoom2")) return;
  clip("puz2.b1").gotoAndStop(2);
  box.arm();
  guide.pointAtBulb();
}

void gamecontainer1::puz2fun3() {
  scenes.hide("zoom1");
  scenes.done("zoom2", 1);
  clip("puz2.b1").gotoAndStop(1);
  display.sayOnce(&game1_7, 5);
}

// ---------------------------------------------------------------- hints

Hint gamecontainer1::HintCountFun1() {
  if (!at("main1"))
    return hints.conditionCheck({.taps = {{"zoom2", 2}, {"zoom3", 3}, {"zoom51", 70}},
                                 .solution = 1001,
                                 .clueSeen = game1_1 >= 1,
                                 .missing = wayOut("main1", game1_1 < 1 ? 1 : 2, 2)});
  Hint next = hints.search({1, 2, 3});
  if (!next && game1_3 >= 1 && game1_4 < 3) next = {.kind = Hint::scene, .number = 3, .free = true};
  next.free = next.free || guide.hasShown(next.number);
  return next;
}

}  // namespace levels
