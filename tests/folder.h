/*
 * Gives a test its own temporary directory for as long as the object lives, so whatever uses the
 * path has to end before it.
 */
#pragma once
#include <stdlib.h>

#include <filesystem>
#include <fstream>

// An empty folder that is gone after the test.
struct Folder {
  std::filesystem::path path;
  Folder() {
    std::string name = std::filesystem::temp_directory_path() / "turnkey-XXXXXX";
    path = mkdtemp(name.data());
  }
  ~Folder() { std::filesystem::remove_all(path); }
  Folder(const Folder&) = delete;
  void write(const std::string& file, const std::string& content) const {
    std::ofstream(path / file, std::ios::binary) << content;
  }
};
