#include "framework/level.h"
#include "framework/puzzles/steppers.h"
#include "framework/puzzles/wheels.h"

namespace levels {

// A sailor built this gate, with a mast and a sail, and no wind ever stood right for it. The player orders tonight's weather,
// and up on the roofs the wind follows the weathercocks: rooster by rooster it is led down into the sail.
static const LevelSheet level47 = {
    .number = 47,
    .row = {"main2", "main4", "main1", "main3"},
    .start = "main4",
    .views = {{.number = 1,
               .scene = "main3",
               .scale = 10,
               .rewound = ViewSheet::onFrame2,
               .paper = true,
               .growsAt = "a2",
               .gone = Reached{"puzzle4", 2}},
              {.number = 3, .scene = "main2", .scale = 7, .tap = 4, .way = 5, .solution = 61},
              {.number = 4, .scene = "main4", .scale = 7, .way = 6},
              {.number = 5, .scene = "main1", .scale = 6, .rewound = ViewSheet::onFrame2, .tap = 8}},
    .hotspots = {"zoom5", "zoom3", "zoom1", "zoom4"},
    .secondCameras = GuardSheet{.safe = "main1", .thrownOutOf = {3}},
    .dog = GuardSheet{.safe = "main1", .hint = 8, .way = 1},
    .puzzle = {.whenDone = "main1", .done = 2, .wait = 100, .chimes = PuzzleSheet::never},
    .skipPanel = {.paidHintOnPress = true},
    .door = {.from = 3, .hides = {"puz5", "main3", "main4"}},
    .tip = "tip.vanes",
};

class gamecontainer47 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the forecast has been read
  Value<int> puzzle4{values, "puzzle4"};    // the weather board: 1 its flap is open, 2 the weather is ordered
  Value<int> puzzle5{values, "puzzle5"};    // the window to the roofs: 1 free, 2 open
  Value<int> puzzle7{values, "puzzle7"};    // the weathercocks: 1 right or skipped, 2 the wind blows into the sail
  Value<int> puzzle8{values, "puzzle8"};    // the gate's winch: 1 free, 2 the sail is up, 3 the rope is off
  Value<int> puzzle15{values, "puzzle15"};  // the gate has sailed

  // From one o'clock to twelve: 1 rain, 2 cloud, 3 lightning, 4 sun.
  Value<Numbered> ansar2{values, "ansar2", {1, 3, 1, 3, 1, 2, 1, 2, 1, 1, 1, 4}, unsaved};
  Wheels wheels{*this, {.answer = *ansar2, .effect = "btn3", .button = "", .opensSilently = true}};

  Steppers weathercocks{*this, {.clip = "puz11",
                                .start = {12, 1, 11, 2, 10, 3, 9, 4, 8, 5, 7, 6},
                                .goal = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12},
                                .piece = "n",
                                .last = 12,
                                .angle = 30,
                                .time = 120,
                                .hurries = true,
                                .turnsOn = 120,
                                .stops = true,
                                .effects = {"btn3"},
                                .chime = "bottle3",
                                .moved = [this] { blow(); }}};

 public:
  explicit gamecontainer47(stage::Stage& stage) : Level(stage, level47) {
    shows("v", *ansar2);
    props.add(Paper{.clip = "puz1", .progress = puzzle1});
    props.add(Box{.clip = "puz3",
                  .progress = puzzle4,
                  .lock = wheels,
                  .clueSeen = once(puzzle1),
                  .opens = 0,
                  .closes = 100,
                  .chimes = true});
    props.add(WayIn{.clip = "puz4",
                    .progress = puzzle5,
                    .open = 2,
                    .free = once(puzzle4, 2),
                    .sound = "boxopen",
                    .unlocked = &puzzle5,
                    .chimes = true});
    props.add(Steps{.clip = "puz5",
                    .stages = {{puzzle8, 2, "slide"}, {puzzle8, 3, "handle_snd"}},
                    .first = 2,
                    .free = once(puzzle7, 2),
                    .closes = 500});
  }

 private:
  // From the cloud the wind comes past every weathercock that points on, up to the first that doesn't.
  void blow() {
    int past = 0;
    while (past < 12 && weathercocks.right(past + 1)) ++past;
    stage.glide(clip("puz11.wind"), past + 1);
  }
};

std::unique_ptr<Level> make47(stage::Stage& stage) { return std::make_unique<gamecontainer47>(stage); }

}  // namespace levels
