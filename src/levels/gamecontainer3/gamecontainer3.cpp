#include "levels/gamecontainer3/gamecontainer3.h"

namespace levels {

static constexpr double beat = 167;  // from one bottle of the tune to the next

static const LevelSheet level3 = {
    .number = 3,
    .row = {"main1"},
    .views = {{.number = 1, .scene = "main1", .scale = 6, .restsUpTo = 1},
              {.number = 2, .scene = "main1", .scale = 7, .resets = FallBack{"game3_2"}, .restsUpTo = 1},
              {.number = 3, .scene = "main1", .scale = 7, .resets = FallBack{"game3_8"}}},
    .hotspots = {"zoom1", "zoom2", "zoom3"},
    .pointers = {{4, "puz3"}, {70, "puz53.zoom53.bttn"}},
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
               .resets = FallBack{"game3_8"}},
    .skipPanel = {.freeWalkthroughEarly = true},
    .door = {.condition = "game3_3", .from = 4, .variable = "games3_10", .wait = 0, .end = 500, .closedMessage = 7},
    .freeCloseupHints = true,
    .foundHintsFree = true,
    .noHintNotice = true,
    .solutions = {{1, "zoom2"}, {3, "zoom51"}},
    .tip = "tip.pipes",
    .emptyItem = 31,
};

gamecontainer3::gamecontainer3(stage::Stage& stage) : Level(stage, level3) {
  shows("d", *ansar2);
  scenes.script("puz1", "a1", [this] { puz1fun1(); });
  scenes.script("puz1", "a2", [this] { hints.pass(1); });
  props.add(WheelBox{.clip = "puz2",
                     .progress = game3_2,
                     .answer = *ansar2,
                     .clueSeen = [this] { return game3_1 >= 1; },
                     .effect = "btn5",
                     .turned = [this](int bottle) { ring(bottle); },
                     .showsAnswer = true,
                     .hides = {"zoom1"},
                     .said = &game3_7});
  scenes.script("puz2", "tune", [this] { clip("puz2").play(), tune(1); });
  props.add(WayIn{.clip = "puz3",
                  .progress = game3_8,
                  .free = [this] { return game3_2 >= 2; },
                  .opensInRoom = true,
                  .unlocks = [this] { game3_3 = 1, parentContainer->metaldoor1SoundFun(); },
                  .unlocked = &game3_6});
  scenes.script("puz4", "a1", [this] { puz4fun1(); });
  scenes.script("puz4", "a2", [] {});
}

// The horn has blown the cabinet off the wall.
void gamecontainer3::arrived(const std::string& label) {
  if (label == "main1" && game3_3 >= 4) scenes.hide("puz3");
}

// ---------------------------------------------------------------- the case with the music

void gamecontainer3::puz1fun1() {
  if (at("zoom1")) use.Click_Movefun(clip("puz1"), game3_1, "a1", "boxopen");
}

// ---------------------------------------------------------------- the bottles

void gamecontainer3::ring(int bottle) {
  sound.playsound("bottle" + std::to_string(clip("puz2.a" + std::to_string(bottle)).frame()));
}

void gamecontainer3::tune(int bottle) {
  ring(bottle);
  if (bottle < int(ansar2->size())) after(beat, [this, bottle] { tune(bottle + 1); });
}

// ---------------------------------------------------------------- the horn

// The machine's button is the bulb that blows it.
void gamecontainer3::machineWaits() {
  clip("puz53.zoom53.bttn").on(Event::press, {"toot", [this] { sound.playsound("toot"); }});
}

// ---------------------------------------------------------------- the drum

// It opens nothing, but a band needs one.
void gamecontainer3::puz4fun1() {
  clip("puz4").on(Event::press, {this, &gamecontainer3::drumfun});
  if (game3_5 >= 1) clip("puz4").gotoAndStop("a2");
}

void gamecontainer3::drumfun() {
  sound.playsound("dustbin");
  game3_5 += 1;
  clip("puz4").play();
}

// ---------------------------------------------------------------- hints

Hint gamecontainer3::HintCountFun1() {
  if (at("main1")) return game3_3 >= 1 && game3_3 < 4 ? freePointer(4) : hints.search({1, 2, 3});
  return hints.conditionCheck({.taps = {{"zoom1", 2}, {"zoom2", 2}, {"zoom3", 3}, {"zoom51", 70}},
                               .solution = 2,
                               .clueSeen = game3_1 >= 1,
                               .missing = wayOut("main1", game3_1 < 1 ? 1 : 2, 1)});
}

}  // namespace levels
