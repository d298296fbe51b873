// Draws what a player meets first for the usual sizes of windows, so that nobody has to wait for it: every screen, the first
// levels as a whole, and the room in which each later one begins. The rest is drawn while they play.
// Once all are in FOLDER, there is a file FOLDER.drawn.
//   draw-ahead FOLDER [1920x1080 ...]
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <functional>

#include "host/plain_host.h"
#include "levels/levels.h"
#include "stage/home.h"
#include "stage/painter.h"
#include "stage/window.h"

namespace {

using stage::Clip;
using stage::ClipPtr;

constexpr int wholeLevels = 3;

void forAll(const ClipPtr& clip, const std::function<void(Clip&)>& act) {
  act(*clip);
  for (const ClipPtr& child : clip->children()) forAll(child, act);
}

// All that stands on the stage now, hidden or not, each clip at each of its labels.
void drawAll(stage::Stage& stage, const std::vector<stage::Window::Options>& windows) {
  auto draw = [&](const std::vector<stage::Sprite>& sprites) {
    for (const auto& w : windows) {
      stage::drawAhead(sprites, w.width, w.height);
      // One window after the other, for their pixels fill much memory. On a full disk the rest must wait for the next time.
      if (!stage::prints().finish()) stage::prints().clearOut(), std::exit(0);
      stage::prints().trim();
    }
  };
  auto each = [&](const std::function<void(Clip&)>& act) {
    for (const ClipPtr& child : stage.children()) forAll(child, act);
  };
  each([](Clip& clip) {
    clip.visible = true;
    if (clip.alpha <= 0) clip.alpha = 1;
  });
  draw(display(stage));
  const std::function<void(Clip&)> drawLabels = [&](Clip& clip) {
    std::vector<Clip*> later;  // what shows in it only at another label
    for (const ClipPtr& child : clip.children())
      forAll(child, [&](Clip& inner) {
        if (!inner.onFrame()) later.push_back(&inner);
      });
    const int stood = clip.frame();
    std::vector<int> frames;
    for (const Clip::Label& label : clip.labels) frames.push_back(label.frame);
    for (int i = 1; frames.empty() && i <= clip.frames() && clip.frames() <= 12; ++i) frames.push_back(i);
    for (int frame : frames) {
      if (frame == stood) continue;
      clip.rewindTo(frame), draw(display(stage, clip));
      for (Clip* inner : later)
        if (inner->onFrame()) drawLabels(*inner);
    }
    clip.rewindTo(stood);
  };
  each(drawLabels);
}

}  // namespace

int main(int count, char** words) {
  std::vector<stage::Window::Options> windows;
  for (int i = 2; i < count; ++i)
    if (!windows.emplace_back().setSize(words[i])) count = 0;
  if (count < 2) return std::fprintf(stderr, "usage: draw-ahead FOLDER [1920x1080 ...]\n"), 2;
  if (windows.empty()) windows = {{.width = 1280, .height = 720}, {.width = 1920, .height = 1080}};

  const std::string folder = stage::enterTheGamesFolder() / words[1], drawn = folder + ".drawn";
  std::remove(drawn.c_str());
  stage::prints().keepIn("", folder, UINTMAX_MAX);
  stage::Speakers speakers("sounds");
  stage::Drawings drawings("art");
  stage::Catalogue catalogue("text");
  for (const std::string screen : {"title", "story", "levels", "settings", "walkthrough"}) {
    stage::Stage stage(speakers, drawings, catalogue);
    stage.add(stage.make("host/" + screen));
    drawAll(stage, windows);
  }
  for (int number : levels::numbers()) {
    stage::Stage stage(speakers, drawings, catalogue);
    host::PlainHost host(stage);
    const auto level = levels::load(number, stage);
    host.load(*level, number);
    const auto labels = level->gameMc().labels;
    for (const auto& label : labels) {
      if (number > wholeLevels && label.name != level->sheet.start) continue;
      level->scenes.go(label.name);
      drawAll(stage, windows);
    }
  }
  stage::prints().clearOut();
  std::ofstream{drawn};
}
