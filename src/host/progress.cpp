#include "host/progress.h"

#include "levels/levels.h"

namespace host {

int lastLevel() {
  static const int last = levels::numbers().back();
  return last;
}

int wingOf(int level) { return (level - 1) / levelsInAWing + 1; }

bool isOpen(const Player& player, int level) {
  const bool begun = player.results.count(level) || player.Game.count(level);
  return level >= 1 && level <= lastLevel() && (level == 1 || player.results.count(level - 1) || begun);
}

int nextLevel(const Player& player) {
  for (int level = 1; level <= lastLevel(); ++level)
    if (!player.results.count(level)) return level;
  return 0;
}

}  // namespace host
