#pragma once
#include <string>

namespace host {

// Ways out of the game: walkthrough videos, listed in `data/puzzlelink.xml`, and the pages of the game's portal.
// Neither leads anywhere until whoever publishes the game writes their addresses into `data/links.json`.
class Links {
 public:
  explicit Links(std::string folder = "data");

  // Both answer "" where nothing is set: the game then shows its own walkthrough.
  enum Part { whole, puzzle };
  std::string video(int level, Part part = whole) const;
  std::string page(const std::string& path) const;  // of the portal

  static bool open(const std::string& address);  // in the player's browser; only web addresses

 private:
  std::string folder, videos, portal;
};

}  // namespace host
