// The game:  turnkey [LEVEL] [--language Arabic] [--window 1280x720]
#include <SDL.h>

#include <cstdio>

#include "host/shell.h"
#include "levels/levels.h"
#include "stage/home.h"
#include "stage/sdl_speakers.h"
#include "stage/window.h"

namespace {

const char* const usage = "usage: turnkey [LEVEL] [--language Arabic] [--window 1280x720] [--fullscreen]\n";

struct Options {
  int level = 0;  // 0: starts with the title
  std::string language;
  stage::Window::Options window{.icon = "host/icon"};
  std::string mistake;

  Options(int count, char** words) {
    for (int i = 1; i < count; ++i) {
      // After the last word `next` stays empty: words[count] is a null pointer, and no string can
      // be made from that.
      const std::string word = words[i], next = i + 1 < count ? words[i + 1] : "";
      // An option with a value steps over it with ++i, or the value would be read as a level. Of
      // two levels the later one counts.
      if (word == "--fullscreen") window.fullScreen = true;
      else if (word == "--language") language = next, ++i, check(stage::languageNumber(next), "no language `" + next + "`");
      else if (word == "--window") ++i, check(window.setSize(next), "`" + next + "` is no size like 1280x720");
      else if (word.starts_with("-")) check(false, "no option `" + word + "`");
      else level = levels::named(word), check(level, "no level `" + word + "` in this game");
    }
  }
  // Keeps the first mistake only. Reading goes on, and main() reports it before run() is reached.
  void check(bool right, const std::string& what) {
    if (!right && mistake.empty()) mistake = what;
  }
};

void run(const Options& options) {
  // SDL may give null here, and then the path is just the relative "pictures". The string is ours
  // to free.
  char* const home = SDL_GetBasePath();
  stage::prints().keepIn(std::string(home ? home : "") + "pictures", stage::cacheFolder() / "pictures");
  SDL_free(home);

  stage::Speakers& speakers = *new stage::SdlSpeakers("sounds");
  stage::Drawings drawings("art");
  stage::Catalogue catalogue("text");
  stage::Stage stage(speakers, drawings, catalogue);
  stage::Window window(options.window);
  host::Shell shell(stage);
  // Refers to the local window, which is declared before the shell and therefore outlives it.
  shell.close = [&] { window.close(); };
  // Comes before the first screen, whether that is a level or the title.
  if (!options.language.empty()) shell.speak(options.language);
  if (options.level) shell.enter(options.level);
  else shell.start();
  window.run(stage, {.focusLost = [&] { shell.pause(); }, .focusGained = [&] { shell.resume(); }, .back = [&] { shell.back(); }});
  shell.finish();
}

}  // namespace

int main(int count, char** words) {
  // Works only as the sole word; otherwise Options reads it and knows no such option.
  if (count == 2 && std::string(words[1]) == "--help") return std::printf("%s", usage), 0;
  const Options options(count, words);
  if (!options.mistake.empty()) return std::fprintf(stderr, "turnkey: %s\n", options.mistake.c_str()), 2;
  stage::enterTheGamesFolder();
  // Trouble while starting or playing ends with 1, a wrong call above with 2.
  try {
    run(options);
  } catch (const std::runtime_error& trouble) {
    std::fprintf(stderr, "turnkey: the game can't start: %s\n", trouble.what());
    return 1;
  }
}
