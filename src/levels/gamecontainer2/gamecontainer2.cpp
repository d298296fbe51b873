#include "framework/level.h"
#include "framework/puzzles/button_order.h"
#include "framework/puzzles/steppers.h"

namespace levels {

// A postcard tells which blocks of a wooden box to press; the box frees a cabinet, and in it a picture of
// eight round pieces waits to be turned right. Then the exit opens.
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
    .duckTo = 0.1,
    .duckTime = 500,
    .solutions = {{1, "zoom10"}, {3, "zoom52"}},
    .emptyItem = 31,
};

class gamecontainer2 : public Level {
  Value<int> game2_1{values, "game2_1"};    // the postcard has been read
  Value<int> game2_3{values, "game2_3"};    // the box: 1 open, 2 its blocks were pressed in order
  Value<int> game2_4{values, "game2_4"};    // the cabinet is open
  Value<int> game2_5{values, "game2_5"};    // the picture: 1 right or skipped, 2 it has come to life, 3 its end has run
  Value<int> game2_7{values, "game2_7"};    // the player has been told that something has opened
  Value<int> game2_8{values, "game2_8"};    // the cabinet has been heard to unlock
  Value<int> game2_10{values, "game2_10"};  // the exit is open

  Value<std::string> puz10strsz15{values, "puz10strsz15", "q6q1q4q8q3", unsaved};     // the blocks to press, told by the postcard
  Value<std::string> puz10stz15{values, "puz10stz15", {}, unsaved};                   // those pressed
  Value<Numbered> puz1arr1{values, "puz1arr1", {0, 0, 0, 0, 0, 0, 0, 0}, unsaved};    // how the round pieces stand at the start
  Value<Numbered> turns{values, "turns", {2, 1, 3, 2, 1, 4, 2, 3}, unsaved};          // what turns each one right, in eighths

  ButtonOrder box{*this, {.count = 8, .answer = puz10strsz15, .entered = puz10stz15, .press = "btn3", .wrong = "wrongString2"}};
  Steppers dials{*this, {.clip = "puz52",
                         .start = *puz1arr1,
                         .goal = *turns,
                         .first = 0,
                         .last = 7,
                         .angle = 45,
                         .time = 250,
                         .hurries = true,
                         .glow = stage::Glow{0x00ccccff, 5}}};

 public:
  explicit gamecontainer2(stage::Stage& stage) : Level(stage, level2) {
    shows("d", box.answer);
    shows("t", *turns);
    props.add(Box{.clip = "puz10",
                  .progress = game2_3,
                  .lock = box,
                  .clueSeen = once(game2_1),
                  .closes = 200,
                  .hides = {"zoom9"},
                  .said = &game2_7});
    scenes.script("puz10", "a3", [this] { clip("puz10.b2").gotoAndStop(2); });
    props.add(WayIn{.clip = "puz11",
                    .progress = game2_4,
                    .free = once(game2_3, 2),
                    .sound = "boxopen",
                    .unlocks = [this] { parentContainer->metaldoor1SoundFun(); },
                    .unlocked = &game2_8});
  }

  void arrived(const std::string& label) override {
    if (label == "main1" && game2_5 >= 3 && sound.bgsoundon) sound.decreaseBgSound();  // the exit is heard
  }
};

std::unique_ptr<Level> make2(stage::Stage& stage) { return std::make_unique<gamecontainer2>(stage); }

}  // namespace levels
