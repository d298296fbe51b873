#include "levels/gamecontainer6/gamecontainer6.h"

namespace levels {

static const LevelSheet level6 = {
    .number = 6,
    .row = {"main2", "main1"},
    .start = "main2",
    .views = {{.number = 1, .scene = "main1", .scale = 7, .restsUpTo = 1},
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
               .resets = FallBack{"game6_9"}},
    .door = {.scene = "main2",
             .condition = "game6_4",
             .from = 1,
             .variable = "game6_10",
             .wait = 0,
             .end = 500,
             .closedMessage = 7,
             .hides = {"main1"}},
    .foundHintsFree = true,
    .noHintNotice = true,
    .solutions = {{1, "zoom2"}, {3, "zoom51"}},
    .tip = "tip.ducks",
    .emptyItem = 31,
};

gamecontainer6::gamecontainer6(stage::Stage& stage) : Level(stage, level6) {
  shows("d", *ansar2);
  scenes.script("puz1", "a1", [this] { puz1fun1(); });
  scenes.script("puz1", "a2", [] {});
  scenes.script("puz2", "a1", [this] { puz2fun1(); });
  scenes.script("puz2", "a2", [this] { puz2fun2(); });
  scenes.script("puz2", "a3", [this] { puz2fun3(); });
  scenes.script("puz3", "a1", [this] { puz3fun1(); });
  scenes.script("puz3", "a2", [this] { puz3fun2(); });
  scenes.script("puz3", "a3", [this] { puz3fun3(); });
  scenes.script("puz3", "a4", [this] { puz3fun4(); });
  scenes.script("puz4", "a1", [this] { puz4fun1(); });
  scenes.script("puz4", "a2", [this] { puz4fun2(); });
  scenes.script("puz4", "a3", [this] { puz4fun3(); });
  scenes.script("drum", "a1", [this] { drumfun1(); });
  scenes.script("drum", "a2", [] {});
}

// ---------------------------------------------------------------- the curtain before the tiles

void gamecontainer6::puz1fun1() {
  if (game6_2 >= 2) scenes.hide("zoom1");
  if (at("zoom1")) use.Click_Movefun(clip("puz1"), game6_1, "a1", "slide");
}

// ---------------------------------------------------------------- the tiled box

void gamecontainer6::puz2fun1() {
  if (game6_2 >= 1) clip("puz2").gotoAndStop("a2");
  else if (at("zoom2")) use.Click_Movefun(clip("puz2"), game6_2, "a1", "boxopen");
}

void gamecontainer6::puz2fun2() {
  if (game6_2 >= 2) return clip("puz2").gotoAndStop("a3");
  const Lock lock{.clip = clip("puz2"), .answer = *ansar2, .progress = game6_2, .effect = "btn1", .wheel = "q"};
  if (game6_1 >= 1) return locks.openLock(lock);
  locks.openLockstop(lock);
  use.answers(clip("puz2"), 2);
}

void gamecontainer6::puz2fun3() {
  scenes.hide("zoom2");
  for (size_t k = 1; k <= ansar2->size(); ++k) clip("puz2.q" + std::to_string(k)).gotoAndStop((*ansar2)[k]);
  if (at("zoom2")) return scenes.closeAfter(500);
  if (!at("main2") || game6_7 >= 1) return;
  game6_7 = 1;
  display.text_funs(5);
}

// ---------------------------------------------------------------- the hatch

void gamecontainer6::puz3fun1() {
  clip("puz3.puzzle").visible = game6_3 >= 3;
  if (game6_2 < 2) return use.answers(clip("puz3"), 3);
  if (game6_6 < 1) {
    game6_6 = 1;
    game6_3 = 1;
    parentContainer->metaldoor1SoundFun();
  }
  clip("puz3").gotoAndStop("a2");
}

void gamecontainer6::puz3fun2() {
  if (game6_9 >= 1) clip("puz3").gotoAndStop("a3");
  else if (at("zoom3")) use.Click_Movefun(clip("puz3"), game6_9, "a2", "slide");
}

void gamecontainer6::puz3fun3() {
  if (game6_3 >= 4) return clip("puz3").gotoAndStop("a4");
  if (at("zoom3")) return scenes.go("zoom51");
  scenes.hide("zoom3");
  puzzle.entrance(clip("puz3"));
}

void gamecontainer6::puz3fun4() {
  scenes.hide("zoom3");
  if (at("zoom3")) scenes.closeAfter(500);
}

// ---------------------------------------------------------------- the lever

void gamecontainer6::puz4fun1() {
  if (game6_3 >= 4) clip("puz4").gotoAndStop("a2");
  else use.answers(clip("puz4"), 3);
}

void gamecontainer6::puz4fun2() {
  if (game6_4 >= 1) clip("puz4").gotoAndStop("a3");
  else if (at("zoom4")) use.Click_Movefun(clip("puz4"), game6_4, "a2", "handle_snd");
}

void gamecontainer6::puz4fun3() {
  scenes.hide("zoom4");
  scenes.closeAfter(500);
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
  if (!at("main2")) return conditionCheck();
  if (game6_1 < 1) return freePointer(15);
  if (game6_9 >= 1 && game6_3 < 4) return sceneHint(3);  // the open hatch has no hotspot any more
  return hints.search({2, 3, 4});
}

// The way to what has to be done first.
Hint gamecontainer6::missing() const {
  if (game6_1 < 1) return wayOut("main1", 1, 1);
  if (game6_2 < 2) return wayOut("main2", 2, 2);
  return wayOut("main2", 3, 3);
}

Hint gamecontainer6::conditionCheck() {
  if (at("zoom51")) return puzzle.solved() ? freePointer(70) : solutionPanel(51);
  const Clip& open = clip("puz" + scenes.label().substr(4));
  if (at("zoom1")) return open.at("a1") ? freePointer(2) : closePointer();
  if (at("zoom2")) {
    if (open.at("a1")) return freePointer(3);
    if (!open.at("a2")) return {};
    return game6_1 < 1 ? missing() : solutionPanel(101);
  }
  if (open.at("a1")) return missing();
  return open.at("a2") ? freePointer(at("zoom3") ? 4 : 5) : Hint{};
}

}  // namespace levels
