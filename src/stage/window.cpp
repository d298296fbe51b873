#include "stage/window.h"

#include <SDL.h>

#include <cmath>
#include <cstdio>
#include <stdexcept>

namespace stage {

static constexpr double frame = 1000.0 / 60;  // ms between two pictures of a movement
static constexpr double longestStall = 100;

static double milliseconds() { return double(SDL_GetPerformanceCounter()) * 1000 / double(SDL_GetPerformanceFrequency()); }

bool Window::Options::setSize(const std::string& size) {
  int w = 0, h = 0;
  char end;
  if (std::sscanf(size.c_str(), "%dx%d%c", &w, &h, &end) != 2 || w < 1 || h < 1 || w > 16384 || h > 16384) return false;
  width = w, height = h;
  return true;
}

void Window::appear(Stage& stage) {
  stage.advance(0);  // what is due at once
  if (!options.fullScreen) prepare(display(stage), options.width, options.height);  // while the system opens the window
  if (SDL_InitSubSystem(SDL_INIT_VIDEO)) throw std::runtime_error(SDL_GetError());
  // A picture that seldom changes gets to an X screen fastest through shared memory.
  const char* driver = SDL_GetCurrentVideoDriver();
  if (driver && std::string(driver) == "x11") SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
  const Uint32 flags = SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI | (options.fullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
  window = SDL_CreateWindow("Turnkey", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, options.width, options.height, flags);
  if (!window) throw std::runtime_error(SDL_GetError());
  SDL_SetWindowMinimumSize(window, 320, 180);
}

Window::~Window() {
  if (!window) return;
  if (canvas != screen) SDL_FreeSurface(canvas);
  SDL_DestroyWindow(window);
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

// ---------------------------------------------------------------- the loop

void Window::run(Stage& stage, const Hooks& hooks) {
  open = true;
  if (!window) appear(stage);
  stage.soon = [&](const Clip& clip) {
    if (canvas) prepare(display(stage, clip), canvas->w, canvas->h);
  };
  double time = milliseconds(), shown = time - frame;
  bool touched = true;  // since the last picture
  while (open) {
    const double rest = touched || painter.restless() ? 0 : stage.clock.untilNextEvent();
    const double pause = std::max(rest, shown + frame - time);
    SDL_Event event;
    const bool happened = SDL_WaitEventTimeout(&event, int(std::max(0.0, pause)));
    const double now = milliseconds();
    stage.advance(std::min(now - time, std::max(0.0, pause) + longestStall));
    time = now;
    if (happened) {
      do handle(event, stage, hooks), touched = true;
      while (open && SDL_PollEvent(&event));
      stage.advance(0);  // what is due at once
    }
    if (now - shown < frame - 1) continue;
    if (!hidden) {
      const double begun = milliseconds();
      const auto changed = show(stage);
      if (hooks.shown) hooks.shown(changed, begun - now, milliseconds() - begun);
    }
    shown = now, touched = false;
  }
  stage.soon = nullptr;
}

std::vector<SDL_Rect> Window::show(const Stage& stage) {
  if (!screen) renewCanvas();
  if (!screen) return {};
  const auto& changed = painter.paint(stage);
  if (!changed.empty()) present(changed);
  prints().trim();
  return changed;
}

void Window::renewCanvas() {
  if (canvas != screen) SDL_FreeSurface(canvas);
  canvas = screen = SDL_GetWindowSurface(window);
  if (!screen) return;
  const Uint32 format = screen->format->format;
  if (format != SDL_PIXELFORMAT_RGB888 && format != SDL_PIXELFORMAT_ARGB8888)
    canvas = SDL_CreateRGBSurfaceWithFormat(0, screen->w, screen->h, 32, SDL_PIXELFORMAT_RGB888);
  painter.setCanvas(canvas->pixels, canvas->w, canvas->h, canvas->pitch);
}

void Window::present(const std::vector<SDL_Rect>& changed) {
  if (canvas != screen)
    for (SDL_Rect rect : changed) SDL_BlitSurface(canvas, &rect, screen, &rect);
  SDL_UpdateWindowSurfaceRects(window, changed.data(), int(changed.size()));
}

// ---------------------------------------------------------------- events

void Window::handle(const SDL_Event& event, Stage& stage, const Hooks& hooks) {
  switch (event.type) {
    case SDL_QUIT: open = false; break;
    case SDL_KEYDOWN:
      if (event.key.repeat) break;
      if (event.key.keysym.sym == SDLK_F11 || (event.key.keysym.sym == SDLK_RETURN && event.key.keysym.mod & KMOD_ALT))
        SDL_SetWindowFullscreen(window, SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN_DESKTOP ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
      if (hooks.back && (event.key.keysym.sym == SDLK_ESCAPE || event.key.keysym.sym == SDLK_AC_BACK)) hooks.back();
      break;
    case SDL_MOUSEMOTION:
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP: touch(event, stage); break;
    case SDL_WINDOWEVENT:
      switch (event.window.event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED: renewCanvas(); break;
        case SDL_WINDOWEVENT_EXPOSED:
          if (screen) SDL_UpdateWindowSurface(window);
          break;
        case SDL_WINDOWEVENT_MINIMIZED:
        case SDL_WINDOWEVENT_HIDDEN: hidden = true; break;
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_SHOWN: hidden = false; break;
        case SDL_WINDOWEVENT_LEAVE: leave(stage); break;
        case SDL_WINDOWEVENT_FOCUS_LOST:
          leave(stage);
          if (hooks.focusLost) hooks.focusLost();
          break;
        case SDL_WINDOWEVENT_FOCUS_GAINED:
          if (hooks.focusGained) hooks.focusGained();
          break;
      }
      break;
  }
}

// SDL reports the first finger on the screen as a mouse, and no other one.
void Window::touch(const SDL_Event& event, Stage& stage) {
  const bool moves = event.type == SDL_MOUSEMOTION, finger = event.button.which == SDL_TOUCH_MOUSEID;
  if (!moves && event.button.button != SDL_BUTTON_LEFT) return;
  int width = 1, height = 1, pixels = 1, ignored;
  SDL_GetWindowSize(window, &width, &height);
  SDL_GetWindowSizeInPixels(window, &pixels, &ignored);
  const double fine = double(pixels) / width;  // pixels to a point of the mouse
  const Point p = painter.shape().toStage((moves ? event.motion.x : event.button.x) * fine, (moves ? event.motion.y : event.button.y) * fine);
  if (!Box{0, 0, Stage::width, Stage::height}.holds(p)) return leave(stage);
  onStage = true;
  if (moves) stage.move(p);
  else if (event.type == SDL_MOUSEBUTTONDOWN) stage.press(p);
  else stage.release(p);
  if (finger && event.type == SDL_MOUSEBUTTONUP) leave(stage);  // a lifted finger points at nothing
}

void Window::leave(Stage& stage) {
  if (onStage) stage.leave();
  onStage = false;
}

}  // namespace stage
