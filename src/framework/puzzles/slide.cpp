/*
 * Lets pieces move into free places, by touch or by a finger that leads them. press, glide and the
 * leash all end in send, which starts the journey; its landing callback updates the display and
 * tests the goals. Frames change when a journey starts, so on, isFree and ways already describe
 * the new position while the eye still sees the old one move.
 */
#include "framework/puzzles/slide.h"

#include <algorithm>
#include <utility>

#include "framework/level.h"
#include "framework/proofread.h"

namespace framework {

static constexpr const char* touch = "slide";

// The leash keeps a reference to places and asks back here whether a step is possible; both
// callbacks run only once something is led.
Slide::Slide(Level& level, SlideSheet sheet)
    : Unit(level),
      board(std::move(sheet)),
      places(level, board.clip, board.place, board.time),
      leash(level, places, {.links = board.links,
                            .room = [this](int from, int to) { return isFree(to) ? Leash::Ways{{from, to}} : Leash::Ways{}; },
                            .go = [this](const Leash::Ways& ways, double begun) { send(ways.front(), begun); }}) {
  level.puzzle.layOut = [this] { layOut(); };
  level.puzzle.putRight = [this] { putRight(1); };
}

void Slide::putRight(int goal) { deal(board.goals[size_t(goal) - 1]); }

void Slide::layOut() {
  deal(board.start);
  for (int k = 1; k <= int(board.start.size()); ++k) {
    places.at(k).on(Event::press, {touch, [this, k] { press(k); }});
    places.at(k).on(Event::over, {touch, [this, k] { glide(k); }});
    // press has already picked the piece again by now, so a second tap on it puts it down here.
    places.at(k).on(Event::click, {touch, [this] {
                                     if (again && !board.runs) letGo();
                                   }});
  }
  // Needs the deal above, which sets how many places there are.
  if (board.picks) leash.arm();
}

void Slide::deal(const Numbered& pieces) {
  // Comes first, because rest and showRoads read the new frames.
  places.deal(pieces);
  leash.take(0);
  picked = held = 0;
  for (int k = 1; k <= int(pieces.size()); ++k) {
    show(k, false);
    rest(k, true);
  }
  showRoads();
  if (board.moved) board.moved();
}

int Slide::reached() const {
  const auto goal = std::find(board.goals.begin(), board.goals.end(), places.all());
  return goal == board.goals.end() ? 0 : int(goal - board.goals.begin()) + 1;
}

std::vector<int> Slide::freeBeside(int place) const {
  std::vector<int> found;
  for (auto [one, other] : board.links)
    if (one == place || other == place) found.push_back(one == place ? other : one);
  std::erase_if(found, [this](int k) { return !isFree(k); });
  return found;
}

// The shortest way to each place that a piece can reach.
std::vector<Places::Way> Slide::ways(int from) const {
  // The list is also the queue, so nearer places come first and none is entered twice. From 1 with
  // 2 and 3 free in a row, it holds 1 to 2, then 1 to 3 over 2.
  std::vector<Places::Way> found;
  const auto stepOn = [&](int place, const std::vector<int>& over) {
    for (int next : freeBeside(place))
      if (std::none_of(found.begin(), found.end(), [next](const Places::Way& way) { return way.to == next; }))
        found.push_back({from, next, over});
  };
  stepOn(from, {});
  for (size_t k = 0; board.runs && k < found.size(); ++k) {
    // A copy, since stepOn adds to the list and may move its elements in memory.
    std::vector<int> over = found[k].over;
    over.push_back(found[k].to);
    stepOn(found[k].to, over);
  }
  return found;
}

std::optional<Places::Way> Slide::way(int from, int to) const {
  for (const Places::Way& way : ways(from))
    if (way.to == to) return way;
  return {};
}

// ---------------------------------------------------------------- touches

void Slide::press(int place) {
  // Both unfinished drags and journeys are completed before the board is read, and either may
  // solve the puzzle.
  leash.letGo();
  places.land();
  if (level.puzzle.solved()) return;
  level.sound.playsound(board.touch);
  held = isFree(place) && !board.picks ? place : 0;
  leash.take(isFree(place) ? 0 : place);
  // Has to be noted before pick or send changes what is picked.
  again = picked == place;
  if (isFree(place)) {
    const auto there = picked ? way(picked, place) : std::nullopt;
    if (there) send(*there);
    else if (!board.runs) letGo();
    return;
  }
  if (board.picks) {
    pick(place);
  } else if (const auto room = ways(place); !room.empty()) {
    send(room.front());
  } else {
    stage().refuse(places.at(place));
  }
}

void Slide::glide(int place) {
  if (!stage().touched() || !held || place == held) return;
  // The piece under the finger moves into the held gap, and its old place becomes the gap: holding
  // 5 and gliding onto 4 sends 4 to 5, then 4 is held.
  const auto led = way(place, held);
  if (!led || isFree(place)) return;
  places.land();
  if (level.puzzle.solved()) return;
  held = place;
  send(*led);
}

void Slide::pick(int place) {
  letGo();
  picked = place;
  places.lift(place);
  places.at(place).glow = board.glow;
  rest(place, false);
  const std::vector<Places::Way> open = ways(place);
  // The piece stays picked even if it can't go anywhere.
  if (open.empty()) stage().refuse(places.at(place));
  for (const Places::Way& way : open) show(way.to, true);
}

void Slide::letGo() {
  if (!picked) return;
  places.at(picked).glow.reset();
  rest(picked, true);
  for (int k = 1; k <= int(board.start.size()); ++k) show(k, false);
  picked = 0;
}

// Whether the picked piece can go there.
void Slide::show(int place, bool open) const {
  if (!board.mark.empty()) places.at(place).piece(board.mark).visible = open;
  else places.at(place).glow = open ? std::optional(board.glow) : std::nullopt;
}

void Slide::send(const Places::Way& way, double begun) {
  // Must happen before travel, while the picked piece is still on its old place, so its glow and
  // the marks are cleared there.
  letGo();
  level.sound.playsound(board.move);
  rest(way.to, false);
  // The target is captured by value, as the way may be gone when the piece lands.
  places.travel({way}, board.empty, [this, to = way.to] {
    rest(to, true);
    showRoads();
    if (board.moved) board.moved();
    if (reached()) level.puzzle.solve();
  }, {}, begun);
}

void Slide::rest(int place, bool settled) const {
  // An unsettled target is still free when send calls this, so only settled free places are
  // skipped.
  if (board.home.empty() || (settled && isFree(place))) return;
  // Only the first goal decides what counts as home, even if another one is reached.
  places.at(place).piece(board.home).gotoAndStop(settled && isHome(place) ? 2 : 1);
}

void Slide::showRoads() const {
  for (size_t k = 0; !board.road.empty() && k < board.links.size(); ++k)
    road(k).visible = !reached() && (isFree(board.links[k].first) || isFree(board.links[k].second));
}

void Slide::needs(const Proofreader& reader) const {
  for (int k = 1; k <= int(board.start.size()); ++k) {
    const std::string place = board.clip + "." + board.place + std::to_string(k);
    reader.clip(place, std::max(board.empty, board.start[size_t(k)]));
    if (!board.mark.empty()) reader.clip(place + "." + board.mark);
    if (!board.home.empty()) reader.clip(place + "." + board.home, 2);
  }
  for (size_t k = 1; !board.road.empty() && k <= board.links.size(); ++k) reader.clip(board.clip + "." + board.road + std::to_string(k));
}

}  // namespace framework
