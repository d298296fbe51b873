#include "levels/gamecontainer29/gamecontainer29.h"

namespace levels {

static const LevelSheet level29 = {
    .number = 29,
    .row = {"main2", "main1", "main3", "main4"},
    .start = "main2",
    .views = {{.number = 1, .scene = "main3", .scale = 4, .seen = "puzzle1", .neverRewinds = true, .gone = Reached{"puzzle4", 2}},
              {.number = 3, .scene = "main4", .scale = 4, .rewound = ViewSheet::onFrame2ByButton},
              {.number = 4, .scene = "main2", .scale = 4, .tap = 6},
              {.number = 5, .scene = "main1", .scale = 9, .tap = 7}},
    .hotspots = {"zoom5", "zoom4", "zoom1", "zoom3"},
    .messageTime = 2000,
    .cameras = GuardSheet{.safe = "main1", .thrownOutOf = {1}},
    .patrol = GuardSheet{.says = {8, 9, 10}, .leaves = true},
    .puzzle = {.back = "main2", .done = 2, .wait = 1, .ends = 500, .figure = "man", .entrySound = "arrowsnd", .chimes = PuzzleSheet::never},
    .door = {.hides = {"puz5", "main2"}},
    .tip = "tip.gardener",
};

gamecontainer29::gamecontainer29(stage::Stage& stage) : Level(stage, level29) {
  shows("d", *ansar2);
  props.add(WheelBox{.clip = "puz3",
                     .progress = puzzle4,
                     .answer = *ansar2,
                     .clueSeen = [this] { return puzzle1 >= 1; },
                     .effect = "click",
                     .opens = 100,
                     .closes = 100,
                     .chimes = true,
                     .keepsWheels = true});
  props.add(
      WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return puzzle4 >= 2; }, .sound = "boxopen", .chimes = true});
  props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = [this] { return puzzle7 >= 2; }});
}

void gamecontainer29::arrived(const std::string& label) {
  if (label == "zoom1") zoom1Handler();
}

// Under the cameras' eyes they draw in even more, and want to be left alone.
void gamecontainer29::zoom1Handler() {
  if (!guards.awake("main3")) return;
  static constexpr double drawsIn = 250, stares = 400;
  input.hold();
  stage.tween(clip("puz1.cam3"), {.scaleX = .94, .scaleY = .8}, drawsIn, Ease::out, visit);
  after(stares, [this] { scenes.downbtnfun(); });
}

}  // namespace levels
