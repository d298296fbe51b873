// Plays one level without a window, by the same finger, art and host as the game. It takes one command a
// line and answers on standard output; `help` lists them. Tests, tools and people use the same words.
#include <filesystem>
#include <fstream>
#include <functional>
#include <iostream>
#include <sstream>

#include "framework/proofread.h"
#include "host/script_player.h"
#include "levels/levels.h"
#include "stage/home.h"
#include "stage/window.h"

namespace {

using stage::Clip;
using stage::ClipPtr;
using host::Command;
using host::Failure;
using json = nlohmann::json;

const char* const help =
    "press NAME  release  click NAME  drag NAME TARGET...  at X Y press|slide|release|click\n"
    "wait MS  until CLIP LABEL\n"
    "label  var NAME  clip NAME [frame|frames|label|visible|x|y|w|h|text]  tree  hit X Y  touch  host  record\n"
    "set NAME VALUE  answer OPERATION yes|no|later  leave  pause\n"
    "shot FILE.png [1170x540]  chapter NAME  expect QUERY = VALUE\n";

// Two decimals at most: 12.3456 becomes 1235 / 100 = 12.35. The stream prints six significant
// digits, so 12345.67 comes out as 12345.7.
std::string number(double value) {
  std::ostringstream out;
  out << std::round(value * 100) / 100;
  return out.str();
}

// Adds the questions and settings to what a script can touch.
class Play : public host::ScriptPlayer {
 public:
  using ScriptPlayer::ScriptPlayer;
  std::filesystem::path pictures;  // the folder for those without one of their own

  // Every command answers its lines; a reason why not is thrown.
  std::string run(const std::string& line) {
    const Command given(line);
    const std::string& command = given.name;
    auto word = [&](size_t i) { return given.word(i); };
    const auto& words = given.words;
    // Comments and chapters do nothing here, yet main() still answers them with "ok".
    if (command.empty() || command[0] == '#' || command == "chapter") return "";
    if (command == "help") return help;
    // The script player's own commands come first; the questions below see only what it has not
    // taken.
    if (act(given)) return "";
    if (command == "label") return level->scenes.label();
    if (command == "var") return variable(word(0));
    if (command == "clip") return describe(named(word(0)), words.size() > 1 ? words[1] : "");
    if (command == "tree") return tree();
    if (command == "hit") return hit({given.number(0), given.number(1)});
    if (command == "touch") return touchable();
    if (command == "host") return hostCalls();
    if (command == "record") return host.Game[host.WalkThrough_url_no]->dump();
    if (command == "set") return set(word(0), line), "";
    if (command == "shot") return shot(word(0), words.size() > 1 ? words[1] : "800x450"), "";
    // Hands over the rest of the line uncut, as the claim has a query of its own that comes back
    // through run().
    if (command == "expect") return expect(line.substr(line.find("expect") + 6)), "";
    throw Failure{"unknown command `" + command + "`; `help` lists them"};
  }

 private:
  // ---------------------------------------------------------------- questions

  std::string variable(const std::string& name) {
    auto* value = level->values.find(name);
    if (!value) throw Failure{"no variable `" + name + "`"};
    // Floats are rounded and strings lose their quotes. Anything else is compact JSON, so a list
    // reads [4,3,2,1,5], without blanks, and `expect` must spell it that way.
    const json now = value->read();
    if (now.is_number_float()) return number(now);
    return now.is_string() ? now.get<std::string>() : now.dump();
  }

  // A text without a key shows what was written into it; one with a key is looked up in the
  // catalogue under the clip's label.
  std::string wordsOf(const Clip& clip) {
    if (!clip.text) return "";
    return clip.text->key.empty() ? clip.text->written : stage.catalogue.text(clip.label(), clip.text->key);
  }

