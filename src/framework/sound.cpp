/*
 * Plays one music loop and single effects through the stage's speakers, each kind under its own
 * switch. An effect makes the music dip: playsound fades it down, and the end of that fade starts
 * the fade back up. Both fades move `volume`, which stopMusic halts before it gives up the
 * channel. A channel of 0 means that nothing plays.
 */
#include "framework/sound.h"

#include "framework/level.h"

namespace framework {

static constexpr double startVolume = 0.5, loopVolume = 0.3, comesBackIn = 2.5;

Sound::Sound(Level& level)
    : Unit(level),
      bgsoundon(values(), "bgsoundon", false, unsaved),
      effctsound(values(), "effctsound", false, unsaved),
      duration(values(), "duration", comesBackIn, unsaved) {}

void Sound::readSwitches() { bgsoundon = host().bgsoundon, effctsound = host().effctsound; }
void Sound::writeSwitches() { host().bgsoundon = bgsoundon, host().effctsound = effctsound; }

// As the library calls it. The speakers say so if there is none.
std::string Sound::recording(const std::string& name) const {
  const std::string found = host().getClass(name).sound;
  return found.empty() ? name : found;
}

void Sound::gamesound() {
  // Stopping first keeps a second call from laying two loops over each other, and makes a call
  // with the music off a plain stop.
  stopMusic();
  if (!bgsoundon) return;
  volume = startVolume;
  music = stage().speakers.play(recording("soundBg_1"), true, volume);
}

void Sound::stopMusic() {
  stage().clock.stopTweens(&volume);
  if (music) stage().speakers.stop(music);
  music = 0;
}

void Sound::playsound(const std::string& effect) {
  if (!effctsound || effect.empty()) return;
  if (bgsoundon) {
    duration = comesBackIn;
    decreaseBgSound();
  }
  stage().speakers.play(recording(effect + "_1"), false, 1);
}

void Sound::fadeMusic(double to, double ms, std::function<void()> done) {
  auto set = [this](double v) {
    volume = v;
    if (music) stage().speakers.setVolume(music, v);
  };
  stage().clock.tween({{&volume, 0, volume, to, set}}, ms, Ease::out, level.life, std::move(done));
}

void Sound::decreaseBgSound() {
  fadeMusic(sheet().duckTo, sheet().duckTime, [this] { regularSound(); });
}

// With a `musicAfterEffect` of 1 the music ends at 1, above the 0.5 at which gamesound starts it.
void Sound::regularSound() { fadeMusic(sheet().musicAfterEffect, duration * 1000, {}); }

int Sound::loop(const std::string& sound) {
  if (!effctsound) return 0;
  return stage().speakers.play(recording(sound), true, loopVolume);
}

void Sound::stop(int& channel) {
  if (channel) stage().speakers.stop(channel);
  // The caller's variable is cleared, so a second stop does nothing.
  channel = 0;
}

void Sound::soundActions() {
  playsound("arrowsnd");
  bgsoundon = !bgsoundon;
  if (bgsoundon) gamesound();
  level.display.SupFun();
}

void Sound::soundActions1() {
  // Sounded before the flip: the click is heard when effects go off, not when they come on.
  playsound("arrowsnd");
  effctsound = !effctsound;
  level.display.SupFun();
}

void Sound::CsoundActions() {
  bgsoundon = !bgsoundon;
  level.display.SupFun();
}

}  // namespace framework
