#include "levels/gamecontainer17/gamecontainer17.h"

namespace levels {

static const Reached lineRuns{"puzzle4", 2}, sneezed{"puzzle7", 3};

static const LevelSheet level17 = {
    .number = 17,
    .row = {"main1", "main4", "main2", "main3"},
    .views = {{.number = 1, .scene = "main3", .scale = 7.43, .seen = "puzzle1", .neverRewinds = true, .paper = true, .gone = lineRuns},
              {.number = 2, .scene = "main3"},
              {.number = 3, .scene = "main2", .scale = 5.15},
              {.number = 4, .scene = "main4"},
              {.number = 5, .scene = "main1", .scale = 1.1}},
    .hotspots = {"zoom5", "zoom3", "zoom1", "zoom2", "zoom4"},
    .messageTime = 2000,
    .cameras = GuardSheet{.thrownOutOf = {1, 2}},
    .puzzle = {.machine = MachineSheet{.hostSound = false}},
    .door = {.hides = {"puz5"}},
    .tells = {{"dust", sneezed}, {"tools", sneezed}},
    .tip = "tip.tools",
};

gamecontainer17::gamecontainer17(stage::Stage& stage) : Level(stage, level17) {
  shows("d", desk.order);
  shows("t", *frameadjarr);
  props.add(Box{.clip = "puz3", .progress = puzzle4, .lock = [this] { desk.arm(); }, .closes = 300});
  props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return reached(lineRuns); }});
  props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = [this] { return reached(sneezed); }});
}

}  // namespace levels
