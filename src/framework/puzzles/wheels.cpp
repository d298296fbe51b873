#include "framework/puzzles/wheels.h"

#include "framework/level.h"
#include "framework/proofread.h"
#include "framework/puzzles/pressed.h"

namespace framework {

static constexpr const char* turn = "clk_fun";

void Wheels::arm(bool alive) {
  for (int k = 1; alive && k <= count(); ++k) button(k).on(touch(), {turn, [this, k] { clk_fun(k); }});
}

void Wheels::keepAnswer() {
  for (int k = 1; k <= count(); ++k) wheel(k).gotoAndStop(answer[size_t(k)]);
}

void Wheels::clk_fun(int k) {
  level.hints.GlowVisFalseFun();
  level.sound.playsound(row.effect);
  Clip& turns = wheel(k);
  if (Clip* press = turns.find("mc")) showPressed(level, *press);
  // The last frame looks like the first and is never left standing.
  turns.gotoAndStop(turns.frame() + 1 >= turns.frames() ? 1 : turns.frame() + 1);
  if (row.turned) row.turned(k);
  checkfun_open();
}

void Wheels::checkfun_open() {
  for (int k = 1; k <= count(); ++k)
    if (wheel(k).frame() != answer[size_t(k)]) return;
  for (int k = 1; k <= count(); ++k) button(k).off(touch(), turn);
  if (!row.opensSilently) host().slidedoorSoundFun();
  open();
}

void Wheels::opening() {
  if (!row.opensSilently) host().extrasdSoundFun();
}

void Wheels::needs(const Proofreader& reader) const {
  for (int k = 1; k <= count(); ++k) {
    reader.clip(box + "." + row.wheel + std::to_string(k), answer[size_t(k)]);
    if (!row.button.empty()) reader.clip(box + "." + row.button + std::to_string(k));
  }
}

}  // namespace framework
