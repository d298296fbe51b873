/*
 * Keeps the sizes of motifs and their prints in memory and in two folders, and has worker threads
 * make what is missing. A job that is ordered is taken by a worker or by whoever waits for it; its
 * print is read from a file or drawn, then entered, and all who wait are woken. New drawings are
 * written later, when no jobs are left and the window has kept its size for a while. One lock
 * guards the shared state; it is let go while a print is read, drawn or written and while a motif
 * is measured, so whatever was looked up before must be copied or looked up again.
 */
#include "stage/prints.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <filesystem>

#include "stage/print_files.h"
#include "stage/report.h"

#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace stage {

namespace fs = std::filesystem;

Prints& prints() {
  static Prints all;
  return all;
}

uint64_t fingerprint(std::string_view text, uint64_t hash) {
  // FNV-1a. Given an earlier hash it goes on from there, as partOf does to make a part's id from
  // that of the whole.
  for (unsigned char c : text) hash = (hash ^ c) * 1099511628211ull;
  return hash;
}

// In whole units, so that all windows of one shape, whatever their size, share a part.
Motif partOf(const Motif& whole, Box b) {
  constexpr double hair = 1e-6;
  const double left = std::floor(b.x + hair), top = std::floor(b.y + hair);
  // Rounded outwards, but not for an error of calculation: a left edge at 9.9999999 counts as 10,
  // and a right edge at 10.0000001 doesn't add a unit.
  const Box part{left, top, std::ceil(b.x + b.w - hair) - left, std::ceil(b.y + b.h - hair) - top};
  Motif motif = whole;
  motif.id = fingerprint({reinterpret_cast<const char*>(&part), sizeof part}, whole.id);
  // Asks the store again, so it must be called without the lock. The whole is copied in, as the
  // part may outlive it.
  motif.measure = [part, whole] { return part.shared(prints().size(whole)); };
  motif.goesOn = true;
  return motif;
}

Shape Shape::of(const Matrix& m) {
  // Whole numbers compare exactly, so a shape can serve as a key and as a file's name.
  auto fixed = [](double v) { return int(std::lround(v * Shape::one)); };
  return {fixed(m.a), fixed(m.b), fixed(m.c), fixed(m.d)};
}

// ---------------------------------------------------------------- drawing

PrintPtr printOf(Print print, uint32_t* pixels, std::shared_ptr<void> memory) {
  // An empty print gets no surface. Otherwise the surface's deleter holds `memory`, so the pixels
  // live as long as the last owner of the surface.
  if (print.w && print.h)
    print.pixels = {cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(pixels),
                                                        print.opaque() ? CAIRO_FORMAT_RGB24 : CAIRO_FORMAT_ARGB32, print.w, print.h, print.w * 4),
                    [memory](cairo_surface_t* s) { cairo_surface_destroy(s); }};
  return std::make_shared<const Print>(std::move(print));
}

namespace {

using Pixels = std::unique_ptr<uint32_t, decltype(&std::free)>;

// The smallest rectangle with everything in it that can be seen.
struct Ink {
  int left, top, right, bottom;

