#include "framework/level.h"
#include "framework/puzzles/slide.h"
#include "framework/puzzles/tile_swap.h"

namespace levels {

// Twelve cats got into the kennels, forty dogs got out, and now hold the exit shut from outside. They come back when every
// cat sleeps in a basket of its own colour. A poster shows the cats; the same picture, in pieces, locks the way to the yard.
static const LevelSheet level43 = {
    .number = 43,
    .row = {"main1", "main2", "main4", "main3"},
    .views = {{.number = 1,
               .scene = "main2",
               .scale = 20,
               .seen = "puzzle1",
               .neverRewinds = true,
               .paper = true,
               .gone = Reached{"puzzle4", 2}},
              {.number = 4, .scene = "main3", .scale = 7.5, .way = 73},
              {.number = 3, .scene = "main4", .scale = 5, .rewound = ViewSheet::onFrame2ByButton}},
    .hotspots = {"doora1", "zoom1", "zoom4", "zoom3"},
    .messageTime = 2000,
    .alarm = GuardSheet{.way = 2, .thrownOutOf = {1}},
    .patrol = GuardSheet{.safe = "main1", .way = 71, .wayRun = 81},
    .dog = GuardSheet{.safe = "main1", .hint = 10, .way = 16, .says = {12, 15, 13, 14}},
    .puzzle = {.entry = 3, .done = 2, .wait = 500, .soundFromVersion1 = false, .savesLabel = true, .entrance = 69},
    .door = {.opens = DoorSheet::onPress, .condition = "puzzle7", .wait = 0},
    .tells = {{"paws", {"puzzle7", 2}}},
    .musicAfterEffect = .3,
    .solutions = {{1, "zoom4"}, {3, "zoom51"}},
    .tip = "tip.cats",
};

class gamecontainer43 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the wanted poster has been seen
  Value<int> puzzle4{values, "puzzle4"};    // the picture lock: 1 its blind is up, 2 the picture is whole
  Value<int> puzzle5{values, "puzzle5"};    // the yard's gate has been found unlocked
  Value<int> puzzle6{values, "puzzle6"};    // the yard's gate is open
  Value<int> puzzle7{values, "puzzle7"};    // the cats: 1 all in bed or skipped, 2 the dogs have heard of it
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> mc9arr1{values, "mc9arr1", {1, 6, 5, 3, 2, 4, 15, 13, 10, 8, 11, 9, 14, 7, 12}, unsaved};

  PictureLock picture{*this, {.clip = "puz4.car",
                           .start = *mc9arr1,
                           .goal = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15},
                           .pause = 0,
                           .flight = 350,
                           .pick = "btn5",
                           .swap = "Swap3",
                           .glow = {0xffffffff, 10}}};

  // Four cats are in the wrong beds. On the crossing in the middle, place 15, everybody has to pass; 9 and 10 are spare
  // cushions, and so is every bed that has just been left.
  Slide cats{*this, {.clip = "puz11",
                     .start = {1, 2, 1, 2, 2, 4, 3, 1, 5, 5, 3, 4, 3, 4, 5},
                     .goals = {{1, 2, 1, 2, 3, 4, 3, 4, 5, 5, 2, 1, 3, 4, 5}},
                     .empty = 5,
                     .links = {{15, 13}, {15, 10}, {15, 12}, {15, 11}, {15, 9}, {15, 14}, {11, 1},
                               {1, 2}, {3, 4}, {12, 4}, {14, 5}, {5, 6}, {7, 8}, {13, 8}},
                     .picks = true,
                     .runs = true,
                     .mark = "paw",
                     .home = "home",
                     .place = "a",
                     .touch = "click",
                     .move = "btn6",
                     .glow = {0xffe04dff, 22}}};

 public:
  explicit gamecontainer43(stage::Stage& stage) : Level(stage, level43) {
    props.add(Box{.clip = "puz4",
                  .progress = puzzle4,
                  .lock = picture,
                  .clueSeen = once(puzzle1),
                  .lid = "slide",
                  .chimes = true});
    props.add(WayIn{.clip = "puz3", .progress = puzzle6, .free = once(puzzle4, 2), .sound = "boxopen", .unlocked = &puzzle5});
  }
};

std::unique_ptr<Level> make43(stage::Stage& stage) { return std::make_unique<gamecontainer43>(stage); }

}  // namespace levels
