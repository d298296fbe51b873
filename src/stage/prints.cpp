#include "stage/prints.h"

#include <unistd.h>
#include <zstd.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <fstream>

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
  for (unsigned char c : text) hash = (hash ^ c) * 1099511628211ull;
  return hash;
}

// In whole units, so that all windows of one shape, whatever their size, share a part.
Motif partOf(const Motif& whole, Box b) {
  constexpr double hair = 1e-6;
  const double left = std::floor(b.x + hair), top = std::floor(b.y + hair);
  const Box part{left, top, std::ceil(b.x + b.w - hair) - left, std::ceil(b.y + b.h - hair) - top};
  Motif motif = whole;
  motif.id = fingerprint({reinterpret_cast<const char*>(&part), sizeof part}, whole.id);
  motif.measure = [part, measure = whole.measure] { return part.shared(measure()); };
  motif.goesOn = true;
  return motif;
}

Shape Shape::of(const Matrix& m) {
  auto fixed = [](double v) { return int(std::lround(v * Shape::one)); };
  return {fixed(m.a), fixed(m.b), fixed(m.c), fixed(m.d)};
}

// ---------------------------------------------------------------- drawing

namespace {

std::shared_ptr<cairo_surface_t> surface(int w, int h) {
  return {cairo_image_surface_create(CAIRO_FORMAT_ARGB32, w, h), cairo_surface_destroy};
}

const uint32_t* row(const std::shared_ptr<cairo_surface_t>& s, int y) {
  return reinterpret_cast<const uint32_t*>(cairo_image_surface_get_data(s.get()) + size_t(y) * cairo_image_surface_get_stride(s.get()));
}

// The smallest rectangle with everything in it that can be seen.
struct Ink {
  int left, top, right, bottom;

  Ink(const std::shared_ptr<cairo_surface_t>& s, int w, int h) : left(w), top(h), right(0), bottom(0) {
    for (int y = 0; y < h; ++y) {
      const uint32_t* p = row(s, y);
      int first = 0, last = w;
      while (first < w && !(p[first] >> 24)) ++first;
      if (first == w) continue;
      while (!(p[last - 1] >> 24)) --last;
      left = std::min(left, first), right = std::max(right, last);
      top = std::min(top, y), bottom = y + 1;
    }
  }
  bool empty() const { return right <= left; }
};

// Gives a print its pixels. Cairo copies opaque ones, and mixes the others with what lies below.
PrintPtr finished(Print print, uint32_t* pixels, std::shared_ptr<void> memory) {
  if (print.w && print.h)
    print.pixels = {cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(pixels),
                                                        print.opaque() ? CAIRO_FORMAT_RGB24 : CAIRO_FORMAT_ARGB32, print.w, print.h, print.w * 4),
                    [memory](cairo_surface_t* s) { cairo_surface_destroy(s); }};
  return std::make_shared<const Print>(std::move(print));
}

// From the edges inwards, the side with the most gaps first. Nothing if there are holes further in.
cairo_rectangle_int_t solidPart(const uint32_t* pixels, int w, int h) {
  int left = 0, top = 0, right = w, bottom = h;
  auto gaps = [&](int x, int y, int alongX, int alongY) {
    int open = 0, all = 0;
    for (; x < right && y < bottom; x += alongX, y += alongY, ++all) open += pixels[size_t(y) * size_t(w) + size_t(x)] >> 24 != 255;
    return double(open) / all;
  };
  while (left < right && top < bottom) {
    const double sides[] = {gaps(left, top, 0, 1), gaps(right - 1, top, 0, 1), gaps(left, top, 1, 0), gaps(left, bottom - 1, 1, 0)};
    const double* const worst = std::max_element(sides, sides + 4);
    if (*worst == 0) break;
    if (worst == sides) ++left;
    else if (worst == sides + 1) --right;
    else if (worst == sides + 2) ++top;
    else --bottom;
  }
  for (int y = top; y < bottom; ++y)
    if (gaps(left, y, 1, 0) > 0) return {};
  return {left, top, right - left, bottom - top};
}

