#include "host/walkthrough.h"

#include <algorithm>
#include <fstream>

#include "host/shell.h"
#include "stage/report.h"

namespace host {

static constexpr double glide = 450, aim = 200, touch = 130, look = 330;  // milliseconds

// ---------------------------------------------------------------- the film

int FilmSpeakers::play(const std::string& sound, bool endless, double volume) {
  constexpr double soft = .4;
  return on && !endless ? real.play(sound, false, soft * volume) : 0;
}

Walkthrough::Walkthrough(Shell& shell) : shell(shell), speakers(shell.stage.speakers) {}

void Walkthrough::show(int number, Part shown) {
  close();
  level = number, part = shown;
  player = std::make_shared<ScriptPlayer>(speakers, shell.stage.drawings, shell.stage.catalogue, level, shell.Language);
  load();
  panel = shell.stage.make("host/walkthrough");
  panel->piece("film").film = std::shared_ptr<const stage::Stage>(player, &player->stage);
  shell.stage.add(panel);
  player->stage.soon = [this](const stage::Clip& clip, const stage::Matrix& moved) {
    if (shell.stage.soon) shell.stage.soon(clip, panel->piece("film").onStage() * moved);
  };
  shell.stage.lookFirst();
  shell.button(panel->piece("no"), [this] { shell.closeWalkthrough(); });
  shell.button(panel->piece("play"), [this] {
    if (next()) run(!runs);
    else show(level, part);
  });
  shell.button(panel->piece("next"), [this] { nextStep(); });
  run(true);
}

void Walkthrough::close() {
  if (!isOpen()) return;
  running.end();
  shell.stage.remove(*panel);
  panel.reset();
  player.reset();
}

std::string Walkthrough::file() const { return "walkthroughs/" + std::to_string(level) + ".play"; }

// What comes before the first chapter, or before the big puzzle, is played at once, unseen.
void Walkthrough::load() {
  std::ifstream in(file());
  if (!in) stage::report(file(), "walkthrough is missing");
  script.clear(), moves.clear();
  lineNumber = 0, changed = 0;
  for (std::string line; std::getline(in, line);) script.push_back(line);
  script.push_back("wait 4000");  // until the last confetti is down
  for (; !script.empty() && !script.front().starts_with("chapter"); script.pop_front(), ++lineNumber)
    for (const Move& move : movesOf(Command(script.front()))) player->make(move);
  const framework::PuzzleView& view = player->level->puzzle;
  while (part == puzzle && !view.isOpen() && next()) make();
  changed = player->stage.clock.now();
  hideCoins();
}

// Of the puzzle alone, nothing is left once the way leads back.
bool Walkthrough::ended() const { return part == puzzle && player->level->puzzle.solved() && !player->level->puzzle.isOpen(); }

// Nothing is sold here.
void Walkthrough::hideCoins() const {
  for (auto name : {"mcGamePlayUI.walk", "bulb.hicon", "skippanels.walkpan", "skippanels.walk", "skippanels.hicon",
                    "skippanels.vicon", "skippanels.sicon"})
    if (stage::Clip* shows = player->stage.find(name)) shows->visible = false;
}

// ---------------------------------------------------------------- the hand

std::deque<Walkthrough::Move> Walkthrough::movesOf(const Command& command) const {
  try {
    if (const auto found = player->moves(command)) return {found->begin(), found->end()};
  } catch (const Failure& failure) {
    stage::report(file() + ":" + std::to_string(lineNumber + 1), failure.reason);
  }
  return {};
}

// Whatever has changed is seen before the next touch, however fast the script goes.
const Walkthrough::Move* Walkthrough::next() {
  const auto isPress = [](const Move& move) { return move.kind == Move::press; };
  while (moves.empty() && !script.empty()) {
    const Command command(script.front());
    const double now = player->stage.clock.now();
    moves = movesOf(command);
    if (command.name == "until") {
      changed = now;
      if (!moves.empty()) break;  // it is asked again
    }
    if (now < changed + look && std::any_of(moves.begin(), moves.end(), isPress)) {
      moves = {{Move::wait, {}, changed + look - now}};
      break;  // and so is this
    }
    script.pop_front();
    ++lineNumber;
  }
  return moves.empty() || ended() ? nullptr : &moves.front();
}

// Once a puzzle that is shown alone is solved, only the rest of its chapter belongs to it.
bool Walkthrough::touchesAgain() const {
  if (std::ranges::any_of(moves, [](const Move& move) { return move.kind != Move::wait; })) return true;
  for (const std::string& line : script) {
    const std::string what = Command(line).name;
    if (what == "chapter" && part == puzzle && player->level->puzzle.solved()) return false;
    if (what == "press" || what == "release" || what == "click" || what == "drag" || what == "at") return true;
  }
  return false;
}

void Walkthrough::make() {
  player->make(moves.front());
  if (moves.front().kind == Move::release) changed = player->stage.clock.now();
  moves.pop_front();
  hideCoins();
}

// The level's time stands still while the hand is on its way, so that everything happens as it was written down.
void Walkthrough::pass(double ms) {
  const double start = shell.stage.clock.now();
  if (start < busy) return;
  hand().visible = touchesAgain();
  const Move* move = next();
  if (!move) return run(false);
  if (move->kind == Move::wait) return wait(ms);
  const bool isThere = std::hypot(hand().x - move->place.x, hand().y - move->place.y) < 1;
  if (move->kind == Move::press && !isThere) {
    shell.stage.tween(hand(), {.x = move->place.x, .y = move->place.y}, glide, stage::Ease::inOut, running);
    busy = start + glide + aim;  // what it points at may be gone with the touch
    return;
  }
  hand().x = move->place.x, hand().y = move->place.y;
  hand().gotoAndStop(move->kind == Move::release ? 1 : 2);
  make();
  if (!moves.empty() && moves.front().kind == Move::release) busy = start + touch;  // held for no time, and yet seen
}

// So much of the wait that comes next.
void Walkthrough::wait(double ms) {
  constexpr double hair = 1e-3;  // rounding must not cut it short
  const double left = moves.front().ms - ms;
  moves.front().ms = left > hair ? ms : moves.front().ms + hair;
  make();
  if (left > hair) moves.push_front({Move::wait, {}, left});
}

// ---------------------------------------------------------------- its buttons

void Walkthrough::run(bool on) {
  if (!isOpen()) return;
  running.end();
  runs = on && next();
  panel->piece("play").gotoAndStop(runs ? 1 : 2);
  if (!runs) return;
  shell.stage.clock.every(stage::Clock::tick, running, [this] {
    speakers.on = shell.effctsound;
    pass(stage::Clock::tick);
    speakers.on = false;
  });
}

void Walkthrough::nextStep() {
  bool touched = false;
  while (const Move* move = next()) {
    if (touched && move->kind != Move::wait) break;
    touched |= move->kind == Move::release;
    if (move->kind != Move::wait) hand().x = move->place.x, hand().y = move->place.y;
    make();
  }
  hand().gotoAndStop(1);
  hand().visible = touchesAgain();
  busy = 0;
}

}  // namespace host
