#include "framework/level.h"
#include "framework/puzzles/wheels.h"
#include "levels/gamecontainer18/hands.h"

namespace levels {

static const Reached allRing{"puzzle4", 2}, homeTime{"puzzle7", 3};

// The clock workshop: a hundred cuckoo clocks, all of them silent. The exit opens to those who clock out at the end of
// the shift. So the player makes it the end of the shift, and the cuckoos turn out to be none.
static const LevelSheet level18 = {
    .number = 18,
    .row = {"main1", "main2", "main3", "main4"},
    .views = {{.number = 1, .scene = "main3", .scale = 7, .seen = "puzzle1", .neverRewinds = true, .gone = allRing},
              {.number = 2, .scene = "main3", .neverRewinds = true, .paper = true, .gone = allRing},
              {.number = 3, .scene = "main2", .scale = 7, .rewound = ViewSheet::onFrame2ByButton},
              {.number = 4, .scene = "main4", .scale = 1.5},
              {.number = 5, .scene = "main1"}},
    .hotspots = {"zoom5", "zoom3", "zoom1", "zoom2", "zoom4"},
    .cameras = GuardSheet{.thrownOutOf = {1, 2}},
    .puzzle = {.wait = 300,
               .machine = MachineSheet{.waitingLoop = "mpuzanim18", .runningLoop = "mpuzanim18", .hostSound = false}},
    .door = {.hides = {"puz5", "main2"}},
    .tells = {{"birds", homeTime}, {"shift", homeTime}},
    .tip = "tip.hands",
};

class gamecontainer18 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the left half of the repair slip has been read
  Value<int> puzzle2{values, "puzzle2"};    // its right half has been unfolded
  Value<int> puzzle4{values, "puzzle4"};    // the test cabinet: 1 its doors are open, 2 its eight clocks are right
  Value<int> puzzle6{values, "puzzle6"};    // the great clock's glass is open
  Value<int> puzzle7{values, "puzzle7"};    // the great clock: 1 right or skipped, 2 about to strike, 3 it has struck
  Value<int> puzzle8{values, "puzzle8"};    // the punch clock: 1 its slot is open, 2 clocked out
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  // The hour of leaf, fish, star, drop on the slip's left half; of key, bell, boot, spoon on the right one, back again.
  Value<Numbered> ansar42{values, "ansar42", {1, 2, 3, 4, 4, 3, 2, 1}, unsaved};
  Wheels wheels{*this, {.answer = *ansar42, .effect = "btn5"}};

  Hands hands{*this};

 public:
  explicit gamecontainer18(stage::Stage& stage) : Level(stage, level18) {
    shows("d", *ansar42);
    props.add(Cover{.clip = "puz2", .progress = puzzle2, .sound = "papersnd"});
    props.add(Box{.clip = "puz3",
                  .progress = puzzle4,
                  .lock = wheels,
                  .clueSeen = [this] { return puzzle1 >= 1 && puzzle2 >= 1; },
                  .chimes = true});
    props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return reached(allRing); }, .sound = "boxopen"});
    props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = [this] { return reached(homeTime); }});
  }
};

std::unique_ptr<Level> make18(stage::Stage& stage) { return std::make_unique<gamecontainer18>(stage); }

}  // namespace levels
