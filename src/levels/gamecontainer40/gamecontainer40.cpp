#include "framework/level.h"
#include "framework/puzzles/wheels.h"
#include "levels/gamecontainer40/drawers.h"

namespace levels {

// The exit has its orders: one switch in the floor that takes a director's feet, two that take a dachshund each. The director
// sits in the middle of his archive, behind his newspaper, on a chair with wheels. The archive's drawers are a mile long, and
// push whatever stands before them.
static const LevelSheet level40 = {
    .number = 40,
    .row = {"main1", "main2", "main4", "main3"},
    .views = {{.number = 1, .scene = "main1", .scale = 7, .neverRewinds = true, .tap = 5, .way = 3},
              {.number = 5, .scene = "main3", .scale = 10, .done = Reached{"puzzle5"}, .tap = 7, .way = 23},
              {.number = 2,
               .scene = "main3",
               .scale = 2,
               .neverRewinds = true,
               .paper = true,
               .done = Reached{"puzzle2", 3},
               .gone = Reached{"puzzle4", 2},
               .comes = Reached{"puzzle1"}},
              {.number = 3, .scene = "main4", .scale = 2, .rewound = ViewSheet::onFrame2ByButton, .way = 5, .solution = 132},
              {.number = 4, .scene = "main2", .scale = 4}},
    .hotspots = {"zoom1", "doora1", "zoom4", "zoom5", "zoom2", "zoom3"},
    .messageTime = 2000,
    .cameras = GuardSheet{.safe = "main1", .hint = 7, .way = 61, .thrownOutOf = {2, 5}},
    .alarm = GuardSheet{.hint = 10, .thrownOutOf = {4, 51}},
    .patrol = GuardSheet{.safe = "main1", .hint = 8, .way = 71, .wayRun = 81},
    .puzzle = {.back = "main2",
               .done = 2,
               .wait = 50,
               .soundFromVersion1 = false,
               .savesLabel = true,
               .entrance = 69,
               .chimes = PuzzleSheet::never},
    .door = {.opens = DoorSheet::onPress, .condition = "puzzle7", .wait = 0},
    .drops = {{.where = "zoom2",
               .target = "puz2",
               .label = "a4",
               .variable = "puzzle2",
               .sound = "itemcollect",
               .taken = "puzzle5",
               .used = 2,
               .key = 131}},
    .tells = {{"backdummy", {"puzzle1"}}, {"puz6", {"puzzle7", 2}}},
    .fadeDown = 500,
    .musicAfterEffect = .3,
    .tip = "tip.drawers",
};

class gamecontainer40 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the book lift has been called
  Value<int> puzzle5{values, "puzzle5"};    // 2: the register has been taken
  Value<int> puzzle2{values, "puzzle2"};    // the card: 1 unfolded, 2 it lies on the book, 3 its numbers have been seen
  Value<int> puzzle4{values, "puzzle4"};    // the index cabinet: 1 its shutter is up, 2 open
  Value<int> puzzle6{values, "puzzle6"};    // the gallery's shutters are open
  Value<int> puzzle7{values, "puzzle7"};    // the hall: 1 all three in place or skipped, 2 the exit is satisfied
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar2{values, "ansar2", {6, 3, 8}, unsaved};  // at one, two and three dots
  Wheels wheels{*this, {.answer = *ansar2, .effect = "btn9"}};

  Drawers drawers{*this};

 public:
  explicit gamecontainer40(stage::Stage& stage) : Level(stage, level40) {
    shows("d", *ansar2);
    props.add(Cover{.clip = "puz1", .progress = puzzle1, .sound = "handle_snd", .closes = 500});
    props.add(Item{.clip = "puz5", .progress = puzzle5});
    props.add(Steps{.clip = "puz2",
                    .stages = {{puzzle2, 1, "paperzoom"}, {puzzle2, 2}},
                    .first = 3});
    scenes.script("puz2", "a5", [this] { puz2fun5(); });
    props.add(Box{.clip = "puz3", .progress = puzzle4, .lock = wheels, .clueSeen = once(puzzle2, 3), .opens = 100});
    props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = once(puzzle4, 2), .sound = "boxopen", .chimes = true});
  }
  void arrived(const std::string& label) override {
    if (label == "main3" && !puzzle1) use.answers(clip("backdummy"), 3);
  }

 private:
  // The card lies on the open register.
  void puz2fun5() {
    if (at("zoom2")) puzzle2 = 3;
  }
};

std::unique_ptr<Level> make40(stage::Stage& stage) { return std::make_unique<gamecontainer40>(stage); }

}  // namespace levels
