#include "framework/guards/countdown.h"

#include <algorithm>
#include <cmath>

#include "framework/level.h"

namespace framework {

static constexpr int rattles = 3;  // seconds before its end, a dial shakes with each

Countdown::Countdown(Level& level, std::string clip, int seconds, int framesASecond)
    : Unit(level), name(std::move(clip)), last(seconds * framesASecond + 1), perSecond(framesASecond) {}

Clip& Countdown::dial() const { return clip(name + ".clock1.runn"); }
void Countdown::show(bool shown) const { clip(name).visible = shown; }
int Countdown::frame() const { return dial().frame(); }
int Countdown::secondsLeft() const { return int(std::lround(double(last - frame()) / perSecond)); }
void Countdown::write() const { clip(name + ".clock1.runn.txt").write(secondsLeft()); }
void Countdown::full() const { stand(1); }

// A dial that was saved at its end starts again: nothing may wait for an end that has passed.
void Countdown::stand(int frame) const {
  dial().gotoAndStop(frame >= last ? 1 : frame);
  write();
}

bool Countdown::step() const {
  if (frame() >= last) return false;
  dial().gotoAndStop(std::min(frame() + perSecond, last));
  write();
  if (secondsLeft() <= rattles) stage().refuse(clip(name));
  return frame() >= last;
}

}  // namespace framework
