#include "framework/level.h"
#include "framework/puzzles/tile_swap.h"
#include "framework/puzzles/wheels.h"

namespace levels {

// An iron bar lies across the exit, and somebody uses it as a clothes rail. Three pairs of scales tell what the washing
// weighs, the steam cock wants to know, and full of steam the long johns carry the bar off, if only it hangs level.
static const LevelSheet level8 = {
    .number = 8,
    .row = {"main1", "main2", "main3"},
    .start = "main2",
    .views = {{.number = 1, .scene = "main1", .scale = 5, .neverRewinds = true, .gone = Reached{"puzzle4", 2}},
              {.number = 3, .scene = "main3", .scale = 4},
              {.number = 4, .scene = "main2", .scale = 5}},
    .hotspots = {"zoom1", "zoom3", "zoom4", "doora1"},
    .puzzle = {.back = "main2", .wait = 500, .ends = 300, .figure = "bar"},
    .door = {.scene = "main2", .opens = DoorSheet::onClick, .condition = "puzzle7", .from = 3, .wait = 0, .end = 500},
    .tells = {{"bar", {"puzzle7", 3}}},
    .foundHintsFree = true,
    .tip = "tip.longjohns",
};

class gamecontainer8 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the towel is off the scales
  Value<int> puzzle4{values, "puzzle4"};    // the steam cock: 1 its hood is up, 2 the steam is on
  Value<int> puzzle6{values, "puzzle6"};    // the flap of the hose box is open
  Value<int> puzzle7{values, "puzzle7"};    // the bar: 1 level or skipped, 3 it has flown off
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open
  Value<Numbered> hung{values, "hung", {4, 3, 2, 1, 5}};  // the sizes that have carried off the bar, from left to right

  // How many clothes-pegs a cap weighs, and by how many a shirt is heavier. Trousers weigh as much as both.
  Value<Numbered> pegs{values, "pegs", {2, 1}, unsaved};
  // What the steam cock must show for trousers, cap and shirt.
  Value<Numbered> ansar2{values, "ansar2", {2 * pegs->at(0) + pegs->at(1), pegs->at(0), pegs->at(0) + pegs->at(1)}, unsaved};
  Wheels wheels{*this, {.answer = *ansar2}};

  // Five long johns lift the bar, hung by size, as a tidy soul has left them. It only comes out of its brackets if it rises
  // level.
  TileSwap johns{*this, {.clip = "puz11.bar",
                         .start = {1, 2, 3, 4, 5},
                         .goal = {4, 3, 2, 1, 5},
                         .tile = "j",
                         .swapped = [this] { tilt(300); },
                         .right = [this] { return pull() == 0; },
                         .pause = 0,
                         .flight = 250,
                         .pick = "btn4",
                         .swap = "Swap2"}};

 public:
  explicit gamecontainer8(stage::Stage& stage) : Level(stage, level8) {
    shows("p", *pegs);
    shows("d", *ansar2);
    shows("h", *hung);
    props.add(Cover{.clip = "puz1", .progress = puzzle1, .sound = "slide"});
    props.add(Box{.clip = "puz3", .progress = puzzle4, .lock = wheels, .clueSeen = once(puzzle1)});
    props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = once(puzzle4, 2)});
    puzzle.layOut = [this] { johns.layOut(), tilt(0); };
    puzzle.putRight = [this] { johns.putRight(), tilt(0); };
    puzzle.ended = [this] { hung = onTheBar(); };
  }

  // They bob under the ceiling in the order in which they flew off.
  void arrived(const std::string&) override {
    if (Clip* bar = gameMc().find("bar")) legible(*bar);
  }

 private:
  Numbered onTheBar() {
    Numbered sizes;
    for (int place = 1; place <= 5; ++place) sizes.push_back(clip("puz11.bar.j" + std::to_string(place)).frame());
    return sizes;
  }

  // Big ones pull harder, and hardest at the ends. Above 0 at the right one.
  int pull() {
    static constexpr int middle = 3;
    const Numbered sizes = onTheBar();
    int sum = 0;
    for (int place = 1; place <= 5; ++place) sum += sizes[size_t(place)] * (place - middle);
    return sum;
  }

  // The stronger end goes up, and our mouse slides to the other.
  void tilt(double ms) {
    static constexpr double degrees = -1.5, slides = -18, rises = 2.5;  // by pull
    stage.tween(clip("puz11.bar"), {.rotation = degrees * pull()}, ms, stage::Ease::out, visit);
    stage.tween(clip("puz11.bar.mouse"), {.x = slides * pull()}, ms, stage::Ease::out, visit);
    stage.tween(clip("puz11.bar.bubble"), {.x = rises * pull()}, ms, stage::Ease::out, visit);
  }
};

std::unique_ptr<Level> make8(stage::Stage& stage) { return std::make_unique<gamecontainer8>(stage); }

}  // namespace levels
