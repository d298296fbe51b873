// What help costs, what a won level pays, and that everybody gets through the house.
#include "host/economy.h"

#include <gtest/gtest.h>

#include "host/offers.h"
#include "host/progress.h"

using namespace host;

// The second value is the level and the third the number within it. A gadget belongs to no level,
// so the jammer has level 0, and its number is the one that `use` and `left` take.
static const Help sceneHint{Help::sceneHint, 15, 3}, solution{Help::solution, 15, 3}, skip{Help::skip, 15, 1},
    walkthrough{Help::walkthrough, 15, 1}, jammer{Help::gadget, 0, 1};

TEST(Economy, HelpIsFreeWhereThePanelSaysSo) {
  for (auto kind : {Help::sceneHint, Help::skip, Help::walkthrough}) {
    // Prices are indexed by level, so entry 0 is there but stands for no level, and the list is
    // one longer than the last level.
    const auto prices = priceList(kind);
    ASSERT_EQ(int(prices.size()), lastLevel() + 1);
    for (int level = 1; level <= lastLevel(); ++level)
      EXPECT_EQ(prices[size_t(level)] == 0, level == 2 || level == 3 || level == 19 || level == 20) << level;
  }
}

TEST(Economy, WhatWasBoughtStaysBought) {
  for (const Help& help : {sceneHint, solution, skip, walkthrough}) {
    Player player;
    Economy economy(player);
    // One coin short is the nearest miss: the refusal must leave the purse as it was. With one
    // coin more the purse is emptied exactly, and the second purchase succeeds with nothing in it
    // because the price has dropped to 0.
    player.TotalHintCount = economy.price(help) - 1;
    EXPECT_FALSE(economy.buy(help));
    EXPECT_EQ(player.TotalHintCount, economy.price(help) - 1);
    player.TotalHintCount += 1;
    EXPECT_TRUE(economy.buy(help));
    EXPECT_EQ(player.TotalHintCount, 0);
    EXPECT_EQ(economy.price(help), 0);
    EXPECT_TRUE(economy.buy(help));
  }
}

TEST(Economy, LevelsLookForTheirOwnKeys) {
  Player player;
  Economy economy(player);
  for (const Help& help : {sceneHint, solution, skip, walkthrough}) economy.give(help);
  // A key is the level followed by the number: 15 and 3 make "153", 15 and 1 make "151". Saved
  // lists are searched for these very strings.
  EXPECT_EQ(player.ZSarrShownHint, std::vector<std::string>{"153"});
  EXPECT_EQ(player.SSKarrShownHint, std::vector<std::string>{"151"});
  EXPECT_EQ(player.SPVarrShownHint, std::vector<std::string>{"151"});
  EXPECT_TRUE(player.SarrShownHint.empty());  // only what was found by touch
}

TEST(Economy, FoundThingsAndAllInclusiveCostNothing) {
  Player player;
  Economy economy(player);
  player.SarrShownHint = {"153"};
  player.ULskip_var1 = player.ULwalk_var2 = true;
  EXPECT_EQ(economy.price(sceneHint), 0);
  EXPECT_EQ(economy.price(skip), 0);
  EXPECT_EQ(economy.price(walkthrough), 0);
  // Neither the found hint nor the two flags cover a solution, though it has the same level and
  // number as the scene hint.
  EXPECT_GT(economy.price(solution), 0);
}

TEST(Economy, AWinPaysOnceAndABetterOneTheDifference) {
  Player player;
  Economy economy(player);
  struct {
    Result result;
    int pays;
  } wins[] = {{{2000, 900}, 75}, {{2000, 800}, 0}, {{4000, 480}, 40}, {{3900, 580}, 0}, {{4480, 0}, 9}};
  // The order of the table matters, since each win is measured against the best one before it. The
  // level's worth climbs from 75 to 115 to 124, and a weaker win in between pays 0 and takes
  // nothing back.
  for (auto& win : wins) EXPECT_EQ(economy.win(15, win.result), win.pays) << win.result.score;
  EXPECT_EQ(player.TotalHintCount, startCoins + 124);
  EXPECT_EQ(player.results[15].score, 4480);
  economy.reward(15);
  // The second reward for the same level adds nothing, so the sum below holds `rewardCoins` once.
  economy.reward(15);
  EXPECT_EQ(player.TotalHintCount, startCoins + 124 + rewardCoins);
}

