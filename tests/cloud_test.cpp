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

const std::string key = "the-key-that-nobody-may-see", token = "the-token-that-nobody-may-see";

// Speaks as much of the database's language as the game needs: sign in, read, write unless changed meanwhile.
class Database {
 public:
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
    shutdown(door, SHUT_RDWR);
    thread.join();
    close(door);
  }
  std::string address() const { return "http://127.0.0.1:" + std::to_string(port); }
  json content() {
    std::lock_guard hold(lock);
    return json::parse(text);
  }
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

  enum Mood { kind, slow, refusing, broken, silent };
  std::atomic<Mood> mood = kind;
  std::atomic<int> asked = 0;
  bool isOpen = false;                                   // to everybody, without a key
  std::function<void(std::string& text)> beforeWriting;  // what another device does in between

 private:
  void serve() {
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
      if (end != all.npos) whole = end + 4 + (length < end ? size_t(atoi(&all[length + 16])) : 0);
    }
    return all;
  }

  std::string answer(const std::string& request) {
    std::lock_guard hold(lock);
    auto reply = [&](const char* status, const std::string& body) {
      return std::string("HTTP/1.1 ") + status + "\r\nETag: v" + std::to_string(version) +
             "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
    };
    if (mood == refusing) return reply("401 Unauthorized", R"({"error":"Permission denied"})");
    if (mood == broken) return reply("500 Internal Server Error", "");
    if (request.starts_with("POST /v1/accounts:signUp?key=" + key + " ")) return reply("200 OK", json{{"idToken", token}}.dump());
    const std::string place = " /turnkey.json" + (isOpen ? "" : "?auth=" + token) + " ";
    if (request.starts_with("GET" + place)) return reply("200 OK", text);
    if (!request.starts_with("PUT" + place)) return reply("404 Not Found", "");
    if (const auto change = std::exchange(beforeWriting, nullptr)) change(text), ++version;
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
  void start(const Database& database) {
    cloud = std::make_unique<Cloud>(folder.path, Cloud::Service{.signIn = database.address(), .pause = 20ms});
  }
  bool becomes(Cloud::State state) const {
    for (int i = 0; i < 1000 && cloud->state() != state; ++i) std::this_thread::sleep_for(10ms);
    return cloud->state() == state;
  }
  void copy() {
    cloud->copy(player);
    EXPECT_TRUE(becomes(Cloud::resting));
    cloud->bringIn(player);
  }
  Folder folder;
  Player player;
  std::unique_ptr<Cloud> cloud;
};

// The whole game, with all that stands around its levels.
struct Game {
  explicit Game(const Folder& folder) : shell(stage, folder.path) { shell.cloudCopy = true; }
  stage::Speakers speakers{"sounds"};
  stage::Drawings drawings{"art"};
  stage::Catalogue catalogue{"text"};
  stage::Stage stage{speakers, drawings, catalogue};
  Shell shell;
};

}  // namespace

TEST(Cloud, TheExampleIsWellFormedAndHoldsNoKey) {
  std::ifstream file("data/google-services.example.json");
  const json example = json::parse(file);
  EXPECT_EQ(example["client"][0]["api_key"][0]["current_key"], "");
  EXPECT_EQ(example["configuration_version"], "1");
}

TEST(Cloud, WithoutAProperConfigurationThereIsNone) {
  Folder folder;
  EXPECT_FALSE(Cloud(folder.path).isSetUp());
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
  std::filesystem::create_symlink(file, file);
  EXPECT_FALSE(Cloud(folder.path).isSetUp()) << "leads nowhere";
}

TEST(Cloud, NothingIsSentUnlessThePlayerAgrees) {
  Database database;
  Device phone(database);
  phone.player.cloudCopy = false;
  phone.cloud->copy(phone.player);
  std::this_thread::sleep_for(100ms);
  EXPECT_EQ(database.asked, 0);
  EXPECT_EQ(phone.cloud->state(), Cloud::resting);
}

TEST(Cloud, ANewPhoneGoesOnWhereTheOldOneStopped) {
  Database database;
  Device phone(database), tablet(database);
  phone.player.results[1] = {4000, 480};
  phone.player.TotalHintCount = 300;
  phone.player.Game[2] = std::make_shared<json>(json{{"saved", "saved"}, {"game2_1", 1}});
  phone.copy();
  tablet.copy();
  EXPECT_EQ(saved(tablet.player), saved(phone.player));

  tablet.player.TotalHintCount = 200;  // spent, and not given back
  tablet.player.Game[2] = std::make_shared<json>(json::object());
  tablet.player.results[2] = {3000, 700};
  tablet.copy();
  phone.cloud->remember();
  phone.start(database);  // played again, some other day
  phone.copy();
  EXPECT_EQ(saved(phone.player), saved(tablet.player));
  EXPECT_EQ(phone.player.TotalHintCount, 200);
}

