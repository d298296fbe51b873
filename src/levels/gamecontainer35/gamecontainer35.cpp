#include "framework/level.h"
#include "framework/puzzles/wheels.h"
#include "levels/gamecontainer35/glasses.h"

namespace levels {

// The oldest, thickest padlock of the house shuts the exit, under the end of a dry pipe. The chemist's notes tell in which
// order his vessels hang; they open the mixing bench, and what is brewed there runs to the exit, drop by drop, until the
// padlock is a puddle.
static const LevelSheet level35 = {
    .number = 35,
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
              {.number = 4, .scene = "main2", .scale = 9, .way = 2},
              {.number = 5, .scene = "main1", .scale = 5}},
    .hotspots = {"zoom5", "zoom4", "zoom1", "zoom3"},
    .messageTime = 2000,
    .alarm = GuardSheet{.scene = "main3", .way = 61, .thrownOutOf = {1}},
    .patrol = GuardSheet{.safe = "main1", .way = 71, .wayRun = 81},
    .puzzle = {.clip = "puz51", .back = "main2", .wait = 500, .savesLabel = true},
    .door = {.opens = DoorSheet::onClick, .tapped = "puzzle16", .wait = 500, .hides = {"main2"}},
    .tip = "tip.cups",
};

class gamecontainer35 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the notes have been read
  Value<int> puzzle4{values, "puzzle4"};    // the glass cabinet: 1 its door is open, 2 its vessels are right
  Value<int> puzzle6{values, "puzzle6"};    // the cover is off the mixing bench
  Value<int> puzzle7{values, "puzzle7"};    // the brew: 1 mixed or skipped, 3 it has run off through the pipe
  Value<int> puzzle8{values, "puzzle8"};    // 2: the padlock has melted
  Value<int> puzzle16{values, "puzzle16"};  // the exit has been touched and is opening
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar2{values, "ansar2", {5, 3, 4, 2}, unsaved};  // funnel, ball, test tube, cone
  Wheels wheels{*this, {.answer = *ansar2, .effect = "btn1", .button = ""}};

  Glasses glasses{*this};

 public:
  explicit gamecontainer35(stage::Stage& stage) : Level(stage, level35) {
    shows("d", *ansar2);
    props.add(Paper{.clip = "puz1", .progress = puzzle1});
    props.add(Box{.clip = "puz3", .progress = puzzle4, .lock = wheels, .clueSeen = once(puzzle1), .opens = 100});
    props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = once(puzzle4, 2), .sound = "boxopen", .chimes = true});
    props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = once(puzzle7, 3), .sound = "bottle2", .byItself = true});
  }
};

std::unique_ptr<Level> make35(stage::Stage& stage) { return std::make_unique<gamecontainer35>(stage); }

}  // namespace levels
