#include "host/progress.h"

namespace host {

int wingOf(int level) { return (level - 1) / (lastLevel / wings) + 1; }

bool isWalledUp(int level) { return level == 8 || level == 9; }

bool isOpen(const Player& player, int level, IsThere isThere) {
  if (!isThere(level)) return false;
  int before = level - 1;
  while (before > 0 && !isThere(before)) --before;
  return before == 0 || player.results.count(before) || player.results.count(level);
}

int nextLevel(const Player& player, IsThere isThere) {
  for (int level = 1; level <= lastLevel; ++level)
    if (isThere(level) && !player.results.count(level)) return level;
  return 0;
}

}  // namespace host
