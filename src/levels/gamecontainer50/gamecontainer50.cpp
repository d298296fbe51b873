#include "framework/level.h"
#include "framework/puzzles/rings.h"
#include "framework/puzzles/wheels.h"

namespace levels {

// The last gate opens at first light, if that can fall in: through a spy-hole whose nine mirrors are out of order, and which
// no prisoner may look through. So the player dresses as he was before it all began. What the gate's opening then shows is the
// end of the story that was told before level 1.
static const LevelSheet level50 = {
    .number = 50,
    .row = {"main2", "main4", "main1", "main3"},
    .start = "main2",
    .views = {{.number = 1, .scene = "main3", .scale = 4, .way = 3},
              {.number = 2, .scene = "main4", .scale = 7},
              {.number = 5,
               .scene = "main4",
               .scale = 4,
               .seen = "puzzle8",
               .neverRewinds = true,
               .gone = Reached{"puzzle4", 2},
               .way = 21},
              {.number = 3, .scene = "main2", .scale = 5, .rewound = ViewSheet::onFrame2ByButton, .way = 2, .solution = 412},
              {.number = 4, .scene = "main1", .scale = 6}},
    .hotspots = {"zoom4", "zoom3", "zoom1", "zoom2", "zoom5"},
    .dog = GuardSheet{},
    .puzzle = {.back = "main1", .done = 2, .wait = 0, .soundFromVersion1 = false, .entrance = 69, .chimes = PuzzleSheet::never},
    .skipPanel = {.paidHintOnPress = true},
    .door = {.condition = "puzzle7",
             .hides = {"puz4", "main3", "main4", "gadgets", "Bghint", "bulb", "mcGamePlayUI.walk", "invbtn", "invbtn1", "bg_inMc",
                       "indicationbox"}},
    .drops = {{.where = "zoom2",
               .target = "puz2",
               .label = "a2",
               .variable = "puzzle2",
               .sound = "itemcollect",
               .taken = "puzzle1",
               .used = 2,
               .key = 131}},
    .musicAfterEffect = .3,
    .tip = "tip.mirrors",
};

class gamecontainer50 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // 2: the book of lost property has been taken
  Value<int> puzzle2{values, "puzzle2"};    // the porter's counter: 1 its shutter is up, 2 the book lies there
  Value<int> puzzle25{values, "puzzle25"};  // his drawer has sprung open
  Value<int> puzzle8{values, "puzzle8"};    // the photo has been seen
  Value<int> puzzle4{values, "puzzle4"};    // the wardrobe: 1 its doors are open, 2 he is dressed
  Value<int> puzzle9{values, "puzzle9"};    // the spy-hole is open
  Value<int> puzzle7{values, "puzzle7"};    // the mirrors: 1 right or skipped, 2 the first light has fallen in
  Value<int> puzzle15{values, "puzzle15"};  // the gate is opening

  Value<Numbered> ansar2{values, "ansar2", {4, 3, 2}, unsaved};  // his head, chest and feet on the night of his arrest
  Wheels wheels{*this, {.answer = *ansar2, .button = "", .opensSilently = true}};

  Rings mirrors{*this, {.clip = "puz11",
                        .start = {8, 1, 3, 6, 4, 5, 2, 9, 7},
                        .goal = {1, 2, 3, 4, 5, 6, 7, 8, 9},
                        .rings = {{{3, 2, 1}}, {{6, 5, 4}}, {{9, 8, 7}}, {{7, 4, 1}}, {{8, 5, 2}}, {{9, 6, 3}}},
                        .straight = true,
                        .moved = [this] { checfun(); }}};

 public:
  explicit gamecontainer50(stage::Stage& stage) : Level(stage, level50) {
    shows("v", *ansar2);
    props.add(Item{.clip = "puz1", .progress = puzzle1});
    props.add(Steps{.clip = "puz2", .stages = {{puzzle2, 1, "slide"}, {puzzle2, 2}}, .closes = 500});
    props.add(Box{.clip = "puz3",
                  .progress = puzzle4,
                  .lock = wheels,
                  .clueSeen = once(puzzle8),
                  .lid = "slide",
                  .closes = 100,
                  .chimes = true});
    props.add(WayIn{.clip = "puz4", .progress = puzzle9, .free = once(puzzle4, 2), .chimes = true});
    scenes.script("puz5", "a1", [this] { puz5fun1(); });
  }

  // Whoever left it half-way sees it again from the start.
  void arrived(const std::string& label) override {
    if (label != "main1") return;
    puzzle15 = 0;
    display.menuAnswersAlways(puzzle7 >= 2);  // the end takes its time
    Clip& gate = clip("doora1");
    for (const auto& [moment, effect] : sounds) gate.onLabel(moment, [this, effect = effect] { sound.playsound(effect); });
    gate.onLabel("dog", [this] { barks = sound.loop("barking"); });
    gate.onLabel("home", [this] { sound.stop(barks); });
    gate.onLabel("end", [this] {
      sound.playsound("puzhint");
      ending.win();  // whoever goes now has seen it all
    });
    gate.onLabel("again", [&gate] { gate.gotoAndPlay("rests"); });  // until the player has seen enough
    Clip& onward = clip("doora1.onward");
    onward.hearsThroughLock = true;
    onward.on(Event::click, {"onward", [this, &gate] {
                               scenes.hide("mcGamePlayUI");
                               gate.gotoAndPlay(gate.frameOf("again") + 1);
                             }});
  }

  // The time that the player took stands still meanwhile.
  void everySecond() override {
    if (opening()) ending.timeCount = ending.timeCount - 1;
  }

 private:
  // Locked, until whoever comes back from the counter sees it spring open.
  void puz5fun1() {
    if (puzzle25 >= 1) return clip("puz5").gotoAndStop("a2");
    if (!at("main4")) return;
    if (puzzle2 < 2) {
      clip("zoom5").visible = false;
      return use.answers(clip("puz5"), 3);
    }
    puzzle25 = 1;
    clip("puz5").play();
  }

  // The lamps of the rows.
  void checfun() {
    for (int row = 0; row < 3; ++row) {
      bool right = true;
      for (int place = row * 3 + 1; place <= row * 3 + 3; ++place) right = right && mirrors.on(place) == place;
      clip("puz11.l" + std::to_string(row + 1)).gotoAndStop(right ? 2 : 1);
    }
  }

  bool opening() { return at("main1") && puzzle15 >= 1 && !clip("doora1").at("a2"); }

  // The end has its sounds by the labels of its drawing.
  static constexpr std::pair<const char*, const char*> sounds[] = {
      {"light", "hintsnd"}, {"steps", "footsnd"}, {"lock", "handle_snd"},
      {"door", "boxopen"},  {"sun", "canary"}};
  int barks = 0;
};

std::unique_ptr<Level> make50(stage::Stage& stage) { return std::make_unique<gamecontainer50>(stage); }

}  // namespace levels
