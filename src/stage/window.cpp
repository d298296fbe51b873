/*
 * Runs the stage in an SDL window. The loop sleeps until an event arrives or the stage's clock has
 * something due, advances the stage by the time passed, hands input on, and then shows at most one
 * picture per frame. The painter draws straight into the pixels of `canvas`; from there the
 * changed rectangles go to the window's own surface, or through a texture where a renderer is
 * used. After each change of size the canvas has to be renewed before anything is painted. Mouse
 * positions take the opposite way, from window points through canvas pixels to stage units.
 */
#include "stage/window.h"

#include <SDL.h>

#include <cmath>
#include <stdexcept>

#include "stage/pictures.h"
#include "stage/screen_lock.h"

namespace stage {

static constexpr double frame = 1000.0 / 60;  // ms between two pictures of a movement
static constexpr double unseen = 1000;        // between two looks at the clock while nobody sees it
static constexpr double longestStall = 100;

static double milliseconds() { return double(SDL_GetPerformanceCounter()) * 1000 / double(SDL_GetPerformanceFrequency()); }

// The `%c` catches anything after the height: "1920x1080" converts two items, "1920x1080p" three,
// and is refused. The fields are written only after every check, so a refused text leaves the old
// size.
bool Window::Options::setSize(const std::string& size) {
  int w = 0, h = 0;
  char end;
  if (std::sscanf(size.c_str(), "%dx%d%c", &w, &h, &end) != 2 || w < 1 || h < 1 || w > 16384 || h > 16384) return false;
  width = w, height = h;
  return true;
}

[[noreturn]] static void fail(const std::string& what) { throw std::runtime_error(what + ": " + SDL_GetError()); }

void Window::appear(Stage& stage) {
  stage.advance(0);  // what is due at once
  if (!options.fullScreen) prepare(display(stage), options.width, options.height);  // while the system opens the window
  SDL_SetHint(SDL_HINT_VIDEODRIVER, "x11,wayland");  // the others play unseen, for whoever names one in SDL_VIDEODRIVER
  if (SDL_InitSubSystem(SDL_INIT_VIDEO)) fail("there is no display for its window");
  SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
  SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
  Uint32 flags = SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
  if (options.fullScreen) flags |= SDL_WINDOW_FULLSCREEN_DESKTOP;
  SDL_DisplayMode desktop;
  if (SDL_GetDesktopDisplayMode(0, &desktop) == 0 && !desktop.format) flags |= SDL_WINDOW_OPENGL;  // 30 bits: SDL alone can't
  window = SDL_CreateWindow("Turnkey", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, options.width, options.height, flags);
  if (!window) fail("its window can't open");
  SDL_SetWindowMinimumSize(window, 320, 180);
  if (!options.icon.empty()) wearIcon(stage);
  if (!options.fullScreen) fitIn();
  renewCanvas();
}

void Window::wearIcon(Stage& stage) {
  const std::vector<Sprite> drawing = display(stage, *stage.make(options.icon));
  const PrintPtr print = drawing.empty() ? nullptr : prints().get(motifOf(drawing[0].picture), Shape::of(drawing[0].matrix));
  if (!print || !print->pixels) return;
  // This surface borrows the print's pixels instead of copying them, so `print` has to live until
  // SDL has taken the icon. Freeing the surface leaves the pixels to the print.
  SDL_Surface* icon = SDL_CreateRGBSurfaceWithFormatFrom(cairo_image_surface_get_data(print->pixels.get()), print->w, print->h, 32, print->w * 4,
                                                         SDL_PIXELFORMAT_ARGB8888);
  SDL_SetWindowIcon(window, icon);
  SDL_FreeSurface(icon);
}

// The window and its frame stay within what panels leave free.
void Window::fitIn() {
  SDL_PumpEvents();  // by now the desktop has told how wide the frame is
  int top = 0, left = 0, bottom = 0, right = 0;
  SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right);
  SDL_Rect room, own, both;
  if (SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(window), &room)) return;
  // SDL gives a window's position and size without its frame, so the frame is taken off the free
  // area first. With 1920 x 1050 free from y = 30 and a title bar of 30, the room is 1920 x 1020
  // from y = 60.
  room = {room.x + left, room.y + top, room.w - left - right, room.h - top - bottom};
  SDL_GetWindowPosition(window, &own.x, &own.y);
  SDL_GetWindowSize(window, &own.w, &own.h);
  // The union equals the room only if the window lies wholly inside it; then it stays where it is.
  SDL_UnionRect(&room, &own, &both);
  if (SDL_RectEquals(&both, &room)) return;
  // One factor for both sides keeps the proportions, and 1.0 keeps the window from growing. 1280 x
  // 720 in a room of 1024 x 700 gives 0.8, so 1024 x 576.
  const double part = std::min({1.0, double(room.w) / own.w, double(room.h) / own.h});
  const int width = int(own.w * part), height = int(own.h * part);
  SDL_SetWindowSize(window, width, height);
  SDL_SetWindowPosition(window, room.x + (room.w - width) / 2, room.y + (room.h - height) / 2);
}

