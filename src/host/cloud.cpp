/*
 * Keeps the player's saved game in step with an online database. copy() hands a game to the
 * delivery thread, which runs deliver(): exchange() fetches what the database holds, merges both
 * sides against the last common state and writes the result back. What other devices added waits
 * in `news` until bringIn() merges it into the player. The constructor reads the database's
 * address and key once; `token` is used by the delivery thread alone, while `lock` guards what
 * both sides touch and is released while the network is in use.
 */
#include "host/cloud.h"

#include <curl/curl.h>

#include <fstream>
#include <regex>

#include "stage/languages.h"
#include "stage/report.h"

// No message here ever holds an address or what the database answered: the player's keys are in them.
namespace host {

using json = nlohmann::json;

static constexpr long ok = 200, changedMeanwhile = 412;
static constexpr auto longestPause = std::chrono::minutes(10);

// Nothing where there is no file, or none that can be read.
static json readJson(const std::filesystem::path& file) {
  std::error_code unreadable;
  if (!std::filesystem::is_regular_file(file, unreadable)) return nullptr;
  std::ifstream in(file);
  return json::parse(in, nullptr, false);
}

static Saved texts(const json& from) {
  Saved all;
  if (from.is_object())
    for (const auto& [name, value] : from.items())
      if (value.is_string()) all[name] = value.get<std::string>();
  return all;
}

// ---------------------------------------------------------------- the game's side

static Saved beginning() {
  // Agreeing to the copy must not make an untouched game differ from `fresh`, so the switch is on
  // here.
  Player player;
  player.Language = stage::systemLanguage();
  player.cloudCopy = true;
  return saved(player);
}

// `delivery` is the last member, so it is destroyed first and joins its thread while all that
// deliver() uses still exists.
Cloud::Cloud(std::filesystem::path where, Service given)
    : folder(std::move(where)),
      memory(folder / "cloud.json"),
      fresh(beginning()),
      service(std::move(given)),
      delivery([this](const Saved& game) { return deliver(game); }, service.pause, longestPause) {
  readConfiguration();
  if (!isSetUp()) return;
  const json known = readJson(memory);
  // Common ground with another database says nothing about this one, so it is dropped.
  if (known.is_object() && known.value("database", json()) == database) common = texts(known.value("common", json()));
  common.insert(fresh.begin(), fresh.end());
  curl_global_init(CURL_GLOBAL_DEFAULT);
}

void Cloud::readConfiguration() {
  const auto file = folder / "google-services.json";
  const json configuration = readJson(file);
  // No file quietly leaves the cloud off; a file without a usable address is reported below.
  if (configuration.is_null()) return;
  auto text = [&](const char* place) {
    const json::json_pointer pointer(place);
    return configuration.contains(pointer) && configuration[pointer].is_string() ? configuration[pointer].get<std::string>() : "";
  };
  std::string address = text("/project_info/firebase_url");
  while (address.ends_with('/')) address.pop_back();
  static const std::regex fromHere("http://127\\.0\\.0\\.1:[0-9]+(/.*)?");
  if (!address.starts_with("https://") && !std::regex_match(address, fromHere))
    return stage::report(file, "names no database in `firebase_url`");
  database = address;
  key = text("/client/0/api_key/0/current_key");
}

void Cloud::copy(const Player& player) {
  if (!isSetUp()) return;
  {
    std::lock_guard hold(lock);
    agreed = player.cloudCopy;
  }
  // An empty game replaces one that still waits, so withdrawing consent also stops a copy that
  // hasn't begun.
  delivery.send(player.cloudCopy ? saved(player) : Saved());
}

void Cloud::finish() { delivery.finish(std::chrono::seconds(2)); }

void Cloud::bringIn(Player& player) {
  std::lock_guard hold(lock);
  if (news.empty()) return;
  const Saved mine = saved(player);
  // A game already begun keeps its own language and switches, so these overwrite what came in.
  if (mine != fresh)
    for (const char* own : {"Language", "bgsoundon", "effctsound"}) news[own] = mine.at(own);
  // `sent` is the common ground here, so what was played since it left counts as this device's own
  // change.
  load(player, merged(sent, mine, news));
  common = std::exchange(news, {});
}

Cloud::State Cloud::state() const {
  std::lock_guard hold(lock);
  if (!agreed) return resting;
  // A failure stays visible while the next try is pending; only a resting state turns into
  // copying.
  return now == resting && !delivery.isDone() ? copying : now;
}

void Cloud::remember() const {
  std::lock_guard hold(lock);
  if (common != fresh) std::ofstream(memory) << json{{"database", database}, {"common", common}};
}

void Cloud::forget() {
  std::lock_guard hold(lock);
  common = fresh;
  std::error_code ignored;
  std::filesystem::remove(memory, ignored);
}

// ---------------------------------------------------------------- the thread's side

bool Cloud::deliver(const Saved& game) {
  if (game.empty()) return true;  // the player has thought better of it
  std::unique_lock hold(lock);
  now = copying;
  const Saved before = common;
  hold.unlock();
  try {
    const Saved all = exchange(before, game);
    hold.lock();
    now = resting;
    // `common` stays at `game`, not `all`, until bringIn() has merged the rest; otherwise the
    // other devices' additions would look like changes undone here.
    common = sent = game;
    news = all == game ? Saved() : all;
  } catch (const Failure& failure) {
    hold.lock();
    now = failure.state;
  }
  return now == resting;
}

// Joins this game with what the database holds. If another device writes in between, once more.
Saved Cloud::exchange(const Saved& before, const Saved& game) {
  if (token.empty() && !key.empty()) signIn();
  const std::string address = database + "/turnkey.json" + (token.empty() ? "" : "?auth=" + token);
  for (int tries = 0; tries < 5; ++tries) {
    const Reply found = ask("GET", address, "", {"X-Firebase-ETag: true"});
    const json content = json::parse(found.body, nullptr, false);
    // An empty database answers null, which gives an empty game; only text that is no JSON ends
    // the tries.
    if (content.is_discarded()) break;
    const Saved theirs = texts(content), all = merged(before, game, theirs);
    // The write carries the version just read; if another device wrote since, the answer is 412
    // and the loop reads and merges again. Nothing is written if the database already holds the
    // merged game.
    if (all == theirs || ask("PUT", address, json(all).dump(), {"if-match: " + found.version}).status == ok) return all;
  }
  throw Failure{unreachable};
}

// As a guest: the configuration's key is all it takes.
void Cloud::signIn() {
  const Reply answer = ask("POST", service.signIn + "/v1/accounts:signUp?key=" + key, R"({"returnSecureToken":true})",
                           {"Content-Type: application/json"});
  const json content = json::parse(answer.body, nullptr, false);
  if (!content.is_object() || !content.value("idToken", json()).is_string()) throw Failure{refused};
  token = content["idToken"];
}

static size_t append(char* data, size_t, size_t count, void* text) {
  constexpr size_t most = 8 << 20;
  auto& all = *static_cast<std::string*>(text);
  // Taking fewer bytes than offered makes curl break off, so an answer above 8,388,608 bytes fails
  // as unreachable.
  if (all.size() + count > most) return 0;
  all.append(data, count);
  return count;
}

int Cloud::stopIfEnding(void* cloud, long, long, long, long) { return static_cast<Cloud*>(cloud)->delivery.isEnding(); }

// Answers what went well or came too late; throws the rest.
Cloud::Reply Cloud::ask(const char* method, const std::string& address, const std::string& body,
                        const std::vector<std::string>& headers) {
  std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> line(curl_easy_init(), curl_easy_cleanup);
  std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> list(nullptr, curl_slist_free_all);
  for (const std::string& header : headers) list.reset(curl_slist_append(list.release(), header.c_str()));
  Reply reply;
  auto set = [&](CURLoption option, auto value) { curl_easy_setopt(line.get(), option, value); };
  set(CURLOPT_URL, address.c_str());
  set(CURLOPT_CUSTOMREQUEST, method);
  set(CURLOPT_HTTPHEADER, list.get());
  // curl doesn't copy the body, so it must live until the transfer ends. This option alone would
  // mean POST; CURLOPT_CUSTOMREQUEST keeps PUT.
  if (!body.empty()) set(CURLOPT_POSTFIELDS, body.c_str());
  set(CURLOPT_WRITEFUNCTION, append);
  set(CURLOPT_WRITEDATA, &reply.body);
  set(CURLOPT_TIMEOUT, 60L);
  set(CURLOPT_NOSIGNAL, 1L);
  // A slow answer doesn't hold up the player who leaves the game.
  set(CURLOPT_QUICK_EXIT, 1L);
  set(CURLOPT_NOPROGRESS, 0L);
  set(CURLOPT_XFERINFODATA, this);
  set(CURLOPT_XFERINFOFUNCTION, stopIfEnding);
  if (curl_easy_perform(line.get())) throw Failure{unreachable};

  curl_easy_getinfo(line.get(), CURLINFO_RESPONSE_CODE, &reply.status);
  curl_header* version = nullptr;
  if (!curl_easy_header(line.get(), "ETag", 0, CURLH_HEADER, -1, &version)) reply.version = version->value;
  if (reply.status == ok || reply.status == changedMeanwhile) return reply;
  token.clear();  // it may only be too old
  // 401 / 100 is 4, so it counts as refused; 503 counts as unreachable.
  throw Failure{reply.status / 100 == 4 ? refused : unreachable};
}

}  // namespace host
