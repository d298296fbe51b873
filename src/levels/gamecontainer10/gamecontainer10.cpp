#include "levels/gamecontainer10/gamecontainer10.h"

namespace levels {

static const LevelSheet level10 = {
    .number = 10,
    .row = {"main1", "main2", "main3"},
    .views = {{.number = 1,
               .scene = "main1",
               .scale = 50,
               .seen = "game10_1",
               .neverRewinds = true,
               .gone = Reached{"game10_2", 2},
               .way = 1},
              {.number = 2, .scene = "main2", .scale = 2, .restsUpTo = 1, .tap = 2, .way = 2, .solution = 43},
              {.number = 3, .scene = "main3", .scale = 7, .tap = 3, .way = 3},
              {.number = 4, .scene = "main3", .scale = 7, .restsUpTo = 1, .done = Reached{"game10_3", 2}}},
    .hotspots = {"zoom1", "zoom2", "zoom3", "zoom4", "", "", "doora1"},
    .onward = 15,
    .back = 16,
    .messages = {{7, "message.door"}},
    .puzzle = {.clip = "puz63",
               .entry = 3,
               .back = "main3",
               .variable = "game10_3",
               .solved = 2,
               .done = 2,
               .wait = 100,
               .ends = 2500,
               .soundFromVersion1 = false,
               .chimes = PuzzleSheet::atOnce},
    .door = {.scene = "main3",
             .opens = DoorSheet::onPress,
             .condition = "game10_3",
             .variable = "game10_10",
             .wait = 0,
             .end = 500,
             .closedMessage = 7},
    .foundHintsFree = true,
    .solutions = {{1, "zoom2"}, {3, "zoom51"}},
    .tip = "tip.kite",
    .emptyItem = 31,
};

gamecontainer10::gamecontainer10(stage::Stage& stage) : Level(stage, level10) {
  shows("d", *ansar_2);
  props.add(WheelBox{.clip = "puz2",
                     .progress = game10_2,
                     .answer = *ansar_2,
                     .clueSeen = [this] { return game10_1 >= 1; },
                     .keepsWheels = true,
                     .showsAnswer = true,
                     .said = &game10_7});
  props.add(WayIn{.clip = "puz3",
                  .progress = game10_9,
                  .free = [this] { return game10_2 >= 2; },
                  .sound = "boxopen",
                  .unlocks = [this] { game10_3 = 1; },
                  .unlocked = &game10_6});
  scenes.script("puz4", "a1", [this] { puz4fun1(); });
  scenes.script("puz4", "a2", [this] { puz4fun2(); });
}

// Nobody stands behind the sheet. The loading door answers by an area before it, until it is free.
void gamecontainer10::arrived(const std::string& label) {
  if (label == "main2") clip("sheet").on(Event::press, {&display, &Display::WrongsoundFun});
  if (label != "main3") return;
  use.answers(clip("doorz"), 7);
  clip("doorz").on(Event::press, {"shakes", [this] { stage.refuse(clip("doora1")); }});
  if (game10_3 < 2) return;
  scenes.hide("doorz");
  clip("pull").gotoAndStop(2);
}

// ---------------------------------------------------------------- the bolt beside it

void gamecontainer10::puz4fun1() {
  if (game10_3 >= 2) clip("puz4").gotoAndStop("a2");
  else use.answers(clip("puz4"), 3);
}

void gamecontainer10::puz4fun2() {
  scenes.done("zoom4", 500);
}

}  // namespace levels
