/*
 * Lets the player bring four glasses to their marks with cups that each work once, either pouring
 * in or scooping out. A press on an arrow goes to `puz51funi`, which moves the level line by line,
 * and `checkans63` judges the glass when the brew has settled. The flame's frame holds the outcome
 * and the arrows' visibility tells which cups are left. A spoilt glass starts again through
 * `begin` without touching the others.
 */
#include "levels/gamecontainer35/glasses.h"

#include <algorithm>

#include "framework/level.h"

namespace levels {

// These are frames of the flame's clip, and only a glass whose flame is `out` takes another cup.
enum Flame { out = 1, burning, foaming };
static constexpr const char* touch = "cup";
static constexpr double aLine = 150, foamShows = 500;
static constexpr int large = 4;  // such a cup can't be stopped half-way

// The last glass, for one, reaches 10 with 7 + 4 - 1.
const std::vector<Glasses::Glass> Glasses::glasses = {
    {7, 3, {4, 2, 1}}, {12, 6, {7, 4, 1}}, {11, 2, {6, 4, 1}}, {12, 10, {7, 4, 1}}};

Glasses::Glasses(Level& level) : Unit(level) {
  level.puzzle.layOut = [this] { layOut(); };
  level.puzzle.putRight = [this] {
    for (int g = 1; g <= int(glasses.size()); ++g) {
      // A brew still running would otherwise move on from the level set here.
      stage().clock.stopTweens(&brew(g));
      brew(g).gotoAndStop(glasses[size_t(g) - 1].mark + 1);
      flame(g).gotoAndStop(burning);
    }
  };
}

// Glasses count from 1 and cups from 0, with two arrows to a cup: at three cups each, scooping
// with cup 0 of glass 2 is `n8`.
Clip& Glasses::button(int glass, int cup, bool scoops) const {
  return clip("puz51.n" + std::to_string(2 * (cupsEach * (glass - 1) + cup) + (scoops ? 2 : 1)));
}

// Looking at the pouring arrow is enough, since both arrows of a cup are hidden together.
bool Glasses::cupsLeft(int glass) const {
  for (int cup = 0; cup < cupsEach; ++cup)
    if (button(glass, cup, false).visible) return true;
  return false;
}

void Glasses::layOut() {
  for (int g = 1; g <= int(glasses.size()); ++g) begin(g);
}

void Glasses::begin(int glass) {
  stage().clock.stopTweens(&brew(glass));
  brew(glass).gotoAndStop(1), flame(glass).gotoAndStop(out);
  for (int cup = 0; cup < cupsEach; ++cup)
    for (bool scoops : {false, true}) {
      Clip& arrow = button(glass, cup, scoops);
      arrow.visible = true;
      arrow.on(Event::press, {touch, [this, glass, cup, scoops] { puz51funi(glass, cup, scoops); }});
    }
}

// Nobody has to wait for what still runs into a glass, or out of it.
void Glasses::puz51funi(int glass, int cup, bool scoops) {
  stage().clock.arrive(&brew(glass));
  if (level.puzzle.solved() || flame(glass).frame() != out) return;
  level.sound.playsound("btn10");
  level.hints.GlowVisFalseFun();
  const Glass& present = glasses[size_t(glass) - 1];
  const int amount = present.cups[size_t(cup)];
  // Pouring is limited by the room left, scooping by what is in the glass. At zero the press is
  // refused and the cup stays usable.
  const int possible = scoops ? filled(glass) : present.holds - filled(glass);
  if (!possible) return stage().refuse(brew(glass));

  for (bool either : {false, true}) button(glass, cup, either).visible = false;
  const int lines = std::min(amount, possible), from = brew(glass).frame();
  // The tween passes fractions and may skip lines, so the loops catch up one frame at a time:
  // pouring from frame 1, a value of 3.4 leads to frame 3.
  const auto runs = [this, glass](double line) {
    while (brew(glass).frame() + 1 <= line) incremntfun(glass);
    while (brew(glass).frame() - 1 >= line) Decrecremntfun(glass);
  };
  // Overflow is decided now, as `lines` is already cut to what fits: a 4 with room for 1 foams, a
  // 2 just fills the glass. Scooping more than there is follows the same rule.
  stage().clock.tween({{&brew(glass), 0, double(from), double(scoops ? from - lines : from + lines), runs}}, lines * aLine,
                      Ease::linear, level.visit,
                      [this, glass, foamsOver = amount > possible && amount >= large] { checkans63(glass, foamsOver); });
}

void Glasses::incremntfun(int glass) const { brew(glass).gotoAndStop(brew(glass).frame() + 1); }
void Glasses::Decrecremntfun(int glass) const { brew(glass).gotoAndStop(brew(glass).frame() - 1); }

// Foaming outranks a level that happens to match the mark. A wrong level with cups left changes
// nothing, and the loop at the end then returns at this glass's unlit flame.
void Glasses::checkans63(int glass, bool foamsOver) {
  Clip& fire = flame(glass);
  if (!foamsOver && filled(glass) == glasses[size_t(glass) - 1].mark) {
    level.sound.playsound("Setsnd");
    fire.gotoAndStop(burning);
    for (int cup = 0; cup < cupsEach; ++cup)
      for (bool scoops : {false, true}) button(glass, cup, scoops).visible = false;
  } else if (foamsOver || !cupsLeft(glass)) {
    level.sound.playsound("wrongString2");
    fire.gotoAndStop(foaming);
    after(foamShows, [this, glass, &fire] {
      if (fire.frame() == foaming) begin(glass);  // unless all have begun anew meanwhile
    });
  }
  for (int g = 1; g <= int(glasses.size()); ++g)
    if (flame(g).frame() != burning) return;
  level.puzzle.solve();
}

}  // namespace levels
