#pragma once
#include <optional>

#include "framework/level.h"
#include "host/plain_host.h"

namespace host {

// One line of a script: a command and its words.
struct Command {
  explicit Command(const std::string& line);
  const std::string& word(size_t) const;  // throws a Failure if there are fewer
  double number(size_t) const;            // the same for a word that is none
  std::string name;
  std::vector<std::string> words;
};

struct Failure {
  std::string reason;
};

// A level on a stage of its own, played by a finger that finds things by their names. It touches them as a player
// would: where they are free, and only while the level takes touches. Tests, tools and the walkthroughs that
// players watch speak the same words: `click zoom5`, `wait 600`.
class ScriptPlayer {
 public:
  ScriptPlayer(stage::Speakers&, stage::Drawings&, stage::Catalogue&, int level, const std::string& language,
               const nlohmann::json& record = nlohmann::json::object());
  void reload();  // the host unloads the level and hands it over again from the stored record

  // What the finger does.
  struct Move {
    enum Kind { press, slide, release, wait } kind;
    stage::Point place;
    double ms = 0;
  };
  // The moves that a command stands for; none if it stands for something else. Throws a Failure that says why it
  // can't be done now.
  // Of `until CLIP LABEL`, as long as the clip isn't there, a short wait: then ask again.
  std::optional<std::vector<Move>> moves(const Command&);
  void make(const Move&);
  // Does what the command says: the finger's moves, and `leave`, `pause`, `answer` for the host and the phone.
  // False if it stands for something else.
  bool act(const Command&);
  std::ostream* diary = nullptr;  // all that is done is written down here, as commands that do it again

  stage::Clip& named(const std::string& path);  // in the level, else anywhere
  stage::Clip& touchable(const std::string& name);
  std::vector<stage::Point> uncovered(const stage::Clip&) const;
  std::vector<stage::ClipPtr> answering() const;  // what shows and answers touches, be it covered or not

  stage::Stage stage;
  PlainHost host;
  std::unique_ptr<framework::Level> level;

 private:
  stage::Point pointOf(const std::string& name);
  std::vector<Move> drag(const Command&);
  void waitUntil(const Command&);
  std::vector<Move> touchAt(stage::Point, const std::string& what) const;
  void answer(const std::string& operation, const std::string& reply);
  void note(const std::string& command) const;
  int levelNumber;
  stage::Point finger;
};

}  // namespace host