  // Starts inside out, so that with nothing to see it stays empty.
  Ink(const uint32_t* pixels, int w, int h) : left(w), top(h), right(0), bottom(0) {
    for (int y = 0; y < h; ++y) {
      const uint32_t* p = pixels + size_t(y) * size_t(w);
      int first = 0, last = w;
      while (first < w && !(p[first] >> 24)) ++first;
      // After this the row has a visible pixel, at which the search from the right stops by
      // itself.
      if (first == w) continue;
      while (!(p[last - 1] >> 24)) --last;
      left = std::min(left, first), right = std::max(right, last);
      top = std::min(top, y), bottom = y + 1;
    }
  }
  bool empty() const { return right <= left; }
};

// From the edges inwards, the side with the most gaps first. Nothing if there are holes further in.
cairo_rectangle_int_t solidPart(const uint32_t* pixels, int w, int h) {
  int left = 0, top = 0, right = w, bottom = h;
  auto gaps = [&](int x, int y, int alongX, int alongY) {
    // The share of pixels that aren't fully opaque, so that short and long sides can be compared.
    int open = 0, all = 0;
    for (; x < right && y < bottom; x += alongX, y += alongY, ++all) open += pixels[size_t(y) * size_t(w) + size_t(x)] >> 24 != 255;
    return double(open) / all;
  };
  while (left < right && top < bottom) {
    const double sides[] = {gaps(left, top, 0, 1), gaps(right - 1, top, 0, 1), gaps(left, top, 1, 0), gaps(left, bottom - 1, 1, 0)};
    // Of equal sides the first is taken. In a square of 4 by 4 with only the top left pixel clear,
    // left and top both have 1/4; left goes, and the remaining 3 by 4 are solid.
    const double* const worst = std::max_element(sides, sides + 4);
    if (*worst == 0) break;
    if (worst == sides) ++left;
    else if (worst == sides + 1) --right;
    else if (worst == sides + 2) ++top;
    else --bottom;
  }
  // Four full sides may still enclose a hole, so each row is looked at once more.
  for (int y = top; y < bottom; ++y)
    if (gaps(left, y, 1, 0) > 0) return {};
  return {left, top, right - left, bottom - top};
}

// Cuts away what can't be seen, without a second copy: a room's pixels fill much memory.
PrintPtr cropped(Print print, Pixels drawn, int width, const Ink& ink) {
  print.x += ink.left, print.y += ink.top, print.w = ink.right - ink.left, print.h = ink.bottom - ink.top;
  // Released first, since realloc may move the block and free the old one.
  uint32_t* pixels = drawn.release();
  // Rows move towards the front, the top one first, so none is overwritten before its turn. With a
  // width of 10, ink from 2 to 7 and no gap above, row 1 moves from pixel 12 to pixel 5.
  for (size_t y = 0, w = size_t(print.w); y < size_t(print.h); ++y)
    std::memmove(pixels + y * w, pixels + (y + size_t(ink.top)) * size_t(width) + ink.left, w * 4);
  pixels = static_cast<uint32_t*>(std::realloc(pixels, size_t(print.w) * size_t(print.h) * 4));
  print.solid = solidPart(pixels, print.w, print.h);
  return printOf(print, pixels, {pixels, std::free});
}

// Soft edges reach further than anyone can tell beforehand, so the margin grows until it stays empty.
PrintPtr drawn(const Motif& motif, Shape shape, const Box& size) {
  const Box area = shape.matrix() * size;
  Print print{shape};
  // In pixels. A soft edge of 6 units at scale 2 gives 14, and further tries take 44, 104 and 224.
  double margin = 2 + std::ceil(motif.softEdge ? motif.softEdge() * shape.scale() : 0);
  for (int tries = 0; !area.empty() && tries < 4; ++tries, margin = margin * 2 + 16) {
    print.x = int(std::floor(area.x - margin)), print.y = int(std::floor(area.y - margin));
    const int w = int(std::ceil(area.x + area.w + margin)) - print.x, h = int(std::ceil(area.y + area.h + margin)) - print.y;
    // Zeroed memory is fully transparent, so whatever isn't drawn on counts as a gap.
    Pixels canvas(static_cast<uint32_t*>(std::calloc(size_t(w) * size_t(h), 4)), std::free);
    if (!canvas) break;
    const std::shared_ptr<cairo_surface_t> surface(
        cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(canvas.get()), CAIRO_FORMAT_ARGB32, w, h, w * 4), cairo_surface_destroy);
    if (cairo_surface_status(surface.get())) break;
    cairo_t* cr = cairo_create(surface.get());
    Matrix toPixels = shape.matrix();
    // The canvas begins at the print's own corner, so this shift brings the motif's place to pixel
    // 0, 0.
    toPixels.x = -print.x, toPixels.y = -print.y;
    motif.draw(cr, toPixels);
    cairo_destroy(cr);
    cairo_surface_flush(surface.get());
    const Ink ink(canvas.get(), w, h);
    if (ink.empty()) break;
    // Ink at the very edge may go on beyond it. For a part that is as it should be: it is meant to
    // be cut there.
    const bool cutOff = !motif.goesOn && (ink.left == 0 || ink.top == 0 || ink.right == w || ink.bottom == h);
    if (!cutOff || tries == 3) return cropped(print, std::move(canvas), w, ink);
  }
  // With nothing to see, or no canvas to draw on, there is still a print, though without pixels:
  // get waits until it finds one.
  return std::make_shared<const Print>(Print{shape});
}

