#include "levels/gamecontainer6/gamecontainer6.h"

namespace levels {

static const LevelSheet level6 = {
    .number = 6,
    .row = {"main2", "main1"},
    .start = "main2",
    .views = {{.number = 1, .scene = "main1", .scale = 7, .restsUpTo = 1, .gone = Reached{"game6_2", 2}},
              {.number = 2, .scene = "main2", .scale = 6, .resets = FallBack{"game6_2"}, .restsUpTo = 1},
              {.number = 3, .scene = "main2", .scale = 5, .resets = FallBack{"game6_9"}},
              {.number = 4, .scene = "main2", .scale = 6, .neverRewinds = true}},
    .hotspots = {"zoom1", "zoom2", "zoom3", "zoom4"},
    .pointers = {{2, "puz1"}, {3, "puz2"}, {4, "puz3"}, {5, "puz4"}, {15, "main1"}, {16, "main2"}, {70, "puz56.mc.bttn"}},
    .messages = {{7, "message.door"}},
    .puzzle = {.clip = "puz56",
               .entry = 3,
               .back = "main2",
               .variable = "game6_3",
               .solved = 2,
               .waiting = 3,
               .done = 4,
               .wait = 300,
               .machine = MachineSheet{.waitingLoop = "mpuzanim6", .runningLoop = "gear2"},
               .sound = "puzanim6",
               .soundFromVersion1 = false,
               .resets = FallBack{"game6_9"},
               .hintKind = 41},
    .door = {.scene = "main2",
             .condition = "game6_4",
             .from = 1,
             .variable = "game6_10",
             .wait = 0,
             .end = 500,
             .closedMessage = 7,
             .hides = {"puz4", "main1"}},
    .foundHintsFree = true,
    .noHintNotice = true,
    .solutions = {{1, "zoom2"}, {3, "zoom51"}},
    .tip = "tip.ducks",
    .emptyItem = 31,
};

gamecontainer6::gamecontainer6(stage::Stage& stage) : Level(stage, level6) {
  shows("d", *ansar2);
  props.add(Cover{.clip = "puz1", .progress = game6_1, .sound = "slide", .comesBack = true, .counts = true});
  props.add(WheelBox{.clip = "puz2",
                     .progress = game6_2,
                     .answer = *ansar2,
                     .clueSeen = [this] { return game6_1 >= 1; },
                     .effect = "btn1",
                     .wheel = "q",
                     .showsAnswer = true,
                     .said = &game6_7});
  props.add(WayIn{.clip = "puz3",
                  .progress = game6_9,
                  .free = [this] { return game6_2 >= 2; },
                  .unlocks = [this] { game6_3 = 1, parentContainer->metaldoor1SoundFun(); },
                  .unlocked = &game6_6});
  props.add(Lever{.clip = "puz4", .progress = game6_4, .pulled = 1, .free = [this] { return game6_3 >= 4; }});
  scenes.script("drum", "a1", [this] { drumfun1(); });
  scenes.script("drum", "a2", [] {});
}

// ---------------------------------------------------------------- the drum

// It opens nothing, but the duck in it is always ready for another round.
void gamecontainer6::drumfun1() {
  clip("drum").on(Event::press, {"drumfun", [this] {
                                   sound.playsound("dustbin");
                                   game6_5 += 1;
                                   if (clip("drum").at("a2")) clip("drum").rewindTo(1);
                                   clip("drum").play();
                                 }});
}

// ---------------------------------------------------------------- hints

Hint gamecontainer6::HintCountFun1() {
  if (at("main1")) return game6_1 >= 1 ? freePointer(16) : hints.search({1});
  if (at("main2")) {
    if (game6_1 < 1) return freePointer(15);
    if (game6_9 >= 1 && game6_3 < 4) return sceneHint(3);  // the open hatch has no hotspot any more
    return hints.search({2, 3, 4});
  }
  return hints.conditionCheck({.taps = {{"zoom1", 2}, {"zoom2", 3}, {"zoom3", 4}, {"zoom4", 5}, {"zoom51", 70}},
                               .solution = 101,
                               .clueSeen = game6_1 >= 1,
                               .missing = missing()});
}

// The way to what has to be done first.
Hint gamecontainer6::missing() const {
  if (game6_1 < 1) return wayOut("main1", 1, 1);
  if (game6_2 < 2) return wayOut("main2", 2, 2);
  return wayOut("main2", 3, 3);
}

}  // namespace levels
