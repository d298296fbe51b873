#include "framework/level.h"
#include "framework/puzzles/button_order.h"
#include "levels/gamecontainer9/wool_wash.h"

namespace levels {

// Our mouse has knitted a scarf for years. It hangs to dry through three rooms, and its fringe is tied to the exit's lever,
// high under the ceiling. Wool that is washed too hot shrinks: so a cold family gets its jumpers, and its steam does the rest.
static const LevelSheet level9 = {
    .number = 9,
    .row = {"main1", "main2", "main3"},
    .start = "main3",
    .views = {{.number = 1, .scene = "main1", .scale = 5, .neverRewinds = true, .gone = Reached{"puzzle4", 2}},
              {.number = 3, .scene = "main2", .scale = 4},
              {.number = 4, .scene = "main2", .scale = 5},
              {.number = 5, .scene = "main3", .scale = 5}},
    .hotspots = {"zoom1", "zoom3", "zoom4", "zoom5"},
    .puzzle = {.back = "main2", .wait = 500, .ends = 2500},
    .door = {.scene = "main3", .hides = {"puz5"}},
    .tells = {{"scarf", {"puzzle7", 3}}, {"knitter", {"puzzle7", 3}}},
    .foundHintsFree = true,
    .tip = "tip.jumpers",
};

class gamecontainer9 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the lid is off the wool basket
  Value<int> puzzle4{values, "puzzle4"};    // the pattern box: 1 its lid is up, 2 the whole scarf is right
  Value<int> puzzle6{values, "puzzle6"};    // the lid is off the wash copper
  Value<int> puzzle7{values, "puzzle7"};    // the jumpers: 1 all fit or skipped, 3 the steam is hot and the scarf short
  Value<int> puzzle8{values, "puzzle8"};    // the lever: 1 within reach, 2 pulled
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<std::string> puz3strsz15{values, "puz3strsz15", "q6q1q4q8q3", unsaved};  // the scarf's pictures, from its fringe on
  Value<std::string> puz3stz15{values, "puz3stz15", {}, unsaved};                // those pressed
  Value<Numbered> sizes{values, "sizes", {7, 5, 4, 2, 1}, unsaved};              // the jumpers that fit, by their stripes

  ButtonOrder pattern{*this, {.count = 8,
                              .answer = puz3strsz15,
                              .entered = puz3stz15,
                              .press = "btn3",
                              .time = 150,
                              .glow = stage::Glow{0x00ff00ff, 10},
                              .wrongGlow = stage::Glow{0xff0000ff, 10},
                              .shows = [this](int presses) { knit(presses); }}};
  WoolWash jumpers{*this, *sizes};

 public:
  explicit gamecontainer9(stage::Stage& stage) : Level(stage, level9) {
    shows("s", pattern.answer);
    shows("t", *sizes);
    props.add(Cover{.clip = "puz1", .progress = puzzle1, .sound = "boxopen"});
    props.add(Box{.clip = "puz3", .progress = puzzle4, .lock = pattern, .clueSeen = once(puzzle1)});
    props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = once(puzzle4, 2), .sound = "boxopen"});
    props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = once(puzzle7, 3)});
  }

  // The scarf is long, and meant to be read from afar.
  void arrived(const std::string&) override {
    if (Clip* scarf = gameMc().find("scarf")) legible(*scarf);
  }

 private:
  // The small scarf on the pattern box grows by a picture with each right press.
  void knit(int pictures) {
    for (int k = 1; k <= int(pattern.answer.size()); ++k) {
      Clip& picture = clip("puz3.k" + std::to_string(k));
      picture.gotoAndStop(pattern.answer[size_t(k)]);
      picture.visible = k <= pictures;
    }
  }
};

std::unique_ptr<Level> make9(stage::Stage& stage) { return std::make_unique<gamecontainer9>(stage); }

}  // namespace levels
