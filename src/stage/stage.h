#pragma once
#include "stage/clip.h"
#include "stage/drawings.h"
#include "stage/languages.h"
#include "stage/speakers.h"

namespace stage {

// The 800 x 450 units on which everything happens: one clock, one finger, one pair of speakers.
class Stage : public Clip {
 public:
  static constexpr double width = 800, height = 450;
  static constexpr Point nowhere{-1000, -1000};  // no finger reaches it

  Stage(Speakers&, Drawings&, Catalogue&);

  Clock clock;
  Scripts scripts;
  Speakers& speakers;
  Drawings& drawings;
  Catalogue& catalogue;
  std::string language = "English";

  void advance(double ms) { clock.advance(ms); }

  // --- the finger
  void press(Point);
  void move(Point);
  void release(Point);
  void leave();  // off the stage: ends a drag, clicks nothing
  Clip* reached(Point) const;  // the topmost clip that a touch at this point reaches
  bool touched() const { return pressed != nullptr; }  // a finger rests on something
  bool touched(const Clip&) const;                     // on this, wherever it has glided meanwhile
  Point fingerAt() const { return finger; }  // or where it was last
  void drag(Clip&);            // follows the finger from now on, keeping its distance
  void drop();
  Clip* dragged() const { return held.get(); }

  // --- what nobody has seen yet
  // Something new lies on top: whatever the finger was doing ends. No touch counts before the eye has caught up, nor does a
  // row of taps that began before, until the finger rests for a moment or touches elsewhere.
  void lookFirst();
  void turnPage();           // the same where it is to go on at one place: there, only a double tap doesn't count
  bool heeds(Point);         // a touch comes down here: whether it counts
  double unseenFor(Point = nowhere) const;  // ms until one counts

  // --- what the eye follows, while the thing itself is there already
  void yield(Clip&);   // gives way under the finger, until it lifts or slides away
  void refuse(Clip&);  // shakes its head
  void glide(Clip&, int frame);  // goes to a frame; what moves with its frames arrives a moment later
  void comeFrom(Clip&, Point, double ms, Ease, const Scope&);  // from there to where it stands

  // --- movement; `done` happens only while the scope lasts
  struct Target {
    std::optional<double> x = {}, y = {}, rotation = {}, scaleX = {}, scaleY = {}, alpha = {};
  };
  void tween(Clip&, const Target&, double ms, Ease, const Scope&, std::function<void()> done = {});

  ClipPtr make(const std::string& drawing) { return drawings.make(drawing, language); }
  std::function<void(const Clip&)> soon;  // if anybody wants to know what will be put on the stage

 protected:
  Scripts* scriptQueue() const override { return const_cast<Scripts*>(&scripts); }

 private:
  void tell(Event, ClipPtr target, Point);
  void letGo(Point);
  void comeBack();
  ClipPtr pressed, under, held, yielding;
  Point finger, grip, down;
  Point tapped;            // where the last touch was, or nowhere
  double lastTouch = 0;
  double cameUp = -1e9;    // what is new
  bool tapsOn = false;     // the finger, where it did before that
  Scope always;
};

}  // namespace stage
