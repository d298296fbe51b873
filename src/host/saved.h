#pragma once
#include "contract/host.h"

namespace host {

// What a player owns, written down: a text for each thing, by its name. Files and the online copy hold it.
using Saved = std::map<std::string, std::string>;

Saved saved(const Player&);
void load(Player&, const Saved&);  // whatever makes no sense is left out

// Two games have gone on from the same one, `before`. What only one of them changed is taken from there. Where
// both did, the player keeps the better: every bought thing, the best result, the level that is further on.
Saved merged(const Saved& before, const Saved& mine, const Saved& theirs);

}  // namespace host
