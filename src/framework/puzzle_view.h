#pragma once
#include "framework/unit.h"

namespace framework {

// The level's big puzzle, with a panel that offers help: skip it, open its walkthrough, a free tip,
// the solution, a new start.
class PuzzleView : public Unit {
 public:
  explicit PuzzleView(Level&);
  void needs(const Proofreader&) const override;
  Value<int> videoID1;            // every level has one puzzle

  void arrive();
  void entrance(Clip&);           // a press on this clip of the scene leads in
  bool isOpen() const;
  bool solved() const;            // or skipped
  void restfun1();                // its pieces at their start, unless it is solved
  int part = 1;                   // of a puzzle in several: its help speaks of the one that shows
  bool solvedOnArrival();         // what is under way arrives at once, and may be what solves it
  Clip& puzzle() const { return clip(sheet().puzzle.clip); }
  // The puzzle is right: from now on nothing can be touched until the way back.
  void solve();
  // What the puzzle itself does: it lays its pieces out, at its start and at each reset, and brings them to their places
  // when nobody has solved it by hand.
  std::function<void()> layOut = [] {}, putRight = [] {};
  std::function<void()> ended = [] {};  // solved or skipped: what still lies over the picture goes
  void close();                   // puts the usual display back
  void hintBought();
  void invite(bool begins) const;  // its clip `glimmer` runs where a finger may run, too
  void hum(const std::string& sound);  // a loop that belongs to this moment; none: silence
  void keepHumming();             // the machine is silent under panels and in a pause

 private:
  void lock();
  void unlock();
  void start();                   // lays the puzzle out, or ends one that was solved before
  void showSolved();              // skipped, or solved before
  void skipCount1();
  void skipcountfalse();
  void paidHint();
  void add_skip1fun();
  void funskip1Puzzle_1(bool granted);
  void add_video1fun();
  void funvideo1Puzzle_2(bool granted);
  void UR_Link1();
  void finish();                  // at the solved label
  void celebrate();
  void runMachine();
  void machineWaits();
  void puzzlebtnfun();            // its button
  Clip& machine() const { return clip(sheet().puzzle.clip + "." + sheet().puzzle.machine->clip); }
  void hk123();                   // back to the scene
  Clip& panel(std::string_view name) const;
  bool bought(const std::vector<std::string>& keys, bool all) const;
  std::string humming;            // heard or not
  int loop = 0, held = 0;
};

}  // namespace framework
