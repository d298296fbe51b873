#pragma once
#include <array>

#include "framework/level.h"
#include "framework/puzzles/steppers.h"

namespace levels {

using namespace framework;

// A giant sleeps, and his cat sleeps on him. Where she lay, and when, opens a box; behind it water waits to
// carry a paper boat, which brings the lever of the exit to life.
class gamecontainer4 : public Level {
 public:
  explicit gamecontainer4(stage::Stage&);
  void layOut() override;

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the sketches of the cat have been seen
  Value<int> puzzle2{values, "puzzle2"};    // the box with the cat's lock: 1 its lid is up, 2 open
  Value<int> puzzle3{values, "puzzle3"};    // the boat: 1 in reach, 2 its way laid or skipped, 3 in harbour, 4 down the pipe
  Value<int> puzzle4{values, "puzzle4"};    // the lever is pulled
  Value<int> puzzle7{values, "puzzle7"};    // the player has been told that something has opened
  Value<int> puzzle8{values, "puzzle8"};    // the lid before the boat is open
  Value<int> puzzle9{values, "puzzle9"};    // the sign at the sleeper's cell: 1 read, 2 the iron door has been heard
  Value<int> puzzle10{values, "puzzle10"};  // the exit is open
  Value<int> countz{values, "countz", 0, unsaved};  // the big disc lets the water out

  // Where the cat lay under star, moon, rain and sun: 2 head, 3 belly, 4 feet, 5 floor. The sketches tell it.
  Value<Numbered> ansar16{values, "ansar16", {5, 3, 2, 4}, unsaved};

  static Numbered sixteenths(Numbered degrees);

  std::array<Clip*, 4> covers();  // on the four discs that lay the way
  void openGate();
  void letWaterRun();

  Value<Numbered> puz54arr1{values, "puz54arr1", {45, 180, 0, 90, 0}, unsaved};  // how the discs are turned at the start
  Value<Numbered> angles{values, "angles", {135, 0, 90, 180, -90}, unsaved};     // and how the board's channels meet

  // In sixteenths of a turn, 1 upright. Disc 1 moves by one, the others by a quarter turn.
  Steppers discs{*this, {.clip = "puz54",
                         .start = sixteenths(*puz54arr1),
                         .goal = sixteenths(*angles),
                         .last = 16,
                         .button = "c",
                         .buttons = {{{1}, 1}, {{2}, 4}, {{3}, 4}, {{4}, 4}, {{5}, 4}},
                         .angle = 22.5,
                         .time = 250,
                         .fixed = [this](int disc) { return (disc == 1) == (countz >= 1); },
                         .moved = [this] { letWaterRun(); }}};
};

}  // namespace levels
