// Nobody has to wait for what still travels. What a finger leads stays under it.
#include "framework/puzzles/slide.h"

#include <gtest/gtest.h>

#include "played.h"

// Plays whole solutions without letting any time pass between the strokes, so each stroke begins
// while earlier pieces may still be travelling.
TEST(Slide, AHurriedFingerSolvesWholeBoards) {
  struct {
    int level;
    std::string places;
    // A stroke with one place is a tap; {7, 4} comes down on 7 and is led to 4 before it lets go.
    std::vector<std::vector<int>> strokes;  // where the finger comes down, and over which places it glides on
  } boards[] = {
      {43, "puz11.a", {{11}, {10}, {14}, {9}, {5}, {11}, {13}, {5}, {12}, {14}, {8}, {12}, {9}, {8}, {10}, {13}}},
      {12, "puz51.n", {{7, 4}, {9, 10}, {6, 9}, {18, 17}, {14, 18, 19}, {17, 18}, {16, 17}, {13, 16}}},
      {19, "puzzle_19.n", {{1, 16}, {15, 7}, {16, 8}, {1, 16}, {14, 6}, {16, 7}, {1, 16}, {13, 5}, {16, 6}, {1, 16}, {12, 4}, {16, 12}}},
      {24, "puz11.q", {{8, 4, 1, 5, 8, 4, 1, 2, 6, 7, 8, 9, 5, 1, 2, 6, 7, 8, 4, 1}}},
      {25, "puz51.q", {{8}, {7}, {4}, {5}, {2}, {1}, {4}, {7}, {5}, {2}, {3}, {10}, {9}, {6}, {3}, {10}}},  // the tray stays free
      {8, "puz11.bar.j", {{1, 4}, {2, 3}}},
      {22, "puz11.q", {{12, 1}, {15, 2}, {18, 3}, {16, 4}, {13, 5}, {17, 7}, {11, 8}, {14, 9}}},
      {30, "puz11.q", {{3, 6}, {5, 7}, {1, 8}, {4, 9}, {2, 10}}},
  };
  for (const auto& board : boards) {
    Played game(board.level);
    game.level->scenes.go("zoom51");

    // Measured before the first stroke, because the clip of a place moves along with its piece and
    // would later give a point on the way.
    std::map<int, stage::Point> middle;
    for (const auto& stroke : board.strokes)
      for (int place : stroke)
        middle.try_emplace(place, game.level->clip(board.places + std::to_string(place)).onStage() * stage::Point{});
    for (const auto& stroke : board.strokes) {
      // Checked before each stroke, so that a board which counts as solved too early is noticed,
      // and with it a stroke too many in the list.
      EXPECT_FALSE(game.level->puzzle.solved()) << "level " << board.level << ", before place " << stroke.front();
      game.stage.press(middle[stroke.front()]);
      for (int place : stroke) game.stage.move(middle[place]);
      game.stage.release(middle[stroke.back()]);
    }
    // The reset must not undo a board whose last piece is still flying: 300 ms later it has to be
    // solved all the same.
    game.click("resetbtn");  // while the last one is on its way
    game.wait(300);
    EXPECT_TRUE(game.level->puzzle.solved()) << "level " << board.level;
  }
}