// Cuts away what can't be seen.
PrintPtr cropped(Print print, const std::shared_ptr<cairo_surface_t>& drawn, const Ink& ink) {
  print.x += ink.left, print.y += ink.top, print.w = ink.right - ink.left, print.h = ink.bottom - ink.top;
  auto pixels = std::make_shared<std::vector<uint32_t>>();
  pixels->reserve(size_t(print.w) * size_t(print.h));
  for (int y = 0; y < print.h; ++y) pixels->insert(pixels->end(), row(drawn, y + ink.top) + ink.left, row(drawn, y + ink.top) + ink.right);
  print.solid = solidPart(pixels->data(), print.w, print.h);
  return finished(print, pixels->data(), pixels);
}

// Soft edges reach further than anyone can tell beforehand, so the margin grows until it stays empty.
PrintPtr drawn(const Motif& motif, Shape shape, const Box& size) {
  const Box area = shape.matrix() * size;
  Print print{shape};
  double margin = 2 + std::ceil(motif.softEdge ? motif.softEdge() * shape.scale() : 0);
  for (int tries = 0; !area.empty() && tries < 4; ++tries, margin = margin * 2 + 16) {
    print.x = int(std::floor(area.x - margin)), print.y = int(std::floor(area.y - margin));
    const int w = int(std::ceil(area.x + area.w + margin)) - print.x, h = int(std::ceil(area.y + area.h + margin)) - print.y;
    auto canvas = surface(w, h);
    if (cairo_surface_status(canvas.get())) break;
    cairo_t* cr = cairo_create(canvas.get());
    Matrix toPixels = shape.matrix();
    toPixels.x = -print.x, toPixels.y = -print.y;
    motif.draw(cr, toPixels);
    cairo_destroy(cr);
    cairo_surface_flush(canvas.get());
    const Ink ink(canvas, w, h);
    if (ink.empty()) break;
    const bool cutOff = !motif.goesOn && (ink.left == 0 || ink.top == 0 || ink.right == w || ink.bottom == h);
    if (!cutOff || tries == 3) return cropped(print, canvas, ink);
  }
  return std::make_shared<const Print>(Print{shape});
}

// ---------------------------------------------------------------- files

// One folder per motif; in it `size`, and a packed file per shape, named after the shape: these numbers,
// then the pixels. Drawings pack very well: a whole room takes less than a megabyte.
struct Header {
  uint32_t kind = 0x54500002;  // counts up when prints are drawn in another way
  int32_t x = 0, y = 0, w = 0, h = 0;
  cairo_rectangle_int_t solid{};
};
constexpr size_t headerSize = sizeof(Header) / 4;  // all is counted in pixels

std::string folderOf(const std::string& around, const Motif& motif) {
  char name[20];
  std::snprintf(name, sizeof name, "/%016llx", static_cast<unsigned long long>(motif.id));
  return around + name;
}

std::string nameOf(Shape s) {
  return std::to_string(s.a) + "_" + std::to_string(s.b) + "_" + std::to_string(s.c) + "_" + std::to_string(s.d);
}

std::optional<Shape> shapeNamed(const std::string& file) {
  Shape s;
  char end;
  if (std::sscanf(file.c_str(), "%d_%d_%d_%d%c", &s.a, &s.b, &s.c, &s.d, &end) != 4) return {};
  return s;
}

bool lasts(const Motif& motif) { return !motif.lasts || motif.lasts(); }

// A damaged file counts as none.
PrintPtr readPrint(const std::string& file, Shape shape) {
  std::error_code missing;
  std::string packed(std::max<size_t>(1, fs::file_size(file, missing) + 1) - 1, '\0');
  if (!std::ifstream(file, std::ios::binary).read(packed.data(), std::streamsize(packed.size()))) return nullptr;
  const unsigned long long size = ZSTD_getFrameContentSize(packed.data(), packed.size());
  if (size >= ZSTD_CONTENTSIZE_ERROR || size < sizeof(Header) || size > (1u << 30)) return nullptr;
  const std::shared_ptr<uint32_t[]> memory(new uint32_t[size / 4 + 1]);
  if (ZSTD_decompress(memory.get(), size, packed.data(), packed.size()) != size) return nullptr;
  Header h;
  std::memcpy(static_cast<void*>(&h), memory.get(), sizeof h);
  if (h.kind != Header().kind || h.w < 0 || h.h < 0 || uint64_t(h.w) * uint64_t(h.h) + headerSize != size / 4) return nullptr;
  return finished({shape, h.x, h.y, h.w, h.h, h.solid, nullptr}, memory.get() + headerSize, memory);
}

