#pragma once
#include "contract/host.h"

namespace host {

// What a player owns, written down: a text for each thing, by its name. Files and the online copy hold it.
using Saved = std::map<std::string, std::string>;

Saved saved(const Player&);
void load(Player&, const Saved&);  // whatever makes no sense is left out

// Two games have gone on from the same one, `before`. What was won or bought stays, whoever did it. Of the rest, what
// only one of them changed is taken from there; where both did, the player keeps the better: the level that is further
// on. What can't be read counts as missing. What a newer game writes in another way is left as it is in `theirs`, and ours
// stands beside it.
Saved merged(const Saved& before, const Saved& mine, const Saved& theirs);

// Whether one lacks what the other has. What stands beside a newer game's words is no loss.
bool hasLost(const Saved& one, const Saved& other);

}  // namespace host
