#pragma once
#include <array>
#include <map>
#include <string>
#include <string_view>

namespace stage {

struct Language {
  const char* name;                  // as the game calls it; `text/` has a catalogue of this name
  const char* ownName;               // as whoever speaks it does
  const char* code;                  // as devices tell it, and for line breaks and letter shapes
  const char* fonts = "Noto Sans";
  double hangs = 0;                  // how far above the middle of a line its letters hang, for their size
};

// In the order of the game's language numbers, which start at 1.
inline constexpr std::array<Language, 22> languages = {{
    {"English", "English", "en"},
    {"Arabic", "العربية", "ar", "Noto Sans, Noto Sans Arabic"},
    {"French", "Français", "fr"},
    {"German", "Deutsch", "de"},
    {"Greek", "Ελληνικά", "el"},
    {"Italian", "Italiano", "it"},
    {"Polish", "Polski", "pl"},
    {"Portuguese", "Português", "pt"},
    {"Russian", "Русский", "ru"},
    {"Turkish", "Türkçe", "tr"},
    {"ChineseSimplified", "简体中文", "zh-cn", "Noto Sans, Noto Sans CJK SC"},
    {"ChineseTraditional", "繁體中文", "zh-tw", "Noto Sans, Noto Sans CJK TC"},
    {"Danish", "Dansk", "da"},
    {"Japanese", "日本語", "ja", "Noto Sans, Noto Sans CJK JP"},
    {"Korean", "한국어", "ko", "Noto Sans, Noto Sans CJK KR"},
    {"Malay", "Bahasa\u00a0Melayu", "ms"},
    {"Spanish", "Español", "es"},
    {"Swedish", "Svenska", "sv"},
    {"Vietnamese", "Tiếng Việt", "vi"},
    {"Dutch", "Nederlands", "nl"},
    {"Czech", "Čeština", "cs"},
    {"Hindi", "हिन्दी", "hi", "Noto Sans, Noto Sans Devanagari", .1},
}};

int languageNumber(std::string_view name);  // 0: unknown
const Language& languageCalled(std::string_view name);  // English if unknown
std::string systemLanguage();               // the one that this device speaks, or English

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
