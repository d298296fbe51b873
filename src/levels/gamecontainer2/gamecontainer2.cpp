#include "levels/gamecontainer2/gamecontainer2.h"

namespace levels {

static const LevelSheet level2 = {
    .number = 2,
    .row = {"main1"},
    .views = {{.number = 9, .scene = "main1", .scale = 14, .seen = "game2_1", .neverRewinds = true, .paper = true, .way = 2},
              {.number = 10, .scene = "main1", .scale = 8, .restsUpTo = 1, .tap = 4, .way = 2, .solution = 1001},
              {.number = 11, .scene = "main1", .scale = 8, .tap = 5, .way = 2}},
    .hotspots = {"zoom9", "zoom10", "zoom11"},
    .pointers = {{4, "puz10.latch"}, {5, "puz11.lock"}},
    .freeHints = {{3, 72}},
    .puzzle = {.label = "zoom52",
               .clip = "puz52",
               .entry = 11,
               .back = "main1",
               .variable = "game2_5",
               .wait = 0,
               .machine = MachineSheet{.waitingLoop = "mpuzanim2", .runningLoop = "mpuzanim2"},
               .sound = "puzanim2",
               .soundFromVersion1 = false,
               .savesLabel = true,
               .entrance = 72,
               .button = 70,
               .entrySound = "arrowsnd"},
    .skipPanel = {.freeWalkthroughEarly = true},
    .door = {.condition = "game2_5", .from = 3, .variable = "game2_10", .wait = 0, .end = 500},
    .freeCloseupHints = true,
    .foundHintsFree = true,
    .bulbAlwaysSounds = true,
    .duckTo = 0.1,
    .duckTime = 500,
    .solutions = {{1, "zoom10"}, {3, "zoom52"}},
    .emptyItem = 31,
};

gamecontainer2::gamecontainer2(stage::Stage& stage) : Level(stage, level2) {
  shows("d", box.order);
  shows("t", *turns);
  props.add(Box{.clip = "puz10",
                .progress = game2_3,
                .lock = [this] { if (at("zoom10")) box.arm(); },
                .clueSeen = [this] { return game2_1 >= 1; },
                .closes = 200,
                .opened = [this] { clip("puz10.b2").gotoAndStop(2); },
                .hides = {"zoom9"},
                .said = &game2_7});
  props.add(WayIn{.clip = "puz11",
                  .progress = game2_4,
                  .free = [this] { return game2_3 >= 2; },
                  .sound = "boxopen",
                  .unlocks = [this] { parentContainer->metaldoor1SoundFun(); },
                  .unlocked = &game2_8});
}

void gamecontainer2::arrived(const std::string& label) {
  if (label == "main1" && game2_5 >= 3 && sound.bgsoundon) sound.decreaseBgSound();  // the exit is heard
}

}  // namespace levels
