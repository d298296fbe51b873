#include <algorithm>

#include "framework/level.h"
#include "framework/puzzles/steppers.h"
#include "framework/puzzles/wheels.h"

namespace levels {

// The exit rings up the guards as soon as anybody comes near. But it can only ring if a line is free: with twelve receivers
// off their hooks it hears the busy tone, and hangs up for good.
static const LevelSheet level39 = {
    .number = 39,
    .row = {"main1", "main2", "main3", "main4"},
    .views = {{.number = 1,
               .scene = "main3",
               .scale = 1.5,
               .rewound = ViewSheet::onFrame2,
               .paper = true,
               .growsAt = "a2",
               .gone = Reached{"puzzle4", 2},
               .way = 3},
              {.number = 3, .scene = "main4", .scale = 1.5, .way = 5, .solution = 132},
              {.number = 4, .scene = "main2", .scale = 3, .tap = 6}},
    .hotspots = {"zoom4", "zoom1", "zoom3", "doora1"},
    .messageTime = 2000,
    .alarm = GuardSheet{.thrownOutOf = {4, 51}},
    .puzzle = {.clip = "puz51", .back = "main2", .wait = 500, .savesLabel = true, .chimes = PuzzleSheet::never},
    .skipPanel = {.paidHintOnPress = true},
    .door = {.opens = DoorSheet::onClick, .tapped = "puzzle16", .hides = {"main2"}},
    .tells = {{"line", {"puzzle4", 2}}},
    .fadeDown = 500,
    .musicAfterEffect = .3,
    .solutions = {{1, "zoom3"}, {3, "zoom51"}},
    .tip = "tip.phones",
};

enum Receiver { onTheHook = 1, off };
// Party lines: whoever touches the first of a row moves the receivers of all of it.
static const std::vector<StepperButton> lines = {{{1, 4}},     {{2, 7, 8}},  {{3, 8, 9}},  {{4, 12, 5}},
                                                 {{5, 7, 12}}, {{6, 12, 1}}, {{7, 1, 8}},  {{8, 5, 4, 9}},
                                                 {{9, 6, 4}},  {{10, 3}},    {{11, 7, 4}}, {{12, 4}}};

class gamecontainer39 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the number on the pad has been seen
  Value<int> puzzle4{values, "puzzle4"};    // the locked telephone: 1 its hood is up, 2 free
  Value<int> puzzle6{values, "puzzle6"};    // the exchange's cabinet is open
  Value<int> puzzle7{values, "puzzle7"};    // the twelve: 1 all off the hook or skipped, 3 every line is busy
  Value<int> puzzle8{values, "puzzle8"};    // 2: the exit has hung up
  Value<int> puzzle16{values, "puzzle16"};  // the free exit has been touched and is opening
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar2{values, "ansar2", {5, 2, 7, 4}, unsaved};
  Wheels wheels{*this, {.answer = *ansar2, .effect = "btn7", .button = ""}};

  Steppers receivers{*this, {.clip = "puz51",
                             .start = {onTheHook, off, onTheHook, onTheHook, off, onTheHook,
                                       onTheHook, onTheHook, onTheHook, off, onTheHook, onTheHook},
                             .goal = {off, off, off, off, off, off, off, off, off, off, off, off},
                             .piece = "q",
                             .last = off,
                             .button = "q",
                             .buttons = lines,
                             .effects = {"btn1"}}};

 public:
  explicit gamecontainer39(stage::Stage& stage) : Level(stage, level39) {
    shows("d", *ansar2);
    props.add(Paper{.clip = "puz1", .progress = puzzle1});
    props.add(Box{.clip = "puz3", .progress = puzzle4, .lock = wheels, .clueSeen = once(puzzle1)});
    props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = once(puzzle4, 2), .sound = "boxopen", .chimes = true});
    props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = once(puzzle7, 3), .sound = {}, .byItself = true});
    puzzle.layOut = [this] { layOut(); };
  }

  // The card of each telephone names those whose receivers go with its own.
  void layOut() {
    receivers.layOut();
    for (const StepperButton& line : lines) {
      std::vector<int> others(line.pieces.begin() + 1, line.pieces.end());
      std::sort(others.begin(), others.end());
      std::string card;
      for (int other : others) card += (card.empty() ? "" : " · ") + std::to_string(other);
      const std::string telephone = std::to_string(line.pieces.front());
      clip("puz51.q" + telephone + ".t" + telephone).write(card);
    }
  }
};

std::unique_ptr<Level> make39(stage::Stage& stage) { return std::make_unique<gamecontainer39>(stage); }

}  // namespace levels
