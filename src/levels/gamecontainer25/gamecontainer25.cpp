#include "levels/gamecontainer25/gamecontainer25.h"

namespace levels {

static const LevelSheet level25 = {
    .number = 25,
    .row = {"main1", "main2", "main3", "main4"},
    .views = {{.number = 1,
               .scene = "main3",
               .scale = 7,
               .seen = "puzzle1",
               .neverRewinds = true,
               .paper = true,
               .gone = Reached{"puzzle4", 2}},
              {.number = 3, .scene = "main2", .scale = 6, .rewound = ViewSheet::onFrame2ByButton},
              {.number = 4, .scene = "main4", .scale = 5, .tap = 26},
              {.number = 5, .scene = "main1", .scale = 7.5, .tap = 7}},
    .hotspots = {"zoom3", "zoom1", "zoom4"},
    .freeHints = {{3, 69}},
    .messageTime = 2000,
    .cameras = GuardSheet{.safe = "main1", .thrownOutOf = {1}},
    .patrol = GuardSheet{.way = 21, .says = {8, 9, 11}},
    .puzzle = {.clip = "puz51", .wait = 500, .entrance = 69},
    .door = {.opens = DoorSheet::onClick, .tapped = "puzzle16", .pointer = 90, .hides = {"main2"}},
    .solutions = {{1, "zoom3"}, {3, "zoom51"}},
    .tip = "tip.dishes",
};

gamecontainer25::gamecontainer25(stage::Stage& stage) : Level(stage, level25) {
  shows("d", plates.order);
  props.add(Box{.clip = "puz3",
                .progress = puzzle4,
                .lock = [this] { plates.arm(); },
                .closes = 300,
                .chimes = true,
                .opened = [this] { staysIn(); }});
  props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return puzzle4 >= 2; }, .sound = "slide", .chimes = true});
  props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = [this] { return puzzle7 >= 3; }, .byItself = true});
}

void gamecontainer25::staysIn() {
  for (int pressed : plates.order) clip("puz3.q" + std::to_string(pressed)).gotoAndStop(2);
}

void gamecontainer25::layOut() {
  for (auto jet : {"puz51.k1", "puz51.k2"}) clip(jet).gotoAndStop(1);
  dishes.layOut();
}

// Once washed they stay clean, even if they are moved.
void gamecontainer25::checkFunz21() {
  const auto all = [this](Dish kind, int first) {
    return dishes.on(first) == kind && dishes.on(first + 1) == kind && dishes.on(first + 2) == kind;
  };
  if (all(cup, 1)) clip("puz51.k2").gotoAndStop(2);
  if (all(pot, 7)) clip("puz51.k1").gotoAndStop(2);
}

}  // namespace levels
