/*
 * Follows a stroke from dot to dot and solves the puzzle once all edges, or all dots, are done.
 * Presses and gliding both end in touch, which looks up the edge from the stroke's end, marks it
 * and moves the end on. A wrong press goes through wipe back to layOut, which resets the state and
 * sets the handlers anew.
 */
#include "framework/puzzles/one_stroke.h"

#include <algorithm>

#include "framework/level.h"
#include "framework/proofread.h"

namespace framework {

static constexpr const char* join = "stroke";
static constexpr double lineFalls = 300;
enum EdgeFrame { line = 1, open = 2 };

OneStroke::OneStroke(Level& level, StrokeSheet sheet) : Unit(level), path(std::move(sheet)) {
  level.puzzle.layOut = [this] { layOut(); };
  level.puzzle.putRight = [this] { putRight(); };
}

void OneStroke::layOut() {
  end = 0;
  // Edges and dots count from 1, so slot 0 stays unused and false.
  drawn.assign(path.edges.size() + 1, false);
  passed.assign(size_t(path.dots) + 1, false);
  for (int e = 1; e <= int(path.edges.size()); ++e) part("a", e).gotoAndStop(open);
  for (int k = 1; k <= path.dots; ++k) {
    Clip& dot = part("q", k);
    dot.gotoAndStop(1);
    dot.on(Event::press, {join, [this, k] {
                            if (k != end) touch(k);
                          }});
    dot.on(Event::over, {join, [this, k] {
                           // Dots without an open edge are passed over here, before touch could
                           // take them for a mistake and wipe the stroke.
                           const int edge = stage().touched() ? edgeTo(k) : 0;
                           if (edge && !drawn[size_t(edge)]) touch(k);
                         }});
  }
  movePen(0);
}

void OneStroke::putRight() {
  // If passing every dot is enough, the sheet names no particular edges to draw, so they stay as
  // they are.
  for (int e = 1; path.everyEdge && e <= int(path.edges.size()); ++e) part("a", e).gotoAndStop(line);
  for (int k = 1; k <= path.dots; ++k) part("q", k).gotoAndStop(2);
  movePen(0);
}

void OneStroke::touch(int dot) {
  level.sound.playsound(path.effect);
  const int edge = edgeTo(dot);
  // While end is 0 no edge can be found, yet any dot may begin the stroke.
  if (end && (!edge || drawn[size_t(edge)])) {
    stage().refuse(part("q", dot));
    return wipe();
  }
  if (edge) {
    drawn[size_t(edge)] = true;
    part("a", edge).gotoAndStop(line);
  }
  end = dot;
  passed[size_t(dot)] = true;
  part("q", dot).gotoAndStop(2);
  movePen(dot);
  if (!complete()) return;
  for (int k = 1; k <= path.dots; ++k)
    for (Event event : {Event::press, Event::over}) part("q", k).off(event, join);
  level.puzzle.solve();
}

int OneStroke::edgeTo(int dot) const {
  // An edge works in both directions: 3-1 and a step from 1 to 3 both compare as (1, 3).
  for (size_t e = 0; e < path.edges.size(); ++e)
    if (std::minmax(path.edges[e].first, path.edges[e].second) == std::minmax(end, dot)) return int(e) + 1;
  return 0;
}

void OneStroke::wipe() {
  // This has to come before layOut, which forgets which edges were drawn. A new stroke may begin
  // while the lines still fall.
  for (int e = 1; e < int(drawn.size()); ++e) showLost(e, drawn[size_t(e)]);
  layOut();
  after(lineFalls, [this] {
    for (int e = 1; e < int(drawn.size()); ++e) showLost(e, false);
  });
}

void OneStroke::showLost(int edge, bool shown) const {
  if (Clip* line = part("a", edge).find("lost")) line->visible = shown;
}

void OneStroke::movePen(int dot) const {
  if (path.pen.empty()) return;
  Clip& pen = clip(path.clip + "." + path.pen);
  pen.visible = dot > 0;
  if (dot) pen.x = part("q", dot).x, pen.y = part("q", dot).y;
}

bool OneStroke::complete() const {
  const std::vector<bool>& wanted = path.everyEdge ? drawn : passed;
  // Slot 0 is never set, so including it would make this false forever.
  return std::all_of(wanted.begin() + 1, wanted.end(), [](bool done) { return done; });
}

void OneStroke::needs(const Proofreader& reader) const {
  for (int k = 1; k <= path.dots; ++k) reader.clip(path.clip + ".q" + std::to_string(k), 2);
  for (int e = 1; e <= int(path.edges.size()); ++e) reader.clip(path.clip + ".a" + std::to_string(e), open);
  if (!path.pen.empty()) reader.clip(path.clip + "." + path.pen);
}

}  // namespace framework
