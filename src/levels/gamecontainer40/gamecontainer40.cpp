#include "levels/gamecontainer40/gamecontainer40.h"

namespace levels {

static const LevelSheet level40 = {
    .number = 40,
    .row = {"main1", "main2", "main4", "main3"},
    .views = {{.number = 1, .scene = "main1", .scale = 7, .neverRewinds = true, .tap = 5, .way = 3},
              {.number = 5, .scene = "main3", .scale = 10, .done = Reached{"puzzle5"}, .tap = 7, .way = 23},
              {.number = 2,
               .scene = "main3",
               .scale = 2,
               .neverRewinds = true,
               .paper = true,
               .done = Reached{"puzzle2", 3},
               .gone = Reached{"puzzle4", 2},
               .comes = Reached{"puzzle1"}},
              {.number = 3, .scene = "main4", .scale = 2, .rewound = ViewSheet::onFrame2ByButton, .way = 5, .solution = 132},
              {.number = 4, .scene = "main2", .scale = 4}},
    .hotspots = {"zoom1", "doora1", "zoom4", "zoom5", "zoom2", "zoom3"},
    .messageTime = 2000,
    .cameras = GuardSheet{.safe = "main1", .hint = 7, .way = 61, .thrownOutOf = {2, 5}},
    .alarm = GuardSheet{.hint = 10, .thrownOutOf = {4, 51}},
    .patrol = GuardSheet{.safe = "main1", .hint = 8, .way = 71, .wayRun = 81},
    .puzzle = {.back = "main2",
               .done = 2,
               .wait = 50,
               .soundFromVersion1 = false,
               .savesLabel = true,
               .entrance = 69,
               .chimes = PuzzleSheet::never},
    .door = {.opens = DoorSheet::onPress, .condition = "puzzle7", .wait = 0},
    .drops = {{.where = "zoom2",
               .target = "puz2",
               .label = "a4",
               .variable = "puzzle2",
               .sound = "itemcollect",
               .taken = "puzzle5",
               .used = 2,
               .key = 131}},
    .tells = {{"backdummy", {"puzzle1"}}, {"puz6", {"puzzle7", 2}}},
    .fadeDown = 500,
    .musicAfterEffect = .3,
    .tip = "tip.drawers",
};

gamecontainer40::gamecontainer40(stage::Stage& stage) : Level(stage, level40) {
  shows("d", *ansar2);
  props.add(Cover{.clip = "puz1", .progress = puzzle1, .sound = "handle_snd", .closes = 500});
  props.add(Item{.clip = "puz5", .progress = puzzle5});
  props.add(
      Steps{.clip = "puz2", .stages = {{puzzle2, 1, "paperzoom"}, {puzzle2, 2}}, .first = 3, .ended = [this] { puz2fun5(); }});
  props.add(WheelBox{.clip = "puz3",
                     .progress = puzzle4,
                     .answer = *ansar2,
                     .clueSeen = [this] { return puzzle2 >= 3; },
                     .effect = "btn9",
                     .opens = 100,
                     .startsAtOne = true});
  props.add(
      WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return puzzle4 >= 2; }, .sound = "boxopen", .chimes = true});
}

void gamecontainer40::puz2fun5() {
  if (at("zoom2")) puzzle2 = 3;
}

}  // namespace levels
