#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "contract/host.h"
#include "framework/sheet.h"
#include "framework/values.h"
#include "stage/stage.h"

namespace framework {

class Level;
class Proofreader;
using stage::Clip;
using stage::ClipPtr;
using stage::Ease;
using stage::Event;
using stage::Touch;

// One concern of a level. Units reach each other through the level.
class Unit {
 public:
  explicit Unit(Level&);
  virtual ~Unit();
  Unit(const Unit&) = delete;
  virtual void needs(const Proofreader&) const {}  // clips, labels, variables: whatever has to be there

 protected:
  Level& level;
  // What every unit says all the time.
  Clip& clip(std::string_view path) const;  // below the level clip
  host::Host& host() const;
  const LevelSheet& sheet() const;
  stage::Stage& stage() const;
  Values& values() const;
  bool at(std::string_view label) const;    // the level clip stands there
  // Later, unless the player has left this scene by then.
  int after(double ms, std::function<void()>) const;
};

}  // namespace framework

// The levels speak these words as their own.
namespace levels {
using namespace framework;
}
