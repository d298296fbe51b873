#include "framework/level.h"
#include "framework/puzzles/steppers.h"
#include "framework/puzzles/wheels.h"

namespace levels {

// The boiler family. Their picture tells the pressures that free the steam whistle; it wakes the pump's
// control box, and there the three of them wait with their faces awry. Put right, they make steam for the exit.
static const LevelSheet level7 = {
    .number = 7,
    .row = {"main1", "main2", "main3"},
    .views = {{.number = 2, .scene = "main2", .scale = 2, .tap = 5, .way = 2},
              {.number = 3,
               .scene = "main2",
               .scale = 1.5,
               .rewound = ViewSheet::onFrame2ByButton,
               .done = Reached{"puzzle3"},
               .gone = Reached{"puzzle4"},
               .tap = 6,
               .way = 3},
              {.number = 4,
               .scene = "main3",
               .scale = 15,
               .neverRewinds = true,
               .done = Reached{"puzzle8"},
               .way = 4,
               .solution = 102},
              {.number = 1, .scene = "main1", .scale = 5, .tap = 4}},
    .hotspots = {"zoom1", "zoom2", "zoom3", "zoom4", "", "", "doora1"},
    .pointers = {{15, "puz4.a1"}},
    .messages = {{5, "message.whistle"}, {7, "message.door"}},
    .messagesGoIn = {"main1", "main2"},
    .puzzle = {.clip = "puz57",
               .entry = 1,
               .back = "main1",
               .variable = "puzzle1",
               .solved = 2,
               .waiting = 3,
               .done = 4,
               .solvedLabel = "a4",
               .wait = 1500,
               .machine = MachineSheet{.waitingLoop = "rotation_1", .runningLoop = "gear2"},
               .loop = "rotation_1",
               .soundFromVersion1 = false,
               .savesLabel = true,
               .hintId = 200,
               .button = 8},
    .skipPanel = {.freeWalkthroughEarly = true},
    .door = {.opens = DoorSheet::onClick,
             .condition = "puzzle1",
             .from = 4,
             .variable = "puzzle10",
             .wait = 0,
             .end = 500,
             .closedMessage = 7},
    .foundHintsFree = true,
    .solutions = {{1, "zoom4"}, {3, "zoom51"}},
    .tip = "tip.faces",
    .emptyItem = 31,
};

static constexpr stage::Glow touched{0x00ffffff, 8};

class gamecontainer7 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the family: 1 awake, 2 all faces right or skipped, 3 ready, 4 their steam is on
  Value<int> puzzle2{values, "puzzle2"};    // the long bolt is pulled back from the shutter
  Value<int> puzzle3{values, "puzzle3"};    // how often the shutter has been rolled up from the picture
  Value<int> puzzle4{values, "puzzle4"};    // the gauges: 1 right, 2 the whistle behind them has been blown
  Value<int> puzzle5{values, "puzzle5"};    // the control box is open
  Value<int> puzzle8{values, "puzzle8"};    // the whistle has been heard
  Value<int> puzzle9{values, "puzzle9"};    // the control box has been heard to unlock
  Value<int> puzzle10{values, "puzzle10"};  // the exit is open

  Value<Numbered> ansar78{values, "ansar78", {3, 5, 8}, unsaved};  // the pressures of child, mother and father
  Wheels gauges{*this, {.answer = *ansar78, .effect = "btn3"}};

  // How often to tap the nose, the left eye, the right eye and the right corner of the mouth; the left corner
  // turns with its eye. Every face begins as these taps, taken back, leave it.
  Value<Numbered> taps{values, "taps",
                       {1, 1, 1, 1,   // father
                        2, 1, 3, 1,   // mother
                        2, 3, 1, 2},  // child
                       unsaved};
  Steppers faces[3] = {{*this, face(1)}, {*this, face(2)}, {*this, face(3)}};

 public:
  explicit gamecontainer7(stage::Stage& stage) : Level(stage, level7) {
    shows("d", *ansar78);
    shows("p", *taps);
    props.add(WayIn{.clip = "puz1",
                    .progress = puzzle5,
                    .free = once(puzzle8),
                    .sound = "boxopen",
                    .unlocks = [this] { raise(puzzle1, 1), parentContainer->metaldoor1SoundFun(); },
                    .unlocked = &puzzle9});
    props.add(Cover{.clip = "puz2", .progress = puzzle2, .sound = "slide", .closes = 200});
    scenes.script("puz3", "a1", [this] { puz3fun1(); });
    scenes.script("puz3", "a2", [this] { puz3fun2(); });
    scenes.script("puz3", "a3", [] {});
    gauges.locks("puz4", [this] { freeWhistle(); });
    scenes.script("puz4", "a1", [this] { puz4fun1(); });
    scenes.script("puz4", "a2", [this] { puz4fun2(); });
    scenes.script("puz4", "a3", [this] { puz4fun3(); });
    scenes.script("puz4", "a4", [this] { puz4fun4(); });
    puzzle.layOut = [this] { faces[clip("puz57").frame() - 1].layOut(); };
  }

