/*
 * Moves clips through their frames, runs the listeners for a touch, keeps the tree of clips and
 * works out where each one stands. gotoAndStop, gotoAndPlay and step change frames through
 * arrive(), which hands the script of the new frame to the Scripts queue found by climbing the
 * parents; off the stage there is no queue and the script does not run. Shown places are computed
 * anew from the present frames around a clip. Parts own their clips, while parent is a bare
 * pointer that add, remove and clear keep in step.
 */
#include "stage/clip.h"

#include <algorithm>
#include <cstdio>

#include "stage/pictures.h"
#include "stage/report.h"

namespace stage {

// ---------------------------------------------------------------- frames

std::string Clip::label() const {
  // With labels on frames 1 and 10, frame 7 gives the first of them; before any label the name is
  // empty. Of two labels on one frame the one listed later wins.
  const Label* last = nullptr;
  for (const Label& l : labels)
    if (l.frame <= current && (!last || l.frame >= last->frame)) last = &l;
  return last ? last->name : std::string();
}

int Clip::frameOf(std::string_view name) const {
  for (const Label& l : labels)
    if (l.name == name) return l.frame;
  return 0;
}

void Clip::gotoAndStop(int frame) {
  // Set before arrive(), for the script of the new frame may run in there and call play(), which
  // must have the last word.
  plays = false;
  arrive(frame);
}

void Clip::gotoAndPlay(int frame) {
  play();
  arrive(frame);
}

void Clip::gotoAndStop(std::string_view name) {
  if (int frame = frameOf(name)) gotoAndStop(frame);
}

void Clip::gotoAndPlay(std::string_view name) {
  if (int frame = frameOf(name)) gotoAndPlay(frame);
}

void Clip::rewindTo(int frame) {
  plays = false;
  current = std::clamp(frame, 1, total);
}

void Clip::arrive(int frame) {
  frame = std::clamp(frame, 1, total);
  if (frame == current) return;
  current = frame;
  auto script = scripts.find(frame);
  if (script == scripts.end()) return;
  // Only a frame with a script uses up isNew, so a script armed later for the frame where the clip
  // now stands can still run once through onLabel().
  isNew = false;
  if (Scripts* queue = scriptQueue()) queue->run(shared_from_this(), script->second);
}

void Clip::onLabel(std::string_view name, std::function<void()> script) {
  int frame = frameOf(name);
  if (!frame) return;
  scripts[frame] = std::move(script);
  if (!isNew || frame != current) return;
  isNew = false;
  if (Scripts* queue = scriptQueue()) queue->run(shared_from_this(), scripts[frame]);
}

void Clip::known() {
  isNew = false;
  for (const ClipPtr& child : children()) child->known();
}

void Clip::step() {
  // Of 10 frames, a clip that plays once goes from 9 to 10 and stops there, while another goes on
  // from 10 to 1. plays falls before arrive(), so the script of the last frame can start the clip
  // again.
  if (plays && playsOnce && current + 1 >= total) plays = false, arrive(total);
  else if (plays) arrive(current < total ? current + 1 : 1);
  // That order needs a busy queue, as inside Scripts::whole(): otherwise arrive() runs scripts at
  // once, in the middle of this walk over parts.
  for (const Part& part : parts)  // no script runs before every clip has stepped on
    if (auto* child = std::get_if<ClipPtr>(&part)) (*child)->step();
}

void Clip::wake() {
  if (!shown()) return;
  if (every && ++rested >= every) rested = 0, gotoAndPlay(1);
  for (const Part& part : parts)
    if (auto* child = std::get_if<ClipPtr>(&part)) (*child)->wake();
}

bool Clip::anythingPlays() const {
  if (plays && (!scripts.empty() || shownOnStage())) return true;
  for (const Part& part : parts)
    if (auto* child = std::get_if<ClipPtr>(&part); child && (*child)->anythingPlays()) return true;
  return false;
}

// ---------------------------------------------------------------- touches

void Clip::on(Event event, Operation operation) {
  for (Listener& l : listeners)
    if (l.event == event && l.operation.identity == operation.identity) {
      l.operation = std::move(operation);
      return;
    }
  listeners.push_back({event, std::move(operation)});
}

void Clip::off(Event event, const Operation& operation) { off(event, operation.identity); }

void Clip::off(Event event, std::string_view name) {
  std::erase_if(listeners, [&](const Listener& l) { return l.event == event && l.operation.identity == name; });
}

bool Clip::answers(Event event) const {
  return std::any_of(listeners.begin(), listeners.end(), [event](const Listener& l) { return l.event == event; });
}

bool Clip::answers(Event event, std::string_view name) const {
  return std::any_of(listeners.begin(), listeners.end(), [&](const Listener& l) { return l.event == event && l.operation.identity == name; });
}

// A listener that an earlier one disarms still runs for this touch, and one armed meanwhile waits
// for the next.
void Clip::hear(Event event, Touch& touch) {
  auto now = listeners;  // a listener may arm and disarm
  touch.at = this;
  for (Listener& l : now)
    if (l.event == event) l.operation.run(touch);
}

// ---------------------------------------------------------------- inside

Clip& Clip::add(ClipPtr child, int index) {
  // Out of the old parent first, so index counts the parts without the child: with A, B, C inside,
  // adding A again at 2 gives B, C, A.
  if (child->parent) child->parent->remove(*child);
  child->parent = this;
  Clip& added = *child;
  auto place = index < 0 || index > int(parts.size()) ? parts.end() : parts.begin() + index;
  parts.insert(place, std::move(child));
  return added;
}

int Clip::indexOf(const Clip& child) const {
  for (size_t i = 0; i < parts.size(); ++i)
    if (auto* c = std::get_if<ClipPtr>(&parts[i]); c && c->get() == &child) return int(i);
  return -1;
}

void Clip::remove(Clip& child) {
  int index = indexOf(child);
  if (index < 0) return;
  // Comes before the erase, which destroys the child if parts held the last pointer to it.
  child.parent = nullptr;
  parts.erase(parts.begin() + index);
}

void Clip::clear() {
  // Others may still hold a child after this clip is gone, as the destructor comes through here,
  // and its parent must not point to a dead clip.
  for (const ClipPtr& child : children()) child->parent = nullptr;
  parts.clear();
}

void Clip::toFront(Clip& child) {
  int index = indexOf(child);
  if (index >= 0) std::rotate(parts.begin() + index, parts.begin() + index + 1, parts.end());
}

std::vector<ClipPtr> Clip::children() const {
  std::vector<ClipPtr> all;
  for (const Part& part : parts)
    if (auto* child = std::get_if<ClipPtr>(&part)) all.push_back(*child);
  return all;
}

Clip* Clip::find(std::string_view path) const {
  auto dot = path.find('.');
  std::string_view first = path.substr(0, dot);
  auto present = [this](const Clip* clip) {
    while (clip != this && clip->onFrame()) clip = clip->parent;
    return clip == this;
  };
  Clip* absent = nullptr;
  std::vector<const Clip*> level{this};
  while (!level.empty()) {
    std::vector<const Clip*> below;
    // By index, since a nameless child is appended to the level being walked, which may move the
    // vector; its own children are then searched on this same level.
    for (size_t k = 0; k < level.size(); ++k)
      for (const Part& part : level[k]->parts)
        if (auto* child = std::get_if<ClipPtr>(&part)) {
          ((*child)->name.empty() ? level : below).push_back(child->get());
          if ((*child)->name != first) continue;
          Clip* found = dot == std::string_view::npos ? child->get() : (*child)->find(path.substr(dot + 1));
          if (found && present(found)) return found;
          if (!absent) absent = found;
        }
    level = std::move(below);
  }
  return absent;
}

Clip& Clip::piece(std::string_view path) {
  if (Clip* found = find(path)) return *found;
  const auto dot = path.find('.');
  // If a exists but lacks b, the path a.b finds a and adds an empty b to it, so the next call
  // finds b and reports nothing.
  if (dot != path.npos) return piece(path.substr(0, dot)).piece(path.substr(dot + 1));
  report("art", "`" + this->path() + "` has no clip `" + std::string(path) + "`");
  return add(std::make_shared<Clip>(std::string(path)));
}

// ---------------------------------------------------------------- as shown

static Place between(const Place& a, const Place& b, double t) {
  auto mix = [t](double from, double to) { return from + (to - from) * t; };
  return {mix(a.x, b.x), mix(a.y, b.y), mix(a.rotation, b.rotation),
          mix(a.scaleX, b.scaleX), mix(a.scaleY, b.scaleY), mix(a.alpha, b.alpha)};
}

const Clip* Clip::timeline() const {
  const Clip* around = parent;
  while (around && around->total == 1 && around->labels.empty()) around = around->parent;
  return around;
}

Place Clip::shownPlace() const {
  Place own{x, y, rotation, scaleX, scaleY, alpha};
  const Clip* around = poses.empty() ? nullptr : timeline();
  if (!around) return own;
  const double frame = around->current + around->lag;
  // Needs poses in order of frame. With poses at 1 and 11, frame 6 is half the way; frame 3.5 is
  // .25 of it, which Ease::inOut turns into .125. Before the first pose and after the last, the
  // nearest one holds.
  auto next = std::find_if(poses.begin(), poses.end(), [frame](const Pose& p) { return p.frame > frame; });
  Place pose;
  if (next == poses.begin()) {
    pose = poses.front().change;
  } else if (next == poses.end()) {
    pose = poses.back().change;
  } else {
    const Pose& from = *std::prev(next);
    pose = between(from.change, next->change, eased(poseEase, (frame - from.frame) / (next->frame - from.frame)));
  }
  return {x + pose.x, y + pose.y, rotation + pose.rotation, scaleX * pose.scaleX, scaleY * pose.scaleY, alpha * pose.alpha};
}

Matrix Clip::onStage() const {
  Matrix own = Matrix::of(shownPlace());
  return parent ? parent->onStage() * own : own;
}

bool Clip::onFrame() const {
  const Clip* around = showsOn.empty() ? nullptr : timeline();
  if (!around) return true;
  // lag is left out: a clip appears or vanishes at once with the frame, even while poses still
  // glide.
  int frame = around->current;
  return std::any_of(showsOn.begin(), showsOn.end(), [frame](Frames f) { return frame >= f.first && frame <= f.last; });
}

bool Clip::shownOnStage() const { return shown() && (parent ? parent->shownOnStage() : onTheStage()); }

Box Clip::ownBounds() const {
  if (touch) return *touch;
  if (text) return text->style.box;
  Box all;
  for (const Part& part : parts) {
    if (auto* child = std::get_if<ClipPtr>(&part)) all = all.joined(Matrix::of((*child)->shownPlace()) * (*child)->ownBounds());
    else all = all.joined(pictureSize(*std::get<1>(part)));
  }
  return all;
}

Box Clip::bounds() const { return onStage() * ownBounds(); }

std::string Clip::path() const {
  // The topmost clip leaves its name out of the paths of those inside, and nameless groups add
  // nothing, so such a path can be given to find() on the topmost clip.
  std::string above = parent && parent->parent ? parent->path() : std::string();
  if (name.empty()) return above;
  return above.empty() ? name : above + "." + name;
}

void Clip::write(std::string words) {
  if (!text) return;
  text->key.clear();
  text->written = std::move(words);
}

void Clip::write(double number) {
  char digits[32];
  std::snprintf(digits, sizeof digits, "%.15g", number);
  write(std::string(digits));
}

void Clip::say(std::string key) {
  if (text) text->key = std::move(key);
}

// ---------------------------------------------------------------- scripts

void Scripts::run(ClipPtr clip, std::function<void()> script) {
  queue.push_back({std::move(clip), std::move(script)});
  if (!busy) drain();
}

void Scripts::whenQuiet(std::function<void()> step) {
  quiet.push_back(std::move(step));
  if (!busy) drain();
}

void Scripts::whole(const std::function<void()>& work) {
  if (busy) return work();
  busy = true;
  // busy is set meanwhile, so jumps made by work only queue their scripts; a nested call leaves
  // them to the outermost one.
  work();
  drain();
}

void Scripts::drain() {
  busy = true;
  while (!queue.empty() || !quiet.empty()) {
    // Scripts go first: a quiet step runs only when the queue is empty, and scripts that it sets
    // off run before the next step. Each is taken out before it runs, since it may add to these
    // vectors.
    if (queue.empty()) {
      auto step = std::move(quiet.front());
      quiet.erase(quiet.begin());
      step();
      continue;
    }
    Waiting next = std::move(queue.front());
    queue.erase(queue.begin());
    if (next.clip->onTheStage()) next.script();  // a scene that was left takes its scripts with it
  }
  busy = false;
}

}  // namespace stage
