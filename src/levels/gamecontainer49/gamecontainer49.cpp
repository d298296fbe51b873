#include "framework/level.h"
#include "framework/puzzles/tile_swap.h"
#include "framework/puzzles/wheels.h"

namespace levels {

// Three gargoyles used to haul up this portcullis, until lightning muddled their heads, bellies and feet. A fourth one sits
// before what the player has to see, bored to stone; a thriller moves him, but only while no camera looks.
static const LevelSheet level49 = {
    .number = 49,
    .row = {"main2", "main4", "main1", "main3"},
    .start = "main4",
    .views = {{.number = 1, .scene = "main3", .scale = 10},
              {.number = 2, .scene = "main3", .scale = 3, .comes = Reached{"puzzle26"}, .way = 3},
              {.number = 5,
               .scene = "main2",
               .scale = 3,
               .seen = "puzzle8",
               .neverRewinds = true,
               .gone = Reached{"puzzle4", 2},
               .comes = Reached{"puzzle18"},
               .way = 131},
              {.number = 3,
               .scene = "main4",
               .scale = 6,
               .rewound = ViewSheet::onFrame2ByButton,
               .tap = 6,
               .way = 5,
               .solution = 61},
              {.number = 4, .scene = "main1", .scale = 6}},
    .hotspots = {"zoom4", "zoom5", "zoom1", "zoom2", "zoom3"},
    .messages = {{8, "message.shy"}},
    .secondCameras = GuardSheet{.thrownOutOf = {5}},
    .dog = GuardSheet{.safe = "main1", .hint = 8, .way = 1},
    .puzzle = {.back = "main1",
               .done = 2,
               .wait = 50,
               .ends = 500,
               .figure = "mc",
               .loop = "mpuzanim1",
               .soundFromVersion1 = false,
               .chimes = PuzzleSheet::never},
    .skipPanel = {.paidHintOnPress = true},
    .door = {.condition = "puzzle7", .hides = {"main3", "main4"}},
    .drops = {{.where = "main2",
               .target = "noball",
               .label = "a1",
               .variable = "puzzle18",
               .sound = "slide",
               .taken = "puzzle2",
               .unwatched = true,
               .key = 131}},
    .musicAfterEffect = .3,
    .tip = "tip.gargoyles",
};

class gamecontainer49 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the cheese has rolled
  Value<int> puzzle26{values, "puzzle26"};  // the dust bin has run after it
  Value<int> puzzle2{values, "puzzle2"};    // 2: the thriller has been taken
  Value<int> puzzle18{values, "puzzle18"};  // the gargoyle reads
  Value<int> puzzle8{values, "puzzle8"};    // the mason's marks have been seen
  Value<int> puzzle4{values, "puzzle4"};    // the stone chest: 1 its slab is aside, 2 open
  Value<int> puzzle5{values, "puzzle5"};    // the hatch below the perches: 1 free, 2 open
  Value<int> puzzle7{values, "puzzle7"};    // the gargoyles: 1 whole or skipped, 2 they have heaved
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar2{values, "ansar2", {4, 2, 5}, unsaved};  // the marks, from above
  Wheels wheels{*this, {.answer = *ansar2, .effect = "btn7", .button = ""}};

  TileSwap gargoyles{*this, {.clip = "puz11",
                             .start = {5, 3, 2, 7, 4, 6, 9, 1, 8},
                             .goal = {1, 2, 3, 4, 5, 6, 7, 8, 9},
                             .neighbours = {{1, 2}, {2, 3}, {4, 5}, {5, 6}, {7, 8}, {8, 9},
                                            {1, 4}, {2, 5}, {3, 6}, {4, 7}, {5, 8}, {6, 9}},
                             .strict = true,
                             .pause = 0,
                             .flight = 400,
                             .pick = "btn8",
                             .swap = "Swap4",
                             .glow = {0xffffffff, 10}}};

 public:
  explicit gamecontainer49(stage::Stage& stage) : Level(stage, level49) {
    shows("v", *ansar2);
    props.add(Cover{.clip = "puz1", .progress = puzzle1, .sound = "slide", .closes = 400});
    props.add(Item{.clip = "puz2", .progress = puzzle2});
    props.add(Box{.clip = "puz3",
                  .progress = puzzle4,
                  .lock = wheels,
                  .clueSeen = once(puzzle8),
                  .lid = "slide",
                  .opens = 0,
                  .closes = 100});
    props.add(WayIn{.clip = "puz4",
                    .progress = puzzle5,
                    .open = 2,
                    .free = once(puzzle4, 2),
                    .unlocked = &puzzle5,
                    .closes = 100,
                    .chimes = true});
    scenes.script("dust_bin", "a1", [this] { dust_binfun1(); });
    scenes.script("dust_bin", "a2", [this] { dust_binfun2(); });
    scenes.script("noball", "a1", [this] { nozoomfun1(); });
    scenes.script("noball", "a2", [this] { nozoomfun2(); });
  }

  // Whoever was led to the gargoyle is shown for nothing what he wants.
  Hint HintCountFun1() override {
    Hint next = hints.next();
    if (next.kind == Hint::item) next.free = hints.isFree(sceneHint(2));
    return next;
  }

  // Other dust bins can be searched. This one only moves for cheese.
  void arrived(const std::string& label) override {
    if (label == "main3") clip("dust_bin").off(Event::tapOrPull);
  }

 private:
  // The bin runs.
  void dust_binfun1() {
    if (puzzle26 >= 1) return clip("dust_bin").gotoAndStop("a2");
    if (!at("main3") || puzzle1 < 1) return;
    input.hold();
    sound.playsound("slide");
    clip("dust_bin").play();
  }

  // It stands.
  void dust_binfun2() {
    if (puzzle26 >= 1) return;
    puzzle26 = 1;
    scenes.go("main3");
  }

  // The gargoyle squats.
  void nozoomfun1() {
    if (puzzle18 >= 1) clip("noball").gotoAndStop("a2");
  }

  // He reads, and what he sat before can be seen.
  void nozoomfun2() {
    if (puzzle4 >= 2) return;
    clip("puz5").visible = true;
    clip("zoom5").visible = scenes.isMain(scenes.label());
  }
};

std::unique_ptr<Level> make49(stage::Stage& stage) { return std::make_unique<gamecontainer49>(stage); }

}  // namespace levels
