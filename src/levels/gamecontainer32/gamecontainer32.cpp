#include <algorithm>

#include "framework/level.h"
#include "framework/puzzles/rings.h"
#include "framework/puzzles/wheels.h"

namespace levels {

// Six guards with a cold lie awake and count sheep, and the ear over the exit lets people out of a quiet ward only. The
// moons that glow in the dark light the night nurse's lamp; then the mobiles can be turned, until everybody has counted
// as many sheep as he needs.
static const LevelSheet level32 = {
    .number = 32,
    .row = {"main1", "main2", "main3", "main4"},
    .views = {{.number = 1,
               .scene = "main3",
               .rewound = ViewSheet::onFrame2,
               .paper = true,
               .growsAt = "a2",
               .gone = Reached{"puzzle4", 2},
               .watched = ViewSheet::useless,
               .way = 3},
              {.number = 3, .scene = "main2", .scale = 1.5, .solution = 132},
              {.number = 4, .scene = "main4", .scale = 1.3, .way = 2},
              {.number = 5, .scene = "main1", .scale = 4.5}},
    .hotspots = {"zoom5", "zoom3", "zoom1", "zoom4"},
    .messageTime = 2000,
    .cameras = GuardSheet{.safe = "main1", .way = 61, .thrownOutOf = {1}, .anew = true},
    .alarm = GuardSheet{.thrownOutOf = {3}},
    .patrol = GuardSheet{.safe = "main1", .wayRun = 81},
    .puzzle = {.clip = "puz51", .wait = 500, .ends = 2500, .soundFromVersion1 = false, .savesLabel = true},
    .door = {.opens = DoorSheet::onClick, .tapped = "puzzle16", .hides = {"main2"}},
    .tells = {{"ward", {"puzzle7", 3}}},
    .tip = "tip.sheep",
};

// The plates at its sides, and how many sheep its guard needs.
struct Bed { int left, right, sheep; };
static const std::vector<Bed> beds = {{1, 7, 6}, {2, 12, 8}, {9, 15, 4}, {10, 14, 6}, {5, 17, 8}, {4, 18, 8}};

class gamecontainer32 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the night sky has been looked at
  Value<int> puzzle4{values, "puzzle4"};    // the moon lamp: 1 its flap is open, 2 its moons are right
  Value<int> puzzle6{values, "puzzle6"};    // the box with the mobiles' cranks is open
  Value<int> puzzle7{values, "puzzle7"};    // the ward: 1 asleep or skipped, 3 snoring
  Value<int> puzzle8{values, "puzzle8"};    // 2: the ear's needle has dropped
  Value<int> puzzle16{values, "puzzle16"};  // the exit has been touched and is opening
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar2{values, "ansar2", {4, 2, 5, 3}, unsaved};  // the moons: 1 new to 5 full
  Wheels wheels{*this, {.answer = *ansar2, .effect = "btn1", .button = ""}};

  // Three large mobiles of six plates, clockwise from the top. The small one carries the three where it meets them.
  Rings mobiles{*this, {.clip = "puz51",
                        .start = {3, 4, 5, 5, 6, 1, 2, 3, 4, 4, 1, 5, 2, 1, 3, 6, 6, 2},
                        .goal = {1, 3, 4, 2, 5, 6, 5, 2, 3, 4, 4, 5, 6, 2, 1, 1, 3, 6},
                        .rings = {{{1, 2, 3, 4, 5, 6}}, {{7, 8, 9, 10, 11, 12}}, {{13, 14, 15, 16, 17, 18}}, {{3, 11, 13}}},
                        .buttons = {"b1", "b2", "b3", "b4"},
                        .right = [this] { return quiet(); },
                        .moved = [this] { checkFun(); }}};

 public:
  explicit gamecontainer32(stage::Stage& stage) : Level(stage, level32) {
    shows("d", *ansar2);
    props.add(Paper{.clip = "puz1", .progress = puzzle1, .legible = [this] { return !guards.awake("main3"); }});
    props.add(Box{.clip = "puz3", .progress = puzzle4, .lock = wheels, .clueSeen = once(puzzle1), .opens = 100});
    props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = once(puzzle4, 2), .sound = "boxopen", .chimes = true});
    props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = once(puzzle7, 3), .sound = "slide", .byItself = true});
  }

 private:
  bool asleep(const Bed& bed) const { return mobiles.on(bed.left) + mobiles.on(bed.right) == bed.sheep; }

  bool quiet() const {
    return std::all_of(beds.begin(), beds.end(), [this](const Bed& bed) { return asleep(bed); });
  }

  // Each guard counts his sheep.
  void checkFun() {
    for (size_t k = 0; k < beds.size(); ++k) {
      const std::string number = std::to_string(k + 1);
      clip("puz51.t" + number).write(beds[k].sheep);
      clip("puz51.g" + number).gotoAndStop(asleep(beds[k]) ? 2 : 1);
    }
  }
};

std::unique_ptr<Level> make32(stage::Stage& stage) { return std::make_unique<gamecontainer32>(stage); }

}  // namespace levels
