#include "levels/gamecontainer4/gamecontainer4.h"

namespace levels {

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

gamecontainer4::gamecontainer4(stage::Stage& stage) : Level(stage, level4) {
  shows("d", *ansar16);
  props.add(Cover{.clip = "puz1", .progress = puzzle1, .sound = "slide", .comesBack = true});
  props.add(WheelBox{.clip = "puz2",
                     .progress = puzzle2,
                     .answer = *ansar16,
                     .clueSeen = [this] { return puzzle1 >= 1; },
                     .effect = "btn7",
                     .closes = 200,
                     .showsAnswer = true,
                     .said = &puzzle7});
  props.add(WayIn{.clip = "puz3",
                  .progress = puzzle8,
                  .free = [this] { return puzzle2 >= 2; },
                  .sound = "boxopen",
                  .unlocks = [this] { puzzle9 = 2, parentContainer->metaldoor1SoundFun(); },
                  .unlocked = &puzzle3});
  props.add(Lever{.clip = "puz4", .progress = puzzle4, .pulled = 1, .free = [this] { return puzzle3 >= 4; }, .closes = 200});
}

// ---------------------------------------------------------------- the boat's way

static constexpr double gateOpens = 1800;

Numbered gamecontainer4::sixteenths(Numbered degrees) {
  for (int& angle : degrees) angle = (angle + 360) % 360 * 16 / 360 + 1;
  return degrees;
}

std::array<Clip*, 4> gamecontainer4::covers() {
  return {&clip("puz54.s1"), &clip("puz54.s2"), &clip("puz54.s3"), &clip("puz54.s4")};
}

void gamecontainer4::layOut() {
  countz = 0;
  for (Clip* cover : covers()) {
    cover->gotoAndStop(1);
    cover->visible = true;
  }
  discs.layOut();
}

// The water runs as far as the way is open, disc by disc.
void gamecontainer4::letWaterRun() {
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

// It lifts the covers off the other discs.
void gamecontainer4::openGate() {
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

}  // namespace levels
