#include "levels/gamecontainer9/gamecontainer9.h"

namespace levels {

static const LevelSheet level9 = {
    .number = 9,
    .row = {"main1", "main2", "main3"},
    .start = "main3",
    .views = {{.number = 1, .scene = "main1", .scale = 5, .gone = Reached{"puzzle4", 2}},
              {.number = 3, .scene = "main2", .scale = 4},
              {.number = 4, .scene = "main2", .scale = 5},
              {.number = 5, .scene = "main3", .scale = 5}},
    .hotspots = {"zoom1", "zoom3", "zoom4", "zoom5"},
    .puzzle = {.back = "main2", .wait = 500, .ends = 2500},
    .door = {.scene = "main3", .hides = {"puz5"}},
    .tells = {{"scarf", {"puzzle7", 3}}, {"knitter", {"puzzle7", 3}}},
    .foundHintsFree = true,
    .tip = "tip.jumpers",
};

gamecontainer9::gamecontainer9(stage::Stage& stage) : Level(stage, level9) {
  shows("s", pattern.order);
  shows("t", *sizes);
  props.add(Cover{.clip = "puz1", .progress = puzzle1, .sound = "boxopen"});
  props.add(Box{.clip = "puz3", .progress = puzzle4, .lock = [this] { pattern.arm(); }});
  props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return puzzle4 >= 2; }, .sound = "boxopen"});
  props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = [this] { return puzzle7 >= 3; }});
}

// The scarf is long, and meant to be read from afar.
void gamecontainer9::arrived(const std::string&) {
  if (Clip* scarf = gameMc().find("scarf")) legible(*scarf);
}

}  // namespace levels
