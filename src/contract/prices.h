#pragma once

// Everything about coins and gadgets that can be tuned. Help never has to be bought: every level can be
// won without it, and whoever is out of coins gets some for a short pause.
namespace host {

constexpr int startCoins = 240;

// --- help in a level
constexpr int hintPrice = 25;
constexpr int walkthroughPrice = 50;
constexpr int skipPrice = 100;
constexpr int freeLevels[] = {2, 3, 19, 20};  // their panels say 0, so all help there is free

// --- a level won: the first time, and a coin for so many points above the least score. Whoever beats
// their own score gets the difference.
constexpr int winPays = 75;
constexpr int leastScore = 2000, pointsForACoin = 50;

// --- gadgets: whoever starts a level afresh has at least so many of each; more cost coins or a pause
constexpr int gadgetKinds = 4, gadgetsAtStart = 3;
constexpr int gadgetPrice = 20;

// --- what a pause pays, and how long it takes
constexpr int rewardCoins = 50;  // at a level's exit, once for each level
constexpr int offerCoins = 50;   // whenever the player wants some

constexpr double longPause = 10'000, shortPause = 5'000;  // milliseconds

}  // namespace host
