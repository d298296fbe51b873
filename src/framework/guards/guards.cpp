/*
 * Keeps the guards that a level's sheet names and passes events on to them. arrive() hides them
 * all, shows the one of the scene, then refreshes the map and the warning loop; second() drives
 * their dials and the offer. A gadget takes two steps: useobjectfun() stores the guard in asked
 * and puts the question to the host, and useyes_fun() later puts that guard to rest. in() and
 * with() return the first match in the order of the constructor, so of two guards in one room they
 * find only the earlier.
 */
#include "framework/guards/guards.h"

#include <algorithm>
#include <utility>

#include "framework/guards/dog.h"
#include "framework/guards/patrol.h"
#include "framework/guards/sensors.h"
#include "framework/level.h"

namespace framework {

// The dog uses the same saved values, puzzle10 and alarm1, so cameras and dog can't keep separate
// states in one level.
static const GuardKind cameras = {
    .name = "cameras",
    .room = "main3", .safe = "main4",
    .armed = "puzzle10", .atRest = "alarm1", .restRun = "puzzle13",
    .notice = "mid_text", .seconds = "time_pan1", .offer = "time_pan3",
    .picture = 1, .gadget = 1, .hint = 6, .way = 2,
    .secondsBeginAgain = GuardKind::fromAnotherRoom,
    .warning = "warningsd", .sign = "red_alert",
    .says = {{7, "message.alarm"}},
    .rest = "time_pan2", .restDial = "clock60", .restSeconds = 60, .framesASecond = 8, .sensors = {"cam1", "cam2"},
};
// Coming back from a close-up refills this dial too, since Guard::show() does so whenever the
// player stands in the room itself.
static const GuardKind secondCameras = {
    .name = "secondCameras",
    .room = "main2", .safe = "main4",
    .armed = "puzzle21", .atRest = "alarm10", .restRun = "puzzle31",
    .notice = "mid_text1", .seconds = "time_pan10", .offer = "time_pan11",
    .picture = 1, .gadget = 1, .hint = 6, .way = 4,
    .secondsBeginAgain = GuardKind::atEveryArrival,
    .warning = "warningsd", .sign = "red_alert",
    .says = {{7, "message.alarm"}},
    .rest = "time_pan9", .restDial = "clock60", .restSeconds = 60, .framesASecond = 8, .sensors = {"cam1", "cam2"},
};
static const GuardKind alarm = {
    .name = "alarm",
    .room = "main2", .safe = "main1",
    .armed = "puzzle41", .atRest = "alarm10", .restRun = "puzzle39",
    .notice = "alarm_pan", .seconds = "time_pan10", .offer = "time_pan11",
    .picture = 2, .gadget = 3, .hint = 9, .way = 9,
    .secondsBeginAgain = GuardKind::atEveryArrival,
    .warning = "timersnd_1", .sign = nullptr,
    .says = {{8, "message.bell"}},
    .rest = "time_pan9", .restDial = "clock180", .restSeconds = 180, .framesASecond = 3, .sensors = {"alarm_1"},
};
// With afterAnOffer neither hide() nor show() refills the dial on account of its kind: the seconds
// go on from where they stood, unless the sheet sets anew or none are left.
static const GuardKind patrol = {
    .name = "patrol",
    .room = "main4", .safe = "main2",
    .armed = "puzzle23", .atRest = "chara1", .restRun = nullptr,
    .notice = "dress_pan", .seconds = "time_pan4", .offer = "time_pan5",
    .picture = 3, .gadget = 2, .hint = 7, .way = 17,
    .secondsBeginAgain = GuardKind::afterAnOffer,
    .warning = nullptr, .sign = nullptr,
    .says = {{9, "message.stay"}, {10, "message.seen"}, {11, "message.eye"}},
};
// The sayings stand in the order of Dog::Saying, which indexes them: friends is 3 and gives
// "message.friend".
static const GuardKind dog = {
    .name = "dog",
    .room = "main3", .safe = "main4",
    .armed = "puzzle10", .atRest = "alarm1", .restRun = nullptr,
    .notice = "mid_text", .seconds = "time_pan1", .offer = "time_pan3",
    .picture = 4, .gadget = 4, .hint = 7, .way = 7,
    .secondsBeginAgain = GuardKind::fromAnotherRoom,
    .warning = "barking", .sign = "red_alert",
    .says = {{12, "message.bark"}, {9, "message.duty"}, {10, "message.beware"}, {11, "message.friend"}},
};

Guards::Guards(Level& level) : Unit(level), use_num(values(), "use_num", 0, unsaved), caught(level) {
  const LevelSheet& own = sheet();
  if (own.cameras) all.push_back(std::make_unique<Sensors>(level, cameras, *own.cameras));
  if (own.secondCameras) all.push_back(std::make_unique<Sensors>(level, secondCameras, *own.secondCameras));
  if (own.alarm) all.push_back(std::make_unique<Sensors>(level, alarm, *own.alarm));
  if (own.patrol) all.push_back(std::make_unique<Patrol>(level, patrol, *own.patrol));
  if (own.dog) all.push_back(std::make_unique<Dog>(level, dog, *own.dog));
}

// With asked cleared, a reply of the host to a question from an earlier play finds nobody and does
// nothing.
void Guards::build() {
  caught.forget();
  asked = nullptr;
  for (auto& guard : all) guard->build();
}

// On each arrival all hide what is theirs, then the one of this room shows himself.
void Guards::arrive(const std::string& scene) {
  // Guard::show() leaves this clip alone when a kind's sign is null, as the alarm's is, so it has
  // to be hidden here first.
  clip("red_alert").visible = false;
  for (auto& guard : all) guard->hide(scene);
  if (Guard* guard = in(scene)) guard->show();
  showOnMap(scene);
  warn();
}

// Guard::second() leaves its dial alone while an offer is open, so the two countdowns don't run
// together.
void Guards::second() {
  for (auto& guard : all) guard->second();
  caught.second();
}

// ---------------------------------------------------------------- who is where

template <class Test>
static Guard* first(const std::vector<std::unique_ptr<Guard>>& all, Test test) {
  const auto found = std::find_if(all.begin(), all.end(), [&](auto& guard) { return test(*guard); });
  return found == all.end() ? nullptr : found->get();
}

Guard* Guards::in(const std::string& room) const {
  return first(all, [&](const Guard& guard) { return guard.room == room; });
}
Guard* Guards::with(int gadget) const {
  return first(all, [&](const Guard& guard) { return guard.gadget == gadget; });
}
bool Guards::awake(const std::string& room) const {
  const Guard* guard = in(room);
  return guard && guard->awake();
}
bool Guards::shut(const ViewSheet& view) const {
  const Guard* guard = in(view.scene);
  return guard && guard->closes(view);
}
std::string Guards::target(int hint) const {
  const Guard* guard = in(level.scenes.room());
  return guard ? guard->target(hint) : std::string();
}

// Who is awake hangs from the room in which the player stands; cap and bell hang there until nothing is left to do.
void Guards::showOnMap(const std::string& scene) const {
  Clip& map = clip("bg_inMc");
  auto below = [&](const std::string& room) {
    return map.x + map.piece("room" + std::to_string(level.scenes.placeInRow(room))).x;
  };
  Clip& sign = clip("objmain");
  sign.visible = awake(scene) && at(scene);
  // awake() was true for this scene, so in() can't be null here.
  if (sign.visible) sign.gotoAndStop(in(scene)->picture), sign.x = below(scene);
  for (auto [name, gadget] : {std::pair{"police", 2}, {"alarm", 3}}) {
    Clip& hangs = clip("indicationbox." + std::string(name));
    const Guard* guard = with(gadget);
    hangs.visible = guard && guard->noticed() && !level.props.nothingLeftIn(guard->room);
    // The clip lies inside indicationbox, whose own x comes off: with the map at 100, the room at
    // 40 and the box at 30, it goes to 110.
    if (hangs.visible) hangs.x = below(guard->room) - clip("indicationbox").x;
  }
}

// ---------------------------------------------------------------- their warning

void Guards::silence() {
  level.sound.stop(warning);
  sounds.clear();
}

void Guards::warn() {
  const Guard* guard = in(level.scenes.label());
  const char* loop = guard ? guard->warning() : nullptr;
  const bool heard = loop && level.sound.effctsound && !level.blocked(Level::warnings) && !level.scenes.tweenControl;
  if (!heard || caught.offered()) return silence();
  // Both kinds of cameras share a loop, so it can run on from one room to the other instead of
  // starting anew.
  if (sounds == loop) return;
  silence();
  warning = level.sound.loop(loop);
  sounds = loop;
}

// ---------------------------------------------------------------- gadgets

void Guards::useobjectfun(Touch& touch, int gadget) {
  Guard* guard = in(level.scenes.room());
  // Another guard's gadget, a room without a guard, or a guard not on duty counts as a mistake.
  // One already at rest gets past this line, but the sound is all that follows.
  if (!guard || guard->gadget != gadget || !guard->onDuty()) return level.display.WrongsoundFun(touch);
  level.sound.playsound("arrowsnd");
  if (!guard->awake() || caught.offered()) return;
  level.hints.GlowVisFalseFun();
  use_num = gadget;
  clip("objmain").visible = false;
  asked = guard;
  host().useobject_mainfun(use_num);
  host().stopPlayingSound();
}

// It goes to the guard that the question was about, if the player still stands there.
void Guards::useyes_fun() {
  // exchange() lets one question be granted once. It is used up even when the player has left, so
  // coming back later doesn't revive it.
  Guard* guard = std::exchange(asked, nullptr);
  if (!guard || level.scenes.room() != guard->room || !guard->awake()) return;
  guard->granted();
  showOnMap(guard->room);
  level.display.showPrice();
  const ViewSheet* open = level.scenes.view(level.scenes.label());
  if (open && open->watched == ViewSheet::useless) level.scenes.go(level.scenes.label());  // there is something to do here now
}

}  // namespace framework
