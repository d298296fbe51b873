#pragma once
#include <string>

#include "stage/stage.h"

namespace host {

class Shell;

// What fills the stage while no level runs. A screen is made when it opens, and gone when it is left.
class Screen {
 public:
  Screen(Shell&, const std::string& drawing);
  virtual ~Screen();
  virtual void back() = 0;  // the phone's back button

 protected:
  stage::Clip& clip(const std::string& path) const { return picture->piece(path); }
  void button(const std::string& path, std::function<void()> act);
  Shell& shell;
  stage::ClipPtr picture;
  stage::Scope life;
};

// The title: the guard sleeps, and his key is within reach.
class Title : public Screen {
 public:
  explicit Title(Shell&);
  void back() override;

 private:
  const double opened;
};

// How it came to this, in six pictures. Told once, before the first level.
class Story : public Screen {
 public:
  explicit Story(Shell&);
  void back() override;

 private:
  void turnTo(const std::string& page);
  void end();
  stage::Clip& pages() const { return clip("Symbol7copy8_43"); }
};

// All doors of the house, wing by wing: which are open, which is next, and how well the others were taken.
class LevelList : public Screen {
 public:
  explicit LevelList(Shell&);
  void back() override;

 private:
  void showWing(int);
  void showDoor(stage::Clip&, int level);
  void knock(int level);
  void say(const std::string& key);
  void showNext();
  void hangBanner();
  void hangMoreGames();
  void kiroClick(int entry);
  int wing = 1;
};

// Music, effects, the language, and the copy online.
class Settings : public Screen {
 public:
  explicit Settings(Shell&);
  void back() override;

 private:
  void refresh();
};

}  // namespace host