  // A named field answers its bare value, ready for `expect`; without a name, all of them come in
  // one line as name=value.
  std::string describe(const Clip& clip, const std::string& field) {
    const stage::Place place = clip.shownPlace();
    const stage::Box area = clip.bounds();
    const std::vector<std::pair<std::string, std::string>> fields = {
        {"frame", std::to_string(clip.frame())}, {"frames", std::to_string(clip.frames())}, {"label", clip.label()},
        {"visible", clip.shown() ? "true" : "false"}, {"x", number(place.x)}, {"y", number(place.y)},
        {"w", number(area.w)}, {"h", number(area.h)}, {"text", wordsOf(clip)}};
    std::string all;
    for (auto& [name, value] : fields) {
      if (name == field) return value;
      all += (all.empty() ? "" : " ") + name + "=" + value;
    }
    // Reached with a name only if no field matched, since a match has returned from the loop.
    if (!field.empty()) throw Failure{"a clip has no field `" + field + "`"};
    return all;
  }

  std::string tree() {
    std::string lines;
    // A std::function, because the lambda calls itself.
    std::function<void(const Clip&, int)> add = [&](const Clip& clip, int depth) {
      // A hidden clip takes everything inside it out of the tree.
      if (!clip.shown()) return;
      if (!clip.name.empty()) {
        const stage::Box a = clip.bounds();
        lines += std::string(size_t(depth) * 2, ' ') + clip.name + " " + number(a.x) + " " + number(a.y) + " " + number(a.w) + " " + number(a.h) + "\n";
      }
      // A nameless clip has no line and adds no depth, so its children are indented as if they
      // hung from its parent.
      for (const ClipPtr& child : clip.children()) add(*child, depth + !clip.name.empty());
    };
    for (const ClipPtr& child : stage.children()) add(*child, 0);
    return lines;
  }

  // Shortens paths inside the level to what follows its root. The dot belongs to the prefix, or a
  // neighbour whose name merely begins alike would be cut too.
  std::string pathOf(const Clip& clip) const {
    const std::string path = clip.path(), above = level->gameMc().path() + ".";
    return path.starts_with(above) ? path.substr(above.size()) : path;
  }

  std::string hit(stage::Point p) {
    Clip* reached = stage.reached(p);
    return reached ? pathOf(*reached) : "nothing";
  }

  // Lists the clips that answer a touch and have at least one uncovered point, each with the width
  // and height over which those points spread.
  std::string touchable() {
    std::string lines;
    for (const ClipPtr& clip : answering())
      if (const auto free = uncovered(*clip); !free.empty()) {
        double left = 1e9, right = -1e9, top = 1e9, bottom = -1e9;
        for (auto p : free) left = std::min(left, p.x), right = std::max(right, p.x), top = std::min(top, p.y), bottom = std::max(bottom, p.y);
        const stage::Box a = clip->bounds();
        // The distance between the outermost points is widened by one step, a 24th of the shorter
        // side but at least 1, and never exceeds the clip. At 48 by 96 the step is 2, so points
        // from x 10 to 30 give a width of 22.
        const double step = std::max(1.0, std::min(a.w, a.h) / 24);
        lines += pathOf(*clip) + " " + number(std::min(a.w, right - left + step)) + " " + number(std::min(a.h, bottom - top + step)) + "\n";
      }
    return lines;
  }

  std::string hostCalls() {
    std::string lines;
    for (const std::string& call : host.calls) lines += call + "\n";
    // Each `host` tells only the calls since the last one; asking through `expect` uses them up as
    // well.
    host.calls.clear();
    return lines;
  }

  // ---------------------------------------------------------------- the host

  void set(const std::string& name, const std::string& line) {
    // Looks for the name behind the word `set`, so that a short name isn't found inside the
    // command. All that follows is the value, blanks included.
    const auto at = line.find(name, line.find("set") + 3) + name.size();
    const auto start = line.find_first_not_of(" \t", at);
    const std::string text = start == line.npos ? "" : line.substr(start);
    // Parses without throwing: 12 becomes a number and true a boolean, while a bare word such as
    // Arabic is no JSON and is taken as a string.
    json value = json::parse(text, nullptr, false);
    if (value.is_discarded()) value = text;
    if (!host.set(name, value)) throw Failure{"the host has no `" + name + "` that takes `" + text + "`"};
  }

