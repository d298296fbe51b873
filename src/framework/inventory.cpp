/*
 * Keeps the list of held items and the bar that shows it. The list is the source: take() and
 * visiblefalse() change it, and show() then redraws the slots from it. The bar slides between two
 * heights, and a delayed close can be called off by opening it again during the pause.
 */
#include "framework/inventory.h"

#include <algorithm>

#include "framework/level.h"

namespace framework {

static constexpr double openY = 444.2, closedY = 590, barX = 381.15, pause = 300;

Inventory::Inventory(Level& level) : Unit(level), invFrameHint(values(), "invFrameHint") {}

Clip& Inventory::slot(int k) const { return clip("mcContent.mcContainer.i" + std::to_string(k)); }

// Counts from 1: with {7, 3} held, item 3 gives 2 and item 5 gives 0.
int Inventory::slotOf(int item) const {
  auto found = std::find(invFrameHint->begin(), invFrameHint->end(), item);
  return found == invFrameHint->end() ? 0 : 1 + int(found - invFrameHint->begin());
}

// A damaged saved game may have lost an item that is still needed.
void Inventory::findLost() {
  if (invFrameHint->size() > slots) invFrameHint = std::vector<int>(invFrameHint->begin(), invFrameHint->begin() + slots);
  // An item counts as lost if it was taken, its use isn't complete (the variable at 1 with `used`
  // at 2, say) and no slot holds it.
  for (const DropRule& rule : sheet().drops)
    if (!rule.taken.empty() && level.variable(rule.taken) >= 1 && level.variable(rule.variable) < rule.used && !slotOf(rule.item)) take(rule.item);
}

void Inventory::hideinventary() {
  level.place("mcContent.mcContainer.inventoryUI", "invUI", "invUI_mc");
  // Comes before the layout, which depends on whether the list is empty.
  findLost();
  clip("invbtn").on(Event::press, {this, &Inventory::invfun});
  for (int k = 1; k <= slots; ++k) {
    Clip& item = slot(k);
    item.insideDeaf = true;
    item.on(Event::press, {&level.use, &Use::downFun});
    item.on(Event::over, {"mouseOver", [this, &item] { showName(item.frame()); }});
    item.on(Event::out, {"mouseOut", [this] { showName(0); }});
  }
  Clip& bar = clip("mcContent");
  const bool open = !invFrameHint->empty();
  bar.visible = open;
  bar.x = barX, bar.y = open ? openY : closedY;
  showButtons(!open);
  show();
}

void Inventory::show() {
  for (int k = 1; k <= slots; ++k) {
    const bool held = k <= int(invFrameHint->size());
    slot(k).visible = held;
    // An empty slot is hidden and also put on the empty frame, so no old picture stays in it.
    slot(k).gotoAndStop(held ? (*invFrameHint)[k - 1] : sheet().emptyItem);
  }
  select(0);
}

void Inventory::select(int chosen) const {
  for (int k = 1; k <= slots; ++k) clip("mcContent.mcContainer.inventoryUI.cell" + std::to_string(k)).gotoAndStop(k == chosen ? 2 : 1);
}

void Inventory::showButtons(bool shown) const { clip("invbtn").visible = clip("invbtn1").visible = shown; }

void Inventory::showName(int item) const {
  static const char* const names[] = {"",    "book", "flowers", "stick", "ring",       "cutter",       "key",
                                      "key", "key",  "book",    "clue",  "screwdriver", "book"};
  Clip& name = level.display.hud("txtObject1");
  // Several numbers share a name: 6, 7 and 8 all read "item.key". Numbers outside the table, such
  // as the 0 sent when the pointer leaves, clear the text.
  if (item < 1 || item >= int(std::size(names))) name.write("");
  else name.write(stage().catalogue.text(host().Language, std::string("item.") + names[item]));
}

// ---------------------------------------------------------------- sliding

// The bar always finishes its way, whatever scene the player is in by then.
void Inventory::slide(double y, double ms, std::function<void()> then) {
  host().slidedoorSoundFun();
  clip("mcContent").visible = !level.puzzle.isOpen();
  if (y == openY) level.input.holdFor(ms);  // a bar that leaves keeps nobody waiting
  stage().tween(clip("mcContent"), {.x = barX, .y = y}, ms, Ease::out, level.life, std::move(then));
}

void Inventory::invfun() {
  level.sound.playsound("arrowsnd");
  invteen();
}

// The exact end height is required, so a bar still sliding isn't open yet.
bool Inventory::isOpen() const { return clip("mcContent").visible && clip("mcContent").y == openY; }

void Inventory::invteen(std::function<void()> then) {
  showButtons(false);
  // Without this a close that is still pending would take the bar away again.
  stage().clock.cancel(closing);
  slide(openY, 500, [this, then] {
    // Runs before the test for emptiness, so an item that it adds keeps the bar open.
    if (then) then();
    if (invFrameHint->empty()) closeEmpty();
  });
}

// A moth flies out, so nobody takes it for a fault.
void Inventory::closeEmpty() {
  clip("moth").playsOnce = true;
  clip("moth").gotoAndPlay(1);
  close(500);
}

void Inventory::invton() { close(1000); }

// After a moment, unless something brings it back by then.
void Inventory::close(double ms) {
  // One close is pending at a time. invton() thus takes 300 ms of pause and 1000 ms of sliding.
  stage().clock.cancel(closing);
  closing = stage().clock.after(pause, level.life, [this, ms] {
    slide(closedY, ms, [this] {
      clip("mcContent").visible = false;
      showButtons(!level.puzzle.isOpen());
    });
  });
}

// ---------------------------------------------------------------- items

void Inventory::take(int item) {
  std::vector<int> held = invFrameHint;
  held.insert(held.begin(), item);
  // A full bar drops its last item: {4, 7, 2} with 9 taken becomes {9, 4, 7}.
  held.resize(std::min<size_t>(held.size(), slots));
  invFrameHint = held;
  show();
}

void Inventory::visiblefalse(int item) {
  const int k = slotOf(item);
  // An item that isn't held changes nothing.
  if (!k) return;
  std::vector<int> held = invFrameHint;
  held.erase(held.begin() + k - 1);
  invFrameHint = held;
  show();
}

}  // namespace framework
