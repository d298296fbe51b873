// Touches whatever can be touched, like a child with a phone, and then looks whether the level can still be won.
// What it does depends on the seed alone, so whatever it finds can be seen again.
#include <iostream>
#include <random>

#include "host/way_out.h"
#include "levels/levels.h"
#include "stage/home.h"

namespace {

using host::Command;
using stage::Point;

class Child {
 public:
  Child(host::ScriptPlayer& player, std::mt19937& random) : player(player), random(random) {}

  // One thing that a player, the phone or the host may do, and some time.
  void act() {
    const int chance = below(100);
    if (chance < 2) does("leave");
    else if (chance < 3) does("pause");
    else if (chance < 9) does("answer " + oneOf<std::string>({"deductHintPuzzleCoins", "reduceHint", "deductSkipPuzzleCoins", "reduceSkip",
                                                              "deductvideoPuzzleCoins", "reduceWalk", "lifeAd", "useobject_mainfun"}) +
                              " " + oneOf<std::string>({"yes", "no", "later", "later"}));
    else if (chance < 14) touch({double(below(900) - 50), double(below(550) - 50)});
    else touch(somewhereOn(something()));
    wait(oneOf<int>({0, 0, 50, 120, 120, 300, 300, 600, 600, 1600, 3000, below(10) ? 700 : 12000, below(40) ? 400 : 65000}));
  }

 private:
  int below(int limit) { return int(random() % unsigned(limit)); }
  template <class T>
  T oneOf(const std::vector<T>& all) { return all[size_t(below(int(all.size())))]; }
  void does(const std::string& line) { player.act(Command(line)); }
  void wait(int ms) { if (ms) does("wait " + std::to_string(ms)); }
  void finger(Point p, const std::string& what) { does("at " + std::to_string(p.x) + " " + std::to_string(p.y) + " " + what); }

  void touch(Point p) {
    if (below(12) == 0) finger(p, "click");  // and once more
    finger(p, "press");
    if (below(4) == 0) wait(below(1500));
    if (below(20) == 0) return;  // the finger rests, and another one comes
    if (below(6) == 0) drag(p, somewhereOn(something()));
    else finger(p, "release");
  }

  void drag(Point from, Point to) {
    for (int i = 1; i <= 6; ++i) {
      finger({from.x + (to.x - from.x) * i / 6, from.y + (to.y - from.y) * i / 6}, "slide");
      wait(34);
    }
    finger(to, "release");
  }

  // Mostly what lies free, for a covered thing is no news.
  stage::ClipPtr something() {
    const auto all = player.answering();
    stage::ClipPtr found = oneOf(all);
    for (int i = 0; i < 20 && !isFree(*found); ++i) found = oneOf(all);
    return found;
  }
  bool isFree(const stage::Clip& clip) const { return player.stage.reaches(clip.bounds().middle(), clip); }
  Point somewhereOn(const stage::ClipPtr& clip) {
    const stage::Box a = clip->bounds();
    return {a.x + a.w * (.1 + .008 * below(100)), a.y + a.h * (.1 + .008 * below(100))};
  }

  host::ScriptPlayer& player;
  std::mt19937& random;
};

struct Wishes {
  std::vector<int> levels;
  unsigned seed = 1;
  int touches = 1000;
  bool shows = false;
};

// Plays the level again and again: a part of its way, then at random, and so on, and at last the way out: known, or shown by the hints.
bool play(int level, const Wishes& wishes) {
  stage::Speakers speakers("sounds");
  stage::Drawings drawings("art");
  stage::Catalogue catalogue("text");
  std::mt19937 random(wishes.seed * 1000 + unsigned(level));
  int plays = 0;
  for (int touches = 0; touches < wishes.touches; ++plays) {
    std::ostringstream diary;
    host::ScriptPlayer player(speakers, drawings, catalogue, level, "English");
    player.diary = wishes.shows ? &std::cout : &diary;
    host::WayOut way(player);
    Child child(player, random);
    for (unsigned part = 0, parts = 1 + random() % 3; part < parts; ++part) {
      way.goOn(random() % (way.steps() + 1));
      for (unsigned i = 0, burst = 1 + random() % 30; i < burst; ++i, ++touches) child.act();
    }
    if (const std::string stuck = plays % 2 ? way.followHints() : way.take(); !stuck.empty()) {
      std::cout << diary.str() << "# level " << level << ", seed " << wishes.seed << ", play " << plays + 1 << ": " << stuck
                << "\n# what stands above leads there again: playtest " << level << " < FILE" << std::endl;
      return false;
    }
  }
  std::cout << "level " << level << ", seed " << wishes.seed << ": " << wishes.touches << " touches in " << plays << " plays, every play could be won" << std::endl;
  return true;
}

int wrongCall(const std::string& why) {
  std::cerr << "randomplay: " << why << "; usage: randomplay [LEVEL ...] [--seed S] [--touches N] [--show]\n";
  return 2;
}

}  // namespace

int main(int count, char** words) {
  Wishes wishes;
  for (int i = 1; i < count; ++i) {
    const std::string word = words[i];
    if (word == "--show") {
      wishes.shows = true;
    } else if (word == "--seed" || word == "--touches") {
      const int number = ++i < count ? std::atoi(words[i]) : 0;
      if (number < 1) return wrongCall(word + " takes a number from 1");
      if (word == "--seed") wishes.seed = unsigned(number);
      else wishes.touches = number;
    } else if (word.starts_with("-")) {
      return wrongCall("no option `" + word + "`");
    } else if (const int level = levels::named(word)) {
      wishes.levels.push_back(level);
    } else {
      return wrongCall("no level `" + word + "`");
    }
  }
  if (wishes.levels.empty()) wishes.levels = levels::numbers();
  stage::enterTheGamesFolder();
  bool won = true;
  for (int level : wishes.levels) won &= play(level, wishes);
  return !won;
}
