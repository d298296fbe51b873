#include "levels/gamecontainer15/gamecontainer15.h"

namespace levels {

static const LevelSheet level15 = {
    .number = 15,
    .row = {"main3", "main1", "main2", "main4"},
    .views = {{.number = 1, .scene = "main3", .scale = 16.67, .seen = "puzzle1", .neverRewinds = true},
              {.number = 2, .scene = "main3", .scale = 1.22, .seen = "puzzle2"},
              {.number = 3, .scene = "main2", .scale = 1.45, .resets = FallBack{"puzzle4"}, .rewound = ViewSheet::onFrame2ByButton},
              {.number = 4, .scene = "main4", .scale = 1.2, .resets = FallBack{"puzzle6"}},
              {.number = 5, .scene = "main1", .scale = 1.1}},
    .hotspots = {"zoom5", "zoom3", "zoom1", "zoom2", "zoom4"},
    .glows = {{6, "use1"}, {7, "zoom2"}},
    .pointers = {{5, "puz4"}, {6, "puz5"}, {7, "puz11.mc"}, {14, "puz4"}, {74, "puz3"}},
    .cameras = CameraSheet{.thrownOutOf = {1, 2}},
    .gadgets = {1},
    .puzzle = {.resets = FallBack{"puzzle6"}},
    .door = {.hides = {"puz5", "main2", "main3"}},
    .tip = "tip.bars",
};

gamecontainer15::gamecontainer15(stage::Stage& stage) : Level(stage, level15) {
  shows("d", *ansar78);
  scenes.script("puz1", "a1", [this] { if (puzzle4 >= 2) scenes.hide("zoom1"); });
  scenes.script("puz2", "a1", [this] { if (puzzle4 >= 2) scenes.hide("zoom2"); });
  props.add(WheelBox{.clip = "puz3",
                     .progress = puzzle4,
                     .answer = *ansar78,
                     .clueSeen = [this] { return cluesSeen(); },
                     .lid = "slide",
                     .closes = 300,
                     .chimes = true});
  props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return puzzle4 >= 2; }, .chimes = true});
  props.add(Lever{.clip = "puz5", .progress = puzzle8, .pulled = 2, .free = [this] { return puzzle7 >= 3; }});
}

// ---------------------------------------------------------------- hints

// The way to the clue that is still missing.
Hint gamecontainer15::clueHint() const {
  if (puzzle1 < 1) return wayOut("main3", cameras.alarm1 ? 3 : 6, 2);
  if (puzzle2 < 1) return cameras.alarm1 ? wayOut("main3", 4, 4) : wayOut("main3", 6, 2);
  return {};
}

Hint gamecontainer15::HintCountFun1() {
  if (at("main1")) {
    if (!cluesSeen()) return freePointer(3);
    if (puzzle7 < 3) return freePointer(2);
    return hints.search({1});
  }
  if (at("main2")) {
    if (!cluesSeen()) return freePointer(3);
    if (Hint lock = hints.search({2})) return lock;
    return freePointer(puzzle7 < 3 ? 2 : 3);
  }
  if (at("main3")) {
    if (!cluesSeen() && !cameras.alarm1) return sceneHint(6);
    if (puzzle1 < 1) return sceneHint(3);
    if (puzzle2 < 1) return sceneHint(7);
    return freePointer(2);
  }
  if (at("main4")) {
    if (puzzle4 < 2) return freePointer(3);
    if (Hint panel = hints.search({5})) return panel;
    return freePointer(puzzle7 < 3 ? 14 : 3);
  }
  return conditionCheck();
}

Hint gamecontainer15::conditionCheck() {
  if (at("zoom1") || at("zoom2")) return closePointer();
  if (at("zoom51")) return puzzle.solved() ? Hint{} : solutionPanel(51);
  const Clip& open = clip("puz" + scenes.label().substr(4));
  if (at("zoom3")) {
    if (open.at("a1")) return freePointer(74);
    if (!open.at("a2")) return {};
    if (Hint clue = clueHint()) return clue;
    return solutionPanel(5);
  }
  if (open.at("a2")) return freePointer(at("zoom4") ? 5 : 6);
  if (!open.at("a1")) return {};
  if (Hint clue = clueHint()) return clue;
  if (puzzle4 < 2) return wayOut("main2", 2, 7);
  return at("zoom5") && puzzle7 < 3 ? wayOut("main4", 5, 8) : Hint{};
}

}  // namespace levels
