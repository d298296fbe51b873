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
    if (channel == musicChannel) Mix_VolumeMusic(loudness(volume));
    else if (auto found = playing.find(channel); found != playing.end()) Mix_Volume(found->second, loudness(volume));
  });
}

void SdlSpeakers::stop(int channel) {
  Speakers::stop(channel);
  ask([=, this] { end(channel); });
}

void SdlSpeakers::stopAll() {
  Speakers::stopAll();
  ask([this] {
    end(musicChannel);
    Mix_HaltChannel(-1);
    playing.clear();
  });
}

void SdlSpeakers::pause(bool silent) {
  ask([silent] {
    if (silent) Mix_Pause(-1), Mix_PauseMusic();
    else Mix_Resume(-1), Mix_ResumeMusic();
  });
}

// ---------------------------------------------------------------- on the speakers' thread

void SdlSpeakers::work() {
  const bool heard = openDevice();
  // Short sounds are read ahead, whenever there is nothing else to do.
  std::deque<std::string> ahead;
  std::error_code missing;
  for (const auto& file : std::filesystem::directory_iterator(folder, missing))
    if (file.path().extension() == ".wav") ahead.push_back(file.path().stem());
  std::unique_lock hold(lock);
  while (!ends) {
    if (asked.empty() && (ahead.empty() || !heard)) wake.wait(hold, [this] { return !asked.empty(); });
    std::function<void()> job;
    if (!asked.empty()) {
      job = std::move(asked.front());
      asked.pop_front();
    } else {
      job = [this, next = ahead.front()] { chunk(next); };
      ahead.pop_front();
    }
    hold.unlock();
    if (job && heard) job();
    hold.lock();
  }
  hold.unlock();
  if (!heard) return;
  Mix_HaltChannel(-1);
  Mix_HaltMusic();
  for (auto& [sound, c] : chunks) Mix_FreeChunk(c);
  if (music) Mix_FreeMusic(music);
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

Mix_Chunk* SdlSpeakers::chunk(const std::string& sound) {
  if (auto known = chunks.find(sound); known != chunks.end()) return known->second;
  std::string file = folder + "/" + sound + ".wav";
  if (!std::filesystem::exists(file)) file = folder + "/" + sound + ".ogg";
  Mix_Chunk* read = Mix_LoadWAV(file.c_str());
  if (!read) report(file, Mix_GetError());
  return chunks[sound] = read;
}

// A long endless piece is read while it plays; whatever else sounds is in memory.
void SdlSpeakers::start(int channel, const std::string& sound, bool endless, double volume) {
  const std::string longPiece = folder + "/" + sound + ".ogg";
  if (endless && !musicChannel && std::filesystem::exists(longPiece)) {
    music = Mix_LoadMUS(longPiece.c_str());
    if (!music) return report(longPiece, Mix_GetError());
    musicChannel = channel;
    Mix_VolumeMusic(loudness(volume));
    Mix_PlayMusic(music, -1);
    return;
  }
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
  if (channel && channel == musicChannel) {
    Mix_HaltMusic();
    Mix_FreeMusic(music);
    music = nullptr, musicChannel = 0;
  } else if (auto found = playing.find(channel); found != playing.end()) {
    if (Mix_Playing(found->second)) Mix_HaltChannel(found->second);
    playing.erase(found);
  }
}

}  // namespace stage
