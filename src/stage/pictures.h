#pragma once
#include "stage/clip.h"
#include "stage/prints.h"

namespace stage {

// The rectangle that a picture covers, in its clip's own units, without soft edges.
Box pictureSize(const Picture&);

Motif motifOf(const std::shared_ptr<const Picture>&);

}  // namespace stage
