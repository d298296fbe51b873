#pragma once
#include <string>

namespace host {

// Ways out of the game: walkthrough videos, listed in `data/puzzlelink.xml`, and the pages of the game's portal.
// Neither leads anywhere until whoever publishes the game writes their addresses into `data/links.json`.
class Links {
 public:
  explicit Links(std::string folder = "data");

  // Both answer "" where nothing is set: the game then shows its own walkthrough.
  static constexpr int puzzles = 50;                // the video of a puzzle stands so far behind that of its level
  std::string video(int id) const;                  // none: empty
  std::string page(const std::string& path) const;  // of the portal

  static bool open(const std::string& address);  // in the player's browser; only web addresses

 private:
  std::string folder, videos, portal;
};

}  // namespace host
