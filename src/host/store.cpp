#include "host/store.h"

#include <SDL.h>
#include <fcntl.h>
#include <sqlite3.h>
#include <sys/file.h>
#include <unistd.h>

#include <functional>

#include "stage/report.h"

namespace host {

namespace fs = std::filesystem;

static constexpr int copies = 3;
static constexpr const char* parts[] = {"-wal", "-shm"};  // files that SQLite keeps beside its own
static constexpr auto timeBetweenCopies = std::chrono::minutes(5);
static constexpr int patience = 5'000;  // milliseconds, while another game writes

fs::path dataFolder() {
  char* found = SDL_GetPrefPath("", "turnkey");
  const fs::path folder = found ? found : ".";
  SDL_free(found);
  return folder;
}

// ---------------------------------------------------------------- SQLite

struct Trouble {
  int code;
  std::string what;
  bool isDamage() const { return code == SQLITE_CORRUPT || code == SQLITE_NOTADB || code == SQLITE_ERROR; }
};

using Row = std::function<void(const std::string& first, const std::string& second)>;

static void run(sqlite3* database, const char* command, std::initializer_list<std::string> values = {}, const Row& row = {}) {
  sqlite3_stmt* made = nullptr;
  int code = sqlite3_prepare_v2(database, command, -1, &made, nullptr);
  const std::unique_ptr<sqlite3_stmt, decltype(&sqlite3_finalize)> statement(made, sqlite3_finalize);
  int place = 0;
  for (const std::string& value : values) sqlite3_bind_text(made, ++place, value.data(), int(value.size()), SQLITE_TRANSIENT);
  auto column = [made](int k) {
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(made, k));
    return std::string(text ? text : "");
  };
  if (code == SQLITE_OK)
    while ((code = sqlite3_step(made)) == SQLITE_ROW)
      if (row) row(column(0), column(1));
  if (code != SQLITE_OK && code != SQLITE_DONE) throw Trouble{code & 0xff, sqlite3_errmsg(database)};
}

static Saved readAll(sqlite3* database) {
  Saved all;
  run(database, "SELECT name, value FROM saved", {}, [&](const auto& name, const auto& value) { all[name] = value; });
  return all;
}

// ---------------------------------------------------------------- opening

// While it lasts, no other game opens the same folder's file.
struct OneAtATime {
  explicit OneAtATime(const fs::path& folder)
      : file(::open((folder / "opening.lock").c_str(), O_CREAT | O_CLOEXEC | O_RDWR, 0600)) {
    flock(file, LOCK_EX);
  }
  ~OneAtATime() { ::close(file); }
  int file;
};

Store::Store(Player& player, fs::path where) : player(player), folder(std::move(where)), file(folder / "saved.sqlite") {
  std::error_code ignored;
  fs::create_directories(folder, ignored);
  written = open();
  load(player, written);
  kept = written;
  thread = std::thread([this] { work(); });
}

// A damaged file is set aside, and the newest good copy takes its place.
Saved Store::open() {
  OneAtATime guard(folder);
  std::error_code missing;
  if (fs::file_size(file, missing) == 0 || missing) firstStart = !useCopy();
  while (true) {
    try {
      return readFile();
    } catch (const Trouble& trouble) {
      close();
      failing = !trouble.isDamage() || !setAside();
      stage::report(file, trouble.what + (failing ? "; nothing can be saved" : "; it is set aside, and the newest copy used"));
      if (failing) return {};
      damaged = true;
      useCopy();
    }
  }
}

Saved Store::readFile() {
  if (const int code = sqlite3_open(file.c_str(), &database)) throw Trouble{code & 0xff, sqlite3_errmsg(database)};
  sqlite3_busy_timeout(database, patience);
  run(database, "PRAGMA journal_mode = WAL");
  run(database, "PRAGMA synchronous = NORMAL");
  run(database, "PRAGMA wal_autocheckpoint = 16");  // pages: the file itself is never more than some seconds behind
  run(database, "PRAGMA quick_check", {}, [](const auto& answer, const auto&) {
    if (answer != "ok") throw Trouble{SQLITE_CORRUPT, "is damaged"};
  });
  run(database, "CREATE TABLE IF NOT EXISTS saved (name TEXT PRIMARY KEY, value TEXT) WITHOUT ROWID");
  return readAll(database);
}

