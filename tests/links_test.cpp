// Links that lead out of the game.
#include "host/links.h"

#include <gtest/gtest.h>

#include <pugixml.hpp>

#include "folder.h"

using namespace host;
namespace fs = std::filesystem;

static const std::string page = "/brontal/game/vmk-l15p1";

TEST(Links, TheListHoldsAHundredVideos) {
  pugi::xml_document list;
  ASSERT_TRUE(list.load_file("data/puzzlelink.xml"));
  EXPECT_STREQ(list.document_element().name(), "NEWS");
  int id = 0, blanks = 0;
  for (const auto entry : list.document_element().children()) {
    const std::string text = entry.text().get(), video = text.substr(text.rfind('/') + 1);
    EXPECT_STREQ(entry.name(), "Release");
    EXPECT_EQ(entry.attribute("id").as_int(), ++id);
    EXPECT_TRUE(text.starts_with("0,https://")) << text;
    EXPECT_EQ(video.find(' ') == video.npos ? video.size() : video.find(' '), 11u) << text;
    blanks += text.back() == ' ';
  }
  EXPECT_EQ(id, 100);
  EXPECT_EQ(blanks, 33);
}

TEST(Links, LeadNowhereUntilTheyAreSet) {
  EXPECT_EQ(Links().video(15), "");
  EXPECT_EQ(Links().page(page), "");

  Folder folder;
  fs::copy("data/puzzlelink.xml", folder.path);
  folder.write("links.json", R"({"videos": "https://videos.test", "portal": "https://portal.test"})");
  const Links links(folder.path);
  EXPECT_EQ(links.video(15), "https://videos.test/turnkey-015");
  EXPECT_EQ(links.video(50, Links::puzzle), "https://videos.test/turnkey-100");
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
  folder.write("xdg-open", "#!/bin/sh\ncd '" + folder.path.string() + "'\nprintf '%s\\n' \"$@\" > new\nmv new opened\n");
  fs::permissions(browser, fs::perms::owner_all);
  setenv("PATH", (folder.path.string() + ":" + getenv("PATH")).c_str(), 1);

  for (const char* bad : {"", "file:///etc/passwd", "javascript:alert(1)", "ftp://a.test/", "--help", "https://", "https:///x",
                          "https://a.test/$(id)", "https://a.test/`id`", "https://a.test/a b", "https://a.test/\nx",
                          "https://me:secret@a.test/", "https://a_b/"})
    EXPECT_FALSE(Links::open(bad)) << bad;

  const std::string good = "https://a.test:8080/x?a=1&b=(2);c#d";
  EXPECT_TRUE(Links::open(good));
  for (int i = 0; i < 1000 && !fs::exists(opened); ++i) usleep(10'000);
  std::ifstream in(opened);
  EXPECT_EQ(std::string(std::istreambuf_iterator<char>(in), {}), good + "\n");
}
