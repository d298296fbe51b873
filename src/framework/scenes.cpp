/*
 * Moves the player between the rooms of a level, their close-ups, the puzzle and the end panels.
 * Each change of place goes through go(), which ends the old visit, sets `now`, builds the picture
 * and hands arrive() to the scripts; settle() gives the input back at the end. zoomFun() turns
 * touches into a walk or a growing close-up, and closing one leads through flyBack() to go()
 * again. `visits` numbers the arrivals, so a late callback of an older one does nothing.
 * `tweenControl` keeps a second flight from starting until go() clears it.
 */
#include "framework/scenes.h"

#include <algorithm>

#include "framework/level.h"
#include "framework/proofread.h"

namespace framework {

static constexpr const char* touchedBeside = "beside";
static constexpr double flight = 500, fadeUp = 500;
static constexpr double seen = 250;  // into the lifting of the dark cover, the room can be made out
static constexpr double looksRound = 700;  // after that, the rooms next door get ready, one after the other

Scenes::Scenes(Level& level)
    : Unit(level),
      currentlabel(values(), "currentlabel", sheet().start, "labelname"),
      str(values(), "str", {}, unsaved),
      backFrame(values(), "backFrame", {}, unsaved),
      backFrame1(values(), "backFrame1", {}, unsaved),
      tweenControl(values(), "tweenControl", false, unsaved),
      movie_str(values(), "movie_str"),
      zoomx(values(), "zoomx"),
      zoomy(values(), "zoomy"),
      Scalx(values(), "Scalx"),
      Scaly(values(), "Scaly") {}

const ViewSheet* Scenes::view(const std::string& label) const {
  for (const ViewSheet& v : sheet().views)
    if (label == hotspotOf(v.number)) return &v;
  return nullptr;
}

bool Scenes::isMain(const std::string& label) const {
  return placeInRow(label) <= int(sheet().row.size());
}

const std::string& Scenes::room() const {
  const ViewSheet* open = view(now);
  return open ? open->scene : now;
}

// Counts from 1. A label that isn't in the row gets one past its end, say 4 in a row of 3, and
// isMain() builds on that.
int Scenes::placeInRow(const std::string& scene) const {
  const auto& row = sheet().row;
  return 1 + int(std::find(row.begin(), row.end(), scene) - row.begin());
}

// Of two scripts for the same moment, the one that came first runs first.
void Scenes::script(const std::string& clip, const std::string& label, std::function<void()> run) {
  for (LabelScript& s : scripts)
    if (s.clip == clip && s.label == label) {
      // The old script moves into the new function before that takes its place, so one entry runs
      // both.
      s.run = [first = std::move(s.run), then = std::move(run)] { first(), then(); };
      return;
    }
  scripts.push_back({clip, label, std::move(run)});
}

void Scenes::hide(const std::string& name) const {
  if (Clip* found = level.gameMc().find(name)) found->visible = false;
}

// ---------------------------------------------------------------- arriving

// Whatever the scene that is left had planned for later ends here, with the input that it held.
void Scenes::go(const std::string& label) {
  if (now == sheet().puzzle.label && label != now) level.puzzle.close();
  level.visit.end();
  level.input.newVisit();
  tweenControl = false;
  clip("mcHintContainer").visible = false;
  // Has to be set before build(), which reads it to choose the drawing and to tell a close-up from
  // a room.
  now = label;
  level.gameMc().rewindTo(level.gameMc().frameOf(label));
  build();
  uncover();
  const int visit = ++visits;
  stage().scripts.run(level.gameMc().shared_from_this(), [this, visit] { arrive(visit); });
}

// What a room shows besides its clips stands between them, too.
static ClipPtr partOf(const Clip::Part& piece) {
  if (auto* clip = std::get_if<ClipPtr>(&piece)) return *clip;
  auto plain = std::make_shared<Clip>();
  plain->parts.push_back(piece);
  return plain;
}

void Scenes::build() {
  Clip& stageClip = level.gameMc();
  const ViewSheet* open = view(now);
  const std::string drawing = open ? open->scene : now;
  Clip& veil = clip("veil");
  // Undoes what downbtnfun2() set on the veil, even for the end panels. The press handlers go
  // before `parts` is cleared, since one of them refers to a clip in there.
  veil.hearsThroughLock = false;
  veil.off(Event::press);
  if (!isMain(drawing) && now != sheet().puzzle.label) return;  // the end panels lie over the last scene
  for (const ClipPtr& clip : parts)
    if (clip->parent) clip->parent->remove(*clip);
  parts.clear();
  veil.visible = open;
  const ClipPtr drawn = level.draw(drawing);
  for (const ViewSheet& view : sheet().views)
    if (view.scene == drawing && wasSeen(view)) level.legible(drawn->piece(clipOf(view.number)));
  // Goes over a copy, because adding a clip to another parent may take it out of this list.
  for (const Clip::Part& piece : std::vector(drawn->parts)) {
    const ClipPtr part = partOf(piece);
    const bool backdrop = part->name == "fbg_1";
    if (part->name.starts_with("zoom") && !isMain(now)) part->visible = false;
    if (backdrop) clip("fbg").add(part);
    else stageClip.add(part, stageClip.indexOf(veil));
    parts.push_back(part);
  }
  if (open) standInView(clip(clipOf(open->number)));
  if (open && open->number == sheet().puzzle.entry) after(0, [this] { announce(sheet().puzzle.label); });
  if (isMain(now)) buildWalks();
}

// A pipe that ends at a wall in the room goes on to the window's edge, seen from close by.
static void goOn(Clip& near) {
  if (near.name == "beyond") near.visible = true;
  for (const ClipPtr& part : near.children()) goOn(*part);
}

void Scenes::standInView(Clip& grown) {
  goOn(grown);
  const ViewSheet& open = *view(now);
  // Noted before the clip is moved: flyBack() needs it to find the way home.
  home = {grown.x, grown.y, grown.rotation, grown.scaleX, grown.scaleY, 1};
  Clip& centre = clip("mv_dummy");
  // The same place and scale at which the tween of mv_ClickFun() ends, so nothing jumps when the
  // scene is built anew.
  grown.x = centre.x, grown.y = centre.y;
  grown.scaleX = grown.scaleY = open.scale;
  Clip& veil = clip("veil");
  level.gameMc().add(grown.shared_from_this(), level.gameMc().indexOf(veil) + 1);
  veil.on(Event::press, {touchedBeside, [this, &grown] {  // once the thing has been taken, only the dark is left
                           if (!grown.visible) stage().lookFirst(), downbtnfun2();
                         }});
}

void Scenes::buildWalks() {
  const auto& row = sheet().row;
  const size_t place = size_t(placeInRow(now)) - 1;
  auto arrow = [&](const std::string& target, const char* side, double x) {
    ClipPtr made = level.draw("arrow");
    // The arrow bears the name of the room it leads to, which is how zoomFun() knows where to
    // walk.
    made->name = target;
    made->gotoAndStop(side);
    made->x = x, made->y = 322;
    level.gameMc().add(made, level.gameMc().indexOf(clip("walks")));
    parts.push_back(made);
    after(x < stage::Stage::width / 2 ? looksRound : 2 * looksRound, [this, target] { announce(target); });
  };
  if (place > 0) arrow(row[place - 1], "left", 34);
  if (place + 1 < row.size()) arrow(row[place + 1], "right", stage::Stage::width - 34);
}

// Whatever sends the player on ends the arrival.
void Scenes::arrive(int visit) {
  if (visit != visits) return;
  const ViewSheet* open = view(now);
  // A close-up whose thing isn't there yet, or that is still shut, can't be stood in. The player
  // lands in its room instead, as a new visit with its own number.
  if (open && (!isThere(*open) || level.guards.shut(*open))) return go(open->scene);
  if (isMain(now) || open) {
    arriveInScene(room());
    level.use.arrive();
    if (open && !open->seen.empty()) level.variable(open->seen) = 1;
    if (open && !open->paper) level.hints.noteRead(*open);
  } else if (now == sheet().puzzle.label) {
    level.puzzle.arrive();
  } else {
    level.ending.arrive();
  }
  // The calls above may have led to go(). Then a newer arrival is in charge, and this one must not
  // set up its scripts or give back the input.
  if (visit != visits) return;
  level.arrived(now);
  if (visit != visits) return;
  for (const LabelScript& s : scripts)
    if (Clip* found = level.gameMc().find(s.clip))
      found->onLabel(s.label, [this, found, run = s.run] {
        found->stop();
        level.input.enabletrue();
        run();
        level.display.showPrice();
      });
  stage().scripts.whenQuiet([this, visit] {
    if (visit == visits) level.ending.doora1fun1();
  });
  // A second wait, so that whatever doora1fun1() may have set going is over before the player can
  // act.
  stage().scripts.whenQuiet([this, visit] { settle(visit); });
}

void Scenes::arriveInScene(const std::string& scene) {
  const bool main = scene == now;
  currentlabel = now;
  values().store("saved", "saved");
  // Left alone in a room and in the puzzle view, so it still names the room of the last close-up
  // when leavePuzzleView() goes back.
  if (!main) backFrame = scene;
  for (auto button : {"downbt", "downbt1"}) clip(button).visible = !main;
  clip("start_text").gotoAndStop(1);
  level.display.show(true);
  Clip& map = clip("bg_inMc");
  map.gotoAndStop(placeInRow(scene));
  map.visible = clip("indicationbox").visible = sheet().row.size() > 1;
  showRooms(map);
  showProgress();
  level.guards.arrive(scene);
  level.props.arrive();
  level.display.showSign();
}

bool Scenes::isThere(const ViewSheet& view) const { return !view.comes || level.reached(*view.comes); }

// arrive() sets the variable only after build() has asked, so at() covers a view that is being
// opened for the first time. A view without a variable counts as seen.
bool Scenes::wasSeen(const ViewSheet& view) const {
  return view.seen.empty() || at(hotspotOf(view.number)) || level.variable(view.seen) >= 1;
}

// A thing that has yet to come is hidden together with its hotspot. Once a view is gone, only the
// hotspot goes and the thing stays in the picture.
void Scenes::showProgress() const {
  for (const ViewSheet& view : sheet().views) {
    if (!isThere(view)) hide(clipOf(view.number)), hide(hotspotOf(view.number));
    if (view.gone && level.reached(*view.gone)) hide(hotspotOf(view.number));
  }
  for (const Tells& tells : sheet().tells)
    if (Clip* found = level.gameMc().find(tells.clip)) found->gotoAndStop(level.reached(tells.done) ? 2 : 1);
}

// The map has a cell for each room of the level, in the middle of its box.
void Scenes::showRooms(Clip& map) const {
  // Cells beyond the last room don't count for the middle. With cells at 0, 20, 40 and 60, three
  // rooms and the box at 300, the map goes to 300 - (0 + 40) / 2 = 280, which puts the second cell
  // at 300. The first number without a cell ends the loop.
  double left = 0, right = 0;
  for (int room = 1; Clip* cell = map.find("room" + std::to_string(room)); ++room) {
    cell->visible = room <= int(sheet().row.size());
    if (room == 1) left = cell->x;
    if (cell->visible) right = cell->x;
  }
  map.x = clip("indicationbox").x - (left + right) / 2;
}

// Once every script of the arrival has run: the clips know where they stand, and the player may act.
void Scenes::settle(int visit) {
  if (visit != visits) return;
  level.gameMc().known();
  level.display.showPrice();
  level.input.enabletrue();
}

// ---------------------------------------------------------------- touches

void Scenes::zoomFun(Touch& touch) {
  str = touch.target->name;
  const std::string& name = str;
  if (name == "downbt") {
    stage().yield(clip("downbt1"));
    level.hints.GlowVisFalseFun();
    downbtnfun2();
  } else if (isMain(name)) {
    stage().yield(*touch.target);
    walk(name);
  } else if (name.starts_with("zoom")) {
    level.hints.GlowVisFalseFun();
    level.hints.found(name);
    const int number = std::atoi(name.c_str() + 4);
    const ViewSheet* opens = view(name);
    if (!opens) return;
    Clip& thing = clip(clipOf(number));
    if (level.guards.shut(*opens)) {
      stage().refuse(thing);
      return level.guards.in(opens->scene)->explain();
    }
    stage().yield(thing);
    // The press only gets the hotspot ready, and the view opens with its tapOrPull. mv_ClickFun()
    // relies on the check above that there is a view of this number.
    touch.target->on(Event::tapOrPull, {"mv_ClickFun", [this, number] { mv_ClickFun(number); }});
  }
}

// ---------------------------------------------------------------- walking

void Scenes::walk(const std::string& target) {
  level.sound.playsound("arrowsnd");
  level.sound.playsound("footsnd");
  level.hints.GlowVisFalseFun();
  level.guards.silence();
  // Nothing here releases this hold: it lasts through the fade until newVisit() in go() ends it.
  level.input.hold();
  tweenControl = true;
  Clip& fade = clip("fade_bg");
  fade.visible = true;
  announce(target);
  stage().tween(fade, {.alpha = 1}, fadeUp, Ease::out, level.visit, [this, target] { Main_Movetween(target); });
}

void Scenes::announce(const std::string& room) const {
  if (stage().soon) stage().soon(*level.draw(room), {});
}

void Scenes::announce(Clip& thing, const std::string& label) const {
  if (!stage().soon) return;
  const int frame = thing.frame();
  thing.rewindTo(thing.frameOf(label));
  stage().soon(thing, {});
  thing.rewindTo(frame);
}

void Scenes::Main_Movetween(const std::string& target) {
  // Comes before the hold below, since newVisit() would end one taken earlier. That hold keeps
  // touches off for another 250 ms, while the new room is still too dark.
  go(target);
  level.sound.playsound("footsnd");
  after(seen, [this, held = level.input.hold()] { level.input.release(held); });
}

// The walk's dark cover lifts wherever the player arrives.
void Scenes::uncover() {
  Clip& fade = clip("fade_bg");
  if (!fade.visible) return;
  // Runs on level.life, because go() ends level.visit: a player who moves on quickly would
  // otherwise leave the cover half lifted.
  stage().tween(fade, {.alpha = 0}, sheet().fadeDown, Ease::out, level.life, [&fade] { fade.visible = false; });
}

// ---------------------------------------------------------------- close-ups

void Scenes::mv_ClickFun(int number) {
  const std::string label = hotspotOf(number);
  const ViewSheet& opening = *view(label);
  Clip& grows = clip(clipOf(number));
  if (opening.paper) level.sound.playsound("paperzoom");
  else host().dustbinSoundFun();
  movie_str = number;
  zoomx = int(grows.x), zoomy = int(grows.y), Scalx = grows.scaleX, Scaly = grows.scaleY;
  level.display.backbtnfalsefun();
  if (tweenControl) return;
  tweenControl = true;
  level.input.hold();
  if (!opening.growsAt.empty()) grows.gotoAndStop(opening.growsAt);
  for (const std::string& arrow : sheet().row) hide(arrow);
  level.legible(grows);
  goOn(grows);
  Clip& veil = clip("veil");
  level.gameMc().add(grows.shared_from_this(), level.gameMc().indexOf(veil) + 1);
  veil.visible = true, veil.alpha = 0;
  stage().tween(veil, {.alpha = 1}, flight, Ease::out, level.life);
  Clip& centre = clip("mv_dummy");
  // Where the thing will be, told as a change to the whole picture. From scale 0.25 to 1 the
  // growth is 4; with the thing at 100 and the centre at 400, the shift is 400 - 4 * 100 = 0, and
  // 4 * 100 + 0 is the centre again.
  const double growth = opening.scale / grows.scaleX;
  if (stage().soon) stage().soon(grows, {growth, 0, 0, growth, centre.x - growth * grows.x, centre.y - growth * grows.y});
  stage().tween(grows, {.x = centre.x, .y = centre.y, .scaleX = opening.scale, .scaleY = opening.scale}, flight, Ease::backOut,
                level.visit, [this, label] { text_Movetween(label); });
}

void Scenes::text_Movetween(const std::string& label) {
  level.hints.GlowVisFalseFun();
  go(label);
}

// `after` is dropped if a flight is under way or no close-up is open. Otherwise it runs when the
// thing is home, and it must lead to go(), which ends the hold and clears `tweenControl`.
void Scenes::flyBack(std::function<void()> after) {
  if (tweenControl) return;
  const ViewSheet* open = view(now);
  if (!open) return;
  tweenControl = true;
  level.hints.GlowVisFalseFun();
  level.display.hideMessage();
  level.sound.playsound("closeSnd");
  if (open->paper) level.sound.playsound("paperzoom");
  else host().dustbinSoundFun();
  hide("downbt"), hide("downbt1");
  // showProgress() hid these on arrival. Shown now, they are already in the room while the dark
  // lifts, instead of popping up with the next build().
  for (const ViewSheet& other : sheet().views) {  // what has just been uncovered
    Clip* thing = level.gameMc().find(clipOf(other.number));
    if (!thing || &other == open || !other.comes || !isThere(other)) continue;
    // Such a thing would lie in the room before the open clip gets there, so it stays hidden until
    // go() builds the room.
    const bool fliesHomeToo = thing->x == home.x && thing->y == home.y;  // as part of the open clip
    if (!fliesHomeToo) thing->visible = true;
  }
  level.input.hold();
  stage().tween(clip("veil"), {.alpha = 0}, flight, Ease::out, level.life);
  stage().tween(clip(clipOf(open->number)),
                {.x = home.x, .y = home.y, .scaleX = home.scaleX, .scaleY = home.scaleY}, flight, Ease::backIn, level.visit,
                std::move(after));
}

void Scenes::downbtnfun() {
  if (now == sheet().puzzle.label) return leavePuzzleView();
  flyBack([this] { go(backFrame); });
}

// If its view isn't open, hiding the hotspot is all. If it is, the player can look at the result
// for `ms` before the view closes, with the input held so that nothing else begins.
void Scenes::done(const std::string& label, double ms) {
  hide(label);
  if (now != label) return;
  level.input.hold();
  after(ms, [this] { downbtnfun(); });
}

void Scenes::downbtnfun2() {
  if (now == sheet().puzzle.label) return leavePuzzleView();
  Clip& veil = clip("veil");
  // rewind() and flyBack() hold the input, and the veil must still hear the touch that hurries
  // them. build() takes this back.
  veil.hearsThroughLock = true;
  veil.on(Event::press, {touchedBeside, [this](Touch& touch) { hurryBack(touch.place); }});
  rewind(true, [this] { go(backFrame); });
}

// Nobody has to wait for a view that closes: the touch is for what lies there in the room. A second one on the close button
// isn't.
void Scenes::hurryBack(stage::Point touched) {
  // Closing can be two tweens in a row, the run back and then the flight home, so one hurry may
  // not be enough. The loop ends when go() has set `now` to the room, or when nothing is left to
  // hurry.
  while (view(now) && stage().clock.hurry(level.visit, 2 * flight)) {}
  if (!view(now) && !clip("downbt").bounds().holds(touched)) stage().press(touched);
}

void Scenes::downbtnfun1() {
  rewind(false, [this] {
    go(backFrame1);
    level.hints.BGHintGlow();
  });
}

// A clip that was left half-way first runs back to how it stood, then the view closes.
void Scenes::rewind(bool byButton, std::function<void()> after) {
  const ViewSheet* open = view(now);
  if (!open) return;
  Clip& closes = clip(clipOf(open->number));
  if (open->neverRewinds || closes.frame() <= open->restsUpTo) return flyBack(std::move(after));
  level.input.hold();
  host().dustbinSoundFun();
  level.props.leave(open->number);
  const bool frame2Counts = open->rewound == ViewSheet::onFrame2 || (byButton && open->rewound == ViewSheet::onFrame2ByButton);
  const int stood = closes.frameOf("a2") == 2 ? 2 : 1;  // what had been unlocked doesn't look locked on its way back
  const int last = frame2Counts ? 2 : stood;
  // Say the clip is on frame 9, `stood` is 1 and `last` is 2: the flight home begins as soon as
  // the run back reaches 2, and the frames may go on to 1 meanwhile. Then flyBack() is called
  // again and returns at once, because `tweenControl` is set. `after` is copied for these repeated
  // calls.
  auto show = [this, &closes, last, after](double frame) {
    closes.rewindTo(int(frame));
    if (closes.frame() <= last) flyBack(after);
  };
  stage().clock.tween({{&closes, 9, double(closes.frame()), double(stood), show}}, flight, Ease::out, level.visit);
}

// The puzzle has no thing that grew out of the room, so nothing runs back or flies home: it goes
// straight to the room.
void Scenes::leavePuzzleView() {
  if (!level.puzzle.solved() && level.puzzle.solvedOnArrival()) return;
  level.props.leave(sheet().puzzle.entry);
  level.hints.GlowVisFalseFun();
  level.sound.playsound("closeSnd");
  go(backFrame);
}

void Scenes::needs(const Proofreader& reader) const {
  for (const ViewSheet& view : sheet().views) {
    reader.expect(isMain(view.scene), "close-up " + std::to_string(view.number) + " stands in `" + view.scene + "`, which `.row` lacks");
    reader.clipIn(view.scene, clipOf(view.number));
    reader.clipIn(view.scene, hotspotOf(view.number));
    if (!view.seen.empty()) reader.variable(view.seen);
    for (const auto& step : {view.done, view.gone, view.comes})
      if (step) reader.variable(step->variable);
  }
  for (const Tells& tells : sheet().tells) {
    reader.clip(tells.clip, 2);
    reader.variable(tells.done.variable);
  }
  // Covers what script() has registered so far, so the scripts have to be added before this is
  // called.
  for (const LabelScript& script : scripts) reader.clip(script.clip, script.label);
}

}  // namespace framework
