#include "framework/level.h"
#include "framework/puzzles/wheels.h"
#include "levels/gamecontainer3/pipes.h"

namespace levels {

// The cell of a band that plays on what the kitchen throws away. A sheet of music tells how full its six bottles
// must be; their tune frees a cabinet, and in it a horn waits for its pipes. One toot, and the exit opens.
static const LevelSheet level3 = {
    .number = 3,
    .row = {"main1"},
    .views = {{.number = 1, .scene = "main1", .scale = 6, .restsUpTo = 1, .tap = 2, .way = 1},
              {.number = 2, .scene = "main1", .scale = 7, .restsUpTo = 1, .tap = 2, .way = 1, .solution = 2},
              {.number = 3, .scene = "main1", .scale = 7, .tap = 3, .way = 1}},
    .hotspots = {"zoom1", "zoom2", "zoom3"},
    .freeHints = {{3, 4}},
    .messages = {{7, "message.door"}},
    .puzzle = {.clip = "puz53",
               .entry = 3,
               .back = "main1",
               .variable = "game3_3",
               .solved = 2,
               .waiting = 3,
               .done = 4,
               .wait = 800,
               .machine = MachineSheet{.clip = "zoom53"},
               .sound = "puzanim3",
               .soundFromVersion1 = false,
               .entrance = 4,
               .button = 70,
               .entrySound = "arrowsnd"},
    .skipPanel = {.freeWalkthroughEarly = true},
    .door = {.condition = "game3_3", .from = 4, .variable = "games3_10", .wait = 0, .end = 500, .closedMessage = 7},
    .freeCloseupHints = true,
    .foundHintsFree = true,
    .noHintNotice = true,
    .solutions = {{1, "zoom2"}, {3, "zoom51"}},
    .tip = "tip.pipes",
    .emptyItem = 31,
};

static constexpr double beat = 167;  // from one bottle of the tune to the next

class gamecontainer3 : public Level {
  Value<int> game3_1{values, "game3_1"};  // the music has been seen
  Value<int> game3_2{values, "game3_2"};  // the crate: 1 open, 2 its bottles are in tune
  Value<int> game3_3{values, "game3_3"};  // the horn: 1 within reach, 2 pipes right or skipped, 3 it has air, 4 it has been blown
  Value<int> game3_5{values, "game3_5"};  // how often the drum was beaten
  Value<int> game3_6{values, "game3_6"};  // the cabinet has been heard to unlock
  Value<int> game3_7{values, "game3_7"};  // the player has been told that something has opened
  Value<int> game3_8{values, "game3_8"};  // the cabinet's shutter is up
  Value<int> games3_10{values, "games3_10"};  // the exit is open

  // The notes, from the lowest line up: so high stands the water in each bottle.
  Value<Numbered> ansar2{values, "ansar2", {3, 5, 4, 2, 4, 1}, unsaved};
  Wheels wheels{*this, {.answer = *ansar2, .effect = "btn5", .turned = [this](int bottle) { ring(bottle); }}};

  Pipes pipes{*this};

 public:
  explicit gamecontainer3(stage::Stage& stage) : Level(stage, level3) {
    shows("d", *ansar2);
    props.add(Cover{.clip = "puz1", .progress = game3_1, .sound = "boxopen", .comesBack = true});
    props.add(Box{.clip = "puz2",
                  .progress = game3_2,
                  .lock = wheels,
                  .clueSeen = once(game3_1),
                  .hides = {"zoom1"},
                  .said = &game3_7});
    scenes.script("puz2", "tune", [this] { clip("puz2").play(), tune(1); });
    props.add(WayIn{.clip = "puz3",
                    .progress = game3_8,
                    .free = once(game3_2, 2),
                    .opensInRoom = true,
                    .unlocks = [this] { raise(game3_3, 1), parentContainer->metaldoor1SoundFun(); },
                    .unlocked = &game3_6});
    scenes.script("puz4", "a1", [this] { puz4fun1(); });
    scenes.script("puz4", "a2", [] {});
  }

  // The machine's button is the bulb that blows it.
  void machineWaits() override {
    clip("puz53.zoom53.bttn").on(Event::press, {"toot", [this] { sound.playsound("toot"); }});
  }

  // The horn has blown the cabinet off the wall.
  void arrived(const std::string& label) override {
    if (label == "main1" && game3_3 >= 4) scenes.hide("puz3");
  }

 private:
  // It opens nothing, but a band needs one.
  void puz4fun1() {
    clip("puz4").on(Event::press, {this, &gamecontainer3::drumfun});
    if (game3_5 >= 1) clip("puz4").gotoAndStop("a2");
  }

  void drumfun() {
    sound.playsound("dustbin");
    game3_5 += 1;
    clip("puz4").play();
  }

  // It sounds as full as it is.
  void ring(int bottle) {
    sound.playsound("bottle" + std::to_string(clip("puz2.a" + std::to_string(bottle)).frame()));
  }

  // One after another, from this one on.
  void tune(int bottle) {
    ring(bottle);
    if (bottle < int(ansar2->size())) after(beat, [this, bottle] { tune(bottle + 1); });
  }
};

std::unique_ptr<Level> make3(stage::Stage& stage) { return std::make_unique<gamecontainer3>(stage); }

}  // namespace levels
