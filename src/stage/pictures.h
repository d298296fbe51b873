#pragma once
#include "stage/clip.h"

namespace stage {

// The rectangle that a picture covers, in its clip's own units.
Box pictureSize(const Picture&);

}  // namespace stage
