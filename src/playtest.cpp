// Plays one level without a window, by the same finger, art and host as the game. It takes one command a
// line and answers on standard output; `help` lists them. Tests, tools and people use the same words.
#include <fstream>
#include <functional>
#include <iostream>
#include <sstream>

#include "host/plain_host.h"
#include "levels/levels.h"
#include "stage/painter.h"

namespace {

using stage::Clip;
using stage::ClipPtr;
using json = nlohmann::json;

struct Failure {
  std::string reason;
};

const char* const help =
    "press NAME  release  click NAME  drag NAME TARGET  at X Y press|release|click\n"
    "wait MS\n"
    "label  var NAME  clip NAME [frame|frames|label|visible|x|y|w|h|text]  tree  hit X Y  touch  host  record\n"
    "set NAME VALUE  answer OPERATION yes|no|later  leave\n"
    "shot FILE.png [SCALE]  chapter NAME  expect QUERY = VALUE\n";

std::string number(double value) {
  std::ostringstream out;
  out << std::round(value * 100) / 100;
  return out.str();
}

class Play {
 public:
  Play(int level, const std::string& language, const json& record)
      : speakers("sounds"), drawings("art"), catalogue("text"), stage(speakers, drawings, catalogue), host(stage), number_(level) {
    host.Language = language;
    host.Game[level] = std::make_shared<json>(record);
    enter();
  }

  // Every command answers its lines; a reason why not is thrown.
  std::string run(const std::string& line) {
    std::istringstream in(line);
    std::string command;
    in >> command;
    std::vector<std::string> words;
    for (std::string word; in >> word;) words.push_back(word);
    auto word = [&](size_t i) {
      if (i >= words.size()) throw Failure{command + " needs more words; `help` lists the commands"};
      return words[i];
    };
    if (command.empty() || command[0] == '#' || command == "chapter") return "";
    if (command == "help") return help;
    if (command == "press") return press(pointOf(word(0))), "";
    if (command == "release") return stage.release(finger), "";
    if (command == "click") return press(pointOf(word(0))), stage.release(finger), "";
    if (command == "drag") return drag(word(0), word(1)), "";
    if (command == "at") return touchAt({std::stod(word(0)), std::stod(word(1))}, word(2)), "";
    if (command == "wait") return stage.advance(std::stod(word(0))), "";
    if (command == "label") return level->scenes.label();
    if (command == "var") return variable(word(0));
    if (command == "clip") return describe(named(word(0)), words.size() > 1 ? words[1] : "");
    if (command == "tree") return tree();
    if (command == "hit") return hit({std::stod(word(0)), std::stod(word(1))});
    if (command == "touch") return touchable();
    if (command == "host") return hostCalls();
    if (command == "record") return host.Game[number_]->dump();
    if (command == "set") return set(word(0), line), "";
    if (command == "answer") return answer(word(0), word(1)), "";
    if (command == "leave") return leave(), "";
    if (command == "shot") return shot(word(0), words.size() > 1 ? std::stod(words[1]) : 1), "";
    if (command == "expect") return expect(line.substr(line.find("expect") + 6)), "";
    throw Failure{"unknown command `" + command + "`; `help` lists them"};
  }

 private:
  void enter() {
    level = levels::load(number_, stage);
    host.load(*level, number_);
  }

  void leave() {
    host.unload();
    level.reset();
    enter();
  }

  Clip& named(const std::string& name) {
    Clip* found = level->gameMc().find(name);
    if (!found) found = stage.find(name);
    if (!found) throw Failure{"no clip `" + name + "`"};
    return *found;
  }

  // ---------------------------------------------------------------- touches

  bool belongs(const Clip* touched, const Clip& clip) const {
    for (; touched; touched = touched->parent)
      if (touched == &clip) return true;
    return false;
  }

