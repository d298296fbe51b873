/*
 * Draws the dog for whichever state Guard gives him, and puts a run and a licking between the end
 * of the seconds and the offer. The base class decides when show(), granted() and caught() run;
 * the methods here pick his label and animation.
 */
#include "framework/guards/dog.h"

#include "framework/level.h"
#include "framework/proofread.h"

namespace framework {

static constexpr int firstLevel = 41;
static constexpr double startled = 500, licks = 200;

// In each level he wears something else, wherever he lies or sits.
static void dress(Clip& clip, int frame) {
  if (clip.name == "wears") clip.rewindTo(frame);
  for (const ClipPtr& child : clip.children()) dress(*child, frame);
}

// The label comes first because each has a d1 of its own: fetched earlier, it could belong to the
// old label.
Clip& Dog::sends(const char* label) const {
  Clip& dog = clip("dog12");
  dog.gotoAndStop(label);
  Clip& moves = dog.piece("d1");
  moves.gotoAndPlay(1);
  return moves;
}

void Dog::show() {
  Guard::show();
  Clip& dog = clip("dog12");
  // Level 41 gives frame 1, level 43 frame 3.
  dress(dog, sheet().number - firstLevel + 1);
  dog.on(Event::press, {"dog", [this] { say(watching() ? duty : friends); }});
  if (Clip* warns = drawn("arrow_not")) {
    warns->visible = !resting;
    warns->on(Event::press, {"board", [this] { say(board); }});
  }
  if (watching()) {
    Clip& barks = sends("a2");
    barks.onLabel("a2", [&barks] { barks.gotoAndPlay("a1"); });
  } else {
    dog.gotoAndStop("a1");
    dog.piece("d1").gotoAndStop(resting ? "a2" : "a1");
  }
}

// The base call runs show(), which leaves his d1 at "a2"; he is then sent back to chew his way up
// to that same label.
void Dog::granted() {
  Guard::granted();
  Clip& chews = sends("a1");
  chews.onLabel("a2", [&chews] { chews.stop(); });
}

void Dog::caught() {
  level.input.hold();
  level.guards.silence();
  after(startled, [this] {
    Clip &dog = clip("dog12"), &comes = sends("a3");
    level.gameMc().add(dog.shared_from_this(), level.gameMc().indexOf(clip("veil")) - 1);  // past whatever stands before him
    comes.onLabel("a3", [this, &comes] {
      comes.stop();
      after(licks, [this] { level.guards.caught.by(*this); });
    });
  });
}

void Dog::needs(const Proofreader& reader) const {
  Guard::needs(reader);
  reader.clipIn(room, "dog12.d1");
}

}  // namespace framework
