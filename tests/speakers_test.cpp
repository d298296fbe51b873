// What the player hears: SDL writes it to a file.
#include "stage/sdl_speakers.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <gtest/gtest.h>

#include <algorithm>

#include "folder.h"

// SDL's disk driver writes the sound to a file instead of playing it, so the test can read silence
// as zero bytes. The variables must be set before the speakers are made, since SDL reads them when
// it opens the device.
TEST(SdlSpeakers, PlayAnEffectOnceAndAHumUntilItIsStopped) {
  constexpr size_t second = 44100 * 4;  // bytes
  Folder folder;
  const std::string file = folder.path / "heard";
  setenv("SDL_AUDIODRIVER", "disk", 1);
  setenv("SDL_DISKAUDIOFILE", file.c_str(), 1);
  setenv("SDL_DISKAUDIODELAY", "1", 1);  // ten times as fast as real speakers
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  SDL_InitSubSystem(SDL_INIT_VIDEO);
  stage::Speakers& speakers = *new stage::SdlSpeakers("sounds");
  speakers.play("click_1", false, 1);
  std::string heard;
  size_t begins = 0;
  // Waits until a whole second follows the first sound, but gives up after 1000 rounds of 10 ms.
  for (int tries = 0; tries < 1000 && heard.size() < begins + second; ++tries) {
    SDL_Delay(10);
    std::ifstream in(file, std::ios::binary);
    heard.assign(std::istreambuf_iterator<char>(in), {});
    // In pure silence the search gives npos, which min turns into the size, and the assertion
    // below then fails.
    begins = std::min(heard.find_first_not_of('\0'), heard.size());
  }
  ASSERT_LT(begins, heard.size());
  // From the first sound to the last it is less than half a second, though a full second was
  // heard: the effect did not repeat.
  EXPECT_LT(heard.find_last_not_of('\0') - begins, second / 2);

  const auto soundsLater = [&file] {
    // Lets five more seconds be written and looks only at the last of them, so what was already
    // under way at the call is not counted.
    const size_t later = std::filesystem::file_size(file) + 5 * second;
    for (int tries = 0; tries < 1000 && std::filesystem::file_size(file) < later; ++tries) SDL_Delay(10);
    std::ifstream in(file, std::ios::binary);
    in.seekg(std::streamoff(later - second));
    return std::any_of(std::istreambuf_iterator<char>(in), {}, [](char c) { return c != 0; });
  };
  const int hum = speakers.play("Screw_1", true, 1);
  EXPECT_TRUE(soundsLater());
  speakers.stop(hum);
  EXPECT_FALSE(soundsLater());
}

TEST(Sounds, AreLoudEnough) {
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  ASSERT_EQ(Mix_OpenAudio(44100, AUDIO_S16SYS, 2, 512), 0);
  for (const auto& file : std::filesystem::directory_iterator("sounds")) {
    if (file.path().extension() != ".wav" && file.path().extension() != ".ogg") continue;
    Mix_Chunk* sound = Mix_LoadWAV(file.path().c_str());
    ASSERT_TRUE(sound) << file;
    const auto* samples = reinterpret_cast<const int16_t*>(sound->abuf);
    // The length is in bytes and a sample has two, hence the half. The loudest sample must exceed
    // 3000 of the 32767 that 16 bits allow.
    EXPECT_GT(*std::max_element(samples, samples + sound->alen / 2), 3000) << file;
    Mix_FreeChunk(sound);
  }
}
