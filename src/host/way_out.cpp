/*
 * Gets a level to its exit by sending commands to a ScriptPlayer, either from the level's
 * walkthrough scripts or from the hints. Both routes rely on clear() to free the input and on
 * walkTo() to change rooms. Script lines pass through step(), which skips what can't be touched
 * and swallows a Failure, so a script can be replayed over a half-finished level. Success is
 * judged by reaching "cong", not by the lines having worked.
 */
#include "host/way_out.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>

namespace host {

using stage::Clip;
using stage::Point;

static constexpr int tries = 3;
static const std::string locked = "input stays locked in ";
static constexpr double patience = 30000;  // game time after which a lock of the input counts as endless

// Level 1 has two: with its guide and without.
WayOut::WayOut(ScriptPlayer& player) : player(player) {
  const std::string number = std::to_string(player.level->sheet.number);
  std::vector<std::filesystem::path> files;
  // For level 1 the stems "1" and "1-" plus anything match, while "12" does not.
  for (const auto& file : std::filesystem::directory_iterator("walkthroughs"))
    if (const std::string name = file.path().stem(); name == number || name.starts_with(number + "-"))
      files.push_back(file.path());
  // Directory order is unspecified. The shortest path goes first because goOn(), steps() and
  // finishView() use the first script alone.
  std::sort(files.begin(), files.end(), [](auto& a, auto& b) { return a.string().size() < b.string().size(); });
  for (const auto& file : files) {
    std::ifstream in(file);
    Script& way = ways.emplace_back();
    for (std::string line; std::getline(in, line);) {
      const std::string command = Command(line).name;
      const bool plays = !command.empty() && command[0] != '#' && command != "expect" && command != "chapter";
      if (plays) way.push_back(line);
    }
  }
  // ways.front() needs an element even where no script was found.
  if (ways.empty()) ways.emplace_back();
}

void WayOut::agree() {
  for (const auto& [operation, asked] : player.host.asked) player.act(Command("answer " + operation + " yes"));
}

std::string WayOut::take() {
  agree();
  // Progress stays between runs, so a line that came too early in one may work in the next. Two
  // scripts give up to six runs.
  for (int i = 0; i < tries; ++i)
    for (const Script& way : ways) {
      if (!clear()) return locked + player.level->scenes.label();
      if (at("cong")) return {};
      walkTo(player.level->sheet.start);
      for (auto line = way.begin(); line != way.end() && !at("cong"); ++line) step(*line);
      if (clear() && at("cong")) return {};
    }
  return "the walkthrough no longer leads out; it ends in " + player.level->scenes.label();
}

bool WayOut::goOn(size_t steps) {
  const Script& way = ways.front();
  for (; steps > 0 && next < way.size() && !at("cong"); --steps) step(way[next++]);
  return next < way.size() && !at("cong");
}

void WayOut::finishView() {
  const std::string view = player.level->scenes.label();
  bool inside = false;
  for (const std::string& line : ways.front()) {
    // The last word is the target. Without a space, npos + 1 wraps to 0 and the whole line is
    // taken.
    const std::string target = line.substr(line.rfind(' ') + 1);
    if (target == view) inside = true;
    else if (target == "downbt" || player.level->scenes.isMain(target) || player.level->scenes.view(target)) inside = false;
    // The line that enters the view is played too; those after it follow until one names another
    // place.
    if (inside) step(line);
  }
}

void WayOut::step(const std::string& line) {
  const Command command(line);
  // A release must follow its press, with no tap on a panel in between.
  if (command.name != "wait" && command.name != "release") clear();
  if (command.name == "click" && !leadsTo(command.word(0))) return;
  if (command.name == "drag" && !answers(command.word(0)) && tap("invbtn")) player.act(Command("wait 900"));
  try {
    player.act(command);
  } catch (const Failure&) {  // done already
  }
}

bool WayOut::leadsTo(const std::string& target) {
  const framework::Guards& guards = player.level->guards;
  // The walk does the line's work, so false keeps step() from clicking as well.
  if (player.level->scenes.isMain(target)) return walkTo(target), false;
  if (target == "escape_dr") return runThrough(), false;
  // "use7" looks up guard 7; once he is no longer awake, the line is passed over.
  if (const framework::Guard* guard = target.starts_with("use") ? guards.with(std::atoi(target.c_str() + 3)) : nullptr) {
    if (!guard->awake()) return false;
    walkTo(guard->room);
  }
  if (const auto* view = player.level->scenes.view(target)) {
    walkTo(view->scene);
    // An awake guard who shuts this view has to be dealt with first, by his gadget.
    if (guards.shut(*view) && guards.awake(view->scene)) tap("gadgets.use" + std::to_string(guards.in(view->scene)->gadget));
    return true;
  }
  return target == "downbt" || answers(target);  // a lid may be off already: the touch would turn a wheel
}

// Up to 60 rounds of 500 ms. A round that closed something is followed by another look, since a
// further panel may have come up.
bool WayOut::clear() {
  for (double waited = 0; waited < patience; waited += 500) {
    if (at("cong")) return true;
    bool closed = false;
    for (const stage::ClipPtr& clip : player.answering())
      for (auto button : {"pauseMc.MC", "life_game1.yes_btn1", "menuPanel.cbtn", "mcHintContainer.but",
                          "mcGameFail.mc.playagnbtn1", "close_btn", "no_btn", "doora1.onward"})
        if (const std::string path = clip->path(); path.ends_with(button)) closed |= tap(path);
    if (!closed && player.level->input.free()) return true;
    player.act(Command("wait 500"));
  }
  return false;
}

void WayOut::walkTo(const std::string& scene) {
  const framework::Scenes& scenes = player.level->scenes;
  if (!scenes.isMain(scene)) return;
  // The limit ends a walk that gets nowhere: a row of five rooms allows ten moves.
  for (size_t i = 0; i < 2 * player.level->sheet.row.size() && !at(scene); ++i) {
    clear();
    if (at(scene)) return;
    const framework::Guard* guard = player.level->guards.in(scenes.label());
    if (guard && guard->leaving()) runThrough();
    // Places count from 1 and the row from 0: from place 2, row[2] is the next room and row[0] the
    // one before. The label is read afresh because runThrough() may have changed it.
    const int step = scenes.placeInRow(scene) > scenes.placeInRow(scenes.label()) ? 0 : -2;
    if (!scenes.isMain(scenes.label())) tap("downbt");
    else tap(player.level->sheet.row[size_t(scenes.placeInRow(scenes.label()) + step)]);
    player.act(Command("wait 1600"));
  }
}

void WayOut::runThrough() {
  try {
    player.act(Command("until police a1"));
    player.act(Command("click escape_dr"));
  } catch (const Failure&) {  // he isn't there, or it is done with
  }
  player.act(Command("wait 1600"));
}

// Of several clips of this name, one that shows.
const Clip* WayOut::shown(const std::string& name) const {
  // The first clip found may be hidden while a namesake shows, hence the search through those that
  // answer.
  const Clip* clip = player.level->gameMc().find(name);
  if (!clip) clip = player.stage.find(name);
  if (clip && clip->shownOnStage()) return clip;
  for (const stage::ClipPtr& other : player.answering())
    if (other->name == name) return other.get();
  return nullptr;
}

bool WayOut::answers(const std::string& name) const {
  const auto all = player.answering();
  return std::any_of(all.begin(), all.end(), [clip = shown(name)](const stage::ClipPtr& other) { return other.get() == clip; });
}

bool WayOut::tap(const std::string& name) {
  if (!shown(name)) return false;
  try {
    return player.act(Command("click " + name));
  } catch (const Failure&) {
    return false;
  }
}

void WayOut::touch(Point p, const std::string& what) {
  player.act(Command("at " + std::to_string(p.x) + " " + std::to_string(p.y) + " " + what));
}

// ---------------------------------------------------------------- by the hints alone

std::string WayOut::followHints() {
  agree();
  std::map<std::string, int> seen;
  while (true) {
    const std::string label = player.level->scenes.label();
    if (!clear()) return locked + label;
    if (at("cong")) return {};
    // A copy, so that the erasing below leaves the game's own progress alone.
    auto progress = *player.host.Game[player.level->sheet.number];
    // Left in, these would make every round look new, and a circle would go unnoticed.
    for (auto changesByItself : {"timeCount", "puzzle13", "arrShownHint"}) progress.erase(changesByItself);
    // The fourth time the same place comes with the same progress, it gives up.
    if (++seen[label + progress.dump()] > tries) return "the hints lead in a circle: " + label + " " + progress.dump();
    if (!tap(player.level->puzzle.isOpen() ? "paidhint" : "Bghint")) return "no hint can be asked for in " + label;
    heed(label);
    player.act(Command("wait 2500"));
  }
}

// Does what the hint says.
void WayOut::heed(const std::string& before) {
  static auto middle = [](const Clip& clip) { return clip.onStage() * Point{}; };
  const Clip* hand = shown("Hand_mc");
  // Taken before the wait, as the hand may have moved or gone afterwards.
  const Point from = hand ? middle(*hand) : Point{};
  player.act(Command("wait 1600"));
  if (shown("mcHintContainer")) {  // the solution: read, closed, and done
    clear();
    if (!player.level->puzzle.isOpen()) finishView();
    else if (tap("skippanels.skipbtn")) player.act(Command("wait 3000"));
  } else if (hand) {
    const Point to = middle(*player.level->gameMc().find("InvenHintpath_mc.ImcHintVis1"));
    for (auto [place, what] : {std::pair{from, "press"}, {to, "slide"}, {to, "release"}}) touch(place, what);
  } else if (const Clip* glow = shown("Hintani_mc")) {
    // A glow on the gate of a main room needs the guard's timing, not a plain click.
    const Clip* gate = player.level->scenes.isMain(before) ? shown("escape_dr") : nullptr;
    if (gate && gate->bounds().holds(middle(*glow))) runThrough();
    else touch(middle(*glow), "click");
  } else if (at(before)) {
    tap("downbt");  // there is nothing to do here any more
  }
}

}  // namespace host
