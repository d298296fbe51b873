#include "framework/use.h"

#include "framework/level.h"

namespace framework {

static constexpr const char* tap = "tap";

void Use::answers(Clip& thing, int message) {
  thing.off(Event::click, tap);
  thing.on(Event::press, {"message", [this, message] { level.display.text_funs(message); }});
}

void Use::Click_Movefun(Clip& thing, Value<int>& progress, const std::string& label, const std::string& sound) {
  thing.off(Event::press, "message");
  thing.on(Event::click, {tap, [this, &thing, &progress, label, sound, armed = *progress] {
                            level.input.enablefalse();
                            if (!sound.empty()) level.sound.playsound(sound);
                            level.hints.GlowVisFalseFun();
                            progress = armed + 1;
                            thing.off(Event::click, tap);
                            thing.gotoAndPlay(label);
                          }});
}

// ---------------------------------------------------------------- taking

void Use::object_takenfun(Clip& thing, int item, Value<int>& progress) {
  thing.off(Event::press, "message");
  thing.on(Event::click, {tap, [this, &thing, item, &progress, armed = *progress] {
                            level.sound.playsound("itemcollect");
                            level.hints.GlowVisFalseFun();
                            thing.visible = false;
                            thing.off(Event::click, tap);
                            level.inventory.invteen();
                            Clip& flies = clip("_tween1");
                            Clip& target = clip("pobjMc");
                            flies.gotoAndStop(item);
                            flies.visible = true, flies.x = 394, flies.y = 225;
                            const int held = level.input.hold();
                            stage().tween(flies, {.x = target.x, .y = target.y}, 100, Ease::out, level.life, [this, &flies, item, &progress, armed, held] {
                              flies.visible = false;
                              progress = armed + 2;
                              level.inventory.take(item);
                              level.input.release(held);
                            });
                          }});
}

// ---------------------------------------------------------------- dragging

void Use::downFun(Touch& touch) {
  level.hints.GlowVisFalseFun();
  if (globalMc) return;
  Clip& slot = *touch.at;
  globalMc = slot.shared_from_this();
  home = {slot.x, slot.y};
  level.inventory.showName(slot.frame());
  level.inventory.select(slot.name.back() - '0');
  slot.parent->toFront(slot);
  clip("Invbox").gotoAndStop(slot.frame());
  stage().drag(slot);
  watch = stage().clock.every(stage::Clock::tick, level.life, [this] { MoveFun(); });
}

// An item may move over the play field only.
void Use::MoveFun() {
  if (!globalMc) return;
  auto over = [&](const char* area) { return clip(area).bounds().overlaps(globalMc->bounds()); };
  if ((over("DragMc") || over("DragMc2")) && !over("Drag") && !over("Drag2")) return;
  cancelDrag();
}

void Use::goHome() {
  stage().clock.cancel(watch);
  stage().drop();
  globalMc->x = home.x, globalMc->y = home.y;
  globalMc = nullptr;
  level.inventory.showName(0);
}

void Use::cancelDrag() {
  if (globalMc) goHome();
}

void Use::upFun() {
  if (!globalMc) return;
  for (const DropRule& rule : sheet().drops)
    if (at(rule.where) && objectHitFunction(rule)) break;
  cancelDrag();
}

bool Use::objectHitFunction(const DropRule& rule) {
  level.hints.GlowVisFalseFun();
  Clip& target = clip(rule.target);
  if (globalMc->frame() != rule.item || !target.at(rule.label) || !target.bounds().overlaps(globalMc->bounds())) return false;
  goHome();
  level.input.enablefalse();
  if (!rule.sound.empty()) level.sound.playsound(rule.sound);
  level.variable(rule.variable) += 1;
  level.inventory.visiblefalse(rule.item);
  clip("Invbox").gotoAndStop(sheet().emptyItem);
  level.hints.reomvFin1 = true;
  target.gotoAndPlay(rule.label);
  return true;
}

}  // namespace framework
