#include "levels/gamecontainer43/gamecontainer43.h"

namespace levels {

static const LevelSheet level43 = {
    .number = 43,
    .row = {"main1", "main2", "main4", "main3"},
    .views = {{.number = 1,
               .scene = "main2",
               .scale = 20,
               .seen = "puzzle1",
               .neverRewinds = true,
               .paper = true,
               .gone = Reached{"puzzle4", 2}},
              {.number = 4, .scene = "main3", .scale = 7.5, .way = 73},
              {.number = 3, .scene = "main4", .scale = 5, .rewound = ViewSheet::onFrame2ByButton}},
    .hotspots = {"doora1", "zoom1", "zoom4", "zoom3"},
    .messageTime = 2000,
    .alarm = GuardSheet{.way = 2, .thrownOutOf = {1}},
    .patrol = GuardSheet{.safe = "main1", .way = 71, .wayRun = 81},
    .dog = GuardSheet{.safe = "main1", .hint = 10, .way = 16, .says = {12, 15, 13, 14}},
    .puzzle = {.entry = 3, .done = 2, .wait = 500, .soundFromVersion1 = false, .savesLabel = true, .entrance = 69},
    .door = {.opens = DoorSheet::onPress, .condition = "puzzle7", .wait = 0},
    .tells = {{"paws", {"puzzle7", 2}}},
    .musicAfterEffect = .3,
    .solutions = {{1, "zoom4"}, {3, "zoom51"}},
    .tip = "tip.cats",
};

gamecontainer43::gamecontainer43(stage::Stage& stage) : Level(stage, level43) {
  props.add(Box{.clip = "puz4", .progress = puzzle4, .lock = [this] { armPicture(); }, .lid = "slide", .chimes = true});
  props.add(WayIn{
      .clip = "puz3", .progress = puzzle6, .free = [this] { return puzzle4 >= 2; }, .sound = "boxopen", .unlocked = &puzzle5});
}

void gamecontainer43::armPicture() {
  const bool known = puzzle1 >= 1;
  picture.layOut(known);
  if (!known) use.answers(clip("puz4"), 2);
}

void gamecontainer43::whole() {
  parentContainer->slidedoorSoundFun();
  props.open("puz4");
}

}  // namespace levels
