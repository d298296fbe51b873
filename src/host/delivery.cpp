/*
 * Runs the thread that writes the newest game. send() leaves it in `next` and starts the thread at
 * the first call; work() takes it out, writes it with the lock released and puts it back if that
 * failed.
 */
#include "host/delivery.h"

#include <locale.h>

namespace host {

void Delivery::send(Saved game) {
  std::lock_guard hold(lock);
  next = std::move(game);
  if (!thread.joinable()) thread = std::thread([this] { work(); });
  change.notify_all();
}

void Delivery::finish(Milliseconds longest) {
  std::unique_lock hold(lock);
  // With try 3 under way, `last` is 4, so this waits for the following one too.
  const int last = begun + 1;  // one that is under way may carry an older game
  hurried = true;
  change.notify_all();
  change.wait_for(hold, longest, [&] { return done() || ended >= last; });
  hurried = false;
}

void Delivery::end() {
  {
    std::lock_guard hold(lock);
    ending = true;
    change.notify_all();
  }
  if (thread.joinable()) thread.join();
}

bool Delivery::isDone() const {
  std::lock_guard hold(lock);
  return done();
}

void Delivery::work() {
  ::uselocale(::newlocale(LC_ALL_MASK, "C", nullptr));  // numbers keep their point here, whatever the system speaks for a moment
  auto pause = firstPause;
  std::unique_lock hold(lock);
  while (true) {
    change.wait(hold, [this] { return next || ending; });
    if (ending) return;
    Saved game = *std::exchange(next, {});
    ++begun;
    hold.unlock();
    const bool arrived = write(game);
    hold.lock();
    ++ended;
    // A newer game that came in meanwhile wins over the failed one.
    if (!arrived && !next) next = std::move(game);
    change.notify_all();
    if (arrived) {
      pause = firstPause;
    } else {
      // A new game doesn't cut the pause short; finish() and end() do.
      change.wait_for(hold, pause, [this] { return hurried || ending; });
      pause = std::min(2 * pause, longestPause);
    }
  }
}

}  // namespace host
