#include "levels/gamecontainer16/stamps.h"

#include "framework/level.h"
#include "framework/puzzles/pressed.h"

namespace levels {

static constexpr const char* touch = "LClickFun";
static constexpr int stamps = 18, unprinted = 19;
static constexpr double rolls = 300;

Stamps::Stamps(Level& level, const Numbered& plate) : Unit(level), plate(plate) {
  level.puzzle.layOut = [this] { fun11(); };
}

// Blanks wait at the left end of the belt, out of sight: nothing can match before the last of them is printed.
void Stamps::fun11() {
  printed = 0;
  for (int k = 1; k <= int(plate.size()); ++k) {
    stage().clock.stopTweens(&blank(k));
    blank(k).x = clip("puz11.hit0").x;
    blank(k).gotoAndStop(unprinted);
    blank(k).visible = false;
  }
  for (int s = 1; s <= stamps; ++s)
    clip("puz11.q" + std::to_string(s)).on(Event::press, {touch, [this, s] { LClickFun(s); }});
}

void Stamps::LClickFun(int stamp) {
  level.sound.playsound("btn2");
  showPressed(level, clip("puz11.q" + std::to_string(stamp)));
  if (full()) return refuse();
  blank(++printed).gotoAndStop(stamp);
  blank(printed).visible = true;
  roll();
  if (right()) level.puzzle.solve();
  else if (full()) after(rolls, [this] {
    if (full()) refuse();  // or the belt has been cleared
  });
}

// A wrong row stays until the belt is cleared.
void Stamps::refuse() const {
  level.sound.playsound("wrongString1");
  for (int k = 1; k <= printed; ++k) stage().refuse(blank(k));
}

// All move on by one place together, from wherever they are.
void Stamps::roll() {
  for (int k = 1; k <= printed; ++k)
    stage().tween(blank(k), {.x = clip("puz11.hit" + std::to_string(printed - k + 1)).x}, rolls, Ease::out, level.visit);
}

bool Stamps::right() const {
  for (int k = 1; k <= int(plate.size()); ++k)
    if (blank(k).frame() != plate[size_t(k)]) return false;
  return true;
}

}  // namespace levels