TEST(Progress, LeadsThroughAllWings) {
  Player player;
  // `levelAfter` returns 0 behind the last level, which ends the loop. In that last round the
  // check for a closed successor asks about level 0.
  for (int level = 1; level; level = levelAfter(level)) {
    EXPECT_EQ(nextLevel(player), level);
    EXPECT_TRUE(isOpen(player, level)) << level;
    EXPECT_FALSE(isOpen(player, levelAfter(level))) << level;
    // An entry in `results` is enough to count as won, even with an empty result.
    player.results[level] = {};
  }
  EXPECT_EQ(nextLevel(player), 0);
  EXPECT_FALSE(isOpen(player, 0) || isOpen(player, lastLevel() + 1));
  player.results = {{10, {}}};
  EXPECT_TRUE(isOpen(player, 10) && isOpen(player, 11)) << "what was won once stays open";
  // A win opens its own level and the following one, but nothing before it: 10 opens 11 and leaves
  // 9 shut.
  EXPECT_FALSE(isOpen(player, 9) || isOpen(player, 15));
  player.Game[15] = std::make_shared<nlohmann::json>(nlohmann::json::object());
  EXPECT_TRUE(isOpen(player, 15)) << "somebody has begun it, from the command line";
  EXPECT_EQ(wingOf(5), 1);
  EXPECT_EQ(wingOf(6), 2);
  EXPECT_EQ(wingOf(50), 10);
}

TEST(Economy, WhoNeitherPaysNorWaitsFinishesTheGame) {
  Player player;
  Economy economy(player);
  while (const int level = nextLevel(player)) {
    // The pocket must be filled before each level, as three of every gadget are used up in it and
    // none is bought.
    economy.fillPocket();
    for (int gadget = 1; gadget <= gadgetKinds; ++gadget)
      for (int times = 0; times < 3; ++times) ASSERT_TRUE(economy.use(gadget)) << level;
    const double before = player.TotalHintCount;
    // The win also moves `nextLevel` on; without it the loop would not end.
    EXPECT_GT(economy.win(level, {2000, 5000}), 0);
    EXPECT_GT(player.TotalHintCount, before);
  }
}

// Slow, two hints in every level, every fourth puzzle skipped, five jammers used: helped by some pauses, not many.
TEST(Economy, WhoNeedsMuchHelpGetsIt) {
  Player player;
  Economy economy(player);
  int pauses = 0;
  auto get = [&](const Help& help) {
    // Each refused purchase costs one pause, which earns `offerCoins`, and then the same purchase
    // is tried again until the purse suffices.
    for (; !economy.buy(help); ++pauses) economy.earn(offerCoins);
  };
  while (const int level = nextLevel(player)) {
    economy.fillPocket();
    get({Help::sceneHint, level, 1});
    get({Help::solution, level, 51});
    if (level % 4 == 0) get({Help::skip, level, 1});
    for (int jams = 0; jams < 5; ++jams) {
      // A jammer is bought only when none is left, so those from the pocket go first.
      if (!economy.left(1)) get(jammer);
      ASSERT_TRUE(economy.use(1));
    }
    economy.win(level, {2000, 5000});
  }
  EXPECT_GT(pauses, 0);
  EXPECT_LT(pauses, 48);
}

TEST(Offers, APauseEarnsUnlessItIsCutShort) {
  stage::Clock clock;
  Pauses offers(clock);
  std::vector<bool> answers;
  auto note = [&](bool earned) { answers.push_back(earned); };
  offers.start(Offers::coins, note);
  clock.advance(longPause / 2);
  EXPECT_NEAR(offers.progress(), .5, .01);
  offers.cancel();
  // The whole length passes once more to show that a cancelled pause gives no second answer.
  clock.advance(longPause);
  EXPECT_EQ(answers, std::vector<bool>{false});
  offers.start(Offers::goOn, note);
  clock.advance(shortPause);
  offers.cancel();  // too late
  EXPECT_EQ(answers, (std::vector<bool>{false, true}));
  // Once a pause is over, progress falls back to 0 and does not stay at 1.
  EXPECT_EQ(offers.progress(), 0);
}
