#include "levels/levels.h"

#include <map>

#include "stage/report.h"

namespace levels {

using Made = std::unique_ptr<framework::Level>;

// `levels.inc` has a line LEVEL(15) for each folder gamecontainer15 beside this file. It is written when the game is built.
#define LEVEL(number) Made make##number(stage::Stage&);
#include "levels.inc"
#undef LEVEL

static const std::map<int, Made (*)(stage::Stage&)> all = {
#define LEVEL(number) {number, make##number},
#include "levels.inc"
#undef LEVEL
};

std::unique_ptr<framework::Level> load(int number, stage::Stage& stage) {
  auto found = all.find(number);
  if (found == all.end()) return nullptr;
  auto level = found->second(stage);
  if (level->sheet.number != number)
    stage::report("level " + std::to_string(number), "its sheet says level " + std::to_string(level->sheet.number));
  return level;
}

std::vector<int> numbers() {
  std::vector<int> list;
  for (auto& [number, level] : all) list.push_back(number);
  return list;
}

int named(const std::string& word) {
  for (auto& [number, level] : all)
    if (std::to_string(number) == word) return number;
  return 0;
}

}  // namespace levels
