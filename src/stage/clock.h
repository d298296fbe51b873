#pragma once
#include <functional>
#include <map>
#include <memory>
#include <vector>

namespace stage {

struct Clip;

// Something that late steps belong to: a level, or one visit to a scene. When it ends, whatever it
// had planned for later is forgotten.
class Scope {
 public:
  Scope() : life(std::make_shared<char>()) {}
  void end() { life = std::make_shared<char>(); }
  std::weak_ptr<void> alive() const { return life; }

 private:
  std::shared_ptr<void> life;
};

enum class Ease { out, linear, inOut, backIn, backOut };
double eased(Ease, double part);

// The only time there is. The game's loop moves it on, tests move it as fast as they like.
class Clock {
 public:
  static constexpr double tick = 1000.0 / 30;  // one frame of a playing clip

  double now() const { return time; }
  void hold(bool on) { held = on; }  // nothing that is planned happens, and nothing plays
  bool isHeld() const { return held; }
  double sinceStart() const { return time + lost; }  // goes on also while the clock is held
  void advance(double ms);
  double untilNextEvent() const;

  // Answers an id that `cancel` takes; ids are never used twice.
  int after(double ms, const Scope&, std::function<void()>);
  int every(double ms, const Scope&, std::function<void()>);
  void cancel(int id);
  // Does now what this scope has planned next, if it is due so soon. Answers whether there was anything.
  bool hurry(const Scope&, double ms);

  // Moves a value; a newer movement of the same value of the same thing replaces an older one,
  // with what was to happen at its end. `part` tells values of one thing apart.
  struct Motion {
    const void* thing;
    int part;
    double from, to;
    std::function<void(double)> set;
  };
  void tween(std::vector<Motion>, double ms, Ease, const Scope&, std::function<void()> done = {});
  void stopTweens(const void* thing);
  void arrive(const void* thing);     // its movements end now, with what was to happen there: the next touch needn't wait

  std::function<void()> onTick;       // playing clips step on
  std::function<bool()> needsTicks;   // nothing plays: the loop may sleep

 private:
  struct Timer {
    int id;
    double every;  // 0: once
    std::weak_ptr<void> scope;
    std::function<void()> run;
  };
  struct Tween {
    int id;
    double start, length;
    Ease ease;
    std::vector<Motion> motions;
    std::weak_ptr<void> scope;
    std::function<void()> done;
  };
  void moveTweens();
  void finish(int tween);
  void runTimer();

  double time = 0, nextTick = tick, lost = 0;
  bool held = false;
  int lastId = 0;
  std::multimap<double, Timer> timers;
  std::vector<Tween> tweens;
};

}  // namespace stage