  // The middle of the clip if it is free, else the uncovered point nearest to it.
  stage::Point pointOf(const std::string& name) {
    Clip& clip = named(name);
    if (!level->input.free() && belongs(&clip, level->gameMc()) && !clip.hearsThroughLock) throw Failure{"input is locked"};
    const auto points = uncovered(clip);
    if (points.empty()) throw Failure{"nothing of `" + name + "` can be touched"};
    const stage::Box area = clip.bounds();
    const stage::Point middle{area.x + area.w / 2, area.y + area.h / 2};
    auto distance = [&](stage::Point p) { return std::hypot(p.x - middle.x, p.y - middle.y); };
    return *std::min_element(points.begin(), points.end(), [&](auto a, auto b) { return distance(a) < distance(b); });
  }

  std::vector<stage::Point> uncovered(const Clip& clip) const {
    const stage::Box area = clip.bounds();
    std::vector<stage::Point> free;
    const double step = std::max(1.0, std::min(area.w, area.h) / 24);
    for (double y = std::max(0.0, area.y) + step / 2; y < std::min(area.y + area.h, stage::Stage::height); y += step)
      for (double x = std::max(0.0, area.x) + step / 2; x < std::min(area.x + area.w, stage::Stage::width); x += step)
        if (belongs(stage.reached({x, y}), clip)) free.push_back({x, y});
    return free;
  }

  void press(stage::Point p) {
    finger = p;
    stage.press(p);
  }

  void drag(const std::string& name, const std::string& target) {
    press(pointOf(name));
    const stage::Point from = finger;
    const stage::Box to = named(target).bounds();
    constexpr int steps = 12;
    for (int i = 1; i <= steps; ++i) {
      finger = {from.x + (to.x + to.w / 2 - from.x) * i / steps, from.y + (to.y + to.h / 2 - from.y) * i / steps};
      stage.move(finger);
      stage.advance(stage::Clock::tick);
    }
    stage.release(finger);
  }

  void touchAt(stage::Point p, const std::string& what) {
    if (what == "press" || what == "click") press(p);
    else if (what != "release") throw Failure{"at X Y takes press, release or click"};
    finger = p;
    if (what != "press") stage.release(p);
  }

  // ---------------------------------------------------------------- questions

  std::string variable(const std::string& name) {
    auto* value = level->values.find(name);
    if (!value) throw Failure{"no variable `" + name + "`"};
    const json now = value->read();
    return now.is_string() ? now.get<std::string>() : now.dump();
  }

  std::string wordsOf(const Clip& clip) {
    if (!clip.text) return "";
    return clip.text->key.empty() ? clip.text->written : catalogue.text(clip.label(), clip.text->key);
  }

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
    if (!field.empty()) throw Failure{"a clip has no field `" + field + "`"};
    return all;
  }

  std::string tree() {
    std::string lines;
    std::function<void(const Clip&, int)> add = [&](const Clip& clip, int depth) {
      if (!clip.shown()) return;
      if (!clip.name.empty()) {
        const stage::Box a = clip.bounds();
        lines += std::string(size_t(depth) * 2, ' ') + clip.name + " " + number(a.x) + " " + number(a.y) + " " + number(a.w) + " " + number(a.h) + "\n";
      }
      for (const ClipPtr& child : clip.children()) add(*child, depth + !clip.name.empty());
    };
    for (const ClipPtr& child : stage.children()) add(*child, 0);
    return lines;
  }

  std::string pathOf(const Clip& clip) const {
    const std::string path = clip.path(), above = level->gameMc().path() + ".";
    return path.starts_with(above) ? path.substr(above.size()) : path;
  }

  std::string hit(stage::Point p) {
    Clip* reached = stage.reached(p);
    return reached ? pathOf(*reached) : "nothing";
  }

  static bool listens(const Clip& clip) {
    return clip.answers(stage::Event::press) || clip.answers(stage::Event::click) || clip.answers(stage::Event::release);
  }

