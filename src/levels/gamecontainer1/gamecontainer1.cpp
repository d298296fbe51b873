#include "framework/level.h"
#include "framework/puzzles/button_order.h"
#include "framework/puzzles/tile_swap.h"
#include "levels/gamecontainer1/tutorial.h"

namespace levels {

// The first cell: a page tells which keys of a box to press, the box frees a picture, and the picture,
// put in order, opens the door. Whoever has never played such a game may be led through it by the hand.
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
               .machine = MachineSheet{.waitingLoop = "mpuzanim1", .runningLoop = "gear2"},
               .soundFromVersion1 = false,
               .savesLabel = true,
               .button = 70,
               .entrySound = "arrowsnd"},
    .door = {.condition = "game1_4", .from = 3, .variable = "game1_5"},
    .freeCloseupHints = true,
    .foundHintsFree = true,
    .solutions = {{1, "zoom2"}, {3, "zoom51"}},
    .closesHelp = "closeSnd",
    .emptyItem = 31,
};

class gamecontainer1 : public Level {
  Value<int> game1_1{values, "game1_1"};  // the page has been read
  Value<int> game1_2{values, "game1_2"};  // the box: 1 open, 2 its keys were pressed in order
  Value<int> game1_3{values, "game1_3"};  // the hatch before the picture has slid open
  Value<int> game1_4{values, "game1_4"};  // the picture: 1 in order or skipped, 2 it has come to life, 3 its end has run
  Value<int> game1_5{values, "game1_5"};  // the exit is open
  Value<int> game1_6{values, "game1_6"};  // the hatch has been heard to unlock
  Value<int> game1_7{values, "game1_7"};  // the player has been told that something has opened

  Value<std::string> puz2strsz15{values, "puz2strsz15", "q4q10q2q9q3q5", unsaved};   // the keys to press, told by the page
  Value<std::string> puz2stz15{values, "puz2stz15", {}, unsaved};                    // those pressed
  Value<Numbered> mc47_Arr{values, "mc47_Arr", {7, 4, 6, 5, 2, 3, 1}, unsaved};      // the picture's strips at the start

  ButtonOrder box{*this, {.count = 12, .answer = puz2strsz15, .entered = puz2stz15, .right = "btn1"}};
  TileSwap tiles{*this, {.clip = "mc47", .start = *mc47_Arr, .goal = {1, 2, 3, 4, 5, 6, 7}}};
  Tutorial guide{*this};

 public:
  explicit gamecontainer1(stage::Stage& stage) : Level(stage, level1) {
    shows("d", box.answer);
    props.add(Box{.clip = "puz2",
                  .progress = game1_2,
                  .lock = box,
                  .clueSeen = once(game1_1),
                  .closes = 1,
                  .hides = {"zoom1"},
                  .said = &game1_7});
    scenes.script("puz2", "a2", [this] { puz2fun2(); });
    scenes.script("puz2", "a3", [this] {
      clip("puz2.b1").gotoAndStop(1);
      clip("closedont").alpha = 0;  // it closes by itself
    });
    scenes.script("puz2", "a1", [this] { if (at("zoom2") && game1_2 < 1) guide.help(); });
    props.add(WayIn{.clip = "puz3",
                    .progress = game1_3,
                    .free = once(game1_2, 2),
                    .unlocks = [this] { parentContainer->metaldoor1SoundFun(); },
                    .unlocked = &game1_6});
    scenes.script("puz3", "a2", [this] { if (at("zoom3") && game1_3 < 1) guide.help(); });
    puzzle.ended = [this] { guide.showDialog(); };
  }
  void machineWaits() override { guide.help(); }

  // Who is led by the hand doesn't pay for it.
  Hint HintCountFun1() override {
    Hint next = hints.next();
    next.free = next.free || guide.tutorial;
    return next;
  }

  void arrived(const std::string&) override { guide.arrive(); }

 private:
  // The box, open.
  void puz2fun2() {
    if (!at("zoom2") || game1_2 >= 2) return;
    clip("puz2.b1").gotoAndStop(2);
    guide.pointAtBulb();
  }
};

std::unique_ptr<Level> make1(stage::Stage& stage) { return std::make_unique<gamecontainer1>(stage); }

}  // namespace levels
