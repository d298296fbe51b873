#include "levels/gamecontainer3/gamecontainer3.h"

namespace levels {

static constexpr double beat = 167;  // from one bottle of the tune to the next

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

gamecontainer3::gamecontainer3(stage::Stage& stage) : Level(stage, level3) {
  shows("d", *ansar2);
  props.add(Cover{.clip = "puz1", .progress = game3_1, .sound = "boxopen", .comesBack = true});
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

}  // namespace levels
