#pragma once
#include "stage/sprites.h"
#include "stage/prints.h"

namespace stage {

// Words in their box: wrapped, shrunk as far as they stay readable, centred in height. False if they need
// more room than that.
bool fits(const std::string& words, const std::string& language, const Lettering&);

Motif motifOf(const std::string& words, const std::string& language, const Lettering&);

// Counters and clocks change all the time, but only in a digit or two: a text of digits becomes one text
// for each, so that all of them are drawn once and for good. Others are left as they are.
void addDigits(std::vector<Sprite>&, Sprite);
bool isDigit(const Sprite&);  // one of these
inline constexpr std::string_view digits = "0123456789:";

}  // namespace stage
