/*
 * Times a break with the stage clock and answers its caller once: true when the time is up, false
 * when it is cancelled before.
 */
#include "host/offers.h"

#include <utility>

#include "contract/prices.h"

namespace host {

void Pauses::start(Kind kind, Done answer) {
  cancel();
  done = std::move(answer);
  from = clock.now();
  length = kind == goOn || kind == reward ? shortPause : longPause;
  clock.after(length, pause, [this] { end(true); });
}

double Pauses::progress() const { return done ? std::min(1.0, (clock.now() - from) / length) : 0; }

void Pauses::end(bool earned) {
  pause.end();
  // Emptied before the call, so the answer may itself start another break.
  if (const Done answer = std::exchange(done, nullptr)) answer(earned);
}

}  // namespace host
