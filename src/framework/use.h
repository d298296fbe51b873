#pragma once
#include "framework/unit.h"

namespace framework {

// How the player acts on things: takes them, drags an item onto them, or taps them to set them going.
class Use : public Unit {
 public:
  using Unit::Unit;
  void needs(const Proofreader&) const override;
  // A tap takes the thing into the bar; `progress` rises by two.
  void object_takenfun(Clip&, int item, Value<int>& progress);
  // One tap plays the clip on from the label; `progress` rises by one. Its next label script goes on.
  void Click_Movefun(Clip&, Value<int>& progress, const std::string& label, const std::string& sound);
  // The clip shakes at a press and answers with this message, until something else arms it.
  void answers(Clip&, int message);

  // A tap on what waits for an item shakes that item in the bar: pull me here. Without it, the thing itself shakes.
  void arrive();

  void downFun(Touch&);  // a slot is pressed: the item follows the finger
  void upFun();          // and is dropped
  void cancelDrag();     // goes home
  // A picture of the item flies from a thing, as large as that is, to a place.
  void fly(int item, const stage::Box& from, stage::Point to, double ms, Ease);

 private:
  void MoveFun();
  bool objectHitFunction(const DropRule&);
  void tryOn(stage::Point place);
  void use(const DropRule&, Clip& target);
  bool itsItemIsHere(const Clip& target) const;  // the bar tells the player so
  bool isWatched(const DropRule&) const;
  void choose(int item);  // for the next tap; 0: none
  void goHome();
  void land();
  void soundsWhileMoving(Clip& target, const std::string& sound);
  ClipPtr globalMc;      // the slot being dragged
  stage::Point home;
  int chosen = 0;        // the item that was tapped last; 0: none
  int watch = 0;         // looks where the item goes, frame by frame, and then how its target moves
  int loop = 0;
};

}  // namespace framework
