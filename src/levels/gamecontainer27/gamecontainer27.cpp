#include "levels/gamecontainer27/gamecontainer27.h"

namespace levels {

static const Reached domeOpen{"puzzle4", 2};

static const LevelSheet level27 = {
    .number = 27,
    .row = {"main2", "main1", "main3", "main4"},
    .start = "main2",
    .views =
        {{.number = 1, .scene = "main3", .scale = 1.5, .seen = "puzzle1", .neverRewinds = true, .paper = true, .gone = domeOpen},
         {.number = 3, .scene = "main4", .scale = 6.5, .rewound = ViewSheet::onFrame2ByButton},
         {.number = 4, .scene = "main2", .scale = 4, .tap = 6},
         {.number = 5, .scene = "main1", .scale = 9, .tap = 7}},
    .hotspots = {"zoom5", "zoom4", "zoom1", "zoom3"},
    .messageTime = 2000,
    .cameras = GuardSheet{.safe = "main1", .thrownOutOf = {1}},
    .patrol = GuardSheet{.says = {8, 9, 10}, .leaves = true},
    .puzzle = {.back = "main2", .wait = 500, .entrySound = "arrowsnd", .chimes = PuzzleSheet::never},
    .door = {.hides = {"puz5", "main2"}},
    .tells = {{"dome", domeOpen}},
    .tip = "tip.owl",
};

gamecontainer27::gamecontainer27(stage::Stage& stage) : Level(stage, level27) {
  shows("d", *ansar2);
  props.add(WheelBox{.clip = "puz3",
                     .progress = puzzle4,
                     .answer = *ansar2,
                     .clueSeen = [this] { return puzzle1 >= 1; },
                     .effect = "btn3",
                     .opens = 100,
                     .closes = 100,
                     .chimes = true,
                     .keepsWheels = true,
                     .showsAnswer = true});
  props.add(WayIn{
      .clip = "puz4", .progress = puzzle6, .free = [this] { return reached(domeOpen); }, .sound = "boxopen", .chimes = true});
  props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = [this] { return puzzle7 >= 3; }});
}

}  // namespace levels
