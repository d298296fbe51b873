/*
 * Turns the presses, moves and releases of a finger into events for the clips it hits, holds back
 * touches that come too soon after something appeared or closed, and moves clips through the
 * clock. A press notes the topmost clip that hears as pressedClip, move keeps `under` up to date,
 * and release compares the two to find a click. tell carries an event from its target up through
 * the parents. After drag, the clip in `held` follows the finger until release or leave drops it.
 */
#include "stage/stage.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace stage {

Stage::Stage(Speakers& speakers, Drawings& drawings, Catalogue& catalogue)
    : Clip("stage"), speakers(speakers), drawings(drawings), catalogue(catalogue) {
  clock.onTick = [this] { scripts.whole([this] { step(); }); };
  clock.needsTicks = [this] { return anythingPlays(); };
  clock.every(1000, always, [this] { scripts.whole([this] { wake(); }); });
}

// ---------------------------------------------------------------- the finger

static bool coversAll(Box box) { return box.w >= Stage::width && box.h >= Stage::height; }

// It may have been locked since it was pressed.
static bool hears(const Clip& clip) {
  // Going up, the first clip that is deaf or hears through the lock decides; one that is both
  // hears. topmost applies the same rule on its way down.
  return clip.hearsThroughLock || (!clip.deaf && (!clip.parent || hears(*clip.parent)));
}

static bool inside(const Clip& clip, Point p) {
  if (!clip.touch) return false;
  if (clip.touch->w >= Stage::width && coversAll(clip.bounds())) return true;  // also beside the picture
  if (!clip.touch->holds(p)) return false;
  if (!clip.touchRadius) return true;
  double r = *clip.touchRadius, dx = p.x - (clip.touch->x + r), dy = p.y - (clip.touch->y + r);
  return dx * dx + dy * dy <= r * r;
}

// `heard`: no clip around this one is deaf.
static Clip* topmost(Clip& clip, Point outer, bool heard) {
  if (!clip.shown()) return nullptr;
  if (clip.deaf && !clip.hearsThroughLock) heard = false;
  if (clip.hearsThroughLock) heard = true;
  Point p = Matrix::of(clip.shownPlace()).back(outer);
  // Later parts are drawn over earlier ones, so the last is tried first. The clip's own touch area
  // counts only when no child was hit, and with insideDeaf the clip takes its children's hits
  // itself.
  for (auto part = clip.parts.rbegin(); part != clip.parts.rend(); ++part)
    if (auto* child = std::get_if<ClipPtr>(&*part))
      if (Clip* found = topmost(**child, p, heard)) return clip.insideDeaf ? &clip : found;
  return heard && inside(clip, p) ? &clip : nullptr;
}

Clip* Stage::reached(Point p) const {
  for (auto part = parts.rbegin(); part != parts.rend(); ++part)
    if (auto* child = std::get_if<ClipPtr>(&*part))
      if (Clip* found = topmost(**child, p, true)) return found;
  return nullptr;
}

bool Stage::reaches(Point p, const Clip& clip) const {
  const Clip* found = reached(p);
  return found && found->isIn(clip);
}

// Whatever has left the stage hears nothing more: its level may be gone. A listener may take clips off the stage, so the way
// up is noted before anyone is told. It may also pass a press on to something else: then it is no longer for those around.
void Stage::tell(Event event, ClipPtr target, Point place) {
  if (!target || !target->onTheStage() || (event == Event::tapOrPull && !hears(*target))) return;
  std::vector<ClipPtr> way;
  for (Clip* clip = target.get(); clip && clip != this; clip = clip->parent) way.push_back(clip->shared_from_this());
  Touch touch{target.get(), nullptr, place, {place.x - down.x, place.y - down.y}};
  for (const ClipPtr& clip : way)
    if (event != Event::press || pressedClip == target) clip->hear(event, touch);
}

static ClipPtr keep(Clip* clip) { return clip ? clip->shared_from_this() : nullptr; }

// The clip that a touch is for. A level or a panel as large as the stage only passes touches on.
static Clip* answering(Clip& target) {
  for (Clip* clip = &target; clip; clip = clip->parent)
    if (clip->answers(Event::press) || clip->answers(Event::click) || clip->answers(Event::tapOrPull))
      return clip->bounds().w < Stage::width ? clip : nullptr;
  return nullptr;
}

