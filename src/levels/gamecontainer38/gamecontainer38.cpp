#include "framework/level.h"
#include "framework/puzzles/button_order.h"
#include "levels/gamecontainer38/lift.h"

namespace levels {

// The exit's lever hangs in the shaft of a lift without doors and without an end, which stands still. A page of its
// handbook tells how to start it; its cabins have to hang on the chain in order. Then a guard steps in for a look, and
// can't get off any more.
static const LevelSheet level38 = {
    .number = 38,
    .row = {"main1", "main2", "main3", "main4"},
    .views = {{.number = 2, .scene = "main3", .scale = 10, .neverRewinds = true, .done = Reached{"puzzle2"}, .way = 3},
              {.number = 1,
               .scene = "main3",
               .neverRewinds = true,
               .paper = true,
               .done = Reached{"puzzle26"},
               .gone = Reached{"puzzle4", 2},
               .way = 3},
              {.number = 3, .scene = "main4", .scale = 1.5, .rewound = ViewSheet::onFrame2ByButton, .way = 5, .solution = 132},
              {.number = 4, .scene = "main2", .scale = 1.5, .tap = 6, .way = 2},
              {.number = 5, .scene = "main1", .scale = 4, .tap = 7}},
    .hotspots = {"zoom4", "zoom2", "zoom1", "zoom3", "zoom5"},
    .messageTime = 2000,
    .cameras = GuardSheet{.safe = "main1", .way = 61, .thrownOutOf = {1, 2}},
    .patrol = GuardSheet{.safe = "main1", .way = 71, .leaves = true, .wayRun = 81},
    .puzzle = {.clip = "puz51", .back = "main2", .wait = 400, .ends = 2500, .loop = "puzanim30", .savesLabel = true},
    .skipPanel = {.paidHintOnPress = true},
    .door = {.opens = DoorSheet::onClick, .tapped = "puzzle16", .hides = {"main2"}},
    .drops = {{.where = "zoom1",
               .target = "puz1",
               .label = "a3",
               .variable = "puzzle1",
               .sound = "itemcollect",
               .taken = "puzzle2",
               .used = 2,
               .key = 131}},
    .fadeDown = 500,
    .musicAfterEffect = .3,
    .solutions = {{1, "zoom3"}, {3, "zoom51"}},
    .tip = "tip.lift",
};

class gamecontainer38 : public Level {
  Value<int> puzzle2{values, "puzzle2"};    // 2: the lift's handbook has been taken
  Value<int> puzzle1{values, "puzzle1"};    // the copier: 1 its lid is up, 2 the book lies on it
  Value<int> puzzle3{values, "puzzle3"};    // its lid is down on the book
  Value<int> puzzle22{values, "puzzle22"};  // its button has been pressed
  Value<int> puzzle28{values, "puzzle28"};  // the copy has been pulled out
  Value<int> puzzle26{values, "puzzle26"};  // a copy has been seen, ever
  Value<int> puzzle4{values, "puzzle4"};    // the starting panel: 1 its flap is open, 2 the lift has power
  Value<int> puzzle6{values, "puzzle6"};    // the engine room is open
  Value<int> puzzle7{values, "puzzle7"};    // the cabins: 1 in order or skipped, 3 the lift runs
  Value<int> puzzle8{values, "puzzle8"};    // 2: the lever in the shaft is down
  Value<int> puzzle16{values, "puzzle16"};  // the free exit has been touched and is opening
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<std::string> puz3strsz15{values, "puz3strsz15", "q1q3q1q2q2q4q1q3q4q2", unsaved};
  Value<std::string> puz3stz15{values, "puz3stz15", "", unsaved};

  ButtonOrder buttons{*this, {.count = 4,
                              .answer = puz3strsz15,
                              .entered = puz3stz15,
                              .press = "btn5",
                              .wrong = "wrongString3",
                              .time = 150,
                              .springsBack = true,
                              .shows = [this](int presses) { lamps(presses); }}};
  Lift lift{*this};

 public:
  explicit gamecontainer38(stage::Stage& stage) : Level(stage, level38) {
    shows("d", buttons.answer);
    props.add(Item{.clip = "puz2", .progress = puzzle2});
    props.add(Steps{.clip = "puz1",
                    .stages = {{puzzle1, 1, "slide"},
                               {puzzle1, 2},
                               {puzzle3, 1, "click"},
                               {puzzle22, 1, "click"},
                               {puzzle28, 1, "click"}},
                    .first = 2});
    scenes.script("puz1", "a7", [this] { copyDone(); });
    props.add(Box{.clip = "puz3",
                  .progress = puzzle4,
                  .lock = buttons,
                  .clueSeen = once(puzzle26),
                  .closes = 100,
                  .chimes = true});
    props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = once(puzzle4, 2), .sound = "boxopen", .chimes = true});
    props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = once(puzzle7, 3), .sound = {}, .byItself = true});
  }

 private:
  void arrived(const std::string& label) override {
    if (label == "main3" && puzzle26 >= 1) puzzle3 = puzzle22 = puzzle28 = 1;
  }

  void copyDone() {
    if (!at("zoom1")) return;
    puzzle26 = 1;
    clip("puz1").on(Event::click, {"copy", [this] { next1(); }});
  }

  // Another copy, unless the cameras watch. Whoever leaves before it is done still has the old one.
  void next1() {
    sound.playsound("arrowsnd");
    if (guards.awake("main3")) return;
    puzzle3 = puzzle22 = puzzle28 = 0;
    clip("puz1").off(Event::click, "copy");
    clip("puz1").gotoAndStop("a4");
  }

  // One for each line of the copy.
  void lamps(int presses) {
    static constexpr int lines[] = {1, 3, 7, 10};
    for (int line = 0; line < 4; ++line) clip("puz3.l" + std::to_string(line + 1)).gotoAndStop(presses >= lines[line] ? 2 : 1);
  }
};

std::unique_ptr<Level> make38(stage::Stage& stage) { return std::make_unique<gamecontainer38>(stage); }

}  // namespace levels