// Slow or fast, what a finger leads along a track is under it, and let go it rolls to the nearer place.
TEST(Slide, APieceStaysUnderTheFingerThatLeadsIt) {
  // Each way is a list of neighbouring places that the finger passes without letting go, some of
  // them back and forth.
  struct {
    int level;
    std::string places;
    std::vector<int> way;  // not quite to the last of them
  } cases[] = {{12, "puz51.n", {7, 4, 7, 4}},
               {19, "puzzle_19.n", {4, 5, 6, 7, 8, 16, 8, 9}},
               {19, "puzzle_19.n", {1, 2, 3, 4, 5, 6, 5}},
               {43, "puz11.a", {11, 15, 10, 15, 9}}};
  for (const auto& [level, places, way] : cases) {
    // With 3 steps a leg the finger leaps a third of the way at a time, with 40 it creeps. Both
    // must give the same result.
    for (int steps : {3, 40}) {
      Played game(level);
      game.level->scenes.go("zoom51");
      const auto clip = [&](int place) -> stage::Clip& { return game.level->clip(places + std::to_string(place)); };
      // A piece is known by the frame its place shows, for places stay where they are and only
      // their pictures change.
      const int piece = clip(way.front()).frame();
      const auto shownAt = [&](stage::Point p) {
        // Counts up from 1 until a name is not found, so the places must be numbered without a
        // gap. It asks whether any clip with the piece's frame is within a pixel of the point,
        // whichever place carries it at the moment.
        for (int k = 1; game.level->gameMc().find(places + std::to_string(k)); ++k) {
          const stage::Point there = clip(k).onStage() * stage::Point{};
          if (clip(k).frame() == piece && std::hypot(there.x - p.x, there.y - p.y) < 1) return true;
        }
        return false;
      };
      std::vector<stage::Point> homes;
      for (int place : way) homes.push_back(clip(place).onStage() * stage::Point{});
      stage::Point finger = homes.front();
      game.stage.press(finger);
      for (size_t leg = 1; leg < homes.size(); ++leg) {
        // The last leg ends at .7 of its length. That is past the half, so the nearer place is the
        // last one, and the piece still has .3 to roll after it is let go.
        const double end = leg + 1 < homes.size() ? 1 : .7;
        for (int i = 1; i <= steps; ++i) {
          finger = {std::lerp(homes[leg - 1].x, homes[leg].x, end * i / steps), std::lerp(homes[leg - 1].y, homes[leg].y, end * i / steps)};
          // Time passes before the move, so the check that follows sees the piece right after the
          // finger moved, with no time to catch up.
          game.wait(16);
          game.stage.move(finger);
          EXPECT_TRUE(shownAt(finger)) << "level " << level << ", on the way to " << way[leg];
        }
      }
      game.stage.release(finger);
      game.wait(300);
      EXPECT_TRUE(shownAt(homes.back())) << "level " << level;
      // The clips that carried the piece must be back at their own homes. Otherwise the next touch
      // would look for places where they no longer are.
      for (size_t k = 0; k < way.size(); ++k)
        EXPECT_NEAR((clip(way[k]).onStage() * stage::Point{}).x, homes[k].x, .01) << "level " << level << ": place " << way[k] << " has moved";
    }
  }
}

// A finger that cuts a corner is far ahead when it lets go.
TEST(Slide, APieceThatIsFlickedRollsToItsPlace) {
  // The straight line between these two places is not the track, so the finger gets ahead of the
  // piece.
  struct {
    int level;
    std::string places;
    int from, to;
  } cases[] = {{19, "puzzle_19.n", 1, 16}, {43, "puz11.a", 11, 9}};
  for (const auto& [level, places, from, to] : cases) {
    Played game(level);
    game.level->scenes.go("zoom51");
    const auto place = [&](int k) { return game.level->gameMc().find(places + std::to_string(k)); };
    const auto middle = [&](int k) { return place(k)->onStage() * stage::Point{}; };
    const int piece = place(from)->frame();
    const auto shown = [&] {
      std::vector<stage::Point> all;
      // Gives every point where the piece's frame is shown, since more than one place may show the
      // same frame.
      for (int k = 1; place(k); ++k)
        if (place(k)->frame() == piece) all.push_back(middle(k));
      return all;
    };
    const stage::Point start = middle(from), end = middle(to);
    game.stage.press(start);
    // Three moves, 16 ms apart, and the finger is at its goal after 48 ms.
    for (double part : {.3, .6, 1.}) game.wait(16), game.stage.move({std::lerp(start.x, end.x, part), std::lerp(start.y, end.y, part)});
    // Taken before the release, so that a jump caused by the release itself shows in the first
    // picture.
    auto before = shown();
    game.stage.release(end);
    for (int picture = 0; picture < 40; ++picture, game.wait(16)) {
      const auto now = shown();
      for (stage::Point p : now) {
        // For each point the nearest one of the picture before is sought. The start value of 1000
        // stays if there was none, and then the check fails as it would for a jump.
        double step = 1000;
        for (stage::Point old : before) step = std::min(step, std::hypot(p.x - old.x, p.y - old.y));
        // Within 16 ms a piece may roll, but less than 40 units. The 40 pictures cover 640 ms,
        // after which it must have arrived.
        EXPECT_LT(step, 40) << "level " << level << ", picture " << picture;
      }
      before = now;
    }
    EXPECT_EQ(place(to)->frame(), piece) << "level " << level;
  }
}
