// What the player hears: SDL writes it to a file.
#include "stage/sdl_speakers.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include "folder.h"

TEST(SdlSpeakers, PlayAnEffectOnce) {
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
  for (int tries = 0; tries < 1000 && heard.size() < begins + second; ++tries) {
    SDL_Delay(10);
    std::ifstream in(file, std::ios::binary);
    heard.assign(std::istreambuf_iterator<char>(in), {});
    begins = std::min(heard.find_first_not_of('\0'), heard.size());
  }
  ASSERT_LT(begins, heard.size());
  EXPECT_LT(heard.find_last_not_of('\0') - begins, second / 2);
}
