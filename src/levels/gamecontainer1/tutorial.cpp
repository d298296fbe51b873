/*
 * Lays the tutorial's clips into the level's own layers once, then shows or hides them as the
 * player moves about and presses buttons. arrive has to run first, since it builds the clips and
 * their handlers; in main1 it goes on to the offer and the hotspots, elsewhere to the cover, the
 * dialogs and the hints. The answers on the panel switch the tutorial flag, which the leading
 * steps test before they act. Arrival in the cell, the bulb and the menu meet in bghintglowfun,
 * which works out from scene and progress what to show next.
 */
#include "levels/gamecontainer1/tutorial.h"

#include <algorithm>

namespace levels {

// The order counts: clue10 is compared with the index here, so a dialog's place decides when its
// turn comes.
static const char* const dialogs[] = {"free_dig", "paid_dig", "skip_dig"};
enum Question { offer = 1, leave = 2 };  // frames of the panel

Tutorial::Tutorial(Level& level)
    : Unit(level),
      tutorial(values(), "tutorial"),
      clue9(values(), "clue9"),
      clue10(values(), "clue10"),
      clue11(values(), "clue11"),
      ckkk(values(), "ckkk") {}

std::vector<std::string> Tutorial::openHotspots() const {
  std::vector<std::string> open;
  for (const ViewSheet& view : sheet().views)
    if (!level.props.done(view)) open.push_back(hotspotOf(view.number));
  return open;
}

// ---------------------------------------------------------------- its own clips

// The blocker lies over the room, the cover over the close button; hand and questions over the bulb and the menu; pages
// open over the dialogs.
void Tutorial::build() {
  hidden.clear();
  static const std::map<std::string, const char*> below = {{"stopmc", "walks"},
                                                           {"closedont", "mcContent"},
                                                           {"hand1", "BGHintpath_mc"},
                                                           {"hinttext1", "BGHintpath_mc"},
                                                           {"tutorialpanel", "BGHintpath_mc"},
                                                           {dialogs[0], "mcHintContainer"},
                                                           {dialogs[1], "mcHintContainer"},
                                                           {dialogs[2], "mcHintContainer"}};
  for (const ClipPtr& part : level.draw("tutorial")->children()) {
    auto own = below.find(part->name);
    // The index is looked up afresh for each part, because every insertion can shift the clips
    // after it. A part without an entry in the map goes in at gamebtn.
    level.gameMc().add(part, level.gameMc().indexOf(clip(own == below.end() ? "gamebtn" : own->second)));
  }
  clip("tutorialpanel.yes_btn").on(Event::press, {this, &Tutorial::tutyes});
  clip("tutorialpanel.no_btn").on(Event::press, {this, &Tutorial::tutno});
  clip("hinttext1.no_btn").on(Event::press, {this, &Tutorial::nokyes});
  clip("skipbtn").on(Event::press, {this, &Tutorial::skipfun});
  clip("closedont").on(Event::press, {this, &Tutorial::text_funF});
  clip("stopmc").on(Event::press, {"waits", [this] { stage().refuse(clip("hand1")); }});
  level.display.hud("Bghint").on(Event::press, {this, &Tutorial::bulbPressed});
  level.display.hud("Menu").on(Event::press, {this, &Tutorial::menuPressed});
  for (int k = 0; k < int(std::size(dialogs)); ++k)
    clip(std::string(dialogs[k]) + ".no_btn").on(Event::click, {"close", [this, k] {
                                                                  // Closing number k makes k + 1 the current one:
                                                                  // after free_dig (0) clue10 is 1, and showDialog
                                                                  // swaps it for paid_dig.
                                                                  clue10 = k + 1;
                                                                  showDialog();
                                                                }});
}

// The panel's presence tells whether build has run, so handlers are attached once. showDialog
// comes before the test of the flag, so that the dialogs are hidden for a player who goes on
// alone, too.
void Tutorial::arrive() {
  if (!level.gameMc().find("tutorialpanel")) build();
  if (at("main1")) return arriveInCell();
  if (clue9 < 1) show("tutorialpanel", false);  // the offer waits in the cell
  show("skipbtn", tutorial && level.scenes.view(level.scenes.label()));
  showDialog();
  if (!tutorial) return;
  show("closedont", !at("zoom1"));
  clip("closedont").alpha = 1;
  if (at("zoom1")) help();
  if (at("zoom51")) clip("scont.skippanels.paidhint").on(Event::click, {this, &Tutorial::tipOpened});
}

void Tutorial::arriveInCell() {
  // Hidden before bghintglowfun runs at the end, which brings hand and blocker back if the
  // tutorial is on and something is still open.
  for (auto name : {"hand1", "stopmc", "hinttext1"}) show(name, false);
  clip("closedont").alpha = 0;  // it stays, but there is nothing to close
  clip("tutorialpanel").gotoAndStop(offer);
  if (clue9 < 1) ask("tutorialpanel");
  show("skipbtn", tutorial);
  bghintglowfun();
}

// ---------------------------------------------------------------- questions and answers

void Tutorial::answered() {
  clue9 = 1;
  level.sound.playsound("closeSnd");
  show("tutorialpanel", false);
}

// Both questions share these buttons, and the panel's frame tells which one was answered. answered
// hides the panel but leaves its frame alone, so it can still be read afterwards.
void Tutorial::tutyes() {
  answered();
  if (clip("tutorialpanel").frame() == leave) return tutorialnofun();
  tutorial = true;
  level.display.showPrice();  // nobody pays for being led
  show("skipbtn"), show("stopmc"), ask("hinttext1");
}

// No to leaving keeps the tutorial on and brings back the button that skipfun hid; no to the offer
// turns it off.
void Tutorial::tutno() {
  answered();
  if (clip("tutorialpanel").frame() == leave) show("skipbtn");
  else tutorialnofun();
}

void Tutorial::nokyes() {
  level.sound.playsound("closeSnd");
  ckkk = 1;
  show("hinttext1", false);
  pointAtBulb();
}

void Tutorial::skipfun() {
  level.sound.playsound("closeSnd");
  level.hints.GlowVisFalseFun();
  show("skipbtn", false);
  // The frame must change before the question is put, as tutyes and tutno go by it. It stays on
  // leave until the next arrival in the cell.
  clip("tutorialpanel").gotoAndStop(leave);
  ask("tutorialpanel");
}

void Tutorial::tutorialnofun() {
  tutorial = false;
  level.display.showPrice();
  for (auto name : {"stopmc", "hand1", "skipbtn", "closedont"}) show(name, false);
  hidden.clear();
  // The hotspots are brought back in the cell alone; elsewhere the flag and the hidden clips are
  // all there is to reset.
  if (!at("main1")) return;
  std::vector<std::string> open = openHotspots();
  if (std::count(open.begin(), open.end(), "zoom2")) open.push_back("zoom1");  // its page can be read until the box is open
  for (const std::string& hotspot : open) clip(hotspot).visible = true;
}

void Tutorial::text_funF() { level.display.text_funs(7); }

// ---------------------------------------------------------------- leading

void Tutorial::help() {
  // No hint is asked for while tweenControl is set.
  if (tutorial && !level.scenes.tweenControl) level.hints.ask(level.HintCountFun1());
}

void Tutorial::pointAtBulb() {
  if (tutorial) show("hand1");
}

void Tutorial::bghintglowfun() {
  if (at("main1")) return hideHotspots();
  if (!tutorial || at("zoom51")) return;
  show("skipbtn");
  // With the box's clip at a2 the hint doesn't come by itself: the hand points at the bulb until
  // clue11 says that the tip was watched.
  if (!at("zoom2") || !clip("puz2").at("a2")) return help();
  if (clue11 < 1) pointAtBulb();
}

// While it leads, only the next thing can be opened, once the bulb has shown it.
void Tutorial::hideHotspots() {
  const std::vector<std::string> open = openHotspots();
  if (tutorial) {
    // Filled anew from the whole sheet each time, so what was next before goes back into hiding.
    // With zoom2 first in the open list, all but zoom2 are hidden; with an empty list, all are.
    hidden = {sheet().hotspots.begin(), sheet().hotspots.end()};
    for (auto name : {"hand1", "stopmc"}) show(name, !open.empty());
    show("skipbtn");
  }
  if (!open.empty()) hidden.erase(open.front());
  for (const std::string& name : hidden) show(name.c_str(), false);
  if (!open.empty()) show(open.front().c_str());
}

void Tutorial::bulbPressed() {
  if (!tutorial) return;
  bghintglowfun();
  // Must follow bghintglowfun, which in the cell has just shown both again.
  show("hand1", false), show("stopmc", false);
  tipOpened();
}

// Its own hand shows how to close the tip: beside the box once the tip has been watched, beside the picture at once.
void Tutorial::tipOpened() {
  if (!tutorial || !clip("mcHintContainer").visible) return;
  if (at("zoom51")) return show("mcHintContainer.page.hand1");
  clip("mcHintContainer.page.anim").onLabel("a2", [this] {
    clue11 = 1;
    show("mcHintContainer.page.hand1");
  });
}

// Runs on opening and on closing: an open menu clears hand, blocker and skip button away,
// otherwise bghintglowfun decides what returns. The panel's cbtn gets the same handler, so a click
// there is checked as well.
void Tutorial::menuPressed() {
  if (!tutorial) return;
  if (!level.display.menuOpen()) return bghintglowfun();
  for (auto name : {"hand1", "stopmc", "skipbtn"}) show(name, false);
  level.display.hud("menuPanel.cbtn").on(Event::click, {this, &Tutorial::menuPressed});
}

// At most one matches clue10; at 3 none does, and all stay hidden. A solved puzzle hides them
// whatever the count.
void Tutorial::showDialog() {
  for (int k = 0; k < int(std::size(dialogs)); ++k)
    show(dialogs[k], tutorial && at("zoom51") && !level.puzzle.solved() && clue10 == k);
}

}  // namespace levels
