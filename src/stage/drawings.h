#pragma once
#include <map>
#include <string>

#include "stage/clip.h"

namespace stage {

// Reads the drawings of `art/` (its README tells how they are written) and makes clips of them, as
// many of each as are asked for. A drawing with a mistake is reported with its line; the rest of it
// still shows.
class Drawings {
 public:
  explicit Drawings(std::string folder, std::string alsoFrom = {});
  ~Drawings();

  bool has(const std::string& drawing) const;
  // A new clip each time. A missing drawing is reported and gives an empty clip.
  ClipPtr make(const std::string& drawing, const std::string& language);
  struct Blueprint;  // a drawing as it was read, from which its clips are made

 private:
  const Blueprint& read(const std::string& drawing);
  int standsOn(const Blueprint&, int around);
  std::string fileOf(const std::string& drawing) const;
  std::string folder, alsoFrom;
  std::map<std::string, std::unique_ptr<Blueprint>> known;
};

}  // namespace stage
