#pragma once
#include <filesystem>

#include "stage/prints.h"

namespace stage {

// Prints in files, from one start to the next. A folder of them has one for each motif; in it `size`, and a packed file
// for each shape, named after it. Drawings pack very well: a whole room takes less than a megabyte.

std::string folderOf(const std::string& around, uint64_t motif);
std::optional<uint64_t> motifIn(const std::string& folder);
std::string nameOf(Shape);
std::optional<Shape> shapeNamed(const std::string& file);

std::optional<Box> readSize(const std::string& file);
void writeSize(const std::string& file, const Box&);
PrintPtr readPrint(const std::string& file, Shape);  // a damaged file counts as none
void writePrint(const std::string& file, const Print&);

std::uintmax_t roomOf(const std::string& file);  // on the disk, with its folder; 0 if there is no such file

// The folder may be cleared of what was used longest ago, so whoever uses a file says so.
void markUsed(const std::string& file);
// Leaves no more than this many bytes, and nothing that was last used before a certain time.
void clear(const std::string& folder, std::uintmax_t most, std::filesystem::file_time_type since);

}  // namespace stage
