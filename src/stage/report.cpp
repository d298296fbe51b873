/*
 * Prints each distinct pair of place and message to stderr once, by keeping the joined lines in a
 * set whose size is the count.
 */
#include "stage/report.h"

#include <cstdio>
#include <mutex>
#include <set>

namespace stage {

static std::set<std::string>& said() {
  static std::set<std::string> lines;
  return lines;
}

void report(const std::string& where, const std::string& what) {
  static std::mutex oneAtATime;
  std::lock_guard hold(oneAtATime);
  if (said().insert(where + ": " + what).second) std::fprintf(stderr, "%s: %s\n", where.c_str(), what.c_str());
}

int reports() { return int(said().size()); }

}  // namespace stage
