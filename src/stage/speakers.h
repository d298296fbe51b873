#pragma once
#include <map>
#include <string>
#include <vector>

namespace stage {

// Plays the game's sounds by name, each on a channel of its own. This one is silent and remembers:
// it serves play without a window.
class Speakers {
 public:
  virtual ~Speakers() = default;
  virtual bool has(const std::string& sound);
  // Answers the channel, 0 if there is no such sound.
  virtual int play(const std::string& sound, bool endless, double volume);
  virtual void setVolume(int channel, double volume);
  virtual void stop(int channel);
  virtual void stopAll();
  virtual void pause(bool) {}

  double volumeOf(int channel) const;
  bool plays(const std::string& sound) const;
  std::vector<std::string> played;  // since somebody last emptied it

  explicit Speakers(std::string folder) : folder(std::move(folder)) {}

 protected:
  struct Channel {
    std::string sound;
    bool endless;
    double volume;
  };
  std::string folder;
  std::map<int, Channel> channels;
  int lastChannel = 0;
};

}  // namespace stage
