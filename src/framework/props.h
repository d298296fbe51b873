#pragma once
#include <optional>

#include "framework/lock.h"

namespace framework {

// The things that stand in nearly every level. A level names them in its constructor; their labels and
// its progress do the rest, at every arrival anew.

// Whether this has come so far: `.free = once(puzzle4, 2)`.
inline std::function<bool()> once(const Value<int>& progress, int from = 1) {
  return [&progress, from] { return progress >= from; };
}

// What has come further stays there, whatever is found again.
inline void raise(Value<int>& progress, int to) {
  if (progress < to) progress = to;
}

// What hides a clue, or waits to be set off: "a1" waits for a tap, "a2" is done.
struct Cover {
  std::string clip;
  Value<int>& progress;                 // 1 once it has been tapped
  std::string sound = "click";
  std::function<bool()> free = {};      // until then it doesn't answer, or ...
  int says = 0;                         // ... says this message
  bool comesBack = false;               // every visit begins with the tap
  bool counts = false;                  // `progress` rises with each of them
  std::optional<double> closes = {};    // its view closes by itself, so long after; none: it stays open
};

// A clue that is held up and read: "a1" in the room, "a2" folded in its close-up, "a3" open. Every visit begins with the
// tap that opens it. Its view has `.paper`, `.growsAt = "a2"` and `.rewound = ViewSheet::onFrame2`.
struct Paper {
  std::string clip;
  Value<int>& progress;                 // 1 once it has been tapped
  std::function<bool()> legible = {};   // until then the tap counts, but it shakes and stays folded
};

// A box with a lock: "a1" shut, "a2" the lock, "a3" open. A tap takes the lid off, the solved lock opens it, and its view
// closes.
struct Box {
  std::string clip;
  Value<int>& progress;                 // 1 without its lid, 2 open
  Lock& lock;                           // `Wheels`, `Keypad`, `ButtonOrder`, `PictureLock` (framework/puzzles/) or a `Lock` of the level's own
  std::function<bool()> clueSeen;       // until then nothing moves and a touch says so, and hints lead to the clue
  std::string lid = "boxopen";          // the sound of the tap
  int needsItem = 0;                    // only an item (the sheet's `.drops`) takes the lid off; until then it says this message
  int shut = 1;                         // 2: "a2" shut, "a3" the lock, "a4" open; at "a1" it can't be touched yet.
                                        // 0: no lid, "a1" the lock, "a2" open; `progress` 1 is open
  std::function<bool()> free = {};      // until then it stays at "a1", and a touch says that it is locked
  double opens = 300;                   // from the solving touch until it opens
  double closes = 500;
  bool chimes = false;                  // the host's extra sound when the view closes
  std::vector<std::string> hides = {};  // hotspots that are done with it; its own always is
  Value<int>* said = nullptr;           // told once, back in the scene, that something has opened
};

// An item to be taken: the clip of a close-up, or a clip inside it. The close-up's clip has a label "a1".
struct Item {
  std::string clip;                     // "puz1", "puz2.obj1"
  Value<int>& progress;                 // 2 once it has been taken
  int number = 1;
};

// The hatch, cabinet or panel that leads to the level's big puzzle: "a1" locked, "a2" closed, "a3" the way
// in, "a4" done.
struct WayIn {
  std::string clip;
  Value<int>& progress;
  int open = 1;                         // the value while it stands open
  std::function<bool()> free;           // until then a touch says that it is locked
  std::string sound = "slide";
  bool opensInRoom = false;             // a tap beside its hotspot opens it too
  std::function<void()> unlocks = {};   // the first time that it is found free
  Value<int>* unlocked = nullptr;       // 1 from then on
  double closes = 500;
  bool chimes = false;
};

// A lever, bolt or switch: "a1" locked, "a2" free, "a3" pulled. One tap, and its view closes.
struct Lever {
  std::string clip;
  Value<int>& progress;
  int pulled = 2;                       // the value of a pulled one; the one before means that it is free
  std::function<bool()> free;
  std::function<void()> unlocks = {};   // the first time that it is found free
  Value<int>* unlocked = nullptr;       // 1 from then on
  std::string sound = "handle_snd";
  double closes = 500;
  bool byItself = false;                // needs no tap: it moves when the player comes by, and counts once it has
};

// A thing of several stages, each a tap or an item that is used there. The label after the last one is its end. It goes at
// once to its furthest stage, in the room as in its close-up; taps count in the close-up only.
struct Step {
  Value<int>& progress;
  int reached = 1;                      // the value once this stage is done
  std::string sound = {};               // of the tap; none: an item does it (the sheet's `.drops`)
};
struct Steps {
  std::string clip;
  std::vector<Step> stages;
  int first = 1;                        // "a<first>" waits for the first of them; from 2 on it is locked at "a1"
  std::function<bool()> free = {};      // until then a touch says so
  std::optional<double> closes = {};    // at its end its view closes, so long after
  bool chimes = false;                  // the host's extra sound when the view closes
};

// Each prop knows its close-up: when nothing is left to do there, and what falls back when it is left half-way.
class Props : public Unit {
 public:
  explicit Props(Level&);
  Value<int> puzzle14;                 // the dust bin has been searched
  void add(const Cover&);
  void add(const Paper&);
  void add(const Steps&);
  void add(const Box&);
  void add(const Item&);
  void add(const WayIn&);
  void add(const Lever&);

  void arrive();                       // in a room: its `dust_bin`
  bool done(const ViewSheet&) const;   // nothing is left to do in this close-up
  bool ready(const ViewSheet&) const;  // whatever its lock asks for has been seen
  bool nothingLeftIn(const std::string& room) const;
  void leave(int view) const;          // half-way
  void pageBought() const;             // of the lock in the open close-up

 private:
  struct Task {
    std::function<bool()> done;
    std::function<void()> fallsBack = {};
    std::function<bool()> ready = {};
    Lock* lock = nullptr;
    int view = 0;
  };
  std::vector<Task> tasks;
  void knows(const std::string& clip, Task);
  void dust_binfun();
  void arm(const Box&) const;
  void open(const Box&) const;         // its lock is solved
  void done(const std::string& hotspot, double closes, bool chimes) const;
  static void unlock(Value<int>* unlocked, const std::function<void()>& unlocks);
  void script(const std::string& clip, const std::string& label, std::function<void()>) const;
};

}  // namespace framework
