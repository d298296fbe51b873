// The game around the levels, as a player meets it: touched by name on a stage without a window.
#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/file.h>
#include <unistd.h>

#include <fstream>
#include <thread>

#include "folder.h"
#include "host/economy.h"
#include "host/screens.h"
#include "host/script_player.h"
#include "host/shell.h"
#include "levels/levels.h"

using namespace host;

namespace {

// Notes the last request to pause instead of passing it on, so that a test can ask whether the
// sound is still held.
struct Speakers : stage::Speakers {
  using stage::Speakers::Speakers;
  void pause(bool on) override { silent = on; }
  bool silent = false;
};

// Members are built in the order in which they stand: the stage needs the three before it and the
// shell needs the stage. They end in reverse, so nothing outlives what it was built from.
struct Game {
  Speakers speakers{"sounds"};
  stage::Drawings drawings;
  stage::Catalogue catalogue{"text"};
  stage::Stage stage{speakers, drawings, catalogue};
  Shell shell;

  // The saved game lives in the folder, so a second Game on the same Folder is the game started
  // again. Another path for the art lets a test run without drawings.
  explicit Game(const Folder& folder, std::string art = "art") : drawings(std::move(art)), shell(stage, folder.path) {}

  stage::Clip* find(const std::string& name) { return stage.find(name); }
  bool shows(const std::string& name) { return find(name) && find(name)->shownOnStage(); }
  // Empty while no level is on the stage, so a comparison with a room's name simply fails then.
  std::string label() { return find("gameMc") ? find("gameMc")->label() : ""; }

  void wait(double ms) {
    // Time passes in steps of at most 50 ms, so that what is due in between happens in its order:
    // 120 ms are 50, 50 and 20. Zero does nothing.
    for (; ms > 0; ms -= 50) stage.advance(std::min(ms, 50.0));
  }

  // A careful touch: the clip has to be visible, its place has to have been seen long enough, and
  // nothing may cover it. A failed ASSERT leaves this helper but not the test, which goes on
  // without the touch.
  void click(const std::string& name) {
    ASSERT_TRUE(shows(name)) << name;
    const stage::Point middle = find(name)->bounds().middle();
    if (const double look = stage.unseenFor(middle); look > 0) wait(look + 1);
    ASSERT_TRUE(stage.reaches(middle, *find(name))) << name << " is covered";
    stage.press(middle);
    stage.release(middle);
    wait(1);
  }

  // At once, whether or not it counts.
  void touch(const std::string& name, double ms) {
    // The clip has to exist, but need not be visible: the point is where it lies, and whatever is
    // on top there gets the touch.
    const stage::Point middle = find(name)->bounds().middle();
    stage.press(middle), stage.release(middle);
    wait(ms);
  }

  void enter(int level) {
    shell.enter(level);
    wait(1);
  }
  void enter(int level, nlohmann::json record) {
    // The mark goes into every record given here, so that the level is taken up where the record
    // says and not begun anew.
    record["saved"] = "saved";
    shell.Game[level] = std::make_shared<nlohmann::json>(std::move(record));
    enter(level);
  }

  // The bulb in the first room of level 10, whose first useful hint costs coins.
  void askForHint() {
    enter(10);
    click("Bghint");
  }

  // Leaves the player in main3 of level 15 with the notice closed, so the cameras have just begun
  // to count. Tests that wait about 12 seconds from here rely on that.
  void standBeforeCameras() {
    enter(15);
    click("main3");
    wait(1600);
    click("mid_text.close_btn");
    wait(400);
  }
};

// Needs a folder without a saved game, or "play" would skip the story. After the sixth page the
// player stands in the first level.
void finishStory(Game& game) {
  game.shell.start();
  game.wait(1);
  game.click("play");
  game.wait(500);
  for (auto page : {"nextskip1", "nextskip2", "nextskip3", "nextskip4", "nextskip5", "nextskip"}) game.click(page);
}

}  // namespace

TEST(Screens, AFirstStartLeadsThroughTheStoryToTheFirstLevelAndALaterOneBackToIt) {
  Folder folder;
  {
    // The block ends this game before the next one opens the same folder, as quitting and starting
    // again would.
    Game game(folder);
    finishStory(game);
    EXPECT_EQ(game.shell.WalkThrough_url_no, 1);
    EXPECT_EQ(game.label(), "main1");
    EXPECT_TRUE(game.shell.sharedobj3["GameEnterlevel"]);
  }
  Game game(folder);
  game.shell.start();
  game.wait(1);
  game.click("play");
  game.wait(500);
  EXPECT_EQ(game.label(), "main1") << "the story is told once";
}

TEST(Screens, ASavedGameWithStrangeNotesStartsToo) {
  // Valid JSON with values of the wrong type: a string where a flag belongs, and one where a level
  // number belongs.
  for (const char* notes : {R"({"GameEnterlevel": "yes"})", R"({"GameEnterlevel": true, "level": "last"})"}) {
    Folder folder;
    {
      Player player;
      // Declared after the player and thus ended before it. The notes are set once the store is
      // open, so that loading cannot overwrite them.
      Store store(player, folder.path);
      player.sharedobj3 = nlohmann::json::parse(notes);
    }
    Game game(folder);
    game.shell.play();
    game.wait(1);
    // Either way of starting will do. What matters is that the wrong type stops neither.
    EXPECT_TRUE(game.shows("nextskip1") || game.label() == "main1") << notes;
  }
}

TEST(Screens, DoorsTellTheirState) {
  Folder folder;
  Game game(folder);
  // Six levels are won, so level 7 is next. A wing has five doors, which makes it door 2 of wing
  // 2, and the list opens at that wing by itself.
  game.shell.results = {{1, {4205, 155}}, {2, {3000, 700}}, {3, {3000, 700}},
                        {4, {3000, 700}}, {5, {3000, 700}}, {6, {3000, 700}}};
  game.shell.open<LevelList>();
  game.wait(1);
  EXPECT_EQ(game.find("Symbol13copy2_16")->x, game.find("door2")->x) << "the next one glitters";
  struct {
    int wing, door;
    std::string state;
  } const cases[] = {{1, 1, "won"},
                     {2, 2, "next"},
                     {2, 3, "locked"}};
  for (const auto& [wing, door, state] : cases) {
    game.click("wing" + std::to_string(wing));
    EXPECT_EQ(game.find("door" + std::to_string(door))->label(), state) << "door " << door << " of wing " << wing;
  }
  game.click("wing1");
  EXPECT_EQ(game.find("door1.score")->words(), "4205");
  // The 155 seconds of the first result: two minutes are 120, and 35 remain.
  EXPECT_EQ(game.find("door1.time")->words(), "02:35");
  game.click("wing2");
  // Level 8 in this wing, the one after the next, so it is still locked.
  game.click("door3");
  EXPECT_TRUE(game.shows("message")) << "a locked door says so";
  EXPECT_FALSE(game.find("gameMc"));
}