  // What answers a touch by itself, and what the router takes by its name.
  std::string touchable() {
    std::string lines;
    std::function<void(const Clip&)> add = [&](const Clip& clip) {
      if (!clip.shown()) return;
      const bool routed = clip.parent == &level->gameMc() && (clip.name == "downbt" || level->scenes.isMain(clip.name) || level->scenes.view(clip.name));
      if (&clip != &level->gameMc() && (listens(clip) || routed))
        if (const auto free = uncovered(clip); !free.empty()) {
          double left = 1e9, right = -1e9, top = 1e9, bottom = -1e9;
          for (auto p : free) left = std::min(left, p.x), right = std::max(right, p.x), top = std::min(top, p.y), bottom = std::max(bottom, p.y);
          const stage::Box a = clip.bounds();
          const double step = std::max(1.0, std::min(a.w, a.h) / 24);
          lines += pathOf(clip) + " " + number(std::min(a.w, right - left + step)) + " " + number(std::min(a.h, bottom - top + step)) + "\n";
        }
      for (const ClipPtr& child : clip.children()) add(*child);
    };
    for (const ClipPtr& child : stage.children()) add(*child);
    return lines;
  }

  std::string hostCalls() {
    std::string lines;
    for (const std::string& call : host.calls) lines += call + "\n";
    host.calls.clear();
    return lines;
  }

  // ---------------------------------------------------------------- the host

  void set(const std::string& name, const std::string& line) {
    const auto at = line.find(name, line.find("set") + 3) + name.size();
    const auto start = line.find_first_not_of(" \t", at);
    const std::string text = start == line.npos ? "" : line.substr(start);
    json value = json::parse(text, nullptr, false);
    if (value.is_discarded()) value = text;
    if (!host.set(name, value)) throw Failure{"the host has no `" + name + "` that takes `" + text + "`"};
  }

  void answer(const std::string& operation, const std::string& reply) {
    if (reply != "yes" && reply != "no" && reply != "later") throw Failure{"answer takes yes, no or later"};
    host.answer(operation, reply == "yes" ? host::PlainHost::yes : reply == "no" ? host::PlainHost::no : host::PlainHost::later);
  }

  void shot(const std::string& file, double scale) {
    if (!stage::shot(stage, file, scale)) throw Failure{"can't write " + file};
  }

  void expect(const std::string& claim) {
    const auto equals = claim.find(" = ");
    if (equals == claim.npos) throw Failure{"expect takes QUERY = VALUE"};
    auto trimmed = [](std::string s) {
      while (!s.empty() && std::isspace(s.back())) s.pop_back();
      return s.substr(std::min(s.size(), s.find_first_not_of(" \t")));
    };
    const std::string wanted = trimmed(claim.substr(equals + 3)), found = trimmed(run(trimmed(claim.substr(0, equals))));
    if (found != wanted) throw Failure{"expected " + trimmed(claim.substr(0, equals)) + " = " + wanted + ", found " + found};
  }

  stage::Speakers speakers;
  stage::Drawings drawings;
  stage::Catalogue catalogue;
  stage::Stage stage;
  host::PlainHost host;
  std::unique_ptr<framework::Level> level;
  int number_;
  stage::Point finger;
};

int wrongCall(const std::string& why) {
  std::cerr << "playtest: " << why << "\nusage: playtest LEVEL [--language Arabic] [--record FILE]\n";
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
      if (!record.is_object()) return wrongCall("`" + next + "` holds no saved game");
      ++i;
    } else {
      number = std::atoi(word.c_str());
      const auto all = levels::numbers();
      if (std::find(all.begin(), all.end(), number) == all.end()) return wrongCall("no level `" + word + "`");
    }
  }
  if (!number) return wrongCall("which level?");

  Play play(number, language, record);
  bool failed = false;
  int lineNumber = 0;
  for (std::string line; std::getline(std::cin, line);) {
    ++lineNumber;
    if (line.find_first_not_of(" \t\r") == line.npos) continue;
    try {
      std::string answer = play.run(line);
      if (!answer.empty() && answer.back() != '\n') answer += '\n';
      std::cout << answer << "ok" << std::endl;
    } catch (const Failure& failure) {
      failed = true;
      std::cout << "error: line " << lineNumber << ": " << failure.reason << std::endl;
    } catch (const std::exception&) {
      failed = true;
      std::cout << "error: line " << lineNumber << ": a number was expected" << std::endl;
    }
  }
  return failed;
}