  void shot(const std::string& file, const std::string& size) {
    stage::Window::Options window;
    if (!window.setSize(size)) throw Failure{"a window has a size like 1170x540, not `" + size + "`"};
    // An absolute file name replaces the folder; a relative one is put beneath it.
    if (!stage::shot(stage, pictures / file, window.width, window.height)) throw Failure{"can't write " + file};
  }

  // Runs the query and compares its answer as text. `var puzzle4 = 2` asks `var puzzle4` and wants
  // "2"; the first " = " divides the two, so the value may hold another.
  void expect(std::string claim) {
    claim += ' ';  // after its `=` there may be nothing
    const auto equals = claim.find(" = ");
    if (equals == claim.npos) throw Failure{"expect takes QUERY = VALUE"};
    auto trimmed = [](std::string s) {
      while (!s.empty() && std::isspace(s.back())) s.pop_back();
      // For a blank string the position found is npos, which substr() would reject; the size takes
      // its place.
      return s.substr(std::min(s.size(), s.find_first_not_of(" \t")));
    };
    // Both sides are trimmed, so the line break at the end of a listing doesn't count.
    const std::string wanted = trimmed(claim.substr(equals + 3)), found = trimmed(run(trimmed(claim.substr(0, equals))));
    if (found != wanted) throw Failure{"expected " + trimmed(claim.substr(0, equals)) + " = " + wanted + ", found " + found};
  }
};

// Gives back the exit code 2, so that main() can return the call itself.
int wrongCall(const std::string& why) {
  std::cerr << "playtest: " << why << "; usage: playtest LEVEL [--language Arabic] [--record FILE]\n";
  return 2;
}

}  // namespace

int main(int count, char** words) {
  int number = 0;
  std::string language = "English";
  json record = json::object();
  for (int i = 1; i < count; ++i) {
    const std::string word = words[i];
    const std::string next = i + 1 < count ? words[i + 1] : "";
    if (word == "--language") {
      if (!stage::languageNumber(next)) return wrongCall("no language `" + next + "`");
      language = next, ++i;
    } else if (word == "--record") {
      std::ifstream in(next);
      record = json::parse(in, nullptr, false);
      // A file that is missing or no JSON gives a discarded value, which is no object either, so
      // both end here.
      if (!record.is_object()) return std::cerr << "playtest: `" << next << "` holds no saved game\n", 1;
      ++i;
    } else if (word.starts_with("-")) {
      // A level is never 0, so a number already set means that this word would be the second.
      return wrongCall("no option `" + word + "`");
    } else if (number) {
      return wrongCall("one level at a time");
    } else if (number = levels::named(word); !number) {
      return wrongCall("no level `" + word + "`");
    }
  }
  if (!number) return wrongCall("expected a level");

  // Comes after the record has been read, whose path is meant from where the program was called.
  // The folder returned here serves the pictures in the same way.
  const auto started = stage::enterTheGamesFolder();
  stage::Speakers speakers("sounds");
  stage::Drawings drawings("art");
  stage::Catalogue catalogue("text");
  Play play(speakers, drawings, catalogue, number, language, record);
  play.pictures = started;
  framework::proofread(*play.level);
  bool failed = false;
  int lineNumber = 0;
  for (std::string line; std::getline(std::cin, line);) {
    // Blank lines get no answer but are counted, so that errors name the line as it stands in the
    // script.
    ++lineNumber;
    if (line.find_first_not_of(" \t\r") == line.npos) continue;
    try {
      std::string answer = play.run(line);
      // Puts the closing "ok" on a line of its own. A reader can take lines until "ok" or
      // "error:", and std::endl sends them off at once.
      if (!answer.empty() && answer.back() != '\n') answer += '\n';
      std::cout << answer << "ok" << std::endl;
    } catch (const Failure& failure) {
      // A failed command doesn't end the run: the following lines are still played, and the exit
      // code becomes 1.
      failed = true;
      std::cout << "error: line " << lineNumber << ": " << failure.reason << std::endl;
    }
  }
  return failed;
}
