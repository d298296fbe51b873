#pragma once
#include <functional>
#include <map>

#include "framework/display.h"
#include "framework/ending.h"
#include "framework/guards/guards.h"
#include "framework/hints.h"
#include "framework/input.h"
#include "framework/inventory.h"
#include "framework/props.h"
#include "framework/puzzle_view.h"
#include "framework/scenes.h"
#include "framework/sound.h"
#include "framework/use.h"

namespace framework {

// One level of the game. It adds its scenes, its progress and its puzzles to what all levels share; the
// shared part lives in units, one per concern.
class Level : public host::LevelOperations {
 public:
  Level(stage::Stage&, const LevelSheet&);
  ~Level() override;

  // --- what a level makes its own
  virtual Hint HintCountFun1() { return hints.next(); }  // the next useful step, seen from where the player stands
  virtual void arrived(const std::string& /*label*/) {}
  virtual void everySecond() {}
  virtual void machineWaits() {}               // the big puzzle's machine, for its button

  // --- what levels and units say
  Clip& clip(std::string_view path);           // below the level clip; a missing one is reported and does nothing
  Clip& gameMc() const { return *levelClip; }
  bool at(std::string_view label) const { return scenes.label() == label; }
  Value<int>& variable(const std::string& name);
  bool reached(const Reached& step) { return variable(step.variable) >= step.from; }
  int after(double ms, std::function<void()> step) { return stage.clock.after(ms, visit, std::move(step)); }
  // Clips named `prefix` and a number show the number's entry: clues and solutions tell the lock's own
  // answer. In a room they are too far away to read.
  void shows(const std::string& prefix, const Numbered& answer) { answers[prefix] = &answer; }
  void shows(const std::string& prefix, const Numbered&& gone) = delete;

  // --- the library
  ClipPtr draw(const std::string& name);
  void legible(Clip&) const;                   // it comes near enough to read its answers
  bool drawn(const std::string& name);
  Clip& place(const std::string& holder, const std::string& linkage, const std::string& name);

  // --- for the units
  enum Blocks { warnings, clocks };
  bool blocked(Blocks) const;                  // a panel lies over the game
  void warnAndHum() { guards.warn(), puzzle.keepHumming(); }  // unless something silences them
  std::string price(const std::vector<int>& list) const;
  host::Answer answer(host::Answer) const;     // dropped once the level is gone
  void start();                                // a new play, or the saved one
  void startOver();                            // forgets everything, also the saved game

  // --- the host's side
  void getAccess(host::Host&, std::any obj, const std::string& languageName, int levelNumber) override;
  void level_skipfun(bool granted) override { ending.level_skipfun(granted); }
  void useyes_fun() override { guards.useyes_fun(); }
  void lifecontinue() override { guards.caught.lifecontinue(); }
  void lifecontinue1() override { guards.caught.lifecontinue1(); }
  void pauseGame() override { display.pauseGame(); }
  void soundreset() override { display.pausevar = false; }
  void CsoundActions() override { sound.CsoundActions(); }
  void countValue() override { display.updateCoins(); }

  stage::Stage& stage;
  const LevelSheet& sheet;
  host::Host* parentContainer = nullptr;
  std::vector<const Unit*> units;              // all parts of this level
  std::map<std::string, const Numbered*> answers;  // by the names of the clips that show them
  stage::Scope life, visit;                    // the level's own, and that of the scene the player is in

 private:
  ClipPtr gamecontainer, levelClip, nobody;

 public:
  Values values;
  Input input;
  Sound sound;
  Display display;
  Scenes scenes;
  Inventory inventory;
  Use use;
  Props props;
  Hints hints;
  PuzzleView puzzle;
  Ending ending;
  Guards guards;
};

}  // namespace framework
