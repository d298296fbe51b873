/*
 * Each button sends the pictures of its ring one place on. press finishes the previous move,
 * builds the ways from the ring's order and hands them to places, whose landing callback tests for
 * the solution. layOut and putRight both go through deal, so `moved` is told about them too.
 */
#include "framework/puzzles/rings.h"

#include <cmath>

#include "framework/level.h"
#include "framework/proofread.h"
#include "framework/puzzles/pressed.h"

namespace framework {

static constexpr const char* touch = "ring";

Rings::Rings(Level& level, RingsSheet sheet) : Unit(level), board(std::move(sheet)), places(level, board.clip, "i", board.time) {
  level.puzzle.layOut = [this] { layOut(); };
  level.puzzle.putRight = [this] { deal(board.goal); };
}

void Rings::layOut() {
  deal(board.start);
  for (int b = 1; b <= int(board.rings.size()); ++b) clip(button(b)).on(Event::press, {touch, [this, b] { press(b); }});
}

void Rings::deal(const Numbered& pictures) {
  places.deal(pictures);
  if (board.moved) board.moved();
}

std::string Rings::button(int b) const {
  return board.clip + "." + (board.buttons.empty() ? "n" + std::to_string(b) : board.buttons[size_t(b) - 1]);
}

void Rings::press(int b) {
  // Landing first lets the last move count, and it may solve the puzzle. It also puts the clips
  // back home, where middle measures them.
  places.land();
  if (level.puzzle.solved()) return;
  const Ring& ring = board.rings[size_t(b) - 1];
  level.sound.playsound(ring.effect);
  showPressed(level, clip(button(b)));
  if (!ring.wheel.empty()) turn(clip(board.clip + "." + ring.wheel), 360.0 / double(ring.places.size()));
  std::vector<Places::Way> ways;
  for (size_t k = 1; k < ring.places.size(); ++k) ways.push_back({ring.places[k - 1], ring.places[k]});
  const int first = ring.places.front(), last = ring.places.back();
  if (!board.straight) ways.push_back({last, first});
  const auto around = board.straight ? std::nullopt : std::optional(middle(ring));
  // In a straight ring nothing travels to the first place, so it keeps what is left there, the
  // last picture: 7, 8, 9 becomes 9, 7, 8. In a round one every place is overwritten.
  places.travel(ways, on(last), [this] {
    if (board.moved) board.moved();
    if (board.right ? board.right() : places.all() == board.goal) level.puzzle.solve();
  }, around);
}

// On to the next step, also from halfway there.
void Rings::turn(Clip& wheel, double step) const {
  // With steps of 90, a wheel at 90 goes to 180, and one at 130, still on its way to 180, goes to
  // 270. The .01 keeps a tiny overshoot from counting as another step.
  const double under = std::ceil(wheel.rotation / step - .01);
  stage().tween(wheel, {.rotation = (under + 1) * step}, board.time, Ease::out, level.visit);
}

stage::Point Rings::middle(const Ring& ring) const {
  stage::Point sum;
  for (int place : ring.places) sum.x += places.at(place).x, sum.y += places.at(place).y;
  return {sum.x / double(ring.places.size()), sum.y / double(ring.places.size())};
}

void Rings::needs(const Proofreader& reader) const {
  for (int k = 1; k <= int(board.start.size()); ++k) reader.clip(board.clip + ".i" + std::to_string(k), board.start[size_t(k)]);
  for (int b = 1; b <= int(board.rings.size()); ++b) reader.clip(button(b));
  for (const Ring& ring : board.rings)
    if (!ring.wheel.empty()) reader.clip(board.clip + "." + ring.wheel);
}

}  // namespace framework
