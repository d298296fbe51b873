/*
 * Lets touches through while the flag is on and no hold is left; each change is applied to the
 * level at once.
 */
#include "framework/input.h"

#include "framework/level.h"

namespace framework {

void Input::enablefalse() { enabled = false, refresh(); }
void Input::enabletrue() { enabled = true, refresh(); }

int Input::hold() {
  holds.insert(++lastHold);
  refresh();
  return lastHold;
}

void Input::holdFor(double ms) {
  stage().clock.after(ms, level.life, [this, held = hold()] { release(held); });
}

// A number already cleared by newVisit() erases nothing.
void Input::release(int held) { holds.erase(held), refresh(); }
void Input::newVisit() { holds.clear(), refresh(); }

void Input::refresh() {
  level.gameMc().deaf = !free();
  if (free()) level.display.showPrice();
  else level.use.cancelDrag();
}

}  // namespace framework
