#include "framework/level.h"
#include "framework/puzzles/steppers.h"
#include "framework/puzzles/wheels.h"

namespace levels {

// First course: the cook's soup. The player cooks it behind the back of a guard who keeps tasting.
static const LevelSheet level21 = {
    .number = 21,
    .row = {"main1", "main2", "main4", "main3"},
    .views = {{.number = 1, .scene = "main3", .scale = 8},
              {.number = 2,
               .scene = "main3",
               .scale = 5,
               .neverRewinds = true,
               .done = Reached{"puzzle2"},
               .gone = Reached{"puzzle4", 2}},
              {.number = 3, .scene = "main2", .scale = 6, .rewound = ViewSheet::onFrame2},
              {.number = 4, .scene = "main4", .scale = 6, .tap = 6},
              {.number = 5, .scene = "main1", .tap = 7}},
    .hotspots = {"zoom5", "zoom3", "zoom1", "zoom2", "zoom4"},
    .pointers = {{16, "escape_dr"}},
    .freeHints = {{8, 16}},
    .messages = {{4, "message.soup"}, {8, "message.stand"}},
    .cameras = GuardSheet{.safe = "main2", .thrownOutOf = {1, 2}},
    .patrol = GuardSheet{.says = {4, 9, 11}, .from = Reached{"puzzle4", 2}, .leaves = true, .earned = true},
    .puzzle = {.wait = 500, .ends = 2500, .chimes = PuzzleSheet::never},
    .door = {.hides = {"puz5", "main2"}},
    .sign = SignSheet{},
    .drops = {{.where = "zoom2",
               .target = "puz2",
               .label = "a1",
               .variable = "puzzle21",
               .sound = "itemcollect",
               .taken = "puzzle1",
               .key = 13}},
    .tells = {{"pipe", {"puzzle4", 2}}},
    .tip = "tip.soup",
};

class gamecontainer21 : public Level {
  Value<int> puzzle9{values, "puzzle9"};    // the sign has been closed
  Value<int> puzzle1{values, "puzzle1"};    // 2: the recipe book has been taken
  Value<int> puzzle21{values, "puzzle21"};  // it lies on its stand
  Value<int> puzzle2{values, "puzzle2"};    // its page has been read
  Value<int> puzzle4{values, "puzzle4"};    // the spice cupboard: 1 its door is aside, 2 open; the smell brings the guard
  Value<int> puzzle6{values, "puzzle6"};    // the pot's lid is off
  Value<int> puzzle7{values, "puzzle7"};    // the soup: 1 right or skipped, 3 served
  Value<int> puzzle8{values, "puzzle8"};    // the ladle: 1 free, 2 pulled
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar42{values, "ansar42", {4, 2, 6, 3}, unsaved};  // chili, garlic, bay leaf, star anise
  Wheels wheels{*this, {.answer = *ansar42, .effect = "btn1"}};
  Value<Numbered> recipe{values, "recipe", {3, 4, 2, 6, 2}, unsaved};  // each step is one more than what lies in the pot

  Steppers pot{*this, {.clip = "puz11",
                       .start = {1, 1, 1, 1, 1},
                       .goal = *recipe,
                       .last = 7,
                       .button = "a",  // the jars, then what lies in the pot: a touch takes one out again
                       .buttons = {{{1}}, {{2}}, {{3}}, {{4}}, {{5}}, {{1}, -1}, {{2}, -1}, {{3}, -1}, {{4}, -1}, {{5}, -1}},
                       .effects = {"btn2", "slide"},
                       .fixed = [this](int button) { return button > 5 && pot.step(button - 5) == 1; }}};

 public:
  explicit gamecontainer21(stage::Stage& stage) : Level(stage, level21) {
    shows("d", *ansar42);
    shows("t", *recipe);
    props.add(Item{.clip = "puz1.obj1", .progress = puzzle1});
    props.add(Box{.clip = "puz3",
                  .progress = puzzle4,
                  .lock = wheels,
                  .clueSeen = once(puzzle2),
                  .lid = "slide",
                  .shut = 2,
                  .closes = 300,
                  .chimes = true});
    props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = once(puzzle4, 2), .sound = "boxopen", .chimes = true});
    props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = once(puzzle7, 3)});
    scenes.script("puz2", "a1", [this] { puz2fun1(); });
    scenes.script("puz2", "a2", [this] { puz2fun2(); });
  }

  // A game that was left in a close-up under the cameras' eyes goes on in their room.
  void arrived(const std::string& label) override {
    const bool touched = *scenes.str == label;
    if (!touched && scenes.room() == "main3" && !scenes.isMain(label) && guards.awake("main3")) scenes.downbtnfun();
  }

 private:
  // The empty stand.
  void puz2fun1() {
    if (puzzle21 >= 1) clip("puz2").gotoAndStop("a2");
    else use.answers(clip("puz2"), 8);
  }

  // The open book.
  void puz2fun2() {
    clip("puz2").off(Event::press, "message");
    if (at("zoom2")) puzzle2 = 1;
  }
};

std::unique_ptr<Level> make21(stage::Stage& stage) { return std::make_unique<gamecontainer21>(stage); }

}  // namespace levels
