#pragma once
#include <atomic>
#include <chrono>
#include <condition_variable>
#include <filesystem>
#include <mutex>
#include <thread>

#include "host/saved.h"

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
  ~Cloud();

  bool isSetUp() const { return !database.empty(); }
  void copy(const Player&);  // at the start, and whenever something worth it has happened
  void bringIn(Player&);     // what the player did on other devices; only while no level runs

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
  void remember() const;
  void work();
  Saved exchange(const Saved& before, const Saved& game);
  void signIn();
  static int stopIfEnding(void* cloud, long, long, long, long);
  Reply ask(const char* method, const std::string& address, const std::string& body, const std::vector<std::string>& headers);

  const std::filesystem::path folder;
  const Service service;
  std::string database, key, token;

  mutable std::mutex lock;  // guards the rest, which both threads use
  std::condition_variable change;
  State now = resting;
  Saved common;      // what this device and the database last had in common
  Saved mine;        // the newest to be copied
  Saved sent, news;  // the database now holds `news`, made of `sent` and what others did
  bool waiting = false;
  std::atomic<bool> ending = false;
  std::thread thread;
};

}  // namespace host
