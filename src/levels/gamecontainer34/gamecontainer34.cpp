#include "levels/gamecontainer34/gamecontainer34.h"

namespace levels {

static const LevelSheet level34 = {
    .number = 34,
    .row = {"main1", "main2", "main4", "main3"},
    .views = {{.number = 7,
               .scene = "main3",
               .seen = "puzzle19",
               .neverRewinds = true,
               .paper = true,
               .gone = Reached{"puzzle18"}},
              {.number = 6, .scene = "main3", .scale = .6, .solution = 133},
              {.number = 2,
               .scene = "main3",
               .scale = 3,
               .seen = "puzzle2",
               .neverRewinds = true,
               .gone = Reached{"puzzle4", 2},
               .comes = Reached{"puzzle18"}},
              {.number = 4, .scene = "main2", .scale = 1.3},
              {.number = 3, .scene = "main4", .scale = 3},
              {.number = 1, .scene = "main3", .scale = 2, .neverRewinds = true},
              {.number = 5, .scene = "main1", .scale = 2}},
    .hotspots = {"zoom5", "zoom4", "zoom7", "zoom6", "zoom2", "zoom3"},
    .messageTime = 2000,
    .cameras = GuardSheet{.safe = "main1", .hint = 7, .way = 1, .thrownOutOf = {2, 6, 7}},
    .alarm = GuardSheet{.hint = 10, .way = 5, .thrownOutOf = {4}},
    .puzzle = {.entry = 3, .done = 2, .wait = 100, .savesLabel = true},
    .door = {.opens = DoorSheet::onPress, .condition = "puzzle7", .wait = 0, .hides = {"main2"}},
    .tells = {{"puz5", {"puzzle7", 2}}},
    .solutions = {{3, "zoom51"}, {4, "zoom6"}, {5, "zoom4"}},
    .tip = "tip.mice",
};

gamecontainer34::gamecontainer34(stage::Stage& stage) : Level(stage, level34) {
  shows("d", *ansstr1);
  shows("h", *ansar4);
  props.add(Box{.clip = "puz6", .progress = puzzle18, .lock = [this] { keypad.arm(); }, .shut = 0});
  props.add(WheelBox{.clip = "puz4",
                     .progress = puzzle4,
                     .answer = *ansar4,
                     .clueSeen = [this] { return puzzle2 >= 1; },
                     .lid = "slide",
                     .effect = "btn7",
                     .opens = 100,
                     .closes = 100,
                     .showsAnswer = true});
  props.add(WayIn{.clip = "puz3", .progress = puzzle6, .free = [this] { return puzzle4 >= 2; }, .sound = "slide", .chimes = true});
}

}  // namespace levels
