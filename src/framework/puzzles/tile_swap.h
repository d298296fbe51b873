#pragma once
#include "framework/lock.h"

namespace framework {

// What a level says about its tiles.
struct TilesSheet {
  std::string clip;                      // holds the tiles `i1`, `i2` ...
  Numbered start, goal;                  // the picture on each tile, by its frame
  std::function<void()> solved = {};     // none: the level's big puzzle is solved
  std::string tile = "i";
  std::vector<std::pair<int, int>> neighbours = {};  // only these change places; none: any two
  std::function<bool(int tile)> fixed = {};          // such a tile can't be picked
  bool strict = false;                   // two that can't change places are both let go; otherwise the second one is picked
  bool keeps = false;                    // touched again, the picked one stays picked; otherwise that lets it go
  int empty = 0;                         // the frame of a free place: then tiles only go there; 0: there is none
  std::function<void()> swapped = {};    // after every exchange
  std::function<void(int tile)> picks = {};  // which one is picked from now on; 0: none
  std::function<bool()> right = {};      // another test than the goal, which is then only what a skip shows
  double pause = 200, flight = 500;      // before they fly; in the air
  std::string pick = "btn2", swap = "Swap1";
  stage::Glow glow = {0xffffffff, 20};
};

// Tiles to be put in order. The player picks two, or drags one onto the other; they fly across, and their pictures
// have changed places. A touch during the flight lets them arrive at once, and counts. A second touch on a picked
// tile lets it go; one with which it can't change places is picked instead, and so is a tile that was dragged in vain.
// Nothing of it is saved: every visit begins at the start.
class TileSwap : public Unit {
 public:
  TileSwap(Level&, TilesSheet);
  void layOut(bool alive = true);  // back to the start; not alive: the tiles only show
  void letGo();                    // the picked tile
  void keep() { stays = true; }    // it stays picked, but the next touch picks anew
  void test();                     // whether they are right
  void land();                     // whatever is on its way has arrived
  void putRight();                 // as they belong
  bool right(int tile) const;      // it shows the picture that belongs there
  void needs(const Proofreader&) const override;

 private:
  Clip& tile(int k) const { return clip(tiles.clip + "." + tiles.tile + std::to_string(k)); }
  int count() const { return int(tiles.start.size()); }
  int under(stage::Point) const;   // the tile that can be picked there, besides the one in the hand; 0: none
  bool isFree(int k) const { return tiles.empty && tile(k).frame() == tiles.empty; }
  bool near(int one, int other) const;  // they can change places
  void pick(int tile);
  void pressed(Touch&);
  void lifted(Touch&);
  void exchange(int one, int other);
  void fly();
  void goHome();                   // the same, but nothing has changed places

  struct Moving {
    ClipPtr tile;                  // none: it lies in its place
    stage::Point home;
  };
  static Moving from(Clip& tile) { return {tile.shared_from_this(), {tile.x, tile.y}}; }
  static void putBack(Moving&);
  const TilesSheet tiles;
  int picked = 0, held = 0;        // 0: none; `held` is in the player's hand
  bool stays = false;              // the picked one, whatever is touched next
  Moving hand, one, other;         // the tile in it, and the two that change places
  int start = 0, landing = 0;      // of their flight
};

// A picture in pieces as the lock of a box.
class PictureLock : public Lock {
 public:
  PictureLock(Level&, const TilesSheet&);
  void arm(bool alive) override { tiles.layOut(alive); }
  void pageBought() override {}    // it shows the whole picture: what the player has done so far stays
  void keepAnswer() override { tiles.putRight(); }

 private:
  TileSwap tiles;
};

}  // namespace framework