Window::~Window() {
  if (!window) return;
  // The window's surface belongs to SDL and goes with the window; only a canvas of our own is
  // freed here. The texture goes with its renderer.
  if (canvas != screen) SDL_FreeSurface(canvas);
  SDL_DestroyRenderer(renderer);
  SDL_DestroyWindow(window);
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

// ---------------------------------------------------------------- the loop

void Window::run(Stage& stage, const Hooks& hooks) {
  open = true;
  if (!window) appear(stage);
  stage.soon = [&](const Clip& clip, const Matrix& moved) {
    if (canvas) prepare(display(stage, clip, moved), canvas->w, canvas->h);
  };
  // Pretends that a picture was shown one frame ago, so the first one is due at once.
  double time = milliseconds(), shown = time - frame, looked = time;
  bool touched = true;  // since the last picture
  while (open) {
    // Input not yet shown allows no rest, even when hidden. Rounding up keeps the loop from waking
    // just before the clock's event is due.
    const double rest = touched ? 0 : hidden ? unseen : painter.restless() ? 0 : std::ceil(stage.clock.untilNextEvent());
    const double pause = std::max(rest, shown + frame - time);
    SDL_Event event;
    // The time already spent since `time`, mostly on painting, comes off the wait: of a pause of
    // 16.67 ms, 4 ms of painting leave 13.
    const bool happened = SDL_WaitEventTimeout(&event, int(std::lround(std::max(0.0, pause - (milliseconds() - time)))));
    const double now = milliseconds();
    // After a long stall the stage goes on almost where it was: with a pause of 16.67 ms it
    // advances by 116.67 ms at most, even if an hour has passed.
    stage.advance(std::min(now - time, std::max(0.0, pause) + longestStall));
    time = now;
    if (happened) {
      // Empties the whole queue before painting, so a burst of mouse movements costs one picture.
      // Closing the window ends it early.
      do handle(event, stage, hooks), touched = true;
      while (open && SDL_PollEvent(&event));
      stage.advance(0);  // what is due at once
    }
    if (lockedOut || now - looked >= 1000) looked = now, lookAround(hooks);
    // The wait is rounded to whole milliseconds and may end a little early; the 1 ms of slack
    // accepts that. `touched` stays set when this skips, so the picture follows in the next slot.
    if (now - shown < frame - 1) continue;
    if (!hidden) {
      const double begun = milliseconds();
      const auto changed = show(stage);
      if (hooks.shown) hooks.shown(changed, begun - now, milliseconds() - begun);
    }
    shown = now, touched = false;
  }
  // The function refers to this window, which the stage may outlive.
  stage.soon = nullptr;
}

// SDL takes a locked screen for a hotkey, and reports no loss of focus.
void Window::lookAround(const Hooks& hooks) {
  const bool now = (SDL_GetWindowFlags(window) & SDL_WINDOW_INPUT_FOCUS) && isLockedOut(window);
  if (now == lockedOut) return;
  lockedOut = now;
  if (const auto& tell = lockedOut ? hooks.focusLost : hooks.focusGained) tell();
}

std::vector<SDL_Rect> Window::show(const Stage& stage) {
  const auto& changed = painter.paint(stage);
  if (!changed.empty()) present(changed);
  prints().trim();
  return changed;
}

// A picture that seldom changes gets to an X screen fastest through shared memory. Where SDL can't offer that, as on
// screens of 30 bits and natively under Wayland, a renderer takes the picture.
void Window::renewCanvas() {
  int width, height;
  SDL_GetWindowSizeInPixels(window, &width, &height);
  // Compared before asking SDL for the surface again, since a resized window gets a new one and
  // `screen` would no longer be the old canvas.
  if (canvas != screen) SDL_FreeSurface(canvas);
  // Once there is a renderer it stays, because SDL doesn't allow a window both a renderer and a
  // surface.
  canvas = screen = renderer ? nullptr : SDL_GetWindowSurface(window);
  if (!screen) {
    if (texture) SDL_DestroyTexture(texture);
    if (!renderer) renderer = SDL_CreateRenderer(window, -1, 0);
    texture = renderer ? SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGB888, SDL_TEXTUREACCESS_STREAMING, width, height) : nullptr;
    if (!texture) fail("its window can't show a picture");
  }
  const Uint32 format = screen ? screen->format->format : Uint32(SDL_PIXELFORMAT_UNKNOWN);
  if (format != SDL_PIXELFORMAT_RGB888 && format != SDL_PIXELFORMAT_ARGB8888)
    canvas = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGB888);
  painter.setCanvas(canvas->pixels, canvas->w, canvas->h, canvas->pitch);
}

