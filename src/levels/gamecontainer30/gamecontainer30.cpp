#include "levels/gamecontainer30/gamecontainer30.h"

namespace levels {

static const LevelSheet level30 = {
    .number = 30,
    .row = {"main2", "main1", "main4", "main3"},
    .views = {{.number = 1, .scene = "main3", .scale = 10, .watched = ViewSheet::useless, .tap = 2},
              {.number = 2, .scene = "main3", .scale = 3, .seen = "puzzle2", .comes = Reached{"puzzle1"}, .way = 3},
              {.number = 3, .scene = "main3", .scale = 6, .way = 4, .solution = 143},
              {.number = 4, .scene = "main4", .scale = 6, .way = 5, .solution = 243},
              {.number = 8, .scene = "main1", .scale = 6, .way = 7, .solution = 342},
              {.number = 6, .scene = "main2", .scale = 6, .way = 6, .solution = 341},
              {.number = 7, .scene = "main2", .scale = 4, .tap = 5, .way = 8},
              {.number = 5, .scene = "main1", .scale = 8, .tap = 4}},
    .hotspots = {"zoom8", "zoom5", "zoom6", "zoom7", "zoom1", "zoom2", "zoom3", "zoom4"},
    .onward = 14,
    .back = 15,
    .cameras = GuardSheet{.hint = 9, .way = 1, .thrownOutOf = {1, 2, 3}},
    .puzzle = {.entry = 7,
               .back = "main2",
               .wait = 50,
               .machine = MachineSheet{.runsFrom = "a2", .hostSound = false},
               .entrance = 16,
               .button = 8,
               .entrySound = "arrowsnd"},
    .door = {.hides = {"puz5", "main2", "main4"}},
    .solutions = {{1, "zoom6"}, {3, "zoom51"}, {4, "zoom3"}, {5, "zoom4"}, {6, "zoom8"}},
    .tip = "tip.dachshund",
};

gamecontainer30::gamecontainer30(stage::Stage& stage) : Level(stage, level30) {
  shows("d3", *ansar3);
  shows("d4", *ansar4);
  shows("d6", *ansar6);
  shows("d8", *ansar8);
  props.add(Cover{.clip = "puz1",
                  .progress = puzzle1,
                  .sound = "slide",
                  .free = [this] { return !guards.awake("main3"); },
                  .says = 8,
                  .closes = 100});
  auto book = [this](const char* clip, Value<int>& progress, const Numbered& face) {
    props.add(WheelBox{.clip = clip,
                       .progress = progress,
                       .answer = face,
                       .clueSeen = [this] { return puzzle2 >= 1; },
                       .shut = 0,
                       .button = "",
                       .closes = 100,
                       .chimes = true});
  };
  book("puz3", puzzle4, *ansar3);
  book("puz4", puzzle16, *ansar4);
  book("puz6", puzzle17, *ansar6);
  book("puz8", puzzle18, *ansar8);
  props.add(WayIn{.clip = "puz7",
                  .progress = puzzle6,
                  .free = [this] { return allOpen(); },
                  .sound = "boxopen",
                  .closes = 100,
                  .chimes = true});
  puzzle.ended = [this] {
    if (puzzle7 < 2) parentContainer->slidedoorSoundFun();  // the dog wakes, and the shelf creaks
  };
  props.add(Lever{.clip = "puz5", .progress = puzzle8, .free = [this] { return puzzle7 >= 3; }, .sound = "slide", .closes = 100});
}

std::vector<std::pair<int, int>> gamecontainer30::tableAndShelf() {
  std::vector<std::pair<int, int>> links;
  for (int gap = 6; gap <= 10; ++gap)
    for (int place = 1; place < gap; ++place) links.push_back({place, gap});
  return links;
}

void gamecontainer30::arrived(const std::string& label) {
  if (label == "main3") puz2fun1();
}

void gamecontainer30::puz2fun1() {
  if (allOpen()) scenes.hide("zoom2");
}

// The books may be opened in any order: first the one before which the player stands.
Hint gamecontainer30::HintCountFun1() {
  struct Book {
    const char *room, *view;
    int hotspot, solution;
    const Value<int>& open;
  };
  for (const Book& book : {Book{"main1", "zoom8", 1, 342, puzzle18}, Book{"main2", "zoom6", 3, 341, puzzle17},
                           Book{"main4", "zoom4", 8, 243, puzzle16}, Book{"", "zoom3", 7, 143, puzzle4}}) {
    if (puzzle2 < 1 || book.open >= 1) continue;
    if (at(book.room)) return sceneHint(book.hotspot);
    if (at(book.view)) return solutionPanel(book.solution);
  }
  return hints.next();
}

}  // namespace levels
