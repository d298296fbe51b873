#pragma once
#include <deque>
#include <memory>

#include "host/script_player.h"

namespace host {

class Shell;

// A film's sounds are soft, and there is no music. What else sounds in the game is none of its business.
class FilmSpeakers : public stage::Speakers {
 public:
  explicit FilmSpeakers(stage::Speakers& real) : Speakers(""), real(real) {}
  bool has(const std::string& sound) override { return real.has(sound); }
  int play(const std::string& sound, bool endless, double volume) override;
  bool on = false;

 private:
  stage::Speakers& real;
};

// Shows the way through a level: a hand plays it on a small stage of its own, by the script that the tests play
// too. The player may stop it, go on, and jump to the next step.
class Walkthrough {
 public:
  explicit Walkthrough(Shell&);
  enum Part { all, puzzle };
  void show(int level, Part = all);  // all of it, or the big puzzle alone
  void close();
  bool isOpen() const { return panel != nullptr; }
  void run(bool);
  void nextStep();  // at once what the hand would touch next, and what comes of it

 private:
  using Move = ScriptPlayer::Move;
  void load();
  bool ended() const;
  void hideCoins() const;
  std::deque<Move> movesOf(const Command&) const;
  const Move* next();  // null at the script's end
  bool touchesAgain() const;
  void make();         // the next move
  void pass(double ms);
  void wait(double ms);
  stage::Clip& hand() const { return panel->piece("hand"); }

  Shell& shell;
  int level = 0;
  Part part = all;
  stage::ClipPtr panel;
  FilmSpeakers speakers;  // on while the hand plays, not while steps are left out
  std::shared_ptr<ScriptPlayer> player;
  std::string file() const;
  std::deque<std::string> script;  // what is left of it
  int lineNumber = 0;              // of the line that is played
  std::deque<Move> moves;          // of the line that is played
  double busy = 0;                 // until then the hand is on its way
  double changed = 0;              // when a touch ended, or what was waited for came: by the level's clock
  bool runs = false;
  stage::Scope running;
};

}  // namespace host
