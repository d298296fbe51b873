#include "levels/gamecontainer32/gamecontainer32.h"

#include <algorithm>

namespace levels {

static const LevelSheet level32 = {
    .number = 32,
    .row = {"main1", "main2", "main3", "main4"},
    .views = {{.number = 1,
               .scene = "main3",
               .rewound = ViewSheet::onFrame2,
               .paper = true,
               .growsAt = "a2",
               .gone = Reached{"puzzle4", 2},
               .watched = ViewSheet::useless},
              {.number = 3, .scene = "main2", .scale = 1.5},
              {.number = 4, .scene = "main4", .scale = 1.3},
              {.number = 5, .scene = "main1", .scale = 4.5}},
    .hotspots = {"zoom5", "zoom3", "zoom1", "zoom4"},
    .messageTime = 2000,
    .cameras = GuardSheet{.safe = "main1", .way = 61, .thrownOutOf = {1}, .anew = true},
    .alarm = GuardSheet{.thrownOutOf = {3}},
    .patrol = GuardSheet{.safe = "main1", .wayRun = 81},
    .puzzle = {.clip = "puz51", .wait = 500, .ends = 2500, .soundFromVersion1 = false, .savesLabel = true},
    .door = {.opens = DoorSheet::onClick, .tapped = "puzzle16", .hides = {"main2"}},
    .tells = {{"ward", {"puzzle7", 3}}},
    .tip = "tip.sheep",
};

gamecontainer32::gamecontainer32(stage::Stage& stage) : Level(stage, level32) {
  shows("d", *ansar2);
  props.add(Paper{.clip = "puz1", .progress = puzzle1, .legible = [this] { return !guards.awake("main3"); }});
  props.add(WheelBox{.clip = "puz3",
                     .progress = puzzle4,
                     .answer = *ansar2,
                     .clueSeen = [this] { return puzzle1 >= 1; },
                     .effect = "btn1",
                     .button = "",
                     .opens = 100,
                     .startsAtOne = true,
                     .showsAnswer = true});
  props.add(
      WayIn{.clip = "puz4", .progress = puzzle6, .free = [this] { return puzzle4 >= 2; }, .sound = "boxopen", .chimes = true});
  props.add(Lever{
      .clip = "puz5", .progress = puzzle8, .free = [this] { return puzzle7 >= 3; }, .sound = "slide", .byItself = true});
}

// ---------------------------------------------------------------- the ward

const std::vector<gamecontainer32::Bed> gamecontainer32::beds = {{1, 7, 6}, {2, 12, 8}, {9, 15, 4}, {10, 14, 6}, {5, 17, 8}, {4, 18, 8}};

bool gamecontainer32::quiet() const {
  return std::all_of(beds.begin(), beds.end(), [this](const Bed& bed) { return asleep(bed); });
}

void gamecontainer32::checkFun() {
  for (size_t k = 0; k < beds.size(); ++k) {
    const std::string number = std::to_string(k + 1);
    clip("puz51.t" + number).write(beds[k].sheep);
    clip("puz51.g" + number).gotoAndStop(asleep(beds[k]) ? 2 : 1);
  }
}

}  // namespace levels
