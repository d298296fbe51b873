// Whoever doesn't hold, push or pull with a finger gets there by single touches.
#include <gtest/gtest.h>

#include <sstream>

#include "played.h"

namespace {

// Solves puzzles by clicks alone, each level along a written list of touches. The test starts the
// level in its zoomed scene, clicks the named parts of the clip in order and expects the puzzle to
// be solved at the end, but not before the last touch.
struct Way {
  int level;
  std::string clip, touches;  // a touch may stand for several: n3x4
};

const std::vector<Way> ways = {
    {19, "puzzle_19",
     "n4 n8 n8 n16 n12 n4 n13 n5 n14 n6 n15 n7 n16 n8 n8 n15 n7 n12 n6 n11 n5 n10 "
     "n4 n9 n3 n8 n8 n16 n9 n4 n10 n5 n11 n6 n12 n7 n16 n8 n8 n14 n7 n12 n6 n11 "
     "n5 n10 n4 n9 n2 n8 n8 n16 n9 n4 n10 n5 n11 n6 n12 n7 n16 n8 n8 n13 n7 n12 n6 n11 "
     "n5 n10 n4 n9 n1 n8 n8 n16 n9 n1 n10 n2 n11 n3 n12 n4 n16 n8 n8 n12"},
    {20, "puz11",
     "c2 swp1 c1x2 swp1 c1x2 swp1 c1 swp1 c2x3 swp1 c2x3 swp1 c1 swp1 c2x2 swp1 c1x2 swp1 c2 swp1 c1x2 swp1 c1 swp1 c1x3 "
     "swp1 c2x2 swp1"},
    {24, "puz11", "q4 q1 q5 q8 q4 q1 q2 q6 q7 q8 q9 q5 q1 q2 q6 q7 q8 q4 q1"},
    {35, "puz51", "n3 n5 n7 n12 n13 n16 n19 n21 n24"},
    {47, "puz11", "n1 n2 n3x4 n4x2 n5x7 n6x3 n7x10 n8x4 n9 n10x5 n11x4 n12x6"},
};

TEST(Taps, SolveWhatAFingerCanAlsoLead) {
  for (const Way& way : ways) {
    Played game(way.level, {{"saved", "saved"}, {"labelname", "zoom51"}});
    ASSERT_EQ(game.level->scenes.label(), "zoom51");

    std::istringstream touches(way.touches);
    for (std::string touch; touches >> touch;) {
      const size_t times = touch.find('x');
      // For n3x4 the x is at 2, so n3 is clicked four times; without an x the whole word is
      // clicked once. A name containing an x itself would be cut there.
      for (int left = times == std::string::npos ? 1 : std::stoi(touch.substr(times + 1)); left; --left) {
        EXPECT_FALSE(game.level->puzzle.solved()) << "level " << way.level << " before " << touch;
        game.click(way.clip + "." + touch.substr(0, times));
      }
    }
    game.wait(2400);
    EXPECT_TRUE(game.level->puzzle.solved()) << "level " << way.level;
  }
}

}  // namespace
