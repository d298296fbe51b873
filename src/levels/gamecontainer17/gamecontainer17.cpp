#include "framework/level.h"
#include "framework/puzzles/button_order.h"
#include "levels/gamecontainer17/tool_wall.h"

namespace levels {

static const Reached lineRuns{"puzzle4", 2}, awake{"puzzle7", 2}, sneezed{"puzzle7", 3};

// The joinery. The exit's handle lies under sawdust as high as a man, and the foreman's tools lie about. Hung in their
// outlines they are his own face, with a spoon for a nose; tickled there, the wall sneezes the handle free.
static const LevelSheet level17 = {
    .number = 17,
    .row = {"main1", "main4", "main2", "main3"},
    .views = {{.number = 1,
               .scene = "main3",
               .scale = 7.43,
               .seen = "puzzle1",
               .neverRewinds = true,
               .paper = true,
               .gone = lineRuns},
              {.number = 2, .scene = "main3"},
              {.number = 3, .scene = "main2", .scale = 5.15},
              {.number = 4, .scene = "main4"},
              {.number = 5, .scene = "main1", .scale = 1.1}},
    .hotspots = {"zoom5", "zoom3", "zoom1", "zoom2", "zoom4"},
    .messageTime = 2000,
    .cameras = GuardSheet{.thrownOutOf = {1, 2}},
    .puzzle = {.machine = MachineSheet{.hostSound = false}},
    .door = {.hides = {"puz5"}},
    .tells = {{"dust", sneezed}, {"tools", awake}},
    .tip = "tip.tools",
};

class gamecontainer17 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the work plan has been read
  Value<int> puzzle4{values, "puzzle4"};    // the saw line's desk: 1 its cover is off, 2 the line runs, the shutter has power
  Value<int> puzzle6{values, "puzzle6"};    // the tool wall's shutter is up
  Value<int> puzzle7{values, "puzzle7"};    // the tool wall: 1 complete or skipped, 2 the face is awake, 3 it has sneezed
  Value<int> puzzle8{values, "puzzle8"};    // the exit's handle: 1 blown free, 2 pulled
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<std::string> puz3strsz15{values, "puz3strsz15", "q4q1q3q2", unsaved};   // he paints first, then he saws, planes, drills
  Value<std::string> puz3stz15{values, "puz3stz15", {}, unsaved};               // those pressed
  Value<Numbered> frameadjarr{values, "frameadjarr", {3, 2, 4, 2, 3, 1, 4}, unsaved};  // how each tool is turned when it hangs

  ButtonOrder desk{*this, {.count = 4,
                           .answer = puz3strsz15,
                           .entered = puz3stz15,
                           .press = "btn3",
                           .wrong = "wrongString2",
                           .glow = stage::Glow{0x00ff00ff, 20},
                           .wrongGlow = stage::Glow{0xff0000ff, 20}}};
  ToolWall wall{*this, *frameadjarr};

 public:
  explicit gamecontainer17(stage::Stage& stage) : Level(stage, level17) {
    shows("d", desk.answer);
    shows("t", *frameadjarr);
    props.add(Box{.clip = "puz3", .progress = puzzle4, .lock = desk, .clueSeen = once(puzzle1), .closes = 300});
    props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return reached(lineRuns); }});
    props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = [this] { return reached(sneezed); }});
  }
};

std::unique_ptr<Level> make17(stage::Stage& stage) { return std::make_unique<gamecontainer17>(stage); }

}  // namespace levels
