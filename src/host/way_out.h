#pragma once
#include "host/script_player.h"

namespace host {

// Somebody who knows the way out of a level and takes it from wherever the level stands: closes what lies over the
// screen, walks to the room where the next thing waits, and passes over what is done already. For tests and tools:
// while this player gets out, nobody is trapped.
class WayOut {
 public:
  explicit WayOut(ScriptPlayer&);
  std::string take();         // to the exit; empty, or why there is no way out
  std::string followHints();  // the same as a player who knows only what the bulb shows
  bool goOn(size_t steps = 1);  // only so far; false at its end
  size_t steps() const { return ways.front().size(); }

 private:
  using Script = std::vector<std::string>;
  void step(const std::string& line);
  bool leadsTo(const std::string& target);  // false: nothing is left to touch there
  void agree();               // the host grants whatever is asked for
  void finishView();          // what is to be done in the close-up that is open
  bool clear();               // closes panels and waits until touches are taken; false if they never are
  bool tap(const std::string& clip);  // if it shows and lies free
  void walkTo(const std::string& scene);
  void runThrough();          // the gate of a guard, while he looks away
  void heed(const std::string& before);
  void touch(stage::Point, const std::string& what);
  const stage::Clip* shown(const std::string& clip) const;
  bool answers(const std::string& clip) const;  // itself, not only what lies in it
  bool at(const std::string& label) const { return player.level->at(label); }
  ScriptPlayer& player;
  std::vector<Script> ways;   // the level's walkthroughs
  size_t next = 0;            // of the first one
};

}  // namespace host
