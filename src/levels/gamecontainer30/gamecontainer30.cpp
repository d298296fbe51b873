#include "framework/level.h"
#include "framework/puzzles/tile_swap.h"
#include "framework/puzzles/wheels.h"

namespace levels {

// The locked wing of the library, where books have faces. A portrait that only looks away while the cameras are blind
// hides how they like to look; each opens once it makes its face, and together they free the bookcase with a dachshund
// over five volumes. Whole, it wants its tummy tickled, and rolls over with the bookcase.
static const LevelSheet level30 = {
    .number = 30,
    .row = {"main2", "main1", "main4", "main3"},
    .views = {{.number = 1, .scene = "main3", .scale = 10, .watched = ViewSheet::useless, .tap = 2},
              {.number = 2,
               .scene = "main3",
               .scale = 3,
               .seen = "puzzle2",
               .comes = Reached{"puzzle1"},
               .uncovered = true,
               .way = 3},
              {.number = 3, .scene = "main3", .scale = 6, .way = 4, .solution = 143},
              {.number = 4, .scene = "main4", .scale = 6, .way = 5, .solution = 243},
              {.number = 8, .scene = "main1", .scale = 6, .way = 7, .solution = 342},
              {.number = 6, .scene = "main2", .scale = 6, .way = 6, .solution = 341},
              {.number = 7, .scene = "main2", .scale = 4, .tap = 5, .way = 8},
              {.number = 5, .scene = "main1", .scale = 8, .tap = 4}},
    .hotspots = {"zoom8", "zoom5", "zoom6", "zoom7", "zoom1", "zoom2", "zoom3", "zoom4"},
    .onward = 14,
    .back = 15,
    .cameras = GuardSheet{.hint = 9, .way = 1, .thrownOutOf = {1, 2, 3}},
    .puzzle = {.entry = 7,
               .back = "main2",
               .wait = 50,
               .machine = MachineSheet{.runsFrom = "a2", .runningLoop = "gear2", .hostSound = false},
               .entrance = 16,
               .button = 8,
               .entrySound = "arrowsnd"},
    .door = {.hides = {"puz5", "main2", "main4"}},
    .solutions = {{1, "zoom6"}, {3, "zoom51"}, {4, "zoom3"}, {5, "zoom4"}, {6, "zoom8"}},
    .tip = "tip.dachshund",
};

class gamecontainer30 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the portrait has been slid aside
  Value<int> puzzle2{values, "puzzle2"};    // the drawing of the faces has been seen
  Value<int> puzzle4{values, "puzzle4"};    // the book with the bow tie is open
  Value<int> puzzle16{values, "puzzle16"};  // the one with the beard
  Value<int> puzzle17{values, "puzzle17"};  // the one with the pearls
  Value<int> puzzle18{values, "puzzle18"};  // the one with the nightcap
  Value<int> puzzle6{values, "puzzle6"};    // the bookcase's doors stand open
  Value<int> puzzle7{values, "puzzle7"};    // the dog: 1 in one piece, or skipped, 2 awake, 3 the bookcase has rolled over
  Value<int> puzzle8{values, "puzzle8"};    // the candlestick: 1 loose, 2 pulled
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  // The faces that the books like to make: eyes and mouth.
  Value<Numbered> ansar3{values, "ansar3", {2, 5}, unsaved};  // beams with shut eyes
  Value<Numbered> ansar4{values, "ansar4", {4, 4}, unsaved};  // has seen a spider
  Value<Numbered> ansar6{values, "ansar6", {3, 3}, unsaved};  // just silly
  Value<Numbered> ansar8{values, "ansar8", {6, 2}, unsaved};  // in love
  Wheels beams{*this, {.answer = *ansar3, .button = ""}};
  Wheels spider{*this, {.answer = *ansar4, .button = ""}};
  Wheels silly{*this, {.answer = *ansar6, .button = ""}};
  Wheels inLove{*this, {.answer = *ansar8, .button = ""}};

  // The volumes lie on the table, places 1 to 5; the shelf has five gaps, 6 to 10.
  TileSwap dachshund{*this, {.clip = "puz11",
                             .start = {1, 2, 3, 4, 5, 6, 6, 6, 6, 6},
                             .goal = {6, 6, 6, 6, 6, 3, 5, 1, 4, 2},
                             .tile = "q",
                             .neighbours = tableAndShelf(),
                             .keeps = true,
                             .empty = 6,
                             .pause = 0,
                             .flight = 250,
                             .pick = "btn10",
                             .swap = "",
                             .glow = {0xffffffff, 10}}};

 public:
  explicit gamecontainer30(stage::Stage& stage) : Level(stage, level30) {
    shows("d3", *ansar3);
    shows("d4", *ansar4);
    shows("d6", *ansar6);
    shows("d8", *ansar8);
    props.add(Cover{.clip = "puz1",
                    .progress = puzzle1,
                    .sound = "slide",
                    .free = [this] { return !guards.awake("main3"); },
                    .says = 8,
                    .closes = 100});
    auto book = [this](const char* clip, Value<int>& progress, Wheels& face) {
      props.add(Box{.clip = clip,
                    .progress = progress,
                    .lock = face,
                    .clueSeen = once(puzzle2),
                    .shut = 0,
                    .closes = 100,
                    .chimes = true});
    };
    book("puz3", puzzle4, beams);
    book("puz4", puzzle16, spider);
    book("puz6", puzzle17, silly);
    book("puz8", puzzle18, inLove);
    props.add(WayIn{.clip = "puz7",
                    .progress = puzzle6,
                    .free = [this] { return allOpen(); },
                    .sound = "boxopen",
                    .closes = 100,
                    .chimes = true});
    puzzle.ended = [this] {
      if (puzzle7 < 2) parentContainer->slidedoorSoundFun();  // the dog wakes, and the shelf creaks
    };
    props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = once(puzzle7, 3), .sound = "slide", .closes = 100});
  }

  // The books may be opened in any order: first the one in the player's room.
  Hint HintCountFun1() override {
    for (auto book : {"zoom3", "zoom4", "zoom6", "zoom8"}) {
      const ViewSheet* view = scenes.view(book);
      if (puzzle2 >= 1 && scenes.room() == view->scene && !props.done(*view)) return hints.to(view);
    }
    return hints.next();
  }

  void arrived(const std::string& label) override {
    if (label == "main3") puz2fun1();
  }

 private:
  bool allOpen() const { return puzzle4 >= 1 && puzzle16 >= 1 && puzzle17 >= 1 && puzzle18 >= 1; }

  // What hangs behind the portrait.
  void puz2fun1() {
    if (allOpen()) scenes.hide("zoom2");
  }

  static std::vector<std::pair<int, int>> tableAndShelf() {
    std::vector<std::pair<int, int>> links;
    for (int gap = 6; gap <= 10; ++gap)
      for (int place = 1; place < gap; ++place) links.push_back({place, gap});
    return links;
  }
};

std::unique_ptr<Level> make30(stage::Stage& stage) { return std::make_unique<gamecontainer30>(stage); }

}  // namespace levels
