// Links that lead out of the game.
#include "host/links.h"

#include <gtest/gtest.h>

#include "folder.h"

using namespace host;
namespace fs = std::filesystem;

static const std::string page = "/brontal/game/vmk-l15p1";

TEST(Links, LeadNowhereUntilTheyAreSet) {
  EXPECT_EQ(Links().video(15), "");
  EXPECT_EQ(Links().page(page), "");

  Folder folder;
  fs::copy("data/puzzlelink.xml", folder.path);
  folder.write("links.json", R"({"videos": "https://videos.test", "portal": "https://portal.test"})");
  const Links links(folder.path);
  for (int id = 1; id <= 100; ++id) {  // the ways through fifty levels, then their puzzles
    const std::string address = id > 50 ? links.video(id - 50, Links::puzzle) : links.video(id);
    EXPECT_EQ(address, "https://videos.test/turnkey-" + std::to_string(1000 + id).substr(1));
  }
  EXPECT_EQ(links.video(51), "") << "that number is the first puzzle's";
  EXPECT_EQ(links.page(page), "https://portal.test" + page);
}

TEST(Links, ReadsAListWithMistakes) {
  Folder folder;
  folder.write("puzzlelink.xml",
               "<NEWS><Release id='2'> 0 ,  https://a.test/x,y \n</Release><Release id='1'>none</Release><Release/>");
  const Links links(folder.path);
  EXPECT_EQ(links.video(2), "https://a.test/x,y");
  EXPECT_EQ(links.video(1), "");
  EXPECT_EQ(links.page(page), "");
}

// A browser that notes what it is asked to open.
TEST(Links, OnlyWebAddressesLeaveTheGame) {
  Folder folder;
  const fs::path browser = folder.path / "xdg-open", opened = folder.path / "opened";
  const std::string path = getenv("PATH"), good = "https://a.test:8080/x?a=1&b=(2);c#d";
  setenv("PATH", folder.path.c_str(), 1);
  EXPECT_FALSE(Links::open(good)) << "there is no browser yet";
  folder.write("xdg-open", "#!/bin/sh\ncd '" + folder.path.string() + "'\nprintf '%s\\n' \"$@\" > new\nmv new opened\n");
  fs::permissions(browser, fs::perms::owner_all);
  setenv("PATH", (folder.path.string() + ":" + path).c_str(), 1);

  for (const char* bad : {"", "file:///etc/passwd", "javascript:alert(1)", "ftp://a.test/", "--help", "https://", "https:///x",
                          "https://a.test/$(id)", "https://a.test/`id`", "https://a.test/a b", "https://a.test/\nx",
                          "https://me:secret@a.test/", "https://a_b/"})
    EXPECT_FALSE(Links::open(bad)) << bad;

  EXPECT_TRUE(Links::open(good));
  for (int i = 0; i < 1000 && !fs::exists(opened); ++i) usleep(10'000);
  std::ifstream in(opened);
  EXPECT_EQ(std::string(std::istreambuf_iterator<char>(in), {}), good + "\n");
}
