// A machine that waits for its button hums, but never through a panel, a pause or switched-off sounds.
#include <gtest/gtest.h>

#include "played.h"

TEST(Machine, HumsWhileItWaitsAndNothingLiesOverIt) {
  Played game(2, {{"saved", "saved"}, {"labelname", "zoom52"}, {"game2_5", 2}});
  framework::Level& level = *game.level;
  auto hums = [&] { return game.speakers.plays("mpuzanim2"); };
  auto second = [&] { game.wait(1000); };

  EXPECT_TRUE(hums());
  for (auto& panel : {game.host.exit_panel, game.host.mcHintPuzzleContainer, game.host.life_game1}) {
    panel->visible = true, second();
    EXPECT_FALSE(hums()) << panel->name;
    panel->visible = false, second();
    EXPECT_TRUE(hums()) << panel->name;
  }
  level.display.onclickMenu(), second();
  EXPECT_FALSE(hums()) << "menu";
  level.display.outMenu(), second();
  level.pauseGame();
  EXPECT_FALSE(hums()) << "pause";
  level.display.repausefun(), second();
  EXPECT_TRUE(hums());
  level.sound.soundActions1(), second();
  EXPECT_FALSE(hums()) << "sounds off";
  level.sound.soundActions1(), second();

  game.press("puz52.mc.bttn");
  EXPECT_TRUE(hums()) << "this one hums through its run";
  game.wait(3500);
  EXPECT_EQ(level.scenes.label(), "main1");
  EXPECT_FALSE(hums());
}
