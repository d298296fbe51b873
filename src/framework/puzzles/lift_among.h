#pragma once
#include <algorithm>

#include "stage/clip.h"

namespace framework {

// In front of all others of its kind, but still under what lies over these. `at` finds them, from 1 to `count`.
template <class At>
void liftAmong(stage::Clip& lifted, int count, At at) {
  int front = 0;
  for (int k = 1; k <= count; ++k) front = std::max(front, lifted.parent->indexOf(at(k)));
  lifted.parent->add(lifted.shared_from_this(), front);
}

}  // namespace framework
