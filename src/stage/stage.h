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
  static constexpr Box nowhere{-1000, -1000, 1, 1};  // no finger reaches it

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
  Clip* reached(Point) const;              // the topmost clip that a touch at this point reaches
  bool reaches(Point, const Clip&) const;  // this one, or something in it
  bool touched() const { return pressedClip != nullptr; }  // a finger rests on something
  Point fingerAt() const { return finger; }  // or where it was last
  void drag(Clip&);            // follows the finger from now on, keeping its distance
  void drop();
  Clip* dragged() const { return held.get(); }

  // --- touches that were meant for something else
  // Something new lies on top: whatever the finger was doing ends, and no touch counts before the eye has caught up. What
  // `costs` something waits for a finger that has rested, but never longer than everybody needs.
  void lookFirst();
  void changed();         // to another screen: the rest of the row that led there doesn't reach it
  void closed(Box here);  // by a touch: if that was the first of a row there, the others don't reach what lay below
  double unseenFor(Point) const;  // ms until a touch here counts
  bool counts(Point);     // a touch now; if it doesn't, it is one more of its row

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
  // If anybody wants to know what will show soon, and how far from where it stands now.
  std::function<void(const Clip&, const Matrix& moved)> soon;

 protected:
  Scripts* scriptQueue() const override { return const_cast<Scripts*>(&scripts); }

 private:
  void tell(Event, ClipPtr target, Point);
  void letGo(Point);
  void comeBack();
  ClipPtr pressedClip, under, held, yielding;
  Point finger, grip, down;
  double cameUp = -1e9, lastTouch = -1e9, closedAt = -1e9, touchedThere = -1e9;
  Box lastClosed;
  Scope always;
};

}  // namespace stage
