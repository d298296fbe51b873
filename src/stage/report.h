#pragma once
#include <string>

namespace stage {

// A drawing, catalogue or sound with a mistake: says once where and what, and the game goes on.
void report(const std::string& where, const std::string& what);
int reports();  // how many so far

}  // namespace stage
