#include "host/shell.h"

#include "host/progress.h"
#include "host/screens.h"
#include "levels/levels.h"

namespace host {

using stage::Clip;
using stage::Event;

static constexpr double musicVolume = 0.5;

// Clips that speak stand on the frame of their language.
static void translate(Clip& clip, const std::string& language) {
  if (clip.text && !clip.text->key.empty()) clip.gotoAndStop(language);
  for (const stage::ClipPtr& child : clip.children()) translate(*child, language);
}

// The saved game may come from anywhere.
template <class T>
static T noted(const nlohmann::json& notes, const char* name) {
  try {
    return notes.value(name, T());
  } catch (const nlohmann::json::exception&) {
    return {};
  }
}

Shell::Shell(stage::Stage& stage, std::filesystem::path folder)
    : LevelHost(stage),
      economy(*this),
      offers(stage.clock),
      store(*this, folder),
      cloud(folder),
      panels(*this),
      walkthrough(*this),
      warning(stage.make("host/warning")),
      paused(stage.make("framework/PauseUI")) {
  if (store.isFirstStart()) Language = stage::systemLanguage();
  if (store.isFirstStart() || store.wasDamaged()) cloud.forget();
  recall();
  ssst = noted<int>(sharedobj3, "level");
  cloud.copy(*this);
  for (const stage::ClipPtr& clip : {warning, paused}) stage.add(clip).visible = false;
  paused->gotoAndStop(2);
  paused->on(Event::press, {this, &Shell::goOn});
  stage.clock.every(1000, life, [this] { store.keep(), warn(); });
}

Shell::~Shell() { leave(); }

// What the saved game says, be it this device's or another one's. Only while no level runs.
void Shell::recall() {
  cloud.bringIn(*this);
  GameEnterlevel = noted<bool>(sharedobj3, "GameEnterlevel");
  speak(Language);
}

void Shell::speak(const std::string& language) {
  stage.language = Language = language;
  str3 = stage::languageNumber(language);
  translate(stage, language);
}

// ---------------------------------------------------------------- screens and levels

void Shell::leave() {
  panels.close();
  walkthrough.close();
  screen.reset();
  const bool played = level;
  if (level) unload();
  running.reset();
  prize = 0;
  recall();
  store.keep();
  if (played) cloud.copy(*this);
}

void Shell::show(const std::function<std::unique_ptr<Screen>()>& make) {
  leave();
  screen = make();
  warn();
  music();
}

void Shell::start() { open<Title>(); }

bool Shell::isOpen(int level) const { return host::isOpen(*this, level); }
int Shell::next() const { return host::nextLevel(*this); }

bool Shell::isHalfWay(int level) const {
  const auto game = Game.find(level);
  return game != Game.end() && game->second && game->second->contains("saved");
}

void Shell::play() {
  recall();
  if (!GameEnterlevel) return open<Story>();
  const int last = noted<int>(sharedobj3, "level");
  if (isOpen(last) && isHalfWay(last)) enter(last);
  else if (next()) enter(next());
  else open<LevelList>();
}

void Shell::enter(int number) {
  later([this, number] {
    leave();
    stage.speakers.stopAll();
    tune = 0;
    if (!isHalfWay(number)) economy.fillPocket();
    ssst = number;
    sharedobj3["level"] = number;
    auto made = levels::load(number, stage);
    load(*made, number);
    running = std::move(made);
    stage.changed();
    warn();
  });
}

// Behind the last one lies the street, and the way home.
void Shell::nextLevel() {
  if (const int next = levelAfter(WalkThrough_url_no)) enter(next);
  else open<Title>();
}

void Shell::leaveLevel() {
  if (isHalfWay(WalkThrough_url_no)) panels.askToLeave();
  else open<LevelList>();
}

// ---------------------------------------------------------------- the window

void Shell::pause() {
  stage.speakers.pause(true);
  cloud.copy(*this);
  if (!level || !isHalfWay(WalkThrough_url_no)) return;  // a score has nothing to hold
  stage.clock.hold(true);
  paused->visible = true;
  stage.toFront(*paused);
  userIdele1();
}

// The first touch counts, but answers no question.
void Shell::resume() {
  if (stage.clock.isHeld()) return;
  stage.speakers.pause(false);
  if (panels.isOpen() || life_game1->visible) stage.lookFirst();
}

void Shell::goOn() {
  paused->visible = false;
  stage.clock.hold(false);
  resume();
}

// Closes what lies on top, as its cross does: a double press is one, too.
void Shell::back() {
  if (!stage.counts(stage.nowhere.middle())) return;
  if (stage.clock.isHeld()) goOn();
  else if (walkthrough.isOpen()) closeWalkthrough();
  else if (panels.isOpen()) panels.cancel();
  else if (screen) screen->back();
  else if (!touchCross()) leaveLevel();
  stage.closed(stage.nowhere);
}

void Shell::finish() {
  store.finish();
  cloud.copy(*this);
  cloud.finish();
  if (!store.isFailing()) cloud.remember();
}

// The topmost of this name.
static Clip* showing(const Clip& around, const std::string& name) {
  const auto inside = around.children();
  for (auto clip = inside.rbegin(); clip != inside.rend(); ++clip) {
    if (!(*clip)->shown()) continue;
    if ((*clip)->name == name) return clip->get();
    if (Clip* found = showing(**clip, name)) return found;
  }
  return nullptr;
}

// Of the menu, a page of help, a notice or a close-up. One that closes already has none any more, but shows.
bool Shell::touchCross() {
  for (const char* name : {"cbtn", "but", "close_btn", "downbt"})
    if (const Clip* cross = showing(stage, name)) {
      const stage::Point middle = cross->bounds().middle();
      stage.leave();
      stage.press(middle), stage.release(middle);
      stage.leave();
      return true;
    }
  return showing(stage, "veil");
}

// Answers whether the button shows.
bool Shell::tap(const char* name, Event event) {
  Clip* button = stage.find(name);
  if (!button || !button->shownOnStage()) return false;
  stage::Touch touch{button, button, {}, {}};
  button->hear(event, touch);
  return true;
}

// About the saved game.
void Shell::warn() {
  constexpr double readable = 15'000;
  const bool damaged = store.wasDamaged() && stage.clock.now() < readable;
  const Clip* place = showing(stage, "warnings");
  warning->visible = place && (store.isFailing() || damaged);
  if (place) warning->x = place->x, warning->y = place->y, warning->scaleX = warning->scaleY = place->scaleX;
  warning->piece("txt").say(store.isFailing() ? "warning.disk" : store.isFirstStart() ? "warning.anew" : "warning.damaged");
}

// ---------------------------------------------------------------- what screens and panels say

void Shell::button(Clip& clip, std::function<void()> act) {
  clip.on(Event::press, {"down", [this] { btnSoundFun(); }});
  clip.on(Event::click, {"act", std::move(act)});
}

void Shell::music() {
  if (tune && bgsoundon) return;
  if (tune) stage.speakers.stop(tune);
  tune = bgsoundon ? stage.speakers.play("soundBg_1", true, musicVolume) : 0;
}

void Shell::coinsCame() {
  coinSoundFun();
  showCoins();
  store.keep();
  cloud.copy(*this);
}

void Shell::levelmoregames(int entry) {
  const std::string page = links.page("/moregames/" + std::to_string(entry));
  if (!page.empty()) Links::open(page);
}

// ---------------------------------------------------------------- help that costs coins

static Help hint(int level, int number, int kind) {
  return {kind == 0 ? Help::sceneHint : kind == 1 ? Help::itemHint : Help::solution, level, number};
}

void Shell::deductHintPuzzleCoins(Answer answer, int number, int id, int kind) { panels.offer(hint(number, id, kind), answer); }
void Shell::reduceHint(Answer answer, int number, int id, int kind) { panels.offer(hint(number, id, kind), answer); }
void Shell::deductSkipPuzzleCoins(Answer answer, int number, int puzzle) { panels.offer({Help::skip, number, puzzle}, answer); }
void Shell::reduceSkip(Answer answer, int number, int puzzle) { panels.offer({Help::skip, number, puzzle}, answer); }
void Shell::deductvideoPuzzleCoins(Answer answer, int number, int puzzle) {
  panels.offer({Help::walkthrough, number, puzzle}, answer);
}
void Shell::reduceWalk(Answer answer, int number, int puzzle) { panels.offer({Help::walkthrough, number, puzzle}, answer); }

// The puzzle's page, bought: a page of the portal, a video, or the game's own.
void Shell::NativerUrl(const std::string& address) {
  std::string page = links.page(address);
  if (page.empty()) page = links.video(WalkThrough_url_no, Links::puzzle);
  if (!page.empty() && Links::open(page)) return;
  level->pauseGame();
  walkthrough.show(WalkThrough_url_no, Walkthrough::puzzle);
}

// The player wants to try it now: the level goes on at once.
void Shell::closeWalkthrough() {
  walkthrough.close();
  tap("pauseMc.MC", Event::press);
  tap("menuPanel.cbtn", Event::click);
}

// The whole way through. Whoever has bought the puzzle's page has this too, and the other way round.
void Shell::walkthroughFun(int number) {
  panels.offer({Help::walkthrough, number, 1}, [this, number](bool bought) {
    if (!bought) return;
    if (const std::string video = links.video(number); !video.empty() && Links::open(video)) return;
    level->pauseGame();
    walkthrough.show(number);
  });
}

// ---------------------------------------------------------------- gadgets and second chances

void Shell::useobject_count() {
  for (int gadget = 1; gadget <= gadgetKinds; ++gadget)
    if (Clip* count = stage.find("gadgets.usetxt" + std::to_string(gadget))) count->write(economy.left(gadget));
}

void Shell::useobject_mainfun(int gadget) {
  panels.offerGadget(gadget, [this, gadget] {
    economy.use(gadget);
    useobject_count();
    level->useyes_fun();
  });
}

// The level's own clock runs while its offer shows, so the offer steps aside for the break.
void Shell::lifeAd() {
  life_game1->visible = false;
  panels.takeBreak(Offers::goOn, [this](bool taken) {
    if (taken) level->lifecontinue();
    else life_game1->visible = true, stage.lookFirst();
  });
}

// ---------------------------------------------------------------- a level ends

// Nobody has to wait at the exit: what the player may still earn is offered beside the score.
void Shell::RewardFun() {
  rewardWaits = true;
  level->level_skipfun(true);
}

void Shell::shared_object(double, double score) {
  prize = economy.win(WalkThrough_url_no, {int(score), int(timeValue)});
}

void Shell::settled() {
  panels.close();
  panels.praise(std::exchange(prize, 0), std::exchange(rewardWaits, false));
  warn();
}

// The level starts afresh from here on, wherever the player goes on.
void Shell::storeData1(Record emptied) {
  Game[WalkThrough_url_no] = std::move(emptied);
  store.keep();
  cloud.copy(*this);
}

void Shell::hideFrame() {
  panels.close();
  economy.fillPocket();
  useobject_count();
}

void Shell::cloudFun(int) { cloud.copy(*this); }
void Shell::userIdele1() { store.keep(); }

}  // namespace host
