#include "host/saved.h"

#include <algorithm>
#include <optional>
#include <set>

#include "stage/languages.h"

namespace host {

using json = nlohmann::json;

// What was won or bought only grows; the rest may also be spent or changed back.
enum Kind { changes, grows };

// Everything that is saved, by its name. Each level's game stands beside it as "Game15".
template <class Part>
static void eachPart(Part part) {
  part("Language", &Player::Language, changes);
  part("bgsoundon", &Player::bgsoundon, changes);
  part("effctsound", &Player::effctsound, changes);
  part("coinsEarned", &Player::earned, grows);
  part("coinsSpent", &Player::spent, grows);
  part("SarrShownHint", &Player::SarrShownHint, grows);
  part("ZSarrShownHint", &Player::ZSarrShownHint, grows);
  part("SSKarrShownHint", &Player::SSKarrShownHint, grows);
  part("SPVarrShownHint", &Player::SPVarrShownHint, grows);
  part("ULskip_var1", &Player::ULskip_var1, grows);
  part("ULwalk_var2", &Player::ULwalk_var2, grows);
  part("Arr_isRewardGet", &Player::Arr_isRewardGet, grows);
  part("sharedobj3", &Player::sharedobj3, changes);
  part("sceneHints", &Player::sceneHints, grows);
  part("results", &Player::results, grows);
  part("gadgetsLeft", &Player::gadgetsLeft, changes);
  part("cloudCopy", &Player::cloudCopy, changes);
}

static const std::string game = "Game";
static bool isGame(const std::string& name) { return name.starts_with(game); }

static void to_json(json& j, const Result& result) { j = {result.score, result.seconds}; }
static void from_json(const json& j, Result& result) { result = {j.at(0).get<int>(), j.at(1).get<int>()}; }

// ---------------------------------------------------------------- writing and reading

static std::string written(const json& value) { return value.dump(-1, ' ', false, json::error_handler_t::replace); }

// Saved games come from files and from the net. One of fifty levels stays far below these limits.
static std::optional<json> parsed(const std::string& text) {
  constexpr size_t longest = 1'000'000;
  constexpr int deepest = 20;
  if (text.size() > longest) return {};
  bool tooDeep = false;
  auto look = [&](int depth, json::parse_event_t, json&) {
    tooDeep |= depth > deepest;
    return !tooDeep;
  };
  json value = json::parse(text, look, false);
  if (tooDeep || value.is_discarded()) return {};
  return value;
}

static bool sensible(const json& value) {
  constexpr double most = 1e9;
  if (value.is_number()) return std::abs(value.get<double>()) <= most;
  return !value.is_structured() || std::all_of(value.begin(), value.end(), sensible);
}

// Nothing if it says more than this game can keep.
template <class T>
static std::optional<T> as(const json& value) {
  try {
    if (!sensible(value) || (std::is_same_v<T, json> && !value.is_object())) return {};
    if (T found = value.get<T>(); json(found) == value) return found;
  } catch (const json::exception&) {
  }
  return {};
}

template <class T>
static std::optional<T> read(const std::string& text) {
  const auto value = parsed(text);
  return value ? as<T>(*value) : std::nullopt;
}

// What a text is to this game. A strange one is in order, but a newer game wrote it in another way: it stays as it is,
// and what this game has to say stands beside it.
enum Form { unreadable, strange, known };
static const std::string beside = " of an older game";

static Form formOf(const std::string& name, const std::string& text) {
  const auto value = parsed(text);
  if (!value) return unreadable;
  bool isKnown = !isGame(name) || as<json>(*value);
  eachPart([&]<class T>(const char* part, T Player::*, Kind) {
    if (name == part) isKnown = as<T>(*value).has_value();
  });
  return isKnown ? known : strange;
}

template <class T>
static std::optional<T> find(const Saved& all, const std::string& name) {
  for (const std::string& place : {name, name + beside})
    if (const auto text = all.find(place); text != all.end())
      if (auto found = read<T>(text->second)) return found;
  return {};
}

// The purse is what remains of all that came and went. Account 0 holds what nobody earned: the purse of a game from before
// there were accounts, and what was missing where two devices had spent the same coins. Done again, here or on another
// device, it gives the same.
static void countCoins(Player& player, const std::optional<double>& olderPurse) {
  if (olderPurse) {
    const int more = int(*olderPurse) - startCoins;
    int& shared = player.earned.emplace(0, more).first->second;
    shared = std::max(shared, more);
  }
  player.TotalHintCount = startCoins;
  for (const auto& [account, coins] : player.earned) player.TotalHintCount += coins;
  for (const auto& [account, coins] : player.spent) player.TotalHintCount -= coins;
  if (player.TotalHintCount < 0) player.earned[0] -= int(std::exchange(player.TotalHintCount, 0));
}

Saved saved(const Player& player) {
  Saved all;
  for (const auto& [level, record] : player.Game)
    if (record) all[game + std::to_string(level)] = written(*record);
  eachPart([&](const char* name, auto member, Kind) { all[name] = written(player.*member); });
  return all;
}

void load(Player& player, const Saved& all) {
  for (const auto& [name, text] : all)
    if (const int level = isGame(name) ? std::atoi(name.c_str() + game.size()) : 0)
      if (auto found = find<json>(all, game + std::to_string(level))) player.Game[level] = std::make_shared<json>(*found);
  eachPart([&]<class T>(const char* name, T Player::*member, Kind) {
    if (auto found = find<T>(all, name)) player.*member = *found;
  });
  if (!stage::languageNumber(player.Language)) player.Language = Player().Language;
  countCoins(player, find<double>(all, "TotalHintCount"));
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

static int better(int mine, int theirs) { return std::max(mine, theirs); }
static Result better(const Result& mine, const Result& theirs) { return theirs.beats(mine) ? theirs : mine; }

template <class T>
static std::vector<T> better(std::vector<T> mine, const std::vector<T>& theirs) {
  std::set<T> all(mine.begin(), mine.end());
  for (const T& one : theirs)
    if (all.insert(one).second) mine.push_back(one);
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
static double steps(const std::string& text) {
  const json game = read<json>(text).value_or(json::object());
  double sum = 0;
  for (const auto& [key, value] : game.items())
    if ((key.starts_with("puzzle") || key.starts_with("game")) && value.is_number())
      sum += std::clamp(value.get<double>(), 0.0, 3.0);
  return sum;
}

// Of one thing. `was` is null if they have nothing in common.
static std::string mergedText(const std::string& name, const std::string* was, const std::string& mine,
                              const std::string& theirs) {
  const bool changedHere = !was || *was != mine, changedThere = !was || *was != theirs, both = changedHere && changedThere;
  std::string text = changedHere ? mine : theirs;
  if (isGame(name)) return both && steps(theirs) > steps(mine) ? theirs : text;
  eachPart([&]<class T>(const char* part, T Player::*, Kind kind) {
    if (name != part || (kind == changes && !both)) return;
    const auto a = read<T>(mine), b = read<T>(theirs);
    if (!a || !b) text = a ? mine : theirs;
    else if (kind == changes) text = written(better(*a, *b));
    else if constexpr (std::is_same_v<T, bool>) text = written(*a || *b);
    else text = json(better(*b, *a)) == json(*b) ? theirs : written(better(*a, *b));
  });
  return text;
}

Saved merged(const Saved& before, const Saved& mine, const Saved& theirs) {
  Saved all = theirs;
  for (const auto& [name, text] : mine) {
    const auto other = all.find(name);
    if (other != all.end() && other->second == text) continue;
    const Form here = formOf(name, text), there = other == all.end() ? unreadable : formOf(name, other->second);
    if (here == unreadable || (here == strange && there != unreadable)) continue;
    if (there == unreadable) {
      all[name] = text;
      continue;
    }
    const auto was = before.find(name);
    std::string& kept = all.emplace(there == strange ? name + beside : name, text).first->second;
    kept = mergedText(name, was == before.end() ? nullptr : &was->second, text, kept);
  }
  return all;
}

bool hasLost(const Saved& one, const Saved& other) {
  return std::any_of(other.begin(), other.end(), [&one](const auto& entry) {
    const auto& [name, text] = entry;
    const auto found = one.find(name);
    return found == one.end() ? !name.ends_with(beside) : parsed(found->second) != parsed(text);
  });
}

}  // namespace host