void Window::present(const std::vector<SDL_Rect>& changed) {
  if (renderer) {
    // Four bytes to a pixel: a rectangle at x = 10, y = 2 with a pitch of 5120 starts at byte
    // 10280.
    for (const SDL_Rect& r : changed)
      SDL_UpdateTexture(texture, &r, static_cast<char*>(canvas->pixels) + r.y * canvas->pitch + r.x * 4, canvas->pitch);
    // The whole texture is copied, however little changed, since SDL doesn't promise what the back
    // buffer holds after a present.
    SDL_RenderCopy(renderer, texture, nullptr, nullptr);
    SDL_RenderPresent(renderer);
    return;
  }
  if (canvas != screen)
    for (SDL_Rect rect : changed) SDL_BlitSurface(canvas, &rect, screen, &rect);
  SDL_UpdateWindowSurfaceRects(window, changed.data(), int(changed.size()));
}

// ---------------------------------------------------------------- events

void Window::handle(const SDL_Event& event, Stage& stage, const Hooks& hooks) {
  switch (event.type) {
    case SDL_QUIT: open = false; break;
    case SDL_KEYDOWN:
      // A key held down would otherwise switch the full screen on and off again and again.
      if (event.key.repeat) break;
      if (event.key.keysym.sym == SDLK_F11 || (event.key.keysym.sym == SDLK_RETURN && event.key.keysym.mod & KMOD_ALT))
        changeFullScreen();
      if (hooks.back && (event.key.keysym.sym == SDLK_ESCAPE || event.key.keysym.sym == SDLK_AC_BACK)) hooks.back();
      break;
    case SDL_MOUSEMOTION:
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP: touch(event, stage); break;
    case SDL_WINDOWEVENT:
      switch (event.window.event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED:
        case SDL_WINDOWEVENT_EXPOSED: renewCanvas(); break;
        case SDL_WINDOWEVENT_MINIMIZED:
        case SDL_WINDOWEVENT_HIDDEN: hidden = true; break;
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_SHOWN: hidden = false; break;
        case SDL_WINDOWEVENT_LEAVE: stage.leave(); break;
        case SDL_WINDOWEVENT_FOCUS_LOST:
          stage.leave();
          if (hooks.focusLost) hooks.focusLost();
          break;
        case SDL_WINDOWEVENT_FOCUS_GAINED:
          if (hooks.focusGained) hooks.focusGained();
          break;
      }
      break;
  }
}

// Some desktops forget that the window was maximised.
void Window::changeFullScreen() {
  const Uint32 now = SDL_GetWindowFlags(window);
  const bool full = now & SDL_WINDOW_FULLSCREEN_DESKTOP;
  // Has to be read before the switch, because it decides what the window returns to.
  if (!full) maximised = now & SDL_WINDOW_MAXIMIZED;
  SDL_SetWindowFullscreen(window, full ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
  if (!full) return;
  if (maximised) SDL_MaximizeWindow(window);
  else fitIn();
}

// SDL reports the first finger on the screen as a mouse, and no other one.
void Window::touch(const SDL_Event& event, Stage& stage) {
  const bool moves = event.type == SDL_MOUSEMOTION, finger = event.button.which == SDL_TOUCH_MOUSEID;
  if (!moves && event.button.button != SDL_BUTTON_LEFT) return;
  int width = 1, ignored;
  SDL_GetWindowSize(window, &width, &ignored);
  // On a dense screen a window 1280 points wide may have a canvas of 2560 pixels. Then this is 2,
  // and a mouse at x = 100 means pixel 200.
  const double fine = double(canvas->w) / width;  // pixels to a point of the mouse
  const Point p = painter.shape().toStage((moves ? event.motion.x : event.button.x) * fine, (moves ? event.motion.y : event.button.y) * fine);
  if (moves) stage.move(p);
  else if (event.type == SDL_MOUSEBUTTONDOWN) stage.press(p);
  else stage.release(p);
  if (finger && event.type == SDL_MOUSEBUTTONUP) stage.leave();  // a lifted finger points at nothing
}

}  // namespace stage
