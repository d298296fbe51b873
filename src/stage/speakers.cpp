/*
 * Keeps account of what would be heard, without making a sound: play checks that a file exists,
 * notes the name in `played` and hands out a channel number, by which the volume is changed or the
 * sound stopped.
 */
#include "stage/speakers.h"

#include <algorithm>
#include <filesystem>

#include "stage/report.h"

namespace stage {

bool Speakers::has(const std::string& sound) {
  return std::filesystem::exists(folder + "/" + sound + ".wav") || std::filesystem::exists(folder + "/" + sound + ".ogg");
}

int Speakers::play(const std::string& sound, bool endless, double volume) {
  if (!has(sound)) {
    if (!folder.empty()) report(folder + "/" + sound + ".wav", "sound is missing");
    return 0;
  }
  played.push_back(sound);
  // Nothing here tells when a sound ends, so one that isn't endless is forgotten when the next one
  // starts.
  std::erase_if(channels, [](auto& c) { return !c.second.endless; });
  channels[++lastChannel] = {sound, endless, volume};
  return lastChannel;
}

void Speakers::setVolume(int channel, double volume) {
  if (auto found = channels.find(channel); found != channels.end()) found->second.volume = volume;
}

void Speakers::stop(int channel) { channels.erase(channel); }
void Speakers::stopAll() { channels.clear(); }

double Speakers::volumeOf(int channel) const {
  auto found = channels.find(channel);
  return found == channels.end() ? 0 : found->second.volume;
}

bool Speakers::plays(const std::string& sound) const {
  return std::any_of(channels.begin(), channels.end(), [&](auto& c) { return c.second.sound == sound; });
}

}  // namespace stage
