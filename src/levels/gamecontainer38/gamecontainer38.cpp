#include "levels/gamecontainer38/gamecontainer38.h"

namespace levels {

static const LevelSheet level38 = {
    .number = 38,
    .row = {"main1", "main2", "main3", "main4"},
    .views = {{.number = 2, .scene = "main3", .scale = 10, .neverRewinds = true, .done = Reached{"puzzle2"}, .way = 3},
              {.number = 1,
               .scene = "main3",
               .neverRewinds = true,
               .paper = true,
               .done = Reached{"puzzle26"},
               .gone = Reached{"puzzle4", 2},
               .way = 3},
              {.number = 3, .scene = "main4", .scale = 1.5, .rewound = ViewSheet::onFrame2ByButton, .way = 5, .solution = 132},
              {.number = 4, .scene = "main2", .scale = 1.5, .tap = 6, .way = 2},
              {.number = 5, .scene = "main1", .scale = 4, .tap = 7}},
    .hotspots = {"zoom4", "zoom2", "zoom1", "zoom3", "zoom5"},
    .messageTime = 2000,
    .cameras = GuardSheet{.safe = "main1", .way = 61, .thrownOutOf = {1, 2}},
    .patrol = GuardSheet{.safe = "main1", .way = 71, .leaves = true, .wayRun = 81},
    .puzzle = {.clip = "puz51", .back = "main2", .wait = 100, .ends = 2500, .loop = "puzanim30", .savesLabel = true},
    .skipPanel = {.paidHintOnPress = true},
    .door = {.opens = DoorSheet::onClick, .tapped = "puzzle16", .hides = {"main2"}},
    .drops = {{.where = "zoom1",
               .target = "puz1",
               .label = "a3",
               .variable = "puzzle1",
               .sound = "itemcollect",
               .taken = "puzzle2",
               .used = 2,
               .key = 131}},
    .fadeDown = 500,
    .musicAfterEffect = .3,
    .solutions = {{1, "zoom3"}, {3, "zoom51"}},
    .tip = "tip.lift",
};

gamecontainer38::gamecontainer38(stage::Stage& stage) : Level(stage, level38) {
  shows("d", buttons.order);
  props.add(Item{.clip = "puz2", .progress = puzzle2});
  props.add(Steps{
      .clip = "puz1",
      .stages = {{puzzle1, 1, "slide"}, {puzzle1, 2}, {puzzle3, 1, "click"}, {puzzle22, 1, "click"}, {puzzle28, 1, "click"}},
      .first = 2,
      .ended = [this] {
        if (!at("zoom1")) return;
        puzzle26 = 1;
        clip("puz1").on(Event::press, {"copy", [this] { next1(); }});
      }});
  props.add(Box{.clip = "puz3", .progress = puzzle4, .lock = [this] { buttons.arm(); }, .closes = 100, .chimes = true});
  props.add(
      WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return puzzle4 >= 2; }, .sound = "boxopen", .chimes = true});
  props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = [this] { return puzzle7 >= 3; }, .byItself = true});
}

// While the cameras watch, the copy stays up; then the copier is ready on the next visit.
void gamecontainer38::next1() {
  sound.playsound("arrowsnd");
  puzzle3 = puzzle22 = puzzle28 = 0;
  if (guards.awake("main3")) return;
  clip("puz1").off(Event::press, "copy");
  clip("puz1").gotoAndStop("a4");
}

void gamecontainer38::lamps(int presses) {
  static constexpr int lines[] = {1, 3, 7, 10};
  for (int line = 0; line < 4; ++line) clip("puz3.l" + std::to_string(line + 1)).gotoAndStop(presses >= lines[line] ? 2 : 1);
}

}  // namespace levels