TEST(Cloud, WhatADeviceBeginsWithIsNoChoice) {
  Database database;
  Device phone(database), tablet(database);
  phone.player.Language = tablet.player.Language = stage::systemLanguage();
  phone.copy();
  EXPECT_FALSE(database.content().contains("Language"));
  phone.player.Language = "Hindi", phone.player.bgsoundon = false;
  phone.copy(), tablet.copy(), phone.copy();
  for (const Device* device : {&phone, &tablet}) {
    EXPECT_EQ(device->player.Language, "Hindi");
    EXPECT_FALSE(device->player.bgsoundon);
  }
  tablet.player.bgsoundon = true;  // now somebody has chosen it
  tablet.copy(), phone.copy();
  EXPECT_TRUE(phone.player.bgsoundon);
}

TEST(Cloud, AnotherPhoneGoesOnInTheMiddleOfALevel) {
  Database database;
  database.isOpen = true;
  Folder folder;
  folder.write("google-services.json", database.configuration());
  Game game(folder);
  game.shell.enter(15);
  game.stage.advance(100);
  game.shell.finish();
  EXPECT_TRUE(database.content().contains("Game15"));
}

TEST(Cloud, AnotherDeviceMayWriteInBetween) {
  Database database;
  Device phone(database);
  phone.player.results[1] = {4000, 480};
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
    auto play = [&](int levels) {
      Game game(folder);
      Shell& shell = game.shell;
      for (int level = 1; level <= levels; ++level) shell.results[level] = {4000, 480};
      shell.TotalHintCount += levels;
      shell.cloud.copy(shell);
      for (int i = 0; i < 1000 && shell.cloud.state() != Cloud::resting; ++i) std::this_thread::sleep_for(10ms);
      shell.start();
      game.stage.advance(1);
      shell.finish();
      return std::pair(shell.results.size(), shell.TotalHintCount);
    };
    play(30);
    std::filesystem::rename(copy, oldCopy);
    const auto all = play(32);
    for (const auto& file : std::filesystem::directory_iterator(folder.path))
      if (file.path().extension() == ".sqlite") std::filesystem::remove(file);
    if (hasOldCopy) std::filesystem::rename(oldCopy, copy);
    EXPECT_EQ(play(0), all) << hasOldCopy;
    EXPECT_EQ(json::parse(database.content()["results"].get<std::string>()).size(), 32u) << hasOldCopy;
  }
}

TEST(Cloud, HarmfulContentsAreReplaced) {
  const std::string nested(100'000, '[');
  std::string hints = "[\"1\"";
  for (int i = 0; i < 500'000; ++i) hints += ",\"" + std::to_string(i) + "\"";
  Database database;
  database.hold({{"Game2", nested}, {"results", nested + std::string(nested.size(), ']')}, {"SarrShownHint", hints + "]"}});
  Device phone(database);
  phone.player.Game[2] = std::make_shared<json>(json{{"saved", "saved"}});
  phone.copy();
  EXPECT_EQ(database.content(), json(chosen(phone.player, {})));
  EXPECT_TRUE(phone.player.SarrShownHint.empty());
}

TEST(Cloud, ADatabaseWithMoodsGetsItsCopyInTheEndAndNoKeyIsShown) {
  testing::internal::CaptureStderr();
  testing::internal::CaptureStdout();
  {
    Database database;
    Device phone(database);
    phone.copy();
    const std::vector<std::pair<Database::Mood, Cloud::State>> moods = {{Database::silent, Cloud::unreachable},
                                                                        {Database::refusing, Cloud::refused},
                                                                        {Database::broken, Cloud::unreachable},
                                                                        {Database::slow, Cloud::copying}};
    for (auto [mood, state] : moods) {
      database.mood = mood;
      phone.player.TotalHintCount += 1;
      phone.cloud->copy(phone.player);
      EXPECT_TRUE(phone.becomes(state)) << mood;
      if (mood != Database::slow) database.mood = Database::kind;
      EXPECT_TRUE(phone.becomes(Cloud::resting)) << mood;
      EXPECT_EQ(database.content()["TotalHintCount"], json(phone.player.TotalHintCount).dump()) << mood;
    }
    database.mood = Database::slow;
    phone.cloud->copy(phone.player);
  }  // leaves while the database is still thinking

  Device lost{Database()};  // one that is gone
  lost.cloud->copy(lost.player);
  EXPECT_TRUE(lost.becomes(Cloud::unreachable));
  const std::string shown = testing::internal::GetCapturedStderr() + testing::internal::GetCapturedStdout();
  EXPECT_EQ(shown.find("nobody-may-see"), shown.npos) << shown;
}
