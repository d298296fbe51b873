#include "framework/level.h"
#include "framework/puzzles/one_stroke.h"
#include "framework/puzzles/wheels.h"

namespace levels {

// The linen store, and somebody's plan: a kite of old laundry with three odd socks for a tail lifts the bolt
// of the loading door. A washer full of lost socks keeps the window shut behind which the kite waits to be sewn.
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

class gamecontainer10 : public Level {
  Value<int> game10_1{values, "game10_1"};    // the plan has been seen
  Value<int> game10_2{values, "game10_2"};    // the sock washer: 1 open, 2 its three socks are right
  Value<int> game10_3{values, "game10_3"};    // the kite: 1 within reach, 2 sewn or skipped; it pulls the bolt
  Value<int> game10_6{values, "game10_6"};    // the window has been unbarred
  Value<int> game10_7{values, "game10_7"};    // the player has been told that something has opened
  Value<int> game10_9{values, "game10_9"};    // the shutters are open
  Value<int> game10_10{values, "game10_10"};  // the exit is open

  Value<Numbered> ansar_2{values, "ansar_2", {4, 2, 3}, unsaved};  // the socks, from the kite on: zigzag, stripes, dots
  Wheels wheels{*this, {.answer = *ansar_2}};

  // The kite's seams: round its edge, from each corner to the middle, and two straight across.
  OneStroke seams{*this, {.clip = "puz63",
                          .dots = 7,
                          .edges = {{1, 2}, {2, 3}, {3, 4}, {4, 5}, {5, 6}, {6, 1}, {7, 2},
                                    {1, 7}, {2, 6}, {3, 7}, {6, 7}, {4, 7}, {5, 7}, {3, 5}},
                          .pen = "needle"}};

 public:
  explicit gamecontainer10(stage::Stage& stage) : Level(stage, level10) {
    shows("d", *ansar_2);
    props.add(Box{.clip = "puz2", .progress = game10_2, .lock = wheels, .clueSeen = once(game10_1), .said = &game10_7});
    props.add(WayIn{.clip = "puz3",
                    .progress = game10_9,
                    .free = once(game10_2, 2),
                    .sound = "boxopen",
                    .unlocks = [this] { raise(game10_3, 1); },
                    .unlocked = &game10_6});
    scenes.script("puz4", "a1", [this] { puz4fun1(); });
    scenes.script("puz4", "a2", [this] { puz4fun2(); });
  }

  // Nobody stands behind the sheet. The loading door answers by an area before it, until it is free.
  void arrived(const std::string& label) override {
    if (label == "main2") clip("sheet").on(Event::press, {&display, &Display::WrongsoundFun});
    if (label != "main3") return;
    use.answers(clip("doorz"), 7);
    clip("doorz").on(Event::press, {"shakes", [this] { stage.refuse(clip("doora1")); }});
    if (game10_3 < 2) return;
    scenes.hide("doorz");
    clip("pull").gotoAndStop(2);
  }

 private:
  // The door's bolt, down.
  void puz4fun1() {
    if (game10_3 >= 2) clip("puz4").gotoAndStop("a2");
    else use.answers(clip("puz4"), 3);
  }

  // Up.
  void puz4fun2() { scenes.done("zoom4", 500); }
};

std::unique_ptr<Level> make10(stage::Stage& stage) { return std::make_unique<gamecontainer10>(stage); }

}  // namespace levels
