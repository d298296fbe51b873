#include "framework/values.h"

namespace framework {

NamedValue* Values::find(const std::string& name) const {
  for (NamedValue* value : all)
    if (value->name == name) return value;
  return nullptr;
}

void Values::reset() {
  for (NamedValue* value : all)
    if (!value->key.empty()) value->reset();
}

void Values::restore() {
  for (NamedValue* value : all)
    if (!value->key.empty()) value->restore(holds(value->key) ? &(*game)[value->key] : nullptr);
}

}  // namespace framework
