#pragma once
#include "framework/puzzles/places.h"

namespace framework {

// What a level says about its sliding pieces.
struct SlideSheet {
  std::string clip;                             // holds the places `q1`, `q2` ...; the piece on a place is its frame
  Numbered start;
  std::vector<Numbered> goals;                  // any of them; a skip shows the first
  int empty;                                    // the frame of a free place
  std::vector<std::pair<int, int>> links = {};  // places beside each other; none: all of them are
  bool picks = false;                           // first the piece, then its place; otherwise a touch sends it to the free place beside it
  std::string marks = {};                       // each place holds a mark for every place beside it, in the order of the links: these
                                                // are touched, and the piece stays picked
  std::string place = "q", touch = "btn4", move = "Swap2";
  double time = 250;                            // on its way; the next touch needn't wait
  std::function<void()> moved = {};             // after every move, and whenever the pieces have been laid out
  stage::Glow glow = {0xffffffff, 20};          // of the picked piece, and of the free places that links lead to
};

// Pieces that go from place to place, as far as there is room, until each is where it belongs. Nothing of it is saved:
// every visit begins at the start.
class Slide : public Unit {
 public:
  Slide(Level&, SlideSheet);
  void needs(const Proofreader&) const override;
  void layOut();                                // back to the start
  int on(int place) const { return places.on(place); }
  int reached() const;                          // which of the goals; 0: none

 private:
  void deal(const Numbered& pieces);
  void press(int place, const Clip& target);
  void pick(int place);
  void letGo();
  void send(int from, int to);
  bool isFree(int place) const { return on(place) == board.empty; }
  std::vector<int> beside(int place) const;
  std::vector<int> freeBeside(int place) const;
  int markedBy(const Clip& target) const;
  Clip& mark(int place, size_t k) const { return places.at(place).piece(board.marks + std::to_string(k + 1)); }
  const SlideSheet board;
  Places places;
  int picked = 0;                               // 0: none
};

}  // namespace framework
