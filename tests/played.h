/*
 * Loads one level on a stage of its own and lets a test play it by the names of its clips.
 * Construction puts the record into the host's game and then enters, which builds the level and
 * hands it to the host. Touches go to the middle of the named clip, and time passes only when a
 * test waits. Leaving unloads the host before the level is destroyed, and entering again builds a
 * new level on the same stage and record.
 */
#pragma once
#include "host/plain_host.h"
#include "levels/levels.h"

// A level on a stage of its own, and the words of a player.
template <class L = framework::Level>
struct Played {
  using Make = std::function<std::unique_ptr<L>(stage::Stage&)>;

  // The order of these members counts: the stage is built from the three before it, and the level,
  // declared last, is destroyed before all it refers to.
  stage::Speakers speakers{"sounds"};
  stage::Drawings drawings{"art", "tests/art"};
  stage::Catalogue catalogue{"text"};
  stage::Stage stage{speakers, drawings, catalogue};
  host::PlainHost host{stage};
  const int number;
  const Make make;  // holds what the level refers to
  std::unique_ptr<L> level;

  Played(int number, const nlohmann::json& record, Make make) : number(number), make(std::move(make)) {
    host.Game[number] = std::make_shared<nlohmann::json>(record);
    enter();
  }
  explicit Played(int number, const nlohmann::json& record = nlohmann::json::object())
      : Played(number, record, [number](stage::Stage& stage) { return levels::load(number, stage); }) {}

  void enter() {
    level = make(stage);
    host.load(*level, number);
  }
  void leave() {
    host.unload();
    level.reset();
  }
  nlohmann::json& record() { return *host.Game[number]; }
  // Looks in the level first, then on the whole stage. An unknown name gives the point 0, 0, so a
  // press on it lands there.
  stage::Point middle(const std::string& name) {
    stage::Clip* clip = level->gameMc().find(name);
    if (!clip) clip = stage.find(name);
    return clip ? clip->bounds().middle() : stage::Point{};
  }
  void press(const std::string& name) { stage.press(middle(name)); }  // at once, whether or not it counts
  // The middle is looked up again for the release, so it follows a clip that the press has moved.
  void click(const std::string& name) { press(name), stage.release(middle(name)); }
  void wait(double ms) { stage.advance(ms); }
  void walk(const std::string& scene) { click(scene), wait(1600); }
  void open(const std::string& hotspot) { click(hotspot), wait(600); }
};
