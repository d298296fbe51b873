#pragma once
#include <set>

#include "framework/level.h"

namespace levels {

// Leads through the first level whoever wants it: only the next thing can be opened, a hand asks for a
// touch on the bulb, and in close-ups the hints come by themselves. It can be left at any time.
class Tutorial : public Unit {
 public:
  explicit Tutorial(Level&);
  Value<bool> tutorial;     // is on
  Value<int> clue9;         // the offer has been answered
  Value<int> clue10;        // how many of the dialogs beside the picture have been closed
  Value<int> clue11;        // the tip for the box has been watched to its end
  Value<int> ckkk;          // the introduction has been closed

  void arrive();            // the player stands in another scene
  void help();              // the hint that helps here, without a touch on the bulb
  void pointAtBulb();       // the hand asks for that touch
  void showDialog();        // beside the picture, one after the other

 private:
  void build();
  void arriveInCell();
  void tutyes();            // the panel: shall I lead you? Do you want to leave?
  void tutno();
  void answered();
  void nokyes();            // closes the introduction
  void skipfun();           // asks whether to leave
  void tutorialnofun();     // the player goes on alone
  void text_funF();         // a close-up can't be closed before its task is done
  void bghintglowfun();     // where to go on from here
  void hideHotspots();
  void bulbPressed();
  void tipOpened();
  void menuPressed();
  void show(const char* name, bool shown = true) const { clip(name).visible = shown; }
  void ask(const char* panel) const { show(panel), stage().lookFirst(); }
  std::vector<std::string> openHotspots() const;  // what is still to be done, in its order
  std::set<std::string> hidden;  // hotspots
};

}  // namespace levels
