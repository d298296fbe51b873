#include "framework/level.h"
#include "framework/puzzles/steppers.h"
#include "framework/puzzles/wheels.h"

namespace levels {

// The cloister at first light; roses have swallowed the exit's lever. In the chapel's round window stands a gardener of
// coloured glass, who has hung crooked for a hundred years. Turned upright he climbs out and prunes the lever free.
static const LevelSheet level29 = {
    .number = 29,
    .row = {"main2", "main1", "main3", "main4"},
    .start = "main2",
    .views = {{.number = 1,
               .scene = "main3",
               .scale = 4,
               .seen = "puzzle1",
               .neverRewinds = true,
               .gone = Reached{"puzzle4", 2},
               .watched = ViewSheet::useless},
              {.number = 3, .scene = "main4", .scale = 4, .rewound = ViewSheet::onFrame2ByButton},
              {.number = 4, .scene = "main2", .scale = 4, .tap = 6},
              {.number = 5, .scene = "main1", .scale = 9, .tap = 7}},
    .hotspots = {"zoom5", "zoom4", "zoom1", "zoom3"},
    .messageTime = 2000,
    .cameras = GuardSheet{.safe = "main1", .thrownOutOf = {1}},
    .patrol = GuardSheet{.says = {8, 9, 10}, .leaves = true},
    .puzzle = {.back = "main2",
               .done = 2,
               .wait = 1,
               .ends = 500,
               .figure = "man",
               .entrySound = "arrowsnd",
               .chimes = PuzzleSheet::never},
    .door = {.hides = {"puz5", "main2"}},
    .tip = "tip.gardener",
};

class gamecontainer29 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the flowers have been looked at, open or shut
  Value<int> puzzle4{values, "puzzle4"};    // the tool cupboard: 1 its flap is up, 2 open, the window's shutters are free
  Value<int> puzzle6{values, "puzzle6"};    // the shutters stand open
  Value<int> puzzle7{values, "puzzle7"};    // the window: 1 the gardener stands upright, or skipped, 2 he has climbed out
  Value<int> puzzle8{values, "puzzle8"};    // the exit's lever: 1 cut free, 2 pulled
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar2{values, "ansar2", {3, 6, 2, 5}, unsaved};  // five, eight, four and seven petals
  Wheels wheels{*this, {.answer = *ansar2, .effect = "click"}};

  // The inner disc and the two rings around it; all hang one notch too far, and only turn clockwise.
  Steppers rings{*this, {.clip = "puz11",
                         .start = {2, 2, 2},
                         .goal = {1, 1, 1},
                         .last = 12,
                         .angle = 30,
                         .time = 120,
                         .hurries = true,
                         .turnsOn = 250,
                         .stops = true,
                         .chime = "bottle4",
                         .glow = stage::Glow{0xffffffff, 8},
                         .moved = [this] { lightUp(); }}};

 public:
  explicit gamecontainer29(stage::Stage& stage) : Level(stage, level29) {
    shows("d", *ansar2);
    props.add(Box{.clip = "puz3",
                  .progress = puzzle4,
                  .lock = wheels,
                  .clueSeen = once(puzzle1),
                  .opens = 100,
                  .closes = 100,
                  .chimes = true});
    props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = once(puzzle4, 2), .sound = "boxopen", .chimes = true});
    props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = once(puzzle7, 2)});
  }

  void arrived(const std::string& label) override {
    if (label == "zoom1") zoom1Handler();
    if (label == "main3" && std::exchange(lookedInVain, false)) display.text_funs(8);
  }

 private:
  void lightUp() {
    for (int k : {1, 2, 3}) clip("puz11.c" + std::to_string(k)).gotoAndStop(rings.right(k) ? "upright" : "crooked");
  }

  // Under the cameras' eyes they draw in even more, and want to be left alone.
  void zoom1Handler() {
    if (!guards.awake("main3")) return;
    static constexpr double drawsIn = 250, stares = 400;
    input.hold();
    stage.tween(clip("puz1.cam3"), {.scaleX = .94, .scaleY = .8}, drawsIn, Ease::out, visit);
    after(stares, [this] { scenes.downbtnfun(); });
    lookedInVain = true;
  }
  bool lookedInVain = false;
};

std::unique_ptr<Level> make29(stage::Stage& stage) { return std::make_unique<gamecontainer29>(stage); }

}  // namespace levels