bool lasts(const Motif& motif) { return !motif.lasts || motif.lasts(); }

}  // namespace

// ---------------------------------------------------------------- what is kept

void Prints::keepIn(std::string from, std::string to, std::uintmax_t bytes) {
  std::lock_guard hold(lock);
  shipped = std::move(from), own = std::move(to), most = bytes;
  // Folders are searched again when a motif is next asked for; prints in memory stay.
  for (auto& [id, k] : all) k.looked = false;
}

// Needs the lock. Makes an entry for any motif asked about, and clearOut takes these entries for
// the motifs still in use.
Prints::Known& Prints::known(const Motif& motif) {
  Known& k = all[motif.id];
  if (k.looked) return k;
  k.looked = true;
  k.files.clear();
  for (const std::string& around : {shipped, own}) {  // an own one counts: the shipped one was damaged
    std::error_code missing;
    if (around.empty()) continue;
    for (fs::directory_iterator file(folderOf(around, motif.id), missing), end; file != end; file.increment(missing)) {
      const std::string name = file->path().filename();
      if (auto shape = shapeNamed(name)) k.files[*shape] = file->path();
      if (name != "size") continue;
      k.size = readSize(file->path());
      if (around == own) markUsed(file->path());
    }
  }
  return k;
}

Box Prints::size(const Motif& motif) {
  {
    std::lock_guard hold(lock);
    if (auto size = known(motif).size) return *size;
  }
  // Without the lock, because a part's measure calls size for its whole and would wait for itself.
  // Two threads may therefore measure the same motif, and the later result replaces the first.
  const Box size = motif.measure();
  const bool stays = !own.empty() && !motif.goesOn && lasts(motif);  // parts are measured at once, and each window has its own
  std::lock_guard hold(lock);
  known(motif).size = size;
  if (stays) writeSize(folderOf(own, motif.id) + "/size", size);
  return size;
}

bool Prints::has(const Motif& motif, Shape shape) {
  std::lock_guard hold(lock);
  const Known& k = known(motif);
  return k.prints.count(shape) || k.files.count(shape);
}

// Rather a little too large than too small.
std::optional<Shape> Prints::likeliest(const Motif& motif, Shape wanted) {
  std::lock_guard hold(lock);
  const Known& k = known(motif);
  std::optional<Shape> best;
  auto consider = [&](Shape s) {
    if (!best) best = s;
    // For a wanted scale of 2, from 1.8 on is enough. Of 1, 1.9 and 4 it takes 1.9; of 1 and 4 it
    // takes 4; if all are too small, the largest.
    const double now = best->scale(), other = s.scale(), enough = wanted.scale() * .9;
    if (now < enough ? other > now : other >= enough && other < now) best = s;
  };
  for (auto& [shape, kept] : k.prints) consider(shape);
  for (auto& [shape, file] : k.files) consider(shape);
  return best;
}

void Prints::clearOut() {
  // First everything ordered is made and written, so that no worker writes into a folder while it
  // is removed.
  finish();
  std::lock_guard hold(lock);
  std::error_code missing;
  for (fs::directory_iterator folder(own, missing), end; folder != end; folder.increment(missing))
    if (const auto motif = motifIn(folder->path()); motif && !all.count(*motif)) fs::remove_all(folder->path(), missing);
  markUsed(own);  // what the player's folder has from before this moment may be of older drawings
}

void Prints::resized() {
  constexpr auto aWhile = std::chrono::seconds(2);
  std::lock_guard hold(lock);
  // Jobs ordered before this keep the old number, and make won't have their prints written.
  ++windowSize;
  unwritten.clear();  // it only passed through that size
  settled = std::chrono::steady_clock::now() + aWhile;
}

