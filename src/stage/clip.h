#pragma once
#include <cstring>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "stage/clock.h"
#include "stage/geometry.h"

namespace stage {

struct Clip;
class Scripts;
class Stage;
using ClipPtr = std::shared_ptr<Clip>;

// A finger or a mouse button on the stage. `target` is the clip that it reached, `at` the clip whose
// listener runs (the target or one around it).
struct Touch {
  Clip* target;
  Clip* at;
  Point place;   // on the stage
  Point pulled;  // how far it has come since it pressed
};

// `pull`: the finger that has pressed it moves, wherever to; `letGo`: it lifts there, or leaves the stage and is nowhere. What
// is dragged hears that, too. `tapOrPull`: a click, or the finger that has pressed it lifts elsewhere or leaves the stage.
enum class Event { press, release, click, over, out, leave, pull, letGo, tapOrPull };

// What a listener runs. Two of the same thing on the same clip count once, so a scene may arm its
// clips as often as it likes.
class Operation {
 public:
  Operation(std::string name, std::function<void(Touch&)> run) : identity(std::move(name)), run(std::move(run)) {}
  Operation(std::string name, std::function<void()> run) : identity(std::move(name)), run([run](Touch&) { run(); }) {}
  template <class T, class Base>
  Operation(T* self, void (Base::*operation)(Touch&))
      : identity(bytesOf(self, operation)), run([self, operation](Touch& t) { (self->*operation)(t); }) {}
  template <class T, class Base>
  Operation(T* self, void (Base::*operation)()) : identity(bytesOf(self, operation)), run([self, operation](Touch&) { (self->*operation)(); }) {}

  std::string identity;
  std::function<void(Touch&)> run;

 private:
  template <class T, class Member>
  static std::string bytesOf(T* self, Member member) {
    std::string bytes(sizeof self + sizeof member, '\0');
    std::memcpy(bytes.data(), &self, sizeof self);
    std::memcpy(bytes.data() + sizeof self, &member, sizeof member);
    return bytes;
  }
};

// A run of frames, both ends included.
struct Frames {
  int first, last;
};

// How a clip stands, relative to where it was drawn, at one frame of the clip around it.
struct Pose {
  int frame;
  Place change;
};

// A piece of a drawing that never changes: a small SVG document around its clip's 0,0.
struct Picture {
  std::string svg;
  std::string file;  // where it was drawn, for messages
  uint64_t id;       // the same for the same drawing
};

struct Lettering {
  Box box = {};
  double size = 16;
  int weight = 400;
  double align = 0.5;  // 0 left, .5 centred, 1 right
  uint32_t fill = 0xffffffff, outline = 0;  // rrggbbaa
  double outlineWidth = 0;
  bool operator==(const Lettering&) const = default;
};

struct Text {
  Lettering style;
  std::string key;      // a catalogue entry, shown in the language of the clip's frame ...
  std::string written;  // ... or what the game wrote
  std::string language = {};  // of what it wrote; none: the player's
};

struct Glow {
  uint32_t colour = 0xffe07aff;
  double size = 6;
  bool operator==(const Glow&) const = default;
};

// Everything on the stage is a clip: it has a place, frames with names, other clips inside, and may
// answer touches. The game finds clips by name and moves them by frame.
struct Clip : std::enable_shared_from_this<Clip> {
  explicit Clip(std::string name = {}) : name(std::move(name)) {}
  Clip(const Clip&) = delete;
  virtual ~Clip() { clear(); }

  std::string name;
  double x = 0, y = 0, rotation = 0, scaleX = 1, scaleY = 1, alpha = 1;
  bool visible = true;
  bool deaf = false;              // lets touches through, also for all inside
  bool insideDeaf = false;        // touches inside count as touches of the clip itself
  bool hearsThroughLock = false;  // answers although a clip around it is deaf
  bool costs = false;             // an answer that takes something from the player: it waits for a calm finger
  std::optional<Box> touch;       // the area that takes touches
  std::optional<double> touchRadius;
  std::optional<Text> text;
  std::optional<Glow> glow;
  double pressed = 0, shaken = 0;  // under a finger (0 to 1), and how far to the side: only the eye sees it
  double lag = 0;                 // so many frames off, what moves with this clip's frames is still under way
  std::shared_ptr<const Stage> film;  // another stage that shows here; touches don't reach it

