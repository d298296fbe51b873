#pragma once
#include "contract/host.h"
#include "stage/stage.h"

namespace host {

// What every host of a level has: a stage with its panels, the library, prices, its own sounds, and the level that runs.
class LevelHost : public Host {
 public:
  explicit LevelHost(stage::Stage&);
  void load(LevelOperations&, int level);  // hands the level over
  virtual void unload();

  LibraryItem getClass(const std::string& name) override;
  void dustbinSoundFun() override { playSound("host_dustbin"); }
  void slidedoorSoundFun() override { playSound("host_slidedoor"); }
  void extrasdSoundFun() override { playSound("host_extrasd"); }
  void maindoorSoundFun() override { playSound("host_maindoor"); }
  void metaldoor1SoundFun() override { playSound("host_metaldoor1"); }
  void gear4SoundFun() override { playSound("host_gear4"); }

  stage::Stage& stage;

 protected:
  void playSound(const char* name);  // unless the player has switched effects off
  LevelOperations* level = nullptr;
};

}  // namespace host
