#pragma once
#include "framework/unit.h"

namespace framework {

// One music loop and short effects, under the player's two switches. Every effect makes the music step
// back for a moment.
class Sound : public Unit {
 public:
  explicit Sound(Level&);
  Value<bool> bgsoundon, effctsound;  // music, effects: copies of the host's switches
  Value<double> duration;             // seconds in which the music comes back

  void readSwitches();
  void writeSwitches();
  void gamesound();                            // starts the music, or stops it when it is off
  void playsound(const std::string& effect);   // once; without a name, nothing
  void decreaseBgSound();                      // the music steps back, and returns over `duration`
  void stopMusic();

  // A loop that goes on until it is stopped. Silent while effects are off.
  int loop(const std::string& sound);
  void stop(int& channel);

  void soundActions();   // the menu's music switch
  void soundActions1();  // the menu's effects switch
  void CsoundActions();  // the host's way to flip the music

 private:
  std::string recording(const std::string& name) const;
  void regularSound();
  void fadeMusic(double to, double ms, std::function<void()> done);
  int music = 0;
  double volume = 0;
};

}  // namespace framework
