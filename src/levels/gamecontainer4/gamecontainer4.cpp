#include <array>

#include "framework/level.h"
#include "framework/puzzles/steppers.h"
#include "framework/puzzles/wheels.h"

namespace levels {

// A giant sleeps, and his cat sleeps on him. Where she lay, and when, opens a box; behind it water waits to
// carry a paper boat, which brings the lever of the exit to life.
static const LevelSheet level4 = {
    .number = 4,
    .row = {"main1", "main2"},
    .views = {{.number = 1, .scene = "main1", .scale = 5, .gone = Reached{"puzzle2", 2}, .tap = 38, .way = 2},
              {.number = 2, .scene = "main2", .scale = 6, .tap = 38, .way = 2, .solution = 102},
              {.number = 3, .scene = "main2", .scale = 4, .tap = 38, .way = 2},
              {.number = 4, .scene = "main2", .scale = 8, .tap = 71, .way = 2}},
    .hotspots = {"zoom1", "zoom2", "zoom3", "zoom4"},
    .onward = 36,
    .back = 37,
    .messagesGoIn = {"main1", "main2"},
    .puzzle = {.clip = "puz54",
               .entry = 3,
               .back = "main2",
               .variable = "puzzle3",
               .solved = 2,
               .waiting = 3,
               .done = 4,
               .wait = 500,
               .machine = MachineSheet{.runningLoop = "mpuzanim4"},
               .sound = "puzanim4",
               .soundFromVersion1 = false,
               .savesLabel = true,
               .hintId = 1025,
               .button = 78,
               .entrySound = "arrowsnd"},
    .door = {.scene = "main2",
             .condition = "puzzle4",
             .from = 1,
             .variable = "puzzle10",
             .wait = 0,
             .end = 0,
             .hides = {"puz4", "main1"}},
    .sign = SignSheet{.sound = "arrowsnd"},
    .solutions = {{1, "zoom2"}, {3, "zoom51"}},
    .tip = "tip.boat",
    .emptyItem = 31,
};

static constexpr double gateOpens = 1800;

class gamecontainer4 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the sketches of the cat have been seen
  Value<int> puzzle2{values, "puzzle2"};    // the box with the cat's lock: 1 its lid is up, 2 open
  Value<int> puzzle3{values, "puzzle3"};    // the boat: 1 in reach, 2 its way laid or skipped, 3 in harbour, 4 down the pipe
  Value<int> puzzle4{values, "puzzle4"};    // the lever is pulled
  Value<int> puzzle7{values, "puzzle7"};    // the player has been told that something has opened
  Value<int> puzzle8{values, "puzzle8"};    // the lid before the boat is open
  Value<int> puzzle9{values, "puzzle9"};    // the sign at the sleeper's cell: 1 read, 2 the iron door has been heard
  Value<int> puzzle10{values, "puzzle10"};  // the exit is open
  Value<int> countz{values, "countz", 0, unsaved};  // the big disc lets the water out

  // Where the cat lay under star, moon, rain and sun: 2 head, 3 belly, 4 feet, 5 floor. The sketches tell it.
  Value<Numbered> ansar16{values, "ansar16", {5, 3, 2, 4}, unsaved};
  Wheels wheels{*this, {.answer = *ansar16, .effect = "btn7"}};

  Value<Numbered> puz54arr1{values, "puz54arr1", {45, 180, 0, 90, 0}, unsaved};  // how the discs are turned at the start
  Value<Numbered> angles{values, "angles", {135, 0, 90, 180, -90}, unsaved};     // and how the board's channels meet

  // In sixteenths of a turn, 1 upright. Disc 1 moves by one, the others by a quarter turn.
  Steppers discs{*this, {.clip = "puz54",
                         .start = sixteenths(*puz54arr1),
                         .goal = sixteenths(*angles),
                         .last = 16,
                         .button = "c",
                         .buttons = {{{1}, 1}, {{2}, 4}, {{3}, 4}, {{4}, 4}, {{5}, 4}},
                         .angle = 22.5,
                         .time = 250,
                         .hurries = true,
                         .glow = stage::Glow{0xff0000ff, 5},
                         .fixed = [this](int disc) { return (disc == 1) == (countz >= 1); },
                         .moved = [this] { letWaterRun(); }}};

 public:
  explicit gamecontainer4(stage::Stage& stage) : Level(stage, level4) {
    shows("d", *ansar16);
    props.add(Cover{.clip = "puz1", .progress = puzzle1, .sound = "slide", .comesBack = true});
    props.add(Box{.clip = "puz2",
                  .progress = puzzle2,
                  .lock = wheels,
                  .clueSeen = once(puzzle1),
                  .closes = 200,
                  .said = &puzzle7});
    props.add(WayIn{.clip = "puz3",
                    .progress = puzzle8,
                    .free = once(puzzle2, 2),
                    .sound = "boxopen",
                    .unlocks = [this] { raise(puzzle9, 2), parentContainer->metaldoor1SoundFun(); },
                    .unlocked = &puzzle3});
    props.add(Lever{.clip = "puz4", .progress = puzzle4, .pulled = 1, .free = once(puzzle3, 4), .closes = 200});
    puzzle.layOut = [this] { layOut(); };
  }

  void layOut() {
    countz = 0;
    for (Clip* cover : covers()) {
      cover->gotoAndStop(1);
      cover->visible = true;
    }
    discs.layOut();
  }

 private:
  static Numbered sixteenths(Numbered degrees) {
    for (int& angle : degrees) angle = (angle + 360) % 360 * 16 / 360 + 1;
    return degrees;
  }

  // On the four discs that lay the way.
  std::array<Clip*, 4> covers() {
    return {&clip("puz54.s1"), &clip("puz54.s2"), &clip("puz54.s3"), &clip("puz54.s4")};
  }

  // It lifts the covers off the other discs.
  void openGate() {
    countz = 1;
    clip("puz54.c1").glow.reset();
    for (Clip* cover : covers()) cover->gotoAndPlay(2);
    const int held = input.hold();
    puzzle.hum("mpuzanim4");
    after(gateOpens, [this, held] {
      puzzle.hum({});
      for (Clip* cover : covers()) cover->visible = false;
      input.release(held);
    });
  }

  // The water runs as far as the way is open, disc by disc.
  void letWaterRun() {
    if (!countz && !puzzle.solved() && discs.right(1)) openGate();
    bool runs = countz >= 1 || puzzle.solved();
    int reached = runs ? 2 : 1;
    for (int disc : {4, 2, 3, 5}) {
      runs = runs && discs.right(disc);
      if (runs) ++reached;
      clip("puz54.c" + std::to_string(disc)).gotoAndStop(runs ? 2 : 1);
    }
    clip("puz54.flow").gotoAndStop(reached);
  }
};

std::unique_ptr<Level> make4(stage::Stage& stage) { return std::make_unique<gamecontainer4>(stage); }

}  // namespace levels
