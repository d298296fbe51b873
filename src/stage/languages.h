#pragma once
#include <array>
#include <map>
#include <string>
#include <string_view>

namespace stage {

// In the order of the game's language numbers, which start at 1.
inline constexpr std::array<const char*, 22> languages = {
    "English", "Arabic", "French", "German", "Greek", "Italian", "Polish", "Portuguese", "Russian", "Turkish",
    "ChineseSimplified", "ChineseTraditional", "Danish", "Japanese", "Korean", "Malay", "Spanish", "Swedish",
    "Vietnamese", "Dutch", "Czech", "Hindi"};

int languageNumber(std::string_view name);  // 0: unknown

// Every sentence of the game: one catalogue per language, `key = text` a line, `\n` for a new line.
class Catalogue {
 public:
  explicit Catalogue(std::string folder) : folder(std::move(folder)) {}
  // English where a language lacks the entry; the key itself where English does too.
  const std::string& text(std::string_view language, const std::string& key);
  bool has(std::string_view language, const std::string& key);
  const std::map<std::string, std::string>& all(std::string_view language);

 private:
  std::string folder;
  std::map<std::string, std::map<std::string, std::string>, std::less<>> read;
};

}  // namespace stage
