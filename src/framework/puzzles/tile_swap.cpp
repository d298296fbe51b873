/*
 * Lets two tiles change places by flying their clips across and then swapping the frames, so tile
 * k stays in place k. A press takes a tile in hand, lifted() picks it or calls exchange(), and
 * timers run fly() and land(). `hand`, `one` and `other` remember where a clip that is away
 * belongs. goHome() cancels what is due and puts all three back; layOut(), putRight() and land()
 * call it before they set a frame. After a landing, test() decides whether the tiles are right.
 */
#include "framework/puzzles/tile_swap.h"

#include <algorithm>
#include <utility>

#include "framework/level.h"
#include "framework/proofread.h"
#include "framework/puzzles/lift_among.h"

namespace framework {

TileSwap::TileSwap(Level& level, TilesSheet tiles) : Unit(level), tiles(std::move(tiles)) {
  if (this->tiles.solved) return;
  level.puzzle.layOut = [this] { layOut(); };
  level.puzzle.putRight = [this] { putRight(); };
}

void TileSwap::layOut(bool alive) {
  goHome();
  letGo();
  for (int k = 1; k <= count(); ++k) {
    tile(k).gotoAndStop(tiles.start[size_t(k)]);
    tile(k).glow.reset();
    if (!alive) continue;
    tile(k).on(Event::press, {this, &TileSwap::pressed});
    tile(k).on(Event::letGo, {this, &TileSwap::lifted});
  }
}

void TileSwap::putRight() {
  goHome();
  letGo();
  for (int k = 1; k <= count(); ++k) tile(k).gotoAndStop(tiles.goal[size_t(k)]);
}

void TileSwap::letGo() { pick(0); }

void TileSwap::pick(int k) {
  if (picked && picked != k) tile(picked).glow.reset();
  if (k) tile(k).glow = tiles.glow;
  picked = k;
  stays = false;
  if (tiles.picks) tiles.picks(k);
}

bool TileSwap::right(int k) const { return tile(k).frame() == tiles.goal[size_t(k)]; }

// Where there are free places, exactly one of the two must be free. The order within a pair
// doesn't matter: minmax makes 5, 2 and 2, 5 the same.
bool TileSwap::near(int one, int other) const {
  if (tiles.empty && isFree(one) == isFree(other)) return false;
  if (tiles.neighbours.empty()) return true;
  auto pair = std::minmax(one, other);
  return std::any_of(tiles.neighbours.begin(), tiles.neighbours.end(),
                     [&](auto n) { return std::minmax(n.first, n.second) == pair; });
}

// ---------------------------------------------------------------- the finger

int TileSwap::under(stage::Point place) const {
  for (int k = 1; k <= count(); ++k)
    if (k != held && tile(k).bounds().holds(place) && !(tiles.fixed && tiles.fixed(k))) return k;
  return 0;
}

// What flies lands first: the touch is for the tile that then lies there. It follows the finger.
void TileSwap::pressed(Touch& touch) {
  if (!level.gameMc().find(tiles.clip)) return;  // the same touch has led the player away
  // Kept because land() empties `one`; afterwards it tells whether a callback of the landing has
  // led the player away.
  const ClipPtr flew = one.tile;
  land();
  if (flew && !flew->onTheStage()) return;  // the player has left them in the air
  const int k = under(touch.place);
  if (!k || !tile(k).answers(Event::press)) return;  // or that was the last pair
  level.sound.playsound(tiles.pick);
  held = k;
  if (isFree(k)) return;
  Clip& taken = tile(k);
  liftAmong(taken, count(), [this](int other) -> Clip& { return tile(other); });
  taken.glow = tiles.glow;
  // Home is noted before the drag moves the clip, since putBack() relies on it.
  hand = from(taken);
  stage().drag(taken);
}

// Let go over another tile, it changes places with that; tapped, with the one that was picked before. Otherwise it is
// picked itself.
void TileSwap::lifted(Touch& touch) {
  const int taken = std::exchange(held, 0);
  if (!taken) return;
  const stage::Point let{tile(taken).x, tile(taken).y};
  putBack(hand);
  // The tile is back home by now, so a finger that returns to where it started counts as a tap,
  // however far it went.
  const bool tapped = isFree(taken) || tile(taken).bounds().holds(touch.place);
  if (tapped && taken == picked) return pick(tiles.keeps ? taken : 0);
  const int with = !tapped ? under(touch.place) : stays ? 0 : picked;
  if (with && near(taken, with)) {
    exchange(taken, with);
    // exchange() has just noted the homes, so the dragged tile can be set back under the finger:
    // it flies from there, yet goHome() still knows its place.
    if (!tapped) one.tile->x = let.x, one.tile->y = let.y;
    return;
  }
  // Say 3 is picked and 7, no neighbour of it, is tapped: 7 is picked instead, but under `strict`
  // 3 is refused and neither stays picked.
  const bool refused = with && (tiles.strict || isFree(taken));
  if (refused || (with && !tapped)) stage().refuse(tile(tapped ? with : taken));
  if (!isFree(taken)) pick(taken);
  if (refused) letGo();
}

// ---------------------------------------------------------------- two change places

void TileSwap::putBack(Moving& moving) {
  if (const ClipPtr tile = std::exchange(moving.tile, nullptr)) tile->x = moving.home.x, tile->y = moving.home.y;
}

void TileSwap::exchange(int a, int b) {
  // This takes the glow off the picked tile, so it has to come before both get theirs.
  letGo();
  for (int k : {a, b})
    if (!isFree(k)) tile(k).glow = tiles.glow;
  one = from(tile(a)), other = from(tile(b));
  start = after(tiles.pause, [this] { fly(); });
  // Counted from now, not from the take-off: with the defaults they fly after 200 ms and land
  // after 700.
  landing = after(tiles.pause + tiles.flight, [this] { land(); });
  // Where they were, nothing may lie for a moment; a touch there counts, too.
  level.gameMc().on(Event::press, {this, &TileSwap::pressed});
}

void TileSwap::fly() {
  level.sound.playsound(tiles.swap);
  for (auto [flies, to] : {std::pair{one, other.home}, {other, one.home}})
    if (flies.tile->frame() != tiles.empty)
      stage().tween(*flies.tile, {.x = to.x, .y = to.y}, tiles.flight, Ease::backOut, level.visit);
}

void TileSwap::goHome() {
  level.gameMc().off(Event::press, {this, &TileSwap::pressed});
  for (int* due : {&start, &landing}) stage().clock.cancel(std::exchange(*due, 0));
  if (hand.tile && stage().dragged() == hand.tile.get()) stage().drop();
  for (Moving* moving : {&hand, &one, &other}) {
    // A tween left running would carry the clip off again after putBack().
    if (moving->tile) stage().clock.stopTweens(moving->tile.get());
    putBack(*moving);
  }
  held = 0;
}

// Each place keeps its tile: only the pictures have moved.
void TileSwap::land() {
  // Both are kept here because goHome() empties `one` and `other`. With nothing on its way they
  // are null, and the call just tidies up.
  const ClipPtr a = one.tile, b = other.tile;
  goHome();
  if (!a || !a->onTheStage()) return;
  const int shown = a->frame();
  a->gotoAndStop(b->frame());
  b->gotoAndStop(shown);
  a->glow.reset(), b->glow.reset();
  if (tiles.swapped) tiles.swapped();
  test();
}

void TileSwap::test() {
  Numbered shown;
  for (int k = 1; k <= count(); ++k) shown.push_back(tile(k).frame());
  if (tiles.right ? !tiles.right() : shown != tiles.goal) return;
  // pressed() asks whether a tile still answers a press, so the touch that lands the last pair
  // takes nothing in hand.
  for (int k = 1; k <= count(); ++k) tile(k).off(Event::press, {this, &TileSwap::pressed});
  if (tiles.solved) tiles.solved();
  else level.puzzle.solve();
}

void TileSwap::needs(const Proofreader& reader) const {
  for (int k = 1; k <= count(); ++k) reader.clip(tiles.clip + "." + tiles.tile + std::to_string(k), tiles.goal[size_t(k)]);
}

// ---------------------------------------------------------------- as a lock

static TilesSheet withSolved(TilesSheet tiles, std::function<void()> solved) {
  tiles.solved = std::move(solved);
  return tiles;
}

// The added `solved` also keeps the inner TileSwap from tying itself to the level's big puzzle.
PictureLock::PictureLock(Level& level, const TilesSheet& sheet)
    : Lock(level, sheet.goal), tiles(level, withSolved(sheet, [this] { host().slidedoorSoundFun(), open(); })) {}

}  // namespace framework
