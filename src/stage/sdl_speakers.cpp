#include "stage/sdl_speakers.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <filesystem>
#include <thread>
#include <utility>

#include "stage/report.h"

namespace stage {

static constexpr int channelCount = 32, nowhere = channelCount;
static constexpr int buffer = 512;  // samples: an answer within 12 ms

SdlSpeakers::SdlSpeakers(std::string folder) : Speakers(std::move(folder)) { std::thread([this] { work(); }).detach(); }

void SdlSpeakers::ask(std::function<void()> job) {
  std::lock_guard hold(lock);
  asked.push_back(std::move(job));
  wake.notify_one();
}

// ---------------------------------------------------------------- asked by the game

int SdlSpeakers::play(const std::string& sound, bool endless, double volume) {
  const int channel = Speakers::play(sound, endless, volume);
  played.clear();
  if (channel) ask([=, this] { start(channel, {sound, endless, volume}); });
  return channel;
}

static int loudness(double volume) { return int(std::lround(std::clamp(volume, 0.0, 1.0) * MIX_MAX_VOLUME)); }

void SdlSpeakers::setVolume(int channel, double volume) {
  Speakers::setVolume(channel, volume);
  ask([=, this] {
    if (auto found = playing.find(channel); found != playing.end()) Mix_Volume(found->second.at, loudness(found->second.volume = volume));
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
  ask([=, this] {
    paused = silent;
    if (silent) Mix_Pause(-1);
    else Mix_Resume(-1);
  });
}

// ---------------------------------------------------------------- on the speakers' thread

void SdlSpeakers::work() {
  using Clock = std::chrono::steady_clock;
  constexpr auto aWhile = std::chrono::seconds(5);
  constexpr SDL_AudioDeviceID mixersDevice = 2;  // the first that SDL gives away
  for (auto look = Clock::now();;) {
    if (Clock::now() >= look) {
      if (SDL_GetAudioDeviceStatus(mixersDevice) == SDL_AUDIO_STOPPED) openDevice();
      look = Clock::now() + aWhile;
    }
    std::unique_lock hold(lock);
    if (!wake.wait_until(hold, look, [this] { return !asked.empty(); })) continue;
    const std::function<void()> job = std::move(asked.front());
    asked.pop_front();
    hold.unlock();
    job();
  }
}

// A Linux without a sound card complains at length on the terminal.
static void hearNothing(const char*, int, const char*, int, const char*, ...) {}
static void quieten() {
  void* alsa = SDL_LoadObject("libasound.so.2");
  void* listen = alsa ? SDL_LoadFunction(alsa, "snd_lib_error_set_handler") : nullptr;
  if (listen) reinterpret_cast<int (*)(decltype(&hearNothing))>(listen)(hearNothing);
}

// Also once more, after the sound server was started anew: what is endless begins again.
void SdlSpeakers::openDevice() {
  // The window comes first: SDL starts one thing at a time, and a sound card may take long.
  for (int tries = 0; tries < 200 && !SDL_WasInit(SDL_INIT_VIDEO); ++tries) std::this_thread::sleep_for(std::chrono::milliseconds(5));
  quieten();
  if (unpacking.valid()) unpacking.wait();  // it needs the device
  Mix_AllocateChannels(0);  // or else the mixer looks for them when it is closed
  Mix_CloseAudio();
  if (SDL_WasInit(SDL_INIT_AUDIO)) SDL_QuitSubSystem(SDL_INIT_AUDIO);
  if (Mix_OpenAudio(44100, AUDIO_S16SYS, 2, buffer)) return;
  Mix_AllocateChannels(channelCount);
  for (const auto& [channel, p] : std::exchange(playing, {}))
    if (p.endless) start(channel, p);
}

static Mix_Chunk* read(const std::string& file) {
  Mix_Chunk* const chunk = Mix_LoadWAV(file.c_str());
  if (!chunk) report(file, Mix_GetError());
  return chunk;
}

// Also the music is unpacked once: to do so while it plays takes more than all the rest of a game that waits. That may take
// seconds, in which the other sounds are heard.
Mix_Chunk* SdlSpeakers::chunk(const std::string& sound) {
  const auto [known, isNew] = chunks.try_emplace(sound);
  const std::string file = folder + "/" + sound;
  if (!isNew) return known->second;
  if (std::filesystem::exists(file + ".wav")) return known->second = read(file + ".wav");
  unpacking = std::async([=, this] {
    ask([=, this, music = read(file + ".ogg")] {
      chunks[sound] = music;
      for (const auto& [channel, waits] : std::map(playing))
        if (waits.sound == sound) start(channel, waits);
    });
  });
  if (unpacking.wait_for(std::chrono::seconds(0)) == std::future_status::deferred) unpacking.get();  // there was no thread for it
  return nullptr;
}

void SdlSpeakers::start(int channel, const Channel& sound) {
  std::erase_if(playing, [](auto& p) { return !p.second.endless && !Mix_Playing(p.second.at); });
  const int free = Mix_GroupAvailable(-1);
  Mix_Chunk* c = free < 0 ? nullptr : chunk(sound.sound);
  playing[channel] = {sound, c ? free : nowhere};
  if (!c) return;
  Mix_Volume(free, loudness(sound.volume));
  Mix_PlayChannel(free, c, sound.endless ? -1 : 0);
  if (paused && sound.endless) Mix_Pause(free);
}

void SdlSpeakers::end(int channel) {
  if (auto found = playing.find(channel); found != playing.end()) {
    Mix_HaltChannel(found->second.at);
    playing.erase(found);
  }
}

}  // namespace stage