void Stage::press(Point p) {
  move(p);
  pressedClip = counts(p) ? keep(reached(p)) : nullptr;  // beside the picture, too, where nothing lies `under` the finger
  if (!pressedClip) return;
  if (Clip* answers = answering(*pressedClip)) yield(*answers);
  tell(Event::press, pressedClip, p);
}

void Stage::move(Point p) {
  if (!Box{0, 0, width, height}.holds(p)) {
    // Must be told before leave empties pressedClip.
    if (!held) tell(Event::tapOrPull, pressedClip, p);
    return leave();
  }
  finger = p;
  if (held) {
    // x and y are in the parent's units, so the finger is brought there before the grip is taken
    // off.
    Point own = held->parent ? held->parent->onStage().back(p) : p;
    held->x = own.x - grip.x, held->y = own.y - grip.y;
  }
  tell(Event::pull, pressedClip, p);
  ClipPtr now = keep(reached(p));
  if (now == under) return;
  comeBack();
  ClipPtr before = std::exchange(under, now);
  tell(Event::out, before, p);
  tell(Event::over, now, p);
}

void Stage::release(Point p) {
  // If p is off the stage, move ends in leave, which empties `under` and pressedClip, and then
  // nothing is clicked.
  move(p);
  comeBack();
  const bool wasDrag = held != nullptr;
  // Noted before the listeners below run: letGo empties pressedClip, and a listener may close the
  // clip whose bounds closed needs at the end.
  const ClipPtr target = under, start = pressedClip;
  const Box there = start ? start->bounds() : Box{};
  letGo(p);
  tell(Event::release, target, p);
  drop();
  if (!wasDrag) tell(Event::tapOrPull, start, p);
  if (target == start && !wasDrag) tell(Event::click, target, p);
  if (start && !wasDrag && !start->shownOnStage()) closed(there);
}

void Stage::leave() {
  comeBack();
  tell(Event::leave, held, finger);
  // letGo prefers the held clip to the pressed one, so drop must come after it.
  letGo(nowhere.middle());
  drop();
  tell(Event::out, std::exchange(under, nullptr), {-1, -1});
}

void Stage::letGo(Point p) {
  const ClipPtr start = std::exchange(pressedClip, nullptr);
  tell(Event::letGo, held ? held : start, p);
}

void Stage::drag(Clip& clip) {
  comeBack();
  held = clip.shared_from_this();
  Point own = clip.parent ? clip.parent->onStage().back(finger) : finger;
  grip = {own.x - clip.x, own.y - clip.y};
}

void Stage::drop() { held = nullptr; }

// ---------------------------------------------------------------- touches that were meant for something else

static constexpr double aGlance = 400, aLook = 600, aRest = 700, seenByAll = 1500, thumb = 30;

void Stage::lookFirst() {
  leave();
  cameUp = clock.sinceStart();
}

void Stage::changed() {
  lookFirst();
  closed({down.x - thumb, down.y - thumb, 2 * thumb, 2 * thumb});
}

void Stage::closed(Box here) { lastClosed = here, closedAt = touchedThere = clock.sinceStart(); }

static bool costs(const Clip* answer) { return answer && (answer->costs || costs(answer->parent)); }

double Stage::unseenFor(Point p) const {
  double counts = cameUp + aGlance;
  // Where a touch costs something, the wait lasts until 700 after the last touch, but ends no
  // sooner than 600 and no later than 1500 after cameUp. A press at 500 is too early and moves the
  // end to 1200; another at 1000 would make it 1700, which is cut to 1500.
  if (stage::costs(reached(p))) counts = std::clamp(lastTouch + aRest, cameUp + aLook, cameUp + seenByAll);
  if (lastClosed.holds(p)) counts = std::max(counts, std::min(touchedThere + aGlance, closedAt + seenByAll));
  return std::max(0.0, counts - clock.sinceStart());
}

