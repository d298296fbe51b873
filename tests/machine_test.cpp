// A machine that waits for its button hums, but never through a panel, a pause or switched-off sounds.
#include <gtest/gtest.h>

#include "host/plain_host.h"
#include "levels/levels.h"

TEST(Machine, HumsWhileItWaitsAndNothingLiesOverIt) {
  stage::Speakers speakers("sounds");
  stage::Drawings drawings("art");
  stage::Catalogue catalogue("text");
  stage::Stage stage(speakers, drawings, catalogue);
  host::PlainHost host(stage);
  host.Game[2] = std::make_shared<nlohmann::json>(nlohmann::json{{"saved", "saved"}, {"labelname", "zoom52"}, {"game2_5", 2}});
  auto level = levels::load(2, stage);
  host.load(*level, 2);
  auto hums = [&] { return speakers.plays("mpuzanim2"); };
  auto second = [&] { stage.advance(1000); };

  EXPECT_TRUE(hums());
  for (auto& panel : {host.exit_panel, host.mcHintPuzzleContainer, host.life_game1}) {
    panel->visible = true, second();
    EXPECT_FALSE(hums()) << panel->name;
    panel->visible = false, second();
    EXPECT_TRUE(hums()) << panel->name;
  }
  level->display.onclickMenu(), second();
  EXPECT_FALSE(hums()) << "menu";
  level->display.outMenu(), second();
  level->pauseGame();
  EXPECT_FALSE(hums()) << "pause";
  level->display.repausefun(), second();
  EXPECT_TRUE(hums());
  level->sound.soundActions1(), second();
  EXPECT_FALSE(hums()) << "sounds off";
  level->sound.soundActions1(), second();

  const stage::Box button = level->clip("puz52.mc.bttn").bounds();
  stage.press(button.middle());
  EXPECT_TRUE(hums()) << "this one hums through its run";
  stage.advance(3500);
  EXPECT_EQ(level->scenes.label(), "main1");
  EXPECT_FALSE(hums());
}
