#include "levels/gamecontainer41/gamecontainer41.h"

namespace levels {

static const LevelSheet level41 = {
    .number = 41,
    .row = {"main2", "main4", "main1", "main3"},
    .start = "main2",
    .views = {{.number = 6, .scene = "main3", .scale = 7.98, .tap = 9, .way = 5},
              {.number = 1, .scene = "main3", .scale = 20.5, .way = 3},
              {.number = 2,
               .scene = "main3",
               .scale = 2.07,
               .seen = "puzzle2",
               .neverRewinds = true,
               .gone = Reached{"puzzle4", 2},
               .comes = Reached{"puzzle1"}},
              {.number = 3, .scene = "main2", .scale = .75, .neverRewinds = true, .way = 2, .solution = 412},
              {.number = 4, .scene = "main4", .scale = 4, .way = 6},
              {.number = 5, .scene = "main1", .scale = 8}},
    .hotspots = {"zoom5", "zoom3", "zoom6", "zoom1", "zoom2", "zoom4"},
    .messages = {{8, "message.stand"}},
    .dog = GuardSheet{},
    .lastYes = 1,
    .puzzle = {.whenDone = "main1", .solved = 2, .wait = 0},
    .skipPanel = {.paidHintOnPress = true},
    .door = {.hides = {"puz5", "main4", "main3"}},
    .sign = SignSheet{},
    .drops = {{.where = "zoom3",
               .target = "puz3",
               .label = "a1",
               .variable = "puzzle4",
               .sound = "itemcollect",
               .taken = "puzzle6",
               .key = 411}},
    .musicAfterEffect = .3,
    .tip = "tip.puppies",
};

gamecontainer41::gamecontainer41(stage::Stage& stage) : Level(stage, level41) {
  shows("d", *ansar78);
  props.add(Item{.clip = "puz6.obj1", .progress = puzzle6});
  props.add(Cover{.clip = "puz1", .progress = puzzle1, .sound = "slide", .closes = 400});
  props.add(WheelBox{.clip = "puz3",
                     .progress = puzzle4,
                     .answer = *ansar78,
                     .clueSeen = [this] { return puzzle2 >= 1; },
                     .needsItem = 8,
                     .effect = "btn1",
                     .button = "",
                     .startsAtOne = true,
                     .closes = 100});
  props.add(WayIn{.clip = "puz4",
                  .progress = puzzle5,
                  .free = [this] { return puzzle4 >= 2; },
                  .sound = "boxopen",
                  .unlocked = &puzzle7,
                  .chimes = true});
  props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = [this] { return puzzle7 >= 3; }});
}

}  // namespace levels
