#pragma once
#include "framework/guards/guard.h"

namespace framework {

// The dog sits up, barks, and after ten seconds comes running and licks the player from top to toe. A bone makes him a
// friend for good.
//
// `dog12` stands on "a1" (asleep, or with his bone), "a2" (on duty), "a3" (coming), each with an animation `d1` of its own.
// `arrow_not` is his board.
class Dog : public Guard {
 public:
  using Guard::Guard;
  void needs(const Proofreader&) const override;
  void show() override;
  void granted() override;
  void caught() override;

 private:
  enum Saying { sign, duty, board, friends };
  Clip& sends(const char* label) const;  // the dog there, and starts how he is drawn
};

}  // namespace framework
