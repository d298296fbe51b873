#include "framework/props.h"

#include "framework/level.h"

namespace framework {

std::string Props::hotspotOf(const std::string& clip) const { return "zoom" + clip.substr(3); }

void Props::script(const std::string& clip, const std::string& label, std::function<void()> run) const {
  level.scenes.script(clip, label, std::move(run));
}

// Nothing is left to do there: the hotspot goes, and its view closes by itself.
void Props::done(const std::string& hotspot, double closes, bool chimes) const {
  if (chimes && at(hotspot)) host().extrasdSoundFun();
  level.scenes.done(hotspot, closes);
}

void Props::unlock(Value<int>* unlocked, const std::function<void()>& unlocks) {
  if (!unlocked || *unlocked >= 1) return;
  *unlocked = 1;
  if (unlocks) unlocks();
}

// ---------------------------------------------------------------- covers

void Props::add(const Cover& cover) {
  const std::string hotspot = hotspotOf(cover.clip);
  script(cover.clip, "a1", [this, cover, hotspot] {
    if (cover.progress >= 1 && !cover.comesBack) clip(cover.clip).gotoAndStop("a2");
    else if (at(hotspot) && (!cover.free || cover.free()))
      level.use.Click_Movefun(clip(cover.clip), cover.progress, "a1", cover.sound);
  });
  script(cover.clip, "a2", [this, cover, hotspot] {
    if (!cover.counts) cover.progress = 1;
    if (cover.closes) done(hotspot, *cover.closes, false);
  });
}

// ---------------------------------------------------------------- boxes

void Props::add(const Box& box) {
  auto label = [&box](int step) { return "a" + std::to_string(box.shut + step); };
  const std::string shut = label(0), lock = label(1), open = label(2);
  boxes.emplace(box.clip, box);
  if (box.shut > 1)
    script(box.clip, "a1", [this, box, shut] {
      if (box.free && !box.free()) level.use.answers(clip(box.clip), 3);
      else clip(box.clip).gotoAndStop(shut);
    });
  script(box.clip, shut, [this, box, shut, lock] {
    if (box.progress >= 1) clip(box.clip).gotoAndStop(lock);
    else if (box.needsItem) level.use.answers(clip(box.clip), box.needsItem);
    else if (at(hotspotOf(box.clip))) level.use.Click_Movefun(clip(box.clip), box.progress, shut, box.lid);
  });
  script(box.clip, lock, [this, box, open] {
    if (box.progress >= 2) clip(box.clip).gotoAndStop(open);
    else box.lock();
  });
  script(box.clip, open, [this, box] {
    done(hotspotOf(box.clip), box.closes, box.chimes);
    for (const std::string& other : box.hides) level.scenes.hide(other);
    if (box.opened) box.opened();
    level.display.sayOnce(box.said, 5);
  });
}

// From here on it can't be touched, so nobody shuts what is solved.
void Props::open(const std::string& name) {
  const Box& box = boxes.at(name);
  level.input.hold();
  box.progress = 2;
  after(box.opens, [this, name] { clip(name).play(); });
}

void Props::add(const WheelBox& box) {
  auto arm = [this, box] {
    const Lock lock{.clip = clip(box.clip),
                    .answer = box.answer,
                    .progress = box.progress,
                    .opensFrom = "a" + std::to_string(box.shut + 1),
                    .effect = box.effect,
                    .wheel = box.wheel,
                    .button = box.button,
                    .opens = box.opens,
                    .startsAtOne = box.startsAtOne,
                    .opensSilently = box.opensSilently,
                    .turned = box.turned};
    if (box.clueSeen()) return level.locks.openLock(lock);
    level.locks.openLockstop(lock, box.keepsWheels);
    level.use.answers(clip(box.clip), 2);
  };
  auto showAnswer = [this, box] {
    for (size_t k = 1; box.showsAnswer && k <= box.answer.size(); ++k)
      clip(box.clip + "." + box.wheel + std::to_string(k)).gotoAndStop(box.answer[k]);
  };
  add(Box{.clip = box.clip,
          .progress = box.progress,
          .lock = arm,
          .lid = box.lid,
          .needsItem = box.needsItem,
          .shut = box.shut,
          .closes = box.closes,
          .chimes = box.chimes,
          .opened = showAnswer,
          .hides = box.hides,
          .said = box.said});
}

// ---------------------------------------------------------------- items

void Props::add(const Item& item) {
  const std::string around = item.clip.substr(0, item.clip.find('.'));
  script(around, "a1", [this, item, around] {
    if (item.progress < 1) return level.use.object_takenfun(clip(item.clip), item.number, item.progress);
    level.scenes.hide(item.clip), level.scenes.hide(hotspotOf(around));
  });
}

// ---------------------------------------------------------------- the way to the big puzzle

void Props::add(const WayIn& way) {
  const std::string hotspot = hotspotOf(way.clip);
  auto progressOfPuzzle = [this] { return *level.variable(sheet().puzzle.variable); };
  script(way.clip, "a1", [this, way, progressOfPuzzle] {
    if (Clip* inside = clip(way.clip).find("puzzle")) inside->visible = progressOfPuzzle() >= sheet().puzzle.waiting;
    if (!way.free()) return level.use.answers(clip(way.clip), 3);
    unlock(way.unlocked, way.unlocks);
    clip(way.clip).gotoAndStop("a2");
  });
  script(way.clip, "a2", [this, way, hotspot] {
    if (way.progress >= way.open) clip(way.clip).gotoAndStop("a3");
    if (way.progress >= way.open || !(way.opensInRoom || at(hotspot))) return;
    level.use.Click_Movefun(clip(way.clip), way.progress, "a2", way.sound);
    if (way.waits) way.waits();
  });
  script(way.clip, "a3", [this, way, hotspot, progressOfPuzzle] {
    if (progressOfPuzzle() >= sheet().puzzle.done) return clip(way.clip).gotoAndStop("a4");
    if (at(hotspot)) return level.scenes.go(sheet().puzzle.label);
    level.scenes.hide(hotspot);
    level.puzzle.entrance(clip(way.clip));
  });
  script(way.clip, "a4", [this, way, hotspot] {
    done(hotspot, way.closes, way.chimes);
  });
}

// ---------------------------------------------------------------- levers

void Props::add(const Lever& lever) {
  const std::string hotspot = hotspotOf(lever.clip);
  script(lever.clip, "a1", [this, lever] {
    if (!lever.free()) return level.use.answers(clip(lever.clip), 3);
    unlock(lever.unlocked, lever.unlocks);
    if (lever.progress < lever.pulled - 1) lever.progress = lever.pulled - 1;
    clip(lever.clip).gotoAndStop("a2");
  });
  script(lever.clip, "a2", [this, lever, hotspot] {
    if (lever.progress >= lever.pulled) return clip(lever.clip).gotoAndStop("a3");
    if (lever.byItself) {
      level.sound.playsound(lever.sound);
      lever.progress = lever.pulled;
      clip(lever.clip).play();
    } else if (at(hotspot)) {
      level.use.Click_Movefun(clip(lever.clip), lever.progress, "a2", lever.sound);
    }
  });
  script(lever.clip, "a3", [this, lever, hotspot] {
    done(hotspot, lever.closes, false);
  });
}

}  // namespace framework
