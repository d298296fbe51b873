#pragma once
#include "framework/guards/countdown.h"

namespace framework {

// By what the kinds of guards differ.
struct GuardKind {
  const char* name;                        // in the sheet
  const char *room, *safe;
  const char *armed, *atRest, *restRun;    // the values that are saved
  const char *notice, *seconds, *offer;    // the notice of the first visit, and the dials
  int picture;                             // he, on the map and on his notice
  int gadget, hint, way;
  enum { fromAnotherRoom, atEveryArrival, afterAnOffer } secondsBeginAgain;
  const char *warning, *sign;              // a loop; what a touch explains it with
  struct Saying { int number; const char* key; };
  std::vector<Saying> says;                // the first belongs to the sign
  const char* rest = nullptr;              // the dial of a rest that ends, its drawing, and how long it takes
  const char* restDial = nullptr;
  int restSeconds = 0, framesASecond = 0;
  std::vector<const char*> sensors = {};   // the clips that rest then, and that its room needs
};

// What has to be dealt with first: the scene hint at it, and the key under which older saved games know the way there.
struct Obstacle {
  int hint = 0, way = 0;
  bool gadget = false;  // its notice has named it already: pointing at it costs nothing
  explicit operator bool() const { return hint > 0; }
};

// One watched room. Its first visit brings a notice; then there are ten seconds in the room itself, until the right
// gadget puts the guard to rest.
class Guard : public Unit {
 public:
  Guard(Level&, const GuardKind&, const GuardSheet&);
  void needs(const Proofreader&) const override;
  const std::string room, safe;
  const int gadget, picture;

  bool here() const { return at(room); }   // the player stands in the room itself, not in one of its close-ups
  virtual bool onDuty() const { return true; }
  bool awake() const { return onDuty() && !resting; }
  bool watching() const { return awake() && armed >= 1; }
  bool noticed() const { return onDuty() && armed >= 1; }  // the player knows him
  const char* warning() const { return watching() ? kind.warning : nullptr; }

  virtual void build();
  virtual void hide(const std::string& scene);  // whatever is his, on every arrival
  virtual void show();                          // himself, in his room and its close-ups
  virtual void second();
  virtual void granted();                       // his gadget
  virtual void caught();
  virtual Obstacle before() const;              // what keeps the player from the things in his room
  virtual Obstacle leaving() const { return {}; }  // ... and what keeps him there
  virtual std::string target(int hint) const;   // what this scene hint lights up; none: empty
  virtual bool closes(const ViewSheet&) const;  // its close-up, as long as he is as he is
  virtual void explain() const;                 // why it doesn't open
  void startAgain() const { seconds.full(); }
  void hideSeconds() const { seconds.show(false); }
  const char* offerDial() const { return kind.offer; }

 protected:
  void say(size_t saying) const;
  Clip* drawn(const char* name) const;          // a clip that only some rooms have
  void closeNotice();
  bool listed(int view) const;
  virtual bool spent() const { return false; }
  const GuardKind& kind;
  const GuardSheet& own;
  Value<int> armed;                             // 1: the notice has been closed
  Value<bool> resting;
  const Countdown seconds;
};

}  // namespace framework
