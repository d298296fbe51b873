#pragma once
#include "stage/clock.h"

namespace host {

// Something good for a moment of the player's time. Whoever publishes the game can put a provider of their own
// in the place of the built-in one.
class Offers {
 public:
  enum Kind {
    goOn,    // caught, but the level continues
    reward,  // coins at a level's exit
    coins,   // whenever the player wants some
    gadget,
  };
  using Done = std::function<void(bool earned)>;

  virtual ~Offers() = default;
  virtual void start(Kind, Done) = 0;   // one at a time; answers once
  virtual void cancel() = 0;            // the player would rather not: nothing earned
  virtual double progress() const = 0;  // 0 to 1
};

// The built-in provider: a short pause, without any network.
class Pauses : public Offers {
 public:
  explicit Pauses(stage::Clock& clock) : clock(clock) {}
  void start(Kind, Done) override;
  void cancel() override { end(false); }
  double progress() const override;

 private:
  void end(bool earned);
  stage::Clock& clock;
  stage::Scope pause;
  Done done;
  double from = 0, length = 0;
};

}  // namespace host