  // --- frames
  int frame() const { return current; }
  int frames() const { return total; }
  bool playing() const { return plays; }
  std::string label() const;  // the last one at or before the frame
  bool at(std::string_view name) const { return label() == name; }
  int frameOf(std::string_view label) const;  // 0: has no such label
  void stop() { plays = false; }
  void play() { plays = total > 1; }
  void gotoAndStop(int frame);
  void gotoAndStop(std::string_view label);
  void gotoAndPlay(int frame);
  void gotoAndPlay(std::string_view label);
  void rewindTo(int frame);  // no label answers
  // Runs whenever the clip arrives on the label. On a new clip that stands on it, it runs once.
  void onLabel(std::string_view label, std::function<void()> script);

  // --- touches
  void on(Event, Operation);
  void off(Event, const Operation&);
  void off(Event, std::string_view name);
  void off(Event event) { std::erase_if(listeners, [event](auto& l) { return l.event == event; }); }
  bool answers(Event) const;
  bool answers(Event, std::string_view name) const;
  void hear(Event, Touch&);

  // --- the clips and pictures inside, back to front
  using Part = std::variant<ClipPtr, std::shared_ptr<const Picture>>;
  std::vector<Part> parts;
  Clip* parent = nullptr;
  bool isIn(const Clip& other) const { return this == &other || (parent && parent->isIn(other)); }  // or it is that one
  Clip& add(ClipPtr, int index = -1);
  void remove(Clip&);
  void clear();
  void toFront(Clip&);
  int indexOf(const Clip&) const;
  std::vector<ClipPtr> children() const;
  // A clip inside, at any depth, nearest first; "a.b" looks for b inside a. What a nameless group holds is as near as the
  // group. Null if there is none. Of several with this name the present frame has the first say.
  Clip* find(std::string_view path) const;
  // The same for one that must be there: if the art lacks it, that is reported, and an empty clip takes its place.
  Clip& piece(std::string_view path);

  // --- as shown
  Place shownPlace() const;  // with the pose that the clip around it gives
  Matrix onStage() const;
  bool onFrame() const;      // the present frame of the clip around it shows it
  bool shown() const { return visible && onFrame(); }
  bool shownOnStage() const;
  Box bounds() const;        // on the stage, hidden or not
  Box ownBounds() const;
  std::string path() const;
  std::string words() const { return text ? text->written : std::string(); }
  void write(std::string words);
  void write(double number);
  void say(std::string key);

  // --- as drawn; the loader fills it
  struct Label {
    std::string name;
    int frame;
  };
  std::vector<Label> labels;
  std::vector<Frames> showsOn;  // frames of the parent; empty: all
  std::vector<Pose> poses;
  Ease poseEase = Ease::inOut;
  int total = 1;
  bool playsOnce = false;
  int every = 0, rested = 0;  // seconds from one play to the next, and how many have passed; 0: only when told to
  std::string answer;         // the sound with which a prop answers a touch
  bool isNew = true;  // its standing label has not been answered yet

  void known();  // no longer new, nor anything inside
  bool onTheStage() const { return scriptQueue(); }
  const Clip* timeline() const;  // the clip around this one whose frames it follows
  void step();  // one frame of a playing clip and all inside
  void wake();  // a second has passed: what moves now and then may be due
  bool anythingPlays() const;  // that shows, or whose labels answer; the rest catches up whenever the game wakes

 protected:
  virtual Scripts* scriptQueue() const { return parent ? parent->scriptQueue() : nullptr; }

 private:
  void arrive(int frame);
  struct Listener {
    Event event;
    Operation operation;
  };
  std::vector<Listener> listeners;
  std::map<int, std::function<void()>> scripts;
  int current = 1;
  bool plays = false;
};

// Label scripts run one after another. A jump made by ordinary code runs its script before it
// returns; one made inside a script lets the running one end first, then those already waiting.
class Scripts {
 public:
  void run(ClipPtr clip, std::function<void()> script);
  void whenQuiet(std::function<void()> step);  // once no script waits any more, within the same event
  void whole(const std::function<void()>& work);  // everything that `work` sets off ends before this returns

 private:
  struct Waiting {
    ClipPtr clip;
    std::function<void()> script;
  };
  void drain();
  std::vector<Waiting> queue;
  std::vector<std::function<void()>> quiet;
  bool busy = false;
};

}  // namespace stage
