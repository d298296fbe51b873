#pragma once
#include <filesystem>

namespace stage {

// A program may be started anywhere. It finds `art`, `text` and all else in the folder that it was built in, or else
// where it was started; if they are in neither, it says so and ends. Answers where it was started: there lie the files
// that it was told to read or write.
std::filesystem::path enterTheGamesFolder();

// Where the system keeps what can be made again: ~/.cache/turnkey, or where XDG_CACHE_HOME says.
std::filesystem::path cacheFolder();

}  // namespace stage
