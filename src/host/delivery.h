#pragma once
#include <atomic>
#include <chrono>
#include <condition_variable>
#include <functional>
#include <mutex>
#include <optional>
#include <thread>

#include "host/saved.h"

namespace host {

// Takes the newest saved game to where it belongs, in a thread of its own. What fails is tried again, after pauses
// that grow; a newer game takes the place of one that still waits.
class Delivery {
 public:
  using Milliseconds = std::chrono::milliseconds;
  using Write = std::function<bool(const Saved&)>;  // whether it has arrived
  Delivery(Write write, Milliseconds firstPause, Milliseconds longestPause)
      : write(std::move(write)), firstPause(firstPause), longestPause(longestPause) {}
  ~Delivery() { end(); }

  void send(Saved);
  // Without a pause, and waits until all has arrived or has failed once more, or for so long.
  void finish(Milliseconds longest = std::chrono::hours(1));
  void end();     // whatever still waits stays behind
  bool isDone() const;
  bool isEnding() const { return ending; }

 private:
  void work();
  bool done() const { return !next && begun == ended; }

  const Write write;
  const Milliseconds firstPause, longestPause;

  mutable std::mutex lock;  // guards the rest, which both threads use
  std::condition_variable change;
  std::optional<Saved> next;
  int begun = 0, ended = 0;  // tries
  bool hurried = false;
  std::atomic<bool> ending = false;
  std::thread thread;
};

}  // namespace host
