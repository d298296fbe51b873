/*
 * Drives what lies over the scenes: the menu, the pause screen, the coin balance, the gadget
 * slots, the message banner and the sign of the first visit. Menu and pause share pausevar, and
 * both end in SupFun(), which brings switches, music and balance into line with it; so pausevar
 * must be set before that call. Messages go through say(), which picks the words, shows the banner
 * and keeps in textid the timer that will hide it.
 */
#include "framework/display.h"

#include "framework/level.h"
#include "framework/proofread.h"
#include "stage/report.h"

namespace framework {

Display::Display(Level& level)
    : Unit(level),
      pausevar(values(), "pausevar", false, unsaved),
      sounBg(values(), "sounBg", false, unsaved),
      startintext(values(), "startintext", 0, unsaved),
      textid(values(), "textid", 0, unsaved) {}

Clip& Display::hud(std::string_view name) const { return clip("gamebtn.mcGamePlayUI." + std::string(name)); }

void Display::build() {
  level.place("gamebtn", "fGamePlayUI", "mcGamePlayUI");
  level.place("pausebtn", "PauseUI", "pauseMc").visible = false;
  // The pause screen has to take its press even while the level holds all input, or the pause
  // could not be ended.
  clip("pausebtn").hearsThroughLock = true;
  hud("Menu").on(Event::press, {this, &Display::onclickMenu});
  hud("Bghint").on(Event::press, {&level.hints, &Hints::BghintFun});
  hud("bulb.hicon.txt").write(level.price(host().HintArray));
  hud("txtObject1").write("");
  buildGadgets();
  updateCoins();
}

void Display::buildGadgets() {
  // Slots are numbered from 1 without gaps: the loop ends at the first missing one. A slot without
  // a guard shows its second frame and only answers with the wrong sound.
  for (int k = 1; Clip* slot = hud("gadgets").find("use" + std::to_string(k)); ++k) {
    const std::string number = std::to_string(k);
    const bool works = level.guards.with(k);
    hud("gadgets.r" + number).visible = hud("gadgets.usetxt" + number).visible = works;
    hud("gadgets.oj" + number).gotoAndStop(works ? 1 : 2);
    if (works) slot->on(Event::press, {"gadget", [this, k](Touch& touch) { level.guards.useobjectfun(touch, k); }});
    else slot->on(Event::click, {this, &Display::WrongsoundFun});
  }
  host().useobject_count();
}

void Display::show(bool whole) {
  for (auto name : {"Bghint", "bulb", "walk"}) hud(name).visible = whole;
}

// ---------------------------------------------------------------- coins

void Display::updateCoins() {
  // A reference to the host's own balance, so a negative one is put right there, too: -5 becomes 0
  // for good.
  double& coins = host().TotalHintCount;
  coins = std::max(0.0, coins);
  // Not every panel need be on the stage, so each field is looked for and skipped if absent.
  for (auto balance : {"mcGamePlayUI.starBar.starTxt", "mcGamePlayUI.walk._txt", "skippanels.walk._txt"})
    if (Clip* shows = level.gameMc().find(balance)) shows->write(coins);
}

void Display::showPrice() { hud("bulb.hicon").visible = !level.hints.isFree(level.HintCountFun1()); }

// ---------------------------------------------------------------- menu

void Display::menuAnswersAlways(bool on) {
  for (auto name : {"HideMc", "Menu", "menuPanel"}) hud(name).hearsThroughLock = on;
}

bool Display::menuOpen() const { return hud("menuPanel").visible; }

void Display::onclickMenu() {
  level.sound.playsound("Setsnd");
  level.hints.GlowVisFalseFun();
  // The same button closes an open menu; pausevar then goes back to false in closeMenu().
  if (menuOpen()) return closeMenu();
  // Read before SupFun() below, which shows the switches and writes them out again.
  level.sound.readSwitches();
  pausevar = true;
  clip("HideMc").visible = true;
  Clip& panel = hud("menuPanel");
  panel.visible = true;
  stage().lookFirst();
  panel.x = hud("cen").x, panel.y = hud("cen").y;
  panel.scaleX = panel.scaleY = .8;
  stage().tween(panel, {.scaleX = 1, .scaleY = 1}, 150, Ease::backOut, level.life);
  SupFun();
  hud("menuPanel.walkthroughmc").on(Event::click, {this, &Display::WalkthroughFun});
  hud("menuPanel.cbtn").on(Event::click, {this, &Display::outMenu});
  hud("menuPanel.exitbtn").on(Event::click, {"leave", [this] { host().leaveLevel(); }});
  hud("menuPanel.btnMute").on(Event::click, {&level.sound, &Sound::soundActions});
  hud("menuPanel.btnMute1").on(Event::click, {&level.sound, &Sound::soundActions1});
}

void Display::outMenu() {
  level.sound.playsound("arrowsnd");
  closeMenu();
}

void Display::closeMenu() {
  clip("HideMc").visible = hud("menuPanel").visible = false;
  // Cleared before SupFun(), which starts waiting music only when nothing is paused.
  pausevar = false;
  SupFun();
}

void Display::SupFun() {
  // At the winning panel nothing is refreshed, so no music starts there.
  if (at("cong")) return;
  Sound& sound = level.sound;
  hud("menuPanel.btnMute").gotoAndStop(sound.bgsoundon ? 1 : 2);
  hud("menuPanel.btnMute1").gotoAndStop(sound.effctsound ? 1 : 2);
  if (!sound.bgsoundon) sound.stopMusic();
  // sounBg is used up here, so the music starts once for each pause, however often this is called.
  if (!pausevar && sounBg) {
    sounBg = false;
    sound.gamesound();
  }
  updateCoins();
  sound.writeSwitches();
  level.warnAndHum();
}

void Display::WalkthroughFun() {
  level.sound.playsound("arrowsnd");
  host().walkthroughFun(host().WalkThrough_url_no);
}

void Display::WrongsoundFun(Touch& touch) {
  level.sound.playsound("wrongclick");
  stage().refuse(*touch.at);
}

// ---------------------------------------------------------------- pause

void Display::pauseGame() {
  // stopAll() below ends the music as well; sounBg remembers that it has to start again.
  pausevar = sounBg = true;
  stage().speakers.stopAll();
  level.warnAndHum();
  Clip& screen = clip("pausebtn.pauseMc");
  screen.visible = true;
  screen.gotoAndStop(2);
  clip("pausebtn.pauseMc.MC").on(Event::press, {this, &Display::repausefun});
  host().userIdele1();
}

void Display::repausefun() {
  // If the menu was open behind the pause screen, the level stays paused. SupFun() then leaves
  // sounBg set, and the music waits for closeMenu().
  pausevar = menuOpen();
  Clip& screen = clip("pausebtn.pauseMc");
  screen.visible = false;
  screen.gotoAndStop(1);
  SupFun();
  host().UrateusFun();
}

// ---------------------------------------------------------------- messages

// They stand in the lower half, unless what has just been touched is there.
static constexpr double lowTouch = 250, above = -232;

// Looks up the usual words by number: 3 gives message.locked, while 7 gives an empty key and
// depends on the sheet.
void Display::text_funs(int message) {
  static const std::map<int, std::string> usual = {
      {2, "message.lock.clues"}, {3, "message.locked"}, {5, "message.opened"}, {6, "message.door"}, {8, "message.blind"}};
  const auto key = usual.find(message);
  say(message, key == usual.end() ? std::string() : key->second);
}

void Display::say(int message, const std::string& usual) {
  // The sheet's own words win over the usual ones. With neither, the banner still shows and the
  // lack is reported.
  const auto own = sheet().messages.find(message);
  const std::string& key = own == sheet().messages.end() ? usual : own->second;
  startintext = message;
  level.hints.GlowVisFalseFun();
  level.sound.playsound("click");
  Clip& banner = clip("start_text");
  // The message number is also the banner's frame; frame 1 is the one it rests on when no message
  // shows.
  banner.gotoAndStop(message);
  // A touch at 300 moves the banner to -232; one at 250 or less leaves it at 0.
  banner.y = stage().fingerAt().y > lowTouch ? above : 0;
  if (!key.empty()) clip("start_text.txt1").say(key);
  else stage::report("level " + std::to_string(sheet().number), "message " + std::to_string(message) + " has no text");
  stage().clock.cancel(textid);  // an earlier one must not hide it
  textid = stage().clock.after(sheet().messageTime, level.life, [&banner] { banner.gotoAndStop(1); });
}

void Display::sayOnce(Value<int>* said, int message) {
  // Outside a main scene nothing is marked as said, so the message can still come later. A null
  // pointer means there is nothing to say.
  if (!said || *said >= 1 || !level.scenes.isMain(level.scenes.label())) return;
  *said = 1;
  text_funs(message);
}

// The timer is left running, as it does no more than send the banner to frame 1 again.
void Display::backbtnfalsefun() {
  for (const std::string& scene : sheet().messagesGoIn)
    if (at(scene)) clip("start_text").gotoAndStop(1);
}

void Display::hideMessage() {
  stage().clock.cancel(textid);
  clip("start_text").gotoAndStop(1);
}

// ---------------------------------------------------------------- the sign of the first visit

void Display::showSign() {
  Clip* sign = sheet().sign ? level.gameMc().find(sheet().sign->clip) : nullptr;
  if (!sign) return;
  // The sign comes back on each visit to a main scene until jammerfun() has set its variable to 1.
  sign->visible = level.scenes.isMain(level.scenes.label()) && level.variable(sheet().sign->variable) < 1;
  if (sign->visible) stage().lookFirst();
  sign->piece("close_btn").on(Event::click, {this, &Display::jammerfun});
}

void Display::jammerfun() {
  Clip* sign = sheet().sign ? level.gameMc().find(sheet().sign->clip) : nullptr;
  // A sign that does not show is not closed, so its variable stays as it is.
  if (!sign || !sign->visible) return;
  level.sound.playsound(sheet().sign->sound);
  sign->visible = false;
  level.variable(sheet().sign->variable) = 1;
}

void Display::needs(const Proofreader& reader) const {
  for (const auto& [number, key] : sheet().messages) reader.text(key);
  if (!sheet().sign) return;
  // Checks the close button at the start scene, since showSign() takes it for granted once the
  // sign is found.
  reader.clipIn(sheet().start, sheet().sign->clip + ".close_btn");
  reader.variable(sheet().sign->variable);
}

}  // namespace framework
