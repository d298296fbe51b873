#pragma once
#include <charconv>
#include <cstdio>
#include <optional>
#include <string>
#include <string_view>

namespace stage {

// Numbers in files and drawings have a point, whoever plays. printf, strtod and their like go by the language that the
// process speaks just then, and to open a window the system switches it to the player's for a moment.
inline std::string digitsOf(double number) {
  char digits[32];
  return {digits, std::to_chars(digits, digits + sizeof digits, number).ptr};
}

// Nothing if the text is anything but a number.
inline std::optional<double> numberIn(std::string_view text) {
  double number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size()) return {};
  return number;
}

// 03:25
inline std::string clockText(int seconds) {
  char text[32];
  std::snprintf(text, sizeof text, "%02d:%02d", seconds / 60, seconds % 60);
  return text;
}

}  // namespace stage
