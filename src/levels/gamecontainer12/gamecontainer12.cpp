#include "framework/level.h"
#include "framework/puzzles/slide.h"
#include "framework/puzzles/wheels.h"

namespace levels {

// The watchman has run off, and robots keep the watch. The smallest tells its way home; then fifteen of them are sent
// to their plugs, and when the last one charges, the big one lets go of the lever, too.
static const LevelSheet level12 = {
    .number = 12,
    .row = {"main1", "main2", "main3", "main4"},
    .views = {{.number = 1, .scene = "main3", .scale = 13.53, .neverRewinds = true},
              {.number = 2,
               .scene = "main3",
               .scale = 2.25,
               .seen = "puzzle2",
               .gone = Reached{"puzzle4", 2},
               .comes = Reached{"puzzle1"},
               .uncovered = true},
              {.number = 3, .scene = "main2", .scale = 1.4, .rewound = ViewSheet::onFrame2},
              {.number = 4, .scene = "main4", .scale = 1.11},
              {.number = 5, .scene = "main1", .scale = 0.74}},
    .hotspots = {"zoom5", "zoom3", "zoom1", "zoom2", "zoom4"},
    .cameras = GuardSheet{.thrownOutOf = {1, 2}, .spentJamCloses = true},
    .puzzle = {.clip = "puz51", .savesLabel = true},
    .door = {.hides = {"puz5", "main2"}},
    .tells = {{"plan", {"puzzle1"}}},
    .tip = "tip.robots",
};

class gamecontainer12 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the small robot has rolled off its plan
  Value<int> puzzle2{values, "puzzle2"};    // the plan has been read
  Value<int> puzzle4{values, "puzzle4"};    // the control box: 1 its cover is up, 2 open
  Value<int> puzzle6{values, "puzzle6"};    // the patrol desk is open
  Value<int> puzzle7{values, "puzzle7"};    // the patrol: 1 all at their plugs or skipped, 3 all asleep
  Value<int> puzzle8{values, "puzzle8"};    // the lever: 1 out of the claw, 2 pulled
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar78{values, "ansar78", {2, 3, 4, 3}, unsaved};  // the steps of the plan: 1 up, 2 right, 3 down, 4 left
  Wheels wheels{*this, {.answer = *ansar78, .effect = "btn3"}};

  enum Eye { none = 4 };  // 1 round, 2 square, 3 three-cornered
  // Corridor by corridor, with the passages between them: where the patrol is found, and where its plugs are.
  Value<Numbered> puz51frmArr{values, "puz51frmArr", {2, 1, 2, 4, 3, 2, 1, 3, 2, 4, 2, 1, 3, 1, 3, 1, 4, 3, 4}, unsaved};
  Value<Numbered> puz51crctArr{values, "puz51crctArr", {2, 1, 2, 1, 3, 4, 4, 3, 2, 2, 2, 1, 4, 4, 3, 3, 1, 3, 1}, unsaved};
  Slide patrol{*this, {.clip = "puz51",
                       .start = *puz51frmArr,
                       .goals = {*puz51crctArr},
                       .empty = none,
                       .links = {{1, 2}, {2, 3}, {3, 4}, {4, 5}, {2, 6}, {6, 9}, {4, 7}, {7, 11}, {8, 9}, {9, 10}, {10, 11},
                                 {11, 12}, {9, 13}, {13, 16}, {11, 14}, {14, 18}, {15, 16}, {16, 17}, {17, 18}, {18, 19}},
                       .picks = true,
                       .place = "n",
                       .moved = [this] { lightLamps(); },
                       .glow = {0x00ff00b3, 20}}};

 public:
  explicit gamecontainer12(stage::Stage& stage) : Level(stage, level12) {
    shows("d", *ansar78);
    shows("t", *puz51crctArr);
    props.add(Cover{.clip = "puz1", .progress = puzzle1, .closes = 10});
    props.add(Box{.clip = "puz3",
                  .progress = puzzle4,
                  .lock = wheels,
                  .clueSeen = once(puzzle2),
                  .lid = "slide",
                  .shut = 2,
                  .closes = 100,
                  .chimes = true});
    props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = once(puzzle4, 2), .sound = "boxopen", .chimes = true});
    props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = once(puzzle7, 3)});
  }

 private:
  // One beside each plug: green while a robot with the right eye stands on it.
  void lightLamps() {
    for (int k = 1; k <= int(puz51crctArr->size()); ++k) {
      const int plug = (*puz51crctArr)[size_t(k)];
      if (plug != none) clip("puz51.z" + std::to_string(k)).gotoAndStop(patrol.on(k) == plug ? 2 : 1);
    }
  }
};

std::unique_ptr<Level> make12(stage::Stage& stage) { return std::make_unique<gamecontainer12>(stage); }

}  // namespace levels