// Written beside its place and then moved there, so that nobody ever reads half a file. The last room on a disk is
// left to the saved game: prints can be drawn again.
void writeFile(const std::string& file, const std::string& content) {
  constexpr std::uintmax_t lastRoom = 16 << 20;
  std::error_code ignored;
  const fs::path folder = fs::path(file).parent_path();
  fs::create_directories(folder, ignored);
  if (fs::space(folder, ignored).available < lastRoom) return;
  const std::string draft = file + "." + std::to_string(::getpid()) + "." + std::to_string(fingerprint(file) % 1000);
  std::ofstream out(draft, std::ios::binary);
  out << content;
  out.close();
  if (out) fs::rename(draft, file, ignored);
  else fs::remove(draft, ignored);
}

void writePrint(const std::string& file, const Print& print) {
  const Header h{.x = print.x, .y = print.y, .w = print.w, .h = print.h, .solid = print.solid};
  std::string plain(reinterpret_cast<const char*>(&h), sizeof h);
  if (print.pixels) plain.append(reinterpret_cast<const char*>(cairo_image_surface_get_data(print.pixels.get())), size_t(print.w) * size_t(print.h) * 4);
  std::string packed(ZSTD_compressBound(plain.size()), '\0');
  std::unique_ptr<ZSTD_CCtx, decltype(&ZSTD_freeCCtx)> packer(ZSTD_createCCtx(), ZSTD_freeCCtx);
  ZSTD_CCtx_setParameter(packer.get(), ZSTD_c_checksumFlag, 1);
  const size_t size = ZSTD_compress2(packer.get(), packed.data(), packed.size(), plain.data(), plain.size());
  if (!ZSTD_isError(size)) writeFile(file, packed.substr(0, size));
}

}  // namespace

// ---------------------------------------------------------------- what is kept

void Prints::keepIn(std::string from, std::string to) {
  std::lock_guard hold(lock);
  shipped = std::move(from), own = std::move(to);
  for (auto& [id, k] : all) k.looked = false;
}

Prints::Known& Prints::known(const Motif& motif) {
  Known& k = all[motif.id];
  if (k.looked) return k;
  k.looked = true;
  for (const std::string& around : {own, shipped}) {
    std::error_code missing;
    if (around.empty()) continue;
    for (const auto& file : fs::directory_iterator(folderOf(around, motif), missing)) {
      const std::string name = file.path().filename();
      if (auto shape = shapeNamed(name)) k.files[*shape] = file.path();
      Box b;
      if (name == "size" && std::ifstream(file.path()) >> b.x >> b.y >> b.w >> b.h) k.size = b;
    }
  }
  return k;
}

Box Prints::size(const Motif& motif) {
  {
    std::lock_guard hold(lock);
    if (auto size = known(motif).size) return *size;
  }
  const Box size = motif.measure();
  const bool stays = !own.empty() && lasts(motif);
  std::lock_guard hold(lock);
  known(motif).size = size;
  char line[120];
  std::snprintf(line, sizeof line, "%.9g %.9g %.9g %.9g\n", size.x, size.y, size.w, size.h);
  if (stays) writeFile(folderOf(own, motif) + "/size", line);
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
    const double now = best->scale(), other = s.scale(), enough = wanted.scale() * .9;
    if (now < enough ? other > now : other >= enough && other < now) best = s;
  };
  for (auto& [shape, kept] : k.prints) consider(shape);
  for (auto& [shape, file] : k.files) consider(shape);
  return best;
}

