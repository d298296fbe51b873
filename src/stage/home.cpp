/*
 * Finds the folder that holds `text/English.txt`, first upwards from the program and then where it
 * was started, and makes it the working folder, so that relative paths lead to the game's files.
 */
#include "stage/home.h"

#include <SDL_filesystem.h>
#include <SDL_stdinc.h>
#include <glib.h>

#include <cstdio>
#include <cstdlib>

namespace stage {

namespace fs = std::filesystem;

fs::path enterTheGamesFolder() {
  std::error_code missing;
  const fs::path started = fs::current_path(missing);
  auto isHome = [&](const fs::path& folder) { return fs::exists(folder / "text/English.txt", missing); };
  char* const own = SDL_GetBasePath();
  // Without a base path this stays empty, and the climb ends before it begins; otherwise it ends
  // at the root.
  fs::path home = own ? own : "";
  SDL_free(own);
  while (home.has_relative_path() && !isHome(home)) home = home.parent_path();
  if (!isHome(home)) home = started;
  if (!isHome(home)) {
    std::fprintf(stderr, "The game's folder is missing: neither this program nor you are in it.\n");
    std::exit(1);
  }
  fs::current_path(home);
  const char* const players = g_getenv("HOME");
  if (players && !*players) g_unsetenv("HOME");  // or else the game's folder would count as the player's
  return started;
}

fs::path cacheFolder() { return fs::path(g_get_user_cache_dir()) / "turnkey"; }

}  // namespace stage
