// The online copy of the saved game, against a small database on this machine that has its moods.
#include "host/cloud.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>

#include <functional>

#include "folder.h"
#include "host/shell.h"
#include "stage/languages.h"

using namespace host;
using json = nlohmann::json;
using namespace std::chrono_literals;

namespace {

// Both end in the same words, so the last test can look for either of them with one search.
const std::string key = "the-key-that-nobody-may-see", token = "the-token-that-nobody-may-see";

// Speaks as much of the database's language as the game needs: sign in, read, write unless changed meanwhile.
class Database {
 public:
  // Port 0 lets the system choose a free one, and getsockname tells which, so several databases
  // can run side by side. The thread starts last, when the port is known and connections can
  // already queue.
  Database() {
    sockaddr_in address{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
    socklen_t size = sizeof address;
    bind(door, reinterpret_cast<sockaddr*>(&address), size);
    listen(door, 8);
    getsockname(door, reinterpret_cast<sockaddr*>(&address), &size);
    port = ntohs(address.sin_port);
    thread = std::thread([this] { serve(); });
  }
  ~Database() {
    // Wakes the thread from accept, whose error ends its loop. The socket is closed only after the
    // join, so that its number can't be given to something else while the thread still uses it.
    shutdown(door, SHUT_RDWR);
    thread.join();
    close(door);
  }
  std::string address() const { return "http://127.0.0.1:" + std::to_string(port); }
  json content() {
    std::lock_guard hold(lock);
    return json::parse(text);
  }
  // Puts other content in place as if somebody had written it. The higher version makes a tag read
  // earlier stale, and a write that names that tag is turned down.
  void hold(const json& content) {
    std::lock_guard hold(lock);
    text = content.dump(), ++version;
  }
  // What a player puts beside the saved game.
  std::string configuration() const {
    const json all = {{"project_info", {{"firebase_url", address()}}},
                      {"client", {{{"api_key", {{{"current_key", isOpen ? "" : key}}}}}}}};
    return all.dump();
  }

  // `slow` answers properly after 300 ms, `refusing` and `broken` answer everything with an error,
  // and `silent` hangs up without reading or answering.
  enum Mood { kind, slow, refusing, broken, silent };
  std::atomic<Mood> mood = kind;
  // Counts connections in every mood, also those that get no answer.
  std::atomic<int> asked = 0;
  bool isOpen = false;                                   // to everybody, without a key
  // Runs while the lock is held, so it changes the text it is given. Calling content() or hold()
  // from it would wait for the same lock forever.
  std::function<void(std::string& text)> beforeWriting;  // what another device does in between

 private:
  void serve() {
    // One request to a connection, one connection at a time. The close stands in the loop's step,
    // so `continue` hangs up as well.
    for (int line; (line = accept(door, nullptr, nullptr)) >= 0; close(line)) {
      ++asked;
      if (mood == slow) std::this_thread::sleep_for(300ms);
      if (mood == silent) continue;
      const std::string said = answer(read(line));
      if (send(line, said.data(), said.size(), MSG_NOSIGNAL) < 0) continue;
    }
  }

  static std::string read(int line) {
    std::string all;
    size_t whole = std::string::npos;
    char part[4096];
    for (ssize_t size; all.size() < whole && (size = recv(line, part, sizeof part, 0)) > 0;) {
      all.append(part, size_t(size));
      const auto end = all.find("\r\n\r\n"), length = all.find("Content-Length: ");
      // The blank line ends the headers; the body's length counts from behind its four characters.
      // With the end at 120 and a length of 5, the request is whole at 129 bytes. A
      // `Content-Length: ` behind the headers belongs to the body and doesn't count.
      if (end != all.npos) whole = end + 4 + (length < end ? size_t(atoi(&all[length + 16])) : 0);
    }
    return all;
  }

  std::string answer(const std::string& request) {
    std::lock_guard hold(lock);
    // Takes the version at the moment of the call, so a reply to a successful write already
    // carries the new tag.
    auto reply = [&](const char* status, const std::string& body) {
      return std::string("HTTP/1.1 ") + status + "\r\nETag: v" + std::to_string(version) +
             "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
    };
    if (mood == refusing) return reply("401 Unauthorized", R"({"error":"Permission denied"})");
    if (mood == broken) return reply("500 Internal Server Error", "");
    if (request.starts_with("POST /v1/accounts:signUp?key=" + key + " ")) return reply("200 OK", json{{"idToken", token}}.dump());
    // The closing space makes the address match as a whole; a request with another token, or none,
    // ends in the 404 below.
    const std::string place = " /turnkey.json" + (isOpen ? "" : "?auth=" + token) + " ";
    if (request.starts_with("GET" + place)) return reply("200 OK", text);
    if (!request.starts_with("PUT" + place)) return reply("404 Not Found", "");
    // The exchange empties the function before it runs, so it happens at one write only. The
    // version it raises makes the check below fail, and the device has to join the new text and
    // write again.
    if (const auto change = std::exchange(beforeWriting, nullptr)) change(text), ++version;
    // A write without the tag is turned down like one with an old tag, and the reply brings the
    // current text along.
    if (request.find("if-match: v" + std::to_string(version) + "\r\n") == request.npos)
      return reply("412 Precondition Failed", text);
    ++version;
    return reply("200 OK", text = request.substr(request.find("\r\n\r\n") + 4));
  }

  int door = socket(AF_INET, SOCK_STREAM, 0), port = 0, version = 1;
  std::mutex lock;
  std::string text = "null";
  std::thread thread;
};

// A phone with the game on it.
struct Device {
  explicit Device(const Database& database) {
    folder.write("google-services.json", database.configuration());
    player.cloudCopy = true;
    start(database);
  }
  // Also serves as a restart: the folder and the player stay, while the new Cloud starts with what
  // the folder holds.
  void start(const Database& database) {
    cloud = std::make_unique<Cloud>(folder.path, Cloud::Service{.signIn = database.address(), .pause = 20ms});
  }
  // Looks every 10 ms for about 10 seconds. A state that lasts shorter than that step can be
  // missed, so tests wait for states that stay a while.
  bool becomes(Cloud::State state) const {
    for (int i = 0; i < 1000 && cloud->state() != state; ++i) std::this_thread::sleep_for(10ms);
    return cloud->state() == state;
  }
  // Sends the player's game, waits until the exchange is over, and only then takes what came back
  // into the player.
  void copy() {
    cloud->copy(player);
    EXPECT_TRUE(becomes(Cloud::resting));
    cloud->bringIn(player);
  }
  Folder folder;
  Player player;
  std::unique_ptr<Cloud> cloud;
};

// One that also has a saved game of its own, which is opened, closed and killed.
struct SavingDevice {
  explicit SavingDevice(Database& database) : database(database) {
    folder.write("google-services.json", database.configuration());
    open();
    join();
  }
  struct Run {
    // The player is declared first because store and economy are built on it, and it has to
    // outlive them.
    explicit Run(const SavingDevice& on)
        : store(player, on.folder.path), cloud(on.folder.path, {.signIn = on.database.address()}) {
      player.cloudCopy = true;
    }
    Player player;
    Store store;
    Cloud cloud;
    Economy economy{player};
  };
  void open() { run = std::make_unique<Run>(*this); }
  // An orderly end: the saved game and what is known of the database are both written before the
  // run goes.
  void close() {
    run->store.finish();
    run->cloud.remember();
    run.reset();
  }
  void gets(int coins) {  // below 0: gadgets
    // Each purchase brings `coins` closer to 0. If the last one goes past it, the rest is earned
    // back below, so the purse changes by the amount asked for in any case.
    for (; coins < 0; coins += gadgetPrice) ASSERT_TRUE(run->economy.buy({Help::gadget, 0, 1}));
    run->economy.earn(coins);
  }
  // Only sends. What the database answered reaches the player when join() brings it in.
  void send() {
    run->cloud.copy(run->player);
    run->cloud.finish();
  }
  void join() {
    send();
    run->cloud.bringIn(run->player);
  }
  // The database has heard of it, the device's own file hasn't.
  void getsAndIsKilled(int coins) {
    // The saved game is written and the folder put aside before the gain. Afterwards the old files
    // replace everything, including what the run wrote while it was being closed.
    run->store.finish();
    const Folder before;
    std::filesystem::copy(folder.path, before.path, std::filesystem::copy_options::recursive);
    gets(coins);
    send();
    run.reset();
    std::filesystem::remove_all(folder.path);
    std::filesystem::copy(before.path, folder.path, std::filesystem::copy_options::recursive);
    open();
  }
  Database& database;
  Folder folder;
  std::unique_ptr<Run> run;
};

// The whole game, with all that stands around its levels.
struct Game {
  explicit Game(const Folder& folder) : shell(stage, folder.path) { shell.cloudCopy = true; }
  // The order of the members is the order in which they are built: the stage needs the three
  // before it, and the shell needs the stage.
  stage::Speakers speakers{"sounds"};
  stage::Drawings drawings{"art"};
  stage::Catalogue catalogue{"text"};
  stage::Stage stage{speakers, drawings, catalogue};
  Shell shell;
};

}  // namespace

TEST(Cloud, TheExampleIsWellFormedAndHoldsNoKey) {
  std::ifstream file("data/google-services.example.json");
  // Parsing throws on a malformed file, which fails the test.
  const json example = json::parse(file);
  EXPECT_EQ(example["client"][0]["api_key"][0]["current_key"], "");
  EXPECT_EQ(example["configuration_version"], "1");
}

TEST(Cloud, WithoutAProperConfigurationThereIsNone) {
  Folder folder;
  folder.write("cloud.json", "known");
  const Cloud none(folder.path);
  EXPECT_FALSE(none.isSetUp());
  // Without a configuration, `cloud.json` has to stay as it is, with the five letters of "known".
  none.remember();
  EXPECT_EQ(std::filesystem::file_size(folder.path / "cloud.json"), 5u) << "the database may come back";
  for (const char* nonsense :
       {"", "{", "[]", R"({"project_info": 3, "client": {}})", R"({"project_info": {"firebase_url": "http://a.test"}})",
        R"({"project_info": {"firebase_url": "http://127.0.0.1:80@a.test"}})"}) {
    folder.write("google-services.json", nonsense);
    EXPECT_FALSE(Cloud(folder.path).isSetUp()) << nonsense;
  }
  const auto file = folder.path / "google-services.json";
  std::filesystem::remove(file);
  std::filesystem::create_directory(file);
  EXPECT_FALSE(Cloud(folder.path).isSetUp()) << "a folder";
  std::filesystem::remove(file);
  // A link to itself can't be opened, however often it is followed.
  std::filesystem::create_symlink(file, file);
  EXPECT_FALSE(Cloud(folder.path).isSetUp()) << "leads nowhere";
}

TEST(Cloud, NothingIsSentUnlessThePlayerAgrees) {
  Database database;
  Device phone(database);
  phone.player.cloudCopy = false;
  phone.cloud->copy(phone.player);
  // Gives a request that shouldn't exist the time to arrive and be counted.
  std::this_thread::sleep_for(100ms);
  EXPECT_EQ(database.asked, 0);
  EXPECT_EQ(phone.cloud->state(), Cloud::resting);
}

TEST(Cloud, ANewPhoneGoesOnWhereTheOldOneStopped) {
  Database database;
  Device phone(database), tablet(database);
  phone.player.results[1] = {4000, 480};
  phone.player.earned[1] = 60;
  phone.player.Game[2] = std::make_shared<json>(json{{"saved", "saved"}, {"game2_1", 1}});
  phone.copy();
  tablet.copy();
  EXPECT_EQ(saved(tablet.player), saved(phone.player));

  tablet.player.spent[2] = 100;  // and not given back
  tablet.player.Game[2] = std::make_shared<json>(json::object());
  tablet.player.results[2] = {3000, 700};
  tablet.copy();
  // Written to the folder so that the Cloud made next knows what this one knew of the database.
  phone.cloud->remember();
  phone.start(database);  // played again, some other day
  phone.copy();
  // The phone still held the older Game[2] and knew nothing of the coins spent on the tablet;
  // after one exchange both must be alike.
  EXPECT_EQ(saved(phone.player), saved(tablet.player));
  EXPECT_EQ(phone.player.TotalHintCount, 200);
}

TEST(Cloud, EveryCoinCountsOnceHoweverGamesAreJoined) {
  struct Two {
    std::string joins;  // in between: p for the phone, t for the tablet
    Database database;
    SavingDevice phone{database}, tablet{database};
    void join() { join(joins); }
    void join(const std::string& who) {
      for (const char device : who) (device == 'p' ? phone : tablet).join();
    }
  };
  // `change` is the sum of all gains and purchases on both devices. Both buy, one earns: -100 - 20
  // + 50 = -70.
  const struct {
    const char* what;
    int change;
    void (*happens)(Two& on);
  } cases[] = {
      {"both earn", 174, [](Two& on) { on.phone.gets(50), on.join(), on.tablet.gets(124); }},
      {"both buy, one earns", -70, [](Two& on) { on.phone.gets(-100), on.join(), on.tablet.gets(-20), on.phone.gets(50); }},
      {"killed after a gain", 174, [](Two& on) { on.phone.getsAndIsKilled(50), on.join(), on.phone.gets(124); }},
      {"killed after a purchase", -50, [](Two& on) { on.phone.getsAndIsKilled(-100), on.join(), on.phone.gets(50); }},
      {"a slow database", 40,
       [](Two& on) { on.phone.gets(50), on.phone.send(), on.phone.gets(10), on.join(), on.tablet.gets(-20); }},
      {"a database restored", 174,
       [](Two& on) {
         // Content from before the 50 coins comes back after both devices have heard of them. The
         // gain must return to the database from the devices without counting twice.
         const json old = on.database.content();
         on.phone.gets(50), on.join("pt"), on.database.hold(old), on.join(), on.tablet.gets(124);
       }},
      {"two games open on one device", -50,
       [](Two& on) {
         // A second run on the same folder, opened before the first one buys and still open when
         // it earns. Neither may wipe out the other's change.
         SavingDevice::Run other(on.phone);
         on.phone.gets(-100), on.join();
         other.economy.earn(50);
       }},
  };
  // Every case runs with no joins in between, with the phone's alone, and with the tablet's before
  // the phone's. The order of meeting mustn't matter to the sum.
  for (auto& [what, change, happens] : cases)
    for (const char* joins : {"", "p", "tp"}) {
      Two on{.joins = joins, .database = {}};
      happens(on);
      on.join();
      // Closing and opening shows that the files alone hold enough to go on correctly.
      for (SavingDevice* device : {&on.phone, &on.tablet}) device->close(), device->open();
      // The phone sends its part, the tablet takes it and adds its own, and the phone fetches
      // that. With fewer joins one of them could lack the other's last change.
      on.join("ptp");
      for (const SavingDevice* device : {&on.phone, &on.tablet})
        EXPECT_EQ(device->run->player.TotalHintCount, startCoins + change) << what << ", joined " << joins;
    }
}

// Both have spent the same coins. Whoever earns some then has them, and no more.
TEST(Cloud, APurseIsNeverBelowNothing) {
  Database database;
  SavingDevice phone(database), tablet(database);
  // Neither has heard of the other's purchase, so together they spend 300 coins.
  phone.gets(-200), tablet.gets(-100);
  phone.join(), tablet.join(), phone.join();
  for (const SavingDevice* device : {&phone, &tablet}) EXPECT_EQ(device->run->player.TotalHintCount, 0);
  phone.gets(50), tablet.gets(10);
  phone.join(), tablet.join(), phone.join();
  // 50 + 10 = 60: the coins spent twice aren't held back from later gains.
  for (const SavingDevice* device : {&phone, &tablet}) EXPECT_EQ(device->run->player.TotalHintCount, 60);
}

TEST(Cloud, OnlyANewGameTakesOverLanguageAndSwitches) {
  Database database;
  Device phone(database), tablet(database), old(database);
  for (Device* device : {&phone, &tablet, &old}) device->player.Language = stage::systemLanguage();
  // One result is enough for this device to count as played in.
  old.player.results[1] = {4000, 480};
  phone.player.Language = "Hindi", phone.player.bgsoundon = false;
  // The phone goes first, so its Hindi is in the database when the other two arrive.
  phone.copy(), tablet.copy(), old.copy();
  EXPECT_EQ(tablet.player.Language, "Hindi");
  EXPECT_FALSE(tablet.player.bgsoundon);
  EXPECT_EQ(old.player.Language, stage::systemLanguage()) << "somebody has played in it";
  EXPECT_TRUE(old.player.bgsoundon);
  // A later change on the tablet stays there: the phone is no new game any more, and the tablet's
  // own choice isn't undone by joining again.
  tablet.player.Language = "Greek", tablet.player.bgsoundon = true;
  tablet.copy(), phone.copy(), tablet.copy();
  EXPECT_EQ(phone.player.Language, "Hindi");
  EXPECT_FALSE(phone.player.bgsoundon);
  EXPECT_EQ(tablet.player.Language, "Greek");
}

TEST(Cloud, AnotherPhoneGoesOnInTheMiddleOfALevel) {
  Database database;
  database.isOpen = true;
  Folder folder;
  folder.write("google-services.json", database.configuration());
  Game game(folder);
  game.shell.enter(15);
  game.stage.advance(100);
  // The content is read right after this without waiting, so finish() may return only when the
  // copy has arrived.
  game.shell.finish();
  EXPECT_TRUE(database.content().contains("Game15"));
}

TEST(Cloud, AnotherDeviceMayWriteInBetween) {
  Database database;
  Device phone(database);
  phone.player.results[1] = {4000, 480};
  // Lands between the phone's reading and its writing. The phone's first write is therefore turned
  // down, and the next must hold both results. The entry "7" mustn't disturb the joining.
  database.beforeWriting = [](std::string& text) { text = R"({"results": "[[2,[3000,700]]]", "7": 7})"; };
  phone.copy();
  EXPECT_EQ(phone.player.results.size(), 2u);
  EXPECT_EQ(database.content()["results"], "[[1,[4000,480]],[2,[3000,700]]]");
}

// What the device remembers of the database is newer than its saved game then.
TEST(Cloud, HoldsWhatTheDeviceHasLost) {
  for (const bool hasOldCopy : {true, false}) {
    Database database;
    database.isOpen = true;
    Folder folder;
    const auto copy = folder.path / "copy1.sqlite", oldCopy = folder.path / "old";
    folder.write("google-services.json", database.configuration());
    // One whole session, from opening the game to finishing it; returns what the player then has.
    // With 0 levels it adds nothing, so the result shows what was found.
    auto play = [&](int levels) {
      Game game(folder);
      Shell& shell = game.shell;
      for (int level = 1; level <= levels; ++level) shell.results[level] = {4000, 480};
      if (levels) shell.Language = "Czech", shell.economy.earn(levels);
      shell.cloud.copy(shell);
      // The exchange has to be over before the game starts, or the start couldn't count on the
      // database's answer.
      for (int i = 0; i < 1000 && shell.cloud.state() != Cloud::resting; ++i) std::this_thread::sleep_for(10ms);
      shell.start();
      game.stage.advance(1);
      shell.finish();
      return std::tuple(shell.results.size(), shell.TotalHintCount, shell.Language);
    };
    play(30);
    // Sets the saved game of 30 levels aside; the next session brings the folder and the database
    // to 32. Below, every saved game is deleted and, in one of the two rounds, the one of 30
    // levels returns.
    std::filesystem::rename(copy, oldCopy);
    const auto all = play(32);
    for (const auto& file : std::filesystem::directory_iterator(folder.path))
      if (file.path().extension() == ".sqlite") std::filesystem::remove(file);
    if (hasOldCopy) std::filesystem::rename(oldCopy, copy);
    EXPECT_EQ(play(0), all) << hasOldCopy;
    // The poorer saved game mustn't have replaced the richer copy in the database either.
    EXPECT_EQ(json::parse(database.content()["results"].get<std::string>()).size(), 32u) << hasOldCopy;
  }
}

TEST(Cloud, HarmfulContentsAreReplaced) {
  // 100,000 brackets inside each other would exhaust the stack of a parser that calls itself for
  // each level. `Game2` never closes them, while `results` does and is well-formed JSON.
  const std::string nested(100'000, '[');
  std::string hints = "[\"1\"";
  for (int i = 0; i < 500'000; ++i) hints += ",\"" + std::to_string(i) + "\"";
  Database database;
  database.hold({{"Game2", nested}, {"results", nested + std::string(nested.size(), ']')}, {"SarrShownHint", hints + "]"}});
  Device phone(database);
  phone.player.Game[2] = std::make_shared<json>(json{{"saved", "saved"}});
  phone.copy();
  // Nothing of the old content may remain, neither the nested texts nor the list of half a million
  // hints.
  EXPECT_EQ(database.content(), json(saved(phone.player)));
  EXPECT_TRUE(phone.player.SarrShownHint.empty());
}

TEST(Cloud, ADatabaseWithMoodsGetsItsCopyInTheEndAndNoKeyIsShown) {
  testing::internal::CaptureStderr();
  testing::internal::CaptureStdout();
  {
    Database database;
    Device phone(database);
    phone.copy();
    // The state that each mood has to lead to. A slow database shows as copying, and its 300 ms
    // are long enough for becomes() to see that.
    const std::vector<std::pair<Database::Mood, Cloud::State>> moods = {{Database::silent, Cloud::unreachable},
                                                                        {Database::refusing, Cloud::refused},
                                                                        {Database::broken, Cloud::unreachable},
                                                                        {Database::slow, Cloud::copying}};
    for (auto [mood, state] : moods) {
      database.mood = mood;
      // Gives each round something new to send, and the check at its end a value that no earlier
      // round wrote.
      phone.player.earned[1] += 1;
      phone.cloud->copy(phone.player);
      EXPECT_TRUE(phone.becomes(state)) << mood;
      // Turns kind only after the failure has been seen. Nobody calls copy() again, so the Cloud
      // must try once more by itself.
      if (mood != Database::slow) database.mood = Database::kind;
      EXPECT_TRUE(phone.becomes(Cloud::resting)) << mood;
      EXPECT_EQ(database.content()["coinsEarned"], json(phone.player.earned).dump()) << mood;
    }
    database.mood = Database::slow;
    // The phone is declared after the database and goes first, with its request still under way.
    // That must neither hang nor crash.
    phone.cloud->copy(phone.player);
  }  // leaves while the database is still thinking

  // The temporary database ends with this line, so its port is closed and the phone knows an
  // address where nobody answers.
  Device lost{Database()};  // one that is gone
  lost.cloud->copy(lost.player);
  EXPECT_TRUE(lost.becomes(Cloud::unreachable));
  const std::string shown = testing::internal::GetCapturedStderr() + testing::internal::GetCapturedStdout();
  EXPECT_EQ(shown.find("nobody-may-see"), shown.npos) << shown;
}
