#pragma once

struct SDL_Window;

namespace stage {

// Whether the screen is locked in front of this window, which still has the focus then: it isn't told.
bool isLockedOut(SDL_Window*);

}  // namespace stage
