#pragma once
#include <optional>

#include "framework/puzzles/leash.h"

namespace framework {

// What a level says about its sliding pieces.
struct SlideSheet {
  std::string clip;                             // holds the places `q1`, `q2` ...; the piece on a place is its frame
  Numbered start;
  std::vector<Numbered> goals;                  // any of them; a skip shows the first
  int empty;                                    // the frame of a free place
  std::vector<std::pair<int, int>> links;       // places beside each other
  bool picks = false;                           // first the piece, then its place; otherwise a touch sends it to the free place beside it
  bool runs = false;                            // a picked piece gets as far as free places lead; a touch in vain leaves it picked
  std::string road = {};                        // a clip for each link, from 1 on: shows while somebody may come along it
  std::string mark = {};                        // shows in each place to which the picked piece can go; none: the place glows
  std::string home = {};                        // a clip in each place, on frame 2 while a piece rests where it belongs
  std::string place = "q", touch = "btn4", move = "Swap2";
  double time = 250;                            // on its way; the next touch needn't wait
  std::function<void()> moved = {};             // after every move, and whenever the pieces have been laid out
  stage::Glow glow = {0xffffffff, 20};          // of the picked piece, and of the free places that links lead to
};

// Pieces that go from place to place, as far as there is room, until each is where it belongs. A finger that glides on
// leads along what it holds: the picked piece, or the free place. Nothing of it is saved: every visit begins at the start.
class Slide : public Unit {
 public:
  Slide(Level&, SlideSheet);
  void needs(const Proofreader&) const override;
  void layOut();                                // back to the start
  void putRight(int goal);                      // from 1 on
  int on(int place) const { return places.on(place); }
  int reached() const;                          // which of the goals; 0: none

 private:
  void deal(const Numbered& pieces);
  void press(int place);
  void glide(int place);
  void pick(int place);
  void letGo();
  void send(const Places::Way&, double begun = 0);
  void rest(int place, bool settled) const;
  bool isFree(int place) const { return on(place) == board.empty; }
  bool isHome(int place) const { return on(place) == board.goals.front()[size_t(place)]; }
  std::vector<int> freeBeside(int place) const;
  std::vector<Places::Way> ways(int from) const;
  std::optional<Places::Way> way(int from, int to) const;
  void show(int place, bool open) const;
  void showRoads() const;
  Clip& road(size_t link) const { return clip(board.clip + "." + board.road + std::to_string(link + 1)); }
  const SlideSheet board;
  Places places;
  int picked = 0;                               // 0: none
  Leash leash;                                  // of the piece that is picked by touch
  int held = 0;                                 // the free place that the finger leads along
  bool again = false;                           // it has come back to the picked piece
};

}  // namespace framework
