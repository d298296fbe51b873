#pragma once
#include <atomic>
#include <filesystem>

#include "host/delivery.h"

struct sqlite3;

namespace host {

std::filesystem::path dataFolder();  // the player's own: ~/.local/share/turnkey, or where XDG_DATA_HOME says

// The saved game, in an SQLite file. Call `keep` about once a second and whenever something happened that must
// not be lost: it notes what has changed, and a thread of its own writes it, so that play never waits for a disk.
// Several games may be open at once: each writes only what it has changed.
//
// Beside the file lie copies of it: the two newest, and one of each of the last days on which somebody played. What
// the file has lost comes from the newest copy that has it.
class Store {
 public:
  struct Patience {
    std::chrono::milliseconds locked{5'000};  // while another program writes and the game starts; later it tries again
    std::chrono::milliseconds failed{1'000};  // before it tries again; longer each time
  };
  explicit Store(Player& player, std::filesystem::path folder = dataFolder()) : Store(player, std::move(folder), Patience()) {}
  Store(Player&, std::filesystem::path folder, Patience);  // the player has the saved game from here on
  ~Store();

  void keep();
  // Keeps, and waits until all is written, or for so long: the phone is about to stop the game.
  void finish(std::chrono::milliseconds longest = std::chrono::hours(1));

  // What the player should be told.
  bool isFirstStart() const { return firstStart; }
  bool wasDamaged() const { return damaged; }  // something comes from a copy; on a first start, all is lost
  bool isFailing() const { return failing; }   // nothing can be written: the disk may be full

 private:
  Saved read();
  Saved open();
  Saved readFile();
  void setAside() const;
  Saved everything() const;
  std::filesystem::path copyName(int number) const;

  bool write(const Saved& now);
  void writeChanges(const Saved& now);
  void copy();
  void close();

  Player& player;
  const std::filesystem::path folder, file;
  std::chrono::milliseconds locked;  // how long to wait for another program that writes
  sqlite3* database = nullptr;
  Saved found;    // at the start: a newer game may have saved more than this one knows
  Saved kept;     // what was handed on last
  Saved written;  // what this game last read or wrote
  std::chrono::steady_clock::time_point nextCopy;
  std::atomic<bool> firstStart = false, damaged = false, failing = false;
  Delivery delivery;  // its thread uses all of the above, so it ends first
};

}  // namespace host
