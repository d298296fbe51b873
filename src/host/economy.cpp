/*
 * Prices help, sells it and pays for won levels, all on the Player it was given. buy() asks
 * price(), which is 0 for what has() finds, and passes on to give(), which enters the help in the
 * list that bought() picks. Each coin movement goes into TotalHintCount and, under this object's
 * random account number, into `earned` or `spent`, so the two must change together.
 */
#include "host/economy.h"

#include <algorithm>

#include "host/progress.h"

namespace host {

// Gadgets come first because the free levels don't make them free.
static int fullPrice(const Help& help) {
  if (help.kind == Help::gadget) return gadgetPrice;
  if (std::ranges::count(freeLevels, help.level)) return 0;
  return help.kind == Help::skip ? skipPrice : help.kind == Help::walkthrough ? walkthroughPrice : hintPrice;
}

std::vector<int> priceList(Help::Kind kind) {
  std::vector<int> prices;
  // Level 0 gets an entry too, so that the index is the level itself.
  for (int level = 0; level <= lastLevel(); ++level) prices.push_back(fullPrice({kind, level, 0}));
  return prices;
}

// ---------------------------------------------------------------- help

static std::string keyOf(const Help& help) { return std::to_string(help.level) + std::to_string(help.number); }

std::vector<std::string>& Economy::bought(Help::Kind kind) const {
  switch (kind) {
    case Help::skip: return player.SSKarrShownHint;
    case Help::walkthrough: return player.SPVarrShownHint;
    case Help::itemHint:
    case Help::solution: return player.ZSarrShownHint;
    default: return player.sceneHints;
  }
}

// Nobody pays for being led to what they have already found.
bool Economy::has(const Help& help) const {
  // A gadget is used up, so owning some never makes the next one free.
  if (help.kind == Help::gadget) return false;
  if (help.kind == Help::skip && player.ULskip_var1) return true;
  if (help.kind == Help::walkthrough && player.ULwalk_var2) return true;
  if (help.kind == Help::sceneHint && std::ranges::count(player.SarrShownHint, keyOf(help))) return true;
  return std::ranges::count(bought(help.kind), keyOf(help));
}

int Economy::price(const Help& help) const { return has(help) ? 0 : fullPrice(help); }

bool Economy::buy(const Help& help) {
  // What the player already has costs 0, so buying it again succeeds and enters nothing twice.
  const int costs = price(help);
  if (costs > player.TotalHintCount) return false;
  player.TotalHintCount -= costs;
  player.spent[account] += costs;
  give(help);
  return true;
}

void Economy::give(const Help& help) {
  if (help.kind == Help::gadget) ++player.gadgetsLeft[help.number];
  else if (!has(help)) bought(help.kind).push_back(keyOf(help));
}

// ---------------------------------------------------------------- a level won

static int paidFor(const Result& result) { return winPays + std::max(0, result.score - leastScore) / pointsForACoin; }

int Economy::win(int level, Result now) {
  const auto best = player.results.find(level);
  const bool first = best == player.results.end();
  // Worked out before the old result is replaced: where the best one was worth 12 coins and this
  // one 15, only 3 are paid.
  const int pays = first ? paidFor(now) : std::max(0, paidFor(now) - paidFor(best->second));
  if (first || now.beats(best->second)) player.results[level] = now;
  earn(pays);
  return pays;
}

void Economy::reward(int level) {
  if (std::ranges::count(player.Arr_isRewardGet, level)) return;
  player.Arr_isRewardGet.push_back(level);
  earn(rewardCoins);
}

void Economy::earn(int coins) {
  player.TotalHintCount += coins;
  player.earned[account] += coins;
}

// ---------------------------------------------------------------- gadgets

void Economy::fillPocket() {
  // Tops up to gadgetsAtStart; a pocket that holds more keeps it.
  for (int gadget = 1; gadget <= gadgetKinds; ++gadget) player.gadgetsLeft[gadget] = std::max(left(gadget), gadgetsAtStart);
}

int Economy::left(int gadget) const {
  const auto found = player.gadgetsLeft.find(gadget);
  return found == player.gadgetsLeft.end() ? 0 : found->second;
}

bool Economy::use(int gadget) {
  if (left(gadget) < 1) return false;
  --player.gadgetsLeft[gadget];
  return true;
}

}  // namespace host
