// The saved game: nothing is lost, whatever happens to the game or its file.
#include "host/store.h"

#include <gtest/gtest.h>
#include <sys/wait.h>

#include "folder.h"

using namespace host;
namespace fs = std::filesystem;
using json = nlohmann::json;

namespace {

const char* const savedFile = "saved.sqlite";

Player stored(const fs::path& folder) {
  Player player;
  Store store(player, folder);
  return player;
}

void play(Player& player, int coins) {
  player.TotalHintCount = coins;
  player.Game[15] =
      std::make_shared<json>(json{{"saved", "saved"}, {"labelname", "main2"}, {"puzzle4", 2}, {"timeCount", coins}});
}

}  // namespace

TEST(Store, KeepsEverythingAPlayerOwns) {
  Folder folder;
  Player player;
  play(player, 77);
  player.Language = "Arabic";
  player.bgsoundon = false;
  player.SarrShownHint = {"151", "153"};
  player.Arr_isRewardGet = {1, 2};
  player.sharedobj3["GameEnterlevel"] = true;
  player.results = {{1, {4480, 12}}, {2, {2000, 900}}};
  player.gadgetsLeft = {{1, 3}};
  {
    Player fresh;
    Store store(fresh, folder.path);
    EXPECT_TRUE(store.isFirstStart());
    fresh = player;
  }
  EXPECT_EQ(saved(stored(folder.path)), saved(player));
}

