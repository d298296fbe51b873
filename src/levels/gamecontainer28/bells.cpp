#include "levels/gamecontainer28/bells.h"

#include <algorithm>

#include "framework/level.h"
#include "framework/puzzles/pressed.h"

namespace levels {

static constexpr const char* touch = "ring";
enum Candle { out = 1, burning = 2 };

void Bells::arm(bool) {
  rung = 0;
  for (int k = 1; k <= int(answer.size()); ++k) candle(k).gotoAndStop(out);
  Clip &dial = part("n1"), &rope = part("l1");
  dial.gotoAndStop(1), rope.gotoAndStop(1);
  dial.on(Event::press, {touch, [this] { solve_fun(); }});
  rope.on(Event::press, {touch, [this] { check_fun1(); }});
}

void Bells::keepAnswer() {
  for (int k = 1; k <= int(answer.size()); ++k) candle(k).gotoAndStop(burning);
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
  if (place <= std::min(rung + 1, int(answer.size()))) {
    candle(place).gotoAndStop(burning);
    rung = std::max(rung, place);
  } else {
    rung = 0;
    for (int k = 1; k <= int(answer.size()); ++k) candle(k).gotoAndStop(out);
    stage().refuse(rope);
  }
  if (rung < int(answer.size())) return;
  for (Clip* part : {&dial, &rope}) part->off(Event::press, touch);
  open();
}

}  // namespace levels
