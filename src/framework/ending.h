#pragma once
#include "framework/unit.h"

namespace framework {

// The play time, the exit door, and how a level ends: won with a score, or lost.
class Ending : public Unit {
 public:
  explicit Ending(Level&);
  void needs(const Proofreader&) const override;
  Value<int> timeCount;      // seconds played
  Value<double> scoreValue;
  bool soonFree = false;     // what bars the exit has begun to move: a touch waits for it

  void start();              // the clock runs from here
  void doora1fun1();         // on every arrival: opens the exit if the way is free
  void win();                // at "cong" at the latest
  void arrive();             // at "cong" or "Fail"
  void removel();            // stops sounds, clock and touches
  void lose();               // gives the level up
  void level_skipfun(bool granted);
  static int score(int seconds);

 private:
  void timerfun();
  void congHandler();
  void FailHandler();
  void playagnfn();
  bool conditionHolds() const;
  void clearTheWay() const;
  void openDoor(Clip& door);
  void doora1fun2();
  int id = 0;
  bool asked = false;        // the host, for the way out
  bool won = false;          // the host knows it
};

}  // namespace framework