TEST(Screens, TheBannerStandsStillOnEveryTenthLevel) {
  // Level 40 stands at frame 4 and 90 at frame 9. Zero divides by ten as well, but there the
  // banner has to move.
  for (const auto& [level, stands] : {std::pair{40, true}, {45, false}, {90, true}, {0, false}}) {
    Folder folder;
    Game game(folder);
    game.shell.ssst = level;
    game.shell.open<LevelList>();
    // Long enough for a banner that plays to leave its frame, so finding it at the right one means
    // that it stands.
    game.wait(4000);
    EXPECT_EQ(game.find("Symbol12_17")->playing(), !stands) << level;
    if (stands) {
      EXPECT_EQ(game.find("Symbol12_17")->frame(), level / 10);
    }
  }
}

TEST(Screens, ALanguageIsSpokenAtOnceAndKept) {
  Folder folder;
  {
    Game game(folder);
    game.shell.open<Settings>();
    game.wait(1);
    game.click("language12");
    EXPECT_EQ(game.find("music.txt")->label(), "ChineseTraditional");
    EXPECT_EQ(game.find("life_game1.txt1")->label(), "ChineseTraditional") << "panels too";
    game.click("music");
    EXPECT_FALSE(game.speakers.plays("soundBg_1"));
  }
  Game game(folder);
  // Read without opening a screen: the language has to be there as soon as the shell is built from
  // the folder.
  EXPECT_EQ(game.shell.Language, "ChineseTraditional");
  EXPECT_EQ(game.shell.str3, 12);
}

TEST(Screens, OpenWithoutTheirDrawings) {
  Folder folder;
  testing::internal::CaptureStderr();
  // The empty folder serves as the art folder too, so no drawing can be found. Capturing has begun
  // before, in case something is loaded while the game is built.
  Game game(folder, folder.path);
  for (auto open : {&Shell::open<Title>, &Shell::open<Story>, &Shell::open<LevelList>, &Shell::open<Settings>})
    (game.shell.*open)(), game.wait(1100);
  game.enter(15);
  // Nothing is checked for the panels and the walkthrough, except that they come up without their
  // drawings and the game survives it.
  game.shell.panels.askToLeave();
  game.shell.panels.offerGadget(1, [] {});
  game.shell.walkthroughFun(15);
  game.wait(1100);
  const std::string said = testing::internal::GetCapturedStderr();
  for (auto drawing : {"title", "story", "levels", "settings"})
    EXPECT_NE(said.find(std::string("/host/") + drawing + ".svg: drawing is missing"), said.npos) << drawing;
}

TEST(Screens, AWarningCoversNoOtherWords) {
  Folder folder;
  // A directory has the name of the database file, so opening that fails and the warning has to
  // show on every screen that follows.
  std::filesystem::create_directory(folder.path / "saved.sqlite");  // nothing can be written there
  Game game(folder);
  // Looks through the whole stage for visible words and compares the box of each with that of the
  // warning. The ASSERT in it leaves the lambda alone, so the other screens are still checked.
  auto check = [&](const std::string& where) {
    SCOPED_TRACE(where);
    game.wait(1100);
    const stage::Clip* warning = nullptr;
    std::vector<const stage::Clip*> others;
    // A std::function, because the lambda has to call itself by name for the children.
    std::function<void(const stage::Clip&)> look = [&](const stage::Clip& clip) {
      // Whatever is hidden or fully transparent is skipped together with all that lies in it.
      if (!clip.shown() || clip.shownPlace().alpha == 0) return;
      // The parent is kept, not the text, so that the whole sign with its background has to be
      // clear of other words.
      if (clip.text && clip.text->key == "warning.disk") warning = clip.parent;
      else if (clip.text) others.push_back(&clip);
      for (const auto& child : clip.children()) look(*child);
    };
    look(game.stage);
    ASSERT_TRUE(warning);
    for (const stage::Clip* clip : others) EXPECT_FALSE(warning->bounds().overlaps(clip->bounds())) << clip->path();
  };
  game.shell.open<Title>(), check("title");
  game.shell.open<Story>(), check("story");
  game.shell.open<LevelList>(), check("levels");
  game.click("door5"), check("a locked door");
  game.shell.open<Settings>(), check("settings");
  game.enter(15), check("level");
  game.enter(15, {{"labelname", "zoom51"}});
  EXPECT_FALSE(game.shows("warning")) << "a big puzzle needs its room";
  game.enter(50, {{"labelname", "main1"}, {"puzzle7", 2}});
  // The end is a film of its own length. This gives it up to 40 seconds and goes on once the
  // button is there.
  for (int i = 0; i < 400 && !game.shows("onward"); ++i) game.wait(100);
  check("the end");
  game.click("onward");
  game.wait(2000);
  check("score");
}

TEST(Panels, HelpTellsItsPriceAndIsSoldByOneTap) {
  Folder folder;
  Game game(folder);
  game.askForHint();
  const stage::Clip& panel = *game.shell.mcHintPuzzleContainer;
  EXPECT_EQ(panel.find("hint")->label(), "hint");
  EXPECT_EQ(panel.find("Symbol2copy9_67.txt")->words(), std::to_string(hintPrice));
  game.click("mcHintPuzzleContainer.no");
  EXPECT_FALSE(panel.visible);
  EXPECT_EQ(game.shell.TotalHintCount, startCoins) << "no is no";
  game.click("Bghint");
  game.click("mcHintPuzzleContainer.yes");
  EXPECT_EQ(game.shell.TotalHintCount, startCoins - hintPrice);
  // Read from the folder while the game still runs, so the purchase must have been saved at once
  // and not when the game is closed.
  Player ifKilled;
  Store(ifKilled, folder.path);
  EXPECT_EQ(ifKilled.TotalHintCount, startCoins - hintPrice) << "it is sold again";
  game.click("Bghint");
  EXPECT_FALSE(panel.visible) << "what was bought is free";
  EXPECT_EQ(game.shell.TotalHintCount, startCoins - hintPrice);
  // In a big puzzle three kinds of help are for sale, and the sign beside each button has to name
  // the same price as the panel behind it.
  game.enter(15, {{"labelname", "zoom51"}});
  const std::string sold[][3] = {{"paidhint", "hicon", "mcHintPuzzleContainer"},
                                 {"skipbtn", "sicon", "mcSkipPuzzleContainer"},
                                 {"videobtn", "vicon", "mcVideoPuzzleContainer"}};
  for (const auto& [button, price, asks] : sold) {
    game.click(button);
    EXPECT_EQ(game.find("skippanels." + price + ".txt")->words(), game.find(asks + ".Symbol2copy9_67.txt")->words()) << button;
    game.click(asks + ".no");
  }
}

