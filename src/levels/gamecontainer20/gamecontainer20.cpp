#include "levels/gamecontainer20/gamecontainer20.h"

namespace levels {

static const Reached chestOpen{"puzzle4", 2};

static const LevelSheet level20 = {
    .number = 20,
    .row = {"main2", "main1", "main4", "main3"},
    .views = {{.number = 1, .scene = "main3", .scale = 10, .neverRewinds = true, .watched = ViewSheet::useless, .tap = 2},
              {.number = 2,
               .scene = "main3",
               .scale = 5,
               .seen = "puzzle2",
               .neverRewinds = true,
               .gone = chestOpen,
               .comes = Reached{"puzzle1"},
               .way = 3},
              {.number = 3, .scene = "main2", .scale = 1.3, .rewound = ViewSheet::onFrame2ByButton, .tap = 2, .way = 4},
              {.number = 4, .scene = "main4", .tap = 2, .way = 5},
              {.number = 5, .scene = "main1", .scale = 8, .tap = 4}},
    .hotspots = {"zoom5", "zoom3", "zoom1", "zoom2", "zoom4"},
    .onward = 14,
    .back = 15,
    .messages = {{8, "message.shy"}},
    .cameras = GuardSheet{.way = 1, .thrownOutOf = {1, 2}},
    .puzzle = {.wait = 300,
               .machine = MachineSheet{.runsFrom = "a2",
                                       .waitingLoop = "mpuzanim20",
                                       .runningLoop = "mpuzanim20",
                                       .hostSound = false},
               .entrance = 35,
               .button = 8,
               .entrySound = "arrowsnd"},
    .door = {.hides = {"puz5", "main2", "main4"}},
    .tells = {{"pennants", chestOpen}},
    .solutions = {{1, "zoom3"}, {3, "zoom51"}},
    .tip = "tip.crane",
};

gamecontainer20::gamecontainer20(stage::Stage& stage) : Level(stage, level20) {
  shows("d", *ansar42);
  shows("t", *final_array7_20);
  props.add(Cover{.clip = "puz1",
                  .progress = puzzle1,
                  .free = [this] { return !guards.awake("main3"); },
                  .says = 8,
                  .closes = 500});
  props.add(WheelBox{.clip = "puz3",
                     .progress = puzzle4,
                     .answer = *ansar42,
                     .clueSeen = [this] { return puzzle2 >= 1; },
                     .lid = "slide",
                     .effect = "btn10",
                     .opens = 100,
                     .closes = 100,
                     .chimes = true,
                     .showsAnswer = true});
  props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return reached(chestOpen); }, .sound = "handle_snd"});
  props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = [this] { return puzzle7 >= 3; }});
}

}  // namespace levels
