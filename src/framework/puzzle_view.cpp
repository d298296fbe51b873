/*
 * Takes the big puzzle from the arrival in its view to the way back. The level's progress variable
 * says how far it is, and each arrival reads it: done leads straight on, solved jumps to the
 * solved label, anything less lays the pieces out. A solution by hand and a granted skip both
 * raise that variable, hold the input and bring the clip to the same label, where `finish` takes
 * over. From there a figure, a pause or a machine with its button leads to `hk123`, which marks
 * the puzzle done and goes back.
 */
#include "framework/puzzle_view.h"

#include <algorithm>
#include <utility>

#include "framework/level.h"
#include "framework/proofread.h"

namespace framework {

static const char* const buttons[] = {"skipbtn", "videobtn", "hintbtn", "paidhint", "resetbtn", "walkpan"};
static const char* const prices[] = {"sicon", "vicon", "hicon"};

PuzzleView::PuzzleView(Level& level) : Unit(level), videoID1(values(), "videoID1", 1, unsaved) {}

bool PuzzleView::isOpen() const { return at(sheet().puzzle.label); }
bool PuzzleView::solved() const { return level.variable(sheet().puzzle.variable) >= sheet().puzzle.solved; }
Clip& PuzzleView::panel(std::string_view name) const { return clip("scont.skippanels." + std::string(name)); }

bool PuzzleView::bought(const std::vector<std::string>& keys, bool all) const {
  return all || std::ranges::count(keys, level.hints.keyOf(videoID1));
}

// ---------------------------------------------------------------- opening and closing

void PuzzleView::arrive() {
  const PuzzleSheet& view = sheet().puzzle;
  // A hold number left from an earlier visit is dropped; with it still in `held`, `lock` would
  // take no new hold.
  held = 0;
  if (level.variable(view.variable) >= view.done) return level.scenes.go(view.whenDone.empty() ? view.back : view.whenDone);
  if (view.savesLabel) {
    level.scenes.currentlabel = view.label;
    values().store("saved", "saved");
  }
  level.scenes.backFrame = view.back;
  level.guards.arrive(view.label);
  for (auto hidden : {"bg_inMc", "indicationbox", "invbtn", "invbtn1", "mcContent", "warnings"}) clip(hidden).visible = false;
  clip("downbt").visible = clip("downbt1").visible = true;
  level.display.hud("gadgets").visible = false;
  level.display.show(false);
  level.display.menuAnswersAlways(true);  // the solution may play for long
  skipCount1();
  // Hung on before `start`, which may jump to this label at once when the puzzle was solved
  // earlier.
  puzzle().onLabel(view.solvedLabel, [this] { finish(); });
  start();
}

void PuzzleView::entrance(Clip& open) {
  open.off(Event::press, "message");
  open.on(Event::press, {"zoom51fun", [this] {
                           level.hints.GlowVisFalseFun();
                           if (sheet().puzzle.entrySound.empty()) host().dustbinSoundFun();
                           else level.sound.playsound(sheet().puzzle.entrySound);
                           level.scenes.go(sheet().puzzle.label);
                         }});
}

void PuzzleView::start() {
  if (solved()) showSolved();
  else layOut();
}

void PuzzleView::showSolved() {
  // The pieces go to their places before the jump, since the label sets off `finish` and its
  // closing scene.
  putRight();
  puzzle().gotoAndStop(sheet().puzzle.solvedLabel);
}

void PuzzleView::close() {
  hum({});
  clip("scont.skippanels").visible = false;
  level.display.show(true);
  level.display.menuAnswersAlways(false);
  level.display.hud("gadgets").visible = clip("warnings").visible = true;
  level.inventory.showButtons(true);
}

// ---------------------------------------------------------------- the panel

void PuzzleView::skipCount1() {
  level.place("scont", "skippanel", "skippanels");
  clip("scont.skippanels").visible = true;
  for (auto name : buttons) panel(name).alpha = 1;
  for (auto name : prices) panel(name).visible = true, panel(name).alpha = 1;
  panel("sicon.txt").write(level.price(host().SkipArray));
  panel("vicon.txt").write(level.price(host().VideoArray));
  panel("hicon.txt").write(level.price(host().HintArray));
  panel("resetfalse").visible = false;
  level.display.updateCoins();
  panel("skipbtn").on(Event::click, {this, &PuzzleView::add_skip1fun});
  panel("videobtn").on(Event::click, {this, &PuzzleView::add_video1fun});
  panel("hintbtn").on(Event::click, {&level.hints, &Hints::BghintFun123});
  panel("paidhint").on(sheet().skipPanel.paidHintOnPress ? Event::press : Event::click, {this, &PuzzleView::paidHint});
  panel("resetbtn").on(Event::press, {this, &PuzzleView::restfun1});
  if (bought(host().SSKarrShownHint, host().ULskip_var1)) panel("sicon").visible = false;
  if (bought(host().SPVarrShownHint, host().ULwalk_var2)) panel("vicon").visible = false;
  if (level.hints.isFree(solutionPanel(sheet().puzzle.hintId))) hintBought();
}

// Once it is solved, the hint leads to what is left to do here, for nothing.
void PuzzleView::paidHint() {
  // `solved()` is asked first because `solvedOnArrival` also returns true for a puzzle solved long
  // ago, which would shut the hint off; a solution that comes only now needs no hint.
  if (solved() || !solvedOnArrival()) level.hints.BghintFun();
}

void PuzzleView::hintBought() { panel("hicon").visible = false; }

void PuzzleView::skipcountfalse() {
  // The handlers stay on. Once a machine frees the input again, skip, walkthrough and reset turn
  // back because the puzzle is solved, while the paid hint still goes through.
  panel("resetfalse").visible = true;
  for (auto name : buttons) panel(name).alpha = .5;
  for (auto name : prices) panel(name).visible = false;
  level.display.show(true);
  level.display.showPrice();
  level.display.updateCoins();
}

// A journey of several legs sets out anew each time it arrives. What solves only a part of the puzzle holds the input: its end
// takes its time.
bool PuzzleView::solvedOnArrival() {
  constexpr double longest = 1000;
  // A bound for journeys that would set out anew without end.
  constexpr int legs = 200;
  // Remembered from the start: if the input was free, the loop stops as soon as a leg takes hold
  // of it; if it was held already, the hold doesn't stop the loop.
  const bool held = !level.input.free();
  for (int leg = 0; leg < legs && !solved() && (held || level.input.free()); ++leg)
    if (!stage().clock.hurry(level.visit, longest)) break;
  return solved();
}

void PuzzleView::restfun1() {
  if (solved()) return;
  level.sound.playsound("resbtn");
  // If hurrying solves the puzzle, the solution stands; while something holds the input, the
  // pieces stay where they are.
  if (!solvedOnArrival() && level.input.free()) layOut();
}

void PuzzleView::invite(bool begins) const {
  Clip& glimmer = clip(sheet().puzzle.clip + ".glimmer");
  glimmer.visible = begins;
  if (begins) glimmer.play();
  else glimmer.stop();
}

// ---------------------------------------------------------------- skip and walkthrough

// Nobody pays for what is about to solve itself.
void PuzzleView::add_skip1fun() {
  if (solvedOnArrival()) return;
  level.sound.playsound("puzskip");
  const host::Answer answer = level.answer([this](bool granted) { funskip1Puzzle_1(granted); });
  const int number = host().WalkThrough_url_no;
  if (bought(host().SSKarrShownHint, host().ULskip_var1)) host().reduceSkip(answer, number, videoID1);
  else host().deductSkipPuzzleCoins(answer, number, videoID1);
}

// An answer that comes once the view has been left changes only the coins.
void PuzzleView::funskip1Puzzle_1(bool granted) {
  level.display.updateCoins();
  // `solved()` catches a solution by hand that came while the host was answering; otherwise the
  // ending would be set off twice.
  if (!granted || !isOpen() || solved()) return;
  panel("sicon").visible = false;
  // Not by way of `solve`: a skip has no wait, and `showSolved` must bring the pieces home, as
  // nobody has.
  level.variable(sheet().puzzle.variable) = sheet().puzzle.solved;
  lock();
  showSolved();
}

void PuzzleView::add_video1fun() {
  if (solvedOnArrival()) return;
  level.sound.playsound("arrowsnd");
  if (sheet().skipPanel.freeWalkthroughEarly && host().ssst <= 5) return funvideo1Puzzle_2(true);
  const host::Answer answer = level.answer([this](bool granted) { funvideo1Puzzle_2(granted); });
  const int number = host().WalkThrough_url_no;
  if (bought(host().SPVarrShownHint, host().ULwalk_var2)) host().reduceWalk(answer, number, videoID1);
  else host().deductvideoPuzzleCoins(answer, number, videoID1);
}

void PuzzleView::funvideo1Puzzle_2(bool granted) {
  level.display.updateCoins();
  if (!granted) return;
  if (isOpen()) panel("vicon").visible = false;
  UR_Link1();
}

// The host knows the portal; the level knows its page.
void PuzzleView::UR_Link1() { host().NativerUrl("/brontal/game/vmk-l" + std::to_string(sheet().number) + "p1"); }

// ---------------------------------------------------------------- solved

void PuzzleView::solve() {
  if (solved()) return;
  // Counts from here, not from the label: during the wait a second `solve`, a reset or a skip
  // already finds it solved.
  level.variable(sheet().puzzle.variable) = sheet().puzzle.solved;
  host().settled();
  lock();
  after(sheet().puzzle.wait, [this] { puzzle().gotoAndStop(sheet().puzzle.solvedLabel); });
}

void PuzzleView::finish() {
  const PuzzleSheet& view = sheet().puzzle;
  puzzle().stop();
  ended();
  clip("mcHintContainer").visible = false;
  skipcountfalse();
  // Changes nothing after `solve` or a skip, which hold the input already, but a puzzle solved on
  // an earlier visit arrives here without a hold.
  lock();
  hum(view.loop);
  if (view.machine) return runMachine();
  if (Clip* shows = view.figure.empty() ? puzzle().find("mc") : nullptr) shows->playsOnce = true, shows->gotoAndPlay("a2");
  level.sound.duration = 5;
  celebrate();
  if (view.chimes == PuzzleSheet::atOnce) host().extrasdSoundFun();
  // The pause before the way back. Without a figure it begins at once, with one only when the
  // figure reaches "a2".
  const auto leave = [this] {
    after(sheet().puzzle.ends, [this] {
      if (sheet().puzzle.chimes == PuzzleSheet::atTheEnd) host().extrasdSoundFun();
      hk123();
    });
  };
  if (view.figure.empty()) return leave();
  Clip& figure = clip(view.clip + "." + view.figure);
  figure.onLabel("a2", [&figure, leave] {
    figure.stop();
    leave();
  });
  figure.gotoAndPlay("a1");
}

// The music makes room for it, also when effects are off.
void PuzzleView::celebrate() {
  if (sheet().puzzle.soundFromVersion1 && host().CurrentVer < 1) return;
  if (level.sound.bgsoundon) level.sound.decreaseBgSound();
  level.sound.playsound(sheet().puzzle.sound);
}

// The machine behind the puzzle starts by itself, waits for its button, runs, and the view ends.
void PuzzleView::runMachine() {
  const PuzzleSheet& view = sheet().puzzle;
  machine().onLabel("a2", [this] { machineWaits(); });
  machine().onLabel("a3", [this] {
    machine().stop();
    hk123();
  });
  auto& progress = level.variable(view.variable);
  // Once the machine has started on an earlier visit, it is shown waiting for its button at once,
  // without another celebration.
  if (progress >= view.waiting) return machine().gotoAndStop("a2");
  progress = view.waiting;
  celebrate();
  machine().play();
}

void PuzzleView::machineWaits() {
  machine().stop();
  hum(sheet().puzzle.machine->waitingLoop);
  unlock();
  clip(sheet().puzzle.clip + ".bttn").on(Event::press, {this, &PuzzleView::puzzlebtnfun});
  level.machineWaits();
}

void PuzzleView::puzzlebtnfun() {
  const MachineSheet& running = *sheet().puzzle.machine;
  level.hints.GlowVisFalseFun();
  level.sound.playsound("puzbtn");
  if (running.hostSound) host().extrasdSoundFun();
  hum(running.runningLoop);
  // Keeps a second press away during the run. The progress stays at `waiting` until "a3", so
  // leaving during the run brings the button back at the next visit.
  lock();
  machine().gotoAndPlay(running.runsFrom);
}

// ---------------------------------------------------------------- its hum

void PuzzleView::hum(const std::string& sound) {
  if (sound == humming) return;
  level.sound.stop(loop);
  humming = sound;
  keepHumming();
}

void PuzzleView::keepHumming() {
  // Nothing here watches these conditions: `humming` keeps the name while it is silent, and the
  // next call after a change starts or stops the loop.
  const bool heard = !humming.empty() && isOpen() && level.sound.effctsound && !level.blocked(Level::warnings);
  if (!heard) level.sound.stop(loop);
  else if (!loop) loop = level.sound.loop(humming);
}

void PuzzleView::lock() {
  // At most one hold at a time, so that a single `unlock` gives it back however often `lock` was
  // called.
  if (!held) held = level.input.hold();
}

void PuzzleView::unlock() { level.input.release(std::exchange(held, 0)); }

void PuzzleView::hk123() {
  // If the view has been left, the value isn't raised to `done`, and the next visit shows the
  // ending again.
  if (!isOpen()) return;
  // Raised before the way back, so that the scene already finds the puzzle done.
  level.variable(sheet().puzzle.variable) = sheet().puzzle.done;
  level.scenes.go(sheet().puzzle.back);
}

void PuzzleView::needs(const Proofreader& reader) const {
  const PuzzleSheet& view = sheet().puzzle;
  reader.variable(view.variable);
  reader.place(view.back, "the big puzzle leads back to");
  reader.place(hotspotOf(view.entry), "the big puzzle is entered from");
  reader.clip(view.clip, view.solvedLabel);
  if (!view.figure.empty()) reader.clip(view.clip + "." + view.figure, "a2");
  const ClipPtr room = level.draw(view.label);
  Clip* solved = room->find(view.clip);
  if (!view.machine || !solved) return;
  // The machine and its button may stand only on the frame of the solved label, so they are looked
  // for there.
  solved->rewindTo(solved->frameOf(view.solvedLabel));
  const Clip* machine = solved->find(view.machine->clip);
  reader.expect(machine && machine->frameOf("a2") && machine->frameOf("a3") && solved->find("bttn"),
                "the solved puzzle needs a machine `" + view.machine->clip + "` with the labels a2 and a3, and its `bttn`");
}

}  // namespace framework
