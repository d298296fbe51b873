#pragma once
#include "framework/guards/countdown.h"

namespace framework {

class Guard;

// Whoever is caught is offered to go on, for ten seconds. The host's answer counts once, and only after a "yes".
class Caught : public Unit {
 public:
  using Unit::Unit;
  void by(Guard&);
  bool offered() const { return who != nullptr; }  // the offer shows, or the host thinks about a "yes"
  void forget();          // a new play begins
  void second();
  void lifecontinue();
  void lifecontinue1();

 private:
  Clip& panel() const { return *host().life_game1; }
  void close();
  void yeslife_fun();
  void nolife_fun();
  Guard* who = nullptr;
  std::optional<Countdown> dial;
  bool asked = false;
};

}  // namespace framework
