/*
 * Finds a level's values by name and resets or restores the saved ones together. Values join the
 * list as they are constructed, so searching from the back meets the latest first.
 */
#include "framework/values.h"

#include <algorithm>
#include <set>

namespace framework {

// The level's own come last and have the first say.
NamedValue* Values::find(const std::string& name) const {
  const auto found = std::find_if(all.rbegin(), all.rend(), [&name](const NamedValue* value) { return value->name == name; });
  return found == all.rend() ? nullptr : *found;
}

std::string Values::calledAlike() const {
  std::set<std::string> names;
  for (const NamedValue* value : all)
    if (!names.insert(value->name).second) return value->name;
  return {};
}

void Values::reset() {
  for (NamedValue* value : all)
    if (!value->key.empty()) value->reset();
}

void Values::restore() {
  // A key that is missing or null passes nullptr, and each type then falls back in its own way.
  for (NamedValue* value : all)
    if (!value->key.empty()) value->restore(holds(value->key) ? &(*game)[value->key] : nullptr);
}

}  // namespace framework
