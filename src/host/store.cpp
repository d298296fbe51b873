/*
 * Keeps the saved game in an SQLite file, with a row of older copies beside it. At the start the
 * file and its copies are read and merged, and the player is loaded from the result. Later keep()
 * hands each changed state to the delivery, which calls write(); that merges it with what is on
 * disk in one transaction and now and then makes a new copy. A damaged file is renamed and a new
 * one begun, while other trouble only closes the database, and the next write opens it again.
 */
#include "host/store.h"

#include <fcntl.h>
#include <glib.h>
#include <sqlite3.h>
#include <sys/file.h>
#include <unistd.h>

#include "stage/report.h"

namespace host {

namespace fs = std::filesystem;

// Number 1 is the newest, and the highest number the oldest.
static constexpr int copies = 8;
static constexpr const char* parts[] = {"-wal", "-shm"};  // files that SQLite keeps beside its own
static constexpr auto timeBetweenCopies = std::chrono::minutes(5);
static constexpr auto longestPause = std::chrono::seconds(10);
static constexpr std::chrono::milliseconds longestWait{1'000};  // once the game runs: it tries again by itself

fs::path dataFolder() { return fs::path(g_get_user_data_dir()) / "turnkey"; }

// ---------------------------------------------------------------- SQLite

struct Trouble {
  // Only the low byte of SQLite's code, which names the kind of error: 267, a special case of
  // SQLITE_CORRUPT, becomes 11.
  int code;
  std::string what;
  // SQLITE_ERROR counts as well, since it comes when the table in the file doesn't fit the
  // commands. A locked file, a full disk or a missing right is no damage, and the file stays where
  // it is.
  bool isDamage() const { return code == SQLITE_CORRUPT || code == SQLITE_NOTADB || code == SQLITE_ERROR; }
};

using Row = std::function<void(const std::string& first, const std::string& second)>;

static void run(sqlite3* database, const char* command, std::initializer_list<std::string> values = {}, const Row& row = {}) {
  sqlite3_stmt* made = nullptr;
  int code = sqlite3_prepare_v2(database, command, -1, &made, nullptr);
  // Owns the statement from here on, so it is finalized even if a row's function throws, as
  // check() does. After a failed prepare it is null, which does no harm.
  const std::unique_ptr<sqlite3_stmt, decltype(&sqlite3_finalize)> statement(made, sqlite3_finalize);
  int place = 0;
  for (const std::string& value : values) sqlite3_bind_text(made, ++place, value.data(), int(value.size()), SQLITE_TRANSIENT);
  auto column = [made](int k) {
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(made, k));
    // A NULL in the table is read as an empty text.
    return std::string(text ? text : "");
  };
  if (code == SQLITE_OK)
    while ((code = sqlite3_step(made)) == SQLITE_ROW)
      if (row) row(column(0), column(1));
  if (code != SQLITE_OK && code != SQLITE_DONE) throw Trouble{code & 0xff, sqlite3_errmsg(database)};
}

static void check(sqlite3* database) {
  run(database, "PRAGMA quick_check", {}, [](const auto& answer, const auto&) {
    // A sound file answers with a single "ok", a damaged one with a row for each problem. The
    // first of these ends the check.
    if (answer != "ok") throw Trouble{SQLITE_CORRUPT, "is damaged"};
  });
}

static Saved readAll(sqlite3* database) {
  Saved all;
  run(database, "SELECT name, value FROM saved", {}, [&](const auto& name, const auto& value) { all[name] = value; });
  return all;
}

// Reads a file that nobody writes, or that can't be written. Empty if that fails, too.
static Saved contentOf(const fs::path& file) {
  std::string address = "file:";
  // These three have a meaning of their own in a file address: without this, a folder named `a#1`
  // would be cut off after the `a`.
  for (const char c : file.string()) address += c == '%' ? "%25" : c == '?' ? "%3f" : c == '#' ? "%23" : std::string(1, c);
  sqlite3* made = nullptr;
  // As immutable, the file is read without locks and without making others beside it, so this
  // works in a folder that can't be written, too.
  const int code = sqlite3_open_v2((address + "?immutable=1").c_str(), &made, SQLITE_OPEN_READONLY | SQLITE_OPEN_URI, nullptr);
  // SQLite mostly gives a handle even if opening fails, and that must be closed as well.
  const std::unique_ptr<sqlite3, decltype(&sqlite3_close)> database(made, sqlite3_close);
  try {
    if (code) return {};
    check(made);
    return readAll(made);
  } catch (const Trouble&) {
    return {};
  }
}

// ---------------------------------------------------------------- opening

// While it lasts, no other game opens or copies the same folder's file.
struct OneAtATime {
  explicit OneAtATime(const fs::path& folder)
      : file(::open((folder / "opening.lock").c_str(), O_CREAT | O_CLOEXEC | O_RDWR, 0600)) {
    // Waits until the other game is done. The lock belongs to the open file, so it ends when that
    // is closed, even if the game crashes.
    flock(file, LOCK_EX);
  }
  ~OneAtATime() { ::close(file); }
  int file;
};

Store::Store(Player& player, fs::path where, Patience patience)
    : player(player),
      folder(std::move(where)),
      file(folder / "saved.sqlite"),
      locked(patience.locked),
      delivery([this](const Saved& now) { return write(now); }, patience.failed, longestPause) {
  found = read();
  // Only the first opening may wait as long as the caller allows.
  locked = std::min(locked, longestWait);
  if (database) sqlite3_busy_timeout(database, int(locked.count()));
  // Empty only if neither the file nor any copy had something to give.
  firstStart = found.empty();
  load(player, found);
  // Later changes are measured against this, so it must be taken after the player is loaded.
  written = everything();
}

Saved Store::read() {
  Saved inFile;
  try {
    inFile = open();
  } catch (const Trouble& trouble) {
    // The file may be locked or read-only. The game still starts with what can be read of it, but
    // is marked as failing until a write succeeds.
    close();
    stage::report(file, trouble.what + "; nothing can be saved");
    failing = true;
    inFile = contentOf(file);
  }
  Saved all = inFile;
  for (int number = 1; number <= copies; ++number) {
    const Saved copy = contentOf(copyName(number));
    all = merged(copy, copy, all);
  }
  // A file can be in order for SQLite and still hold less than its copies do; that is reported as
  // damage, too.
  if (hasLost(inFile, all)) damaged = true;
  return all;
}

// A damaged file is set aside, and an empty one takes its place.
Saved Store::open() {
  std::error_code ignored;
  fs::create_directories(folder, ignored);
  // The folder must exist by now, as the lock lies in it. Of two games that start together, the
  // second waits and then finds the new file, instead of setting that aside again.
  OneAtATime guard(folder);
  try {
    return readFile();
  } catch (const Trouble& trouble) {
    // The file is closed before it is renamed, or else this connection would go on with the one
    // set aside.
    close();
    if (!trouble.isDamage()) throw;
    stage::report(file, trouble.what + "; it is set aside");
    damaged = true;
    setAside();
    return readFile();
  }
}

Saved Store::readFile() {
  std::error_code missing;  // made while the file itself was read-only, its parts are so too, and would stay so
  for (const char* part : parts) fs::permissions(file.string() + part, fs::perms::owner_write, fs::perm_options::add, missing);
  if (const int code = sqlite3_open(file.c_str(), &database)) throw Trouble{code & 0xff, sqlite3_errmsg(database)};
  sqlite3_busy_timeout(database, int(locked.count()));
  run(database, "PRAGMA journal_mode = WAL");
  run(database, "PRAGMA synchronous = NORMAL");
  run(database, "PRAGMA wal_autocheckpoint = 16");  // pages: the file itself is never more than some seconds behind
  run(database, "CREATE TABLE IF NOT EXISTS saved (name TEXT PRIMARY KEY, value TEXT) WITHOUT ROWID");
  // This comes before the reading, so that a damaged file isn't taken for one that holds little.
  check(database);
  return readAll(database);
}

fs::path Store::copyName(int number) const { return folder / ("copy" + std::to_string(number) + ".sqlite"); }

// Nothing is thrown away: somebody may still get something out of it.
void Store::setAside() const {
  // The first free number: if damaged1 is there, this one becomes damaged2.
  int number = 1;
  auto aside = [&] { return folder / ("damaged" + std::to_string(number) + ".sqlite"); };
  while (fs::exists(aside())) ++number;
  std::error_code ignored;
  fs::rename(file, aside(), ignored);
  // The parts keep the number of their file. Left behind, an old -wal would lie beside the new,
  // empty file.
  for (const char* part : parts) fs::rename(file.string() + part, aside().string() + part, ignored);
}

// ---------------------------------------------------------------- keeping

Saved Store::everything() const {
  Saved all = saved(player);
  // insert() leaves names alone that are there already, so this adds only what the player doesn't
  // save itself. With a=2 from the player and a=1, b=5 found, the result is a=2, b=5.
  all.insert(found.begin(), found.end());
  return all;
}

void Store::keep() {
  Saved now = everything();
  if (now == kept) return;
  // What was last handed over, whether it has reached the disk yet or not.
  kept = now;
  delivery.send(std::move(now));
}

void Store::finish(std::chrono::milliseconds longest) {
  keep();
  delivery.finish(longest);
}

Store::~Store() {
  // The order matters: the last state is sent, then the delivery ends, and only then is the
  // database copied and closed.
  finish();
  delivery.end();
  if (database) copy();
  close();
}

bool Store::write(const Saved& now) {
  for (int tries = 0; tries < 2; ++tries) {
    try {
      if (!database) open();
      writeChanges(now);
      failing = false;
      return true;
    } catch (const Trouble& trouble) {
      stage::report(file, trouble.what);
      // This also rolls back a transaction that was begun and not committed.
      close();
      if (!trouble.isDamage()) break;  // or else once more, in a new file if need be
    }
  }
  failing = true;
  return false;
}

// All or nothing. What another game has written meanwhile stays.
void Store::writeChanges(const Saved& now) {
  int isGone = 0;
  sqlite3_file_control(database, "main", SQLITE_FCNTL_HAS_MOVED, &isGone);
  // The file was renamed or deleted while open, and what is written now would be lost with it.
  // Called damage, it makes write() open the file anew and try once more.
  if (isGone) throw Trouble{SQLITE_CORRUPT, "is gone"};
  // Takes the right to write before reading. With a plain BEGIN another game could write between
  // the reading and the COMMIT.
  run(database, "BEGIN IMMEDIATE");
  const Saved onDisk = readAll(database);
  for (const auto& [name, text] : merged(written, now, onDisk))
    if (const auto old = onDisk.find(name); old == onDisk.end() || old->second != text)
      run(database, "INSERT INTO saved (name, value) VALUES (?, ?) ON CONFLICT (name) DO UPDATE SET value = excluded.value",
          {name, text});
  run(database, "COMMIT");
  // Only after the COMMIT: if that fails, the old state remains the base, and the same changes
  // count as new at the next try.
  written = now;
  if (std::chrono::steady_clock::now() >= nextCopy) copy();
}

static auto dayOf(const fs::path& file) {
  std::error_code missing;
  // A missing file gets the earliest time there is, so all missing ones seem to be from the same
  // day.
  return std::chrono::floor<std::chrono::days>(fs::last_write_time(file, missing));
}

// Of two copies from the same day the older one gives way; the others move on by one place.
void Store::copy() {
  // Set before the work, so that a copy that fails is not tried again with every write.
  nextCopy = std::chrono::steady_clock::now() + timeBetweenCopies;
  OneAtATime guard(folder);
  const fs::path fresh = folder / "copy.sqlite";
  std::error_code ignored;
  // VACUUM INTO refuses a file that has content, and one may be left from a copy that broke off.
  fs::remove(fresh, ignored);
  try {
    run(database, "PRAGMA wal_checkpoint");
    run(database, "VACUUM INTO ?", {fresh.string()});
  } catch (const Trouble& trouble) {
    fs::remove(fresh, ignored);
    return stage::report(fresh, trouble.what);
  }
  // Finds the place that is given up. If 1 is from today and 2 and 3 are from yesterday, it is 3.
  // If 1 and 2 are both from today, it is 2, and the older ones stay. If all days differ, the last
  // copy goes.
  int last = 2;
  while (last < copies && dayOf(copyName(last)) != dayOf(copyName(last - 1))) ++last;
  // From the back, so that each copy moves to a place whose own copy has moved already or is given
  // up.
  for (int number = last; number > 1; --number) fs::rename(copyName(number - 1), copyName(number), ignored);
  fs::rename(fresh, copyName(1), ignored);
}

// Leaves null behind, which write() takes as the sign to open again. Closing twice does no harm.
void Store::close() { sqlite3_close(std::exchange(database, nullptr)); }

}  // namespace host
