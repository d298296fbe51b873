// A stroke may also be asked to come by every dot, whatever edges stay open.
#include "framework/puzzles/one_stroke.h"

#include <gtest/gtest.h>

#include "played.h"

TEST(OneStroke, EveryDotIsEnoughWhereNotEveryEdgeIsAsked) {
  Played game(10, {{"saved", "saved"}, {"labelname", "zoom3"}, {"game10_2", 2}, {"game10_9", 1}});
  ASSERT_EQ(game.level->scenes.label(), "zoom51");

  framework::OneStroke dots(*game.level, {.clip = "puz63", .dots = 4, .edges = {{1, 2}, {2, 3}, {3, 4}, {4, 1}, {1, 3}}, .everyEdge = false});
  dots.layOut();
  for (int dot : {3, 1, 2, 3, 4}) {
    EXPECT_FALSE(game.level->puzzle.solved()) << "before dot " << dot;
    game.click("puz63.q" + std::to_string(dot));
  }
  EXPECT_TRUE(game.level->puzzle.solved());
}
