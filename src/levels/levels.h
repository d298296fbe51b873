#pragma once
#include <memory>
#include <vector>

#include "framework/level.h"

namespace levels {

// Null if this level is not in the game yet.
std::unique_ptr<framework::Level> load(int number, stage::Stage&);
std::vector<int> numbers();
int named(const std::string& word);  // its number; 0 if the word names no level

}  // namespace levels
