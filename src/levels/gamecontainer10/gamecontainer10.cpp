#include "levels/gamecontainer10/gamecontainer10.h"

namespace levels {

static const LevelSheet level10 = {
    .number = 10,
    .row = {"main1", "main2", "main3"},
    .views = {{.number = 1, .scene = "main1", .scale = 50, .seen = "game10_1", .neverRewinds = true},
              {.number = 2, .scene = "main2", .scale = 2, .resets = FallBack{"game10_2"}, .restsUpTo = 1},
              {.number = 3, .scene = "main3", .scale = 7, .resets = FallBack{"game10_9"}},
              {.number = 4, .scene = "main3", .scale = 7, .restsUpTo = 1}},
    .hotspots = {"zoom1", "zoom2", "zoom3", "zoom4", "", "", "zoom7"},
    .pointers = {{2, "puz2"}, {3, "puz3"}},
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
               .resets = FallBack{"game10_9"}},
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
  scenes.script("puz1", "a1", [this] { if (game10_2 >= 2) scenes.hide("zoom1"); });
  scenes.script("puz2", "a1", [this] { puz2fun1(); });
  scenes.script("puz2", "a2", [this] { puz2fun2(); });
  scenes.script("puz2", "a3", [this] { puz2fun3(); });
  scenes.script("puz3", "a1", [this] { puz3fun1(); });
  scenes.script("puz3", "a2", [this] { puz3fun2(); });
  scenes.script("puz3", "a3", [this] { puz3fun3(); });
  scenes.script("puz3", "a4", [this] { puz3fun4(); });
  scenes.script("puz4", "a1", [this] { puz4fun1(); });
  scenes.script("puz4", "a2", [this] { puz4fun2(); });
}

// The loading door answers by an area before it, until it is free.
void gamecontainer10::arrived(const std::string& label) {
  if (label != "main3") return;
  use.answers(clip("doorz"), 7);
  if (game10_3 < 2) return;
  scenes.hide("doorz");
  clip("pull").gotoAndStop(2);
}

// ---------------------------------------------------------------- the sock washer in main2

void gamecontainer10::puz2fun1() {
  if (game10_2 >= 1) clip("puz2").gotoAndStop("a2");
  else if (at("zoom2")) use.Click_Movefun(clip("puz2"), game10_2, "a1", "boxopen");
}

void gamecontainer10::puz2fun2() {
  if (game10_2 >= 2) return clip("puz2").gotoAndStop("a3");
  const Lock lock{.clip = clip("puz2"), .answer = *ansar_2, .progress = game10_2};
  if (game10_1 >= 1) return locks.openLock(lock);
  locks.openLockstop(lock, true);
  use.answers(clip("puz2"), 2);
}

void gamecontainer10::puz2fun3() {
  scenes.hide("zoom2");
  for (size_t k = 1; k <= ansar_2->size(); ++k) clip("puz2.a" + std::to_string(k)).gotoAndStop((*ansar_2)[k]);
  if (at("zoom2")) return scenes.closeAfter(500);
  if (!at("main2") || game10_7 >= 1) return;
  game10_7 = 1;
  display.text_funs(5);
}

// ---------------------------------------------------------------- the window in main3

void gamecontainer10::puz3fun1() {
  if (game10_2 < 2) return use.answers(clip("puz3"), 3);
  if (game10_6 < 1) {
    game10_6 = 1;
    game10_3 = 1;
  }
  clip("puz3").gotoAndStop("a2");
}

void gamecontainer10::puz3fun2() {
  if (game10_9 >= 1) clip("puz3").gotoAndStop("a3");
  else if (at("zoom3")) use.Click_Movefun(clip("puz3"), game10_9, "a2", "boxopen");
}

void gamecontainer10::puz3fun3() {
  if (game10_3 >= 2) return clip("puz3").gotoAndStop("a4");
  if (at("zoom3")) return scenes.go("zoom51");
  scenes.hide("zoom3");
  puzzle.entrance(clip("puz3"));
}

void gamecontainer10::puz3fun4() {
  scenes.hide("zoom3");
  scenes.closeAfter(500);
}

// ---------------------------------------------------------------- the bolt beside it

void gamecontainer10::puz4fun1() {
  if (game10_3 >= 2) clip("puz4").gotoAndStop("a2");
  else use.answers(clip("puz4"), 3);
}

void gamecontainer10::puz4fun2() {
  scenes.hide("zoom4");
  scenes.closeAfter(500);
}

// ---------------------------------------------------------------- hints

Hint gamecontainer10::HintCountFun1() {
  if (at("main1")) return game10_1 >= 1 ? freePointer(15) : hints.search({1});
  if (at("main2")) {
    if (game10_2 >= 2) return freePointer(15);
    return game10_1 < 1 ? freePointer(16) : hints.search({2});
  }
  if (!at("main3")) return conditionCheck();
  if (game10_2 < 2) return freePointer(16);
  return sceneHint(game10_3 < 2 ? 3 : 7);
}

// The way to what has to be done first.
Hint gamecontainer10::missing() const {
  if (game10_1 < 1) return wayOut("main1", 1, 1);
  if (game10_2 < 2) return wayOut("main2", 2, 2);
  return wayOut("main3", 3, 3);
}

Hint gamecontainer10::conditionCheck() {
  if (at("zoom1")) return closePointer();
  if (at("zoom51")) return puzzle.solved() ? Hint{} : solutionPanel(51);
  const Clip& open = clip("puz" + scenes.label().substr(4));
  if (at("zoom2")) {
    if (open.at("a1")) return game10_2 < 1 ? freePointer(2) : Hint{};
    if (!open.at("a2")) return {};
    return game10_1 < 1 ? missing() : solutionPanel(43);
  }
  if (open.at("a1")) return missing();
  return at("zoom3") && open.at("a2") ? freePointer(3) : Hint{};
}

}  // namespace levels
