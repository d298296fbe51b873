/*
 * Gives the things in rooms and close-ups their behaviour. Each `add` enters a `Task` that tells
 * when the thing is done, and hangs scripts on the labels `a1`, `a2` and so on of its clip. A
 * script moves the clip on if the variables say that its step is over, and otherwise prepares what
 * completes the step, so a clip drawn anew finds its way back to the saved state. The number in a
 * clip's name ties it to its close-up, which is judged by the tasks with that number.
 */
#include "framework/props.h"

#include <algorithm>

#include "framework/level.h"

namespace framework {

Props::Props(Level& level) : Unit(level), puzzle14(values(), "puzzle14") {}

// Skips three characters and reads the number behind them: `abc12` gives 12, and so does
// `abc12.x`. A shorter name must not be passed.
static int numberOf(const std::string& clip) { return std::atoi(clip.c_str() + 3); }
static std::string hotspotOf(const std::string& clip) { return hotspotOf(numberOf(clip)); }

void Props::script(const std::string& clip, const std::string& label, std::function<void()> run) const {
  level.scenes.script(clip, label, std::move(run));
}

// Nothing is left to do there: the hotspot goes, and its view closes by itself.
void Props::done(const std::string& hotspot, double closes, bool chimes) const {
  // No chime when a room merely shows what was finished earlier, since the player is then not in
  // the close-up.
  if (chimes && at(hotspot)) after(closes, [this] { host().extrasdSoundFun(); });
  level.scenes.done(hotspot, closes);
}

void Props::unlock(Value<int>* unlocked, const std::function<void()>& unlocks) {
  // The variable is raised before the callback runs, so entering the room again doesn't repeat it.
  if (!unlocked || *unlocked >= 1) return;
  *unlocked = 1;
  if (unlocks) unlocks();
}

// ---------------------------------------------------------------- what is left to do

void Props::knows(const std::string& clip, Task task) {
  task.view = numberOf(clip);
  tasks.push_back(std::move(task));
}

// Where no prop stands, a close-up is done once it has been seen, or once the big puzzle behind it has ended.
bool Props::done(const ViewSheet& view) const {
  // The order decides: `gone` settles it even for a close-up never read, then reading is required,
  // and then the sheet's own `done` overrules the props.
  if (view.gone && level.reached(*view.gone)) return true;
  if (!level.hints.wasRead(view)) return false;
  if (view.done) return level.reached(*view.done);
  bool any = false;
  for (const Task& task : tasks)
    if (task.view == view.number) {
      if (!task.done()) return false;
      any = true;
    }
  if (any) return true;
  if (!view.seen.empty()) return level.variable(view.seen) >= 1;
  return view.number != sheet().puzzle.entry || level.variable(sheet().puzzle.variable) >= sheet().puzzle.done;
}

bool Props::ready(const ViewSheet& view) const {
  // A task without `ready` holds nothing up, so a close-up without tasks is ready.
  return std::all_of(tasks.begin(), tasks.end(), [&](const Task& task) { return task.view != view.number || !task.ready || task.ready(); });
}

bool Props::nothingLeftIn(const std::string& room) const {
  const auto& views = sheet().views;
  return std::all_of(views.begin(), views.end(), [&](const ViewSheet& view) { return view.scene != room || done(view); });
}

void Props::leave(int view) const {
  for (const Task& task : tasks)
    if (task.view == view && task.fallsBack) task.fallsBack();
}

void Props::pageBought() const {
  // Only a lock whose close-up the player is in hears of it.
  for (const Task& task : tasks)
    if (task.lock && at(hotspotOf(task.view))) task.lock->pageBought();
}

// Takes a step back only while the value is exactly `half`: with 1, a value of 1 drops to 0, while
// 2 stays. The variable is held by reference and must outlive the task.
static std::function<void()> fall(Value<int>& progress, int half) {
  return [&progress, half] {
    if (progress == half) progress = half - 1;
  };
}

// ---------------------------------------------------------------- covers

void Props::add(const Cover& cover) {
  const std::string hotspot = hotspotOf(cover.clip);
  knows(cover.clip, {.done = [cover] { return cover.progress >= 1; }});
  script(cover.clip, "a1", [this, cover, hotspot] {
    // What was uncovered before goes straight on, unless it comes back each time. Outside the
    // close-up no touch is prepared.
    if (cover.progress >= 1 && !cover.comesBack) clip(cover.clip).gotoAndStop("a2");
    else if (cover.free && !cover.free()) {
      if (cover.says) level.use.answers(clip(cover.clip), cover.says);
    } else if (at(hotspot)) {
      level.use.Click_Movefun(clip(cover.clip), cover.progress, "a1", cover.sound);
    }
  });
  script(cover.clip, "a2", [this, cover, hotspot] {
    if (!cover.counts) cover.progress = 1;
    if (cover.closes) done(hotspot, *cover.closes, false);
  });
}

void Props::add(const Paper& paper) {
  const std::string hotspot = hotspotOf(paper.clip);
  knows(paper.clip, {.done = [paper] { return paper.progress >= 1; }});
  script(paper.clip, "a1", [this, paper, hotspot] {
    if (at(hotspot)) clip(paper.clip).gotoAndStop("a2");
  });
  script(paper.clip, "a2", [this, paper, hotspot] {
    if (!at(hotspot)) return;
    Clip& sheet = clip(paper.clip);
    sheet.on(Event::tapOrPull, {"unfold", [this, paper, &sheet] {
                                  level.sound.playsound("paperzoom");
                                  level.hints.GlowVisFalseFun();
                                  // Set before the check below, so the touch is remembered even if
                                  // the paper can't be read yet; the handler then stays for
                                  // another try.
                                  paper.progress = 1;
                                  if (paper.legible && !paper.legible()) return stage().refuse(sheet);
                                  level.hints.noteRead(*level.scenes.view(hotspotOf(paper.clip)));
                                  sheet.off(Event::tapOrPull, "unfold");
                                  sheet.gotoAndPlay("a2");
                                }});
  });
  script(paper.clip, "a3", [] {});
}

void Props::add(const Steps& thing) {
  // With `first` 2 and two stages, the stages stand at `a2` and `a3`, and the finished thing at
  // `a4`.
  auto label = [first = thing.first](size_t stage) { return "a" + std::to_string(first + int(stage)); };
  const Step &begins = thing.stages.front(), &ends = thing.stages.back();
  // Only the first stage is taken back. With stages that reach 1 and 2, falling back turns 1 into
  // 0 and leaves 2 alone.
  knows(thing.clip, {.done = [ends] { return ends.progress >= ends.reached; }, .fallsBack = fall(begins.progress, begins.reached)});
  auto isFree = [thing] { return !thing.free || thing.free(); };
  if (thing.first > 1)
    script(thing.clip, "a1", [this, thing, isFree, label] {
      if (isFree()) clip(thing.clip).gotoAndStop(label(0));
      else level.use.answers(clip(thing.clip), 3);
    });
  for (size_t stage = 0; stage < thing.stages.size(); ++stage)
    script(thing.clip, label(stage), [this, thing, isFree, label, stage] {
      const Step& step = thing.stages[stage];
      Clip& stands = clip(thing.clip);
      // A finished stage passes on to the next label, so a saved thing walks on to its first
      // unfinished stage.
      if (step.progress >= step.reached) return stands.gotoAndStop(label(stage + 1));
      if (!isFree()) return level.use.answers(stands, 3);
      if (step.sound.empty() || !at(hotspotOf(thing.clip))) return;
      // Fills up what was skipped, so that one step more completes the stage: with `reached` 3, a
      // progress of 0 becomes 2.
      if (step.progress < step.reached - 1) step.progress = step.reached - 1;
      level.use.Click_Movefun(stands, step.progress, label(stage), step.sound);
    });
  script(thing.clip, label(thing.stages.size()), [this, thing] {
    if (thing.closes) done(hotspotOf(thing.clip), *thing.closes, thing.chimes);
  });
}

// ---------------------------------------------------------------- boxes

static int openValue(const Box& box) { return box.shut ? 2 : 1; }
// `shut` shifts the labels. With 0 the lock is at `a1` and the open box at `a2`; with 1 a lid at
// `a1` comes before them; with 2 `a1` waits for `free` and the lid is at `a2`. A lid also takes up
// progress 1, so a solved box then has 2.
static std::string labelOf(const Box& box, int step) { return "a" + std::to_string(box.shut + step); }

void Props::add(const Box& box) {
  const std::string shut = labelOf(box, 0), lock = labelOf(box, 1), open = labelOf(box, 2);
  box.lock.locks(box.clip, [this, box] { this->open(box); });
  Task task{.done = [box] { return box.progress >= openValue(box); }, .ready = box.clueSeen, .lock = &box.lock};
  // A lid lifted by a mere touch may fall shut again; one that needed an item stays open.
  if (box.shut && !box.needsItem) task.fallsBack = fall(box.progress, 1);
  knows(box.clip, task);
  if (box.shut > 1)
    script(box.clip, "a1", [this, box, shut] {
      if (box.free && !box.free()) level.use.answers(clip(box.clip), 3);
      else clip(box.clip).gotoAndStop(shut);
    });
  // `free` is asked here only for `shut` 1; with 2 the label before has already asked.
  if (box.shut) script(box.clip, shut, [this, box, shut, lock] {
    if (box.progress >= 1) clip(box.clip).gotoAndStop(lock);
    else if (box.shut == 1 && box.free && !box.free()) level.use.answers(clip(box.clip), 3);
    else if (box.needsItem) level.use.answers(clip(box.clip), box.needsItem);
    else if (at(hotspotOf(box.clip))) level.use.Click_Movefun(clip(box.clip), box.progress, shut, box.lid);
  });
  script(box.clip, lock, [this, box, open] {
    if (box.progress >= openValue(box)) clip(box.clip).gotoAndStop(open);
    else arm(box);
  });
  // Runs after the solving and again when a solved box is drawn anew, so each step here must bear
  // repeating.
  script(box.clip, open, [this, box] {
    done(hotspotOf(box.clip), box.closes, box.chimes);
    for (const std::string& other : box.hides) level.scenes.hide(other);
    box.lock.keepAnswer();
    level.display.sayOnce(box.said, 5);
  });
}

void Props::arm(const Box& box) const {
  const bool alive = box.clueSeen();
  // An earlier `message` handler goes first, since only a box whose clue is still unseen is to
  // refuse the touch.
  clip(box.clip).off(Event::press, "message");
  if (!alive) level.use.answers(clip(box.clip), 2);
  box.lock.arm(alive);
}

// From here on it can't be touched, so nobody shuts what is solved.
void Props::open(const Box& box) const {
  level.input.hold();
  // The box counts as solved from here on, not from the end of the movement. After the pause the
  // clip plays on to the open label, whose script does the rest.
  box.progress = openValue(box);
  level.scenes.announce(clip(box.clip), labelOf(box, 2));  // what springs out grows fast
  after(box.opens, [this, box] {
    box.lock.opening();
    clip(box.clip).play();
  });
}

// ---------------------------------------------------------------- items

void Props::add(const Item& item) {
  // `abc5.key` belongs to `abc5`, whose number names the close-up; without a dot the whole name is
  // used.
  const std::string around = item.clip.substr(0, item.clip.find('.'));
  knows(around, {.done = [item] { return item.progress >= 1; }});
  script(around, "a1", [this, item, around] {
    if (item.progress >= 1) return level.scenes.hide(item.clip), level.scenes.hide(hotspotOf(around));
    level.use.object_takenfun(clip(item.clip), item.number, item.progress);
  });
}

// ---------------------------------------------------------------- the way to the big puzzle

void Props::add(const WayIn& way) {
  const std::string hotspot = hotspotOf(way.clip);
  // The big puzzle decides, not the way itself: opening it is not enough, and until the puzzle is
  // solved the opening can be taken back.
  knows(way.clip, {.done = [this] { return level.variable(sheet().puzzle.variable) >= sheet().puzzle.done; },
                   .fallsBack = [this, fallsBack = fall(way.progress, way.open)] {
                     if (!level.puzzle.solved()) fallsBack();
                   }});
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
  });
  script(way.clip, "a3", [this, way, hotspot, progressOfPuzzle] {
    if (progressOfPuzzle() >= sheet().puzzle.done) return clip(way.clip).gotoAndStop("a4");
    // From the close-up the open way leads straight to the puzzle; in the room the clip itself
    // becomes the entrance and the hotspot goes.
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
  // A lever that moves by itself counts as done as soon as it is free, even before it has moved.
  knows(lever.clip, {.done = [lever] { return lever.progress >= lever.pulled || (lever.byItself && lever.free()); }});
  script(lever.clip, "a1", [this, lever] {
    if (!lever.free()) return level.use.answers(clip(lever.clip), 3);
    unlock(lever.unlocked, lever.unlocks);
    // With `pulled` 2, a progress of 0 becomes 1, so the pull is the one step left.
    if (lever.progress < lever.pulled - 1) lever.progress = lever.pulled - 1;
    clip(lever.clip).gotoAndStop("a2");
  });
  script(lever.clip, "a2", [this, lever, hotspot] {
    if (lever.progress >= lever.pulled) return clip(lever.clip).gotoAndStop("a3");
    if (lever.byItself) {
      level.sound.playsound(lever.sound);
      level.ending.soonFree = true;
      clip(lever.clip).play();
    } else if (at(hotspot)) {
      level.use.Click_Movefun(clip(lever.clip), lever.progress, "a2", lever.sound);
    }
  });
  script(lever.clip, "a3", [this, lever, hotspot] {
    // A lever that played by itself arrives with its progress still short, so it is set here and
    // the ending is told.
    if (lever.progress < lever.pulled) {
      lever.progress = lever.pulled;
      level.ending.doora1fun1();  // it may have waited for this
    }
    done(hotspot, lever.closes, false);
  });
}

// ---------------------------------------------------------------- the dust bin

void Props::arrive() {
  Clip* bin = level.gameMc().find("dust_bin");
  if (!bin) return;
  if (puzzle14 >= 1) bin->gotoAndStop(bin->frames());
  else bin->on(Event::tapOrPull, {this, &Props::dust_binfun});
}

void Props::dust_binfun() {
  Clip& bin = clip("dust_bin");
  bin.off(Event::tapOrPull);
  // The bin counts as opened from the touch on, even if its movement is never seen to the end.
  puzzle14 = 1;
  // Input stays held until the bin reaches `a2`; the number kept here lets go of just this hold.
  const int held = level.input.hold();
  level.sound.playsound("dustbin");
  bin.onLabel("a2", [this, &bin, held] {
    bin.stop();
    level.input.release(held);
  });
  bin.play();
}

}  // namespace framework
