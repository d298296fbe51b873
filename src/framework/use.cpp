/*
 * Lets the player tap things, take items and use them, either by dragging a slot onto a clip or by
 * choosing a slot and then touching the clip. A drag runs from downFun through MoveFun on each
 * tick to upFun, which tries the sheet's drop rules and otherwise sends the item home. Both ways
 * of using an item end in use(). `globalMc` is the slot being dragged, null at other times;
 * `chosen` is the item picked, 0 for none.
 */
#include "framework/use.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "framework/level.h"
#include "framework/proofread.h"

namespace framework {

static constexpr const char* tap = "tap";
static constexpr double itemSize = 56, flight = 450, wayHome = 180;
static constexpr double lift = 26, grown = 1.3;  // a thumb doesn't hide the item that it drags

// A thing either answers with words or waits for a tap: this takes the tap away, and Click_Movefun
// and object_takenfun take the words away. The words also stay out while the thing's item has been
// taken, so that the "waits" handler from arrive() can answer.
void Use::answers(Clip& thing, int message) {
  thing.off(Event::tapOrPull, tap);
  thing.on(Event::press, {"message", [this, &thing, message] {
                            if (itsItemIsHere(thing)) return;
                            stage().refuse(thing);
                            level.display.text_funs(message);
                          }});
}

void Use::Click_Movefun(Clip& thing, Value<int>& progress, const std::string& label, const std::string& sound) {
  thing.off(Event::press, "message");
  // `armed` is the progress at the time the tap was set up, and the result is counted from it:
  // armed at 0, it gives 1, even if the handler ran twice. `thing` and `progress` are held by
  // reference and must outlive the handler.
  thing.on(Event::tapOrPull, {tap, [this, &thing, &progress, label, sound, armed = *progress] {
                                level.input.enablefalse();
                                level.sound.playsound(sound);
                                level.hints.GlowVisFalseFun();
                                progress = armed + 1;
                                thing.off(Event::tapOrPull, tap);
                                thing.gotoAndPlay(label);
                              }});
}

// ---------------------------------------------------------------- taking

void Use::object_takenfun(Clip& thing, int item, Value<int>& progress) {
  thing.off(Event::press, "message");
  thing.on(Event::tapOrPull, {tap, [this, &thing, item, &progress, armed = *progress] {
                                level.sound.playsound("itemcollect");
                                level.hints.GlowVisFalseFun();
                                thing.visible = false;
                                thing.off(Event::tapOrPull, tap);
                                level.inventory.invteen();
                                progress = armed + 2;  // the player has it, whatever ends its flight
                                level.inventory.take(item);
                                level.input.holdFor(flight);
                                const Clip& place = clip("pobjMc");
                                fly(item, thing.bounds(), {place.x, place.y}, flight, Ease::inOut);
                                // Has to follow fly(), which calls land() and so makes all slots
                                // opaque again. The slot then stays hidden until the flight lands.
                                level.inventory.slot(1).alpha = 0;
                              }});
}

void Use::fly(int item, const stage::Box& from, stage::Point to, double ms, Ease ease) {
  land();
  Clip& flies = clip("_tween1");
  flies.gotoAndStop(item);
  flies.visible = true, flies.x = from.middle().x, flies.y = from.middle().y;
  // The picture starts about as large as the thing, but not below its normal size: a box of 112 by
  // 168 gives 112 / 56 = 2, one of 40 by 40 gives 1.
  flies.scaleX = flies.scaleY = std::max(1.0, std::min(from.w, from.h) / itemSize);
  stage().tween(flies, {.x = to.x, .y = to.y, .scaleX = 1, .scaleY = 1}, ms, ease, level.life, [this] { land(); });
}

// ---------------------------------------------------------------- dragging

void Use::arrive() {
  for (const DropRule& rule : sheet().drops) {
    if (!at(rule.where)) continue;
    Clip& target = clip(rule.target);
    // The order of the cases matters: a guard blocks before anything is used, a chosen item is
    // used at once, and a clip with its own words is left to them. What remains is a nudge at the
    // slot that holds the item, with the bar opened first, or at the target.
    target.on(Event::press, {"waits", [this, &rule, &target] {
                               if (!target.at(rule.label)) return;
                               if (isWatched(rule)) return stage().refuse(target), level.display.text_funs(8);
                               if (chosen == rule.item && level.inventory.slotOf(rule.item)) return use(rule, target);
                               if (!itsItemIsHere(target) && target.answers(Event::press, "message")) return;  // which sounds, too
                               level.sound.playsound("click");
                               const int slot = level.inventory.slotOf(rule.item);
                               if (slot && !level.inventory.isOpen()) level.inventory.invteen();
                               stage().refuse(slot ? level.inventory.slot(slot) : target);
                             }});
  }
}

void Use::downFun(Touch& touch) {
  level.hints.GlowVisFalseFun();
  // A second touch during a drag would overwrite `home`, which is stored before the lift so that
  // goHome() finds the slot's place in the bar.
  if (globalMc) return;
  Clip& slot = *touch.at;
  globalMc = slot.shared_from_this();
  home = {slot.x, slot.y};
  level.inventory.showName(slot.frame());
  choose(slot.frame());
  slot.parent->toFront(slot);
  land();
  slot.y -= lift, slot.scaleX = slot.scaleY = grown;
  stage().drag(slot);
  watch = stage().clock.every(stage::Clock::tick, level.life, [this] { MoveFun(); });
}

// Whatever flew is there, also if it was on its way still: nobody has to wait for it.
void Use::land() {
  stage().clock.stopTweens(&clip("_tween1"));
  clip("_tween1").visible = false;
  for (int k = 1; k <= Inventory::slots; ++k) level.inventory.slot(k).alpha = 1;
}

// An item may move over the play field only.
void Use::MoveFun() {
  if (!globalMc) return;
  auto over = [&](const char* area) { return clip(area).bounds().overlaps(globalMc->bounds()); };
  if ((over("DragMc") || over("DragMc2")) && !over("Drag") && !over("Drag2")) return;
  cancelDrag();
}

void Use::choose(int item) {
  chosen = item;
  level.inventory.select(level.inventory.slotOf(item));
  clip("Invbox").gotoAndStop(item ? item : sheet().emptyItem);
}

void Use::goHome() {
  // Needs a drag under way, as `slot` is used unchecked.
  const ClipPtr slot = std::exchange(globalMc, nullptr);
  choose(0);
  stage().clock.cancel(watch);
  stage().drop();
  slot->x = home.x, slot->y = home.y, slot->scaleX = slot->scaleY = 1;
  level.inventory.showName(0);
}

// The slot is home at once; the eye follows its picture there.
void Use::cancelDrag() {
  if (!globalMc) return;
  const ClipPtr slot = globalMc;
  // Measured before goHome() moves and shrinks the slot, because the flight starts from here.
  const stage::Box from = slot->bounds();
  goHome();
  fly(slot->frame(), from, slot->bounds().middle(), wayHome, Ease::out);
  slot->alpha = 0;
}

// What has been pulled out of the bar is used where it is dropped. A tap on a slot chooses the item for the next tap.
void Use::upFun() {
  if (!globalMc) return;
  // The lift counts in this distance, but its 26 alone stay under 56, so a touch that hardly moves
  // is still a tap.
  const bool pulledOut = std::hypot(globalMc->x - home.x, globalMc->y - home.y) >= itemSize;
  const stage::Point place = globalMc->bounds().middle();
  const int item = globalMc->frame();
  for (const DropRule& rule : sheet().drops)
    if (pulledOut && at(rule.where) && objectHitFunction(rule)) return;
  // This clears `chosen`, so a tap's choice has to be made afterwards. `place` and `item` were
  // read while the slot was still out.
  cancelDrag();
  if (pulledOut) tryOn(place);
  else choose(item);
}

// Where it is of no use, the thing there answers as to a touch: by a closer look, or with words.
void Use::tryOn(stage::Point place) {
  const Clip* thing = stage().reached(place);
  const auto answers = [](const Clip& clip) {
    return clip.name.starts_with("zoom") || clip.name == "veil" || clip.answers(Event::press, "message");
  };
  while (thing && !answers(*thing)) thing = thing->parent;
  if (thing) after(0, [this, place] { stage().press(place), stage().release(place); });
}

bool Use::itsItemIsHere(const Clip& thing) const {
  const auto& rules = sheet().drops;
  return std::any_of(rules.begin(), rules.end(), [this, &thing](const DropRule& rule) {
    // A rule without `taken` doesn't count here, so the clip's own message is still given.
    return at(rule.where) && &clip(rule.target) == &thing && thing.at(rule.label) && !rule.taken.empty() && level.variable(rule.taken) >= 1;
  });
}

bool Use::isWatched(const DropRule& rule) const { return rule.unwatched && level.guards.awake(level.scenes.room()); }

bool Use::objectHitFunction(const DropRule& rule) {
  level.hints.GlowVisFalseFun();
  Clip& target = clip(rule.target);
  if (globalMc->frame() != rule.item || !target.at(rule.label) || !target.bounds().overlaps(globalMc->bounds())) return false;
  if (isWatched(rule)) return level.display.text_funs(8), false;
  // The drag ends first, which cancels `watch`: soundsWhileMoving() may need it for its own timer.
  goHome();
  use(rule, target);
  return true;
}

void Use::use(const DropRule& rule, Clip& target) {
  choose(0);
  level.input.enablefalse();
  level.sound.playsound(rule.sound);
  level.variable(rule.variable) += 1;
  level.inventory.visiblefalse(rule.item);
  if (rule.closesBar) level.inventory.invton();
  // Must come before soundsWhileMoving(), whose first tick would find a still clip and end the
  // loop.
  target.gotoAndPlay(rule.label);
  if (!rule.loop.empty()) soundsWhileMoving(target, rule.loop);
}

void Use::soundsWhileMoving(Clip& target, const std::string& sound) {
  loop = level.sound.loop(sound);
  // The shared pointer keeps the clip alive while it is watched. A clip that leaves the stage ends
  // the loop too, even in mid-play.
  watch = stage().clock.every(stage::Clock::tick, level.life, [this, moves = target.shared_from_this()] {
    if (moves->playing() && moves->onTheStage()) return;
    stage().clock.cancel(watch);
    level.sound.stop(loop);
  });
}

void Use::needs(const Proofreader& reader) const {
  for (const DropRule& drop : sheet().drops) {
    reader.place(drop.where, "an item is to be used in");
    reader.clip(drop.target, drop.label);
    reader.variable(drop.variable);
    if (!drop.taken.empty()) reader.variable(drop.taken);
  }
}

}  // namespace framework
