#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

// What a level is made of, as data. Only what differs from the usual needs a line; the usual is what
// most of the fifty levels do.
namespace framework {

// How far a variable must have come: at least to `from`.
struct Reached {
  std::string variable;
  int from = 1;
};

// A close-up: its clip is `puz<number>`, its hotspot and the label of its view are `zoom<number>`.
inline std::string clipOf(int closeup) { return "puz" + std::to_string(closeup); }
inline std::string hotspotOf(int closeup) { return "zoom" + std::to_string(closeup); }
struct ViewSheet {
  int number;
  std::string scene;
  double scale = 1;
  std::string seen = {};             // set to 1 whenever the view opens
  bool neverRewinds = false;
  int restsUpTo = 2;                 // a clip on a later frame rewinds before the view closes
  enum Done { onFrame1, onFrame2ByButton, onFrame2 } rewound = onFrame1;
  bool paper = false;                // opens and closes with the sound of paper
  std::string growsAt = {};          // the label to which its clip goes before it grows
  // When nothing is left to do here: hints lead to the first view that isn't done. Unsaid, that is once it has been
  // `seen`, or the big puzzle behind it has ended; with none of these, hints pass it over.
  std::optional<Reached> done = {};
  std::optional<Reached> gone = {};  // when its hotspot goes: nobody needs a clue whose lock is open
  std::optional<Reached> comes = {}; // until then neither its clip nor its hotspot is there
  bool uncovered = false;            // it comes where the player has just touched: no second hint at that spot is sold
  enum Watched { asEver, useless, shut } watched = asEver;  // while the room's guard is awake: nothing to see; it doesn't open
  int tap = 0;                       // the free pointer at what waits there for a tap; 0: as usual
  int way = 0;                       // the key under which older saved games know the way there; 0: as usual
  int solution = 5;                  // the key of its lock's solution page
};

// Somebody or something that watches a room: a notice on the first visit, then ten seconds in that room, until the right
// gadget puts the guard to rest. What isn't said is as usual for its kind (guards/guards.cpp).
struct GuardSheet {
  std::string scene = {}, safe = {};     // the room; where a granted continue leads
  int hint = 0, way = 0;                 // the scene hint at the gadget, and the older key of the way there
  std::vector<int> thrownOutOf = {};     // cameras, bells: close-ups that the end of their rest closes; 51: the big puzzle
  bool spentJamCloses = false;           // after a rest these stay shut until the next one
  bool anew = false;                     // the ten seconds begin again after a close-up, too
  std::string freshFrom = {};            // a dog: they begin again after this room only; unsaid: after any other
  std::optional<Reached> harmless = {}, harmlessHere = {};  // from then on hints from elsewhere, or in his room, pass him by
  std::vector<int> says = {};            // the numbers of his messages
  std::optional<Reached> from = {};      // a patrol: when he comes on duty
  bool leaves = false;                   // he has gone once the big puzzle has ended, and nobody waits on his side
  bool earned = false;                   // the way back opens with the end of the big puzzle, and once only
  int wayRun = 17;                       // the older key of the way to his gate
};

// How the puzzle view ends once its puzzle is solved or skipped.
struct MachineSheet {
  std::string clip = "mc";           // in the puzzle's clip
  std::string runsFrom = "a4";       // the button plays it from here to its "a3"
  std::string waitingLoop = {}, runningLoop = {};  // the same for both: it goes on
  bool hostSound = true;             // the button also sounds the host's extra sound
};

struct PuzzleSheet {
  std::string label = "zoom51";
  std::string clip = "puz11";
  int entry = 4;                     // the view whose open clip leads in
  std::string back = "main4";
  std::string whenDone = {};         // where a saved game leads that opens here with nothing left to do; unsaid: `back`
  std::string variable = "puzzle7";
  int solved = 1, waiting = 2, done = 3;
  std::string solvedLabel = "a2";
  double wait = 200;                 // from the solving move to the solved label
  double ends = 2000;                // from there to the way back; a machine takes its own time
  std::optional<MachineSheet> machine = {};
  std::string figure = {};           // a clip that plays from "a1" to "a2" at the solved label; `ends` counts from there
  std::string sound = "puzanim1";
  std::string loop = {};             // hums from the solved label until the end, or until a machine waits
  bool soundFromVersion1 = true;     // silent while the host's CurrentVer is below 1
  bool savesLabel = false;           // a level left inside opens inside again
  int hintId = 51, hintKind = 4;     // of its solution, as the host is asked for it
  int entrance = 14, button = 7;     // the free pointers at the open way in, and at the machine's button
  std::string entrySound = {};       // of the touch on the open way in; unsaid: the host's dust bin
  enum Chimes { atTheEnd, atOnce, never } chimes = atTheEnd;  // the host's extra sound
};

struct DoorSheet {
  std::string scene = "main1";
  enum Opens { byItself, onPress, onClick } opens = byItself;
  std::string condition = "puzzle8"; // at least ...
  int from = 2;
  std::string variable = "puzzle15"; // 1 once it has opened
  std::string tapped = {};           // 1 from the touch that opens a free exit; found so, it opens by itself
  double wait = 300, end = 100;
  int closedMessage = 6;
  int pointer = 71;                  // the free pointer at an exit that waits for a touch
  std::vector<std::string> hides = {};  // clips that stand in its light
};

// The skip panel of the puzzle view.
struct SkipSheet {
  bool freeWalkthroughEarly = false; // no purchase while `ssst` is 5 or less
  bool paidHintOnPress = false;
};

// A sign before the first room, which the player reads and closes once. Its clip stands in that room and holds `close_btn`.
struct SignSheet {
  std::string clip = "jammer_text1";
  std::string variable = "puzzle9";  // 1 once it has been closed
  std::string sound = "closeSnd";
};

// An item that is dragged from the bar onto a clip.
struct DropRule {
  std::string where;                 // the label on which it works
  int item = 1;
  std::string target, label;         // the clip, and the label at which it must stand
  std::string variable, sound = {};
  std::string loop = {};             // sounds while the target moves
  bool closesBar = true;             // at once; otherwise the target's script does it
  std::string taken = {};            // at least 1 once the player has the item
  int used = 1;                      // what `variable` holds at least once the item is used
  bool unwatched = false;            // only while the room's guard rests; otherwise message 8 says why
  int key = 3;                       // of the item's hint
};

// A clip of a room that shows what has been done: on frame 2 from then on, else on 1.
struct Tells {
  std::string clip;
  Reached done;
};

struct LevelSheet {
  int number;
  std::vector<std::string> row;      // the main scenes from left to right
  std::string start = "main1";
  std::vector<ViewSheet> views;      // in the order in which the player needs them
  std::vector<std::string> hotspots; // by hint number, from 1
  std::map<int, std::string> pointers = {};  // what a free pointer of this number points at
  std::map<int, int> freeHints = {};         // scene hints that are given as the free pointer of this number
  int onward = 2, back = 3;          // the free pointers at the walk buttons
  std::map<int, std::string> messages = {};  // by number; others are the usual ones
  double messageTime = 1500;
  std::vector<std::string> messagesGoIn = {"main1"};  // at once, when a close-up opens there
  std::optional<GuardSheet> cameras = {}, secondCameras = {}, alarm = {}, patrol = {}, dog = {};
  PuzzleSheet puzzle = {};
  SkipSheet skipPanel = {};
  DoorSheet door = {};
  std::optional<SignSheet> sign = {};
  std::vector<DropRule> drops = {};
  std::vector<Tells> tells = {};
  bool freeCloseupHints = false;     // hints in close-ups cost nothing
  bool foundHintsFree = false;       // a hint for a hotspot already found costs nothing
  bool noHintNotice = false;         // says so when there is nothing to hint at
  double fadeDown = 1000;
  double musicAfterEffect = 1;
  double duckTo = 0.05, duckTime = 200;
  std::map<int, std::string> solutions = {{3, "zoom51"}, {4, "zoom3"}};  // page of the help panel -> where it shows
  std::string closesHelp = "arrowsnd";  // the sound of the help panel's close button
  std::string tip = {};              // the big puzzle's free tip in words; none: it is drawn on page 2
  int emptyItem = 2;                 // the slot's frame that shows nothing
};

}  // namespace framework
