/*
 * Plays a puzzle in which a disc switches eight lamps. It hangs its layout and its solution on the
 * puzzle view; a button turns the disc or sets off a flash, which flips the lamps the disc points
 * at, and with all eight lit the puzzle is solved.
 */
#include "framework/puzzles/lamp_dial.h"

#include "framework/level.h"
#include "framework/proofread.h"
#include "framework/puzzles/pressed.h"

namespace framework {

static constexpr const char* touch = "dial";
static constexpr int lamps = 8;
static constexpr double flashes = 100;
enum LampFrame { dark = 1, lit = 2 };

LampDial::LampDial(Level& level, DialSheet sheet) : Unit(level), dial(std::move(sheet)) {
  // Both hooks keep `this`, so the dial has to live as long as the view may call them.
  level.puzzle.layOut = [this] { layOut(); };
  level.puzzle.putRight = [this] { showAll(lit); };
}

void LampDial::layOut() {
  step = 0;
  showAll(dark);
  part("c1").rotation = 0;
  auto arm = [this](const std::string& button, std::function<void()> run) {
    part(button).glow.reset();
    part(button).on(Event::press, {touch, [this, button, run] {
                                     // A turn still under way ends here; without a `fire` button
                                     // its end flashes and may solve the puzzle, hence the
                                     // question after it.
                                     stage().clock.arrive(&part("c1"));
                                     if (level.puzzle.solved()) return;
                                     press(button);
                                     run();
                                   }});
  };
  for (size_t b = 0; b < dial.turns.size(); ++b) arm("r" + std::to_string(b + 1), [this, b] { turn(dial.turns[b]); });
  if (!dial.fire.empty()) arm(dial.fire, [this] { flash(); });
}

// Also ends a turn that is under way.
void LampDial::showAll(int frame) {
  stage().clock.stopTweens(&part("c1"));
  for (int k = 1; k <= lamps; ++k) lamp(k).gotoAndStop(frame);
}

void LampDial::press(const std::string& button) {
  showPressed(level, part(button));
  if (!dial.glow) return;
  for (size_t b = 1; b <= dial.turns.size(); ++b) part("r" + std::to_string(b)).glow.reset();
  part(button).glow = dial.glow;
}

void LampDial::turn(int eighths) {
  level.sound.playsound(dial.effect);
  // Not wrapped at 8: from 7, one more eighth leads on to 360 degrees instead of all the way back
  // to 0.
  step += eighths;
  stage().tween(part("c1"), {.rotation = step * 45.0}, dial.time, Ease::out, level.visit, [this] {
    if (dial.fire.empty()) flash();
  });
}

void LampDial::flash() {
  level.sound.playsound(dial.flash);
  for (int light : dial.lights) {
    // `step` may be negative or large: light 5 with `on` 1 at step -6 gives -2, which wraps to 6,
    // so lamp 7.
    const int number = light - 1 + dial.on * step;
    Clip& hit = lamp((number % lamps + lamps) % lamps + 1);
    hit.gotoAndStop(hit.frame() == lit ? dark : lit);
  }
  showBeams(lit);
  after(flashes, [this] { showBeams(dark); });
  for (int k = 1; k <= lamps; ++k)
    if (lamp(k).frame() != lit) return;
  level.puzzle.solve();
}

void LampDial::showBeams(int frame) const {
  // Counts up to the first beam that is missing, so a disc without beams is left alone.
  for (int k = 1; Clip* beam = part("c1").find("l" + std::to_string(k)); ++k) beam->gotoAndStop(frame);
}

void LampDial::needs(const Proofreader& reader) const {
  reader.clip(dial.clip + ".c1");
  for (int k = 1; k <= lamps; ++k) reader.clip(dial.clip + "." + dial.lamp + std::to_string(k), 2);
  for (int b = 1; b <= int(dial.turns.size()); ++b) reader.clip(dial.clip + ".r" + std::to_string(b));
  if (!dial.fire.empty()) reader.clip(dial.clip + "." + dial.fire);
}

}  // namespace framework
