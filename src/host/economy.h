#pragma once
#include <random>

#include "contract/host.h"

namespace host {

// Something that helps a player on. What was bought once stays bought.
struct Help {
  enum Kind {
    sceneHint,  // a spot in a room, asked for there or from a close-up: hints of kind 0
    itemHint,   // where a thing belongs: kind 1
    solution,   // of a puzzle or a lock: all others
    skip,       // of a puzzle
    walkthrough,
    gadget,  // one more for the pocket
  } kind;
  int level;   // 0 for a gadget
  int number;  // the hint's, the puzzle's, the gadget's
};

// The price list of one kind of help, indexed by level.
std::vector<int> priceList(Help::Kind);

// The player's purse and pocket: what help costs, what a won level pays, how many gadgets are left. All
// numbers stand in prices.h. Nobody ever needs coins to win: they only buy help.
class Economy {
 public:
  explicit Economy(Player& player) : player(player) {}

  int price(const Help&) const;  // 0 for what the player already has
  bool buy(const Help&);         // false, and nothing has changed, if the coins don't suffice
  void give(const Help&);        // for nothing

  int win(int level, Result);  // enters the result; answers the coins it paid
  void reward(int level);      // at the exit, once for each level
  void earn(int coins);

  void fillPocket();  // a level starts afresh: there are gadgets for it
  int left(int gadget) const;
  bool use(int gadget);  // false if none is left

 private:
  std::vector<std::string>& bought(Help::Kind) const;
  bool has(const Help&) const;
  Player& player;
  const int account = 1 + int(std::random_device()() % 1'000'000'000);
};

}  // namespace host
