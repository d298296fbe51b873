#include "levels/gamecontainer35/gamecontainer35.h"

namespace levels {

static const LevelSheet level35 = {
    .number = 35,
    .row = {"main1", "main2", "main3", "main4"},
    .views = {{.number = 1,
               .scene = "main3",
               .scale = 1.5,
               .rewound = ViewSheet::onFrame2,
               .paper = true,
               .growsAt = "a2",
               .gone = Reached{"puzzle4", 2}},
              {.number = 3, .scene = "main4", .scale = 1.5},
              {.number = 4, .scene = "main2", .scale = 9},
              {.number = 5, .scene = "main1", .scale = 5}},
    .hotspots = {"zoom5", "zoom4", "zoom1", "zoom3"},
    .messageTime = 2000,
    .alarm = GuardSheet{.scene = "main3", .way = 61, .thrownOutOf = {1}},
    .patrol = GuardSheet{.safe = "main1", .way = 71, .wayRun = 81},
    .puzzle = {.clip = "puz51", .back = "main2", .wait = 500, .savesLabel = true},
    .door = {.opens = DoorSheet::onClick, .tapped = "puzzle16", .wait = 500, .hides = {"main2"}},
    .tip = "tip.cups",
};

gamecontainer35::gamecontainer35(stage::Stage& stage) : Level(stage, level35) {
  shows("d", *ansar2);
  props.add(Paper{.clip = "puz1", .progress = puzzle1});
  props.add(WheelBox{.clip = "puz3",
                     .progress = puzzle4,
                     .answer = *ansar2,
                     .clueSeen = [this] { return puzzle1 >= 1; },
                     .effect = "btn1",
                     .button = "",
                     .opens = 100,
                     .startsAtOne = true,
                     .showsAnswer = true});
  props.add(
      WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return puzzle4 >= 2; }, .sound = "boxopen", .chimes = true});
  props.add(Lever{
      .clip = "puz5", .progress = puzzle8, .free = [this] { return puzzle7 >= 3; }, .sound = "bottle2", .byItself = true});
}

}  // namespace levels
