/*
 * Works out the next useful step and shows it. `next()` picks the first view that isn't done, and
 * `to()` turns it into a Hint according to where the player stands: in a close-up, in a room or at
 * the big puzzle. `ask()` copies that Hint into the shared fields (`HID`, `ComeId`, `zoomID`,
 * `DummyNo`, `invDisNo`), and the showing methods read them back, so they must be set before
 * anything is shown. Pointers and close hints are shown at once; other kinds may first wait for
 * the host's answer.
 */
#include "framework/hints.h"

#include <algorithm>

#include "framework/level.h"
#include "framework/proofread.h"
#include "stage/report.h"

namespace framework {

static constexpr int listedHotspots = 9;
static constexpr double handTime = 900, handRests = 900;
static const char* const overlays[] = {"BGHintpath_mc", "FreeZoomHintpath_mc", "DownHintpath_mc", "InvenHintpath_mc"};

// The five fields of the last request are marked unsaved; the lists of spots shown and close-ups
// read are not.
Hints::Hints(Level& level)
    : Unit(level),
      HID(values(), "HID", 0, unsaved),
      ComeId(values(), "ComeId", 0, unsaved),
      zoomID(values(), "zoomID", 0, unsaved),
      DummyNo(values(), "DummyNo", 0, unsaved),
      invDisNo(values(), "invDisNo", 0, unsaved),
      arrShownHint(values(), "arrShownHint"),
      read(values(), "read") {}

void Hints::build() {
  glow = level.draw("Hintani_mc");
  hand = level.draw("Hand_mc");
  // Deaf, so that neither takes the touch meant for the thing it lies on.
  glow->deaf = hand->deaf = true;
  clip("mcHintContainer.but").on(Event::click, {this, &Hints::hideHint});
}

// The two numbers are joined as text: a WalkThrough_url_no of 7 and an id of 12 give "712".
std::string Hints::keyOf(int id) const { return std::to_string(host().WalkThrough_url_no) + std::to_string(id); }

void Hints::found(const std::string& hotspot) {
  const int number = numberOf(hotspot);
  // An unlisted hotspot gets the list's size plus one and is dropped here. With 5 hotspots an
  // unknown name gives 6; with 12 the limit is 9, so the tenth isn't recorded either.
  if (number > std::min<int>(int(sheet().hotspots.size()), listedHotspots)) return;
  HID = number;
  host().SarrShownHint.push_back(keyOf(number));
  host().sharedobj3["SarrShownHint"] = host().SarrShownHint;
}

// ---------------------------------------------------------------- the way as the sheet tells it

// By the number of a close-up.
static constexpr int usualTaps[] = {0, 4, 4, 5, 5, 6}, usualWays[] = {0, 2, 4, 7, 8}, laterWays = 10;

// The sheet's own value wins, then the table. Close-up 3 without a tap gets 5; from number 6 on
// there is no entry, and an unset tap stays 0.
static int tapAt(const ViewSheet& view) {
  return view.tap || view.number >= int(std::size(usualTaps)) ? view.tap : usualTaps[view.number];
}
// Without a way of its own, close-up 4 gets 8 from the table and close-up 5 gets 10 + 5 = 15.
static int wayTo(const ViewSheet& view) {
  if (view.way) return view.way;
  return view.number < int(std::size(usualWays)) ? usualWays[view.number] : laterWays + view.number;
}

static Hint sceneHint(const Obstacle& first) { return sceneHint(first.hint, first.way, first.gadget); }
static Hint wayOut(const std::string& scene, const Obstacle& first) {
  return wayOut(scene, first.hint, first.way, first.gadget);
}

// Counts from 1. A name that isn't listed gives the size plus one, which callers compare with the
// size.
int Hints::numberOf(const std::string& hotspot) const {
  const auto& all = sheet().hotspots;
  return 1 + int(std::find(all.begin(), all.end(), hotspot) - all.begin());
}

Hint Hints::next() const {
  const auto& views = sheet().views;
  const auto isWaiting = [this](const ViewSheet& view) { return !level.props.done(view); };
  const auto waiting = std::find_if(views.begin(), views.end(), isWaiting);
  // Null means that every view is done, and the hint then leads to the exit.
  return to(waiting == views.end() ? nullptr : &*waiting);
}

Hint Hints::to(const ViewSheet* next) const {
  const std::string& here = level.scenes.label();
  if (const ViewSheet* open = level.scenes.view(here)) return nextInView(*open, next);
  if (level.scenes.isMain(here)) {
    const Hint hint = nextInRoom(next);
    // Scene hints are looked up by their number, other kinds as 0. A match replaces the hint with
    // a pointer, which ask() shows without the host.
    const auto free = sheet().freeHints.find(hint.kind == Hint::scene ? hint.number : 0);
    return free == sheet().freeHints.end() ? hint : freePointer(free->second);
  }
  // Neither a close-up nor a main room, so the player is at the big puzzle.
  if (!level.puzzle.solved()) return solutionPanel(sheet().puzzle.hintId);
  return sheet().puzzle.machine ? freePointer(sheet().puzzle.button) : Hint{};
}

Hint Hints::nextInRoom(const ViewSheet* next) const {
  const std::string& here = level.scenes.label();
  const Guard* guard = level.guards.in(here);
  const std::string& there = next ? next->scene : sheet().door.scene;
  // The sign gives the direction: from place 2 to place 0 the difference is -2, so the hint points
  // back. With no view left, the goal is the room with the door. A guard who bars the way out
  // comes before the walk button.
  if (const int way = level.scenes.placeInRow(there) - level.scenes.placeInRow(here)) {
    if (const Obstacle gate = guard ? guard->leaving() : Obstacle{}) return sceneHint(gate);
    return freePointer(way > 0 ? sheet().onward : sheet().back);
  }
  // The order matters: first the guard who bars the next view, then an item that can be used here,
  // and after that the exit or the view itself.
  if (const Obstacle first = guard && next ? guard->before() : Obstacle{}) return sceneHint(first);
  if (const Hint item = waitingItem()) return item;
  if (!next) return toExit();
  const std::string hotspot = hotspotOf(next->number);
  const Clip* shown = level.gameMc().find(hotspot);
  // A hotspot that can't be seen yet is reached through the puzzle, so its entrance is shown
  // instead.
  if (!shown || !shown->visible) return freePointer(sheet().puzzle.entrance);
  return sceneHint(numberOf(hotspot), wayTo(*next), next->uncovered);
}

Hint Hints::toExit() const {
  // A door listed among the hotspots gets a scene hint; otherwise a free pointer serves, or
  // nothing if it opens by itself.
  if (const int number = numberOf("doora1"); number <= int(sheet().hotspots.size())) return sceneHint(number);
  return sheet().door.opens == DoorSheet::byItself ? Hint{} : freePointer(sheet().door.pointer);
}

// Something here waits for an item that the player has.
Hint Hints::waitingItem() const {
  for (const DropRule& drop : sheet().drops)
    if (at(drop.where) && clip(drop.target).at(drop.label) && level.inventory.slotOf(drop.item))
      return itemHint(drop.item, drop.key);
  return {};
}

Hint Hints::nextInView(const ViewSheet& open, const ViewSheet* next) const {
  const bool done = level.props.done(open), waits = clip(clipOf(open.number)).answers(Event::tapOrPull);
  const Guard* guard = level.guards.in(open.scene);
  // While the guard is awake this close-up is of no use, so the way out leads to what stops him.
  // This comes before the tap, which would otherwise be pointed at.
  if (open.watched == ViewSheet::useless && guard && guard->awake() && (waits || next == &open))
    return wayOut(open.scene, guard->before());
  // A clip that waits for a tap is pointed at if the view is done, is next or is ready; otherwise
  // the later tests end in closing the close-up.
  if (waits && (done || next == &open || level.props.ready(open))) return freePointer(tapAt(open));
  if (const Hint item = waitingItem()) return item;
  if (!next || done || waits) return closePointer();  // its clue lies elsewhere
  if (next == &open) {
    const auto& pages = sheet().solutions;
    // A solution page for this scene marks it as a lock, whose solution is offered; without one a
    // free pointer shows where to tap.
    const bool isLock = std::any_of(pages.begin(), pages.end(), [this](const auto& page) { return at(page.second); });
    return isLock ? solutionPanel(open.solution) : freePointer(tapAt(open));  // or an item lies there
  }
  // From here on the next view is another one. A barred way out of this room comes first, then a
  // guard in the next view's room, then the hotspot itself.
  if (const Obstacle gate = guard && next->scene != open.scene ? guard->leaving() : Obstacle{})
    return wayOut(open.scene, gate);
  const Guard* theirs = level.guards.in(next->scene);
  if (const Obstacle first = theirs ? theirs->before() : Obstacle{}) return wayOut(next->scene, first);
  return wayOut(next->scene, numberOf(hotspotOf(next->number)), wayTo(*next), next->uncovered);
}

// ---------------------------------------------------------------- what could be read

void Hints::noteRead(const ViewSheet& view) {
  if (wasRead(view) || level.guards.awake(view.scene)) return;
  std::vector<int> all = read;
  all.push_back(view.number);
  read = all;
}

// Of what no guard can spoil, a look is enough.
bool Hints::wasRead(const ViewSheet& view) const {
  // Views that can't be spoilt count as read at once, so noteRead() enters nothing for them.
  const bool spoilt = view.watched == ViewSheet::useless && (view.paper || !view.seen.empty());
  return !spoilt || std::ranges::count(*read, view.number);
}

// ---------------------------------------------------------------- asking

void Hints::BghintFun() {
  level.sound.playsound("hintsnd");
  GlowVisFalseFun();
  ask(level.HintCountFun1());
}

// The way out of a close-up and the spot that it lights up in the room are one help.
static bool isSpot(const Hint& hint) { return hint.kind == Hint::scene || hint.kind == Hint::wayOut; }

// Nobody pays for a hint at what they have found, nor twice for the same one.
bool Hints::isFree(const Hint& hint) const {
  // A key of 0 is in no register and is skipped. A spot is free once any register has its number:
  // after spot 3 has glowed, both the scene hint and the way out to it are free.
  if (hint.free || !hint || hint.kind == Hint::pointer || hint.kind == Hint::close) return true;
  if (hint.kind != Hint::scene && sheet().freeCloseupHints) return true;
  if (hint.key && std::ranges::count(host().ZSarrShownHint, keyOf(hint.key))) return true;
  return isSpot(hint) && (sheet().freeHints.count(hint.number) || std::ranges::count(*arrShownHint, hint.number) ||
                          std::ranges::count(host().SarrShownHint, keyOf(hint.number)) ||
                          std::ranges::count(host().sceneHints, keyOf(hint.number)));
}

void Hints::ask(const Hint& hint) {
  if (!hint) {
    if (sheet().noHintNotice) {
      clip("Hintnot_mc").gotoAndStop(2);
      stage().clock.after(300, level.life, [this] { clip("Hintnot_mc").gotoAndStop(1); });
    }
    return;
  }
  if (hint.kind == Hint::close) return DownVisible();
  if (hint.kind == Hint::pointer) {
    DummyNo = hint.number;
    return DummyHandVis();
  }
  ComeId = hint.kind;
  if (hint.kind == Hint::item) invDisNo = hint.number;
  else if (hint.kind != Hint::solution) HID = hint.number;
  if (!hint.leadsTo.empty()) level.scenes.backFrame1 = hint.leadsTo;
  zoomID = hint.key;
  // The sheet may give the big puzzle another kind. Any value outside 0 to 2 still opens the
  // solution in showHint(), but pageBought() runs for Hint::solution alone.
  if (hint.kind == Hint::solution && level.puzzle.isOpen()) ComeId = sheet().puzzle.hintKind;

  // A late answer leads nobody out of another close-up than the one that asked.
  const host::Answer answer = level.answer([this, here = level.scenes.label()](bool granted) {
    funHintCallBackFunction(granted && (ComeId != Hint::wayOut || at(here)));
  });
  const int number = host().WalkThrough_url_no;
  const bool found = isSpot(hint) && std::ranges::count(host().SarrShownHint, keyOf(HID));
  // Found spots are tested before isFree(), which would also accept them; unless the sheet makes
  // them free, they go through reduceHint(). A way out is sent as Hint::scene with its HID, so the
  // host gets the same pair as for the glow in the room.
  if (found && !sheet().foundHintsFree) host().reduceHint(answer, number, HID, Hint::scene);
  else if (isFree(hint)) showHint();
  else if (isSpot(hint)) host().deductHintPuzzleCoins(answer, number, HID, Hint::scene);
  else host().deductHintPuzzleCoins(answer, number, zoomID, ComeId);
}

// Free hints skip this and call showHint() directly, so they neither refresh the coins nor reach
// cloudFun().
void Hints::funHintCallBackFunction(bool granted) {
  if (!granted) return;
  level.display.updateCoins();
  level.display.showPrice();
  showHint();
  if (ComeId == Hint::solution) level.props.pageBought();
  host().cloudFun(host().WalkThrough_url_no);
}

// ---------------------------------------------------------------- showing

void Hints::showHint() {
  switch (*ComeId) {
    case Hint::scene: return BGHintGlow();
    case Hint::wayOut:
      if (level.scenes.view(level.scenes.label())) level.scenes.downbtnfun1();
      return;
    case Hint::item: return InventoryDisplay();
    default: return showSolution();
  }
}

// One glow serves all overlays, so at most one spot is lit. No sign covers it.
void Hints::light(const std::string& overlay, int frame, Clip* target) {
  level.display.jammerfun();
  Clip& shows = clip(overlay);
  shows.visible = true;
  shows.gotoAndStop(frame);
  // Without a target the overlay still shows its frame, but nothing glows.
  if (!target) return;
  const stage::Point middle = target->bounds().middle();
  Clip& spot = clip(overlay + ".mcHintVis");
  spot.x = middle.x, spot.y = middle.y;
  spot.add(glow);
  glow->gotoAndPlay(1);
}

void Hints::BGHintGlow() {
  // Entered once, after which isFree() lets the same spot through; the price is shown anew for
  // that reason.
  if (!std::ranges::count(*arrShownHint, *HID)) {
    std::vector<int> shown = arrShownHint;
    shown.push_back(HID);
    arrShownHint = shown;
    level.display.showPrice();
  }
  std::string target;
  // HID counts from 1, so 3 reads entry 2. A number beyond the list, or an empty entry, is left to
  // the guards.
  if (HID > 0 && size_t(HID) <= sheet().hotspots.size()) target = sheet().hotspots[size_t(HID) - 1];
  if (target.empty()) target = level.guards.target(HID);
  light("BGHintpath_mc", HID, target.empty() ? nullptr : level.gameMc().find(target));
}

// In a close-up its own clip, in the big puzzle the machine's button, onward and back the walk buttons. Everything
// else stands in the level's sheet.
Clip* Hints::pointedAt(int pointer) const {
  // The sheet's own pointers come first and hold in every scene. In a main room the walk buttons
  // bear the name of the neighbouring scene, and at either end of the row there is none to find.
  if (auto named = sheet().pointers.find(pointer); named != sheet().pointers.end()) return level.gameMc().find(named->second);
  if (const ViewSheet* open = level.scenes.view(level.scenes.label())) return &clip(clipOf(open->number));
  if (level.puzzle.isOpen()) return &clip(sheet().puzzle.clip + ".bttn");
  const auto& row = sheet().row;
  auto here = std::find(row.begin(), row.end(), level.scenes.label());
  if (here == row.end()) return nullptr;
  if (pointer == sheet().onward && here + 1 != row.end()) return level.gameMc().find(*(here + 1));
  if (pointer == sheet().back && here != row.begin()) return level.gameMc().find(*(here - 1));
  if (pointer == sheet().door.pointer) return level.gameMc().find("doora1");
  if (pointer == sheet().puzzle.entrance) return level.gameMc().find(clipOf(sheet().puzzle.entry));
  return nullptr;
}

void Hints::DownVisible() { light("DownHintpath_mc", 2, &clip("downbt")); }

void Hints::DummyHandVis() {
  Clip* target = pointedAt(DummyNo);
  if (!target)
    stage::report("level " + std::to_string(sheet().number) + ", " + level.scenes.label(),
                  "free pointer " + std::to_string(DummyNo) + " points at nothing");
  light("FreeZoomHintpath_mc", DummyNo, target);
}

void Hints::openPanel(int page) {
  GlowVisFalseFun();
  Clip& panel = clip("mcHintContainer");
  panel.gotoAndStop(page);
  panel.visible = true;
  stage().lookFirst();
  clip("mcHintContainer.words").visible = !sheet().tip.empty();
  // Part 1 uses the bare key; part 2 of the tip "x" reads "x.2".
  clip("mcHintContainer.words.txt").say(sheet().tip + (level.puzzle.part > 1 ? "." + std::to_string(level.puzzle.part) : ""));
  Clip& holder = clip("mcHintContainer.page");
  holder.clear();
  if (level.drawn("help")) holder.add(level.draw("help")).gotoAndStop(page);
  if (Clip* parts = holder.find("part")) parts->gotoAndStop(level.puzzle.part);
  // A page that lists moves begins with this button: they lead on from the puzzle's start.
  if (Clip* again = holder.find("startagain"))
    again->on(Event::click, {"startagain", [this, again] {
                               level.puzzle.restfun1();
                               again->gotoAndStop(2);
                             }});
}

void Hints::showSolution() {
  // If several pages name this scene, the last one stays in the panel.
  for (const auto& [page, where] : sheet().solutions)
    if (at(where)) openPanel(page);
  if (at(sheet().puzzle.label)) level.puzzle.hintBought();
}

void Hints::BghintFun123() {
  level.sound.playsound("puzhint");
  openPanel(2);
}

void Hints::hideHint() {
  level.sound.playsound(sheet().closesHelp);
  clip("mcHintContainer").visible = false;
}

void Hints::GlowVisFalseFun() {
  for (auto overlay : overlays) clip(overlay).visible = false;
  clip("Hintnot_mc").gotoAndStop(1);
  // `glow` is null until build(), and has no parent while nothing is lit. Hiding the overlays also
  // ends the hand's round, since leadItem() checks its overlay before it repeats.
  if (glow && glow->parent) glow->parent->remove(*glow);
}

// ---------------------------------------------------------------- items

// The item lights up in its slot; where it is needed, a hand shows the way from there.
void Hints::InventoryDisplay() {
  const int slot = level.inventory.slotOf(invDisNo);
  if (!slot) return;
  // Slots have their final place only in an open bar, so this opens it first and then starts over,
  // looking the slot up again.
  if (!level.inventory.isOpen()) return level.inventory.invteen([this] { InventoryDisplay(); });
  for (const DropRule& rule : sheet().drops)
    if (at(rule.where)) return GlowInventory(slot, clip(rule.target));
  Clip& spot = level.inventory.slot(slot);
  if (Clip* inner = spot.find("mj")) inner->add(glow).gotoAndPlay(1);
}

void Hints::GlowInventory(int slot, const Clip& target) {
  clip("InvenHintpath_mc").visible = true;
  // Input is held for the first flight; the repeats go straight to leadItem() and hold nothing.
  level.input.holdFor(handTime);
  leadItem(slot, target);
}

// Again and again, until the next touch.
void Hints::leadItem(int slot, const Clip& target) {
  Clip& anchor = clip("InvenHintpath_mc.ImcHintVis1");
  const stage::Box from = level.inventory.slot(slot).bounds();
  anchor.x = from.middle().x, anchor.y = from.middle().y;
  anchor.visible = true;
  anchor.add(hand);
  const stage::Point there = target.bounds().middle();
  // Picture and hand share start, goal, time and easing, so they travel together.
  level.use.fly(invDisNo, from, there, handTime, Ease::out);  // the hand takes its picture along
  stage().tween(anchor, {.x = there.x, .y = there.y}, handTime, Ease::out, level.life, [&anchor] { anchor.visible = false; });
  // The earlier repeat is cancelled so that a single round runs. The next starts after 900 + 900 =
  // 1800 ms, if the overlay is still visible.
  stage().clock.cancel(leadsAgain);
  leadsAgain = after(handTime + handRests, [this, slot, &target] {
    if (clip("InvenHintpath_mc").visible) leadItem(slot, target);
  });
}

void Hints::needs(const Proofreader& reader) const {
  for (const std::string& hotspot : sheet().hotspots)
    if (!hotspot.empty()) reader.clip(hotspot);
  for (const auto& [number, target] : sheet().pointers) reader.clip(target);
  if (!sheet().tip.empty()) reader.text(sheet().tip);
  const std::string pages = "level" + std::to_string(sheet().number) + "/help";
  for (const auto& [page, where] : sheet().solutions)
    reader.expect(stage().drawings.has(pages) && level.draw("help")->frames() >= page,
                  "the solution of `" + where + "` is missing: page " + std::to_string(page) + " of art/" + pages + ".svg");
}

}  // namespace framework
