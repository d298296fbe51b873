// Nobody has to wait for what still travels. A finger that glides on leads along what it holds, or brings it where it is let go.
#include "framework/puzzles/slide.h"

#include <gtest/gtest.h>

#include "played.h"

TEST(Slide, AHurriedFingerSolvesWholeBoards) {
  struct {
    int level;
    std::string places;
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

    std::map<int, stage::Point> middle;
    for (const auto& stroke : board.strokes)
      for (int place : stroke)
        middle.try_emplace(place, game.level->clip(board.places + std::to_string(place)).onStage() * stage::Point{});
    for (const auto& stroke : board.strokes) {
      EXPECT_FALSE(game.level->puzzle.solved()) << "level " << board.level << ", before place " << stroke.front();
      game.stage.press(middle[stroke.front()]);
      for (int place : stroke) game.stage.move(middle[place]);
      game.stage.release(middle[stroke.back()]);
    }
    game.wait(300);  // the last one arrives
    EXPECT_TRUE(game.level->puzzle.solved()) << "level " << board.level;
  }
}

// In level 43 a cat runs along with the finger, over the crossing and the spare cushions.
TEST(Slide, APieceRestsOnlyWhereItIsLetGo) {
  const std::pair<std::string, int> cases[] = {{"resetbtn", 11}, {"puz11.a1", 11}, {"puz11.a10", 10}, {"", 11}};
  for (const auto& [over, rests] : cases) {
    Played game(43);
    game.level->scenes.go("zoom51");
    const int cat = game.level->clip("puz11.a11").frame();
    game.press("puz11.a11");
    for (auto place : {"puz11.a15", "puz11.a9"}) game.stage.move(game.middle(place));
    if (over.empty()) game.stage.leave();
    else game.stage.move(game.middle(over)), game.stage.release(game.middle(over));
    game.wait(300);
    EXPECT_EQ(game.level->clip("puz11.a" + std::to_string(rests)).frame(), cat) << over;
  }
}
