#pragma once
#include <condition_variable>
#include <deque>
#include <functional>
#include <future>
#include <mutex>

#include "stage/speakers.h"

struct Mix_Chunk;

namespace stage {

// The real speakers. All work is done on a thread of their own: the game never waits for a file or a
// sound card, and plays on in silence where there is none. They last until the program ends, for to close them could
// take as long as a sound server hangs.
class SdlSpeakers : public Speakers {
 public:
  explicit SdlSpeakers(std::string folder);

  int play(const std::string& sound, bool endless, double volume) override;
  void setVolume(int channel, double volume) override;
  void stop(int channel) override;
  void stopAll() override;
  void pause(bool) override;

 private:
  ~SdlSpeakers() override = default;
  void ask(std::function<void()>);
  void work();
  // --- on the speakers' thread
  struct Playing : Channel {
    int at;  // the mixer's channel
  };
  void openDevice();
  void start(int channel, const Channel&);
  Mix_Chunk* chunk(const std::string& sound);
  void end(int channel);

  std::map<std::string, Mix_Chunk*> chunks;  // null: can't be read, or not yet
  std::future<void> unpacking;  // the music
  std::map<int, Playing> playing;
  bool paused = false;

  std::mutex lock;
  std::condition_variable wake;
  std::deque<std::function<void()>> asked;
};

}  // namespace stage
