#pragma once
#include <functional>
#include <string>

#include "stage/painter.h"

struct SDL_Window;
struct SDL_Surface;
struct SDL_Renderer;
struct SDL_Texture;
union SDL_Event;

namespace stage {

// The window in which the game is played: shows the stage, and hands it the mouse or one finger.
//
//   Window window({.width = 1280, .height = 720});
//   window.run(stage, {.focusLost = [&] { host.pause(); }});
//
// Shows a new picture only when something changed, and sleeps until the stage's clock has something to do.
class Window {
 public:
  struct Options {
    int width = 1280, height = 720;  // or smaller, if the desktop leaves less room
    bool fullScreen = false;  // F11 and Alt+Enter change it
    std::string icon = {};    // a drawing made of one picture
    bool setSize(const std::string& size);  // "1920x1080"; false if it isn't one
  };
  struct Hooks {
    std::function<void()> focusLost = {}, focusGained = {};  // also to a locked screen, and from it
    std::function<void()> back = {};  // the phone's back button, or Escape
    // After each picture: what it changed on the screen, and how many ms the stage and then the painter took for it.
    std::function<void(const std::vector<SDL_Rect>&, double stage, double painter)> shown = {};
  };

  explicit Window(Options options) : options(std::move(options)) {}
  ~Window();
  Window(const Window&) = delete;

  // Opens the window with what the stage shows by then, and returns when it is closed. Throws a
  // std::runtime_error that says why if there can't be a window.
  void run(Stage&, const Hooks&);
  void close() { open = false; }

 private:
  void appear(Stage&);
  void wearIcon(Stage&);
  void fitIn();
  void handle(const SDL_Event&, Stage&, const Hooks&);
  void changeFullScreen();
  void lookAround(const Hooks&);
  void touch(const SDL_Event&, Stage&);
  std::vector<SDL_Rect> show(const Stage&);
  void renewCanvas();
  void present(const std::vector<SDL_Rect>&);

  Options options;
  SDL_Window* window = nullptr;
  SDL_Surface *screen = nullptr, *canvas = nullptr;  // the same, unless the screen's colours are stored in another order
  SDL_Renderer* renderer = nullptr;  // null where there is a `screen`
  SDL_Texture* texture = nullptr;
  Painter painter;
  bool open = false, hidden = false, lockedOut = false;
  bool maximised = false;  // before it filled the whole screen
};

}  // namespace stage