void Prints::trim() {
  std::lock_guard hold(lock);
  if (bytes <= memory) return;
  struct Old {
    uint64_t used, id;
    Shape shape;
  };
  std::vector<Old> idle;
  for (auto& [id, k] : all)
    for (auto& [shape, kept] : k.prints)
      if (kept.print.use_count() == 1 && !expected.count({id, shape})) idle.push_back({kept.used, id, shape});
  // Least recently used first, by the count that find and make set.
  std::sort(idle.begin(), idle.end(), [](const Old& a, const Old& b) { return a.used < b.used; });
  for (const Old& old : idle) {
    if (bytes <= memory) break;
    auto kept = all[old.id].prints.find(old.shape);
    bytes -= size_t(kept->second.print->w) * size_t(kept->second.print->h) * 4;
    all[old.id].prints.erase(kept);
  }
}

// ---------------------------------------------------------------- the workers

// With the lock held, like all that follows.
PrintPtr Prints::find(const Motif& motif, Shape shape) {
  auto& kept = known(motif).prints;
  const auto found = kept.find(shape);
  if (found == kept.end()) return nullptr;
  found->second.used = ++uses;
  return found->second.print;
}

void Prints::order(const Motif& motif, Shape shape) {
  std::lock_guard hold(lock);
  const std::pair job{motif.id, shape};
  // underWay holds what is queued and what is being made, so a second order for the same print
  // adds nothing.
  if (find(motif, shape) || std::find(underWay.begin(), underWay.end(), job) != underWay.end()) return;
  underWay.push_back(job);
  // Only an estimate for choosing among jobs; a motif not measured yet counts as 0 and comes last.
  const Box size = shape.matrix() * known(motif).size.value_or(Box());
  jobs.push_back({motif, shape, size.w * size.h, windowSize});
  if (workers.size() < std::min(size_t(processors), underWay.size())) workers.emplace_back([this] { work(); });
  more.notify_one();
}

void Prints::expect(const std::vector<std::pair<Motif, Shape>>& soon) {
  {
    std::lock_guard hold(lock);
    // Replaced before trim runs, so that it spares the new ones and not those of the last call.
    // The lock ends here, since trim and order take it themselves.
    expected.clear();
    for (const auto& [motif, shape] : soon) expected.emplace(motif.id, shape);
  }
  trim();  // what was expected last makes room
  for (const auto& [motif, shape] : soon) order(motif, shape);
}

// Whoever waits for a print that nobody has begun makes it themselves.
PrintPtr Prints::get(const Motif& motif, Shape shape) {
  order(motif, shape);
  std::unique_lock hold(lock);
  auto same = [&](const Job& j) { return j.motif.id == motif.id && j.shape == shape; };
  // If a worker has taken the job already, it isn't found here, and the wait below lasts until
  // that worker is done.
  if (auto waiting = std::find_if(jobs.begin(), jobs.end(), same); waiting != jobs.end()) {
    const Job job = std::move(*waiting);
    jobs.erase(waiting);
    make(job, hold);
  }
  PrintPtr print;
  // The print is fetched under the lock, and holding it keeps trim from dropping it.
  done.wait(hold, [&] { return (print = find(motif, shape)) != nullptr; });
  return print;
}

bool Prints::finish() {
  std::unique_lock hold(lock);
  // May last until the window has settled, as workers write nothing before that. The answer is
  // false if a print that should stay has left no file.
  done.wait(hold, [this] { return underWay.empty() && unwritten.empty() && !writing; });
  return allWritten;
}

void Prints::work() {
  std::unique_lock hold(lock);
  while (true) {
    // Checked anew after each waking, for another thread may have taken the job, or resized may
    // have put off the writing.
    while (!ends && jobs.empty() && (unwritten.empty() || std::chrono::steady_clock::now() < settled)) {
      if (unwritten.empty()) more.wait(hold);
      else more.wait_until(hold, settled);
    }
    if (ends || jobs.empty()) {
      // Only reached with nothing to write when the end has come. Jobs still queued are then left
      // undone, but drawings not yet written are written first.
      if (unwritten.empty()) return;
      write(hold);
      continue;
    }
    // The largest takes longest, so it is begun first while smaller ones fill the other workers.
    const auto largest = std::max_element(jobs.begin(), jobs.end(), [](const Job& a, const Job& b) { return a.pixels < b.pixels; });
    const Job job = std::move(*largest);
    jobs.erase(largest);
    make(job, hold);
  }
}

