#include "levels/gamecontainer33/gamecontainer33.h"

namespace levels {

static const LevelSheet level33 = {
    .number = 33,
    .row = {"main1", "main2", "main3", "main4"},
    .views = {{.number = 1, .scene = "main3", .scale = 3, .neverRewinds = true},
              {.number = 2,
               .scene = "main3",
               .scale = 3,
               .seen = "puzzle2",
               .neverRewinds = true,
               .gone = Reached{"puzzle4", 2},
               .comes = Reached{"puzzle1"}},
              {.number = 3, .scene = "main2", .scale = 2.5},
              {.number = 4, .scene = "main1", .scale = 4}},
    .hotspots = {"zoom4", "zoom3", "zoom1", "zoom2"},
    .messageTime = 2000,
    .alarm = GuardSheet{.scene = "main3", .thrownOutOf = {1, 2}},
    .puzzle = {.clip = "puz51", .back = "main1", .wait = 1000, .ends = 2500, .savesLabel = true},
    .door = {.condition = "puzzle7", .from = 3, .wait = 700, .hides = {"main2"}},
    .tip = "tip.xray",
};

gamecontainer33::gamecontainer33(stage::Stage& stage) : Level(stage, level33) {
  shows("d", *ansar2);
  props.add(Cover{.clip = "puz1", .progress = puzzle1, .sound = "arrowsnd", .closes = 200});
  props.add(WheelBox{.clip = "puz3",
                     .progress = puzzle4,
                     .answer = *ansar2,
                     .clueSeen = [this] { return puzzle2 >= 1; },
                     .effect = "btn5",
                     .button = "",
                     .opens = 100,
                     .startsAtOne = true,
                     .showsAnswer = true});
  props.add(WayIn{.clip = "puz4",
                  .progress = puzzle6,
                  .free = [this] { return puzzle4 >= 2; },
                  .sound = "boxopen",
                  .closes = 700,
                  .chimes = true});
}

}  // namespace levels
