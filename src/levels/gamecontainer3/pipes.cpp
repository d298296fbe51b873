/*
 * Lets the player swap pipe pieces and turn the picked one until each place holds its piece at a
 * fitting angle. TileSwap handles the swapping; the angles are kept here by piece, so a turn
 * travels with it. Clips are set afresh after a swap, and the test follows a finished turn.
 */
#include "levels/gamecontainer3/pipes.h"

#include "framework/level.h"

namespace levels {

static constexpr int eighth = 45, round = 360, straightPipe = 2;
static constexpr double turnTime = 250;

Pipes::Pipes(Level& level)
    : Unit(level),
      pieces(level, {.clip = level.sheet.puzzle.clip,
                     .start = *puz53arr1,
                     .goal = *ansarr53,
                     .neighbours = {{1, 3}, {2, 4}},
                     .swapped = [this] { show(); },
                     .picks = [this](int place) { turnButton().gotoAndStop((picked = place) ? 2 : 1); },
                     .right = [this] { return leadsOn(); },
                     .pause = 0,
                     .flight = 200,
                     .pick = "btn6",
                     .swap = "Swap2",
                     .glow = {0xffffffff, 20}}) {
  level.puzzle.layOut = [this] { layOut(); };
}

Clip& Pipes::piece(int place) const { return clip(sheet().puzzle.clip + ".i" + std::to_string(place)); }
Clip& Pipes::turnButton() const { return clip(sheet().puzzle.clip + ".st"); }

int& Pipes::angleOf(int place) { return turned[size_t(piece(place).frame())]; }

void Pipes::layOut() {
  pieces.layOut();
  turned = *puz53arr2;
  // The start angles are listed by place but kept by piece: place 1 holds piece 3, so its 180 goes
  // to turned[3]. Hence the pieces are laid out first.
  for (int k = 1; k <= int(turned.size()); ++k) angleOf(k) = (*puz53arr2)[size_t(k)];
  show();
  turnButton().on(Event::click, {this, &Pipes::stfun});
}

void Pipes::show() {
  for (int k = 1; k <= int(turned.size()); ++k) {
    // A turn still running would overwrite the angle set here.
    stage().clock.stopTweens(&piece(k));
    piece(k).rotation = angleOf(k);
  }
}

void Pipes::stfun() {
  if (!picked) return;
  level.sound.playsound("rotation");
  pieces.keep();
  stage().clock.arrive(&piece(picked));
  angleOf(picked) += eighth;
  stage().tween(piece(picked), {.rotation = double(angleOf(picked))}, turnTime, Ease::out, level.visit,
                [this] { pieces.test(); });
}

// The straight pipe leads on either way round.
bool Pipes::leadsOn() {
  for (int k = 1; k <= int(turned.size()); ++k) {
    const int there = piece(k).frame(), off = angleOf(k) - (*angles)[size_t(k)];
    // Turning adds 45 without wrapping, hence the remainder: piece 2 in place 4 fits at 180, 360
    // or 540.
    if (there != (*ansarr53)[size_t(k)] || off % (there == straightPipe ? round / 2 : round)) return false;
  }
  return true;
}

}  // namespace levels
