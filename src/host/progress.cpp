#include "host/progress.h"

namespace host {

int wingOf(int level) { return (level - 1) / (lastLevel / wings) + 1; }

bool isOpen(const Player& player, int level) {
  return level >= 1 && level <= lastLevel && (level == 1 || player.results.count(level - 1) || player.results.count(level));
}

int nextLevel(const Player& player) {
  for (int level = 1; level <= lastLevel; ++level)
    if (!player.results.count(level)) return level;
  return 0;
}

}  // namespace host
