/*
 * Sets up one level and runs each play of it: the container clip on the stage, the level clip with
 * its labels, the units, and the library that hands out drawings. The units reach clips, values
 * and timers back through the level. `getAccess` must come first, since drawing and `host()` need
 * the host it stores; it ends in `start`, which loads or resets the values, draws a new level
 * clip, lets the units build on it and enters a scene.
 */
#include "framework/level.h"

#include "stage/report.h"

namespace framework {

// ---------------------------------------------------------------- what every unit says

Unit::Unit(Level& level) : level(level) { level.units.push_back(this); }
// `units` is declared in `Level` ahead of the unit members, so it exists before the first of them
// enters itself and until the last one has left.
Unit::~Unit() { std::erase(level.units, this); }

Clip& Unit::clip(std::string_view path) const { return level.clip(path); }
// The pointer is null until `getAccess` has run, so no unit may use this in its constructor.
host::Host& Unit::host() const { return *level.parentContainer; }
const LevelSheet& Unit::sheet() const { return level.sheet; }
stage::Stage& Unit::stage() const { return level.stage; }
Values& Unit::values() const { return level.values; }
bool Unit::at(std::string_view label) const { return level.at(label); }
int Unit::after(double ms, std::function<void()> step) const { return level.after(ms, std::move(step)); }

// ---------------------------------------------------------------- the level

Level::Level(stage::Stage& stage, const LevelSheet& sheet)
    : stage(stage),
      sheet(sheet),
      gamecontainer(std::make_shared<Clip>("gamecontainer")),
      levelClip(std::make_shared<Clip>("gameMc")),
      nobody(std::make_shared<Clip>("nobody")),
      input(*this),
      sound(*this),
      display(*this),
      scenes(*this),
      inventory(*this),
      use(*this),
      props(*this),
      hints(*this),
      puzzle(*this),
      ending(*this),
      guards(*this) {
  stage.add(gamecontainer, 0);
}

Level::~Level() {
  if (gamecontainer->parent) gamecontainer->parent->remove(*gamecontainer);
}

Clip& Level::clip(std::string_view path) {
  if (Clip* found = levelClip->find(path)) return *found;
  stage::report("level " + std::to_string(sheet.number) + ", " + scenes.label(),
                "the art has no clip `" + std::string(path) + "`");
  // Each miss gets the same clip, so callers can chain calls without a check, but a result doesn't
  // prove that the clip exists.
  return *nobody;
}

Value<int>& Level::variable(const std::string& name) {
  if (auto* found = dynamic_cast<Value<int>*>(values.find(name))) return *found;
  stage::report("level " + std::to_string(sheet.number), "has no variable `" + name + "`");
  static Values none;
  static Value<int> nothing(none, "nothing", 0, unsaved);
  return nothing;
}

// ---------------------------------------------------------------- the library

// Until a clue has been read, a scribble stands for what it says.
static void showAnswer(Clip& clip, const std::map<std::string, const Numbered*>& answers, bool legible) {
  if (clip.name == "unread") clip.visible = !legible;
  for (const auto& [prefix, answer] : answers)
    if (clip.labels.empty() && clip.name.starts_with(prefix) && clip.name.size() > prefix.size()) {
      // With the prefix `d`, clip `d3` goes to the frame given by entry 3. `door` matches as well,
      // but `oor` reads as 0 and is passed over, as is a number beyond the answer.
      const size_t k = size_t(std::atoi(clip.name.c_str() + prefix.size()));
      if (k < 1 || k > answer->size()) continue;
      clip.rewindTo((*answer)[k]);
      clip.visible = legible;
    }
  for (const ClipPtr& child : clip.children()) showAnswer(*child, answers, legible);
}

// A thing that is drawn to be noticed gives way to a touch, sounds like what it is, and plays if it can.
static void listen(Clip& clip, Sound& sound) {
  if (!clip.answer.empty())
    clip.on(Event::press, {"answer", [&clip, &sound] {
                             sound.playsound(clip.answer);
                             if (!clip.playing()) clip.gotoAndPlay(1);
                           }});
  for (const ClipPtr& child : clip.children()) listen(*child, sound);
}

bool Level::drawn(const std::string& name) { return parentContainer->getClass(name).clip != nullptr; }

ClipPtr Level::draw(const std::string& name) {
  ClipPtr made = parentContainer->getClass(name).clip;
  if (!made) {
    stage::report("art/level" + std::to_string(sheet.number) + "/" + name + ".svg",
                  "drawing is missing, and art/framework has none either");
    made = std::make_shared<Clip>(name);
  }
  // Answers have to be registered through `shows` before the drawing is made; later ones reach it
  // only through `legible`. Rooms begin unreadable, other drawings readable.
  showAnswer(*made, answers, !scenes.isMain(name));
  listen(*made, sound);
  return made;
}

void Level::legible(Clip& clip) const { showAnswer(clip, answers, true); }

Clip& Level::place(const std::string& holder, const std::string& linkage, const std::string& name) {
  Clip& around = clip(holder);
  if (Clip* there = around.find(name)) return *there;
  ClipPtr made = draw(linkage);
  made->name = name;
  return around.add(made);
}

// ---------------------------------------------------------------- host

void Level::getAccess(host::Host& host, std::any, const std::string& languageName, int levelNumber) {
  parentContainer = &host;
  stage.language = languageName;
  auto& game = host.Game[levelNumber];
  // The host and `values` share one object, so what is written into it is seen by both.
  if (!game) game = std::make_shared<nlohmann::json>(nlohmann::json::object());
  values.game = game;
  start();
}

// Every play begins with a new level clip, so nothing of the last one can linger.
void Level::start() {
  if (values.holds("saved")) values.restore();
  else values.reset();
  life.end();
  if (levelClip->parent) gamecontainer->remove(*levelClip);
  levelClip = draw("gameMc");
  levelClip->labels.clear();
  // Each label takes the next frame number, so the count is zeroed before the first call: `empty`
  // is 1, `add` is 4, and two rooms would get 5 and 6, the first close-up 7.
  auto label = [this](const std::string& name) { levelClip->labels.push_back({name, ++levelClip->total}); };
  levelClip->total = 0;
  for (auto name : {"empty", "start", "game", "add"}) label(name);
  for (const std::string& scene : sheet.row) label(scene);
  for (const ViewSheet& view : sheet.views) label(hotspotOf(view.number));
  for (const std::string& name : {sheet.puzzle.label, std::string("cong"), std::string("Fail")}) label(name);
  gamecontainer->add(levelClip);

  sound.readSwitches();
  display.pausevar = false;
  display.build();
  hints.build();
  guards.build();
  inventory.hideinventary();
  levelClip->on(Event::press, {&scenes, &Scenes::zoomFun});
  levelClip->on(Event::letGo, {&use, &Use::upFun});
  levelClip->on(Event::leave, {&use, &Use::cancelDrag});
  sound.gamesound();
  ending.start();
  const std::string& saved = scenes.currentlabel;
  // A saved label that is neither a room, a close-up nor the puzzle falls back to the start scene.
  scenes.go(scenes.isMain(saved) || scenes.view(saved) || saved == sheet.puzzle.label ? saved : sheet.start);
}

void Level::startOver() {
  values.reset();
  // This is a new object, not the old one cleared, so the host must be handed it or it would keep
  // the old save.
  values.game = std::make_shared<nlohmann::json>(nlohmann::json::object());
  parentContainer->storeData1(values.game);
}

host::Answer Level::answer(host::Answer then) const {
  // The level itself is not captured, so the host may still call this when the level is gone; it
  // then does nothing.
  return [alive = life.alive(), then](bool granted) {
    if (!alive.expired()) then(granted);
  };
}

std::string Level::price(const std::vector<int>& list) const {
  const size_t number = size_t(parentContainer->WalkThrough_url_no);
  return std::to_string(number < list.size() ? list[number] : 0);
}

bool Level::blocked(Blocks what) const {
  const host::Host& h = *parentContainer;
  auto shows = [](const ClipPtr& panel) { return panel && panel->visible; };
  if (shows(h.useobject_MC) || shows(h.USE_OBJECTHERE) || shows(h.exit_panel) || shows(h.mcHintPuzzleContainer) ||
      shows(h.mcSkipPuzzleContainer) || shows(h.mcVideoPuzzleContainer) || shows(h.popupMc) || display.pausevar ||
      levelClip->piece("mcHintContainer").visible)
    return true;
  // Warnings also stop when the coin panel or `life_game1` shows. Clocks ignore `life_game1`, and
  // the coin panel stops them only while its inner clip of the same name shows too.
  if (what == warnings) return shows(h.mcEarnCoins) || shows(h.life_game1);
  const Clip* inner = h.mcEarnCoins ? h.mcEarnCoins->find("mcEarnCoins") : nullptr;
  return inner && inner->visible && h.mcEarnCoins->visible;
}

}  // namespace framework
