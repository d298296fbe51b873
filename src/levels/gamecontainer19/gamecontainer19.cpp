#include "levels/gamecontainer19/gamecontainer19.h"

namespace levels {

static const Reached pointsSet{"puzzle4", 2}, wentBy{"puzzle7", 3};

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

gamecontainer19::gamecontainer19(stage::Stage& stage) : Level(stage, level19) {
  shows("d", *ansar42);
  props.add(Cover{.clip = "puz1", .progress = puzzle1, .sound = "slide"});
  props.add(WheelBox{.clip = "puz3",
                     .progress = puzzle4,
                     .answer = *ansar42,
                     .clueSeen = [this] { return puzzle1 >= 1; },
                     .effect = "btn7",
                     .showsAnswer = true});
  props.add(WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return reached(pointsSet); }, .sound = "boxopen"});
}

// ---------------------------------------------------------------- the timetable's pages

void gamecontainer19::arrived(const std::string& label) {
  if (label != "zoom1") return;
  clip("puz1.btnLeft").on(Event::press, {"page", [this] { turnPage(-1); }});
  clip("puz1.btnRight").on(Event::press, {"page", [this] { turnPage(1); }});
  checkFrame();
}

void gamecontainer19::turnPage(int by) {
  Clip& pages = clip("puz1.pages");
  sound.playsound("papersnd");
  pages.gotoAndStop(pages.frame() + by);
  checkFrame();
}

void gamecontainer19::checkFrame() {
  const Clip& pages = clip("puz1.pages");
  clip("puz1.btnLeft").visible = pages.frame() > 1;
  clip("puz1.btnRight").visible = pages.frame() < pages.frames();
}

}  // namespace levels
