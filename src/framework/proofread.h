#pragma once
#include "framework/unit.h"

namespace framework {

// Reports whatever a level names that no drawing and no variable is called. The game plays on with such a mistake, often
// without a sign of it; play tool and tests look first. What is needed, each part of a level says itself: `Unit::needs`.
class Proofreader {
 public:
  explicit Proofreader(Level&);
  void expect(bool right, const std::string& mistake) const;
  void clip(const std::string& path, const std::string& label = {}) const;      // in one of the rooms, and with this label
  void clip(const std::string& path, int frames) const;                         // ... with at least so many frames
  void clipIn(const std::string& room, const std::string& path) const;
  void place(const std::string& label, const std::string& whatFor) const;       // a room or a close-up
  void answer(const std::string& prefix) const;                                 // a clue or a solution page tells it
  void variable(const std::string& name) const;
  void text(const std::string& key) const;

 private:
  std::vector<const Clip*> called(const std::string& path) const;
  Level& level;
  std::map<std::string, ClipPtr> rooms;
};

void proofread(Level&);

}  // namespace framework