TEST(Panels, SellWhileTheDiskHangs) {
  Folder folder;
  {
    Game game(folder);
    // Opened without O_CREAT: the game has made the file by now. If it had not, flock() would fail
    // on the bad descriptor and the ASSERT end the test before the thread starts.
    const int held = open((folder.path / "opening.lock").c_str(), O_RDWR);  // whoever saves the game waits for it
    ASSERT_EQ(flock(held, LOCK_EX), 0);
    std::atomic<bool> hangs = true;
    // Closing the descriptor releases the lock after four seconds of real time, while the purchase
    // below runs in the time of the stage.
    std::thread disk([&] { sleep(4), hangs = false, close(held); });
    game.askForHint();
    game.click("mcHintPuzzleContainer.yes");
    // Still true only if the tap came back before the lock was free, that is, if the saving did
    // not make it wait.
    EXPECT_TRUE(hangs) << "the window stood still";
    // The thread writes to locals of this block, so it has to end before they do.
    disk.join();
  }
  Player later;
  // The purchase was held up, not lost: once both the lock and the game are gone, the folder has
  // the lower sum and the hint.
  Store(later, folder.path);
  EXPECT_EQ(later.TotalHintCount, startCoins - hintPrice);
  EXPECT_EQ(later.sceneHints.size(), 1u);
}

// A way out of a close-up and the spot that it lights up are one help, whichever is asked for first.
TEST(Panels, OneHelpHasOnePrice) {
  using Way = std::vector<std::string>;
  // For each case the player goes there, buys the first hint if it costs something, goes back, and
  // must then get the other hint without a price. An empty way back means asking twice at one
  // place.
  const struct {
    int level;
    Way there, back;               // both lead to a bulb that shows the same
    bool paid;                     // for the first; else the spot has been found there, or is a gadget
    std::vector<std::string> old;  // what an older saved game has bought
  } cases[] = {
      {15, {"main2", "zoom3", "puz3"}, {}, false, {}},
      {5, {"zoom3", "puz3"}, {}, true, {}},
      {5, {"main2"}, {"main1", "zoom3", "puz3"}, true, {}},
      {5, {}, {"main2"}, false, {"52"}},
      {5, {"main2", "zoom1", "downbt"}, {"main1", "zoom3", "puz3"}, false, {}},
      {21, {"jammer_text1.close_btn", "main2", "main4", "main3", "mid_text.close_btn", "zoom2"}, {}, false, {}},
      {49, {"main1", "main4", "zoom3", "puz3"}, {}, false, {}},
  };
  for (const auto& c : cases) {
    Folder folder;
    Game game(folder);
    // Set before the level is entered, as if it had been loaded from the folder.
    game.shell.ZSarrShownHint = c.old;
    game.enter(c.level);
    auto go = [&game](const Way& way) {
      for (const std::string& name : way) game.click(name), game.wait(1700);
    };
    go(c.there);
    if (c.paid) {
      game.click("Bghint");
      game.click("mcHintPuzzleContainer.yes");
      game.wait(1700);
    }
    // The flag counts as 0 or 1, so one price is missing or none.
    EXPECT_EQ(game.shell.TotalHintCount, startCoins - c.paid * hintPrice) << c.level;
    go(c.back);
    // Three signs of a free hint: no price at the bulb, no question after the touch, and the hint
    // itself shown soon after.
    EXPECT_FALSE(game.shows("bulb.hicon")) << c.level << " in " << game.label();
    game.click("Bghint");
    EXPECT_FALSE(game.shows("mcHintPuzzleContainer")) << c.level << " in " << game.label();
    game.wait(1700);
    EXPECT_TRUE(game.shows("Hintani_mc")) << c.level << " in " << game.label();
  }
}

TEST(Panels, WhoIsOutOfCoinsGetsSomeForABreak) {
  Folder folder;
  Game game(folder);
  // Without coins the panel offers the break in place of "yes".
  game.shell.TotalHintCount = 0;
  game.askForHint();
  EXPECT_FALSE(game.shows("mcHintPuzzleContainer.yes"));
  game.click("mcHintPuzzleContainer.earn");
  game.wait(longPause / 2);
  game.click("mcEarnCoins.no");
  // Together with the half before, this is more than a whole break. If the clock went on after
  // "no", the coins would come now.
  game.wait(longPause);
  EXPECT_EQ(game.shell.TotalHintCount, 0) << "half a break pays nothing";
  game.click("mcHintPuzzleContainer.earn");
  game.wait(longPause);
  EXPECT_EQ(game.shell.TotalHintCount, offerCoins);
  EXPECT_EQ(game.find("mcGamePlayUI.walk._txt")->words(), std::to_string(offerCoins));
  // Works only as long as one break pays at least the price of a hint.
  game.click("mcHintPuzzleContainer.yes");
  EXPECT_EQ(game.shell.TotalHintCount, offerCoins - hintPrice);
}

// "Yes" lies where the menu has "leave".
TEST(Panels, WhatCostsCoinsIsSeenFirst) {
  Folder folder;
  Game game(folder);
  game.enter(15);
  game.wait(1000);
  game.touch("Menu", 500), game.touch("walkthroughmc", 300);
  // The panel has been up for 300 ms at the first of these taps and for 1200 at the fourth, and
  // none may buy. The one after the loop comes at 1500 ms and does.
  for (int taps = 0; taps < 4; ++taps) game.touch("mcVideoPuzzleContainer.yes", 300);
  EXPECT_EQ(game.shell.TotalHintCount, startCoins);
  game.touch("mcVideoPuzzleContainer.yes", 0);
  EXPECT_EQ(game.shell.TotalHintCount, startCoins - walkthroughPrice) << "whoever taps on means it";
}

