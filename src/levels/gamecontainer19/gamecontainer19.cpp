#include "framework/level.h"
#include "framework/puzzles/wheels.h"
#include "levels/gamecontainer19/shunting.h"

namespace levels {

static const Reached pointsSet{"puzzle4", 2}, wentBy{"puzzle7", 3};

// The works railway. Somebody has mixed up two trains: ice drips before the furnace, coal stands in the ice cellar, and
// the engine has no steam. Sorted, it goes by, whistling, the signal rises, and the exit opens to a touch.
static const LevelSheet level19 = {
    .number = 19,
    .row = {"main1", "main2", "main3", "main4"},
    .views = {{.number = 1, .scene = "main3", .neverRewinds = true, .gone = pointsSet},
              {.number = 3, .scene = "main4", .scale = 1.3, .rewound = ViewSheet::onFrame2ByButton},
              {.number = 4, .scene = "main2", .scale = 1.3}},
    .hotspots = {"zoom4", "zoom1", "zoom3"},
    .cameras = GuardSheet{.way = 21, .thrownOutOf = {1}},
    .puzzle = {.clip = "puzzle_19",
               .back = "main2",
               .wait = 300,
               .machine = MachineSheet{.waitingLoop = "mpuzanim19", .runningLoop = "mpuzanim19"},
               .entrance = 69},
    .door = {.opens = DoorSheet::onClick,
             .condition = wentBy.variable,
             .from = wentBy.from,
             .variable = "puzzle16",
             .end = 500,
             .hides = {"main2"}},
    .tells = {{"puz5", wentBy}},
    .tip = "tip.wagons",
};

class gamecontainer19 : public Level {
  Value<int> puzzle1{values, "puzzle1"};    // the timetable's glass is aside
  Value<int> puzzle4{values, "puzzle4"};    // the points box: 1 its lid is off, 2 the points are set
  Value<int> puzzle6{values, "puzzle6"};    // the gate to the yard is open
  Value<int> puzzle7{values, "puzzle7"};    // the yard: 1 sorted or skipped, 2 the engine wants coal, 3 it has gone by
  Value<int> puzzle16{values, "puzzle16"};  // the exit is open

  Value<Numbered> ansar42{values, "ansar42", {3, 5, 2, 4}, unsaved};  // the wagons of coal, ice, planks, barrels
  Wheels wheels{*this, {.answer = *ansar42, .effect = "btn7"}};

  Shunting yard{*this};

 public:
  explicit gamecontainer19(stage::Stage& stage) : Level(stage, level19) {
    shows("d", *ansar42);
    props.add(Cover{.clip = "puz1", .progress = puzzle1, .sound = "slide"});
    props.add(Box{.clip = "puz3", .progress = puzzle4, .lock = wheels, .clueSeen = once(puzzle1)});
    props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return reached(pointsSet); }, .sound = "boxopen"});
  }

  void arrived(const std::string& label) override {
    if (label == "main1" && !reached(wentBy)) use.answers(clip("puz5"), 3);
    if (label != "zoom1" && label != "main3") return;
    clip("puz1.btnLeft").on(Event::press, {"page", [this] { turnPage(-1); }});
    clip("puz1.btnRight").on(Event::press, {"page", [this] { turnPage(1); }});
    checkFrame();
  }

 private:
  void turnPage(int by) {
    sound.playsound("papersnd");
    clip("puz1.pages").gotoAndStop(clip("puz1.pages").frame() + by);
    checkFrame();
  }

  // The arrows lead no further than the pages.
  void checkFrame() {
    const Clip& pages = clip("puz1.pages");
    clip("puz1.btnLeft").visible = pages.frame() > 1;
    clip("puz1.btnRight").visible = pages.frame() < pages.frames();
  }
};

std::unique_ptr<Level> make19(stage::Stage& stage) { return std::make_unique<gamecontainer19>(stage); }

}  // namespace levels
