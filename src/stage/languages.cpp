/*
 * Finds languages in the fixed table and reads their catalogues. all() parses a file when it is
 * first asked for and keeps the entries in `read`; has() and text() go through it, so they may
 * read a file too. A faulty line is reported with its number and skipped, and the rest of the file
 * still counts.
 */
#include "stage/languages.h"

#include <glib.h>

#include <fstream>

#include "stage/report.h"

namespace stage {

int languageNumber(std::string_view name) {
  for (size_t i = 0; i < languages.size(); ++i)
    if (name == languages[i].name) return int(i) + 1;
  return 0;
}

const Language& languageCalled(std::string_view name) {
  const int number = languageNumber(name);
  return languages[number ? size_t(number) - 1 : 0];
}

std::string systemLanguage() {
  // The names come with the most wanted first. Those with an encoding match nothing and are passed
  // over; "zh_TW" is met before the plain "zh", which would give the simplified script.
  for (auto name = g_get_language_names(); *name; ++name) {  // "de_AT.UTF-8", "de_AT", "de.UTF-8", "de", "C"
    std::string_view code = *name;
    if (code == "zh_TW" || code == "zh_HK" || code == "zh_MO") code = "zh-tw";
    if (code == "zh") code = "zh-cn";
    for (const Language& language : languages)
      if (code == language.code) return language.name;
  }
  return languages.front().name;
}

static std::string trimmed(std::string_view s) {
  auto first = s.find_first_not_of(" \t\r"), last = s.find_last_not_of(" \t\r");
  return first == s.npos ? std::string() : std::string(s.substr(first, last - first + 1));
}

static std::string withNewLines(std::string text) {
  // Each round shortens the text by one character and leaves no new `\n` pair behind, so this
  // ends.
  for (size_t at; (at = text.find("\\n")) != text.npos;) text.replace(at, 2, "\n");
  return text;
}

const std::map<std::string, std::string>& Catalogue::all(std::string_view language) {
  if (auto found = read.find(language); found != read.end()) return found->second;
  // The entry is made before the file is opened: a missing file is reported once and is an empty
  // catalogue from then on. Nodes of a std::map stay where they are, so references handed out
  // earlier remain good.
  auto& entries = read[std::string(language)];
  const std::string file = folder + "/" + std::string(language) + ".txt";
  std::ifstream in(file);
  if (!in) report(file, "catalogue is missing");
  int number = 0;
  for (std::string line; std::getline(in, line);) {
    ++number;
    std::string whole = trimmed(line);
    if (whole.empty() || whole[0] == '#') continue;
    if (!g_utf8_validate(whole.data(), gssize(whole.size()), nullptr)) {
      report(file + ":" + std::to_string(number), "expected letters in UTF-8");
      continue;
    }
    auto equals = whole.find('=');
    // Only the first `=` divides: "a = b = c" is the key "a" with the text "b = c". A line without
    // any gets an empty key and is refused below.
    std::string key = equals == whole.npos ? "" : trimmed(whole.substr(0, equals));
    if (key.empty()) {
      report(file + ":" + std::to_string(number), "expected `key = text`");
      continue;
    }
    // emplace keeps what is there, so the first of two equal keys wins.
    if (!entries.emplace(key, withNewLines(trimmed(whole.substr(equals + 1)))).second)
      report(file + ":" + std::to_string(number), "`" + key + "` stands here a second time");
  }
  return entries;
}

bool Catalogue::has(std::string_view language, const std::string& key) { return all(language).count(key); }

const std::string& Catalogue::text(std::string_view language, const std::string& key) {
  for (std::string_view from : {language, std::string_view("English")}) {
    auto& entries = all(from);
    if (auto found = entries.find(key); found != entries.end()) return found->second;
    if (!entries.empty()) report(folder + "/" + std::string(from) + ".txt", "expected `" + key + " = text`");
  }
  // This is the caller's own string, not a copy: the answer lives no longer than the key that was
  // passed in.
  return key;
}

}  // namespace stage