TEST(Screens, AHastyFingerIsHeardOnTheScoreCard) {
  Folder folder;
  Game game(folder);
  game.enter(15, {{"labelname", "main1"}, {"puzzle8", 2}, {"puzzle9", 1}});
  while (game.label() != "cong") game.wait(50);
  // The first tap comes within 50 ms of the card. It may be too early, but one of the three, 600
  // ms later at most, has to lead on to level 16.
  for (int taps = 0; taps < 3; ++taps) game.touch("nextbtn1", 300);
  EXPECT_EQ(game.shell.WalkThrough_url_no, 16);
}

TEST(Panels, ARowOfTapsOnACrossClosesOneThing) {
  using Way = std::vector<std::string>;
  // Each cross with the buttons that lead to it. All are tried in one puzzle, by touch and by the
  // back key.
  const std::pair<const char*, Way> crosses[] = {{"mcHintContainer.but", {"hintbtn"}},
                                                 {"menuPanel.cbtn", {"Menu"}},
                                                 {"mcSkipPuzzleContainer.no", {"skipbtn"}},
                                                 {"walkthrough.no", {"videobtn", "mcVideoPuzzleContainer.yes"}}};
  for (const auto& [cross, way] : crosses)
    for (const bool key : {false, true}) {
      SCOPED_TRACE(std::string(cross) + (key ? ", by Escape" : ""));
      Folder folder;
      Game game(folder);
      game.enter(27, {{"labelname", "zoom51"}});
      // Leaves a mark in the puzzle. A tap that fell through the closing panel could change it, or
      // leave the close-up.
      game.click("q1"), game.click("q2");
      for (const std::string& button : way) game.click(button), game.wait(700);
      // Taken before the first tap, since the cross may be gone for the other three.
      const stage::Point place = game.find(cross)->bounds().middle();
      for (int taps = 0; taps < 4; ++taps, game.wait(250)) {
        if (key) game.shell.back();
        else game.stage.press(place), game.stage.release(place);
      }
      EXPECT_FALSE(game.shows(cross));
      ASSERT_EQ(game.label(), "zoom51");
      EXPECT_EQ(game.find("puz11.q2")->frame(), 2) << "what is drawn stays";
      // With the 250 ms after the last tap this makes 450 of quiet, enough for the next touch to
      // count again.
      game.wait(200);
      game.touch("downbt", 0);
      EXPECT_NE(game.label(), "zoom51") << "whoever goes on calmly is heard";
    }
}

TEST(Screens, ARowOfTapsReachesNothingOnTheNextOne) {
  Folder folder;
  Game game(folder);
  // As if the story had been told, so that the key leads straight to the list of levels.
  game.shell.sharedobj3["GameEnterlevel"] = true;
  game.shell.start();
  game.wait(1000);
  const stage::Point key = game.find("levels")->bounds().middle();
  // Four taps in one second at a place where the list may have a door. That door1 still shows
  // means that none was opened.
  for (int taps = 0; taps < 4; ++taps, game.wait(250)) game.stage.press(key), game.stage.release(key);
  EXPECT_TRUE(game.shows("door1"));

  // The last handle lies where the score has a button.
  game.enter(45, {{"labelname", "zoom5"}, {"puzzle7", 4}});
  game.wait(1000);
  const stage::Point handle{515, 345};
  // Taps until the score has been up for four of them, or 40 in all. The count goes up by one for
  // each tap after which the card shows.
  for (int taps = 0, more = 0; taps < 40 && more < 4; ++taps, game.wait(250)) {
    game.stage.press(handle), game.stage.release(handle);
    more += game.label() == "cong";
  }
  EXPECT_EQ(game.label(), "cong");
  EXPECT_FALSE(game.shell.panels.isOpen());
}

TEST(Screens, TheStoryTurnsForWhoeverTapsQuickly) {
  Folder folder;
  Game game(folder);
  game.shell.start();
  game.wait(1000);
  game.touch("play", 1000);
  const stage::Point next = game.find("nextskip1")->bounds().middle();
  int taps = 0;
  for (; taps < 40 && !game.find("gameMc"); ++taps) game.stage.press(next), game.stage.release(next), game.wait(300);
  // The story has six pages, so at 300 ms a tap this allows two taps for each. The limit of 40
  // only ends the loop if a page never turns.
  EXPECT_LE(taps, 12);
}

// Something lies there in the new level.
TEST(Screens, ASecondTapOpensNothingInTheLevelThatTheFirstOneBrought) {
  // The second tap goes to the point and not to the button, which may be gone, and does so without
  // the checks of click().
  const auto tapTwice = [](Game& game, const std::string& name) {
    const stage::Point place = game.find(name)->bounds().middle();
    game.click(name);
    game.wait(250);
    game.stage.press(place), game.stage.release(place);
    game.wait(1500);
  };
  Folder folder;
  Game game(folder);
  // With 27 levels won the list opens at the sixth wing, whose door 3 is level 28: five wings of
  // five doors, and three.
  for (int level = 1; level < 28; ++level) game.shell.results[level] = {3000, 700};
  game.shell.sharedobj3["GameEnterlevel"] = true;
  game.shell.open<LevelList>();
  game.wait(1000);
  tapTwice(game, "door3");
  EXPECT_EQ(game.shell.WalkThrough_url_no, 28);
  EXPECT_TRUE(game.label().starts_with("main")) << game.label();

  game.enter(44, {{"labelname", "main1"}, {"puzzle8", 2}});
  game.wait(4000);
  EXPECT_EQ(game.label(), "cong");
  // One more than a new play gets, so that the two numbers cannot be mistaken for each other
  // below.
  game.shell.gadgetsLeft = {{4, gadgetsAtStart + 1}};
  tapTwice(game, "playagnbtn1");
  EXPECT_TRUE(game.label().starts_with("main")) << game.label();
  EXPECT_EQ(game.find("gadgets.usetxt1")->words(), std::to_string(gadgetsAtStart)) << "a new play has its own";
  EXPECT_EQ(game.shell.gadgetsLeft[4], gadgetsAtStart + 1) << "and leaves what was bought";
}

