#pragma once
#include <filesystem>
#include <mutex>

#include "host/delivery.h"

namespace host {

// A copy of the saved game in an online database of the player's own: a new phone goes on where the old one
// stopped. Nothing leaves the device until the player has put the database's `google-services.json` into the
// data folder and has agreed (`Player::cloudCopy`). A thread of its own speaks with the database.
class Cloud {
 public:
  struct Service {
    std::string signIn = "https://identitytoolkit.googleapis.com";  // gives guests the database's token
    std::chrono::milliseconds pause{5'000};                         // before it tries again; longer each time
  };
  explicit Cloud(std::filesystem::path folder) : Cloud(std::move(folder), Service()) {}
  Cloud(std::filesystem::path folder, Service);

  bool isSetUp() const { return !database.empty(); }
  void copy(const Player&);  // at the start, and whenever something worth it has happened
  void finish();             // waits a moment for what is under way: the player leaves
  // What the player did on other devices; only while no level runs. The language and the switches are each device's own:
  // only a game in which nothing has happened yet takes them over.
  void bringIn(Player&);

  // What this device and the database have in common tells next time who has changed what. So it must never be newer
  // than the saved game.
  void remember() const;  // once the game is saved
  void forget();          // when the saved game is lost, or an older copy of it is used

  enum State { resting, copying, unreachable, refused };
  State state() const;

 private:
  struct Failure {
    State state;
  };
  struct Reply {
    long status = 0;
    std::string body, version;
  };
  void readConfiguration();
  bool deliver(const Saved& game);
  Saved exchange(const Saved& before, const Saved& game);
  void signIn();
  static int stopIfEnding(void* cloud, long, long, long, long);
  Reply ask(const char* method, const std::string& address, const std::string& body, const std::vector<std::string>& headers);

  const std::filesystem::path folder, memory;
  const Saved fresh;  // how every game begins here
  const Service service;
  std::string database, key, token;

  mutable std::mutex lock;  // guards the rest, which both threads use
  State now = resting;
  bool agreed = false;
  Saved common = fresh;  // what this device and the database last had in common
  Saved sent, news;  // the database now holds `news`, made of `sent` and what others did
  Delivery delivery;
};

}  // namespace host
