/*
 * Builds the screens that lie beneath the panels: title, story, level list and settings. Each
 * makes its drawing on construction, hangs callbacks on the clips in it, and takes the drawing off
 * the stage when destroyed. The callbacks change the shell's state or send it to another screen.
 * showWing(), showDoor() and refresh() copy that state into frames and texts, so they have to run
 * again after a change.
 */
#include "host/screens.h"

#include "host/progress.h"
#include "host/shell.h"
#include "stage/numbers.h"

namespace host {

using stage::Clip;
using stage::Event;

Screen::Screen(Shell& shell, const std::string& drawing) : shell(shell), picture(shell.stage.make(drawing)) {
  shell.stage.add(picture, 0);  // below the panels
  shell.stage.changed();
}

Screen::~Screen() { shell.stage.remove(*picture); }

void Screen::button(const std::string& path, std::function<void()> act) { shell.button(clip(path), std::move(act)); }

// ---------------------------------------------------------------- the title

Title::Title(Shell& game) : Screen(game, "host/title"), opened(game.stage.clock.sinceStart()) {
  button("play", [this] {
    constexpr double reach = 34, grab = 350;
    clip("play").off(Event::click);  // a second tap must not hold the hand up
    // The game starts from the tween's last step, once the hand has arrived, and not at the tap
    // itself.
    shell.stage.tween(clip("hand"), {.x = reach}, grab, stage::Ease::backOut, life, [this] { shell.play(); });
  });
  button("levels", [this] { shell.open<LevelList>(); });
  button("settings", [this] { shell.open<Settings>(); });
}

// Whoever came here by a row of such touches only wanted to leave a level.
void Title::back() {
  constexpr double arrives = 1500;
  // Measured from the opening of this title: a back that comes sooner than 1500 is ignored, a
  // later one closes.
  if (shell.stage.clock.sinceStart() - opened >= arrives) shell.close();
}

// ---------------------------------------------------------------- the story

Story::Story(Shell& game) : Screen(game, "host/story") {
  // The button nextskip1 turns to page a2, and so on up to nextskip5, which turns to a6. The one
  // without a number ends the story.
  for (int page = 1; page <= 5; ++page) {
    const std::string next = "a" + std::to_string(page + 1);
    pages().piece("nextskip" + std::to_string(page)).on(Event::click, {"next", [this, next] { turnTo(next); }});
  }
  pages().piece("nextskip").on(Event::click, {this, &Story::end});
  pages().piece("a1").gotoAndPlay(1);
}

void Story::turnTo(const std::string& page) {
  shell.clickSoundFun();
  pages().gotoAndStop(page);
  pages().piece(page).gotoAndPlay(1);
}

void Story::end() {
  shell.clickSoundFun();
  // The flag lets knock() open doors from now on; the entry in sharedobj3 is the one saved with
  // the player.
  shell.GameEnterlevel = true;
  shell.sharedobj3["GameEnterlevel"] = true;
  pages().visible = false;
  shell.play();
}

void Story::back() { shell.start(); }

// ---------------------------------------------------------------- the level list

static constexpr int doors = levelsInAWing;
static int wings() { return wingOf(lastLevel()); }

LevelList::LevelList(Shell& game) : Screen(game, "host/levels") {
  button("back", [this] { back(); });
  // Shows the same wing again after the break, so that the purse written on it is up to date.
  button("coins", [this] { shell.panels.offerBreak([this] { showWing(wing); }); });
  button("before", [this] { showWing(wing - 1); });
  button("after", [this] { showWing(wing + 1); });
  // The wing is read at the tap, so one set of doors serves all wings: door 2 in wing 3 is (3 - 1)
  // * 5 + 2 = level 12.
  for (int door = 1; door <= doors; ++door)
    button("door" + std::to_string(door), [this, door] { knock((wing - 1) * doors + door); });
  for (int tab = 1; tab <= wings(); ++tab) button("wing" + std::to_string(tab), [this, tab] { showWing(tab); });
  button("mcSkiplevel", [this] { showNext(); });
  clip("levelskip_mc").onLabel("a2", [this] { clip("levelskip_mc").gotoAndStop("a1"); });
  hangBanner();
  hangMoreGames();
  showNext();
}

void LevelList::showWing(int number) {
  // A number below 1 or past the last wing shows the nearest one, so callers may pass wing - 1 or
  // wing + 1 unchecked.
  wing = std::clamp(number, 1, wings());
  // The sparks belong to one door of one wing. They are rewound at each turn, and showNext() plays
  // them after its own call to this method.
  clip("Symbol13copy2_16").rewindTo(1);
  clip("wall").gotoAndStop(wing);
  clip("name").say("wing." + std::to_string(wing));
  clip("before").visible = wing > 1;
  clip("after").visible = wing < wings();
  for (int tab = 1; tab <= wings(); ++tab) clip("wing" + std::to_string(tab)).gotoAndStop(tab == wing ? 2 : 1);
  for (int door = 1; door <= doors; ++door) showDoor(clip("door" + std::to_string(door)), (wing - 1) * doors + door);
  clip("coins.txt").write(shell.TotalHintCount);
}

void LevelList::showDoor(Clip& door, int level) {
  door.visible = exists(level);
  const auto won = shell.results.find(level);
  const bool isWon = won != shell.results.end();
  // Tested in this order, so "next" goes only to a level that is open and not yet won.
  door.gotoAndStop(isWon                   ? "won"
                   : !shell.isOpen(level)  ? "locked"
                   : level == shell.next() ? "next"
                                           : "open");
  door.piece("leaf").gotoAndStop(wing);
  door.piece("number").write(level);
  // Past this point `won` points at a result; for a level not yet won it is the end of the map and
  // must not be read.
  if (!isWon) return;
  door.piece("score").write(won->second.score);
  door.piece("time").write(stage::clockText(won->second.seconds));
}

void LevelList::knock(int level) {
  if (!shell.isOpen(level)) say("levels.locked");
  else if (!shell.GameEnterlevel) shell.play();  // the story comes before the first door
  else shell.enter(level);
}

void LevelList::say(const std::string& key) {
  constexpr double readable = 1800;
  clip("message.txt").say(key);
  clip("message").visible = true;
  // Ends the wait of an earlier message, which would otherwise hide this one too soon.
  life.end();
  shell.stage.clock.after(readable, life, [this] { clip("message").visible = false; });
}

// One lamp for every ten levels: they stand still on a tenth level, and run otherwise.
void LevelList::hangBanner() {
  Clip& banner = clip("Symbol12_17");
  for (const auto& label : banner.labels)
    banner.onLabel(label.name, [this, &banner] {
      // Asked again at each label the banner reaches: level 30 stops it on frame 3, while 5, 35
      // and 100 let it run on.
      constexpr int most = 90;
      if (const int at = shell.ssst; at >= 10 && at <= most && at % 10 == 0) banner.gotoAndStop(at / 10);
    });
}

void LevelList::hangMoreGames() {
  clip("moregames").visible = !shell.links.page("").empty();
  int entry = 0;
  // The capture copies the count as each button is hung, so the three keep the numbers 1, 2 and 3.
  for (auto name : {"Symbol1copy3_66", "Symbol1copy5_65", "Symbol1copy2_64"})
    clip(name).on(Event::click, {"kiroClick", [this, number = ++entry] { kiroClick(number); }});
}

void LevelList::kiroClick(int entry) {
  shell.btnSoundFun();
  shell.levelmoregames(entry);
}

// Leads back to the door that is next, which glitters.
void LevelList::showNext() {
  const int next = shell.next();
  // With everything won, next is 0 and ssst picks the wing instead, raised to at least 1 because
  // levels count from there.
  showWing(wingOf(next ? next : std::max(1, shell.ssst)));
  Clip& sparks = clip("Symbol13copy2_16");
  sparks.rewindTo(1);
  if (!next) return;
  // Finds the door within its wing: level 12 gives (12 - 1) % 5 + 1 = door 2, and the sparks move
  // to its x.
  sparks.x = clip("door" + std::to_string((next - 1) % doors + 1)).x;
  sparks.play();
}

void LevelList::back() { shell.start(); }

// ---------------------------------------------------------------- settings

Settings::Settings(Shell& game) : Screen(game, "host/settings") {
  button("back", [this] { back(); });
  button("music", [this] {
    shell.bgsoundon = !shell.bgsoundon;
    shell.music();
    refresh();
  });
  button("sounds", [this] {
    shell.effctsound = !shell.effctsound;
    refresh();
  });
  button("cloud", [this] {
    shell.cloudCopy = !shell.cloudCopy;
    shell.cloud.copy(shell);
    refresh();
  });
  for (size_t i = 0; i < stage::languages.size(); ++i) {
    const std::string name = "language" + std::to_string(i + 1);
    Clip& ownName = clip(name + ".txt");
    ownName.write(std::string(stage::languages[i].ownName));
    // Each name is written in its own language, so its text is marked with that one and not with
    // the player's.
    if (ownName.text) ownName.text->language = stage::languages[i].name;
    button(name, [this, i] {
      shell.speak(stage::languages[i].name);
      refresh();
    });
  }
  clip("cloud").visible = shell.cloud.isSetUp();
  // The state of the online copy can change without a tap here, so the page looks again at
  // intervals as well as after each switch.
  shell.stage.clock.every(1000, life, [this] { refresh(); });
  refresh();
}

void Settings::refresh() {
  clip("music").gotoAndStop(shell.bgsoundon ? 1 : 2);
  clip("sounds").gotoAndStop(shell.effctsound ? 1 : 2);
  clip("cloud").gotoAndStop(shell.cloudCopy ? 1 : 2);
  const auto state = shell.cloud.state();
  clip("cloud.txt").say(state == Cloud::unreachable || state == Cloud::refused ? "settings.cloud.trouble" : "settings.cloud");
  for (size_t i = 0; i < stage::languages.size(); ++i)
    clip("language" + std::to_string(i + 1)).gotoAndStop(stage::languages[i].name == shell.Language ? 2 : 1);
  // The switches and the language buttons all end in refresh(), so this one call hands each of
  // their changes to the store.
  shell.store.keep();
}

void Settings::back() { shell.start(); }

}  // namespace host