// A player whose game is killed at any moment finds all that was kept, and coins and level always belong together.
TEST(Store, SurvivesBeingKilledAHundredTimes) {
  Folder folder;
  int reached = 0;
  srand(1);
  for (int times = 0; times < 100; ++times) {
    int line[2];
    ASSERT_EQ(pipe(line), 0);
    const pid_t game = fork();
    if (!game) {
      Player player;
      Store store(player, folder.path);
      for (int step = reached + 1;; ++step) {
        play(player, step);
        store.keep();
        if (step % 3) continue;
        store.finish();
        if (write(line[1], &step, sizeof step) < 0) _exit(1);
      }
    }
    close(line[1]);
    int said = reached;
    ASSERT_EQ(read(line[0], &said, sizeof said), int(sizeof said));
    usleep(useconds_t(rand() % 20'000));
    kill(game, SIGKILL);
    waitpid(game, nullptr, 0);
    while (read(line[0], &said, sizeof said) > 0) {
    }
    close(line[0]);

    Player player;
    Store store(player, folder.path);
    ASSERT_FALSE(store.wasDamaged());
    ASSERT_GE(player.TotalHintCount, said);
    ASSERT_EQ((*player.Game[15])["timeCount"], player.TotalHintCount);
    reached = int(player.TotalHintCount);
  }
}

TEST(Store, ADamagedFileIsSetAsideAndACopyUsed) {
  struct {
    const char* what;
    void (*damage)(const fs::path& file);
  } damages[] = {
      {"text", [](const fs::path& file) { std::ofstream(file) << std::string(9000, 'x'); }},
      {"cut short", [](const fs::path& file) { fs::resize_file(file, fs::file_size(file) / 2); }},
      {"empty", [](const fs::path& file) { fs::resize_file(file, 0); }},
      {"gone", [](const fs::path& file) { fs::remove(file); }},
      {"scribbled over",
       [](const fs::path& file) { std::fstream(file, std::ios::in | std::ios::out).seekp(4096) << std::string(6000, 'x'); }},
  };
  for (auto& [what, damage] : damages) {
    Folder folder;
    {
      Player player;
      Store store(player, folder.path);
      play(player, 77);
    }
    damage(folder.path / savedFile);
    EXPECT_EQ(stored(folder.path).TotalHintCount, 77) << what;
    EXPECT_EQ(stored(folder.path).TotalHintCount, 77) << what;
  }
}

// What was written last lies in a file beside the saved game. Killed, and that one damaged too: seconds are lost.
TEST(Store, ADamagedLastPageCostsLittle) {
  Folder folder;
  constexpr int steps = 100, fewer = 80;
  const pid_t game = fork();
  if (!game) {
    Player player;
    Store store(player, folder.path);
    for (int step = 1; step <= steps; ++step) play(player, step), store.finish();
    _exit(0);
  }
  waitpid(game, nullptr, 0);
  folder.write("saved.sqlite-wal", std::string(9000, 'x'));
  EXPECT_GT(stored(folder.path).TotalHintCount, fewer);
}

TEST(Store, WithoutAGoodCopyThePlayerStartsAnew) {
  Folder folder;
  for (const char* name : {savedFile, "copy1.sqlite", "copy2.sqlite", "copy3.sqlite"}) folder.write(name, std::string(9000, 'x'));
  Player player;
  Store store(player, folder.path);
  EXPECT_TRUE(store.wasDamaged());
  EXPECT_EQ(player.TotalHintCount, startCoins);
  EXPECT_TRUE(fs::exists(folder.path / "damaged1.sqlite"));
  play(player, 5);
  store.finish();
  EXPECT_EQ(stored(folder.path).TotalHintCount, 5);
}

TEST(Store, AFileThatVanishesWhilePlayingIsWrittenAnew) {
  Folder folder;
  Player player;
  Store store(player, folder.path);
  play(player, 5);
  store.finish();
  fs::remove_all(folder.path);
  fs::create_directory(folder.path);
  play(player, 6);
  store.finish();
  EXPECT_FALSE(store.isFailing());
  EXPECT_EQ(stored(folder.path).TotalHintCount, 6);
}

TEST(Store, WhereNothingCanBeWrittenThePlayerIsTold) {
  Player player;
  Store store(player, "/proc/turnkey");
  play(player, 5);
  store.finish();
  EXPECT_TRUE(store.isFailing());
}

TEST(Store, NonsenseIsLeftOut) {
  const std::map<std::string, std::vector<std::string>> nonsense = {
      {"TotalHintCount", {"-5", "1e300", "\"many\"", "[", "", "null"}},
      {"Language", {"\"Klingon\"", "7", "{}"}},
      {"SarrShownHint", {"7", "[1,2]", "{\"a\":1}"}},
      {"Arr_isRewardGet", {"[1e99]", "[\"x\"]"}},
      {"results", {"[[1,[5]]]", "[[1]]", "{}", "[[1,[1e12,3]]]"}},
      {"sharedobj3", {"[]", "3"}},
      {"Game15", {"[]", "3", "{", "null"}},
      {"Game", {"{}"}},
      {"GameOver", {"{}"}},
      {"", {"{}"}},
  };
  for (const auto& [name, texts] : nonsense)
    for (const std::string& text : texts) {
      Player player, fresh;
      load(player, {{name, text}, {"bgsoundon", "false"}});
      fresh.bgsoundon = false;
      if (text == "-5") fresh.TotalHintCount = 0;
      EXPECT_EQ(saved(player), saved(fresh)) << name << " " << text;
    }
}

TEST(Store, TwoGamesAtOnceKeepWhatBothDid) {
  Folder folder;
  {
    Player one, other;
    Store first(one, folder.path), second(other, folder.path);
    one.results[1] = {4000, 480};
    one.TotalHintCount = 300;
    first.finish();
    other.results[2] = {3000, 700};
    other.Language = "Czech";
    second.finish();
    one.SSKarrShownHint = {"151"};
    first.finish();
  }
  const Player player = stored(folder.path);
  EXPECT_EQ(player.results.size(), 2u);
  EXPECT_EQ(player.TotalHintCount, 300);
  EXPECT_EQ(player.Language, "Czech");
  EXPECT_EQ(player.SSKarrShownHint.size(), 1u);
}

TEST(Saved, TwoDevicesNeverLoseProgress) {
  const Saved before = {
      {"Game15", R"({"puzzle1":1})"}, {"TotalHintCount", "240"}, {"ZSarrShownHint", "[]"}, {"results", "[[1,[3000,700]]]"}};
  struct {
    const char *name, *mine, *theirs, *kept;
  } cases[] = {
      {"Game15", R"({"puzzle1":1})", R"({})", R"({})"},  // lost there: starts anew
      {"Game15", R"({"puzzle1":1,"puzzle4":2})", R"({"puzzle1":1})", R"({"puzzle1":1,"puzzle4":2})"},
      {"Game15", R"({"puzzle4":1,"puzzle13":400})", R"({"puzzle4":2,"puzzle5":3})", R"({"puzzle4":2,"puzzle5":3})"},
      {"TotalHintCount", "215", "240", "215"},
      {"TotalHintCount", "215", "300", "300.0"},
      {"ZSarrShownHint", R"(["151"])", R"(["152"])", R"(["151","152"])"},
      {"results", "[[1,[4000,480]]]", "[[1,[3500,600]],[2,[2000,900]]]", "[[1,[4000,480]],[2,[2000,900]]]"},
      {"unknown", "1", "2", "1"},
  };
  for (auto& c : cases)
    EXPECT_EQ(merged(before, {{c.name, c.mine}}, {{c.name, c.theirs}}), (Saved{{c.name, c.kept}})) << c.name << " " << c.mine;
  EXPECT_EQ(merged({}, {{"a", "1"}}, {{"b", "2"}}), (Saved{{"a", "1"}, {"b", "2"}}));
}
