#pragma once

namespace framework {

class Level;

// Reports whatever the level's sheet and scripts name that no drawing and no variable is called. The game plays on
// with such a mistake, often without a sign of it; play tool and tests look first.
void proofread(Level&);

}  // namespace framework
