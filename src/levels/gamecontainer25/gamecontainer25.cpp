#include "framework/level.h"
#include "framework/puzzles/button_order.h"
#include "framework/puzzles/slide.h"

namespace levels {

// Last course: the washing-up. Three dirty plates tell which ones to press in the cabinet; that heats the dishwasher behind
// the guard. Once its shelves are in order the belt starts, and a tower of clean plates opens the way out by itself.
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
    .puzzle = {.clip = "puz51", .wait = 500, .entrance = 69, .chimes = PuzzleSheet::never},
    .door = {.opens = DoorSheet::onClick, .tapped = "puzzle16", .pointer = 90, .hides = {"main2"}},
    .solutions = {{1, "zoom3"}, {3, "zoom51"}},
    .tip = "tip.dishes",
};

class gamecontainer25 : public Level {
  enum Dish { cup = 1, pot, plate, nothing };

  Value<int> puzzle1{values, "puzzle1"};    // the photo has been seen
  Value<int> puzzle4{values, "puzzle4"};    // the cabinet: 1 its doors are open, 2 the right plates are in
  Value<int> puzzle6{values, "puzzle6"};    // the dishwasher's hatch is up
  Value<int> puzzle7{values, "puzzle7"};    // the dishes: 1 sorted or skipped, 3 clean, and the belt runs
  Value<int> puzzle8{values, "puzzle8"};    // the lever: 1 free, 2 down
  Value<int> puzzle16{values, "puzzle16"};  // the free exit has been tapped
  Value<int> puzzle15{values, "puzzle15"};  // it is open

  Value<std::string> puz3strsz15{values, "puz3strsz15", "q6q1q8", unsaved};  // fish, dots, hearts
  Value<std::string> puz3stz15{values, "puz3stz15", "", unsaved};

  ButtonOrder plates{*this, {.count = 9,
                             .answer = puz3strsz15,
                             .entered = puz3stz15,
                             .right = "click",
                             .wrong = "wrongString5",
                             .glow = stage::Glow{0x66ccffff, 20},
                             .wrongGlow = stage::Glow{0x66ccffff, 20}}};

  // Three shelves of three, joined by rails, and a tray at their side. Four places are for plates: any of them may stay free.
  Slide dishes{*this, {.clip = "puz51",
                       .start = {plate, pot, cup, plate, cup, pot, pot, cup, nothing, plate},
                       .goals = {{cup, cup, cup, plate, plate, nothing, pot, pot, pot, plate},
                                 {cup, cup, cup, plate, plate, plate, pot, pot, pot, nothing},
                                 {cup, cup, cup, plate, nothing, plate, pot, pot, pot, plate},
                                 {cup, cup, cup, nothing, plate, plate, pot, pot, pot, plate}},
                       .empty = nothing,
                       .links = {{1, 2}, {2, 3}, {4, 5}, {5, 6}, {7, 8}, {8, 9}, {1, 4}, {4, 7},
                                 {2, 5}, {5, 8}, {3, 6}, {6, 9}, {2, 6}, {5, 7}, {3, 10}, {9, 10}},
                       .touch = "btn9",
                       .move = "Swap5",
                       .moved = [this] { checkFunz21(); },
                       .glow = {0x66ccffff, 20}}};

 public:
  explicit gamecontainer25(stage::Stage& stage) : Level(stage, level25) {
    shows("d", plates.answer);
    props.add(Box{.clip = "puz3", .progress = puzzle4, .lock = plates, .clueSeen = once(puzzle1), .closes = 300, .chimes = true});
    props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = once(puzzle4, 2), .sound = "slide", .chimes = true});
    props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = once(puzzle7, 3), .sound = {}, .byItself = true});
    puzzle.layOut = [this] { layOut(); };
  }

  void layOut() {
    for (auto jet : {"puz51.k1", "puz51.k2"}) clip(jet).gotoAndStop(1);
    dishes.layOut();
  }

 private:
  // Once washed they stay clean, even if they are moved.
  void checkFunz21() {
    const auto all = [this](Dish kind, int first) {
      return dishes.on(first) == kind && dishes.on(first + 1) == kind && dishes.on(first + 2) == kind;
    };
    if (all(cup, 1)) clip("puz51.k2").gotoAndStop(2);
    if (all(pot, 7)) clip("puz51.k1").gotoAndStop(2);
  }
};

std::unique_ptr<Level> make25(stage::Stage& stage) { return std::make_unique<gamecontainer25>(stage); }

}  // namespace levels
