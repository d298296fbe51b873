#include "levels/gamecontainer13/gamecontainer13.h"

namespace levels {

static const LevelSheet level13 = {
    .number = 13,
    .row = {"main2", "main1", "main4", "main3"},
    .views = {{.number = 2, .scene = "main3", .scale = 8, .gone = Reached{"puzzle4", 2}, .tap = 2},
              {.number = 3, .scene = "main2", .scale = 1.4, .rewound = ViewSheet::onFrame2ByButton, .tap = 2},
              {.number = 4, .scene = "main4", .tap = 2},
              {.number = 5, .scene = "main1", .tap = 7}},
    .hotspots = {"zoom5", "zoom3", "zoom2", "zoom4"},
    .onward = 14,
    .back = 15,
    .cameras = GuardSheet{.thrownOutOf = {2}, .spentJamCloses = true},
    .puzzle = {.whenDone = "main1",
               .machine = MachineSheet{.runsFrom = "a2", .waitingLoop = "mpuzanim13", .runningLoop = "mpuzanim13", .hostSound = false},
               .loop = "puzanim13",
               .entrance = 35,
               .button = 8,
               .entrySound = "arrowsnd"},
    .door = {.hides = {"puz5", "main2", "main4"}},
    .solutions = {{1, "zoom3"}, {3, "zoom51"}},
    .tip = "tip.film",
};

gamecontainer13::gamecontainer13(stage::Stage& stage) : Level(stage, level13) {
  shows("d", *ansar2);
  props.add(Cover{.clip = "puz2", .progress = puzzle2, .sound = "slide", .comesBack = true});
  props.add(WheelBox{.clip = "puz3",
                     .progress = puzzle4,
                     .answer = *ansar2,
                     .clueSeen = [this] { return puzzle2 >= 1; },
                     .lid = "slide",
                     .effect = "btn5",
                     .closes = 100,
                     .chimes = true,
                     .showsAnswer = true});
  props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return puzzle4 >= 2; }, .sound = "boxopen", .chimes = true});
  props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = [this] { return puzzle7 >= 3; }});
}

// The crank drives the projector's gears.
void gamecontainer13::machineWaits() {
  clip("puz11.bttn").on(Event::press, {"gears", [this] { parentContainer->gear4SoundFun(); }});
}

}  // namespace levels
