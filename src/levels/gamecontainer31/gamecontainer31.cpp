#include "levels/gamecontainer31/gamecontainer31.h"

namespace levels {

static const LevelSheet level31 = {
    .number = 31,
    .row = {"main1", "main2", "main4", "main3"},
    .views = {{.number = 1,
               .scene = "main3",
               .rewound = ViewSheet::onFrame2,
               .paper = true,
               .growsAt = "a2",
               .gone = Reached{"puzzle4", 2},
               .watched = ViewSheet::useless,
               .way = 3},
              {.number = 3, .scene = "main4", .scale = .8, .way = 5, .solution = 132},
              {.number = 4, .scene = "main2", .scale = 1.3, .way = 2},
              {.number = 5, .scene = "main1", .scale = 5}},
    .hotspots = {"zoom5", "zoom4", "zoom1", "zoom3"},
    .cameras = GuardSheet{.safe = "main1", .way = 61, .thrownOutOf = {1}},
    .alarm = GuardSheet{.thrownOutOf = {4, 51}},
    .patrol = GuardSheet{.safe = "main1", .way = 71, .wayRun = 81},
    .puzzle = {.back = "main2", .wait = 500, .ends = 2500, .savesLabel = true},
    .door = {.hides = {"main2"}},
    .sign = SignSheet{.clip = "statingpanel", .variable = "puzzle9", .sound = "arrowsnd"},
    .tip = "tip.clock",
};

gamecontainer31::gamecontainer31(stage::Stage& stage) : Level(stage, level31) {
  shows("d", *ansar2);
  props.add(Paper{.clip = "puz1", .progress = puzzle1, .legible = [this] { return !guards.awake("main3"); }});
  props.add(WheelBox{.clip = "puz3",
                     .progress = puzzle4,
                     .answer = *ansar2,
                     .clueSeen = [this] { return puzzle1 >= 1; },
                     .lid = "slide",
                     .effect = "btn1",
                     .button = ""});
  props.add(
      WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return puzzle4 >= 2; }, .sound = "boxopen", .chimes = true});
  props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = [this] { return puzzle7 >= 3; }});
}

}  // namespace levels
