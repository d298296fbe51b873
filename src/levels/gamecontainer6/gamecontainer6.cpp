#include "framework/level.h"
#include "framework/puzzles/wheels.h"
#include "levels/gamecontainer6/twin_maze.h"

namespace levels {

// The wash hall, and ducks everywhere: one in the old bath's tiles tells how to lay those of a box, two more
// plug the drains of a steam machine, and its steam moves the lever of the exit.
static const LevelSheet level6 = {
    .number = 6,
    .row = {"main2", "main1"},
    .start = "main2",
    .views = {{.number = 1, .scene = "main1", .scale = 7, .restsUpTo = 1, .gone = Reached{"game6_2", 2}, .tap = 2, .way = 1},
              {.number = 2, .scene = "main2", .scale = 6, .restsUpTo = 1, .tap = 3, .way = 2, .solution = 101},
              {.number = 3, .scene = "main2", .scale = 5, .tap = 4, .way = 3},
              {.number = 4, .scene = "main2", .scale = 6, .neverRewinds = true, .tap = 5}},
    .hotspots = {"zoom1", "zoom2", "zoom3", "zoom4"},
    .onward = 15,
    .back = 16,
    .messages = {{7, "message.door"}},
    .puzzle = {.clip = "puz56",
               .entry = 3,
               .back = "main2",
               .variable = "game6_3",
               .solved = 2,
               .waiting = 3,
               .done = 4,
               .wait = 300,
               .machine = MachineSheet{.waitingLoop = "mpuzanim6", .runningLoop = "gear2"},
               .sound = "puzanim6",
               .soundFromVersion1 = false,
               .hintKind = 41,
               .button = 70},
    .door = {.scene = "main2",
             .condition = "game6_4",
             .from = 1,
             .variable = "game6_10",
             .wait = 0,
             .end = 500,
             .closedMessage = 7,
             .hides = {"puz4", "main1"}},
    .foundHintsFree = true,
    .noHintNotice = true,
    .solutions = {{1, "zoom2"}, {3, "zoom51"}},
    .tip = "tip.ducks",
    .emptyItem = 31,
};

class gamecontainer6 : public Level {
  Value<int> game6_1{values, "game6_1"};    // the curtain has been drawn from the tiles
  Value<int> game6_2{values, "game6_2"};    // the tiled box: 1 open, 2 its picture is right
  Value<int> game6_3{values, "game6_3"};    // the machine: 1 within reach, 2 drains plugged or skipped, 3 full, 4 its steam is on
  Value<int> game6_4{values, "game6_4"};    // the lever is pulled
  Value<int> game6_5{values, "game6_5"};    // how often the drum has gone round
  Value<int> game6_6{values, "game6_6"};    // the hatch has been heard to unlock
  Value<int> game6_7{values, "game6_7"};    // the player has been told that something has opened
  Value<int> game6_9{values, "game6_9"};    // the hatch before the machine has slid open
  Value<int> game6_10{values, "game6_10"};  // the exit is open
  Value<int> puzzle1{values, "puzzle1"};    // the white duck has reached its drain once
  Value<int> puzzle2{values, "puzzle2"};    // so has the yellow one

  // The tiles, row by row: 1 water, 2 yellow, 3 to 5 a yellow corner. They make a duck, and the drawings of
  // clue and box add its eye and beak.
  Value<Numbered> ansar2{values, "ansar2", {1, 1, 2, 3, 3, 1, 2, 1, 2, 2, 2, 3, 4, 2, 2, 5}, unsaved};
  Wheels wheels{*this, {.answer = *ansar2, .effect = "btn1", .wheel = "q"}};

  TwinMaze maze{*this, puzzle2, puzzle1};

 public:
  explicit gamecontainer6(stage::Stage& stage) : Level(stage, level6) {
    shows("d", *ansar2);
    props.add(Cover{.clip = "puz1", .progress = game6_1, .sound = "slide", .comesBack = true, .counts = true});
    props.add(Box{.clip = "puz2", .progress = game6_2, .lock = wheels, .clueSeen = once(game6_1), .said = &game6_7});
    props.add(WayIn{.clip = "puz3",
                    .progress = game6_9,
                    .free = once(game6_2, 2),
                    .unlocks = [this] { raise(game6_3, 1), parentContainer->metaldoor1SoundFun(); },
                    .unlocked = &game6_6});
    props.add(Lever{.clip = "puz4", .progress = game6_4, .pulled = 1, .free = once(game6_3, 4)});
    scenes.script("drum", "a1", [this] { drumfun1(); });
    scenes.script("drum", "a2", [] {});
  }

 private:
  // It opens nothing, but the duck in it is always ready for another round.
  void drumfun1() {
    clip("drum").on(Event::press, {"drumfun", [this] {
                                     sound.playsound("dustbin");
                                     game6_5 += 1;
                                     if (clip("drum").at("a2")) clip("drum").rewindTo(1);
                                     clip("drum").play();
                                   }});
  }
};

std::unique_ptr<Level> make6(stage::Stage& stage) { return std::make_unique<gamecontainer6>(stage); }

}  // namespace levels
