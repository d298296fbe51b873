#include "levels/gamecontainer1/gamecontainer1.h"

namespace levels {

static const LevelSheet level1 = {
    .number = 1,
    .row = {"main1"},
    .views = {{.number = 1, .scene = "main1", .scale = 2, .seen = "game1_1", .neverRewinds = true, .paper = true, .way = 2},
              {.number = 2, .scene = "main1", .scale = 5, .restsUpTo = 1, .tap = 2, .way = 2, .solution = 1001},
              {.number = 3, .scene = "main1", .scale = 6, .tap = 3, .way = 2}},
    .hotspots = {"zoom1", "zoom2", "zoom3"},
    .pointers = {{2, "puz2.latch"}, {3, "puz3.handle"}},
    .messages = {{7, "tutorial.stay"}},
    .puzzle = {.clip = "mc47",
               .entry = 3,
               .back = "main1",
               .variable = "game1_4",
               .wait = 400,
               .machine = MachineSheet{.waitingLoop = "mpuzanim1"},
               .soundFromVersion1 = false,
               .savesLabel = true,
               .button = 70,
               .entrySound = "arrowsnd"},
    .door = {.condition = "game1_4", .from = 3, .variable = "game1_5"},
    .freeCloseupHints = true,
    .foundHintsFree = true,
    .bulbAlwaysSounds = true,
    .solutions = {{1, "zoom2"}, {3, "zoom51"}},
    .closesHelp = "closeSnd",
    .emptyItem = 31,
};

gamecontainer1::gamecontainer1(stage::Stage& stage) : Level(stage, level1) {
  shows("d", box.order);
  props.add(Box{.clip = "puz2",
                .progress = game1_2,
                .lock = [this] { puz2fun2(); },
                .clueSeen = [this] { return game1_1 >= 1; },
                .closes = 1,
                .opened = [this] { clip("puz2.b1").gotoAndStop(1); },
                .hides = {"zoom1"},
                .said = &game1_7});
  scenes.script("puz2", "a1", [this] { if (at("zoom2") && game1_2 < 1) guide.help(); });
  props.add(WayIn{.clip = "puz3",
                  .progress = game1_3,
                  .free = [this] { return game1_2 >= 2; },
                  .unlocks = [this] { parentContainer->metaldoor1SoundFun(); },
                  .waits = [this] { guide.help(); },
                  .unlocked = &game1_6});
  puzzle.ended = [this] { guide.showDialog(); };
}

void gamecontainer1::arrived(const std::string&) {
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

void gamecontainer1::puz2fun2() {
  if (!at("zoom2")) return;
  clip("puz2.b1").gotoAndStop(2);
  box.arm();
  guide.pointAtBulb();
}

// ---------------------------------------------------------------- hints

// Who is led by the hand doesn't pay for it.
Hint gamecontainer1::HintCountFun1() {
  Hint next = hints.next();
  next.free = next.free || guide.tutorial;
  return next;
}

}  // namespace levels
