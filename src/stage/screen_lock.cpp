#include "stage/screen_lock.h"

#include <SDL.h>
#include <SDL_syswm.h>
#include <dbus/dbus.h>

#include <cstdlib>
#include <cstring>

namespace stage {

namespace {

DBusConnection* desktop() {
  const bool running = std::getenv("DBUS_SESSION_BUS_ADDRESS");  // or else to ask for it would start one
  DBusConnection* const bus = running ? dbus_bus_get(DBUS_BUS_SESSION, nullptr) : nullptr;
  if (!bus) return nullptr;
  dbus_connection_set_exit_on_disconnect(bus, false);
  dbus_bus_add_match(bus, "type='signal',member='ActiveChanged'", nullptr);
  return bus;
}

// GNOME, KDE and their like tell everybody when their lock comes and goes, each under a name of its own.
bool desktopIsLocked() {
  static DBusConnection* const bus = desktop();
  static bool locked = false;
  if (!bus || !dbus_connection_read_write(bus, 0)) return false;
  while (DBusMessage* const said = dbus_connection_pop_message(bus)) {
    const char* const by = dbus_message_get_interface(said);
    dbus_bool_t active;
    if (by && std::strstr(by, ".ScreenSaver") && dbus_message_get_args(said, nullptr, DBUS_TYPE_BOOLEAN, &active, DBUS_TYPE_INVALID))
      locked = active;
    dbus_message_unref(said);
  }
  return locked;
}

// Programs that only lock an X screen tell nobody, but one window of theirs lies over all of this one.
bool isCovered(SDL_Window* window) {
  SDL_SysWMinfo info;
  SDL_VERSION(&info.version);
  if (!SDL_GetWindowWMInfo(window, &info) || info.subsystem != SDL_SYSWM_X11) return false;
  Display* const display = info.info.x11.display;

  ::Window frame = 0, root = 0, around = info.info.x11.window, *inside = nullptr;
  for (unsigned count; around != root; XFree(inside)) {
    frame = around;
    if (!XQueryTree(display, frame, &root, &around, &inside, &count)) return false;
  }
  auto topmost = [&](int x, int y) {
    ::Window found = 0;
    XTranslateCoordinates(display, root, root, x, y, &x, &y, &found);
    return found;
  };
  SDL_Rect own, screen, seen;
  SDL_GetWindowPosition(window, &own.x, &own.y);
  SDL_GetWindowSize(window, &own.w, &own.h);
  SDL_GetDisplayBounds(SDL_GetWindowDisplayIndex(window), &screen);
  if (!SDL_IntersectRect(&own, &screen, &seen)) return false;
  const ::Window first = topmost(seen.x, seen.y), last = topmost(seen.x + seen.w - 1, seen.y + seen.h - 1);
  return first && first == last && first != frame;
}

}  // namespace

bool isLockedOut(SDL_Window* window) { return desktopIsLocked() || isCovered(window); }

}  // namespace stage
