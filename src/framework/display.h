#pragma once
#include "framework/unit.h"

namespace framework {

// What lies over every scene: the menu, the time, coins, gadgets, the pause screen, and short messages.
class Display : public Unit {
 public:
  explicit Display(Level&);
  void needs(const Proofreader&) const override;
  Value<bool> pausevar, sounBg;  // paused; the music is to start again after a pause
  Value<int> startintext;        // the message that shows or showed last
  Value<int> textid;             // what will hide it

  void build();                  // once per play, from the library
  Clip& hud(std::string_view name) const;
  void show(bool whole);         // the puzzle view puts its own panel in the place of the coins and hints
  void updateCoins();            // the balance, wherever it shows
  void showPrice();              // of the next hint, beside the bulb; none if that is free

  void onclickMenu();
  void outMenu();
  void closeMenu();              // the same without a sound
  void SupFun();                 // refreshes the switches and what depends on them
  void WalkthroughFun();
  void pauseGame();
  void repausefun();
  void WrongsoundFun(Touch&);    // a gadget that is of no use here
  void menuAnswersAlways(bool);  // also while the level takes no touches
  bool menuOpen() const;

  void text_funs(int message);   // shows a message for a moment
  void say(int message, const std::string& usual);  // the same; a sheet may have other words for this number
  void sayOnce(Value<int>* said, int message);  // in a main scene, the first time only
  void backbtnfalsefun();        // a close-up opens: messages of some scenes go at once
  void hideMessage();
  void showSign();               // of the first visit
  void jammerfun();              // closes it

 private:
  void buildGadgets();
};

}  // namespace framework
