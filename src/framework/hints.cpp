#include "framework/hints.h"

#include <algorithm>

#include "framework/level.h"
#include "stage/report.h"

namespace framework {

static constexpr int seenHints = 25, listedHotspots = 9;
static constexpr double handTime = 900;
static const char* const overlays[] = {"BGHintpath_mc", "FreeZoomHintpath_mc", "DownHintpath_mc", "InvenHintpath_mc"};

static bool holds(const std::vector<std::string>& list, const std::string& key) {
  return std::find(list.begin(), list.end(), key) != list.end();
}

Hints::Hints(Level& level)
    : Unit(level),
      HID(values(), "HID", 0, unsaved),
      ComeId(values(), "ComeId", 0, unsaved),
      zoomID(values(), "zoomID", 0, unsaved),
      DummyNo(values(), "DummyNo", 0, unsaved),
      invDisNo(values(), "invDisNo", 0, unsaved),
      arrShownHint(values(), "arrShownHint"),
      seeHintArr(values(), "seeHintArr", Numbered(seenHints, 0)) {}

void Hints::build() {
  glow = level.draw("Hintani_mc");
  hand = level.draw("Hand_mc");
  glow->deaf = hand->deaf = true;
  clip("mcHintContainer.but").on(Event::click, {this, &Hints::hideHint});
}

std::string Hints::keyOf(int id) const { return std::to_string(host().WalkThrough_url_no) + std::to_string(id); }

void Hints::found(const std::string& hotspot) {
  const auto& all = sheet().hotspots;
  const int number = 1 + int(std::find(all.begin(), all.end(), hotspot) - all.begin());
  if (number > std::min<int>(int(all.size()), listedHotspots)) return;
  HID = number;
  host().SarrShownHint.push_back(keyOf(number));
  host().sharedobj3["SarrShownHint"] = host().SarrShownHint;
}

void Hints::pass(int hotspot) {
  Numbered seen = seeHintArr;
  seen[size_t(hotspot)] = 1;
  seeHintArr = seen;
}

Hint Hints::search(std::initializer_list<int> numbers, std::map<int, int> shownAs) const {
  for (int number : numbers) {
    const Clip* hotspot = level.gameMc().find(sheet().hotspots[size_t(number) - 1]);
    if (!hotspot || !hotspot->visible || (*seeHintArr)[size_t(number)]) continue;
    return sceneHint(shownAs.count(number) ? shownAs[number] : number);
  }
  return {};
}

Hint Hints::conditionCheck(const CloseUpHints& hints) const {
  const std::string& here = level.scenes.label();
  const auto waiting = hints.taps.find(here);
  const Hint tap = waiting == hints.taps.end() ? Hint{} : freePointer(waiting->second);
  if (at(sheet().puzzle.label)) return level.puzzle.solved() ? tap : solutionPanel(sheet().puzzle.hintId);
  const ViewSheet* view = level.scenes.view(here);
  if (!view) return {};
  const Clip& open = clip("puz" + std::to_string(view->number));
  if (view == &sheet().views[0]) return tap && open.at("a1") ? tap : closePointer();
  if (view == &sheet().views[1]) {
    if (open.at("a1")) return tap;
    if (!open.at("a2")) return {};
    return hints.clueSeen ? solutionPanel(hints.solution) : hints.missing;
  }
  if (open.at("a1")) return hints.missing;
  return open.at("a2") ? tap : Hint{};
}

// ---------------------------------------------------------------- the way as the sheet tells it

// By the number of a close-up.
static constexpr int usualTaps[] = {0, 4, 4, 5, 5, 6}, usualWays[] = {0, 2, 4, 7, 8}, itemKey = 3, lockSolution = 5;

template <size_t size>
static int numberFor(const ViewSheet& view, int own, const int (&usual)[size]) {
  return own || view.number >= int(size) ? own : usual[view.number];
}

bool Hints::done(const ViewSheet& view) const {
  if (view.done) return level.variable(view.done->variable) >= view.done->from;
  if (!view.seen.empty()) return level.variable(view.seen) >= 1;
  return view.number != sheet().puzzle.entry || level.variable(sheet().puzzle.variable) >= sheet().puzzle.done;
}

// The cameras see who goes there: first the gadget.
bool Hints::isWatched(const ViewSheet& view) const {
  return sheet().cameras && view.scene == sheet().cameras->scene && !level.cameras.alarm1;
}

int Hints::numberOf(const ViewSheet& view) const {
  const auto& all = sheet().hotspots;
  return 1 + int(std::find(all.begin(), all.end(), "zoom" + std::to_string(view.number)) - all.begin());
}

Hint Hints::next() const {
  const auto& views = sheet().views;
  const auto waiting = std::find_if(views.begin(), views.end(), [this](const ViewSheet& view) { return !done(view); });
  const ViewSheet* next = waiting == views.end() ? nullptr : &*waiting;
  const std::string& here = level.scenes.label();
  if (const ViewSheet* open = level.scenes.view(here)) return nextInView(*open, next);
  if (!level.scenes.isMain(here)) {
    if (!level.puzzle.solved()) return solutionPanel(sheet().puzzle.hintId);
    return sheet().puzzle.machine ? freePointer(sheet().puzzle.button) : Hint{};
  }
  const std::string& there = next ? next->scene : sheet().door.scene;
  const int way = level.scenes.placeInRow(there) - level.scenes.placeInRow(here);
  if (way != 0) return freePointer(way > 0 ? sheet().onward : sheet().back);
  if (!next) return sheet().door.opens == DoorSheet::byItself ? Hint{} : freePointer(sheet().door.pointer);
  if (isWatched(*next)) return sceneHint(sheet().cameras->hint);
  const Clip* hotspot = level.gameMc().find("zoom" + std::to_string(next->number));
  return hotspot && hotspot->visible ? sceneHint(numberOf(*next)) : freePointer(sheet().puzzle.entrance);
}

Hint Hints::nextInView(const ViewSheet& open, const ViewSheet* next) const {
  if (clip("puz" + std::to_string(open.number)).answers(Event::click)) return freePointer(numberFor(open, open.tap, usualTaps));
  for (const DropRule& drop : sheet().drops)
    if (at(drop.where) && clip(drop.target).at(drop.label) && level.inventory.slotOf(drop.item))
      return itemHint(drop.item, itemKey);
  if (!next || done(open)) return closePointer();
  if (next == &open) {
    const auto& pages = sheet().solutions;
    const bool isLock = std::any_of(pages.begin(), pages.end(), [this](const auto& page) { return at(page.second); });
    return isLock ? solutionPanel(lockSolution) : freePointer(numberFor(open, open.tap, usualTaps));  // or an item lies there
  }
  if (isWatched(*next)) return wayOut(next->scene, sheet().cameras->hint, sheet().cameras->way);
  return wayOut(next->scene, numberOf(*next), numberFor(*next, next->way, usualWays));
}

// ---------------------------------------------------------------- asking

void Hints::BghintFun() {
  if (level.display.menuOpen() || level.scenes.tweenControl) return;
  level.sound.playsound("hintsnd");
  GlowVisFalseFun();
  level.display.jammerfun();  // the sign would cover what the hint shows
  ask(level.HintCountFun1());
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
  if (hint.free) return showHint();

  const host::Answer answer = level.answer([this](bool granted) { funHintCallBackFunction(granted); });
  const int number = host().WalkThrough_url_no;
  if (hint.kind == Hint::scene) {
    const bool known = holds(host().SarrShownHint, keyOf(HID));
    if (known && sheet().foundHintsFree) showHint();
    else if (known) host().reduceHint(answer, number, HID, ComeId);
    else host().deductHintPuzzleCoins(answer, number, HID, ComeId);
    return;
  }
  zoomID = hint.key;
  if (hint.kind == Hint::solution && level.puzzle.isOpen()) ComeId = sheet().puzzle.hintKind;
  if (sheet().freeCloseupHints || holds(host().ZSarrShownHint, keyOf(zoomID))) showHint();
  else host().deductHintPuzzleCoins(answer, number, zoomID, ComeId);
}

void Hints::funHintCallBackFunction(bool granted) {
  if (!granted) return;
  std::vector<int> shown = arrShownHint;
  shown.push_back(HID);
  arrShownHint = shown;
  host().cloudFun(host().WalkThrough_url_no);
  level.display.clampCoins();
  level.display.updateCoins();
  showHint();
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

// One glow serves all overlays, so at most one spot is lit.
void Hints::light(const std::string& overlay, int frame, Clip* target) {
  Clip& shows = clip(overlay);
  shows.visible = true;
  shows.gotoAndStop(frame);
  if (!target) return;
  const stage::Box area = target->bounds();
  Clip& spot = clip(overlay + ".mcHintVis");
  spot.x = area.x + area.w / 2, spot.y = area.y + area.h / 2;
  spot.add(glow);
  glow->gotoAndPlay(1);
}

void Hints::BGHintGlow() {
  auto named = sheet().glows.find(HID);
  std::string target = named != sheet().glows.end() ? named->second : size_t(HID) <= sheet().hotspots.size() && HID > 0 ? sheet().hotspots[size_t(HID) - 1] : "";
  if (target.empty() && sheet().cameras && HID == sheet().cameras->hint) target = "use1";
  light("BGHintpath_mc", HID, target.empty() ? nullptr : level.gameMc().find(target));
}

// In a close-up its own clip, in the big puzzle the machine's button, onward and back the walk buttons. Everything
// else stands in the level's sheet.
Clip* Hints::pointedAt(int pointer) const {
  if (auto named = sheet().pointers.find(pointer); named != sheet().pointers.end()) return level.gameMc().find(named->second);
  if (const ViewSheet* open = level.scenes.view(level.scenes.label())) return &clip("puz" + std::to_string(open->number));
  if (level.puzzle.isOpen()) return &clip(sheet().puzzle.clip + ".bttn");
  const auto& row = sheet().row;
  auto here = std::find(row.begin(), row.end(), level.scenes.label());
  if (here == row.end()) return nullptr;
  if (pointer == sheet().onward && here + 1 != row.end()) return level.gameMc().find(*(here + 1));
  if (pointer == sheet().back && here != row.begin()) return level.gameMc().find(*(here - 1));
  if (pointer == sheet().door.pointer) return level.gameMc().find("doora1");
  if (pointer == sheet().puzzle.entrance) return level.gameMc().find("puz" + std::to_string(sheet().puzzle.entry));
  return nullptr;
}

void Hints::DownVisible() { light("DownHintpath_mc", 2, &clip("downbt")); }

void Hints::DummyHandVis() {
  Clip* target = pointedAt(DummyNo);
  if (!target)
    stage::report("level " + std::to_string(sheet().number) + ", " + level.scenes.label(), "free pointer " + std::to_string(DummyNo) + " points at nothing");
  light("FreeZoomHintpath_mc", DummyNo, target);
}

void Hints::openPanel(int page) {
  Clip& panel = clip("mcHintContainer");
  panel.gotoAndStop(page);
  panel.visible = true;
  clip("mcHintContainer.words").visible = !sheet().tip.empty();
  clip("mcHintContainer.words.txt").say(sheet().tip);
  Clip& holder = clip("mcHintContainer.page");
  holder.clear();
  if (level.drawn("help")) holder.add(level.draw("help")).gotoAndStop(page);
}

void Hints::showSolution() {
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
  if (glow && glow->parent) glow->parent->remove(*glow);
}

// ---------------------------------------------------------------- items

// The item lights up in its slot; where it is needed, a hand shows the way from there.
void Hints::InventoryDisplay() {
  const int slot = level.inventory.slotOf(invDisNo);
  if (!slot) return;
  if (!level.inventory.isOpen()) return level.inventory.invteen([this] { InventoryDisplay(); });
  for (const DropRule& rule : sheet().drops)
    if (at(rule.where)) return GlowInventory(slot, clip(rule.target));
  Clip& spot = level.inventory.slot(slot);
  if (Clip* inner = spot.find("mj")) inner->add(glow).gotoAndPlay(1);
}

void Hints::GlowInventory(int slot, const Clip& target) {
  clip("InvenHintpath_mc").visible = true;
  Clip& anchor = clip("InvenHintpath_mc.ImcHintVis1");
  const stage::Box from = level.inventory.slot(slot).bounds(), to = target.bounds();
  anchor.x = from.x + from.w / 2, anchor.y = from.y + from.h / 2;
  anchor.visible = true;
  anchor.add(hand);
  const stage::Point there{to.x + to.w / 2, to.y + to.h / 2};
  level.input.holdFor(handTime);
  level.use.fly(invDisNo, from, there, handTime, Ease::out);  // the hand takes its picture along
  stage().tween(anchor, {.x = there.x, .y = there.y}, handTime, Ease::out, level.life, [&anchor] { anchor.visible = false; });
}

}  // namespace framework
