#include "host/saved.h"

#include <algorithm>
#include <optional>

#include "stage/languages.h"

namespace host {

using json = nlohmann::json;

// Everything that is saved, by its name. Each level's game stands beside it as "Game15".
template <class Part>
static void eachPart(Part part) {
  part("Language", &Player::Language);
  part("bgsoundon", &Player::bgsoundon);
  part("effctsound", &Player::effctsound);
  part("TotalHintCount", &Player::TotalHintCount);
  part("SarrShownHint", &Player::SarrShownHint);
  part("ZSarrShownHint", &Player::ZSarrShownHint);
  part("SSKarrShownHint", &Player::SSKarrShownHint);
  part("SPVarrShownHint", &Player::SPVarrShownHint);
  part("ULskip_var1", &Player::ULskip_var1);
  part("ULwalk_var2", &Player::ULwalk_var2);
  part("Arr_isRewardGet", &Player::Arr_isRewardGet);
  part("sharedobj3", &Player::sharedobj3);
  part("sceneHints", &Player::sceneHints);
  part("results", &Player::results);
  part("gadgetsLeft", &Player::gadgetsLeft);
  part("cloudCopy", &Player::cloudCopy);
}

static const std::string game = "Game";
static bool isGame(const std::string& name) { return name.starts_with(game); }

static void to_json(json& j, const Result& result) { j = {result.score, result.seconds}; }
static void from_json(const json& j, Result& result) { result = {j.at(0).get<int>(), j.at(1).get<int>()}; }

// ---------------------------------------------------------------- writing and reading

static std::string written(const json& value) { return value.dump(-1, ' ', false, json::error_handler_t::replace); }

static bool sensible(const json& value) {
  constexpr double most = 1e9;
  if (value.is_number()) return std::abs(value.get<double>()) <= most;
  return !value.is_structured() || std::all_of(value.begin(), value.end(), sensible);
}

template <class T>
static std::optional<T> read(const std::string& text) {
  try {
    const json value = json::parse(text);
    if (sensible(value)) return value.get<T>();
  } catch (const json::exception&) {
  }
  return {};
}

static std::optional<json> readGame(const std::string& text) {
  auto found = read<json>(text);
  return found && found->is_object() ? found : std::nullopt;
}

Saved saved(const Player& player) {
  Saved all;
  for (const auto& [level, record] : player.Game)
    if (record) all[game + std::to_string(level)] = written(*record);
  eachPart([&](const char* name, auto member) { all[name] = written(player.*member); });
  return all;
}

void load(Player& player, const Saved& all) {
  for (const auto& [name, text] : all)
    if (const int level = isGame(name) ? std::atoi(name.c_str() + game.size()) : 0)
      if (auto found = readGame(text)) player.Game[level] = std::make_shared<json>(*found);
  eachPart([&]<class T>(const char* name, T Player::*member) {
    if (const auto text = all.find(name); text != all.end())
      if (auto found = read<T>(text->second)) player.*member = *found;
  });
  if (!stage::languageNumber(player.Language)) player.Language = Player().Language;
  if (!player.sharedobj3.is_object()) player.sharedobj3 = json::object();
  player.TotalHintCount = std::max(player.TotalHintCount, 0.0);
  for (auto& [gadget, left] : player.gadgetsLeft) left = std::max(left, 0);
  // A level notes a thing each time it is touched; once is enough.
  auto& found = player.SarrShownHint;
  std::sort(found.begin(), found.end());
  found.erase(std::unique(found.begin(), found.end()), found.end());
}

// ---------------------------------------------------------------- the better of two

// Switches and the language: as on this device.
template <class T>
static T better(const T& mine, const T&) {
  return mine;
}

static double better(double mine, double theirs) { return std::max(mine, theirs); }
static int better(int mine, int theirs) { return std::max(mine, theirs); }
static Result better(const Result& mine, const Result& theirs) { return theirs.beats(mine) ? theirs : mine; }

template <class T>
static std::vector<T> better(std::vector<T> mine, const std::vector<T>& theirs) {
  for (const T& one : theirs)
    if (std::find(mine.begin(), mine.end(), one) == mine.end()) mine.push_back(one);
  return mine;
}

template <class T>
static std::map<int, T> better(std::map<int, T> mine, const std::map<int, T>& theirs) {
  for (const auto& [key, value] : theirs)
    if (auto [at, isNew] = mine.emplace(key, value); !isNew) at->second = better(at->second, value);
  return mine;
}

static json better(json mine, const json& theirs) {
  if (mine.is_object() && theirs.is_object()) mine.insert(theirs.begin(), theirs.end());
  return mine;
}

// How far a level has come: each of its things starts at 0 and is raised in a few steps. The clocks among them
// count for no more than that.
static double steps(const json& game) {
  double sum = 0;
  for (const auto& [key, value] : game.items())
    if ((key.starts_with("puzzle") || key.starts_with("game")) && value.is_number())
      sum += std::clamp(value.get<double>(), 0.0, 3.0);
  return sum;
}

static std::string betterText(const std::string& name, const std::string& mine, const std::string& theirs) {
  if (isGame(name))
    return steps(readGame(theirs).value_or(json::object())) > steps(readGame(mine).value_or(json::object())) ? theirs : mine;
  std::string text = mine;
  eachPart([&]<class T>(const char* part, T Player::*) {
    if (name != part) return;
    const auto a = read<T>(mine), b = read<T>(theirs);
    if (a && b) text = written(better(*a, *b));
    else if (b) text = theirs;
  });
  return text;
}

Saved merged(const Saved& before, const Saved& mine, const Saved& theirs) {
  Saved all = mine;
  for (const auto& [name, theirText] : theirs) {
    auto [at, onlyTheirs] = all.emplace(name, theirText);
    const auto was = before.find(name);
    if (onlyTheirs || (was != before.end() && was->second == theirText)) continue;
    at->second = was != before.end() && was->second == at->second ? theirText : betterText(name, at->second, theirText);
  }
  return all;
}

}  // namespace host
