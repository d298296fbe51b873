// Whoever watches a room, of every kind: one small level, in which any of them can be on duty.
#include <gtest/gtest.h>

#include "framework/proofread.h"
#include "played.h"

using namespace framework;
using json = nlohmann::json;

namespace {

// No guard is set here. with() copies this sheet and fills in one, so that what a test sees can
// come from that guard alone. Rooms main2, main3 and main4 each have one close-up.
const LevelSheet quiet = {
    .number = 98,
    .row = {"main1", "main2", "main3", "main4"},
    .views = {{.number = 1, .scene = "main3", .scale = 2}, {.number = 3, .scene = "main4", .scale = 2}, {.number = 4, .scene = "main2", .scale = 2}},
    .hotspots = {"zoom1", "zoom3", "zoom4"},
    .puzzle = {.back = "main2"},
    .door = {.condition = "puzzle7", .from = 3, .variable = "exit"},
};

struct GuardedLevel : Level {
  GuardedLevel(stage::Stage& stage, const LevelSheet& sheet) : Level(stage, sheet) {
    // The values stand below but are initialised before this body runs, so the props can be given
    // them here.
    props.add(Cover{.clip = "puz1", .progress = seen});
    props.add(Cover{.clip = "puz3", .progress = found});
    props.add(WayIn{.clip = "puz4", .progress = way, .free = [] { return true; }});
  }
  Value<int> seen{values, "seen"}, found{values, "found"}, way{values, "way"}, puzzle7{values, "puzzle7"}, exit{values, "exit"};
};

struct Game : Played<GuardedLevel> {
  // The factory holds a copy of the sheet, because the reference may have ended by the time a
  // level is built again.
  explicit Game(const LevelSheet& sheet, const json& record = json::object())
      : Played(98, record, [sheet](stage::Stage& stage) { return std::make_unique<GuardedLevel>(stage, sheet); }) {}
  void resume() { leave(), enter(); }
  void click(const std::string& name) {
    // A place that has just changed reports how long a touch there is still too early. That time
    // is passed first, with one millisecond to spare.
    if (const double look = stage.unseenFor(middle(name)); look > 0) wait(look + 1);
    Played::click(name);
  }
  void walk(const std::string& scene) { click(scene), wait(900); }
  void open(const std::string& hotspot) { click(hotspot), wait(600); }
  // Gives up after 300 ticks without failing, so the caller has to check something that depends on
  // the label.
  void until(const std::string& clip, const std::string& label) {
    for (int i = 0; i < 300 && !level->clip(clip).at(label); ++i) wait(stage::Clock::tick);
  }
  std::string seconds(const std::string& dial) { return level->clip(dial + ".clock1.runn.txt").words(); }
  bool shows(const std::string& clip) { return level->clip(clip).shownOnStage(); }
  bool caught() { return host.life_game1->visible; }
  std::string label() { return level->scenes.label(); }
};

// What differs between the guards: the watched room, the room where a caught player wakes up, the
// panel to be closed first, the dial with the seconds, and the button that puts the guard to rest.
// The tests take the fourth character of gadget as its number.
struct Kind {
  const char *name, *room, *safe, *notice, *dial, *gadget;
  LevelSheet sheet;
};

// The member pointer picks which guard goes on duty. Without a second argument it gets the
// defaults of GuardSheet.
LevelSheet with(std::optional<GuardSheet> LevelSheet::*who, GuardSheet guard = {}) {
  LevelSheet sheet = quiet;
  sheet.*who = std::move(guard);
  return sheet;
}

const std::vector<Kind>& kinds() {
  static const std::vector<Kind> all = {
      {"cameras", "main3", "main4", "mid_text", "time_pan1", "use1", with(&LevelSheet::cameras)},
      {"second cameras", "main2", "main4", "mid_text1", "time_pan10", "use1", with(&LevelSheet::secondCameras)},
      {"alarm", "main2", "main1", "alarm_pan", "time_pan10", "use3", with(&LevelSheet::alarm)},
      {"patrol", "main4", "main2", "dress_pan", "time_pan4", "use2", with(&LevelSheet::patrol)},
      {"dog", "main3", "main4", "mid_text", "time_pan1", "use4", with(&LevelSheet::dog)},
  };
  return all;
}

// Tries main2, main3 and main4 in turn and stops at the room: from main1 to main3 it walks through
// main2. It cannot lead to main1, and clicks nothing if the player is there already.
void goTo(Game& game, const std::string& room) {
  for (int scene = 2; scene <= 4 && game.label() != room; ++scene) game.walk("main" + std::to_string(scene));
}

}  // namespace

