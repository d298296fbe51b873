/*
 * Stores prints and sizes on disk and finds them again by name. A motif's id makes the folder's
 * name and a shape the file's, and both can be read back from a listing. Writing goes through a
 * draft that is renamed; reading checks what it unpacks and answers nothing if it doesn't fit,
 * whereupon the caller draws afresh. Modification times serve as times of last use, which markUsed
 * sets and clear sorts by.
 */
#include "stage/print_files.h"

#include <unistd.h>
#include <zstd.h>

#include <algorithm>
#include <cstdio>
#include <cstring>
#include <fstream>
#include <functional>

#include "stage/numbers.h"

namespace stage {

namespace fs = std::filesystem;

// ---------------------------------------------------------------- names

// Counts up when prints are drawn or written in another way: those that are there are not used any more.
static constexpr uint64_t manner = 3;

std::string folderOf(const std::string& around, uint64_t motif) {
  char name[20];
  // With manner 3, motif 0x10 gets the folder 0000000000000013; motifIn undoes this with the same
  // XOR.
  std::snprintf(name, sizeof name, "/%016llx", static_cast<unsigned long long>(motif ^ manner));
  return around + name;
}

std::optional<uint64_t> motifIn(const std::string& folder) {
  const std::string name = fs::path(folder).filename();
  if (name.size() != 16 || name.find_first_not_of("0123456789abcdef") != name.npos) return {};
  return std::strtoull(name.c_str(), nullptr, 16) ^ manner;
}

std::string nameOf(Shape s) {
  return std::to_string(s.a) + "_" + std::to_string(s.b) + "_" + std::to_string(s.c) + "_" + std::to_string(s.d);
}

std::optional<Shape> shapeNamed(const std::string& file) {
  Shape s;
  char end;
  // Exactly four may match: "256_0_0_256" does, but a draft left behind, such as
  // "256_0_0_256.812.45", fills `end` as well and is refused.
  if (std::sscanf(file.c_str(), "%d_%d_%d_%d%c", &s.a, &s.b, &s.c, &s.d, &end) != 4) return {};
  return s;
}

// ---------------------------------------------------------------- reading and writing

// Written beside its place and then moved there, so that nobody ever reads half a file. The last room on a disk is
// left to the saved game: prints can be drawn again.
static void writeFile(const std::string& file, const std::function<void(std::ostream&)>& write) {
  constexpr std::uintmax_t lastRoom = 16 << 20;
  std::error_code ignored;
  const fs::path folder = fs::path(file).parent_path();
  fs::create_directories(folder, ignored);
  // Asked only after the folder is made, as it must exist for that. If the question fails,
  // `available` is the largest number there is, and writing is tried.
  if (fs::space(folder, ignored).available < lastRoom) {
    fs::remove(folder, ignored);  // if nothing is in it
    return;
  }
  // In the same folder, so that the move stays within one file system and replaces the file in one
  // step. The process id keeps two running programs apart.
  const std::string draft = file + "." + std::to_string(::getpid()) + "." + std::to_string(fingerprint(file) % 1000);
  std::ofstream out(draft, std::ios::binary);
  write(out);
  // Closed before it is judged, for the last buffered bytes may fail only now.
  out.close();
  if (out) fs::rename(draft, file, ignored);
  else fs::remove(draft, ignored);
}

std::optional<Box> readSize(const std::string& file) {
  Box b;
  if (!(std::ifstream(file) >> b.x >> b.y >> b.w >> b.h)) return {};
  return b;
}

void writeSize(const std::string& file, const Box& size) {
  writeFile(file, [&size](std::ostream& out) {
    for (double d : {size.x, size.y, size.w, size.h}) out << digitsOf(d) << "\n";
  });
}

// A file unpacks to this, and then the pixels.
struct Header {
  int32_t x = 0, y = 0, w = 0, h = 0;
  cairo_rectangle_int_t solid{};
};
// Eight numbers of 4 bytes, so the pixels begin at the eighth word.
static constexpr size_t headerSize = sizeof(Header) / 4;  // all is counted in pixels

PrintPtr readPrint(const std::string& file, Shape shape) {
  std::error_code missing;
  // For a missing file file_size answers the largest number; adding 1 wraps it to 0, and the text
  // stays empty. A file of 500 bytes gives 501 - 1 = 500.
  std::string packed(std::max<size_t>(1, fs::file_size(file, missing) + 1) - 1, '\0');
  if (!std::ifstream(file, std::ios::binary).read(packed.data(), std::streamsize(packed.size()))) return nullptr;
  const unsigned long long size = ZSTD_getFrameContentSize(packed.data(), packed.size());
  // The codes for an unknown size and for an error are the two largest values, so one comparison
  // finds both. The upper limit holds before any memory is taken.
  if (size >= ZSTD_CONTENTSIZE_ERROR || size < sizeof(Header) || size > (1u << 30)) return nullptr;
  const std::shared_ptr<uint32_t[]> memory(new uint32_t[size / 4 + 1]);
  if (ZSTD_decompress(memory.get(), size, packed.data(), packed.size()) != size) return nullptr;
  Header h;
  std::memcpy(static_cast<void*>(&h), memory.get(), sizeof h);
  // Multiplied in 64 bits, so that it can't overflow. A print of 100 by 50 must have 5000 + 8
  // words.
  if (h.w < 0 || h.h < 0 || uint64_t(h.w) * uint64_t(h.h) + headerSize != size / 4) return nullptr;
  return printOf({shape, h.x, h.y, h.w, h.h, h.solid}, memory.get() + headerSize, memory);
}

// Piece by piece, for a room's pixels fill much memory.
void writePrint(const std::string& file, const Print& print) {
  const Header h{.x = print.x, .y = print.y, .w = print.w, .h = print.h, .solid = print.solid};
  const void* const pixels = print.pixels ? cairo_image_surface_get_data(print.pixels.get()) : nullptr;
  const size_t size = pixels ? size_t(print.w) * size_t(print.h) * 4 : 0;
  const std::unique_ptr<ZSTD_CCtx, decltype(&ZSTD_freeCCtx)> packer(ZSTD_createCCtx(), ZSTD_freeCCtx);
  ZSTD_CCtx_setParameter(packer.get(), ZSTD_c_checksumFlag, 1);
  // Puts the size into the frame's header. Without it a stream's size is unknown, and readPrint
  // would refuse the file.
  ZSTD_CCtx_setPledgedSrcSize(packer.get(), sizeof h + size);
  writeFile(file, [&](std::ostream& out) {
    std::string packed(ZSTD_CStreamOutSize(), '\0');
    auto pack = [&](ZSTD_inBuffer in, ZSTD_EndDirective until) {
      // Until all input is taken, or at the end until zstd has nothing left to flush. The failbit
      // makes writeFile drop the draft.
      for (size_t left = 1; until == ZSTD_e_end ? left > 0 : in.pos < in.size;) {
        ZSTD_outBuffer piece{packed.data(), packed.size(), 0};
        left = ZSTD_compressStream2(packer.get(), &piece, &in, until);
        if (ZSTD_isError(left)) return out.setstate(std::ios::failbit);
        out.write(packed.data(), std::streamsize(piece.pos));
      }
    };
    pack({&h, sizeof h, 0}, ZSTD_e_continue);
    pack({pixels, size, 0}, ZSTD_e_end);
  });
}

// ---------------------------------------------------------------- clearing

std::uintmax_t roomOf(const std::string& file) {
  constexpr std::uintmax_t block = 4096;  // a folder takes one, and so does the smallest file
  std::error_code missing;
  const std::uintmax_t size = fs::file_size(file, missing);
  // A file of 5000 bytes counts as 3 blocks: two for itself and one for its folder.
  return missing ? 0 : (size / block + 2) * block;
}

void markUsed(const std::string& file) {
  std::error_code ignored;
  fs::last_write_time(file, fs::file_time_type::clock::now(), ignored);
}

void clear(const std::string& folder, std::uintmax_t most, fs::file_time_type since) {
  struct File {
    fs::file_time_type used;
    std::uintmax_t room;
    fs::path path;
  };
  std::vector<File> files;
  std::error_code gone;
  for (fs::recursive_directory_iterator i(folder, gone), end; i != end; i.increment(gone))
    if (i->is_regular_file(gone)) files.push_back({i->last_write_time(gone), roomOf(i->path()), i->path()});
  // Newest first, so the room goes to what was used last.
  std::sort(files.begin(), files.end(), [](const File& a, const File& b) { return a.used > b.used; });
  for (const File& file : files) {
    if (file.used >= since && file.room <= most) {
      most -= file.room;
      continue;
    }
    // With 30000 bytes and files of 8192, three stay; the fourth doesn't fit in the 5424 left, so
    // it goes, and so do all after it, even smaller ones.
    most = 0;  // what is older goes, too
    fs::remove(file.path, gone);
    fs::remove(file.path.parent_path(), gone);  // if nothing else is in it
  }
}

}  // namespace stage
