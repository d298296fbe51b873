/*
 * Answers questions about the order of levels from one list, fetched on first use; it must be
 * ascending for the searches and must not be empty.
 */
#include "host/progress.h"

#include <algorithm>

#include "levels/levels.h"

namespace host {

static const std::vector<int>& all() {
  static const std::vector<int> numbers = levels::numbers();
  return numbers;
}

int lastLevel() { return all().back(); }
int levelAfter(int level) { return level < lastLevel() ? *std::upper_bound(all().begin(), all().end(), level) : 0; }
// Levels 1 to 5 give wing 1, level 6 gives wing 2.
int wingOf(int level) { return (level - 1) / levelsInAWing + 1; }
bool exists(int level) { return std::binary_search(all().begin(), all().end(), level); }

bool isOpen(const Player& player, int level) {
  if (!exists(level)) return false;
  const bool begun = player.results.count(level) || player.Game.count(level);
  // The first level is settled before prev() is reached, so there is always one before it.
  return begun || level == all().front() || player.results.count(*std::prev(std::find(all().begin(), all().end(), level)));
}

int nextLevel(const Player& player) {
  for (int level : all())
    if (!player.results.count(level)) return level;
  return 0;
}

}  // namespace host