TEST(Proofreader, SaysWhatNobodyDrewAndWhatTheSheetLacks) {
  const Numbered answer{1, 2};
  // Both names are wrong on purpose: main4 exists but has no cameras drawn, and main5 does not
  // exist at all.
  Game game(with(&LevelSheet::cameras, {.scene = "main4", .safe = "main5"}));
  game.level->shows("e", answer);
  // Capturing starts after the level is built, so the text holds what proofread() itself prints.
  testing::internal::CaptureStderr();
  proofread(*game.level);
  const std::string said = testing::internal::GetCapturedStderr();
  // Each message is searched for by itself, so their order and further messages do not matter.
  for (auto line : {"level 98: no drawing has a clip `e1`, in which `shows(\"e\", ...)` could tell its answer\n",
                    "level 98: `main4` has no clip `cam1`\n", "level 98: `main4` has no clip `cam2`\n",
                    "level 98: `.cameras = GuardSheet{.safe = ...}` has to say where one wakes up: now it is `main5`, which neither `.row` nor `.views` has\n"})
    EXPECT_NE(said.find(line), said.npos) << line << "is missing in\n" << said;
}

TEST(Guards, GiveNoticeThenTenSecondsAndAnOfferToGoOn) {
  for (const Kind& kind : kinds()) {
    SCOPED_TRACE(kind.name);
    Game game(kind.sheet);
    goTo(game, kind.room);
    // Longer than the ten seconds that the player gets, so a count that ran behind the notice
    // would show.
    game.wait(15000);
    ASSERT_FALSE(game.caught()) << "nobody counts while the notice is read";
    game.click(std::string(kind.notice) + ".close_btn");
    game.wait(5000);
    EXPECT_EQ(game.seconds(kind.dial), "5");
    // Five seconds are left. The panel and then the hint page each stay up for five more, either
    // of which would use them up if the count went on.
    game.host.mcSkipPuzzleContainer->visible = true;
    game.wait(5000);
    game.host.mcSkipPuzzleContainer->visible = false;
    game.level->clip("mcHintContainer").visible = true;
    game.wait(5000);
    game.level->clip("mcHintContainer").visible = false;
    EXPECT_EQ(game.seconds(kind.dial), "5") << "panels and pages hold the seconds";
    // The remaining five seconds and 2.5 more, so that the catch itself has happened too.
    game.wait(7500);
    ASSERT_TRUE(game.caught());
    game.click("life_game1.yes_btn1");
    EXPECT_EQ(game.label(), kind.safe);
    EXPECT_FALSE(game.caught());
    game.level->lifecontinue();
    EXPECT_EQ(game.label(), kind.safe) << "a second answer counts for nothing";
  }
}

TEST(Guards, GoToRestWithTheirGadgetAlsoUnderTheNotice) {
  for (const Kind& kind : kinds()) {
    SCOPED_TRACE(kind.name);
    Game game(kind.sheet);
    game.click(kind.gadget);
    // The host logs its calls by name and number, so for use1 this looks for "useobject_mainfun
    // 1". A count of zero is false.
    EXPECT_FALSE(std::count(game.host.calls.begin(), game.host.calls.end(), "useobject_mainfun " + std::string(1, kind.gadget[3]))) << "of no use elsewhere";
    goTo(game, kind.room);
    ASSERT_TRUE(game.shows(kind.notice));
    game.click(kind.gadget);
    EXPECT_FALSE(game.shows(kind.notice));
    // Three times what an awake guard would allow.
    game.wait(30000);
    EXPECT_FALSE(game.caught());
    EXPECT_FALSE(game.level->guards.awake(kind.room));
    game.resume();
    EXPECT_FALSE(game.level->guards.awake(kind.room)) << "also after a pause of days";
  }
}

