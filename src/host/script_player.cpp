/*
 * Turns text commands into finger moves on a stage and plays them. A command goes through moves(),
 * which finds the named clip, picks a point where a touch gets through to it and lists the moves;
 * make() then writes each move to the diary and plays it. Stage time goes on only through waits. A
 * list is worked out from the stage as it stands at that moment, so `until` asks afresh after each
 * tick. What can't be done is thrown as a Failure, and for a click or a drag this happens before
 * its first move is made.
 */
#include "host/script_player.h"

#include <algorithm>
#include <functional>
#include <sstream>

#include "levels/levels.h"
#include "stage/numbers.h"

namespace host {

using stage::Clip;
using stage::Point;

Command::Command(const std::string& line) {
  // Words are split at white space. An empty line leaves the name empty, and act() answers false
  // to it.
  std::istringstream in(line);
  in >> name;
  for (std::string word; in >> word;) words.push_back(word);
}

const std::string& Command::word(size_t i) const {
  // The number of words is checked only here, when a command asks for one. Words that it never
  // asks for are ignored.
  if (i >= words.size()) throw Failure{name + " needs more words; `help` lists the commands"};
  return words[i];
}

double Command::number(size_t i) const {
  const auto value = stage::numberIn(word(i));
  // Written as "not below" so that a NaN fails too: each comparison with it is false.
  if (!value || !(std::abs(*value) < 1e7)) throw Failure{name + " expects a number, not `" + word(i) + "`"};
  return *value;
}

ScriptPlayer::ScriptPlayer(stage::Speakers& speakers, stage::Drawings& drawings, stage::Catalogue& catalogue, int number,
                           const std::string& language, const nlohmann::json& record)
    : stage(speakers, drawings, catalogue), host(stage), levelNumber(number) {
  // Language and record must be with the host before reload() hands the level over.
  host.Language = language;
  host.Game[number] = std::make_shared<nlohmann::json>(record);
  reload();
}

void ScriptPlayer::reload() {
  if (level) host.unload();
  // The old level goes before the new one is made. A plain assignment would make the new one
  // first, and both would be on the same stage for a while.
  level.reset();
  level = levels::load(levelNumber, stage);
  host.load(*level, levelNumber);
}

Clip& ScriptPlayer::named(const std::string& path) {
  // The level comes first: if a clip elsewhere on the stage has the same name, the level's own is
  // meant.
  Clip* found = level->gameMc().find(path);
  if (!found) found = stage.find(path);
  if (!found) throw Failure{"no clip `" + path + "`"};
  return *found;
}

// ---------------------------------------------------------------- where to touch

static bool hearsThroughLock(const Clip* clip) {
  while (clip && !clip->hearsThroughLock) clip = clip->parent;
  // Null, and so false, once the loop has passed the topmost parent. The mark on one clip counts
  // for all that lies within it.
  return clip;
}

// Of several clips of a name, the finger means one that shows.
Clip& ScriptPlayer::touchable(const std::string& name) {
  Clip& first = named(name);
  if (!first.shownOnStage())
    for (const stage::ClipPtr& other : answering())
      if (other->name == name) return *other;
  // If no other one shows either, the hidden clip is returned, and the caller has to find out
  // whether it can be touched.
  return first;
}

// The middle of the clip if it is free, else the uncovered point nearest to it.
Point ScriptPlayer::pointOf(const std::string& name) {
  Clip& clip = touchable(name);
  // The lock concerns only what lies within the level's clip; the rest of the stage can be touched
  // meanwhile.
  if (!level->input.free() && clip.isIn(level->gameMc()) && !hearsThroughLock(&clip)) throw Failure{"input is locked"};
  const Point middle = clip.bounds().middle();
  if (stage.reaches(middle, clip)) return middle;
  const auto points = uncovered(clip);
  if (points.empty()) throw Failure{"nothing of `" + name + "` can be touched"};
  auto distance = [&](Point p) { return std::hypot(p.x - middle.x, p.y - middle.y); };
  // Of points equally near, the first in the list wins: the upper one, or the left one of a row.
  // So the same stage gives the same point each time.
  return *std::min_element(points.begin(), points.end(), [&](auto a, auto b) { return distance(a) < distance(b); });
}

std::vector<Point> ScriptPlayer::uncovered(const Clip& clip) const {
  const stage::Box area = clip.bounds();
  std::vector<Point> free;
  // A grid with 24 points along the shorter side, but never finer than one unit: a clip of 240 by
  // 48 is tried every 2 units, one of 10 by 10 every single unit. A gap smaller than the step can
  // be missed.
  const double step = std::max(1.0, std::min(area.w, area.h) / 24);
  // Only the part of the clip that lies on the stage is tried, from half a step inside its edge.
  for (double y = std::max(0.0, area.y) + step / 2; y < std::min(area.y + area.h, stage::Stage::height); y += step)
    for (double x = std::max(0.0, area.x) + step / 2; x < std::min(area.x + area.w, stage::Stage::width); x += step)
      if (stage.reaches({x, y}, clip)) free.push_back({x, y});
  return free;
}

// What answers a touch by itself, and what the level takes by its name.
std::vector<stage::ClipPtr> ScriptPlayer::answering() const {
  std::vector<stage::ClipPtr> all;
  const Clip& levelClip = level->gameMc();
  std::function<void(const stage::ClipPtr&)> add = [&](const stage::ClipPtr& clip) {
    // A hidden clip hides its children, so the whole branch is skipped.
    if (!clip->shown()) return;
    const bool listens = clip->answers(stage::Event::press) || clip->answers(stage::Event::click) ||
                         clip->answers(stage::Event::release) || clip->answers(stage::Event::tapOrPull);
    const std::string& name = clip->name;
    const bool routed =
        clip->parent == &levelClip && (name == "downbt" || level->scenes.isMain(name) || level->scenes.view(name));
    // The level's own clip is never listed, but its children are looked through like all others.
    if (clip.get() != &levelClip && (listens || routed)) all.push_back(clip);
    for (const stage::ClipPtr& child : clip->children()) add(child);
  };
  for (const stage::ClipPtr& child : stage.children()) add(child);
  return all;
}

// ---------------------------------------------------------------- the finger

std::optional<std::vector<ScriptPlayer::Move>> ScriptPlayer::moves(const Command& command) {
  using Moves = std::vector<Move>;
  // No value means that the command is not one for the finger. An empty list means that nothing is
  // left to do, which is how `until` tells that the clip has arrived.
  const std::string& what = command.name;
  if (what == "press") return touchAt(pointOf(command.word(0)), what);
  // The finger is let go where make() last put it.
  if (what == "release") return Moves{{Move::release, finger}};
  if (what == "click") return touchAt(pointOf(command.word(0)), what);
  if (what == "drag") return drag(command);
  if (what == "at") return touchAt({command.number(0), command.number(1)}, command.word(2));
  if (what == "until") return named(command.word(0)).at(command.word(1)) ? Moves{} : Moves{{Move::wait, {}, stage::Clock::tick}};
  if (what == "wait") return Moves{{Move::wait, {}, std::max(0.0, command.number(0))}};
  return {};
}

void ScriptPlayer::waitUntil(const Command& command) {
  // In milliseconds of the stage's clock, not of real time.
  constexpr double patience = 20000;
  for (double waited = 0; waited < patience; waited += stage::Clock::tick) {
    const auto wait = moves(command);
    if (wait->empty()) return;
    make(wait->front());
  }
  throw Failure{"`" + command.word(0) + "` never comes to `" + command.word(1) + "`"};
}

std::vector<ScriptPlayer::Move> ScriptPlayer::drag(const Command& command) {
  Point from = pointOf(command.word(0));
  std::vector<Move> all = touchAt(from, "press");
  constexpr int steps = 12;
  // At least one round, even if no target is given: then word(1) throws, and `drag key` doesn't
  // become a press and a release.
  for (size_t k = 1; k < std::max<size_t>(command.words.size(), 2); ++k) {
    // A target needn't be uncovered; its middle will do. All targets are taken from where they are
    // before the press, so one that moves during the drag is not followed.
    const Point to = named(command.word(k)).bounds().middle();
    for (int i = 1; i <= steps; ++i) {
      // From x 100 to x 220 the finger slides to 110, 120 and so on up to 220, with a tick after
      // each slide for the level to follow.
      all.push_back({Move::slide, {from.x + (to.x - from.x) * i / steps, from.y + (to.y - from.y) * i / steps}});
      all.push_back({Move::wait, {}, stage::Clock::tick});
    }
    from = to;
  }
  all.push_back({Move::release, from});
  return all;
}

// What has just come up is looked at before it is touched.
std::vector<ScriptPlayer::Move> ScriptPlayer::touchAt(Point p, const std::string& what) const {
  if (what == "release") return {{Move::release, p}};
  if (what == "slide") return {{Move::slide, p}};
  if (what != "press" && what != "click") throw Failure{"at X Y takes press, slide, release or click"};
  std::vector<Move> all;
  // One millisecond more than the stage asks for, so that the time is surely over when the press
  // comes.
  if (const double look = stage.unseenFor(p); look > 0) all.push_back({Move::wait, {}, look + 1});
  all.push_back({Move::press, p});
  if (what == "click") all.push_back({Move::release, p});
  return all;
}

void ScriptPlayer::note(const std::string& command) const {
  // The line is flushed at once, so the diary is complete up to the last command even if the
  // program breaks off there.
  if (diary) *diary << command << std::endl;
}

void ScriptPlayer::make(const Move& move) {
  // In the order of Move::Kind, which serves as the index; a wait never gets here.
  static const char* const names[] = {"press", "slide", "release"};
  std::ostringstream command;
  // The usual six digits would turn 1234.5678 into 1234.57, and a replay would touch another
  // point.
  command.precision(10);
  // The diary holds places, not names: `click zoom5` becomes an `at` line with press and one with
  // release, after a wait if one was needed.
  if (move.kind == Move::wait) command << "wait " << move.ms;
  else command << "at " << move.place.x << ' ' << move.place.y << ' ' << names[move.kind];
  note(command.str());
  if (move.kind == Move::wait) return stage.advance(move.ms);
  finger = move.place;
  if (move.kind == Move::press) stage.press(finger);
  if (move.kind == Move::slide) stage.move(finger);
  if (move.kind == Move::release) stage.release(finger);
}

// ---------------------------------------------------------------- the host and the phone

bool ScriptPlayer::act(const Command& command) {
  // This must come before moves(), which knows `until` too but gives just one tick of waiting for
  // it.
  if (command.name == "until") {
    waitUntil(command);
  } else if (const auto touched = moves(command)) {
    for (const Move& move : *touched) make(move);
  } else if (command.name == "leave") {
    note("leave");
    reload();
  } else if (command.name == "pause") {
    note("pause");
    level->pauseGame();
  } else if (command.name == "answer") {
    answer(command.word(0), command.word(1));
  } else {
    return false;
  }
  return true;
}

void ScriptPlayer::answer(const std::string& operation, const std::string& reply) {
  static const std::map<std::string, PlainHost::Reply> replies = {
      {"yes", PlainHost::yes}, {"no", PlainHost::no}, {"later", PlainHost::later}};
  const auto found = replies.find(reply);
  if (found == replies.end()) throw Failure{"answer takes yes, no or later"};
  note("answer " + operation + " " + reply);
  if (!host.answer(operation, found->second)) throw Failure{"no level asks the host for `" + operation + "`"};
}

}  // namespace host
