#include "framework/level.h"
#include "framework/puzzles/keypad.h"
#include "framework/puzzles/rings.h"
#include "framework/puzzles/wheels.h"

namespace levels {

// The exit is driven by mice, but three families are mixed up in its wheels, and who runs with strangers? Four curled tails
// open the cheese safe; the same cheese, set on the tasting board, opens the hatch. With every family at home they all run,
// and the door has power.
static const LevelSheet level34 = {
    .number = 34,
    .row = {"main1", "main2", "main4", "main3"},
    .views = {{.number = 7,
               .scene = "main3",
               .seen = "puzzle19",
               .neverRewinds = true,
               .paper = true,
               .gone = Reached{"puzzle18"},
               .way = 2},
              {.number = 6, .scene = "main3", .scale = .6, .way = 3, .solution = 133},
              {.number = 2,
               .scene = "main3",
               .scale = 3,
               .seen = "puzzle2",
               .neverRewinds = true,
               .gone = Reached{"puzzle4", 2},
               .comes = Reached{"puzzle18"},
               .uncovered = true},
              {.number = 4, .scene = "main2", .scale = 1.3, .way = 6, .solution = 132},
              {.number = 3, .scene = "main4", .scale = 3},
              {.number = 1, .scene = "main3", .scale = 2, .neverRewinds = true},
              {.number = 5, .scene = "main1", .scale = 2}},
    .hotspots = {"zoom5", "zoom4", "zoom7", "zoom6", "zoom2", "zoom3"},
    .freeHints = {{6, 69}},
    .messageTime = 2000,
    .cameras = GuardSheet{.safe = "main1", .hint = 7, .way = 1, .thrownOutOf = {2, 6, 7}},
    .alarm = GuardSheet{.hint = 10, .way = 5, .thrownOutOf = {4}},
    .puzzle = {.entry = 3, .done = 2, .wait = 100, .savesLabel = true, .entrance = 69},
    .door = {.opens = DoorSheet::onPress, .condition = "puzzle7", .wait = 0, .hides = {"main2"}},
    .tells = {{"puz5", {"puzzle7", 2}}, {"cable", {"puzzle7", 2}}},
    .solutions = {{3, "zoom51"}, {4, "zoom6"}, {5, "zoom4"}},
    .tip = "tip.mice",
};

class gamecontainer34 : public Level {
  Value<int> puzzle19{values, "puzzle19"};  // the four tails have been seen
  Value<int> puzzle18{values, "puzzle18"};  // the cheese safe is open
  Value<int> puzzle2{values, "puzzle2"};    // the cheese in it has been seen
  Value<int> puzzle4{values, "puzzle4"};    // the cheese board: 1 its dome is lifted, 2 its cheese is right
  Value<int> puzzle6{values, "puzzle6"};    // the hatch to the wheels is open
  Value<int> puzzle7{values, "puzzle7"};    // the wheels: 1 every family at home or skipped, 2 they run
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansstr1{values, "ansstr1", {3, 8, 5, 2}, unsaved};  // the safe's digits
  Value<Numbered> ansar4{values, "ansar4", {2, 5, 3, 4}, unsaved};    // holes in the cheese
  Wheels cheeses{*this, {.answer = *ansar4, .effect = "btn7"}};

  Keypad keypad{*this, {.answer = *ansstr1}};

  // Three wheels of four mice. A tube joins each wheel with the next, so the middle one carries guests across.
  Rings wheels{*this, {.clip = "puz11",
                       .start = {1, 2, 3, 1, 2, 3, 1, 2, 3, 1, 2, 3},
                       .goal = {1, 1, 1, 1, 2, 2, 2, 2, 3, 3, 3, 3},
                       .rings = {{.places = {2, 3, 4, 1}, .wheel = "w1"},
                                 {.places = {5, 6, 8, 7}, .wheel = "w2"},
                                 {.places = {9, 12, 11, 10}, .wheel = "w3"},
                                 {{3, 7}},
                                 {{6, 10}}},
                       .buttons = {"k1", "k2", "k3", "s1", "s2"},
                       .moved = [this] { lightLamps(); }}};

 public:
  explicit gamecontainer34(stage::Stage& stage) : Level(stage, level34) {
    shows("d", *ansstr1);
    shows("h", *ansar4);
    props.add(Box{.clip = "puz6", .progress = puzzle18, .lock = keypad, .clueSeen = once(puzzle19), .shut = 0});
    props.add(Box{.clip = "puz4",
                  .progress = puzzle4,
                  .lock = cheeses,
                  .clueSeen = once(puzzle2),
                  .lid = "slide",
                  .opens = 100,
                  .closes = 100});
    props.add(WayIn{.clip = "puz3", .progress = puzzle6, .free = once(puzzle4, 2), .sound = "slide", .chimes = true});
    puzzle.ended = [this] { sound.playsound("arrowsnd"); };  // the wheels start
  }

 private:
  // One over each wheel: a quarter of it for every mouse at home.
  void lightLamps() {
    for (int wheel = 1; wheel <= 3; ++wheel) {
      int home = 0;
      for (int k = 4 * wheel - 3; k <= 4 * wheel; ++k) home += wheels.on(k) == wheel;
      clip("puz11.l" + std::to_string(wheel)).gotoAndStop(1 + home);
    }
  }
};

std::unique_ptr<Level> make34(stage::Stage& stage) { return std::make_unique<gamecontainer34>(stage); }

}  // namespace levels
