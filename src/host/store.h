#pragma once
#include <atomic>
#include <chrono>
#include <condition_variable>
#include <filesystem>
#include <mutex>
#include <thread>

#include "host/saved.h"

struct sqlite3;

namespace host {

std::filesystem::path dataFolder();  // the player's own: ~/.local/share/turnkey, or where XDG_DATA_HOME says

// The saved game, in an SQLite file. Call `keep` about once a second and whenever something happened that must
// not be lost: it notes what has changed, and a thread of its own writes it, so that play never waits for a disk.
// Several games may be open at once: each writes only what it has changed.
class Store {
 public:
  explicit Store(Player&, std::filesystem::path folder = dataFolder());  // the player has the saved game from here on
  ~Store();

  void keep();
  void finish();  // keeps, and waits until all is written: the phone is about to stop the game

  // What the player should be told.
  bool isFirstStart() const { return firstStart; }
  bool wasDamaged() const { return damaged; }  // a copy is used, at most a few minutes old
  bool isFailing() const { return failing; }   // nothing can be written: the disk may be full

 private:
  Saved open();
  Saved readFile();
  bool setAside() const;
  bool useCopy();
  std::filesystem::path copyName(int number) const;

  void work();
  void write(const Saved& now);
  void writeChanges(const Saved& now);
  void copy();
  void close();

  Player& player;
  const std::filesystem::path folder, file;
  sqlite3* database = nullptr;
  Saved written;  // what this game last read or wrote
  std::chrono::steady_clock::time_point nextCopy;
  std::atomic<bool> firstStart = false, damaged = false, failing = false;

  std::mutex lock;  // guards the rest, which both threads use
  std::condition_variable change;
  Saved kept;
  bool waiting = false, writing = false, ending = false;
  std::thread thread;
};

}  // namespace host
