// Links that lead out of the game.
#include "host/links.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <pugixml.hpp>
#include <regex>
#include <set>

using namespace host;
namespace fs = std::filesystem;

static fs::path folderWith(const std::string& list, const std::string& settings) {
  const fs::path folder = fs::path(testing::TempDir()) / ("links" + std::to_string(getpid()));
  fs::create_directories(folder);
  std::ofstream(folder / "puzzlelink.xml") << list;
  std::ofstream(folder / "links.json") << settings;
  return folder;
}

TEST(Links, TheListHoldsAHundredVideos) {
  pugi::xml_document list;
  ASSERT_TRUE(list.load_file("data/puzzlelink.xml"));
  const auto root = list.document_element();
  EXPECT_STREQ(root.name(), "NEWS");
  int id = 0, blanks = 0;
  std::set<std::string> texts;
  for (const auto entry : root.children()) {
    const std::string text = entry.text().get();
    EXPECT_STREQ(entry.name(), "Release");
    EXPECT_EQ(entry.attribute("id").as_int(), ++id);
    EXPECT_TRUE(std::regex_match(text, std::regex("0,https://[a-z.]+/[A-Za-z0-9_-]{11} ?"))) << text;
    blanks += text.back() == ' ';
    texts.insert(text);
  }
  EXPECT_EQ(id, 100);
  EXPECT_EQ(blanks, 33);
  EXPECT_EQ(texts.size(), 100u);
}

TEST(Links, LeadNowhereUntilTheyAreSet) {
  Links unset;
  EXPECT_EQ(unset.video(15), "");
  EXPECT_EQ(unset.page("/brontal/game/vmk-l15p1"), "");

  std::ifstream packaged("data/puzzlelink.xml");
  const std::string list{std::istreambuf_iterator<char>(packaged), {}};
  Links set(folderWith(list, R"({"videos": "https://videos.test", "portal": "https://portal.test"})"));
  EXPECT_EQ(set.video(15), "https://videos.test/turnkey-015");
  EXPECT_EQ(set.video(100), "https://videos.test/turnkey-100");
  EXPECT_EQ(set.video(101), "");
  EXPECT_EQ(set.page("/brontal/game/vmk-l15p1"), "https://portal.test/brontal/game/vmk-l15p1");
}

TEST(Links, ReadsAListWithMistakes) {
  const Links links(folderWith("<NEWS><Release id='2'> 0 ,  https://a.test/x,y \n</Release><Release id='1'>none</Release><Release/>", "[]"));
  EXPECT_EQ(links.video(2), "https://a.test/x,y");
  EXPECT_EQ(links.video(1), "");
  EXPECT_EQ(links.page("/x"), "");
}

TEST(Links, OnlyWebAddressesLeaveTheGame) {
  const fs::path folder = folderWith("", ""), browser = folder / "xdg-open", opened = folder / "opened";
  std::ofstream(browser) << "#!/bin/sh\nprintf '%s\\n' \"$#\" \"$1\" > '" << opened.string() << ".new'\nmv '" << opened.string() << ".new' '" << opened.string() << "'\n";
  fs::permissions(browser, fs::perms::owner_all);
  setenv("PATH", (folder.string() + ":" + getenv("PATH")).c_str(), 1);

  const std::string longest = "https://a.test/" + std::string(100'000, 'a');
  for (const std::string bad : {"", "file:///etc/passwd", "javascript:alert(1)", "https://", "https://a.test/$(id)", "https://a.test/`id`", "https://a.test/a b",
                                 "https://me:secret@a.test/", "--help", "https://a.test/\nx", "ftp://a.test/", longest.c_str()}) {
    EXPECT_FALSE(Links::open(bad)) << bad.substr(0, 40);
  }
  EXPECT_FALSE(fs::exists(opened));

  const std::string good = "https://a.test:8080/x?a=1&b=(2);c#d";
  EXPECT_TRUE(Links::open(good));
  for (int i = 0; i < 500 && !fs::exists(opened); ++i) usleep(10'000);
  std::ifstream in(opened);
  std::string count, address;
  in >> count >> address;
  EXPECT_EQ(count, "1");
  EXPECT_EQ(address, good);
}
