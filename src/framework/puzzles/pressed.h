#pragma once
#include "framework/level.h"

namespace framework {

// A touched button shows its frame 2 for a moment, if it has one.
inline void showPressed(Level& level, Clip& button) {
  button.gotoAndStop(2);
  level.after(100, [&button] { button.gotoAndStop(1); });
}

}  // namespace framework
