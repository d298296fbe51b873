#pragma once
#include <atomic>
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

#include "stage/speakers.h"

struct Mix_Chunk;

namespace stage {

// The real speakers. All work is done on a thread of their own: the game never waits for a file or a
// sound card, and plays on in silence where there is none.
class SdlSpeakers : public Speakers {
 public:
  explicit SdlSpeakers(std::string folder);
  ~SdlSpeakers() override;

  int play(const std::string& sound, bool endless, double volume) override;
  void setVolume(int channel, double volume) override;
  void stop(int channel) override;
  void stopAll() override;
  void pause(bool) override;

 private:
  void ask(std::function<void()>);
  void work();
  // --- on the speakers' thread
  bool openDevice();
  void start(int channel, const std::string& sound, bool endless, double volume);
  Mix_Chunk* chunk(const std::string& sound);
  void end(int channel);

  std::map<std::string, Mix_Chunk*> chunks;
  std::map<int, int> playing;  // our channel -> the mixer's

  std::mutex lock;
  std::condition_variable wake;
  std::deque<std::function<void()>> asked;
  std::atomic<bool> ends = false;
  std::thread thread;
};

}  // namespace stage
