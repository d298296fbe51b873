/*
 * Runs one set of twelve tiles through two halves of a puzzle, with the frame of the shaft clip
 * telling which half is in play. On the front, each swap lets showJoints() offer the joints whose
 * two cabins hang right, and func321() and glide() both shut them through close(). The last joint
 * to shut calls turnRound(), which lays the tiles out again on the back. Only there does
 * checkfun() solve the puzzle.
 */
#include "levels/gamecontainer38/lift.h"

#include <algorithm>

#include "framework/level.h"

namespace levels {

enum Side { front = 1, back = 3 };
enum State { open = 1, shut };
static constexpr double ride = 700, below = 500;  // where no window shows it
static constexpr double faint = .4;               // a hook that has no place yet
static constexpr stage::Glow glow{0xffffffff, 10};

// Joint k is entry k - 1: joint 3 is {5, 6}, with the clips c3 and t3, so the order must match the
// clips.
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
                     .glow = glow}) {
  level.puzzle.layOut = [this] { layOut(); };
  level.puzzle.putRight = [this] {
    show(back);
    cabins.putRight();
  };
}

void Lift::layOut() {
  // Going on from here would show the front again and open its joints.
  if (level.puzzle.puzzle().frame() == back) return cabins.layOut();
  show(front);
  pick(0);
  for (int k = 1; k <= int(joints.size()); ++k) {
    hook(k).visible = true;
    joint(k).gotoAndStop(open);
    hook(k).on(Event::press, {"hook", [this, k] { func32(k); }});
    joint(k).on(Event::press, {"joint", [this, k] { func321(k); }});
    joint(k).on(Event::over, {"joint", [this, k] { glide(k); }});
    cabin(k).on(Event::over, {"chain", [this, k] {
                                glide(between(finger, k));
                                finger = k;
                              }});
  }
  // The joints are open by now, as hooked() reads their frames; showJoints() comes last because
  // fits() asks how the cabins hang.
  cabins.layOut();
  showJoints();
}

void Lift::show(int side) {
  Clip& shaft = level.puzzle.puzzle();
  // A ride still under way would go on moving the shaft after it is put at 0.
  stage().clock.stopTweens(&shaft);
  shaft.y = 0;
  shaft.gotoAndStop(side);
  level.puzzle.part = side == front ? 1 : 2;
  clip("sides").gotoAndStop(level.puzzle.part);
}

int Lift::between(int one, int other) {
  // Either order will do: 6 and 5 match {5, 6} at index 2 and give 3. A finger still at 0 matches
  // nothing, and glide() drops the 0.
  for (size_t k = 0; k < joints.size(); ++k)
    if (std::minmax(joints[k].one, joints[k].other) == std::minmax(one, other)) return int(k) + 1;
  return 0;
}

bool Lift::closed(int k) const { return joint(k).frame() == shut; }
bool Lift::fits(int k) const { return cabins.right(joints[size_t(k) - 1].one) && cabins.right(joints[size_t(k) - 1].other); }

bool Lift::hooked(int cabin) const {
  // Joints shut on the front must not hold the tiles of the back.
  if (level.puzzle.puzzle().frame() != front) return false;
  for (int k = 1; k <= int(joints.size()); ++k)
    if (closed(k) && (joints[size_t(k) - 1].one == cabin || joints[size_t(k) - 1].other == cabin)) return true;
  return false;
}

void Lift::showJoints() const {
  for (int k = 1; k <= int(joints.size()); ++k) {
    joint(k).visible = fits(k);
    hook(k).alpha = fits(k) ? 1 : faint;
  }
  level.puzzle.invite(false);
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

// With no hook in hand, it takes its own.
void Lift::func321(int k) {
  cabins.land();
  if (closed(k) || !fits(k)) return;
  level.sound.playsound("btn6");
  if (picked && picked != k) stage().refuse(joint(k));
  else close(k);
}

// A finger that runs along the chain closes what it comes by.
void Lift::glide(int k) {
  if (!k || !stage().touched() || stage().dragged() || closed(k) || !fits(k)) return;
  level.sound.playsound("btn6");
  close(k);
}

void Lift::close(int k) {
  pick(0);
  level.puzzle.invite(false);
  cabins.letGo();
  hook(k).visible = false;
  joint(k).gotoAndStop(shut);
  // Joint k is shut before this count, so the last one finds none open.
  for (int other = 1; other <= int(joints.size()); ++other)
    if (!closed(other)) return;
  turnRound();
}

// The front rides up with the chain, and the back comes from below. It can be touched on its way.
void Lift::turnRound() {
  level.sound.playsound("Setsnd");
  // This comes first, since show() sets y to 0 and hooked() must already see the back.
  show(back);
  cabins.layOut();
  Clip& shaft = level.puzzle.puzzle();
  shaft.y = below;
  stage().tween(shaft, {.y = 0}, ride, Ease::inOut, level.visit);
}

void Lift::checkfun() {
  if (level.puzzle.puzzle().frame() == back) level.puzzle.solve();
  else level.puzzle.invite(true);
}

}  // namespace levels
