/*
 * Shrinks jumpers wash by wash until each one matches its owner's size. touch() moves a jumper
 * between line and copper; wash() uses up one soap, takes stripes off what lies there and tries
 * all five on again. The clips' frames hold the stripes, the soap and the fit, so only `inCopper`
 * is kept beside them. Once the soap is gone without success, the next press on a jumper or a wash
 * starts over through layOut().
 */
#include "levels/gamecontainer9/wool_wash.h"

#include <algorithm>

#include "framework/level.h"

namespace levels {

static constexpr int jumpers = 5, washes = 3, newWool = 8;
// By number of the wash, so entry 0 is unused. As each wash runs once, a jumper ends with 8 to 1
// stripes; size 5 takes washes 1 and 2, in either order: 8 - 1 - 2.
static constexpr int stripesLost[] = {0, 1, 2, 4};
static constexpr double deep = 190, dropIn = 200, hopOut = 300, putOn = 400;
enum Soap { some = 1, none };

WoolWash::WoolWash(Level& level, const Numbered& sizes) : Unit(level), sizes(sizes) {
  level.puzzle.layOut = [this] { layOut(); };
  level.puzzle.putRight = [this] { dress(0); };
}

void WoolWash::layOut() {
  inCopper.assign(jumpers + 1, false);
  // Noted on the first call only, as later ones may find jumpers down in the copper.
  if (line.empty())
    for (int k = 1; k <= jumpers; ++k) line.push_back(part("j", k).y);
  for (int k = 1; k <= jumpers; ++k) {
    Clip& jumper = part("j", k);
    // A drop or hop still under way would move the jumper off the place set below.
    stage().clock.stopTweens(&jumper);
    jumper.gotoAndStop(newWool);
    jumper.y = line[size_t(k) - 1];
    part("o", k).gotoAndStop(tooBig);
    jumper.on(Event::press, {"jumper", [this, k] { touch(k); }});
  }
  for (int w = 1; w <= washes; ++w) {
    part("w", w).gotoAndStop(some);
    part("w", w).on(Event::press, {"wash", [this, w] { wash(w); }});
  }
}

void WoolWash::touch(int k) {
  if (level.puzzle.solved()) return;
  level.sound.playsound("slide");
  if (spoilt()) return layOut();
  inCopper[size_t(k)] = !inCopper[size_t(k)];
  stage().tween(part("j", k), {.y = line[size_t(k) - 1] + (inCopper[size_t(k)] ? deep : 0)}, dropIn, Ease::out, level.visit);
}

void WoolWash::wash(int w) {
  if (level.puzzle.solved()) return;
  if (spoilt()) return level.sound.playsound("slide"), layOut();
  // An empty copper is refused before the soap is taken, so it costs no wash.
  if (part("w", w).frame() == none || !std::count(inCopper.begin(), inCopper.end(), true)) return stage().refuse(part("w", w));
  level.sound.playsound("puzbtn");
  part("w", w).gotoAndStop(none);
  bool allFit = true;
  // The unwashed ones are tried on too, since all five must fit. The frame has to change before
  // tryOn() reads it.
  for (int k = 1; k <= jumpers; ++k) {
    if (inCopper[size_t(k)]) {
      part("j", k).gotoAndStop(part("j", k).frame() - stripesLost[w]);
      stage().tween(part("j", k), {.y = line[size_t(k) - 1]}, hopOut, Ease::backOut, level.visit);
    }
    inCopper[size_t(k)] = false;
    part("o", k).gotoAndStop(tryOn(k));
    allFit &= tryOn(k) == fits;
  }
  if (allFit) {
    level.puzzle.solve();
    dress(putOn);
  } else if (spoilt()) {
    level.sound.playsound("wrongString1");
    for (int k = 1; k <= jumpers; ++k)
      if (tryOn(k) != fits) stage().refuse(part("o", k));
  }
}

WoolWash::Fit WoolWash::tryOn(int k) const {
  const int stripes = part("j", k).frame(), right = sizes[size_t(k)];
  return stripes == right ? fits : stripes > right ? tooBig : tooSmall;
}

bool WoolWash::spoilt() const {
  for (int w = 1; w <= washes; ++w)
    if (part("w", w).frame() == some) return false;
  // The winning wash may use the last soap as well.
  return !level.puzzle.solved();
}

void WoolWash::dress(double ms) {
  for (int k = 1; k <= jumpers; ++k) {
    Clip& jumper = part("j", k);
    jumper.gotoAndStop(sizes[size_t(k)]);
    part("o", k).gotoAndStop(fits);
    stage().tween(jumper, {.y = part("o", k).y + part("t", k).y}, ms, Ease::inOut, level.visit);
  }
}

}  // namespace levels
