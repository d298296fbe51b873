#pragma once
#include "framework/unit.h"

namespace framework {

// One button of a row of steppers: which pieces it moves, and by how many steps.
struct StepperButton {
  std::vector<int> pieces;
  int by = 1;
};

// What a level says about its steppers.
struct SteppersSheet {
  std::string clip;                         // holds the pieces `c1`, `c2` ...
  Numbered start, goal;                     // the step of each piece
  std::function<void()> solved = {};        // none: the level's big puzzle is solved
  std::string piece = "c";
  int first = 1, last = 8;                  // the steps that there are
  bool goesRound = true;                    // the first step follows the last; otherwise a piece stops there
  std::string button = "b";
  std::vector<StepperButton> buttons = {};  // `b1`, `b2` ...; none: each piece is touched itself and moves one step on
  double angle = 0;                         // a step turns the piece by this much; 0: a step is a frame
  double time = 0;                          // how long a turn takes; nothing can be touched meanwhile ...
  bool hurries = false;                     // ... unless the next touch may cut it short
  double turnsOn = 0;                       // a piece takes another step so often while a finger rests on it; 0: it doesn't
  bool stops = false;                       // ... until it is right
  std::vector<std::string> effects = {"rotation"};  // sound together with every turn
  std::string chime = {};                   // of a piece that comes right
  std::optional<stage::Glow> glow = {};     // on the piece touched last
  std::function<bool(int button)> fixed = {};  // such a button does nothing
  std::function<void()> moved = {};         // after every move, and whenever the pieces have been laid out
  std::function<bool()> right = {};         // another test than the goal, which is then only what a skip shows
};

// Things that stand at one of several steps, each to be brought to its own: dials, knobs, bars, switches.
// A touch may move several. Nothing of it is saved: every visit begins at the start.
class Steppers : public Unit {
 public:
  Steppers(Level&, SteppersSheet);
  void needs(const Proofreader&) const override;
  void layOut();                            // back to the start
  int step(int piece) const { return steps[size_t(piece)]; }
  bool right(int piece) const { return step(piece) == row.goal[size_t(piece)]; }

 private:
  Clip& part(const std::string& prefix, int k) const { return clip(row.clip + "." + prefix + std::to_string(k)); }
  Clip& piece(int k) const { return part(row.piece, k); }
  Clip& button(int b) const { return part(row.buttons.empty() ? row.piece : row.button, b); }
  int pieces() const { return int(row.start.size()); }
  StepperButton movedBy(int button) const;
  int buttons() const { return row.buttons.empty() ? pieces() : int(row.buttons.size()); }
  void turnOn(int button, double rest);     // a step now, and one after this rest if a finger is still there
  void press(int button);
  void turn(int piece, int by);
  void arrived(int button);                 // what it has turned
  int stepAfter(int piece, int by) const;
  void show(int piece);
  void dim();                               // the last touch shows no longer
  bool isSolved() const;
  void test();
  void putRight();
  const SteppersSheet row;
  Numbered steps;
  int turns = 0;                            // so far
  int nextStep = 0;                         // of a piece that is held
};

}  // namespace framework
