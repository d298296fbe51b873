#include "levels/gamecontainer8/gamecontainer8.h"

namespace levels {

static const LevelSheet level8 = {
    .number = 8,
    .row = {"main1", "main2", "main3"},
    .start = "main2",
    .views = {{.number = 1, .scene = "main1", .scale = 5, .gone = Reached{"puzzle4", 2}},
              {.number = 3, .scene = "main3", .scale = 4},
              {.number = 4, .scene = "main2", .scale = 5}},
    .hotspots = {"zoom1", "zoom3", "zoom4", "doora1"},
    .puzzle = {.back = "main2", .wait = 500, .ends = 300, .figure = "bar"},
    .door = {.scene = "main2", .opens = DoorSheet::onClick, .condition = "puzzle7", .from = 3, .wait = 0, .end = 500},
    .tells = {{"bar", {"puzzle7", 3}}},
    .foundHintsFree = true,
    .tip = "tip.longjohns",
};

gamecontainer8::gamecontainer8(stage::Stage& stage) : Level(stage, level8) {
  shows("p", *pegs);
  shows("d", *ansar2);
  props.add(Cover{.clip = "puz1", .progress = puzzle1, .sound = "slide"});
  props.add(WheelBox{.clip = "puz3", .progress = puzzle4, .answer = *ansar2, .clueSeen = [this] { return puzzle1 >= 1; }});
  props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return puzzle4 >= 2; }});
}

}  // namespace levels
