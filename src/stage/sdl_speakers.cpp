#include "stage/sdl_speakers.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <filesystem>

#include "stage/report.h"

namespace stage {

static constexpr int channelCount = 32;
static constexpr int buffer = 512;  // samples: an answer within 12 ms

SdlSpeakers::SdlSpeakers(std::string folder) : Speakers(std::move(folder)), thread([this] { work(); }) {}

SdlSpeakers::~SdlSpeakers() {
  ends = true;
  ask({});
  thread.join();
}

void SdlSpeakers::ask(std::function<void()> job) {
  std::lock_guard hold(lock);
  asked.push_back(std::move(job));
  wake.notify_one();
}

// ---------------------------------------------------------------- asked by the game

int SdlSpeakers::play(const std::string& sound, bool endless, double volume) {
  const int channel = Speakers::play(sound, endless, volume);
  played.clear();
  if (channel) ask([=, this] { start(channel, sound, endless, volume); });
  return channel;
}

static int loudness(double volume) { return int(std::lround(std::clamp(volume, 0.0, 1.0) * MIX_MAX_VOLUME)); }

void SdlSpeakers::setVolume(int channel, double volume) {
  Speakers::setVolume(channel, volume);
  ask([=, this] {
    if (auto found = playing.find(channel); found != playing.end()) Mix_Volume(found->second, loudness(volume));
  });
}

void SdlSpeakers::stop(int channel) {
  Speakers::stop(channel);
  ask([=, this] { end(channel); });
}

void SdlSpeakers::stopAll() {
  Speakers::stopAll();
  constexpr int fade = 300;  // ms
  ask([this] {
    Mix_FadeOutChannel(-1, fade);
    playing.clear();
  });
}

void SdlSpeakers::pause(bool silent) {
  ask([silent] {
    if (silent) Mix_Pause(-1);
    else Mix_Resume(-1);
  });
}

// ---------------------------------------------------------------- on the speakers' thread

void SdlSpeakers::work() {
  const bool heard = openDevice();
  std::unique_lock hold(lock);
  while (!ends) {
    wake.wait(hold, [this] { return !asked.empty(); });
    const std::function<void()> job = std::move(asked.front());
    asked.pop_front();
    hold.unlock();
    if (job && heard) job();
    hold.lock();
  }
  hold.unlock();
  if (!heard) return;
  Mix_HaltChannel(-1);
  for (auto& [sound, c] : chunks) Mix_FreeChunk(c);
  Mix_CloseAudio();
}

// A Linux without a sound card complains at length on the terminal.
static void hearNothing(const char*, int, const char*, int, const char*, ...) {}
static void quieten() {
  void* alsa = SDL_LoadObject("libasound.so.2");
  void* listen = alsa ? SDL_LoadFunction(alsa, "snd_lib_error_set_handler") : nullptr;
  if (listen) reinterpret_cast<int (*)(decltype(&hearNothing))>(listen)(hearNothing);
}

bool SdlSpeakers::openDevice() {
  // The window comes first: SDL starts one thing at a time, and a sound card may take long.
  for (int tries = 0; tries < 200 && !ends && !SDL_WasInit(SDL_INIT_VIDEO); ++tries) std::this_thread::sleep_for(std::chrono::milliseconds(5));
  quieten();
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) || Mix_OpenAudio(44100, AUDIO_S16SYS, 2, buffer)) return false;
  Mix_AllocateChannels(channelCount);
  return true;
}

// Also the music is unpacked once: to do so while it plays takes more than all the rest of a game that waits.
Mix_Chunk* SdlSpeakers::chunk(const std::string& sound) {
  if (auto known = chunks.find(sound); known != chunks.end()) return known->second;
  std::string file = folder + "/" + sound + ".wav";
  if (!std::filesystem::exists(file)) file = folder + "/" + sound + ".ogg";
  Mix_Chunk* read = Mix_LoadWAV(file.c_str());
  if (!read) report(file, Mix_GetError());
  return chunks[sound] = read;
}

void SdlSpeakers::start(int channel, const std::string& sound, bool endless, double volume) {
  Mix_Chunk* c = chunk(sound);
  if (!c) return;
  std::erase_if(playing, [](auto& p) { return !Mix_Playing(p.second); });
  const int free = Mix_GroupAvailable(-1);
  if (free < 0) return;
  Mix_Volume(free, loudness(volume));
  Mix_PlayChannel(free, c, endless ? -1 : 0);
  playing[channel] = free;
}

void SdlSpeakers::end(int channel) {
  if (auto found = playing.find(channel); found != playing.end()) {
    if (Mix_Playing(found->second)) Mix_HaltChannel(found->second);
    playing.erase(found);
  }
}

}  // namespace stage
