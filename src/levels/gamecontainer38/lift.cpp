#include "levels/gamecontainer38/lift.h"

#include <algorithm>

#include "framework/level.h"

namespace levels {

enum Side { front = 1, back = 3 };
enum State { open = 1, shut };
static constexpr stage::Glow glow{0xffffffff, 10};

const std::vector<Lift::Joint> Lift::joints = {{1, 5}, {1, 2},  {5, 6},   {10, 11}, {6, 7},  {7, 8},
                                               {3, 4}, {9, 10}, {11, 12}, {2, 3},   {8, 12}, {8, 4}};

Lift::Lift(Level& level)
    : Unit(level),
      cabins(level, {.clip = "puz51",
                     .start = {2, 5, 12, 4, 1, 6, 3, 7, 9, 10, 11, 8},
                     .goal = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12},
                     .solved = [this] { checkfun(); },
                     .fixed = [this](int cabin) { return hooked(cabin); },
                     .swapped = [this] { showJoints(); },
                     .pause = 0,
                     .flight = 250,
                     .pick = "btn6",
                     .swap = "Swap3",
                     .glow = glow}) {}

void Lift::layOut() {
  level.puzzle.puzzle().gotoAndStop(front);
  pick(0);
  for (int k = 1; k <= int(joints.size()); ++k) {
    hook(k).visible = true;
    joint(k).gotoAndStop(open);
    hook(k).on(Event::press, {"hook", [this, k] { func32(k); }});
    // With the click, a cabin that was still on its way has arrived.
    joint(k).on(Event::click, {"joint", [this, k] { func321(k); }});
  }
  cabins.layOut();
  showJoints();
}

bool Lift::closed(int k) const { return joint(k).frame() == shut; }
bool Lift::fits(int k) const { return cabins.right(joints[size_t(k) - 1].one) && cabins.right(joints[size_t(k) - 1].other); }

bool Lift::hooked(int cabin) const {
  if (level.puzzle.puzzle().frame() != front) return false;
  for (int k = 1; k <= int(joints.size()); ++k)
    if (closed(k) && (joints[size_t(k) - 1].one == cabin || joints[size_t(k) - 1].other == cabin)) return true;
  return false;
}

void Lift::showJoints() const {
  for (int k = 1; k <= int(joints.size()); ++k) joint(k).visible = fits(k);
}

void Lift::pick(int next) {
  if (picked) hook(picked).glow.reset();
  picked = next;
  if (picked) hook(picked).glow = glow;
}

void Lift::func32(int k) {
  level.sound.playsound("btn6");
  level.hints.GlowVisFalseFun();
  cabins.letGo();
  pick(k);
}

void Lift::func321(int k) {
  if (closed(k) || !fits(k)) return;
  level.sound.playsound("btn6");
  if (picked != k) return stage().refuse(joint(k));
  pick(0);
  cabins.letGo();
  hook(k).visible = false;
  joint(k).gotoAndStop(shut);
  for (int other = 1; other <= int(joints.size()); ++other)
    if (!closed(other)) return;
  level.sound.playsound("Setsnd");
  level.puzzle.puzzle().gotoAndStop(back);
  cabins.layOut();
}

void Lift::checkfun() {
  if (level.puzzle.puzzle().frame() == back) level.puzzle.solve();
}

}  // namespace levels