// Reads or draws it, and lets the others go on meanwhile.
void Prints::make(const Job& job, std::unique_lock<std::mutex>& hold) {
  auto& files = known(job.motif).files;
  const auto kept = files.find(job.shape);
  // Copied, since the list of files may be read anew while the lock is off.
  const std::string old = kept == files.end() ? "" : kept->second;
  const bool isOwn = !own.empty() && old.starts_with(own);
  hold.unlock();
  PrintPtr print = old.empty() ? nullptr : readPrint(old, job.shape);
  const bool isNew = !print;
  // A file that can't be read leads here too, and the motif is drawn instead. size takes the lock
  // itself, so it must be off.
  if (isNew) print = drawn(job.motif, job.shape, size(job.motif));
  else if (isOwn) markUsed(old);
  hold.lock();
  // Entered and taken off underWay under the same hold, so order can't find it in neither and have
  // it made twice.
  known(job.motif).prints[job.shape] = {print, ++uses};
  bytes += size_t(print->w) * size_t(print->h) * 4;
  std::erase(underWay, std::pair{job.motif.id, job.shape});
  done.notify_all();
  if (!isNew || own.empty() || job.windowSize != windowSize) return;
  unwritten.emplace_back(job.motif, print);
  more.notify_one();
}

// Kept for the next start, once nobody waits for anything to see.
void Prints::write(std::unique_lock<std::mutex>& hold) {
  const auto [motif, print] = std::move(unwritten.back());
  unwritten.pop_back();
  // Counted before the lock is let go, or finish could see nothing left while a file is still
  // being written.
  ++writing;
  hold.unlock();
  const std::string file = folderOf(own, motif.id) + "/" + nameOf(print->shape);
  const bool stays = lasts(motif);
  if (stays) writePrint(file, *print);
  // No room means no file, which is how a failed writing shows.
  const std::uintmax_t room = roomOf(file);
  hold.lock();
  if (room) known(motif).files[print->shape] = file, makeRoom(room, hold);
  else if (stays) allWritten = false;
  --writing;
  done.notify_all();
}

// Clears the folder when the first print of this run has been written, and then whenever a tenth of it may be new.
void Prints::makeRoom(std::uintmax_t bytes, std::unique_lock<std::mutex>& hold) {
  const std::uintmax_t tenth = most / 10;
  // With a limit of 100 MB, each 10 MB written start a clearing down to 90 MB, so the next 10 MB
  // fit as well.
  if ((unchecked += bytes) < tenth) return;
  unchecked = 0;
  hold.unlock();
  std::error_code missing;
  // Files last used before the shipped folder's time go as well. Without such a folder that time
  // is the earliest there is, and age alone removes nothing.
  clear(own, most - tenth, fs::last_write_time(shipped, missing));
  hold.lock();
  // Files that were listed may be gone now, so each motif's folders are read again when next
  // needed.
  for (auto& [id, k] : all) k.looked = false;
}

Prints::Prints() {
  reports();  // made before the workers, it outlives them
#ifdef __GLIBC__
  // New memory from the system takes longer to get than a print to unpack: what one leaves serves the next.
  ::mallopt(M_ARENA_MAX, 1);
  ::mallopt(M_MMAP_THRESHOLD, 32 << 20);
  ::mallopt(M_TRIM_THRESHOLD, 128 << 20);
#endif
}

Prints::~Prints() {
  {
    std::lock_guard hold(lock);
    // Set under the lock, so that no worker can miss it between looking at `ends` and falling
    // asleep.
    ends = true;
  }
  more.notify_all();
  for (std::thread& worker : workers) worker.join();
}

}  // namespace stage
