#pragma once
#include "host/economy.h"
#include "host/offers.h"

namespace host {

class Shell;

// The panels that lie over a level or a screen, while the level's clocks hold. Each says what a thing costs before
// it is bought; one tap decides, and the red cross leaves everything as it was.
class Panels {
 public:
  explicit Panels(Shell&);

  // A hint, a skip or a walkthrough. What is free comes at once; but a puzzle is never skipped by one touch.
  void offer(const Help&, Answer);
  void offerGadget(int gadget, std::function<void()> use);
  void offerBreak(std::function<void()> then);                   // for coins
  void takeBreak(Offers::Kind, std::function<void(bool)> done);  // a moment's pause, with a ring that fills
  void askToLeave();
  void praise(int coins, bool reward);  // beside the score of a level won

  bool isOpen() const { return !open.empty(); }
  void cancel();  // as the topmost panel's red cross does
  void close();   // all, without an answer

 private:
  struct Open {
    stage::Clip* panel;
    std::function<void()> refuse;
  };
  void show(stage::Clip&, std::function<void()> refuse = {});
  void hide(stage::Clip&);
  void button(stage::Clip& panel, const char* name, std::function<void()> act);
  void sell(stage::Clip& panel, const Help&, std::function<void()> sold);
  void writePrice(stage::Clip& panel, const Help&);
  void earn(std::function<void()> then);

  Shell& shell;
  std::vector<Open> open;
  stage::Scope ring, praises;
};

}  // namespace host
