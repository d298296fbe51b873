#pragma once
#include <memory>

#include "host/cloud.h"
#include "host/economy.h"
#include "host/level_host.h"
#include "host/links.h"
#include "host/offers.h"
#include "host/panels.h"
#include "host/store.h"
#include "host/walkthrough.h"

namespace host {

class Screen;

// The game around the levels: opens the screens and the levels, keeps what the player has done, and answers what a
// level asks for: help, gadgets, a second chance, the way on.
class Shell : public LevelHost {
 public:
  explicit Shell(stage::Stage&, std::filesystem::path folder = dataFolder());
  ~Shell() override;

  void speak(const std::string& language);
  void start();  // with the title
  template <class Shown, class... Details>
  void open(Details... details) {  // leaves the level or screen that is open, once its own work is done
    later([this, details...] { show([=, this] { return std::make_unique<Shown>(*this, details...); }); });
  }
  void play();  // goes on where the player was
  void enter(int level);
  bool isOpen(int level) const;
  int next() const;  // the level that is still to be won; 0 when all are

  // --- the window
  void pause();                 // the player looks elsewhere: a level stands still until a touch
  void resume();
  void back();                  // the phone's back button, or Escape
  void finish();                // everything is saved after this
  std::function<void()> close;  // closes the window

  // --- what screens and panels say
  void button(stage::Clip&, std::function<void()> act);  // gives way under the finger, and acts when it is let go
  void later(std::function<void()> act) { stage.clock.after(0, life, std::move(act)); }
  void music();  // for the screens, as the switch tells
  void btnSoundFun() { playSound("host_btn"); }
  void clickSoundFun() { playSound("host_click"); }
  void coinSoundFun() { playSound("host_coins"); }
  void coinsCame();                // shows them, and saves them
  void showCoins() { if (level) level->countValue(); }
  void levelmoregames(int entry);  // opens a page of the portal
  void closeWalkthrough();

  Economy economy;
  Pauses offers;
  Links links;
  Store store;
  Cloud cloud;
  Panels panels;
  Walkthrough walkthrough;
  bool GameEnterlevel = false;  // the story has been told

  // --- what a level asks for
  void storeData1(Record) override;
  void cloudFun(int level) override;
  void shared_object(double walkNO, double score) override;
  void hideFrame() override;
  void settled() override;
  void deductHintPuzzleCoins(Answer, int level, int hint, int kind) override;
  void reduceHint(Answer, int level, int hint, int kind) override;
  void deductSkipPuzzleCoins(Answer, int level, int puzzle) override;
  void reduceSkip(Answer, int level, int puzzle) override;
  void deductvideoPuzzleCoins(Answer, int level, int puzzle) override;
  void reduceWalk(Answer, int level, int puzzle) override;
  void RewardFun() override;
  void lifeAd() override;
  void NativerUrl(const std::string& address) override;
  void walkthroughFun(int level) override;
  void useobject_count() override;
  void useobject_mainfun(int gadget) override;
  void nextLevel() override;
  void leaveLevel() override;
  void userIdele1() override;

 private:
  void show(const std::function<std::unique_ptr<Screen>()>& make);
  void goOn();  // after a pause
  void leave();  // what is open
  void recall();
  bool isHalfWay(int level) const;
  void warn();
  bool touchCross();  // in a level; false if nothing lies over its room
  bool tap(const char* button, stage::Event);

  std::unique_ptr<LevelOperations> running;
  std::unique_ptr<Screen> screen;
  stage::ClipPtr warning, paused;
  int prize = 0;  // for the level just won; its score card will say so
  bool rewardWaits = false;
  int tune = 0;
  stage::Scope life;
};

}  // namespace host
