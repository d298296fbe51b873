// What every level does the same way, seen through a small one: a book that opens a box, a lock of two
// wheels behind a lid, and a door.
#include "framework/level.h"

#include <gtest/gtest.h>

#include "framework/puzzles/wheels.h"
#include "played.h"

using namespace framework;
using json = nlohmann::json;

namespace {

// The numbers and names here are what the tests count on: 99 comes first in host calls such as
// "deductHintPuzzleCoins 99 1 0", view 2 is opened from main1 and view 3 from main2. Item 1
// dropped on puz2 in zoom2 takes "box" from 0 to 1, and the door needs "lock" at 2. Designated
// initializers must keep the order in which LevelSheet declares its fields.
const LevelSheet small = {
    .number = 99,
    .row = {"main1", "main2"},
    .views = {{.number = 2, .scene = "main1", .scale = 2}, {.number = 3, .scene = "main2", .scale = 1.5}},
    .hotspots = {"zoom2", "zoom3"},
    .puzzle = {.variable = "machine"},
    .door = {.condition = "lock", .from = 2, .variable = "exit"},
    .drops = {{.where = "zoom2", .item = 1, .target = "puz2", .label = "a1", .variable = "box", .sound = "slide"}},
};

// The fields below are built before the constructor's body runs, so its scripts and the Box can
// already use them. Progress lives in numbers: book is 0 until it is taken and 2 once it has
// arrived, box is 1 when the book has been used on it, and lock goes from 0 (covered) over 1 (lid
// open) to 2 (solved).
struct SmallLevel : Level {
  explicit SmallLevel(stage::Stage& stage) : Level(stage, small) {
    // Run for the state the values give, so that a book already taken does not lie there again
    // when the scene is shown anew or a saved game begins.
    scenes.script("puz1", "a1", [this] {
      if (book < 1) use.object_takenfun(clip("puz1"), 1, book);
      else scenes.hide("puz1");
    });
    scenes.script("puz2", "a1", [this] { if (box >= 1) clip("puz2").gotoAndStop("a2"); });
    // The lid and the wheels share one value: opening the lid makes lock 1, the right wheels make
    // it 2, and leaving at 1 puts it back to 0.
    props.add(Box{.clip = "puz3", .progress = lock, .lock = wheels, .clueSeen = [] { return true; }, .closes = 100});
  }
  // What to offer depends on where the player stands: the item inside zoom2, a way back to main1
  // from zoom3, otherwise hint 1 or 2 of the room. The hint tests expect exactly these numbers in
  // the host's calls.
  Hint HintCountFun1() override {
    if (at("zoom2")) return itemHint(1, 7);
    // Two numbers matter here: 1 is the hint that is asked for, the same as in main1, while 8 is
    // one that may have been bought before and then still leads out, as "998" in ZSarrShownHint.
    if (at("zoom3")) return wayOut("main1", 1, 8);
    return sceneHint(at("main1") ? 1 : 2);
  }
  // The strings are the keys under which saved records carry these values, and the ones the sheet
  // names as condition or variable. A changed string would cut that link without a compile error.
  Value<int> book{values, "book"}, box{values, "box"}, lock{values, "lock"}, machine{values, "machine"}, exit{values, "exit"};
  // Both wheels begin at 1 and have four signs, so one press of n1 (1 to 2) and two of n2 (1 to 3)
  // give the answer.
  Wheels wheels{*this, {.answer = {2, 3}}};
};

// Game<Level> without a number plays level 15; the other tests name the level they need.
template <class L, int levelNumber = 15>
struct Game : Played<L> {
  explicit Game(const json& record = json::object()) : Played<L>(levelNumber, record) {}
  // Compares whole strings, arguments included, and is true however often the call was made. Order
  // and number of calls have to be tested in another way.
  bool called(const std::string& call) { return std::ranges::count(this->host.calls, call); }
};

// The small level has no place among the numbered ones, so it hands over a function that builds
// it, and 99 in place of the template's 15. The specialization has to stand before the first test
// that uses it, or the general constructor would be instantiated.
template <>
Game<SmallLevel>::Game(const json& record)
    : Played(99, record, [](stage::Stage& stage) { return std::make_unique<SmallLevel>(stage); }) {}

// ---------------------------------------------------------------- items

TEST(Items, AreTakenDraggedAndUsed) {
  Game<SmallLevel> game;
  SmallLevel& level = *game.level;
  // Taking the book starts a flight that holds the input; only after it has landed is book 2 and
  // the item listed in the record.
  game.click("puz1");
  EXPECT_FALSE(level.input.free()) << "while the book flies";
  game.wait(600);
  EXPECT_EQ(level.book, 2);
  EXPECT_EQ(game.record()["invFrameHint"], json({1}));
  EXPECT_EQ(level.clip("i1").frame(), 1);
  EXPECT_DOUBLE_EQ(level.clip("mcContent").y, 444.2);

  game.open("zoom2");
  // The short wait between move and release lets the stage run on while the item hangs at the new
  // place. The release names the same point, so where it is let go is where it was dragged.
  auto drag = [&](stage::Point to) {
    game.press("i1");
    game.stage.move(to);
    game.wait(40);
    game.stage.release(to);
  };
  // Read before the first drag, as the place to which each failed drop must bring the item back.
  const stage::Point home = game.middle("i1");
  const Clip& frame = level.clip("inventoryUI.cell1");
  drag({60, 300});
  EXPECT_EQ(level.box, 0);
  EXPECT_EQ(game.middle("i1").x, home.x) << "dropped on nothing, it goes home";
  EXPECT_EQ(frame.frame(), 1) << "and isn't chosen";
  drag({400, 20});
  EXPECT_EQ(game.middle("i1").x, home.x) << "nothing may be dragged onto the display";
  game.click("i1");
  EXPECT_EQ(frame.frame(), 2) << "a tap chooses it";
  // Leaving the stage with the item pressed ends the press and also undoes the choice made by the
  // tap before. That is why the tap on puz2 that follows changes nothing.
  game.press("i1"), game.stage.leave();
  EXPECT_EQ(frame.frame(), 1) << "let go beside the window";
  game.click("puz2");
  EXPECT_EQ(level.box, 0);
  game.wait(500);
  // This drop matches the sheet's entry for zoom2, item 1 and puz2: box becomes 1 and the item
  // leaves the list, after which the empty bar folds away.
  drag(game.middle("puz2"));
  EXPECT_EQ(level.box, 1);
  EXPECT_TRUE(level.inventory.invFrameHint->empty());
  game.wait(2000);
  EXPECT_TRUE(level.clip("puz2").at("a2"));
  EXPECT_TRUE(level.clip("invbtn").visible) << "the empty bar has closed";
}

TEST(Items, DroppedOnAThingOfTheRoomShowItFromCloseBy) {
  Game<SmallLevel> game;
  game.click("puz1"), game.wait(600);
  game.press("i1");
  // Here the hotspot in main1 is the target, not the box inside the view. The drop opens the view
  // but must not use the item, so box stays 0.
  game.stage.move(game.middle("zoom2")), game.wait(40);
  game.stage.release(game.middle("zoom2")), game.wait(700);
  EXPECT_TRUE(game.level->at("zoom2"));
  EXPECT_EQ(game.level->box, 0);
}

TEST(Items, AreUsedByATapOnEachToo) {
  Game<SmallLevel> game;
  game.click("puz1"), game.wait(600);
  game.open("zoom2");
  // The same target is tapped twice: before the choice it must do nothing, after it the item is
  // used just as by a drop.
  game.click("puz2");
  EXPECT_EQ(game.level->box, 0) << "nothing has been chosen yet";
  game.wait(600);
  game.click("i1");
  game.click("puz2");
  EXPECT_EQ(game.level->box, 1);
}

TEST(Items, WhatMissesOneClicksOnceWhenTouched) {
  Game<Level, 16> works({{"saved", "saved"}, {"labelname", "zoom3"}});
  works.wait(600);
  // Forgets what was heard at the start, so that the comparison below proves one click and no
  // second sound from the same touch.
  works.speakers.played.clear();
  works.press("puz3");
  EXPECT_EQ(works.speakers.played, std::vector<std::string>{"click_1"});
  EXPECT_EQ(works.level->clip("start_text").frame(), 9) << "what is wrong with it";
}

TEST(Items, DroppedOnTheDarkCloseAnEmptiedCloseUp) {
  Game<Level, 5> game({{"saved", "saved"}, {"labelname", "zoom1"}});
  game.click("puz1"), game.wait(600);
  game.press("i1");
  game.stage.move({150, 250}), game.wait(40);
  game.stage.release({150, 250}), game.wait(1300);
  EXPECT_TRUE(game.level->at("main2"));
}

// With puzzle1 at 0 something is left to take, and a tap beside the view must keep it open; once
// it is taken, or was so in the saved game, the same tap closes it.
TEST(Items, LeaveADarkCloseUpWhichAnyTouchCloses) {
  for (const int taken : {0, 2}) {
    // The first point names its type because bare braces give the loop nothing to deduce it from.
    // The second lies left of zero, so touches beyond the stage's edge count as well.
    for (const stage::Point beside : {stage::Point{150, 250}, {-40, 250}, {150, 470}}) {
      Game<Level, 5> game({{"saved", "saved"}, {"labelname", "zoom1"}, {"puzzle1", taken}});
      const auto tap = [&] { game.stage.press(beside), game.stage.release(beside), game.wait(600); };
      if (!taken) {
        tap();
        EXPECT_TRUE(game.level->at("zoom1"));
        game.click("puz1"), game.wait(600);
      }
      tap();
      EXPECT_TRUE(game.level->at("main2")) << beside.x << " " << beside.y;
    }
  }
}

TEST(Items, ComeBackWithASavedGame) {
  // Starting at 59 seconds, one more second must carry over into the minutes: 60 is shown as
  // 01:00.
  Game<SmallLevel> game({{"saved", "saved"}, {"labelname", "main2"}, {"book", 2}, {"invFrameHint", {1}}, {"timeCount", 59}});
  EXPECT_TRUE(game.level->at("main2"));
  EXPECT_TRUE(game.level->clip("mcContent").visible);
  EXPECT_TRUE(game.level->clip("i1").visible);
  game.wait(1000);
  EXPECT_EQ(game.level->display.hud("timeText").words(), "01:00");
  Game<Level, 5> later({{"saved", "saved"}, {"labelname", "main2"}, {"puzzle1", 2}, {"puzzle2", 1}});
  EXPECT_FALSE(later.level->clip("i1").visible) << "it has been used";
}

TEST(Items, AHandShowsWhereTheyAreNeeded) {
  Game<SmallLevel> game;
  game.click("puz1"), game.wait(600);
  game.open("zoom2");
  EXPECT_EQ(game.level->hints.next().kind, Hint::item);
  game.click("Bghint");
  // The numbers are the level, the hint and the item, as itemHint(1, 7) in SmallLevel gives them.
  // A room's hint has 0 in the last place.
  EXPECT_TRUE(game.called("deductHintPuzzleCoins 99 7 1"));
  EXPECT_TRUE(game.level->clip("InvenHintpath_mc").visible);
  EXPECT_FALSE(game.level->input.free());
  game.wait(950);
  EXPECT_TRUE(game.level->input.free());

  // Hint 2 stands in arrShownHint as already shown, so the item hint that follows from it must not
  // cost anything again.
  Game<Level, 49> castle({{"saved", "saved"}, {"labelname", "main2"}, {"puzzle1", 1}, {"puzzle26", 1}, {"puzzle2", 2},
                          {"invFrameHint", {1}}, {"puzzle21", 1}, {"alarm10", true}, {"arrShownHint", {2}}});
  const Hint hint = castle.level->HintCountFun1();
  EXPECT_EQ(hint.kind, Hint::item);
  EXPECT_TRUE(castle.level->hints.isFree(hint)) << "the way there was paid for";
}

// ---------------------------------------------------------------- locks and input

TEST(Locks, ASolvedLockStaysSolved) {
  Game<SmallLevel> game;
  SmallLevel& level = *game.level;
  game.walk("main2");
  game.open("zoom3");
  game.click("puz3"), game.wait(400);
  EXPECT_EQ(level.lock, 1);
  // Four presses bring the second wheel back to 1. The three presses after them then set 2 and 3,
  // with no wait in between, so presses made during a turn have to be counted.
  for (int sign = 1; sign <= 4; ++sign) game.click("n2");  // once round
  game.click("n1"), game.click("n2"), game.click("n2");
  EXPECT_EQ(level.lock, 2) << "a quick thumb loses no press, and the last one is saved at once";
  game.wait(150);
  game.click("downbt");  // too late to cover it again
  game.wait(3000);
  EXPECT_EQ(level.lock, 2);
  EXPECT_TRUE(level.at("main2")) << "the view closes by itself";
  // With lock at 2 the sheet's door condition holds, so coming back to main1 ends the level
  // without a further click.
  game.walk("main1");
  game.wait(1000);
  EXPECT_TRUE(level.at("cong"));
}

TEST(Locks, AHalfOpenLockIsCoveredAgain) {
  Game<SmallLevel> game;
  game.walk("main2");
  game.open("zoom3");
  game.click("puz3"), game.wait(400);
  // Leaving with the lid open but the wheels unsolved must undo the lid in both places, in the
  // value and in the clip.
  game.click("downbt"), game.wait(1100);
  EXPECT_EQ(game.level->lock, 0);
  EXPECT_TRUE(game.level->clip("puz3").at("a1"));
}

TEST(Locks, APinThatIsPulledBeyondItsEndStaysThere) {
  Game<Level, 45> game({{"saved", "saved"}, {"labelname", "zoom3"}, {"puzzle1", 2}, {"puzzle4", 1}});
  game.wait(1500);
  const Clip& pin = game.level->clip("puz3.a1");
  for (int pulls = 0; pulls < 2; ++pulls) {
    // Looked up anew in each round, since the first pull has moved the pin. The second pull starts
    // from its end and must not carry it on to another frame.
    const stage::Point from = game.middle("puz3.a1");
    game.stage.press(from), game.stage.move({from.x, 10}), game.stage.release({from.x, 10});
    game.wait(300);
    EXPECT_EQ(pin.frame(), pin.frames() - 1);
  }
}

TEST(Locks, AButtonThatSpringsBackMissesNoQuickPress) {
  Game<Level, 22> game(
      {{"saved", "saved"}, {"labelname", "zoom3"}, {"chara1", true}, {"chara2", true}, {"puzzle1", 1}, {"puzzle4", 1}});
  // Sixty milliseconds between presses is meant to be shorter than the button's way back; all four
  // must count for puzzle4 to reach 2.
  for (const char* button : {"puz3.q2", "puz3.q1", "puz3.q1", "puz3.q2"}) game.click(button), game.wait(60);
  EXPECT_EQ(game.level->variable("puzzle4"), 2);
}

// 22's order begins with the button that may also be the wrong one: pressed then, it begins anew.
TEST(Locks, AWrongPressSoundsWrongAlsoIfItBeginsTheOrder) {
  Game<Level, 22> game(
      {{"saved", "saved"}, {"labelname", "zoom3"}, {"chara1", true}, {"chara2", true}, {"puzzle1", 1}, {"puzzle4", 1}});
  // The order is q2, q1, q1, q2. The second q2 is wrong as a second press but counts as a new
  // first one, so the q1 after it sounds right again.
  for (auto [button, sound] : {std::pair{"puz3.q2", "rotation_1"}, {"puz3.q2", "wrongString2_1"}, {"puz3.q1", "rotation_1"}}) {
    game.speakers.played.clear();
    game.click(button), game.wait(200);
    EXPECT_EQ(game.speakers.played, std::vector<std::string>{sound});
  }
}

// The padlock of level 35 melts as soon as the player comes by, and from the start for whoever looks closer.
TEST(Levers, OneThatMovesByItselfCountsOnceItHasMoved) {
  Game<Level, 35> game({{"saved", "saved"}, {"labelname", "main1"}, {"puzzle7", 3}});
  game.wait(500);
  game.open("zoom5");
  game.wait(300);
  EXPECT_TRUE(game.level->clip("puz5").playing());
  // While the clip still plays the value must stay below 2. It changes when the movement is over,
  // and the view then closes by itself.
  EXPECT_LT(game.level->variable("puzzle8"), 2);
  game.wait(3800);
  EXPECT_EQ(game.level->scenes.label(), "main1");
  EXPECT_EQ(game.level->variable("puzzle8"), 2);
  game.click("doora1");
  game.wait(3000);
  EXPECT_EQ(game.level->scenes.label(), "cong");
}

TEST(InputLock, OnlyTheTransitionItselfEndsItsHold) {
  Game<SmallLevel> game;
  SmallLevel& level = *game.level;
  // Two calls to lock and one to unlock leave the input free: this is a flag and not a counter.
  level.input.enablefalse(), level.input.enablefalse(), level.input.enabletrue();
  EXPECT_TRUE(level.input.free()) << "scripts have one plain flag";
  // A walk holds the input on its own account, so a script that calls enabletrue in the middle of
  // it must not let touches through.
  game.click("main2");
  level.input.enabletrue();
  EXPECT_FALSE(level.input.free()) << "a walk goes on";
  game.wait(1600);
  EXPECT_TRUE(level.input.free());
  // A hold that nobody ends would block the game for good; changing the scene drops it.
  level.input.hold();
  level.scenes.go("main1");
  EXPECT_TRUE(level.input.free()) << "what held the last scene holds no other";
}

TEST(InputLock, APausedGameCanAlwaysGoOn) {
  Game<SmallLevel> game;
  game.level->input.hold();
  game.level->pauseGame();
  game.wait(5000);
  EXPECT_EQ(game.level->ending.timeCount, 0);
  // The pause button has to work although the input is still held, or the player could not get out
  // of the pause.
  game.click("pauseMc.MC");
  EXPECT_FALSE(game.level->display.pausevar);
}

TEST(Scenes, LateStepsStayInTheirScene) {
  Game<SmallLevel> game;
  bool happened = false;
  // Due after two seconds, but the scene is left before that. The wait of three seconds goes past
  // the due time to show that the step was dropped and not merely late.
  game.level->after(2000, [&] { happened = true; });
  game.walk("main2");
  game.wait(3000);
  EXPECT_FALSE(happened);
}

// In level 21, a close-up in the watched room shuts when a saved game begins there.
TEST(Scenes, ACloseUpOpensWhileAnotherOneCloses) {
  Game<Level, 21> game({{"saved", "saved"}, {"labelname", "main3"}, {"puzzle9", 1}, {"puzzle10", 1}});
  game.open("zoom1");
  // After 200 milliseconds zoom1 is still closing. The end of that closing must not put its own
  // scene in place of zoom2.
  game.click("downbt"), game.wait(200);
  game.open("zoom2"), game.wait(1000);
  EXPECT_EQ(game.level->scenes.label(), "zoom2");
}

TEST(Messages, AnEarlierOneDoesNotHideTheNext) {
  Game<SmallLevel> game;
  // The loop waits a second after each message, so at the check the first is 2000 milliseconds old
  // and the second 1000. A message is gone after 1600, as the last wait shows, so the first one's
  // timer has run out by then and must not have cleared the second.
  for (int tap = 1; tap <= 2; ++tap, game.wait(1000)) game.level->display.text_funs(3);
  EXPECT_EQ(game.level->clip("start_text").frame(), 3);
  game.wait(600);
  EXPECT_EQ(game.level->clip("start_text").frame(), 1);
  EXPECT_FALSE(game.record().contains("textid")) << "the next game has other timers";
}

TEST(Messages, StandWhereNothingWasTouched) {
  Game<SmallLevel> game;
  // One touch is high and one low on the stage, so the words have to change places to keep more
  // than 100 away from both.
  for (double y : {80, 330}) {
    game.stage.press({400, y}), game.stage.release({400, y});
    game.level->display.text_funs(3);
    const stage::Box words = game.level->clip("start_text.txt1").bounds();
    EXPECT_GT(std::abs(words.middle().y - y), 100);
  }
}

TEST(Puzzle, ASkippedOneShowsHowItIsRight) {
  Game<Level> game({{"saved", "saved"}, {"labelname", "zoom4"}, {"puzzle4", 2}, {"puzzle6", 1}});
  // The record names zoom4, but with these values the game must begin at the puzzle itself.
  // Without that the skip button would mean nothing, so the test stops here.
  ASSERT_EQ(game.level->scenes.label(), "zoom51");
  game.click("skipbtn");
  for (int bar = 1; bar <= 5; ++bar) EXPECT_EQ(game.level->clip("puz11.a" + std::to_string(bar)).frame(), 3) << bar;
}

TEST(Puzzle, TheMenuAnswersWhileTheSolutionPlays) {
  Game<Level, 3> game({{"saved", "saved"}, {"labelname", "zoom51"}, {"game3_3", 2}});
  game.wait(500);
  // The solution holds the input for the scene while it plays; the menu must answer in spite of
  // that.
  EXPECT_FALSE(game.level->input.free());
  game.click("Menu"), game.wait(500);
  EXPECT_TRUE(game.level->display.menuOpen());
  game.click("menuPanel.cbtn");
  EXPECT_FALSE(game.level->display.menuOpen());
}

TEST(Puzzle, NoHelpIsSoldWhileTheLastPieceArrives) {
  for (const char* help : {"skipbtn", "videobtn", "paidhint"}) {
    Game<Level, 43> game({{"saved", "saved"}, {"labelname", "zoom51"}, {"puzzle4", 2}, {"puzzle6", 1}});
    // These sixteen moves solve the puzzle, but without a wait the last piece is still on its way
    // and solved() is false. A click on help in that moment must finish the puzzle instead of
    // selling something.
    for (int place : {11, 10, 14, 9, 5, 11, 13, 5, 12, 14, 8, 12, 9, 8, 10, 13}) game.click("puz11.a" + std::to_string(place));
    EXPECT_FALSE(game.level->puzzle.solved());
    game.host.calls.clear();
    game.click(help);
    EXPECT_TRUE(game.level->puzzle.solved()) << help;
    for (const std::string& call : game.host.calls) EXPECT_FALSE(call.starts_with("deduct")) << call;
  }
}

TEST(Puzzle, OneThatHasEndedLeadsBackToTheWholeScene) {
  // At 3 the puzzle is over, so a game saved in its view must not begin there again.
  Game<Level> game({{"saved", "saved"}, {"labelname", "zoom51"}, {"puzzle7", 3}});
  EXPECT_TRUE(game.level->at("main1"));
  EXPECT_TRUE(game.level->clip("invbtn").visible) << "the puzzle's own buttons lie there still";
}

// ---------------------------------------------------------------- saved games

TEST(SavedGames, AnythingInThemGivesAPlayableLevel) {
  // Missing keys, unknown scenes, wrong types, numbers out of range and doubled items each have to
  // be survived. In the second record lock is 2 but "saved" is null, so the value must not be
  // taken over, or the door would lead to the end.
  const json records[] = {
      json::object(),
      {{"saved", nullptr}, {"lock", 2}},
      {{"saved", "saved"}},
      {{"saved", "saved"}, {"labelname", "cellar"}},
      {{"saved", "saved"}, {"labelname", 7}, {"invFrameHint", "book"}, {"timeCount", "long"}, {"zoomx", 1e300}},
      {{"saved", "saved"}, {"labelname", "zoom3"}, {"lock", -5}, {"invFrameHint", {1, 1, 1, 1, 99, -3}}, {"Scalx", "big"}},
      {{"saved", "saved"}, {"labelname", "zoom2"}, {"invFrameHint", json::array()}, {"arrShownHint", {{"a", 1}}}},
  };
  for (const json& record : records) {
    Game<SmallLevel> game(record);
    game.wait(2000);
    EXPECT_TRUE(game.level->input.free()) << record;
    game.click("Bghint"), game.wait(2000);
    // From a view the player must be able to get back to a room by the ordinary button, whatever
    // the record held.
    if (game.level->at("zoom2") || game.level->at("zoom3")) game.click("downbt"), game.wait(1500);
    EXPECT_TRUE(game.level->at("main1") || game.level->at("main2")) << record << game.level->scenes.label();
  }
}

TEST(SavedGames, AReplayStartsFresh) {
  Game<SmallLevel> game({{"saved", "saved"}, {"labelname", "main2"}, {"book", 2}, {"lock", 2}, {"timeCount", 100}});
  game.walk("main1");
  game.wait(1000);
  ASSERT_TRUE(game.level->at("cong"));
  // 100 seconds came with the record and one more passed in the level; reaching the end also
  // removes the record's "saved" mark, so the next start is a new one.
  EXPECT_EQ(game.host.timeValue, 101);
  EXPECT_EQ(game.level->ending.scoreValue, Ending::score(101));
  EXPECT_FALSE(game.record().contains("saved"));
  game.click("playagnbtn1");
  EXPECT_TRUE(game.level->at("main1"));
  EXPECT_EQ(game.level->book, 0);
  game.wait(3000);
  // If the first round's clock still ran beside the new one, more than three seconds would be
  // counted here.
  EXPECT_EQ(game.level->ending.timeCount, 3) << "one clock, not two";
}

TEST(Score, FallsWithTheTime) {
  // Up to 720 seconds the score is 4480 less the seconds, for example 4480 - 481 = 3999. From 721
  // on it is 2000, however long it takes.
  const std::pair<int, int> table[] = {{0, 4480}, {480, 4000}, {481, 3999}, {720, 3760}, {721, 2000}, {99999, 2000}};
  for (auto [seconds, score] : table) EXPECT_EQ(Ending::score(seconds), score) << seconds;
}

// ---------------------------------------------------------------- hints and purchases

TEST(Hints, AreAskedForAsTheRegistersSay) {
  Game<SmallLevel> game;
  game.click("Bghint");
  EXPECT_TRUE(game.called("deductHintPuzzleCoins 99 1 0"));
  EXPECT_TRUE(game.called("cloudFun 99"));
  EXPECT_TRUE(game.level->clip("BGHintpath_mc").visible);
  game.open("zoom2"), game.click("downbt"), game.wait(600);
  // A shown hint is kept as level and number written together: 99 and 1 give "991".
  EXPECT_EQ(game.host.SarrShownHint, std::vector<std::string>{"991"});
  game.click("Bghint");
  EXPECT_TRUE(game.called("reduceHint 99 1 0")) << "the player has found it";

  Game<SmallLevel> fresh;
  fresh.host.answer("deductHintPuzzleCoins", host::PlainHost::no);
  fresh.walk("main2"), fresh.open("zoom3");
  fresh.click("Bghint"), fresh.wait(1500);
  EXPECT_TRUE(fresh.called("deductHintPuzzleCoins 99 1 0")) << "the same help as in the room";
  EXPECT_TRUE(fresh.level->at("zoom3")) << "refused";
  // Adds hint 8 of level 99 as one bought before. The host still answers no, so only this entry
  // can make the way out work.
  fresh.host.ZSarrShownHint.push_back("998");
  fresh.click("Bghint"), fresh.wait(1500);
  EXPECT_TRUE(fresh.level->at("main1")) << "bought in an older game: it leads out of the view";
}

// There is nothing to compare: the answer comes when the level that asked has gone, and the test
// passes if that does not crash.
TEST(Hints, ALateAnswerDoesNoHarm) {
  Game<SmallLevel> game;
  game.host.answer("deductHintPuzzleCoins", host::PlainHost::later);
  game.click("Bghint");
  game.leave();
  game.host.answer("deductHintPuzzleCoins", host::PlainHost::yes);
}

TEST(Hints, TwoAnswersAtOnceDoNoHarm) {
  Game<SmallLevel> game;
  game.click("puz1"), game.wait(600);
  game.open("zoom2");
  game.host.answer("deductHintPuzzleCoins", host::PlainHost::later);
  // Both clicks ask before either is answered, so two answers arrive together. The input must
  // still come free after the hand has been shown.
  game.click("Bghint"), game.click("Bghint");
  game.host.answer("deductHintPuzzleCoins", host::PlainHost::yes);
  game.wait(1000);
  EXPECT_TRUE(game.level->input.free());
}

TEST(Hints, NoHandPointsThroughAPage) {
  Game<Level, 30> shelf({{"saved", "saved"}, {"labelname", "zoom51"}, {"puzzle7", 2}});
  stage::Clip& hand = shelf.level->clip("FreeZoomHintpath_mc");
  shelf.wait(500), shelf.click("Bghint");
  EXPECT_TRUE(hand.visible);
  shelf.click("hintbtn");
  EXPECT_FALSE(hand.visible);
}

// ---------------------------------------------------------------- sound

TEST(Sound, MusicStepsBackForEffects) {
  Game<SmallLevel> game;
  // Asked anew at each step, since the volume changes as time goes by.
  auto music = [&] { return game.speakers.volumeOf(1); };
  EXPECT_DOUBLE_EQ(music(), 0.5);
  game.level->sound.playsound("click");
  game.wait(100);
  game.level->sound.playsound("click");
  game.wait(200);
  EXPECT_NEAR(music(), 0.05, 1e-6);
  // Counted from the second click, 200 + 2499 = 2699 milliseconds are not yet enough and 2701 are.
  // The first click's own time runs out during this wait and must not bring the music back early.
  game.wait(2499);
  EXPECT_LT(music(), 1);
  game.wait(2);
  EXPECT_DOUBLE_EQ(music(), 1);
  // An effect that is switched off must not lower the music either.
  game.level->sound.effctsound = false;
  game.speakers.played.clear();
  game.level->sound.playsound("click");
  game.wait(200);
  EXPECT_DOUBLE_EQ(music(), 1);
  EXPECT_TRUE(game.speakers.played.empty());
  // Each call turns the music over: the first switches it off and tells the host, the second
  // starts it again.
  game.level->sound.soundActions();
  EXPECT_FALSE(game.host.bgsoundon) << "the next level knows it";
  game.level->sound.soundActions();
  EXPECT_TRUE(game.speakers.plays("soundBg_1"));
}

// ---------------------------------------------------------------- the camera room

struct CameraRoom : testing::Test {
  Game<Level> game;
  // Bound to the level that exists when the fixture is built. After leave() and enter() there is a
  // new one, and a test has to take game.level again.
  Level& level = *game.level;
  // Ends with the message closed and the clock at its full ten seconds, which the tests below take
  // as their starting point.
  void SetUp() override {
    game.walk("main3");
    game.click("mid_text.close_btn");
    game.wait(310);
  }
  std::string seconds(const std::string& clock) { return level.clip(clock + ".clock1.runn.txt").words(); }
};

TEST_F(CameraRoom, CatchesThePlayerAfterTenSeconds) {
  EXPECT_EQ(seconds("time_pan1"), "10");
  game.wait(4000);
  EXPECT_EQ(seconds("time_pan1"), "6");
  EXPECT_TRUE(game.speakers.plays("warningsd"));
  game.open("zoom1");
  const std::string left = seconds("time_pan1");
  game.wait(5000);
  EXPECT_EQ(seconds("time_pan1"), left) << "it stands still in the room's views";
  game.click("downbt"), game.wait(600);
  // Going to another room, unlike opening a view, starts the ten seconds afresh: nothing happens
  // after 8, and the offer is up after 11.
  game.walk("main1"), game.walk("main3");
  game.wait(8000);
  EXPECT_FALSE(game.host.life_game1->visible) << "it began anew";
  game.wait(3000);
  EXPECT_TRUE(game.host.life_game1->visible);
}

TEST_F(CameraRoom, TheOfferCanBeTakenRefusedAndMissed) {
  struct Case {
    const char* name;
    double wait;
    std::string button;
    host::PlainHost::Reply reply;
    std::string leadsTo;
  };
  // The waits count from a moment when the offer is up. A "No" at 200 milliseconds is taken for a
  // tap meant for the game, at 600 it counts; a "Yes" still counts at 9300, and by 12000 the
  // chance is gone.
  const Case cases[] = {{"granted", 600, "yes_btn1", host::PlainHost::yes, "main4"},
                        {"refused", 600, "yes_btn1", host::PlainHost::no, "Fail"},
                        {"declined", 600, "no_btn1", host::PlainHost::yes, "Fail"},
                        {"touched while playing", 200, "no_btn1", host::PlainHost::yes, "main3"},
                        {"in the last second", 9300, "yes_btn1", host::PlainHost::yes, "main4"},
                        {"too late", 12000, "", host::PlainHost::yes, "Fail"}};
  for (const Case& c : cases) {
    Game<Level> play({{"saved", "saved"}, {"labelname", "main3"}, {"puzzle10", 1}, {"puzzle1", 1}});
    play.host.answer("lifeAd", c.reply);
    play.wait(10600);
    ASSERT_TRUE(play.host.life_game1->visible) << c.name;
    play.wait(c.wait);
    if (!c.button.empty()) play.click("life_game1." + c.button);
    EXPECT_EQ(play.level->scenes.label(), c.leadsTo) << c.name;
    if (c.leadsTo != "main3") { EXPECT_FALSE(play.host.life_game1->visible) << c.name; }
    // Compared as std::string, because two plain char pointers would be compared by address.
    if (c.leadsTo == "Fail" && c.name != std::string("refused")) { EXPECT_FALSE(play.record().contains("puzzle1")) << c.name; }
  }
}

// In the room, and where the offer has its "No".
TEST_F(CameraRoom, AHastyFingerDoesNotGiveUpBeforeItHasLooked) {
  // One round is two taps and takes 400 milliseconds: one in the room, one where "No" will appear.
  const auto tap = [this] {
    for (const stage::Point place : {stage::Point{300, 150}, game.middle("life_game1.no_btn1")})
      game.stage.press(place), game.stage.release(place), game.wait(200);
  };
  while (!game.host.life_game1->visible) tap();
  // Three rounds are 1200 milliseconds, longer than the 600 after which a single "No" is accepted.
  // Taps that went on from before the offer therefore get more patience.
  for (int taps = 0; taps < 3; ++taps) tap();
  EXPECT_TRUE(game.host.life_game1->visible);
  tap(), tap();
  EXPECT_EQ(level.scenes.label(), "Fail") << "by now it means it";
}

TEST_F(CameraRoom, AFingerOnTheOfferHasDecidedInTime) {
  // The limit of 200 steps, 20 seconds, keeps the test from hanging if the offer never comes.
  for (int i = 0; i < 200 && !game.host.life_game1->visible; ++i) game.wait(100);
  game.wait(9200);
  // Pressed in time but let go about 12200 milliseconds after the offer came, when it would have
  // been missed. The press decides, not the release.
  game.press("life_game1.yes_btn1");
  game.wait(3000);
  game.stage.release(game.middle("life_game1.yes_btn1"));
  EXPECT_EQ(level.scenes.label(), "main4");
}

TEST_F(CameraRoom, TheJammerBlindsTheCamerasForAMinute) {
  game.press("use1");
  EXPECT_TRUE(game.called("useobject_mainfun 1"));
  EXPECT_TRUE(level.clip("cam1").at("a2"));
  EXPECT_EQ(seconds("time_pan2"), "60");
  game.wait(30000);
  game.leave();
  game.enter();
  // The fixture's own reference belongs to the level that was left, so the new one is read here.
  Level& again = *game.level;
  EXPECT_EQ(again.clip("time_pan2.clock1.runn.txt").words(), "30") << "a saved jam goes on";
  game.open("zoom2");
  game.wait(31000);
  EXPECT_TRUE(again.at("main3")) << "its end leads out of the view";
  EXPECT_TRUE(again.clip("cam1").at("a1"));
  EXPECT_TRUE(again.input.free());
}

TEST_F(CameraRoom, TheBulbKnowsWhenAJamEnds) {
  const Clip& price = level.display.hud("bulb.hicon");
  game.press("use1");
  EXPECT_TRUE(price.visible);
  game.wait(61000);
  EXPECT_FALSE(price.visible) << "the jammer has been named already";
  game.press("use1");
  game.click("Bghint");
  EXPECT_TRUE(level.clip("Hintani_mc").shownOnStage());
  // The jam's end must remove the light the hint has put up, since the place it points to is
  // watched again.
  game.wait(61000);
  EXPECT_FALSE(level.gameMc().find("Hintani_mc")) << "what it lit up is watched";
  EXPECT_TRUE(level.clip("objmain").visible) << "the map knows it, too";
}

TEST_F(CameraRoom, AJamThatEndsInAViewLeavesAllTenSeconds) {
  game.wait(6000);
  game.press("use1");
  game.open("zoom2");
  // Runs until the end of the jam leads back to main3, at most 62 seconds. Six of the ten seconds
  // were gone before the jam, yet the clock must show 10 and not 4.
  for (int i = 0; i < 620 && !level.at("main3"); ++i) game.wait(100);
  EXPECT_EQ(seconds("time_pan1"), "10");
}

TEST(Cameras, WarnWithoutABreakFromTheArrivalOn) {
  // Arrives at ten different moments within a second, so that a gap in the sound cannot hide
  // behind a lucky start; each time it is listened for twelve times, 100 milliseconds apart.
  for (int later = 0; later < 1000; later += 100) {
    Game<Level> game({{"saved", "saved"}, {"labelname", "main1"}, {"puzzle10", 1}});
    game.wait(later);
    game.click("main3");
    game.wait(600);
    for (int i = 0; i < 12; ++i, game.wait(100)) EXPECT_TRUE(game.speakers.plays("warningsd")) << later;
    game.level->sound.soundActions1();
    EXPECT_FALSE(game.speakers.plays("warningsd")) << "switched off";
  }
}

TEST_F(CameraRoom, PanelsHoldTheClocks) {
  const host::PlainHost& host = game.host;
  // Four panels of five seconds make twenty, twice what the clock has. It still shows 10 after
  // each, and when the last is gone it runs on from there.
  for (const stage::ClipPtr& panel : {host.exit_panel, host.useobject_MC, host.USE_OBJECTHERE, host.mcHintPuzzleContainer}) {
    panel->visible = true;
    game.wait(5000);
    EXPECT_EQ(seconds("time_pan1"), "10") << panel->name;
    EXPECT_FALSE(game.speakers.plays("warningsd"));
    panel->visible = false;
  }
  game.wait(2000);
  EXPECT_EQ(seconds("time_pan1"), "8");
  EXPECT_TRUE(game.speakers.plays("warningsd"));
  level.pauseGame();
  EXPECT_FALSE(game.speakers.plays("warningsd"));
  game.press("pauseMc.MC");
  game.wait(1000);
  EXPECT_TRUE(game.speakers.plays("warningsd")) << "also after a pause of a moment";
}

}  // namespace
