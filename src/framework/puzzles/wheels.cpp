/*
 * Steps a wheel on at a tap or lets a finger pull it through its frames, and opens the lock once
 * each wheel shows its answer. Both ways end in show(), which sets the frame, tells the level and
 * has checkfun_open() compare. keepAnswer() sets the frames without show(), so it neither sounds
 * nor opens anything.
 */
#include "framework/puzzles/wheels.h"

#include <algorithm>
#include <cmath>

#include "framework/level.h"
#include "framework/proofread.h"
#include "framework/puzzles/pressed.h"

namespace framework {

static constexpr const char* turn = "clk_fun";

void Wheels::arm(bool alive) {
  for (int k = 1; alive && k <= count(); ++k) {
    button(k).on(touch(), {turn, [this, k] { clk_fun(k); }});
    if (!row.pull) continue;
    button(k).on(Event::press, {turn, [this, k](Touch& touch) {
                                  // With a pull of 30, a wheel on frame 2 that is touched at 100
                                  // gives 100 - 60 = 40. At 130 follow() then finds (130 - 40) /
                                  // 30, which is frame 3.
                                  grip = wheel(k).onStage().back(touch.place).y - wheel(k).frame() * row.pull;
                                  pulled = false;
                                }});
    button(k).on(Event::pull, {turn, [this, k](Touch& touch) { follow(k, touch); }});
  }
}

void Wheels::keepAnswer() {
  for (int k = 1; k <= count(); ++k) wheel(k).gotoAndStop(answer[size_t(k)]);
}

// A touch that has already pulled the wheel makes no further step. With 11 frames, 9 goes to 10,
// but 10 goes to 1, because 10 + 1 reaches the last frame.
void Wheels::clk_fun(int k) {
  if (pulled) return;
  if (Clip* press = wheel(k).find("mc")) showPressed(level, *press);
  // The last frame looks like the first and is never left standing.
  show(k, wheel(k).frame() + 1 >= wheel(k).frames() ? 1 : wheel(k).frame() + 1);
}

void Wheels::follow(int k, Touch& touch) {
  const double frame = (wheel(k).onStage().back(touch.place).y - grip) / row.pull;
  const int wanted = int(std::lround(frame)), nearest = std::clamp(wanted, 1, wheel(k).frames() - 1);
  pulled |= wanted != wheel(k).frame();  // also beyond its end
  if (nearest != wheel(k).frame()) show(k, nearest);
}

void Wheels::show(int k, int frame) {
  level.hints.GlowVisFalseFun();
  level.sound.playsound(row.effect);
  wheel(k).gotoAndStop(frame);
  if (row.turned) row.turned(k);
  checkfun_open();
}

void Wheels::checkfun_open() {
  for (int k = 1; k <= count(); ++k)
    if (wheel(k).frame() != answer[size_t(k)]) return;
  for (int k = 1; k <= count(); ++k)
    for (Event event : {touch(), Event::press, Event::pull}) button(k).off(event, turn);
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