TEST(Panels, NoPuzzleIsSkippedByOneTouchAlsoWhereThatIsFree) {
  Folder folder;
  Game game(folder);
  game.enter(19, {{"labelname", "zoom51"}});
  EXPECT_EQ(game.find("skippanels.walk._txt")->words(), std::to_string(startCoins));
  // Looks into the level's own record, where the key appears with the solution, and not at what
  // the stage shows.
  const auto isSolved = [&] { return game.shell.Game[19]->contains("puzzle7"); };
  game.click("skipbtn");
  // Time enough for a solution that started with the first touch to show.
  game.wait(3000);
  EXPECT_FALSE(isSolved());
  game.click("mcSkipPuzzleContainer.yes");
  EXPECT_TRUE(isSolved());
}

TEST(Panels, AThingThatIsDraggedGoesHomeWhenOneComesUp) {
  Folder folder;
  Game game(folder);
  game.enter(21, {{"labelname", "main1"}, {"puzzle9", 1}, {"puzzle1", 2}, {"invFrameHint", {1}}});
  game.wait(1000);
  // Remembered before the press, because the thing follows the finger from then on.
  const stage::Box home = game.find("i1")->bounds();
  game.stage.press({home.x + 20, home.y + 20});
  // The finger is never lifted, so only the panel that comes up can end the drag.
  game.stage.move({300, 200});
  game.shell.back();
  EXPECT_TRUE(game.shows("exit_panel"));
  EXPECT_EQ(game.find("i1")->bounds().y, home.y);
}

TEST(Back, ClosesWhatLiesOnTop) {
  Folder folder;
  Game game(folder);
  // The full second lets whatever closes finish, so that the next call meets the thing below it.
  const auto back = [&game] { game.shell.back(), game.wait(1000); };
  game.enter(15, {{"labelname", "zoom51"}});
  game.click("hintbtn");
  game.wait(500);
  back();
  EXPECT_FALSE(game.shows("mcHintContainer"));
  EXPECT_EQ(game.label(), "zoom51");
  back();
  EXPECT_EQ(game.label(), "main4");
  game.click("zoom4");
  game.wait(1000);
  game.click("Menu");
  game.wait(500);
  back();
  EXPECT_FALSE(game.shows("menuPanel"));
  EXPECT_EQ(game.label(), "zoom4");
  // The second call comes while the close-up is still closing. It must not pass on to the room,
  // where it would ask whether to leave.
  game.shell.back(), game.wait(200), game.shell.back();
  EXPECT_FALSE(game.shows("exit_panel")) << "it closes still";
  game.wait(1000);
  EXPECT_EQ(game.label(), "main4");
  game.enter(15, {{"labelname", "main3"}});
  game.wait(1000);
  EXPECT_TRUE(game.shows("mid_text"));
  // The notice of the cameras counts as something on top, so it goes first, and only the next call
  // asks about leaving.
  back();
  EXPECT_FALSE(game.shows("mid_text"));
  back();
  EXPECT_TRUE(game.shows("exit_panel"));
}

TEST(Back, LeavesTheScoreAlsoIfTheMenuWasOpenWhenItCame) {
  Folder folder;
  Game game(folder);
  game.enter(3, {{"labelname", "zoom51"}, {"game3_1", 1}, {"game3_2", 2}, {"game3_3", 3}});
  game.wait(500);
  // Solves the puzzle, and the menu is opened before the solution has led out of the close-up.
  game.click("bttn");
  game.click("Menu");
  while (game.label() == "zoom51") game.wait(100);
  EXPECT_FALSE(game.shows("menuPanel")) << "the exit opens";
  // Touched while the exit opens: the menu must stay away, or it would lie on the score that is
  // about to come.
  game.touch("Menu", 0);
  EXPECT_FALSE(game.shows("menuPanel")) << "it hides nothing of that";
  game.wait(6000);
  EXPECT_EQ(game.label(), "cong");
  game.shell.back(), game.wait(1);
  EXPECT_FALSE(game.find("gameMc"));
}

TEST(Back, ARowOfThemNeverLeavesTheGame) {
  for (const double pause : {100, 300, 500, 1000}) {
    Folder folder;
    Game game(folder);
    bool closed = false;
    // Replaces the way to end the program by a note, which the checks below read.
    game.shell.close = [&closed] { closed = true; };
    game.enter(15, {{"labelname", "main1"}, {"puzzle8", 2}, {"puzzle9", 1}});
    game.wait(500);
    // Asks about leaving while the exit is opening. The level has to reach its score all the same
    // and take the question away.
    game.shell.back();
    EXPECT_TRUE(game.shows("exit_panel")) << "the exit still opens";
    for (int tenths = 0; tenths < 50 && game.label() != "cong"; ++tenths) game.wait(100);
    EXPECT_EQ(game.label(), "cong");
    game.wait(500);
    EXPECT_FALSE(game.shows("exit_panel")) << "there is nothing left to ask";
    // The first call leaves the score card. The other two find the screen behind it and must not
    // close the game there, whether they come 100 ms apart or a second.
    for (int k = 1; k <= 3; ++k) game.shell.back(), game.wait(pause);
    EXPECT_FALSE(closed) << pause;
    EXPECT_FALSE(game.find("gameMc")) << "but the score card is left";
    game.wait(2000);
    EXPECT_FALSE(game.shows("popupMc")) << "and its praise with it";
    // With two seconds between them the calls are no longer a row, and two are enough to get out.
    for (int k = 1; k <= 2; ++k) game.shell.back(), game.wait(2000);
    EXPECT_TRUE(closed) << "calmly, it does";
  }
}

