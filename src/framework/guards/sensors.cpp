/*
 * Runs the timed rest of a room's sensors. A grant starts it, `second()` moves the dial on and
 * copies its frame to `run`, and the end of the countdown wakes the sensors again. `show()` turns
 * the `resting` flag into what the room displays.
 */
#include "framework/guards/sensors.h"

#include "framework/level.h"
#include "framework/proofread.h"

namespace framework {

Sensors::Sensors(Level& level, const GuardKind& kind, const GuardSheet& own)
    : Guard(level, kind, own), run(values(), kind.restRun, 1), rest(level, kind.rest, kind.restSeconds, kind.framesASecond) {}

void Sensors::build() {
  Guard::build();
  level.place(kind.rest, kind.restDial, "dial");
  rest.stand(run);
}

void Sensors::hide(const std::string& scene) {
  Guard::hide(scene);
  // Number 51 is asked for the big puzzle, here and in throwsOut().
  rest.show(resting && scene == sheet().puzzle.label && listed(51));
}

void Sensors::show() {
  Guard::show();
  rest.show(resting);
  for (auto name : {"cam1", "cam2", "cam3", "cam4", "alarm_1"})
    if (Clip* sensor = drawn(name)) sensor->gotoAndStop(resting ? "a2" : "a1");
  if (Clip* cover = drawn("nouse")) {
    cover->visible = !resting;
    cover->on(Event::press, {"nouse", [this] { say(0); }});
  }
}

// ---------------------------------------------------------------- a rest

void Sensors::granted() {
  run = 1;
  rest.full();
  Guard::granted();
}

void Sensors::second() {
  Guard::second();
  if (!resting) return;
  const bool ended = rest.step();
  run = rest.frame();
  if (ended) restEnds();
}

void Sensors::restEnds() {
  // Cleared before show(), which reads it to put the sensors back on "a1" and to bring the cover
  // back.
  resting = false;
  rest.show(false);
  seconds.full();
  if (throwsOut()) level.scenes.go(room);
  if (level.scenes.room() == room) {
    level.hints.GlowVisFalseFun();  // what it lights up is watched again
    show();
    level.guards.showOnMap(room);
  }
  level.display.showPrice();
}

// A big puzzle that is solved already is left alone: it ends by itself.
bool Sensors::throwsOut() const {
  // With the puzzle open, 51 decides; otherwise the open close-up's own number does, and outside
  // both nobody is thrown out.
  if (level.puzzle.isOpen()) return listed(51) && !level.puzzle.solvedOnArrival();
  const ViewSheet* open = level.scenes.view(level.scenes.label());
  return open && listed(open->number);
}

void Sensors::needs(const Proofreader& reader) const {
  Guard::needs(reader);
  for (auto name : kind.sensors) reader.clipIn(room, name);
}

}  // namespace framework
