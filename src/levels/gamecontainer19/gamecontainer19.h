#pragma once
#include "framework/level.h"
#include "levels/gamecontainer19/shunting.h"

namespace levels {

// The works railway. Somebody has mixed up two trains: ice drips before the furnace, coal stands in the ice cellar, and
// the engine has no steam. Sorted, it goes by, whistling, the signal rises, and the exit opens to a touch.
class gamecontainer19 : public Level {
 public:
  explicit gamecontainer19(stage::Stage&);
  void arrived(const std::string& label) override;
  void layOut() override { yard.layOut(); }

 private:
  Value<int> puzzle1{values, "puzzle1"};    // the timetable's glass is aside
  Value<int> puzzle4{values, "puzzle4"};    // the points box: 1 its lid is off, 2 the points are set
  Value<int> puzzle6{values, "puzzle6"};    // the gate to the yard is open
  Value<int> puzzle7{values, "puzzle7"};    // the yard: 1 sorted or skipped, 2 the engine wants coal, 3 it has gone by
  Value<int> puzzle16{values, "puzzle16"};  // the exit is open

  Value<Numbered> ansar42{values, "ansar42", {3, 5, 2, 4}, unsaved};  // the wagons of coal, ice, planks, barrels

  void turnPage(int by);
  void checkFrame();  // the arrows lead no further than the pages

  Shunting yard{*this};
};

}  // namespace levels
