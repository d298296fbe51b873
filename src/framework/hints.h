#pragma once
#include "framework/unit.h"

namespace framework {

// What a level's hint script answers: the one hint that helps now, or none.
struct Hint {
  enum Kind { none = -1, scene = 0, item = 1, wayOut = 2, solution = 4, pointer = 6, close = 7 } kind = none;
  int number = 0;       // the scene hint to show, the pointer, or the item
  int key = 0;          // in the register of close-up hints; of a spot: as older saved games know the way there
  std::string leadsTo = {};  // the scene of a way-out hint
  bool free = false;
  explicit operator bool() const { return kind != none; }
};

// The vocabulary of the hint scripts.
inline Hint freePointer(int number) { return {Hint::pointer, number}; }
inline Hint closePointer() { return {Hint::close}; }
inline Hint sceneHint(int number, int way = 0, bool free = false) { return {Hint::scene, number, way, {}, free}; }
inline Hint wayOut(const std::string& scene, int number, int key, bool free = false) {
  return {Hint::wayOut, number, key, scene, free};
}
inline Hint solutionPanel(int key) { return {Hint::solution, 0, key}; }
inline Hint itemHint(int item, int key) { return {Hint::item, item, key}; }

// Shows the next useful step: a glow on what to touch, the way out of a close-up, the solution page.
// Some hints cost coins, which the host asks for.
class Hints : public Unit {
 public:
  explicit Hints(Level&);
  void needs(const Proofreader&) const override;
  Value<int> HID, ComeId, zoomID, DummyNo, invDisNo;  // the hint asked for last
  Value<std::vector<int>> arrShownHint;               // the spots that were shown in this play
  Value<std::vector<int>> read;                       // the close-ups that were seen while nobody spoilt the view

  void build();
  void BghintFun();                     // the hint button
  void ask(const Hint&);                // gives this one, if the host grants it
  bool isFree(const Hint&) const;
  void found(const std::string& hotspot);  // the player has tapped it
  Hint next() const;                    // to the first of the sheet's views that isn't done, from wherever the player is
  Hint to(const ViewSheet*) const;      // to this one; null: to the exit

  void noteRead(const ViewSheet&);      // the player looks at it
  bool wasRead(const ViewSheet&) const;

  void funHintCallBackFunction(bool granted);
  void BGHintGlow();                    // the scene hint HID
  void GlowVisFalseFun();               // clears whatever is shown
  void BghintFun123();                  // the puzzle view's free tip
  void hideHint();                      // closes the tip and solution panel
  std::string keyOf(int id) const;      // as the host's registers know it

 private:
  Hint nextInRoom(const ViewSheet* next) const;
  Hint nextInView(const ViewSheet& open, const ViewSheet* next) const;
  Hint toExit() const;
  Hint waitingItem() const;
  int numberOf(const std::string& hotspot) const;  // as the hints count them; beyond the last: it has none
  void showHint();
  void DummyHandVis();
  void DownVisible();
  void showSolution();
  void openPanel(int page);
  void InventoryDisplay();
  void GlowInventory(int slot, const Clip& target);
  void leadItem(int slot, const Clip& target);
  void light(const std::string& overlay, int frame, Clip* target);
  Clip* pointedAt(int pointer) const;
  ClipPtr glow, hand;
  int leadsAgain = 0;
};

}  // namespace framework
