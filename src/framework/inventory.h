#pragma once
#include "framework/unit.h"

namespace framework {

// The bar at the bottom with three slots. It slides up to show what the player carries; the newest
// item lies in the first slot.
class Inventory : public Unit {
 public:
  explicit Inventory(Level&);
  static constexpr int slots = 3;
  Value<std::vector<int>> invFrameHint;  // the item numbers held, in the order of the slots

  void hideinventary();        // lays the slots out from the list; a bar with items in it stands open
  void invfun();               // the button opens it; an empty bar closes again by itself
  void invteen(std::function<void()> then = {});  // slides it open
  bool isOpen() const;
  void invton();               // closes it after a moment
  void take(int item);         // into the first slot; the others move on
  void visiblefalse(int item); // out of the bar; the others close up
  Clip& slot(int k) const;
  int slotOf(int item) const;  // 0: not held
  void showName(int item) const;
  void showButtons(bool) const;
  void select(int slot) const; // marks its cell; 0: none

 private:
  void findLost();
  void show();
  void slide(double y, double ms, std::function<void()> then);
  void close(double ms);
  void closeEmpty();
  int closing = 0;
};

}  // namespace framework
