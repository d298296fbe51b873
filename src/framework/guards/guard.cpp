/*
 * Takes one guard from his first notice to his rest. On an arrival hide() clears his clips, and
 * show() then puts up what his state calls for: the notice while armed is below 1, the seconds
 * once it is 1. second() steps the dial and hands over to caught() at its end, while granted()
 * sets both armed and resting so that neither shows. The other methods tell callers what he blocks
 * and which hint helps.
 */
#include "framework/guards/guard.h"

#include <algorithm>

#include "framework/level.h"
#include "framework/proofread.h"

namespace framework {

static constexpr double startled = 500;  // from the end of the ten seconds to the offer to go on

static std::string either(const std::string& own, const char* usual) { return own.empty() ? usual : own; }

// kind and own are kept as references and must outlive the guard. Ten seconds at 12 frames each
// end on frame 121, so the first step goes from frame 1 to 13 and leaves 9.
Guard::Guard(Level& level, const GuardKind& kind, const GuardSheet& own)
    : Unit(level),
      room(either(own.scene, kind.room)),
      safe(either(own.safe, kind.safe)),
      gadget(kind.gadget),
      picture(kind.picture),
      kind(kind),
      own(own),
      armed(values(), kind.armed),
      resting(values(), kind.atRest),
      seconds(level, kind.seconds, 10, 12) {}

Clip* Guard::drawn(const char* name) const { return level.gameMc().find(name); }

// A level's sheet may replace the number but not the key: a list with one entry changes only
// saying 0.
void Guard::say(size_t saying) const {
  const auto& [number, key] = kind.says[saying];
  level.display.say(saying < own.says.size() ? own.says[saying] : number, key);
}

void Guard::build() {
  Clip& notice = clip(kind.notice);
  notice.gotoAndStop(picture);
  notice.piece("order").scaleX = host().Language == "Arabic" ? -1 : 1;  // its pictures are read like its words
  notice.piece("close_btn").on(Event::click, {"understood", [this] { closeNotice(); }});
}

void Guard::closeNotice() {
  level.sound.playsound("closeSnd");
  armed = 1;
  seconds.full();
  show();
  level.guards.showOnMap(room);
  level.guards.warn();
}

// ---------------------------------------------------------------- arriving

void Guard::hide(const std::string& scene) {
  clip(kind.notice).visible = false;
  seconds.show(false);
  // Without freshFrom, a scene other than his room refills the dial; with it, only that scene
  // does.
  const bool fresh = own.freshFrom.empty() ? scene != room : scene == own.freshFrom;
  if (fresh && kind.secondsBeginAgain == GuardKind::fromAnotherRoom) seconds.full();
}

void Guard::show() {
  Clip& notice = clip(kind.notice);
  notice.visible = here() && onDuty() && armed < 1;
  if (notice.visible) stage().lookFirst();
  if (here() && (own.anew || kind.secondsBeginAgain == GuardKind::atEveryArrival)) seconds.full();
  // step() returns false on the last frame, so a dial left there would never catch anybody.
  if (seconds.secondsLeft() == 0) seconds.full();
  seconds.show(watching());  // it stands still in the room's close-ups
  if (Clip* sign = kind.sign ? drawn(kind.sign) : nullptr) {
    sign->visible = here() && watching();
    sign->on(Event::click, {"sign", [this] { say(0); }});
  }
}

// ---------------------------------------------------------------- ten seconds

void Guard::second() {
  // step() has to come last: it moves the dial, which must stand still in close-ups and during an
  // offer.
  if (here() && watching() && !level.guards.caught.offered() && seconds.step()) caught();
}

void Guard::caught() {
  level.input.hold();
  after(startled, [this] { level.guards.caught.by(*this); });
}

void Guard::granted() {
  armed = 1, resting = true;
  level.guards.silence();
  level.display.hideMessage();
  show();
}

// ---------------------------------------------------------------- what he is in the way of

bool Guard::listed(int view) const { return std::ranges::count(own.thrownOutOf, view); }

bool Guard::closes(const ViewSheet& view) const {
  if (view.scene != room || !awake()) return false;
  // The second case needs a subclass that overrides spent(), which is false in this class.
  return view.watched == ViewSheet::shut || (own.spentJamCloses && listed(view.number) && spent());
}

void Guard::explain() const { level.display.text_funs(8); }

// The empty Obstacle has hint 0 and so tests as false.
Obstacle Guard::before() const {
  const auto& harmless = here() ? own.harmlessHere : own.harmless;
  if (!awake() || (harmless && level.reached(*harmless))) return {};
  return {own.hint ? own.hint : kind.hint, own.way ? own.way : kind.way, true};
}

// For the dog, hint 7 gives "use4" unless his sheet names another hint.
std::string Guard::target(int hint) const {
  return hint == (own.hint ? own.hint : kind.hint) ? "use" + std::to_string(gadget) : std::string();
}

void Guard::needs(const Proofreader& reader) const {
  const std::string says = std::string("`.") + kind.name + " = GuardSheet{.";
  reader.place(room, says + "scene = ...}` has to say which room is watched: now it is");
  reader.place(safe, says + "safe = ...}` has to say where one wakes up: now it is");
  for (int view : own.thrownOutOf)
    if (view != 51) reader.place(hotspotOf(view), "the end of a guard's rest closes");
  for (const auto& step : {own.from, own.harmless, own.harmlessHere})
    if (step) reader.variable(step->variable);
}

}  // namespace framework
