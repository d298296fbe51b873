#include "levels/gamecontainer17/tool_wall.h"

#include "framework/level.h"

namespace levels {

static constexpr int quarters = 4, gone = 5;          // a tool's frames: its turns, and nothing
static constexpr int filled = 1, empty = 2;           // an outline's
static constexpr double turning = 150, pressed = 50;
static constexpr stage::Glow inHand{0xffffffff, 10};

ToolWall::ToolWall(Level& level, const Numbered& turns) : Unit(level), turns(turns) {
  level.puzzle.layOut = [this] { layOut(); };
  level.puzzle.putRight = [this] {
    for (int k = 1; k <= tools(); ++k) hang(k);
  };
}

void ToolWall::layOut() {
  take(0);
  for (int k = 1; k <= tools(); ++k) {
    stage().clock.stopTweens(&tool(k));
    tool(k).rotation = 0;
    tool(k).gotoAndStop(1);
    outline(k).gotoAndStop(empty);
    for (int part : {k, k + tools()})
      clip("puz11.a" + std::to_string(part)).on(Event::press, {"fun2", [this, part] { fun2(part); }});
  }
  turntable().on(Event::press, {this, &ToolWall::moveframe});
  level.gameMc().on(Event::letGo, {this, &ToolWall::drop});
}

bool ToolWall::hangs(int k) const { return tool(k).frame() == gone; }

void ToolWall::take(int k) {
  if (held) tool(held).glow.reset();
  held = k;
  if (held) tool(held).glow = inHand;
}

void ToolWall::hang(int k) const {
  tool(k).gotoAndStop(gone);
  outline(k).gotoAndStop(filled);
}

void ToolWall::fun2(int k) {
  const bool onTheBench = k <= tools();
  const int which = onTheBench ? k : k - tools();
  if (hangs(which)) return;
  level.sound.playsound("btn4");
  if (onTheBench) return take(k), drag();
  if (!held) return;
  // What doesn't fit stays in hand: most often it only wants to be turned.
  if (held != which || tool(which).frame() != turns[size_t(which)]) return stage().refuse(tool(held));
  take(0);
  hang(which);
  for (int other = 1; other <= tools(); ++other)
    if (!hangs(other)) return;
  level.puzzle.solve();
}

void ToolWall::drag() {
  Clip& tool = this->tool(held);
  home = {tool.x, tool.y};
  tool.parent->toFront(tool);
  stage().drag(tool);
}

// What it was brought to counts as touched: where the finger lets it go, or where its own middle is.
void ToolWall::drop(Touch& touch) {
  if (!held || !level.puzzle.isOpen() || stage().dragged() != &tool(held)) return;
  const stage::Point middle = tool(held).bounds().middle();
  tool(held).x = home.x, tool(held).y = home.y;
  for (const stage::Point& place : {middle, touch.place}) {
    if (turntable().bounds().holds(place)) return moveframe();
    for (int k = 1; k <= tools(); ++k)
      if (outline(k).bounds().holds(place)) return fun2(k + tools());
  }
}

// The eye sees the tool turn: it shows its next quarter at once and swings round to it.
void ToolWall::moveframe() {
  level.sound.playsound("btn4");
  turntable().gotoAndStop(2);
  after(pressed, [this] { turntable().gotoAndStop(1); });
  if (!held) return;
  level.sound.playsound("Swap2");
  Clip& turned = tool(held);
  turned.gotoAndStop(turned.frame() % quarters + 1);
  turned.rotation = -90;
  stage().tween(turned, {.rotation = 0}, turning, Ease::out, level.visit);
}

}  // namespace levels