TEST(Guards, AnswersThatComeLateMoveNobody) {
  Game game(with(&LevelSheet::cameras));
  // The host keeps these two answers back until the test gives them, which leaves time to do
  // something else in between.
  game.host.answer("useobject_mainfun", host::PlainHost::later);
  game.host.answer("lifeAd", host::PlainHost::later);
  goTo(game, "main3");
  game.click("use1");
  game.walk("main2");
  game.host.answer("useobject_mainfun", host::PlainHost::yes);
  EXPECT_TRUE(game.level->guards.awake("main3")) << "the player has gone on";
  // The late answer did not put the cameras to rest, so their notice is still up and the count
  // starts once it is closed.
  game.walk("main3");
  game.click("mid_text.close_btn");
  game.wait(11000);
  ASSERT_TRUE(game.caught());
  game.click("life_game1.yes_btn1");
  game.host.answer("lifeAd", host::PlainHost::no);
  ASSERT_EQ(game.label(), "Fail");
  game.click("playagnbtn1");
  ASSERT_EQ(game.label(), "main1");
  // Both calls are answers that belong to the lost play. The new one stands in main1 and must stay
  // there.
  game.level->lifecontinue1();
  game.level->level_skipfun(true);
  EXPECT_EQ(game.label(), "main1") << "that was the play before";
}

// ---------------------------------------------------------------- rests that end

TEST(Rest, EndsWhereverThePlayerIs) {
  // The cameras throw the player out of close-up 1 and the alarm out of 51. Where the player ends
  // up thus tells whose rest was over.
  LevelSheet both = with(&LevelSheet::cameras, {.thrownOutOf = {1}});
  both.alarm = GuardSheet{.thrownOutOf = {51}};
  struct Case {
    const char *name, *at;
    json more;
    const char* leadsTo;
  };
  const Case cases[] = {
      {"cameras, in their close-up", "zoom1", {{"alarm1", true}, {"puzzle13", 460}}, "main3"},
      {"bell, in the big puzzle", "zoom51", {{"way", 1}, {"alarm10", true}, {"puzzle39", 530}}, "main2"},
      {"cameras, in the big puzzle", "zoom51", {{"way", 1}, {"alarm1", true}, {"puzzle13", 460}}, "zoom51"},
      {"both, in a room of neither", "main4", {{"alarm1", true}, {"puzzle13", 460}, {"alarm10", true}, {"puzzle39", 530}}, "main4"},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.name);
    json record = {{"saved", "saved"}, {"labelname", c.at}, {"puzzle10", 1}, {"puzzle41", 1}};
    // The case's own entries go on top of the common ones; a key in both would take the case's
    // value.
    record.update(c.more);
    Game game(both, record);
    ASSERT_EQ(game.label(), c.at);
    // Stops as soon as the room changes. The cases in which nobody is moved use up all six
    // seconds.
    for (int i = 0; i < 60 && game.label() == c.at; ++i) game.wait(100);
    EXPECT_EQ(game.label(), c.leadsTo);
    // This bears on the cases that begin with alarm1. For the bell alone the last term is false
    // and the check passes by itself.
    EXPECT_FALSE(game.level->guards.in("main3") && !game.level->guards.awake("main3") && c.more.contains("alarm1"));
    EXPECT_TRUE(game.level->input.free());
    game.wait(1000);
    EXPECT_FALSE(game.caught()) << "all ten seconds are left";
  }
}

TEST(Rest, OnceSpentKeepsTheCloseUpsShutUntilTheNextOne) {
  // Starts in the room with no rest behind it, so the first visit to the close-up shows that the
  // option alone shuts nothing.
  Game game(with(&LevelSheet::cameras, {.thrownOutOf = {1}, .spentJamCloses = true}), {{"saved", "saved"}, {"labelname", "main3"}, {"puzzle10", 1}});
  game.open("zoom1");
  EXPECT_EQ(game.label(), "zoom1") << "nothing is spent yet";
  game.click("downbt"), game.wait(700);
  game.click("use1");
  game.walk("main2");
  // Outlasts the rest while the player is in main2. Back in main3 the close-up stays shut until
  // the gadget is used again.
  game.wait(62000);
  game.walk("main3");
  game.open("zoom1");
  EXPECT_EQ(game.label(), "main3");
  game.click("use1");
  game.open("zoom1");
  EXPECT_EQ(game.label(), "zoom1");
}

