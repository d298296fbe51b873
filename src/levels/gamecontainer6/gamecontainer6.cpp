#include "levels/gamecontainer6/gamecontainer6.h"

namespace levels {

static const LevelSheet level6 = {
    .number = 6,
    .row = {"main2", "main1"},
    .start = "main2",
    .views = {{.number = 1, .scene = "main1", .scale = 7, .restsUpTo = 1, .gone = Reached{"game6_2", 2}, .tap = 2, .way = 1},
              {.number = 2, .scene = "main2", .scale = 6, .restsUpTo = 1, .tap = 3, .way = 2, .solution = 101},
              {.number = 3, .scene = "main2", .scale = 5, .tap = 4, .way = 3},
              {.number = 4, .scene = "main2", .scale = 6, .neverRewinds = true, .tap = 5}},
    .hotspots = {"zoom1", "zoom2", "zoom3", "zoom4"},
    .onward = 15,
    .back = 16,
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
               .hintKind = 41,
               .button = 70},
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

}  // namespace levels
