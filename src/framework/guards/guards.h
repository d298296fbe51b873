#pragma once
#include <memory>

#include "framework/guards/caught.h"
#include "framework/guards/guard.h"

namespace framework {

// Everybody who watches a room of the level.
class Guards : public Unit {
 public:
  explicit Guards(Level&);
  Value<int> use_num;                     // the gadget asked for last
  Caught caught;

  void build();
  void arrive(const std::string& scene);  // a room, also when one of its close-ups opens, or the big puzzle
  void second();                          // once a second of play
  void warn();                            // the loop of whoever watches the player now, or silence
  void silence();
  void showOnMap(const std::string& scene) const;  // who is awake, and whom the player knows

  Guard* in(const std::string& room) const;    // null: nobody
  Guard* with(int gadget) const;               // whom this gadget puts to rest
  bool awake(const std::string& room) const;   // somebody there watches
  bool shut(const ViewSheet&) const;           // he doesn't let the player open it
  std::string target(int hint) const;          // what a scene hint lights up: a gadget, a gate; none: empty

  void useobjectfun(Touch&, int gadget);  // it is pressed
  void useyes_fun();                      // the host has granted it

 private:
  std::vector<std::unique_ptr<Guard>> all;
  Guard* asked = nullptr;                 // whose gadget the host is to grant
  std::string sounds;                     // the loop that is heard
  int warning = 0;
};

}  // namespace framework
