#pragma once
#include <string>

#include "stage/display.h"

namespace stage {

// Draws the stage as it shows now into a PNG file, `scale` pixels to a unit.
bool shot(const Stage&, const std::string& file, double scale = 1);

}  // namespace stage
