#pragma once
#include "framework/unit.h"

namespace framework {

// What a box hides under its lid: wheels, keys, a picture in pieces, or something of the level's own. The box (props.h) says
// where it is, when it is armed, and opens once it is solved.
class Lock : public Unit {
 public:
  Lock(Level& level, Numbered answer) : Unit(level), answer(std::move(answer)) {}
  const Numbered answer;                 // clues and solution pages tell it, too: `shows("d", lock.answer)`

  virtual void arm(bool alive) = 0;      // nothing is set yet; not alive: its clue hasn't been seen, so nothing moves
  virtual void pageBought() { arm(true); }  // its solution, told from the beginning
  virtual void keepAnswer() = 0;         // its box stands open, and goes on showing what opened it
  virtual void opening() {}              // after the solving touch, when the box begins to move

  // For whatever else than a box has a lock: its clip, and what solving it does.
  void locks(const std::string& clip, std::function<void()> opens) { box = clip, open = std::move(opens); }

 protected:
  Clip& part(const std::string& name) const { return clip(box + "." + name); }
  std::string box;
  std::function<void()> open;
};

}  // namespace framework
