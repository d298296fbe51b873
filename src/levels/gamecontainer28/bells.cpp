/*
 * Each press of the dial steps it on, and a press of the rope submits the bell it shows and turns
 * it back to 1. Only light sets the count of bells done, so the candles match it. Both handlers
 * are hung up by arm and taken down once the song is complete.
 */
#include "levels/gamecontainer28/bells.h"

#include <algorithm>

#include "framework/level.h"
#include "framework/puzzles/pressed.h"

namespace levels {

static constexpr const char* touch = "ring";
enum Candle { out = 1, burning = 2 };

void Bells::arm(bool) {
  light(0);
  Clip &dial = part("n1"), &rope = part("l1");
  dial.gotoAndStop(1), rope.gotoAndStop(1);
  dial.on(Event::press, {touch, [this] { solve_fun(); }});
  rope.on(Event::press, {touch, [this] { check_fun1(); }});
}

void Bells::light(int candles) {
  rung = candles;
  for (int k = 1; k <= int(answer.size()); ++k) part("a" + std::to_string(k)).gotoAndStop(k <= rung ? burning : out);
}

void Bells::solve_fun() {
  level.sound.playsound("btn6");
  level.hints.GlowVisFalseFun();
  Clip& dial = part("n1");
  const int next = dial.frame() + 1;
  dial.gotoAndStop(next < dial.frames() ? next : 1);  // the last frame looks like the first
  showPressed(level, dial.piece("mc"));
}

void Bells::check_fun1() {
  level.sound.playsound("btn6");
  level.hints.GlowVisFalseFun();
  Clip &dial = part("n1"), &rope = part("l1");
  showPressed(level, rope);
  const int bell = dial.frame();
  dial.gotoAndStop(1);

  // A bell that has had its turn may be rung again at any time.
  const int place = 1 + int(std::find(answer.begin(), answer.end(), bell) - answer.begin());
  // A bell outside the song gets place size + 1, out of reach until the song is done. With 3, 7,
  // 2, 5 and one candle lit, 7 lights the second, 3 changes nothing and 5 puts all out.
  const bool right = place <= rung + 1;
  light(right ? std::max(rung, place) : 0);
  if (!right) stage().refuse(rope);
  if (rung < int(answer.size())) return;
  for (Clip* part : {&dial, &rope}) part->off(Event::press, touch);
  open();
}

}  // namespace levels
