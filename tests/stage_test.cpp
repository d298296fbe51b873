// The rules of clips, labels, touches and time that every level stands on.
#include "stage/stage.h"

#include <gtest/gtest.h>

using namespace stage;

namespace {

// A bare stage for small clips, and a list of what was told. Most tests let clips tell their names
// and compare the list, so both the order and the number of answers count.
struct StageTest : testing::Test {
  Speakers speakers{"sounds"};
  Drawings drawings{"art"};
  Catalogue catalogue{"text"};
  Stage stage{speakers, drawings, catalogue};
  std::vector<std::string> told;

  // Without a group the clip goes onto the stage itself. It can be touched in a square of 50
  // unless another area is given, and an empty box makes it untouchable on its own.
  Clip& add(const std::string& name, int frames = 1, Clip* around = nullptr, Box touch = {0, 0, 50, 50}) {
    auto clip = std::make_shared<Clip>(name);
    clip->total = frames;
    clip->touch = touch;
    return (around ? *around : stage).add(clip);
  }
  // Labels a1, a2 ... on every fifth frame, each of which tells its name.
  Clip& labelled(const std::string& name, int labels) {
    Clip& clip = add(name, labels * 5);
    for (int k = 1; k <= labels; ++k) clip.labels.push_back({"a" + std::to_string(k), k * 5 - 4});
    // Marks the clip as one that has been seen. Otherwise it would answer a1 at once when that is
    // armed, since it stands on frame 1.
    clip.known();
    for (int k = 1; k <= labels; ++k) tells(clip, "a" + std::to_string(k));
    return clip;
  }
  void tells(Clip& clip, const std::string& label) {
    // The text is copied when the label is armed, so the script does not need the clip to tell its
    // name.
    clip.onLabel(label, [this, what = clip.name + " " + label] { told.push_back(what); });
  }
  void listen(Clip& clip, Event event, const std::string& what) {
    // The text also serves as the listener's name: listening twice with the same one counts once.
    clip.on(event, {what, [this, what] { told.push_back(what); }});
  }
  using Told = std::vector<std::string>;
};

TEST_F(StageTest, LabelsAnswerArrivalsOnly) {
  Clip& box = labelled("box", 3);
  // Three labels are on frames 1, 6 and 11 of 15. The jump from 1 to 11 passes 6 without an
  // answer.
  box.gotoAndStop("a3");  // what lies between stays silent
  box.gotoAndStop("a3");  // it stands there already
  EXPECT_EQ(told, Told{"box a3"});
  box.rewindTo(1);
  EXPECT_EQ(told.size(), 1u) << "a rewind answers nothing";
  box.gotoAndPlay("a1");  // plays on from where it stands
  // Six ticks lead from frame 1 past 6 but not as far as 11, so only a2 answers.
  stage.advance(6 * Clock::tick);
  EXPECT_EQ(told, (Told{"box a3", "box a2"}));
  EXPECT_EQ(box.label(), "a2") << "between two labels the last one counts";
  // Frames outside the range end at the nearest real one, 0 at 1 and 99 at 15.
  box.gotoAndStop(0);
  EXPECT_EQ(box.frame(), 1);
  box.gotoAndStop(99);
  EXPECT_EQ(box.frame(), 15);
}

TEST_F(StageTest, ScriptsEndBeforeThoseTheyCall) {
  Clip& box = labelled("box", 3);
  Clip& lamp = labelled("lamp", 2);
  // Takes the place of the script that labelled() armed, so \"box a2\" itself is never told. The
  // jumps within it only line up their scripts, which run in order after this one has ended.
  box.onLabel("a2", [&] {
    lamp.gotoAndStop("a2");
    box.gotoAndStop("a3");
    told.push_back("box a2 ends");
  });
  box.gotoAndStop("a2");
  EXPECT_EQ(told, (Told{"box a2 ends", "lamp a2", "box a3"})) << "all within the jump";
}

TEST_F(StageTest, ClipsThatLeaveTheStageTakeTheirScriptsAlong) {
  Clip& box = labelled("box", 2);
  Clip& lamp = labelled("lamp", 2);
  // Keeps the lamp alive beyond its removal. Its silence then comes from leaving the stage and not
  // from having been destroyed.
  ClipPtr kept = lamp.shared_from_this();
  box.onLabel("a2", [&] {
    lamp.gotoAndStop("a2");
    stage.remove(lamp);
  });
  box.gotoAndStop("a2");
  EXPECT_TRUE(told.empty());
}

TEST_F(StageTest, OnlyNewClipsAnswerWhereTheyStand) {
  Clip& fresh = add("fresh", 10);
  // The labels are given without known(), so the clip still counts as new and answers the label on
  // which it stands, but only the first time.
  fresh.labels = {{"a1", 1}, {"a2", 5}};
  tells(fresh, "a1");
  tells(fresh, "a1");  // armed again by the next scene handler
  EXPECT_EQ(told, Told{"fresh a1"});
  Clip& old = labelled("old", 1);
  tells(old, "a1");
  EXPECT_EQ(told.size(), 1u);
}

TEST_F(StageTest, TouchesReachTheTopmostAreaAndThoseAround) {
  Clip& under = add("under");
  // The group has no area of its own. It hears a touch only through what lies in it.
  Clip& group = add("group", 1, nullptr, {});
  Clip& key = add("key", 1, &group, {10, 10, 20, 20});
  listen(under, Event::press, "under");
  listen(group, Event::press, "group");
  listen(key, Event::press, "key");
  listen(key, Event::press, "key");  // counts once

  struct Case {
    const char* when;
    std::function<void()> change;
    Point place;
    Told heard;
  };
  // The changes stay in force from case to case: the group is still deaf when the key begins to
  // hear through locks, and then both hear.
  const Case cases[] = {
      {"the key lies on top", [] {}, {15, 15}, {"key", "group"}},
      {"beside it the group takes nothing", [] {}, {45, 45}, {"under"}},
      {"a deaf group lets touches through", [&] { group.deaf = true; }, {15, 15}, {"under"}},
      {"but not to what hears through locks", [&] { key.hearsThroughLock = true; }, {15, 15}, {"key", "group"}},
      {"hidden things take none", [&] { key.visible = false; }, {15, 15}, {"under"}},
  };
  for (const Case& c : cases) {
    c.change();
    told.clear();
    stage.press(c.place);
    stage.release(c.place);
    EXPECT_EQ(told, c.heard) << c.when;
  }
}

// Groups hold a drawing together and are no clips of their own: what is in them is nearer than another clip's.
TEST_F(StageTest, APathLeadsThroughNamelessGroupsFirst) {
  Clip& puzzle = add("puzzle");
  // The wrong glass is added first, so the order of adding cannot explain why the other one is
  // found.
  add("glass", 1, &add("drum", 1, &puzzle));
  Clip& own = add("glass", 1, &add("", 1, &add("", 1, &puzzle)));
  EXPECT_EQ(stage.find("puzzle.glass"), &own);
  EXPECT_NE(stage.find("puzzle.drum.glass"), &own);
}

TEST_F(StageTest, AClickEndsWhereItBegan) {
  Clip& a = add("a");
  Clip& b = add("b", 1, nullptr, {100, 0, 50, 50});
  listen(a, Event::click, "a");
  listen(b, Event::click, "b");
  // This listener is added during the press and must still hear the click of the same touch.
  a.on(Event::press, {"arm", [&] { listen(a, Event::click, "armed by its own press"); }});
  // Press on one clip and release on the other is a click for neither.
  stage.press({5, 5}), stage.release({120, 5});
  EXPECT_TRUE(told.empty());
  stage.press({5, 5}), stage.release({8, 8});
  EXPECT_EQ(told, (Told{"a", "armed by its own press"}));
  told.clear();
  // Same name as before, so it replaces the listener that armed the click.
  a.on(Event::press, {"arm", [&] { stage.drag(a); }});
  // The finger goes from 5, 5 to 30, 40, and the clip moves by the difference, 25 and 35.
  stage.press({5, 5}), stage.move({30, 40}), stage.release({30, 40});
  EXPECT_TRUE(told.empty()) << "the end of a drag is no click";
  EXPECT_EQ(a.x, 25);
  EXPECT_EQ(a.y, 35);
}

TEST_F(StageTest, WhatTakesAPullTakesItWhereverItEnds) {
  Clip& lid = add("lid");
  Clip& knob = add("knob", 1, &lid, {10, 10, 10, 10});
  listen(lid, Event::tapOrPull, "lid");
  listen(knob, Event::click, "knob");
  add("room", 1, nullptr, {60, 0, 700, 400});
  // The ends are on the knob, elsewhere on the lid, over the room and off the stage. The lid hears
  // each of them once and first, the knob only the one that ends on itself.
  for (Point end : {Point{15, 15}, {40, 40}, {300, 40}, {-20, 40}}) {
    told.clear();
    stage.press({15, 15}), stage.move(end), stage.release(end);
    EXPECT_EQ(told.front(), "lid") << end.x;
    EXPECT_EQ(std::ranges::count(told, "lid"), 1) << end.x;
    EXPECT_EQ(std::ranges::count(told, "knob"), end.x == 15) << end.x;
  }
  told.clear();
  // A question that comes up between press and release takes the touch away from both.
  stage.press({15, 15}), stage.lookFirst(), stage.release({15, 15});
  EXPECT_EQ(told, Told{}) << "something came up meanwhile";
  for (Point end : {Point{15, 15}, {300, 40}, {-20, 40}}) {
    // The second lets the wait after lookFirst() pass, so only the lock can be the reason for the
    // silence. It is set after the press and lifted again for the next round.
    stage.advance(1000), stage.press({15, 15}), lid.deaf = true, stage.move(end), stage.release(end), lid.deaf = false;
    EXPECT_EQ(told, Told{}) << "it was locked meanwhile";
  }
}

TEST_F(StageTest, WhatIsDraggedHearsWhereItIsLetGo) {
  Clip& board = add("board", 1, nullptr, {0, 0, 300, 300});
  Clip& piece = add("piece", 1, &board);
  Clip& button = add("button", 1, &board, {100, 0, 50, 50});
  piece.on(Event::press, {"take", [&] { stage.drag(piece); }});
  for (Clip* clip : {&board, &piece, &button}) listen(*clip, Event::letGo, clip->name);
  // The piece is let go over the button, yet the button hears nothing. The event goes to what was
  // dragged and then to those around it.
  stage.press({5, 5}), stage.move({120, 20}), stage.release({120, 20});
  EXPECT_EQ(told, (Told{"piece", "board"})) << "over a button that lies on top";
}

// Its level may be gone, and with it whoever listened.
TEST_F(StageTest, WhatHasLeftTheStageHearsNothingMore) {
  for (const bool dragged : {false, true}) {
    Clip& key = add("key");
    // The clip stays alive with its listeners, so it could answer if the stage still told it
    // anything.
    const ClipPtr kept = key.shared_from_this();
    for (auto event : {Event::leave, Event::letGo, Event::out}) listen(key, event, "key");
    stage.press({5, 5});
    if (dragged) stage.drag(key);
    stage.remove(key);
    stage.leave();
    EXPECT_EQ(told, Told{}) << dragged;
  }
}

TEST_F(StageTest, APressThatIsPassedOnIsNoLongerForThoseAround) {
  Clip& room = add("room", 1, nullptr, {0, 0, 300, 300});
  Clip& thing = add("thing", 1, &room);
  Clip& veil = add("veil", 1, &room);
  // The veil hides and presses again at the same place, from within its own press. The room must
  // hear the inner press with the thing as its target, and the outer one must not reach it
  // afterwards.
  veil.on(Event::press, {"lifts", [&](Touch& touch) { veil.visible = false, stage.press(touch.place); }});
  room.on(Event::press, {"router", [&](Touch& touch) { told.push_back(touch.target->name); }});
  listen(thing, Event::click, "click");
  stage.press({5, 5}), stage.release({5, 5});
  EXPECT_EQ(told, (Told{"thing", "click"}));
}

// Anything that came up needs a moment to be seen: 200 ms are too short, 410 enough. What costs
// also wants a finger that was still: it answers a first tap at 610, but after earlier taps it
// refuses as late as 1490 and takes one from 1500 on.
TEST_F(StageTest, WhatCameUpIsSeenFirstAndWhatCostsIsAnsweredByACalmFinger) {
  Clip& no = add("no", 1, nullptr, {0, 0, 50, 50});
  Clip& cross = add("cross", 1, nullptr, {100, 0, 50, 50});
  // Lies left of the stage, where a touch hits nothing of the question but is still a sign of a
  // hurried finger.
  Clip& margin = add("margin", 1, nullptr, {-60, 0, 50, 50});
  no.costs = true;
  struct Tap {
    double at;
    Clip& on;
    bool counts;
  };
  const struct {
    const char* who;
    std::vector<Tap> taps;  // the question comes up at 0
  } cases[] = {
      {"taps on, in turn at two places", {{300, no, false}, {600, cross, true}, {900, no, false}, {1200, cross, true}, {1490, no, false}, {1700, no, true}}},
      {"taps twice a second", {{500, no, false}, {1000, no, false}, {1500, no, true}}},
      {"taps beside the picture, too", {{300, no, false}, {600, margin, true}, {900, no, false}}},
      {"closes it at once", {{200, cross, false}, {410, cross, true}}},
      {"has looked", {{610, no, true}}},
  };
  for (Clip* clip : {&no, &cross, &margin}) listen(*clip, Event::press, clip->name);
  for (const auto& c : cases) {
    // Leaves the taps of the case before far behind, so that each case begins with a calm finger.
    stage.advance(5000);
    stage.lookFirst();
    const double up = stage.clock.now();
    for (const Tap& tap : c.taps) {
      // Each tap takes 150 ms itself, so time is advanced to a moment counted from the question
      // and not by a fixed step.
      stage.advance(up + tap.at - stage.clock.now());
      told.clear();
      const Point middle = tap.on.bounds().middle();
      stage.press(middle), stage.advance(150), stage.release(middle);
      EXPECT_EQ(!told.empty(), tap.counts) << c.who << ", at " << tap.at;
    }
  }
}

// A cross, and whatever lies under it.
TEST_F(StageTest, ARowOfTapsIsOneTouchOfWhatItTakesAway) {
  // Wide enough to be hit under the cross at 5 and 20, and also well beside it at 120.
  Clip& key = add("key", 1, nullptr, {0, 0, 200, 50});
  listen(key, Event::press, "key");
  // Closing on press leaves the release to what lies below, closing on click does not. The key
  // must stay silent either way.
  for (const auto event : {Event::press, Event::click}) {
    Clip& page = add("page", 1, nullptr, {});
    Clip& cross = add("cross", 1, &page);
    cross.on(event, {"close", [&] { page.visible = false; }});
    auto tap = [&](double x) {
      told.clear();
      stage.press({x, 5}), stage.advance(80), stage.release({x, 5});
      return !told.empty();
    };
    EXPECT_FALSE(tap(5));
    for (double x : {5., 20., 5.}) {
      // From the last release at this place to the next tap are 280 ms, 80 of them for the tap
      // elsewhere, and that still belongs to the row. Refused taps prolong it, for the later ones
      // come long after the cross has gone.
      stage.advance(200);
      EXPECT_FALSE(tap(x)) << "a thumb comes down a little beside";
      EXPECT_TRUE(tap(120)) << "elsewhere";
    }
    // Now 330 ms have passed since the last release there. The row is over, and even quick taps
    // count again.
    stage.advance(250);
    for (int quickly = 0; quickly < 5; ++quickly) EXPECT_TRUE(tap(5));
  }
}

TEST_F(StageTest, WhatIsTouchedGivesWayAndAlwaysComesBack) {
  Clip& level = add("level", 1, nullptr, {0, 0, Stage::width, Stage::height});
  Clip& key = add("key", 1, &level);
  listen(level, Event::press, "level");
  listen(key, Event::click, "key");
  // Half a second lets the movement of giving way come to its end, so the value is either 0 or 1.
  auto after = [&](auto touch) {
    touch();
    stage.advance(500);
    return key.pressed;
  };
  EXPECT_EQ(after([&] { stage.press({10, 10}); }), 1);
  EXPECT_EQ(after([&] { stage.move({90, 90}); }), 0) << "the finger slid away: no click will come";
  stage.release({90, 90});
  // The movement is stopped halfway, as when another one takes over. The release must still bring
  // the clip back.
  EXPECT_EQ(after([&] { stage.press({10, 10}), stage.clock.stopTweens(&key), stage.release({10, 10}); }), 0);
  EXPECT_EQ(after([&] { stage.press({10, 10}), stage.leave(); }), 0);
  EXPECT_EQ(level.pressed, 0) << "only passes touches on";
}

TEST_F(StageTest, ANewerMovementReplacesAnOlderOne) {
  Clip& clip = add("clip");
  Scope scope;
  stage.tween(clip, {.x = 100, .y = 50}, 500, Ease::out, scope, [&] { told.push_back("old"); });
  stage.advance(250);
  // Half of the time has passed, and 1 - (1 - .5) * (1 - .5) is .75 of the way.
  EXPECT_DOUBLE_EQ(clip.x, 75) << "quadratic, slowing down";
  // Takes over x alone. The older movement goes on with y, but as it has been replaced in part,
  // its ending is never told.
  stage.tween(clip, {.x = 0}, 100, Ease::linear, scope, [&] { told.push_back("new"); });
  stage.advance(1000);
  EXPECT_EQ(clip.x, 0);
  EXPECT_EQ(clip.y, 50) << "what the newer one leaves alone goes on";
  EXPECT_EQ(told, Told{"new"});
  // A movement of no length is done, and its ending told, before the call returns.
  stage.tween(clip, {.x = 7}, 0, Ease::out, scope, [&] { told.push_back("at once"); });
  EXPECT_EQ(clip.x, 7);
  EXPECT_EQ(told.back(), "at once");
}

TEST_F(StageTest, WhatLivesInARoomStirsNowAndThen) {
  Clip& mouse = labelled("mouse", 2);
  // Stirs every 7 seconds, and 30 seconds hold four such spans. Since it plays once each time, its
  // second label answers four times.
  mouse.every = 7, mouse.playsOnce = true;
  stage.advance(30'000);
  EXPECT_EQ(std::count(told.begin(), told.end(), "mouse a2"), 4);
}

TEST_F(StageTest, WhatBelongsToAnEndedScopeNeverHappens) {
  Clip& clip = add("clip");
  Scope visit, level;
  stage.clock.after(100, visit, [&] { told.push_back("visit"); });
  stage.clock.after(100, level, [&] { told.push_back("level"); });
  stage.tween(clip, {.x = 100}, 100, Ease::out, visit, [&] { told.push_back("flight"); });
  // Ticks at 60 and 120 within the first 150 ms, with the level's call at 100 in between. The
  // visit ends at 50, before its call and its flight are due.
  const int every = stage.clock.every(60, level, [&] { told.push_back("tick"); });
  stage.advance(50);
  visit.end();
  const double stopped = clip.x;
  stage.advance(100);
  EXPECT_EQ(told, (Told{"tick", "level", "tick"}));
  EXPECT_EQ(clip.x, stopped);
  stage.clock.cancel(every);
  stage.advance(500);
  EXPECT_EQ(told.size(), 3u);
}

// The window's loop sleeps as long as the clock allows.
TEST_F(StageTest, WhatNobodySeesKeepsNobodyAwake) {
  Clip &panel = add("panel"), &loops = add("loops", 100, &panel);
  loops.play();
  EXPECT_LE(stage.clock.untilNextEvent(), Clock::tick);
  panel.visible = false;
  // A hidden loop needs no picture for each tick, so the clock may let the window sleep for more
  // than half a second.
  const double sleep = stage.clock.untilNextEvent();
  EXPECT_GT(sleep, 500);
  stage.advance(sleep);
  // The frames are made up for in one go: one for each whole tick that fits into the sleep,
  // counted from frame 1.
  EXPECT_EQ(loops.frame(), 1 + int(sleep / Clock::tick)) << "it shows again as if it had played on";
  Clip& tells = labelled("tells", 2);
  tells.visible = false;
  tells.play();
  // A hidden clip with a script on a label cannot be slept through, or the script would come late.
  EXPECT_LE(stage.clock.untilNextEvent(), Clock::tick) << "somebody waits for its label";
}

TEST_F(StageTest, BoundsFollowTurnsAndScales) {
  Clip& clip = add("clip", 1, nullptr, {0, 0, 20, 10});
  // The scale comes first and makes 20 by 10 into 40 by 10. The quarter turn then makes it 10 wide
  // and 40 high, to the left of and below 100, 100.
  clip.x = 100, clip.y = 100, clip.rotation = 90, clip.scaleX = 2;
  const Box box = clip.bounds();
  EXPECT_NEAR(box.x, 90, 1e-9);
  EXPECT_NEAR(box.y, 100, 1e-9);
  EXPECT_NEAR(box.w, 10, 1e-9);
  EXPECT_NEAR(box.h, 40, 1e-9);
  // Touches follow the turned shape: x 95 lies between 90 and 100, x 105 does not.
  EXPECT_EQ(stage.reached({95, 135}), &clip);
  EXPECT_EQ(stage.reached({105, 135}), nullptr);
}

}  // namespace
