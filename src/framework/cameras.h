#pragma once
#include "framework/unit.h"

namespace framework {

// A dial that runs down by a step a second, with the seconds left beside it. What happens at its end
// happens once, wherever the player is.
class Countdown : public Unit {
 public:
  Countdown(Level&, std::string clip, int seconds, int framesASecond);
  void show(bool) const;
  bool shows() const;
  void full() const;          // back to the start
  void stand(int frame) const;
  bool step() const;          // one second less; true when it has run out
  int frame() const;
  int secondsLeft() const;

 private:
  Clip& dial() const;
  void write() const;
  std::string name;
  int last, perSecond;
};

// The room in which the player can be caught. Cameras count ten seconds down while they see the room; a
// gadget blinds them for a minute; whoever is caught is offered to go on.
class Cameras : public Unit {
 public:
  explicit Cameras(Level&);
  Value<int> puzzle10;        // the notice of the first visit has been closed: the watch is armed
  Value<bool> alarm1;         // the cameras are jammed
  Value<int> puzzle13;        // how far the jam has run
  Value<bool> alarm4;         // the warning has sounded again since the last jam
  Value<bool> alarm3;         // the warning sounds
  Value<int> puzzle14;        // the dust bin has been searched
  Value<int> use_num;         // the gadget asked for last

  void build();
  void arrive(const std::string& scene);
  void second();              // once a second of play
  void silence();             // stops the warning
  void quiet() { silence(); }

  void useobjectfun(Touch&);  // the gadget is pressed
  void useyes_fun();          // the host has granted it
  void lifecontinue();
  void lifecontinue1();

 private:
  bool inRoom() const;        // in the room itself, not in one of its views
  bool watching() const { return puzzle10 >= 1 && !alarm1; }
  void showRoom();
  void mid_textfun();
  void red_alertfun();
  void alarmtimerstart();
  void jamEnds();
  void caught();
  void relife();
  void yeslife_fun();
  void nolife_fun();
  void Warningsound();
  void searchBin();
  void dust_binfun();
  void switchCameras(bool on) const;
  Countdown camera, jammer, offer;
  int warning = 0;
};

}  // namespace framework
