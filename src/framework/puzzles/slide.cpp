#include "framework/puzzles/slide.h"

#include <algorithm>
#include <utility>

#include "framework/level.h"
#include "framework/proofread.h"

namespace framework {

static constexpr const char* touch = "slide";

Slide::Slide(Level& level, SlideSheet sheet)
    : Unit(level), board(std::move(sheet)), places(level, board.clip, board.place, board.time) {
  level.puzzle.putRight = [this] { deal(board.goals.front()); };
}

void Slide::layOut() {
  deal(board.start);
  for (int k = 1; k <= int(board.start.size()); ++k)
    places.at(k).on(Event::press, {touch, [this, k](Touch& touched) { press(k, *touched.target); }});
}

void Slide::deal(const Numbered& pieces) {
  places.deal(pieces);
  picked = 0;
  for (int k = 1; !board.marks.empty() && k <= int(pieces.size()); ++k)
    for (size_t m = 0; m < beside(k).size(); ++m) mark(k, m).visible = false;
  if (board.moved) board.moved();
}

int Slide::reached() const {
  const auto goal = std::find(board.goals.begin(), board.goals.end(), places.all());
  return goal == board.goals.end() ? 0 : int(goal - board.goals.begin()) + 1;
}

std::vector<int> Slide::beside(int place) const {
  std::vector<int> found;
  for (auto [one, other] : board.links)
    if (one == place || other == place) found.push_back(one == place ? other : one);
  for (int k = 1; board.links.empty() && k <= int(board.start.size()); ++k)
    if (k != place) found.push_back(k);
  return found;
}

std::vector<int> Slide::freeBeside(int place) const {
  std::vector<int> found = beside(place);
  std::erase_if(found, [this](int k) { return !isFree(k); });
  return found;
}

// The place that a touched mark stands for.
int Slide::markedBy(const Clip& target) const {
  if (board.marks.empty() || !picked) return 0;
  const std::vector<int> near = beside(picked);
  for (size_t m = 0; m < near.size(); ++m)
    if (&mark(picked, m) == &target) return near[m];
  return 0;
}

// ---------------------------------------------------------------- touches

void Slide::press(int place, const Clip& target) {
  places.land();
  if (level.puzzle.solved()) return;
  if (const int marked = markedBy(target)) return send(picked, marked);
  if (!isFree(place)) level.sound.playsound(board.touch);
  const std::vector<int> room = freeBeside(picked ? picked : place);
  if (!board.picks) {
    if (!isFree(place) && !room.empty()) send(place, room.front());
    else if (!isFree(place)) stage().refuse(places.at(place));
  } else if (!board.marks.empty()) {
    if (!isFree(place) && place != picked) pick(place);
  } else if (picked) {
    if (std::find(room.begin(), room.end(), place) != room.end()) send(picked, place);
    else letGo();
  } else if (!isFree(place)) {
    pick(place);
  }
}

void Slide::pick(int place) {
  letGo();
  picked = place;
  places.lift(place);
  places.at(place).glow = board.glow;
  if (freeBeside(place).empty()) stage().refuse(places.at(place));
  const std::vector<int> near = beside(place);
  for (size_t m = 0; m < near.size(); ++m)
    if (isFree(near[m])) {
      if (!board.marks.empty()) mark(place, m).visible = true;
      else if (!board.links.empty()) places.at(near[m]).glow = board.glow;
    }
}

void Slide::letGo() {
  const int place = std::exchange(picked, 0);
  if (!place) return;
  places.at(place).glow.reset();
  const std::vector<int> near = beside(place);
  for (size_t m = 0; m < near.size(); ++m) {
    places.at(near[m]).glow.reset();
    if (!board.marks.empty()) mark(place, m).visible = false;
  }
}

void Slide::send(int from, int to) {
  letGo();
  if (!board.move.empty()) level.sound.playsound(board.move);
  places.travel({{from, to}}, board.empty, [this, to] {
    if (board.moved) board.moved();
    if (reached()) level.puzzle.solve();
    else if (!board.marks.empty()) pick(to);
  });
}

void Slide::needs(const Proofreader& reader) const {
  for (int k = 1; k <= int(board.start.size()); ++k) {
    const std::string place = board.clip + "." + board.place + std::to_string(k);
    reader.clip(place, std::max(board.empty, board.start[size_t(k)]));
    for (size_t m = 1; !board.marks.empty() && m <= beside(k).size(); ++m) reader.clip(place + "." + board.marks + std::to_string(m));
  }
}

}  // namespace framework