bool Stage::counts(Point p) {
  const bool seen = unseenFor(p) == 0;
  // Noted even when the touch is refused, but only after unseenFor, which needs the touch before
  // this one.
  lastTouch = clock.sinceStart();
  if (!touched()) down = p;  // a key beside a finger that holds something doesn't move where it took it
  // A refused touch on the closed place starts its wait of 400 anew, up to 1500 after the closing,
  // so that quick tapping doesn't hit what lies beneath. A box as large as the stage is left out,
  // or early taps anywhere would prolong the wait.
  if (!seen && lastClosed.holds(p) && !coversAll(lastClosed)) touchedThere = lastTouch;
  return seen;
}

// ---------------------------------------------------------------- what the eye follows

static constexpr double givesWay = 40, comesBack = 400, shakes = 400, shakesBy = 8, glides = 160;

// One value that only the eye sees, apart from the clip's other movements.
static Clock::Motion look(Clip& clip, double Clip::*value, double from, double to, std::function<double(double)> as = {}) {
  // The motion is known by the address of the value itself, where tween gives the clip and a part
  // number. The weak pointer lets the clip go while its motion still runs. With `as`, the clock's
  // number is only a parameter from which `as` works out the value.
  return {&(clip.*value), 0, from, to, [weak = clip.weak_from_this(), value, as](double now) {
            if (ClipPtr c = weak.lock()) (*c).*value = as ? as(now) : now;
          }};
}

void Stage::yield(Clip& clip) {
  comeBack();
  yielding = clip.shared_from_this();
  clock.tween({look(clip, &Clip::pressed, clip.pressed, 1)}, givesWay, Ease::out, always);
}

void Stage::comeBack() {
  const ClipPtr clip = std::exchange(yielding, nullptr);
  if (!clip) return;
  // A tap too short to press the clip fully still springs from at least .6. After a third of the
  // time the cosine is -1 and the damping 4/9, so .6 has become about -.27: the clip swells beyond
  // its size before it settles at 0.
  auto springing = [from = std::max(clip->pressed, .6)](double part) { return from * std::cos(part * 3 * M_PI) * (1 - part) * (1 - part); };
  clock.tween({look(*clip, &Clip::pressed, 0, 1, springing)}, comesBack, Ease::linear, always);
}

void Stage::refuse(Clip& clip) {
  auto toAndFro = [](double part) { return shakesBy * std::sin(part * 6 * M_PI) * (1 - part); };
  clock.tween({look(clip, &Clip::shaken, 0, 1, toAndFro)}, shakes, Ease::linear, always);
}

void Stage::glide(Clip& clip, int frame) {
  // Starts from the frame seen now, lag included, so a new glide goes on smoothly from an
  // unfinished one. From frame 10 to 14 the lag starts at -4; if it has come to -2 when the clip
  // is sent to 20, it starts again at 12 - 20 = -8.
  const double from = clip.frame() + clip.lag;
  clip.gotoAndStop(frame);
  clock.tween({look(clip, &Clip::lag, clip.lag = from - clip.frame(), 0)}, glides, Ease::out, always);
}

void Stage::comeFrom(Clip& clip, Point from, double ms, Ease ease, const Scope& scope) {
  const Point home{clip.x, clip.y};
  // tween starts from where the clip stands, so it must be put there first.
  clip.x = from.x, clip.y = from.y;
  tween(clip, {.x = home.x, .y = home.y}, ms, ease, scope);
}

// ---------------------------------------------------------------- movement

void Stage::tween(Clip& clip, const Target& target, double ms, Ease ease, const Scope& scope, std::function<void()> done) {
  // Only values that the target names get a motion, from where they stand now; the others are left
  // alone.
  std::vector<Clock::Motion> motions;
  auto move = [&](int part, double Clip::*value, std::optional<double> to) {
    if (!to) return;
    std::weak_ptr<Clip> weak = clip.shared_from_this();
    motions.push_back({&clip, part, clip.*value, *to, [weak, value](double v) {
                         if (ClipPtr c = weak.lock()) (*c).*value = v;
                       }});
  };
  move(0, &Clip::x, target.x);
  move(1, &Clip::y, target.y);
  move(2, &Clip::rotation, target.rotation);
  move(3, &Clip::scaleX, target.scaleX);
  move(4, &Clip::scaleY, target.scaleY);
  move(5, &Clip::alpha, target.alpha);
  clock.tween(std::move(motions), ms, ease, scope, std::move(done));
}

}  // namespace stage
