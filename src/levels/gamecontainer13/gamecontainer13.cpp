#include <array>
#include <map>

#include "framework/level.h"
#include "framework/puzzles/rings.h"
#include "framework/puzzles/wheels.h"

namespace levels {

// Who took the watchman's sandwich? A clock that fell over tells the time of the deed, the archive has the film of it,
// and seven pictures in order convict the mouse. Then the exit's lever is no evidence any more.
static const LevelSheet level13 = {
    .number = 13,
    .row = {"main2", "main1", "main4", "main3"},
    .views = {{.number = 2, .scene = "main3", .scale = 8, .gone = Reached{"puzzle4", 2}, .tap = 2},
              {.number = 3, .scene = "main2", .scale = 1.4, .rewound = ViewSheet::onFrame2ByButton, .tap = 2},
              {.number = 4, .scene = "main4", .tap = 2},
              {.number = 5, .scene = "main1", .tap = 7}},
    .hotspots = {"zoom5", "zoom3", "zoom2", "zoom4"},
    .onward = 14,
    .back = 15,
    .cameras = GuardSheet{.thrownOutOf = {2}, .spentJamCloses = true},
    .puzzle = {.whenDone = "main1",
               .machine = MachineSheet{.runsFrom = "a2",
                                       .waitingLoop = "mpuzanim13",
                                       .runningLoop = "mpuzanim13",
                                       .hostSound = false},
               .loop = "puzanim13",
               .entrance = 35,
               .button = 8,
               .entrySound = "arrowsnd"},
    .door = {.hides = {"puz5", "main2", "main4"}},
    .solutions = {{1, "zoom3"}, {3, "zoom51"}},
    .tip = "tip.film",
};

class gamecontainer13 : public Level {
  Value<int> puzzle2{values, "puzzle2"};    // the fallen clock has been seen
  Value<int> puzzle4{values, "puzzle4"};    // the archive: 1 its roller is up, 2 open
  Value<int> puzzle6{values, "puzzle6"};    // the projector's side is open
  Value<int> puzzle7{values, "puzzle7"};    // the film: 1 in order or skipped, 2 its lamp is warm, 3 shown
  Value<int> puzzle8{values, "puzzle8"};    // the lever: 1 no evidence any more, 2 pulled
  Value<int> puzzle15{values, "puzzle15"};  // the exit is open

  Value<Numbered> ansar2{values, "ansar2", {2, 3, 4, 7, 1, 5}, unsaved};  // 23:47:15, the time of the deed
  Wheels wheels{*this, {.answer = *ansar2, .effect = "btn5"}};
  Value<Numbered> array7_13{values, "array7_13", {7, 3, 6, 4, 2, 5, 1}, unsaved};              // the pictures as found
  Value<Numbered> final_array7_13{values, "final_array7_13", {2, 3, 6, 4, 5, 1, 7}, unsaved};  // and as it happened

  // Two reels of four gates; the one in the middle belongs to both. Two pictures sit on the wrong reel.
  Rings film{*this, {.clip = "puz11",
                     .start = *array7_13,
                     .goal = *final_array7_13,
                     .rings = {{{1, 2, 3, 4}}, {{3, 5, 6, 7}}},
                     .moved = [this] { lightArrows(); }}};

 public:
  explicit gamecontainer13(stage::Stage& stage) : Level(stage, level13) {
    shows("d", *ansar2);
    props.add(Cover{.clip = "puz2", .progress = puzzle2, .sound = "slide", .comesBack = true});
    props.add(Box{.clip = "puz3",
                  .progress = puzzle4,
                  .lock = wheels,
                  .clueSeen = once(puzzle2),
                  .lid = "slide",
                  .closes = 100,
                  .chimes = true});
    props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = once(puzzle4, 2), .sound = "boxopen", .chimes = true});
    props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = once(puzzle7, 3)});
  }

  // The crank drives the projector's gears.
  void machineWaits() override {
    clip("puz11.bttn").on(Event::press, {"gears", [this] { parentContainer->gear4SoundFun(); }});
  }

 private:
  // An arrow of the strip shines while its two pictures follow each other.
  void lightArrows() {
    static constexpr std::array strip = {4, 1, 2, 3, 5, 6, 7};
    std::map<int, int> told;                // when a picture's turn comes
    for (size_t k = 0; k < strip.size(); ++k) told[(*final_array7_13)[size_t(strip[k])]] = int(k);
    for (size_t k = 1; k < strip.size(); ++k)
      clip("puz11.s" + std::to_string(k)).gotoAndStop(told[film.on(strip[k - 1])] + 1 == told[film.on(strip[k])] ? 2 : 1);
  }
};

std::unique_ptr<Level> make13(stage::Stage& stage) { return std::make_unique<gamecontainer13>(stage); }

}  // namespace levels
