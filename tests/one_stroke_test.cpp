// A stroke may also be asked to come by every dot, whatever edges stay open.
#include "framework/puzzles/one_stroke.h"

#include <gtest/gtest.h>

#include "host/plain_host.h"
#include "levels/levels.h"

TEST(OneStroke, EveryDotIsEnoughWhereNotEveryEdgeIsAsked) {
  stage::Speakers speakers("sounds");
  stage::Drawings drawings("art");
  stage::Catalogue catalogue("text");
  stage::Stage stage(speakers, drawings, catalogue);
  host::PlainHost host(stage);
  host.Game[10] = std::make_shared<nlohmann::json>(
      nlohmann::json{{"saved", "saved"}, {"labelname", "zoom3"}, {"game10_2", 2}, {"game10_9", 1}});
  auto level = levels::load(10, stage);
  host.load(*level, 10);
  ASSERT_EQ(level->scenes.label(), "zoom51");

  framework::OneStroke dots(*level, {.clip = "puz63", .dots = 4, .edges = {{1, 2}, {2, 3}, {3, 4}, {4, 1}, {1, 3}}, .everyEdge = false});
  dots.layOut();
  for (int dot : {3, 1, 2, 3, 4}) {
    EXPECT_FALSE(level->puzzle.solved()) << "before dot " << dot;
    const stage::Box b = level->clip("puz63.q" + std::to_string(dot)).bounds();
    const stage::Point middle = b.middle();
    stage.press(middle), stage.release(middle);
  }
  EXPECT_TRUE(level->puzzle.solved());
}
