#pragma once
#include "stage/clip.h"
#include "stage/prints.h"

namespace stage {

// The soft coloured light around a glowing thing, to be laid below it.
PrintPtr haloOf(const Print&, const Glow&);

}  // namespace stage