TEST(Pause, HoldsWhateverIsUnderWay) {
  struct {
    const char* what;
    int level;
    nlohmann::json record;
    // How far the level runs before the pause. The 10'200 ms lie just after the cameras' ten
    // seconds, when the player is seen but not yet told so.
    double begins;
    const char* comes;
  } const cases[] = {
      {"the exit opens", 15, {{"labelname", "main1"}, {"puzzle8", 2}, {"puzzle9", 1}}, 500, "mcGameCong"},
      {"the room has just come up", 15, {{"labelname", "main1"}, {"puzzle8", 2}, {"puzzle9", 1}}, 100, "mcGameCong"},
      {"the cameras have seen the player", 15, {{"labelname", "main3"}, {"puzzle10", 1}}, 10'200, "life_game1"}};
  for (const auto& c : cases) {
    SCOPED_TRACE(c.what);
    Folder folder;
    Game game(folder);
    game.enter(c.level, c.record);
    game.wait(c.begins);
    game.shell.pause();
    game.wait(60'000);
    game.shell.resume();
    // Coming back to the window is not enough: time stands still until the player touches the
    // pause sign.
    game.wait(5000);
    EXPECT_FALSE(game.shows(c.comes));
    game.click("PauseUI");
    // What was held goes on from where it stopped, so 2.5 seconds have to do for all three cases.
    game.wait(2500);
    EXPECT_TRUE(game.shows(c.comes));
    EXPECT_FALSE(game.speakers.silent);
  }
}

TEST(Pause, TheTapThatBringsThePlayerBackCountsButAnswersNoQuestion) {
  Folder folder;
  Game game(folder);
  game.shell.open<LevelList>();
  game.wait(1000);
  // Leaves the window for five seconds and touches a button as soon as it is back, with no wait in
  // between.
  const auto comeBackTo = [&game](const char* button) {
    game.shell.pause();
    game.wait(5000);
    game.shell.resume();
    game.touch(button, 1000);
  };
  comeBackTo("coins");
  EXPECT_TRUE(game.shows("mcEarnCoins.mcEarnCoins.yes"));
  // The same tap on a "yes" only ends the pause. The panel must still be there, and the click()
  // after it is the one that answers.
  comeBackTo("mcEarnCoins.mcEarnCoins.yes");
  EXPECT_TRUE(game.shows("mcEarnCoins.mcEarnCoins.yes"));
  game.click("mcEarnCoins.mcEarnCoins.yes");
  game.wait(longPause);
  EXPECT_EQ(game.find("coins.txt")->words(), std::to_string(startCoins + offerCoins));
}

// Twice a second at one place, as whoever knows what lies there.
TEST(Pause, WhoTouchesOnAfterItIsHeardAsInTheMenu) {
  Folder folder;
  Game game(folder);
  game.enter(15);
  game.wait(1000);
  game.touch("Menu", 500);
  EXPECT_TRUE(game.shows("menuPanel"));
  game.touch("Menu", 500);
  EXPECT_FALSE(game.shows("menuPanel"));
  game.shell.pause();
  game.shell.resume();
  // The first of the two may only end the pause, but the second has to be heard, as a second touch
  // was in the menu above.
  game.touch("main2", 500);
  game.touch("main2", 500);
  game.wait(500);
  EXPECT_EQ(game.label(), "main2");
}

TEST(Panels, TheWatchHoldsWhileAPanelShows) {
  Folder folder;
  Game game(folder);
  game.standBeforeCameras();
  game.click("use1");
  // The panel for the gadget is up by now, so the watch has to show this same time 20 seconds
  // later.
  const std::string time = game.find("timeText")->words();
  game.wait(20'000);
  EXPECT_EQ(game.find("timeText")->words(), time);
  EXPECT_FALSE(game.shows("life_game1")) << "caught behind a panel";
  game.click("useobject_MC.no");
  // The cameras had hardly begun when the panel came, so almost all of their ten seconds run after
  // it has closed.
  game.wait(12'000);
  EXPECT_TRUE(game.shows("life_game1"));
}

TEST(Panels, AGadgetComesFromThePocketForCoinsOrForABreak) {
  // From the pocket: one gadget less and the same coins. With an empty pocket: exactly the price,
  // which leaves nothing. With neither: a whole break, which costs nothing and leaves none over.
  struct {
    int left, coins;
    const char* button;
    double takes;
    int leftThen, coinsThen;
  } const cases[] = {{3, 100, "useobject_MC.yes", 0, 2, 100},
                     {0, gadgetPrice, "USE_OBJECTHERE.yes", 0, 0, 0},
                     {0, 0, "USE_OBJECTHERE.wait", longPause, 0, 0}};
  for (const auto& c : cases) {
    Folder folder;
    Game game(folder);
    game.standBeforeCameras();
    // Set once the level runs, so that entering it cannot replace the numbers.
    game.shell.gadgetsLeft[1] = c.left;
    game.shell.TotalHintCount = c.coins;
    // The coins were changed behind the shell's back, so the sign has to be told before it is
    // compared below.
    game.shell.showCoins();
    game.click("use1");
    game.click(c.button);
    game.wait(c.takes);
    EXPECT_TRUE(game.shows("time_pan2")) << c.button << ": the cameras are off";
    EXPECT_EQ(game.shell.gadgetsLeft[1], c.leftThen) << c.button;
    EXPECT_EQ(game.shell.TotalHintCount, c.coinsThen) << c.button;
    EXPECT_EQ(game.find("mcGamePlayUI.walk._txt")->words(), std::to_string(c.coinsThen)) << c.button;
  }
}

TEST(Panels, ACaughtPlayerGoesOnAfterABreakAndMayChangeTheirMind) {
  Folder folder;
  Game game(folder);
  game.standBeforeCameras();
  game.wait(12'000);
  game.click("life_game1.yes_btn1");
  // Breaking off pays for nothing, so the player is back before the same question and can answer
  // it again.
  game.click("mcEarnCoins.no");
  EXPECT_TRUE(game.shows("life_game1"));
  game.click("life_game1.yes_btn1");
  // The break ends on its own, and the player goes on in main4, where the cameras do not see.
  game.wait(shortPause + 100);
  EXPECT_EQ(game.label(), "main4");
  EXPECT_FALSE(game.shows("life_game1"));
}

TEST(Ending, AWonLevelPaysAndOpensTheNextOne) {
  Folder folder;
  Game game(folder);
  game.shell.Game[1] = std::make_shared<nlohmann::json>(nlohmann::json{{"saved", "saved"}, {"labelname", "main1"}, {"game1_4", 3}, {"timeCount", 100}});
  game.enter(1);
  game.wait(3000);
  EXPECT_EQ(game.label(), "cong") << "nobody waits at the exit";
  // Includes what winning paid. The reward for a break comes on top, so it is measured from here.
  const double paid = game.shell.TotalHintCount;
  EXPECT_GT(paid, startCoins);
  game.click("popupMc.yes");
  game.wait(shortPause + 100);
  EXPECT_EQ(game.shell.TotalHintCount, paid + rewardCoins);
  EXPECT_FALSE(game.shows("popupMc.yes")) << "once for each level";
  game.click("nextbtn1");
  EXPECT_EQ(game.shell.WalkThrough_url_no, 2);
  EXPECT_EQ(game.label(), "main1");
  EXPECT_FALSE(game.shows("popupMc"));
}

TEST(Ending, TheLastLevelIsWonOnceTheEndShows) {
  Folder folder;
  Game game(folder);
  // Starts the title's music first, so that the check for silence covers both the title and the
  // level.
  game.shell.start(), game.wait(1);
  game.enter(50, {{"labelname", "main1"}, {"puzzle7", 2}, {"timeCount", 100}});
  game.wait(4000);
  game.click("Menu"), game.wait(700);
  game.click("btnMute");
  EXPECT_FALSE(game.speakers.plays("soundBg_1")) << "neither its own music nor the title's";
  // The menu is still open while the end plays, and is closed only further down.
  for (int i = 0; i < 400 && !game.shows("onward"); ++i) game.wait(100);
  EXPECT_FALSE(game.speakers.plays("barking")) << "he is home";
  // The level counts as won and is paid before the player has touched "onward", so leaving here
  // would lose nothing.
  EXPECT_EQ(game.shell.results.count(50), 1u);
  const double paid = game.shell.TotalHintCount;
  EXPECT_GT(paid, startCoins);
  game.wait(5000);
  EXPECT_TRUE(game.shell.Game[50]->empty()) << "nobody sees it twice";
  EXPECT_FALSE(game.shows("popupMc")) << "praise waits for the score";
  // A point outside the menu. The touch must neither close it nor reach what lies below.
  game.stage.press({780, 430}), game.stage.release({780, 430});
  EXPECT_TRUE(game.shows("btnMute")) << "beside the menu nothing is touched";
  game.click("menuPanel.cbtn");
  game.click("onward");
  game.wait(3000);
  EXPECT_EQ(game.label(), "cong");
  EXPECT_EQ(game.find("score1")->words(), std::to_string(game.shell.results[50].score));
  EXPECT_TRUE(game.shows("popupMc.earned"));
  // The score card tells what was earned, but must not pay it again.
  EXPECT_EQ(game.shell.TotalHintCount, paid);
}

// Step by step, as fast as a player can press the button.
TEST(Walkthrough, LeadsOutOfEveryLevel) {
  Folder folder;
  Game game(folder);
  game.shell.ULwalk_var2 = true;  // all of them are the player's
  for (int level : levels::numbers()) {
    game.enter(level);
    game.shell.walkthroughFun(level);
    // The film has a stage of its own with its own gameMc, so the level that the player is in must
    // be told apart from the one shown.
    const auto film = game.find("film")->film;
    // The limit of 500 steps ends a film that never gets to the score, and the check after it then
    // names the level.
    for (int steps = 0; steps < 500 && film->find("gameMc")->label() != "cong"; ++steps) game.click("walkthrough.next");
    EXPECT_EQ(film->find("gameMc")->label(), "cong") << "level " << level;
    game.click("walkthrough.no");
    EXPECT_FALSE(game.shows("walkthrough"));
    EXPECT_FALSE(game.shows("pauseMc.MC")) << "the level goes on";
  }
}

// In its own time, the whole way and the puzzle alone.
TEST(Walkthrough, ShowsWhatEachTouchDoesAndReachesItsEnd) {
  Folder folder;
  Game game(folder);
  game.shell.ULwalk_var2 = true;
  for (int level : levels::numbers())
    for (bool whole : {true, false}) {
      SCOPED_TRACE(std::to_string(level) + (whole ? "" : ", the puzzle alone"));
      game.enter(level);
      if (whole) game.shell.walkthroughFun(level);
      else game.shell.NativerUrl("/page");
      const stage::Clip &hand = *game.find("walkthrough.hand"), &play = *game.find("walkthrough.play");
      const auto film = game.find("film")->film;
      EXPECT_EQ(play.frame(), 1) << "nothing to show: a film begins with the first chapter";
      // The smallest and largest values found so far. The 1000 are only starting points for the
      // minimum, so that the first press sets them lower if it comes sooner.
      double released = film->clock.now(), seen = 1000, points = 1000, late = 0;
      double came = 0, pressed = 0, pressedThere = 0;  // when the hand did: for whoever watches, and in the film
      double lifted = 0, shown = 0;                    // when it last did
      bool unseen = false;
      stage::Point at;
      // Frame 1 of the button means that the film runs and frame 2 that it is over. A film that
      // never ends leaves the loop after 6000 ticks and fails below.
      for (int ticks = 0; ticks < 6000 && play.frame() == 1; ++ticks) {
        const bool down = hand.frame() == 2;
        game.stage.advance(stage::Clock::tick);
        // Two clocks: that of whoever watches and that of the film, which need not run at the same
        // pace.
        const double now = game.stage.clock.now(), there = film->clock.now();
        // Moves of less than a hundredth do not count, so came is the moment at which the hand
        // last really moved.
        if (std::hypot(hand.x - at.x, hand.y - at.y) > .01) came = now, at = {hand.x, hand.y};
        unseen |= came == now && !hand.visible;
        if (hand.visible) shown = now;
        if (!down && hand.frame() == 2) {
          // Film time since the last touch was lifted, for its effect to be seen, and watching
          // time that the hand has rested before it presses.
          seen = std::min(seen, there - released), points = std::min(points, now - came);
          pressed = now, pressedThere = there;
        }
        if (down && hand.frame() == 1) {
          const double held = there - pressedThere;
          // Compares how long a press lasts for whoever watches with how long it lasts in the
          // film. Mere taps are left out, and so are presses in which the hand moves.
          if (held > 1 && came <= pressed) late = std::max(late, now - pressed - held);
          released = there, lifted = now;
        }
      }
      EXPECT_GE(seen, 300);
      EXPECT_GE(points, 150) << "what is touched may be gone at once";
      EXPECT_LT(late, 100) << "who holds as long as the hand does holds too long";
      EXPECT_EQ(play.frame(), 2) << "it never ends";
      EXPECT_FALSE(unseen) << "the hand is on its way, but hidden";
      // The hand must go soon after its last touch. The puzzle alone may keep it for up to 700 ms,
      // the whole way for less than 200.
      EXPECT_LT(shown - lifted, whole ? 200 : 700) << "the hand is left over";
      const std::string end = film->find("gameMc")->label();
      EXPECT_TRUE(whole ? end == "cong" : end.starts_with("main")) << end;
      EXPECT_FALSE(whole && film->find("mcGameCong")->anythingPlays()) << "it ends too soon";
    }
}

TEST(Walkthrough, BeginsWithTheWayAndSellsNothing) {
  Folder folder;
  Game game(folder);
  game.shell.ULwalk_var2 = true;
  game.enter(1);
  game.shell.walkthroughFun(1);
  EXPECT_FALSE(game.find("film")->film->find("tutorialpanel")->visible);
  game.enter(15);
  game.shell.NativerUrl("/page");
  const auto film = game.find("film")->film;
  // Follows the film through the whole puzzle, every half second, until its level is back in
  // main4.
  for (; film->find("gameMc")->label() != "main4"; game.wait(500))
    for (auto coins : {"skippanels.walkpan", "skippanels.walk", "skippanels.hicon", "skippanels.vicon", "skippanels.sicon"})
      EXPECT_FALSE(film->find(coins)->shownOnStage()) << coins;
  for (auto coins : {"mcGamePlayUI.walk", "bulb.hicon"}) EXPECT_FALSE(film->find(coins)->shownOnStage()) << coins;
}

TEST(Walkthrough, ShowsThePuzzleAloneAndStopsWhenThePlayerLooksElsewhere) {
  Folder folder;
  Game game(folder);
  game.enter(15, {{"labelname", "zoom51"}});
  game.click("videobtn");
  game.click("mcVideoPuzzleContainer.yes");
  const stage::Clip& level = *game.find("film")->film->find("gameMc");
  EXPECT_EQ(level.label(), "zoom51");
  game.wait(3000);
  game.shell.pause();
  // Only the clock of the game has stopped. The film hangs on it, so a minute later the hand has
  // to be at the same place.
  const double hand = game.find("hand")->x;
  game.wait(60'000);
  EXPECT_EQ(game.find("hand")->x, hand);
  EXPECT_EQ(level.label(), "zoom51");
  game.click("PauseUI");
  game.wait(60'000);
  // The film's level has left its close-up, as it does once the puzzle is solved, while the
  // player's own is untouched.
  EXPECT_EQ(level.label(), "main4") << "solved";
  game.click("walkthrough.no");
  EXPECT_TRUE(game.speakers.plays("soundBg_1")) << "the level goes on";
  game.click("Menu");
  // Opens at once and asks for no coins, since the purchase above covers this film as well.
  game.click("walkthroughmc");
  EXPECT_TRUE(game.shows("walkthrough")) << "the whole way is theirs, too";
}

TEST(Walkthrough, SoundsSoftlyUnlessEffectsAreOff) {
  Folder folder;
  Game game(folder);
  game.enter(1);
  for (bool effects : {true, false}) {
    game.shell.effctsound = effects;
    game.shell.NativerUrl("/page");
    // Forgets what was played before, so that the ten seconds tell of the film alone.
    game.speakers.played.clear();
    game.wait(10'000);
    EXPECT_EQ(!game.speakers.played.empty(), effects);
    EXPECT_FALSE(game.speakers.plays("soundBg_1"));
  }
}

TEST(Screens, AFirstStartSpeaksTheDevicesLanguage) {
  const struct {
    const char *lang, *all, *wanted, *speaks;
  } devices[] = {{"de_AT.UTF-8", "", "", "German"},
                 {"zh_TW.UTF-8", "", "", "ChineseTraditional"},
                 {"zh_CN.UTF-8", "", "", "ChineseSimplified"},
                 {"ar", "", "", "Arabic"},
                 {"is_IS.UTF-8", "", "", "English"},
                 {"", "de_DE.UTF-8", "", "German"},
                 {"", "", "is:fr:de", "French"},
                 {"pl_PL.UTF-8", "C", "", "English"}};
  for (const auto& device : devices) {
    // Overwrites all three for the rest of the process, which is why every case sets each of them
    // anew. With is:fr:de the first language has no text here, so the second is taken.
    setenv("LANG", device.lang, 1), setenv("LC_ALL", device.all, 1), setenv("LANGUAGE", device.wanted, 1);
    EXPECT_EQ(stage::systemLanguage(), device.speaks) << device.lang << device.all << device.wanted;
  }
}

// ---------------------------------------------------------------- all of it

// Touches the game just as the way out of its level does: a second player, who knows the script, lends the finger.
void playToTheExit(Game& game, int level) {
  ScriptPlayer guide(game.speakers, game.drawings, game.catalogue, level, game.stage.language);
  auto touch = [&](const ScriptPlayer::Move& move) {
    guide.make(move);
    if (move.kind == ScriptPlayer::Move::wait) game.stage.advance(move.ms);
    if (move.kind == ScriptPlayer::Move::press) game.stage.press(move.place);
    if (move.kind == ScriptPlayer::Move::slide) game.stage.move(move.place);
    if (move.kind == ScriptPlayer::Move::release) game.stage.release(move.place);
  };
  // The path is relative, so the test has to run where the walkthroughs lie. Without the script
  // nothing is touched, and the caller fails for want of a score.
  std::ifstream script("walkthroughs/" + std::to_string(level) + ".play");
  for (std::string line; std::getline(script, line);) {
    if (line.empty() || line[0] == '#') continue;
    const Command command(line);
    // Most commands are one batch of moves. "until" is asked again after each batch, until the
    // guide has none left.
    for (auto moves = guide.moves(command); moves && !moves->empty(); moves = guide.moves(command)) {
      for (const auto& move : *moves) touch(move);
      if (command.name != "until") break;
    }
    if (command.name == "until") touch({ScriptPlayer::Move::wait, {}, 100});  // both clocks have come there
    // The guide gets its gadget at once, but the real game asks first, and the script knows
    // nothing of that panel.
    if (line.starts_with("click use")) game.click("useobject_MC.yes");  // here a gadget is one of three
  }
}

TEST(Journey, LeadsFromTheTitleThroughFiftyLevelsAndHome) {
  Folder folder;
  Game game(folder);
  finishStory(game);
  for (int level : levels::numbers()) {
    // The button on each score card has to lead to the next number in the list, and the one on the
    // last card to the title.
    ASSERT_EQ(game.shell.WalkThrough_url_no, level);
    playToTheExit(game, level);
    ASSERT_EQ(game.label(), "cong") << "level " << level;
    game.wait(3000);
    game.click("nextbtn1");
    game.wait(600);
  }
  EXPECT_TRUE(game.shows("play")) << "the title";
  EXPECT_TRUE(game.speakers.plays("soundBg_1"));
  EXPECT_EQ(game.shell.results.size(), levels::numbers().size());
  EXPECT_GT(game.shell.TotalHintCount, startCoins);
}