  // Behind the gauges waits the whistle.
  Hint HintCountFun1() override {
    return at("zoom4") && clip("puz4").at("a3") ? freePointer(15) : hints.next();
  }

  void arrived(const std::string& label) override {
    if (label != "main1") return;
    if (puzzle1 < 4) return use.answers(clip("puz75"), 7);
    scenes.hide("zoom1");
    clip("puz75").gotoAndStop(2);
  }

 private:
  // The shutter, bolted.
  void puz3fun1() {
    if (puzzle2 >= 1) clip("puz3").gotoAndStop("a2");
    else use.answers(clip("puz3"), 3);
  }

  // Free.
  void puz3fun2() {
    if (at("zoom3")) use.Click_Movefun(clip("puz3"), puzzle3, "a2", "slide");
  }

  // The gauges, dead.
  void puz4fun1() {
    if (puzzle3 >= 1 || puzzle4 >= 1) clip("puz4").gotoAndStop("a2");
    else use.answers(clip("puz4"), 2);
  }

  // Alive.
  void puz4fun2() {
    if (puzzle4 >= 1) return clip("puz4").gotoAndStop("a3");
    clip("puz4").off(Event::press, "message");
    gauges.arm(true);
  }

  void freeWhistle() {
    puzzle4 = 1;
    input.enablefalse();  // until it can be blown
    after(300, [this] {
      gauges.opening();
      clip("puz4").play();
    });
  }

  // The whistle.
  void puz4fun3() {
    if (puzzle4 >= 2) clip("puz4").gotoAndStop("a4");
    else if (at("zoom4")) clip("puz4.a1").on(Event::press, {this, &gamecontainer7::puz4funm12});
  }

  // Blown.
  void puz4fun4() {
    scenes.done("zoom4", 200);
    display.sayOnce(&puzzle8, 5);
  }

  void puz4funm12() {
    puzzle4 = 2;
    sound.playsound("whistle");
    clip("puz4").gotoAndStop("a4");
  }

  // Five discs, and each takes another along. The first frame of the puzzle is the first face.
  SteppersSheet face(int number) {
    const std::string disc(size_t(number), 'r');
    SteppersSheet made = {.clip = "puz57",
                          .start = {1, 1, 1, 1, 1},
                          .goal = {1, 1, 1, 1, 1},
                          .solved = [this, number] { faceRight(number); },
                          .piece = disc,
                          .last = 4,
                          .button = disc,
                          .buttons = {{{1, 2}}, {{2, 4}}, {{1, 3}}, {{2, 4}}, {{3, 5}}},
                          .angle = 90,
                          .time = 150,
                          .hurries = true,
                          .glow = touched};
    // From the goal back through the taps that lead there.
    size_t tap = 4 * size_t(number - 1);
    for (size_t tapped : {1, 2, 3, 5})
      for (int times = (*taps)[++tap]; times > 0; --times)
        for (int turned : made.buttons[tapped - 1].pieces) {
          int& quarter = made.start[size_t(turned)];
          quarter = quarter > 1 ? quarter - 1 : made.last;
        }
    return made;
  }

  // A face that is right says so and wags all its parts for joy, never far enough to look wrong again; the next one comes up.
  void faceRight(int number) {
    if (puzzle.solved()) return;  // skipped while it turned
    const bool last = number == 3;
    clip("puz57.txt" + std::to_string(11 + number)).visible = true;
    for (int k = 1; k <= 5; ++k) {
      Clip& disc = clip("puz57." + std::string(size_t(number), 'r') + std::to_string(k));
      disc.glow = touched;
      disc.rotation = 0;  // quick touches leave it a whole turn further
      for (int wag = 0; wag < 4; ++wag)
        after(1000 + wag * 120, [this, &disc, wag] {
          stage.tween(disc, {.rotation = wag == 3 ? 0 : wag == 1 ? -9 : 9}, 120, stage::Ease::inOut, visit);
        });
    }
    after(1000, [this] { sound.playsound("rotation"); });
    if (last) return puzzle.solve();
    const int held = input.hold();
    after(2000, [this, number, held] {
      input.release(held);
      if (puzzle.solved()) return;  // skipped meanwhile
      clip("puz57").gotoAndStop(number + 1);
      puzzle.layOut();
    });
  }
};

std::unique_ptr<Level> make7(stage::Stage& stage) { return std::make_unique<gamecontainer7>(stage); }

}  // namespace levels
