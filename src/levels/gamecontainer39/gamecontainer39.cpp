#include "levels/gamecontainer39/gamecontainer39.h"

#include <algorithm>

namespace levels {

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

gamecontainer39::gamecontainer39(stage::Stage& stage)
    : Level(stage, level39),
      receivers(*this, {.clip = "puz51",
                        .start = {onTheHook, off, onTheHook, onTheHook, off, onTheHook, onTheHook, onTheHook, onTheHook, off,
                                  onTheHook, onTheHook},
                        .goal = {off, off, off, off, off, off, off, off, off, off, off, off},
                        .piece = "q",
                        .last = off,
                        .button = "q",
                        .buttons = lines,
                        .effect = "btn1"}) {
  shows("d", *ansar2);
  props.add(Paper{.clip = "puz1", .progress = puzzle1});
  props.add(WheelBox{.clip = "puz3",
                     .progress = puzzle4,
                     .answer = *ansar2,
                     .clueSeen = [this] { return puzzle1 >= 1; },
                     .effect = "btn7",
                     .button = "",
                     .startsAtOne = true});
  props.add(
      WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return puzzle4 >= 2; }, .sound = "boxopen", .chimes = true});
  props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = [this] { return puzzle7 >= 3; }, .byItself = true});
}

// The card of each telephone names those whose receivers go with its own.
void gamecontainer39::layOut() {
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

}  // namespace levels