void Prints::clearOut() {
  finish();
  std::lock_guard hold(lock);
  std::error_code missing;
  for (const auto& folder : fs::directory_iterator(own, missing)) {
    const std::string name = folder.path().filename();
    if (name.size() == 16 && !all.count(std::strtoull(name.c_str(), nullptr, 16))) fs::remove_all(folder.path(), missing);
  }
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
  if (find(motif, shape) || std::find(underWay.begin(), underWay.end(), job) != underWay.end()) return;
  underWay.push_back(job);
  const Box size = shape.matrix() * known(motif).size.value_or(Box());
  jobs.push_back({motif, shape, size.w * size.h});
  static const size_t most = std::clamp(std::thread::hardware_concurrency(), 1u, 4u);
  if (workers.size() < std::min(most, underWay.size())) workers.emplace_back([this] { work(); });
  more.notify_one();
}

void Prints::expect(const std::vector<std::pair<Motif, Shape>>& soon) {
  {
    std::lock_guard hold(lock);
    expected.clear();
    for (const auto& [motif, shape] : soon) expected.emplace(motif.id, shape);
  }
  for (const auto& [motif, shape] : soon) order(motif, shape);
}

// Whoever waits for a print that nobody has begun makes it themselves.
PrintPtr Prints::get(const Motif& motif, Shape shape) {
  order(motif, shape);
  std::unique_lock hold(lock);
  auto same = [&](const Job& j) { return j.motif.id == motif.id && j.shape == shape; };
  if (auto waiting = std::find_if(jobs.begin(), jobs.end(), same); waiting != jobs.end()) {
    const Job job = std::move(*waiting);
    jobs.erase(waiting);
    make(job, hold);
  }
  PrintPtr print;
  done.wait(hold, [&] { return (print = find(motif, shape)) != nullptr; });
  return print;
}

void Prints::finish() {
  std::unique_lock hold(lock);
  done.wait(hold, [this] { return underWay.empty() && unwritten.empty() && !writing; });
}

void Prints::work() {
  std::unique_lock hold(lock);
  while (true) {
    more.wait(hold, [this] { return ends || !jobs.empty() || !unwritten.empty(); });
    if (ends || jobs.empty()) {
      if (unwritten.empty()) return;
      write(hold);
      continue;
    }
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
  const std::string old = kept == files.end() ? "" : kept->second;
  hold.unlock();
  PrintPtr print = old.empty() ? nullptr : readPrint(old, job.shape);
  const bool isNew = !print;
  if (isNew) print = drawn(job.motif, job.shape, size(job.motif));
  hold.lock();
  known(job.motif).prints[job.shape] = {print, ++uses};
  bytes += size_t(print->w) * size_t(print->h) * 4;
  std::erase(underWay, std::pair{job.motif.id, job.shape});
  done.notify_all();
  if (!isNew || own.empty()) return;
  unwritten.emplace_back(job.motif, print);
  more.notify_one();
}

// Kept for the next start, once nobody waits for anything to see.
void Prints::write(std::unique_lock<std::mutex>& hold) {
  const auto [motif, print] = std::move(unwritten.back());
  unwritten.pop_back();
  ++writing;
  hold.unlock();
  const std::string file = folderOf(own, motif) + "/" + nameOf(print->shape);
  const bool stays = lasts(motif);
  if (stays) writePrint(file, *print);
  hold.lock();
  if (stays) known(motif).files[print->shape] = file;
  --writing;
  done.notify_all();
}

Prints::Prints() {
  reports();  // made before the workers, it outlives them
#ifdef __GLIBC__
  // New memory from the system takes longer to get than a print to unpack: what one leaves serves the next.
  ::mallopt(M_ARENA_MAX, 1);
  ::mallopt(M_MMAP_THRESHOLD, 32 << 20);
  ::mallopt(M_TRIM_THRESHOLD, 32 << 20);
#endif
}

Prints::~Prints() {
  {
    std::lock_guard hold(lock);
    ends = true;
  }
  more.notify_all();
  for (std::thread& worker : workers) worker.join();
}

}  // namespace stage
