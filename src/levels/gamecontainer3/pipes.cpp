#include "levels/gamecontainer3/pipes.h"

#include <cstdlib>
#include <utility>

#include "framework/level.h"

namespace levels {

static constexpr int places = 4, eighth = 45, wholeTurn = 8, straightPipe = 2;
static constexpr double turnTime = 250, flight = 200, rest = 200;
static constexpr stage::Glow chosen{0x00ff00ff, 10};

// Pieces 1 and 3 share the upper row, 2 and 4 the lower.
static int partnerOf(int place) { return place > 2 ? place - 2 : place + 2; }

Pipes::Pipes(Level& level) : Unit(level) {
  level.puzzle.layOut = [this] { layOut(); };
}

Clip& Pipes::tile(int place) const { return clip(sheet().puzzle.clip + ".i" + std::to_string(place)); }
Clip& Pipes::turnButton() const { return clip(sheet().puzzle.clip + ".st"); }

void Pipes::layOut() {
  letGo();
  turns.clear();
  for (int k = 1; k <= places; ++k) {
    const int angle = (*puz53arr2)[size_t(k)];
    turns.push_back(angle / eighth);
    tile(k).gotoAndStop((*puz53arr1)[size_t(k)]);
    tile(k).rotation = angle;
    tile(k).on(Event::click, {"puz53m_fun", [this, k] { puz53m_fun(k); }});
  }
  turnButton().on(Event::click, {this, &Pipes::stfun});
}

void Pipes::puz53m_fun(int place) {
  level.sound.playsound("btn6");
  if (picked && !turned && place == partnerOf(picked)) return swap(picked, place);
  const int before = picked;
  letGo();
  if (place == before) return;
  picked = place;
  tile(place).glow = chosen;
  turnButton().gotoAndStop(2);
}

void Pipes::letGo() {
  if (picked) tile(std::exchange(picked, 0)).glow.reset();
  turned = false;
  turnButton().gotoAndStop(1);
}

void Pipes::swap(int one, int other) {
  level.sound.playsound("Swap2");
  const int held = level.input.hold();
  Clip &a = tile(one), &b = tile(other);
  const stage::Point from{a.x, a.y}, to{b.x, b.y};
  b.glow = chosen;
  stage().tween(a, {.x = to.x, .y = to.y}, flight, Ease::out, level.visit);
  stage().tween(b, {.x = from.x, .y = from.y}, flight, Ease::out, level.visit);
  after(flight + rest, [this, &a, &b, one, other, from, to, held] {
    a.x = from.x, a.y = from.y, b.x = to.x, b.y = to.y;
    const int piece = a.frame();
    a.gotoAndStop(b.frame()), b.gotoAndStop(piece);
    std::swap(a.rotation, b.rotation);
    std::swap(turns[size_t(one)], turns[size_t(other)]);
    b.glow.reset();
    letGo();
    level.input.release(held);
    checkfun11();
  });
}

void Pipes::stfun() {
  if (!picked) return;
  level.sound.playsound("rotation");
  const int held = level.input.hold();
  Clip& turning = tile(picked);
  int& now = turns[size_t(picked)];
  stage().tween(turning, {.rotation = (now + 1) * eighth}, turnTime, Ease::out, level.visit, [this, &turning, &now, held] {
    now = (now + 1) % wholeTurn;
    turning.rotation = now * eighth;
    turned = true;
    level.input.release(held);
    checkfun11();
  });
}

// The straight pipe leads on either way round.
bool Pipes::leadsOn(int place) const {
  const size_t k = size_t(place);
  const int piece = (*ansarr53)[k], off = std::abs(turns[k] - (*angles)[k] / eighth);
  return tile(place).frame() == piece && (off == 0 || (piece == straightPipe && off == wholeTurn / 2));
}

void Pipes::checkfun11() {
  for (int k = 1; k <= places; ++k)
    if (!leadsOn(k)) return;
  letGo();
  level.puzzle.solve();
}

}  // namespace levels