fs::path Store::copyName(int number) const { return folder / ("copy" + std::to_string(number) + ".sqlite"); }

bool Store::useCopy() {
  written.clear();
  std::error_code missing;
  for (const char* part : parts) fs::remove(file.string() + part, missing);  // they belong to the lost file
  for (int number = 1; number <= copies; ++number) {
    fs::rename(copyName(number), file, missing);
    if (!missing) return true;
  }
  return false;
}

// Nothing is thrown away: somebody may still get something out of it.
bool Store::setAside() const {
  int number = 1;
  auto aside = [&] { return folder / ("damaged" + std::to_string(number) + ".sqlite"); };
  while (fs::exists(aside())) ++number;
  std::error_code failed, ignored;
  fs::rename(file, aside(), failed);
  for (const char* part : parts) fs::rename(file.string() + part, aside().string() + part, ignored);
  return !failed;
}

// ---------------------------------------------------------------- keeping

void Store::keep() {
  Saved now = saved(player);
  std::lock_guard hold(lock);
  if (now == kept) return;
  kept = std::move(now);
  waiting = true;
  change.notify_all();
}

void Store::finish() {
  keep();
  std::unique_lock hold(lock);
  change.wait(hold, [this] { return !waiting && !writing; });
}

Store::~Store() {
  finish();
  {
    std::lock_guard hold(lock);
    ending = true;
    change.notify_all();
  }
  thread.join();
  close();
}

void Store::work() {
  std::unique_lock hold(lock);
  while (true) {
    change.wait(hold, [this] { return waiting || ending; });
    if (!waiting) break;
    waiting = false, writing = true;
    const Saved now = kept;
    hold.unlock();
    write(now);
    hold.lock();
    writing = false;
    change.notify_all();
  }
  if (database) copy();
}

void Store::write(const Saved& now) {
  for (int tries = 0; tries < 2; ++tries) {
    try {
      if (!database) open();
      if (!database) return;
      writeChanges(now);
      failing = false;
      return;
    } catch (const Trouble& trouble) {
      stage::report(file, trouble.what);
      failing = true;
      close();  // and once more, in a copy if need be
    }
  }
}

// All or nothing. What another game has written meanwhile stays.
void Store::writeChanges(const Saved& now) {
  std::error_code ignored;
  if (!fs::exists(file, ignored)) throw Trouble{SQLITE_CORRUPT, "is gone"};
  run(database, "BEGIN IMMEDIATE");
  const Saved onDisk = readAll(database);
  for (const auto& [name, text] : merged(written, now, onDisk))
    if (const auto old = onDisk.find(name); old == onDisk.end() || old->second != text)
      run(database, "REPLACE INTO saved VALUES (?, ?)", {name, text});
  run(database, "COMMIT");
  written = now;
  if (std::chrono::steady_clock::now() >= nextCopy) copy();
}

void Store::copy() {
  nextCopy = std::chrono::steady_clock::now() + timeBetweenCopies;
  const fs::path fresh = folder / "copy.sqlite";
  std::error_code ignored;
  fs::remove(fresh, ignored);
  try {
    run(database, "PRAGMA wal_checkpoint");
    run(database, "VACUUM INTO ?", {fresh.string()});
  } catch (const Trouble& trouble) {
    return stage::report(fresh, trouble.what);
  }
  for (int number = copies; number > 1; --number) fs::rename(copyName(number - 1), copyName(number), ignored);
  fs::rename(fresh, copyName(1), ignored);
}

void Store::close() { sqlite3_close(std::exchange(database, nullptr)); }

}  // namespace host
