// The saved game: nothing is lost, whatever happens to the game or its file.
#include "host/store.h"

#include <gtest/gtest.h>
#include <sqlite3.h>
#include <sys/resource.h>
#include <sys/wait.h>

#include "folder.h"

using namespace host;
namespace fs = std::filesystem;
using json = nlohmann::json;

namespace {

// Plays, locks, damages and kills saved games, then checks what the next start finds. A Store
// holds on to its Player: it fills the player on opening, and whatever a test then changes in the
// player reaches the file at finish() or when the Store closes. So several tests play in an inner
// scope, leave it and read the file again through stored(). The Saved tests need no file: they
// join games as texts by name, with saved(), load() and merged().
const char* const savedFile = "saved.sqlite";

// The Store is declared after the player it refers to, so it closes first.
Player stored(const fs::path& folder) {
  Player player;
  Store store(player, folder);
  return player;
}

constexpr Store::Patience little{.locked = std::chrono::milliseconds(20), .failed = std::chrono::milliseconds(5)};

// The file, in another program's hands.
struct Database {
  explicit Database(const fs::path& folder, const std::string& file = savedFile) {
    sqlite3_open((folder / file).c_str(), &handle);
  }
  ~Database() { sqlite3_close(handle); }
  std::string run(const std::string& command) const {
    std::string answer;
    // Runs once for each row and adds its first column, which must not be NULL, with nothing
    // between rows. It returns 0 because any other value would stop the query.
    auto note = [](void* all, int, char** values, char**) { return *static_cast<std::string*>(all) += values[0], 0; };
    EXPECT_EQ(sqlite3_exec(handle, command.c_str(), note, &answer, nullptr), SQLITE_OK) << command;
    return answer;
  }
  sqlite3* handle = nullptr;
};

// While it lasts, no file can be written, as on a full disk.
struct FullDisk {
  // A limit of 0 bytes makes writing fail while reading goes on. The system also sends SIGXFSZ,
  // which would end the tests unless ignored. Only the soft limit goes down; with the hard one
  // unchanged, the destructor may raise it again without special rights.
  FullDisk() {
    signal(SIGXFSZ, SIG_IGN);
    getrlimit(RLIMIT_FSIZE, &usual);
    const rlimit none{0, usual.rlim_max};
    setrlimit(RLIMIT_FSIZE, &none);
  }
  ~FullDisk() { setrlimit(RLIMIT_FSIZE, &usual); }
  rlimit usual;
};

constexpr int levelsWon = 32, levelsADay = 4;

// A player who has come far.
void playForDays(const fs::path& folder) {
  // Eight evenings of four levels. Each round makes the files a day older, opens a Store, wins 1
  // to 4, then 5 to 8 and so on, and saves as the Store closes. The inner loop moves level on.
  for (int level = 1; level <= levelsWon;) {
    for (const auto& file : fs::directory_iterator(folder))
      fs::last_write_time(file, fs::last_write_time(file) - std::chrono::days(1));
    Player player;
    Store store(player, folder);
    player.Language = "Czech";
    for (const int evening = level + levelsADay; level < evening; ++level) {
      player.results[level] = {4000 + level, 480};
      player.ZSarrShownHint.push_back(std::to_string(level) + "1");
    }
    // Here level is already the next evening's first, so the coins lie under 5, 9 and so on to 33.
    // These eight entries of 10 make the 80 coins expected above startCoins.
    player.earned[level] = 10;
  }
}

// Coins and timeCount get the same number, so a test can tell whether both come from one moment.
// Coins are set, not added: 5 and then 6 leaves 6.
void play(Player& player, int coins) {
  player.earned[1] = coins;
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
  const Saved all = saved(player);
  {
    Player fresh;
    Store store(fresh, folder.path);
    EXPECT_TRUE(store.isFirstStart());
    // Replaced after the Store has opened and without finish(), so closing alone must save it.
    fresh = player;
  }
  Player again = stored(folder.path);
  EXPECT_EQ(saved(again), all);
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
    // The child goes on from the last step found and says a step only after finish() has returned,
    // at every third. Steps 4 and 5 may be lost, but once 6 is said, at least 6 must be found.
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
    // If the parent kept this writing end, the loop that empties the pipe after the kill would
    // wait forever instead of meeting its end.
    close(line[1]);
    int said = reached;
    ASSERT_EQ(read(line[0], &said, sizeof said), int(sizeof said));
    usleep(useconds_t(rand() % 20'000));
    kill(game, SIGKILL);
    waitpid(game, nullptr, 0);
    while (read(line[0], &said, sizeof said) > 0) {
    }
    close(line[0]);

    // This Store closes at the end of the round, before the next fork(): an open SQLite connection
    // must not be carried into a child.
    Player player;
    Store store(player, folder.path);
    ASSERT_FALSE(store.wasDamaged());
    ASSERT_GE(player.earned[1], said);
    ASSERT_EQ((*player.Game[15])["timeCount"], player.earned[1]);
    reached = player.earned[1];
  }
}

TEST(Store, WhateverHappensToTheFileNothingWonIsLost) {
  Folder before;
  playForDays(before.path);
  // Opening for reading and writing keeps the bytes around the scribble; opening for writing alone
  // would empty the file first.
  auto scribble = [](const fs::path& file, int from, int count, char with) {
    std::fstream(file, std::ios::in | std::ios::out).seekp(from) << std::string(size_t(count), with);
  };
  auto sql = [](const char* command) { return [command](const fs::path& file) { Database(file.parent_path()).run(command); }; };
  // Up to "all zeroed" the file itself is spoiled or gone; from "a wrong byte" on it is still a
  // database, with wrong names or values. In "nested", 50000 zero bytes become 100000 hex digits
  // and so as many opening brackets. In "far too long", 500000 bytes become a million entries,
  // plus the last one.
  const struct {
    const char* what;
    std::function<void(const fs::path& file)> damage;
  } damages[] = {
      {"text", [](const fs::path& file) { std::ofstream(file) << std::string(9000, 'x'); }},
      {"cut short", [](const fs::path& file) { fs::resize_file(file, fs::file_size(file) / 2); }},
      {"empty", [](const fs::path& file) { fs::resize_file(file, 0); }},
      {"gone", [](const fs::path& file) { fs::remove(file); }},
      {"scribbled over", [&](const fs::path& file) { scribble(file, 4096, 3000, 'x'); }},
      {"a page zeroed", [&](const fs::path& file) { scribble(file, 4096, 4096, 0); }},
      {"all zeroed", [&](const fs::path& file) { scribble(file, 0, int(fs::file_size(file)), 0); }},
      {"a wrong byte", sql("UPDATE saved SET value = replace(value, '[4001,', '[4001x') WHERE name = 'results'")},
      {"a wrong name", sql("UPDATE saved SET name = 'resulvs' WHERE name = 'results'")},
      {"a wrong table", sql("ALTER TABLE saved RENAME TO sawed")},
      {"nested", sql("UPDATE saved SET value = replace(hex(zeroblob(50000)), '0', '[')")},
      {"far too long", sql("UPDATE saved SET value = '[' || replace(hex(zeroblob(500000)), '0', '\"1\",') || '\"1\"]'"
                           " WHERE name = 'ZSarrShownHint'")},
  };
  for (auto& [what, damage] : damages) {
    Folder folder;
    fs::copy(before.path, folder.path, fs::copy_options::recursive);
    damage(folder.path / savedFile);
    // The first start must notice the damage and mend it; the next two must find everything and
    // notice nothing.
    for (int start = 1; start <= 3; ++start) {
      Player player;
      Store store(player, folder.path, little);
      EXPECT_EQ(store.wasDamaged(), start == 1) << what << start;
      ASSERT_EQ(player.results.size(), levelsWon) << what << start;
      EXPECT_EQ(player.ZSarrShownHint.size(), levelsWon) << what << start;
      EXPECT_EQ(player.TotalHintCount, startCoins + 10 * levelsWon / levelsADay) << what << start;
      EXPECT_EQ(player.Language, "Czech") << what << start;
    }
  }
}

// One bit is enough to make another sense of a text, or none.
TEST(Saved, AnyFlippedBitCostsNoLevel) {
  Player player;
  for (int level = 1; level <= levelsWon; ++level) player.results[level] = {4480 - level, 100 * level};
  const Saved copy = saved(player);
  // Bit 13, for one, is bit 5 of byte 1. Only the third game given to merged() is damaged, and
  // only the levels must survive: a flipped digit may still be a digit, so scores can differ.
  for (size_t bit = 0; bit < 8 * copy.at("results").size(); ++bit) {
    Saved file = copy;
    file["results"][bit / 8] ^= char(1 << bit % 8);
    Player found;
    load(found, merged(copy, copy, file));
    for (auto& [level, result] : player.results) ASSERT_TRUE(found.results.count(level)) << file["results"];
  }
}

TEST(Store, CopiesReachBackOverDays) {
  Folder folder;
  playForDays(folder.path);
  std::string levels;
  for (int number = 1; number <= 8; ++number) {
    const Database copy(folder.path, "copy" + std::to_string(number) + ".sqlite");
    levels += copy.run("SELECT json_array_length(value) FROM saved WHERE name = 'results'") + " ";
  }
  // The two newest copies hold all 32 levels, and each older one has an evening's four fewer. The
  // first evening, with 4, is in none of these eight.
  EXPECT_EQ(levels, "32 32 28 24 20 16 12 8 ");
}

TEST(Store, OnAFullDiskEverythingIsThereAndSavedOnceThereIsRoom) {
  Folder folder;
  playForDays(folder.path);
  Player player;
  // A pointer, because the Store must open while the disk is full and outlive that scope.
  std::unique_ptr<Store> store;
  {
    FullDisk full;
    store = std::make_unique<Store>(player, folder.path, little);
    EXPECT_TRUE(store->isFailing());
    EXPECT_FALSE(store->isFirstStart() || store->wasDamaged());
    EXPECT_EQ(player.results.size(), levelsWon);
    player.results[33] = {4000, 480};
    player.Language = "Greek";
    store->finish();
    EXPECT_TRUE(store->isFailing());
  }
  // Waits at most about 20 seconds. The Store is still open when the file is read below, so its
  // closing can't be what saved the game.
  for (int i = 0; i < 20'000 && store->isFailing(); ++i) usleep(1000);  // by itself
  EXPECT_FALSE(store->isFailing());
  const Player later = stored(folder.path);
  EXPECT_EQ(later.results.size(), levelsWon + 1);
  EXPECT_EQ(later.Language, "Greek");
}

TEST(Store, WhatALockedFileRefusesIsWrittenLater) {
  Folder folder;
  playForDays(folder.path);
  {
    Player player;
    // With an hour before another try, closing the Store is what must write the refused change.
    Store store(player, folder.path, {.locked = little.locked, .failed = std::chrono::hours(1)});
    store.finish();
    {
      // Closing this connection ends its transaction and frees the lock. That happens before the
      // Store closes, so the Store can then write.
      Database other(folder.path);
      other.run("BEGIN EXCLUSIVE");
      player.Language = "Greek";
      store.finish();
      EXPECT_TRUE(store.isFailing());
    }
  }
  EXPECT_EQ(stored(folder.path).Language, "Greek");
}

TEST(Store, WhatANewerGameWroteIsLeftAsItIs) {
  Folder folder;
  playForDays(folder.path);
  // An object for each level, where this game writes arrays: it can't use the value, yet must not
  // overwrite it.
  const std::string results = R"({"1":{"score":4000,"stars":3}})";
  Database newer(folder.path);
  // A row deleted and inserted anew without its day would say Monday. Friday at the end shows that
  // Language was changed in place.
  newer.run("ALTER TABLE saved ADD COLUMN day TEXT DEFAULT 'Monday'");
  newer.run("UPDATE saved SET day = 'Friday'");
  newer.run("UPDATE saved SET value = '" + results + "' WHERE name = 'results'");
  newer.run("INSERT INTO saved (name, value) VALUES ('hats', '[1]')");
  // The starts find 32, 33 and 34 levels, so new ones are kept although the results row stays
  // untouched.
  for (int won = levelsWon; won < levelsWon + 3; ++won) {
    Player player;
    Store store(player, folder.path, little);
    EXPECT_FALSE(store.wasDamaged());
    EXPECT_EQ(player.results.size(), won);
    player.results[won + 1] = {4000, 480};
    player.Language = "Greek";
  }
  EXPECT_EQ(newer.run("SELECT value FROM saved WHERE name = 'results'"), results);
  EXPECT_EQ(newer.run("SELECT value FROM saved WHERE name = 'hats'"), "[1]");
  EXPECT_EQ(newer.run("SELECT day || value FROM saved WHERE name = 'Language'"), "Friday\"Greek\"");
  EXPECT_FALSE(fs::exists(folder.path / "damaged1.sqlite"));
}

// What was written last lies in a file beside the saved game. Killed, and that one damaged too: seconds are lost.
TEST(Store, ADamagedLastPageCostsLittle) {
  Folder folder;
  // At least step 81 must be found, so at most 19 of the 100 steps may be lost with the file
  // beside the saved game.
  constexpr int steps = 100, fewer = 80;
  const pid_t game = fork();
  if (!game) {
    Player player;
    Store store(player, folder.path);
    for (int step = 1; step <= steps; ++step) play(player, step), store.finish();
    // Leaves without destructors: the Store doesn't close, as after a kill, and the child doesn't
    // run on into the other tests.
    _exit(0);
  }
  waitpid(game, nullptr, 0);
  folder.write("saved.sqlite-wal", std::string(9000, 'x'));
  EXPECT_GT(stored(folder.path).earned[1], fewer);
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
  EXPECT_EQ(stored(folder.path).TotalHintCount, startCoins + 5);
}

TEST(Store, KeepsWhateverWasBought) {
  Folder folder;
  // The tuple holds copies, so they outlive the temporary player from stored().
  const auto bought = [](const Player& p) {
    return std::tuple(p.sceneHints, p.ZSarrShownHint, p.SSKarrShownHint, p.SPVarrShownHint, p.ULskip_var1, p.ULwalk_var2, p.gadgetsLeft);
  };
  Player player;
  {
    Store store(player, folder.path);
    player.sceneHints = player.ZSarrShownHint = player.SSKarrShownHint = player.SPVarrShownHint = {"151"};
    player.ULskip_var1 = player.ULwalk_var2 = true;
    player.gadgetsLeft = {{1, 5}};
  }
  EXPECT_EQ(bought(stored(folder.path)), bought(player)) << "it is sold again";
}

TEST(Store, AFileThatVanishesWhilePlayingIsWrittenAnew) {
  Folder folder;
  Player player;
  Store store(player, folder.path);
  play(player, 5);
  store.finish();
  // A deleted file that is still open can be written without an error, though the folder no longer
  // shows it. The next finish() must notice and make a new one.
  fs::remove_all(folder.path);
  fs::create_directory(folder.path);
  play(player, 6);
  store.finish();
  EXPECT_FALSE(store.isFailing());
  EXPECT_EQ(stored(folder.path).TotalHintCount, startCoins + 6);
}

TEST(Store, AFileThatWasOnceReadOnlyIsWrittenAgain) {
  const uid_t user = geteuid();
  // Permissions don't stop root, so root becomes user 65534 for a while; others stay who they are.
  // The folder is made and removed within the scope, while that user owns it.
  ASSERT_EQ(seteuid(user ? user : 65534), 0) << "for root, nothing is read-only";
  {
    Folder folder;
    Player player = stored(folder.path);
    for (const bool readOnly : {true, false}) {
      fs::permissions(folder.path / savedFile, readOnly ? fs::perms::owner_read : fs::perms::owner_all);
      Store store(player, folder.path, little);
      play(player, readOnly ? 5 : 6);
      store.finish();
      EXPECT_EQ(store.isFailing(), readOnly);
    }
  }
  ASSERT_EQ(seteuid(user), 0);
}

TEST(Store, WhereNothingCanBeWrittenThePlayerIsTold) {
  Player player;
  // Not even root can make a folder in /proc, so this fails whoever runs the test.
  Store store(player, "/proc/turnkey");
  play(player, 5);
  store.finish();
  EXPECT_TRUE(store.isFailing());
}

TEST(Store, NonsenseIsLeftOut) {
  // Each text is loaded beside a good entry, bgsoundon. The bad one must change nothing, not even
  // in part, and must not keep the good one from being read. Some are broken JSON, some the wrong
  // kind of value, and some numbers are too large for an int, such as 1e12.
  const std::map<std::string, std::vector<std::string>> nonsense = {
      {"TotalHintCount", {"1e300", "\"many\"", "[", "", "null"}},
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
      EXPECT_EQ(saved(player), saved(fresh)) << name << " " << text;
    }
}

TEST(Store, TwoGamesAtOnceKeepWhatBothDid) {
  Folder folder;
  {
    Player one, other;
    // Both open before anything is won, so each finish() must join its own changes with what the
    // other has written since.
    Store first(one, folder.path), second(other, folder.path);
    one.results[1] = {4000, 480};
    one.earned[1] = 60;
    first.finish();
    other.results[2] = {3000, 700};
    other.earned[2] = 50;
    other.Language = "Czech";
    second.finish();
    one.SSKarrShownHint = {"151"};
    one.spent[1] = 7;
    // The coins come to 60 + 50 - 7 = 103. This game never changed its Language, so it must not
    // put its own in place of Czech.
    first.finish();
  }
  const Player player = stored(folder.path);
  EXPECT_EQ(player.results.size(), 2u);
  EXPECT_EQ(player.TotalHintCount, startCoins + 103) << "what both have earned and spent, once";
  EXPECT_EQ(player.Language, "Czech");
  EXPECT_EQ(player.SSKarrShownHint.size(), 1u);
}

TEST(Saved, TwoDevicesNeverLoseProgress) {
  const Saved before = {
      {"Game15", R"({"puzzle1":1})"}, {"ZSarrShownHint", "[]"}, {"results", "[[1,[3000,700]]]"}};
  // A side that changed since before wins over one that didn't. Where both changed Game15, one is
  // taken whole: puzzle13 isn't mixed into theirs. Hints are joined, and each level keeps its
  // higher score, 4000 rather than 3500, even if one side has lost the level.
  struct {
    const char *name, *mine, *theirs, *kept;
  } cases[] = {
      {"Game15", R"({"puzzle1":1})", R"({})", R"({})"},  // lost there: starts anew
      {"Game15", R"({"puzzle1":1,"puzzle4":2})", R"({"puzzle1":1})", R"({"puzzle1":1,"puzzle4":2})"},
      {"Game15", R"({"puzzle4":1,"puzzle13":400})", R"({"puzzle4":2,"puzzle5":3})", R"({"puzzle4":2,"puzzle5":3})"},
      {"ZSarrShownHint", R"(["151"])", R"(["152"])", R"(["151","152"])"},
      {"results", "[[1,[4000,480]]]", "[[1,[3500,600]],[2,[2000,900]]]", "[[1,[4000,480]],[2,[2000,900]]]"},
      {"results", "[]", "[[1,[3000,700]]]", "[[1,[3000,700]]]"},  // lost here: comes back
      {"unknown", "1", "2", "1"},
  };
  for (auto& c : cases)
    EXPECT_EQ(merged(before, {{c.name, c.mine}}, {{c.name, c.theirs}}), (Saved{{c.name, c.kept}})) << c.name << " " << c.mine;
  EXPECT_EQ(merged({}, {{"a", "1"}}, {{"b", "2"}}), (Saved{{"a", "1"}, {"b", "2"}}));
}

// Whoever joins whom, and however often.
TEST(Saved, AnOlderGamesPurseIsNeitherLostNorDoubled) {
  const auto opened = [](const Saved& game) {
    Player player;
    load(player, game);
    return player;
  };
  // The older game saved only a sum. The phone starts from it and earns 50, while the tablet is
  // new. Whatever is online and whoever joins first, 838 must become 888: the purse counts once,
  // and the tablet's start coins aren't added.
  for (const int purse : {0, 100, 838}) {
    const Saved older = {{"TotalHintCount", std::to_string(purse)}};
    Player phone = opened(older), tablet;
    EXPECT_EQ(phone.TotalHintCount, purse);
    phone.earned[1] = 50;
    for (const Saved& online : {Saved(), older, saved(Player()), saved(phone)}) {
      const Saved byPhone = merged({}, saved(phone), online), byTablet = merged({}, saved(tablet), online);
      for (const Saved& all : {merged({}, saved(tablet), byPhone), merged({}, saved(phone), byTablet)})
        EXPECT_EQ(opened(merged({}, saved(opened(all)), all)).TotalHintCount, purse + 50);
    }
  }
}