// ---------------------------------------------------------------- the patrol

struct PatrolRoom : testing::Test {
  Game game{with(&LevelSheet::patrol), {{"saved", "saved"}, {"labelname", "main4"}}};
  // Waits for the label at which he looks away, then crosses. The second tap comes during or after
  // the run and must not start another one back; the last wait lets the run end.
  void run() {
    game.until("police", "a1");
    game.click("escape_dr"), game.wait(600), game.click("escape_dr");  // once is enough
    game.wait(800);
  }
};

TEST_F(PatrolRoom, IsCrossedInHisCapWhileHeLooksAway) {
  game.click("use2");
  game.wait(1000);
  game.open("zoom3");
  EXPECT_EQ(game.label(), "main4") << "he would see it";
  // At a2 he is watching: a tap on the gate must start no run, which would have taken the input
  // away.
  game.until("police", "a2");
  EXPECT_EQ(game.level->clip("escape_dr.eye").frame(), 1);
  game.click("escape_dr");
  EXPECT_TRUE(game.level->input.free()) << "the eye is open";
  run();
  EXPECT_TRUE(game.shows("main3.arrow_not"));
  game.walk("main3");
  EXPECT_EQ(game.label(), "main4") << "the way back leads through the gate";
  game.resume();
  game.open("zoom3");
  EXPECT_EQ(game.label(), "zoom3") << "also after a pause";
  // Takes what the close-up has to offer, which is why the second crossing finds hidezm gone.
  game.click("puz3"), game.wait(500), game.click("downbt"), game.wait(1200);
  run();
  EXPECT_FALSE(game.shows("hidezm")) << "nothing is left to do there";
  game.walk("main3");
  EXPECT_EQ(game.label(), "main3");
}

TEST_F(PatrolRoom, ARunThatWasLeftHasArrived) {
  game.click("use2");
  // The first run leads beyond the gate and the second one back, and leaving the level 300 ms into
  // either counts as having finished it.
  for (bool beyond : {true, false}) {
    game.until("police", "a1");
    game.click("escape_dr");
    game.wait(300);
    game.resume();
    EXPECT_EQ(game.shows("main3.arrow_not"), beyond);
    EXPECT_TRUE(game.level->input.free());
  }
}

TEST_F(PatrolRoom, NoDamagedRecordLocksThePlayerIn) {
  // Combinations of flags that contradict each other or lack their partner. From any of them the
  // player must still get out to main3.
  for (const json& damage : {json{{"chara2", true}}, json{{"chara2", true}, {"chara3", true}, {"chara1", true}}, json{{"chara3", true}}}) {
    json record = {{"saved", "saved"}, {"labelname", "main4"}, {"puzzle23", 1}};
    record.update(damage);
    Game again(with(&LevelSheet::patrol), record);
    again.walk("main3");
    EXPECT_EQ(again.label(), "main3") << record;
  }
}

TEST(Dog, ComesAndLicksAndForgivesForABone) {
  Game game(with(&LevelSheet::dog), {{"saved", "saved"}, {"labelname", "main3"}, {"puzzle10", 1}});
  EXPECT_TRUE(game.level->clip("dog12").at("a2"));
  EXPECT_TRUE(game.speakers.plays("barking"));
  // The ten seconds are over and he has reached a3, but the player is caught only within the next
  // second.
  game.wait(10600);
  EXPECT_TRUE(game.level->clip("dog12").at("a3"));
  game.wait(1000);
  ASSERT_TRUE(game.caught());
  game.click("life_game1.yes_btn1");
  game.walk("main3");
  EXPECT_TRUE(game.level->clip("dog12.d1").playing()) << "he barks again the second time";
  game.click("use4");
  EXPECT_TRUE(game.level->clip("dog12").at("a1"));
  EXPECT_FALSE(game.shows("arrow_not"));
  EXPECT_FALSE(game.speakers.plays("barking"));
}
