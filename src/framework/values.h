#pragma once
#include <cmath>
#include <nlohmann/json.hpp>
#include <string>
#include <type_traits>
#include <vector>

namespace framework {

// A list that counts from 1, as wheels, buttons and hints do.
struct Numbered : std::vector<int> {
  using std::vector<int>::vector;
  int& operator[](size_t k) { return at(k - 1); }
  int operator[](size_t k) const { return at(k - 1); }
};
inline void to_json(nlohmann::json& j, const Numbered& list) {
  j = nlohmann::json::array({""});
  for (int value : list) j.push_back(value);
}
inline void from_json(const nlohmann::json& j, Numbered& list) {
  list.clear();
  for (size_t i = 1; i < j.size(); ++i) list.push_back(j[i].is_number() ? j[i].get<int>() : 0);
}

enum Keep { saved, unsaved };

class NamedValue;

// Everything a level remembers, by name. The saved values live in the level's saved game too, which
// belongs to the host: every change is written there at once.
class Values {
 public:
  using json = nlohmann::json;

  NamedValue* find(const std::string& name) const;
  std::string calledAlike() const;  // a name that two of them have; none: empty
  void reset();                 // the saved ones are fresh again; writes nothing
  void restore();               // from the saved game
  void store(const std::string& key, json value) { (*game)[key] = std::move(value); }
  bool holds(const std::string& key) const { return game->contains(key) && !(*game)[key].is_null(); }

  std::shared_ptr<json> game = std::make_shared<json>(json::object());

 private:
  friend class NamedValue;
  std::vector<NamedValue*> all;
};

class NamedValue {
 public:
  using json = nlohmann::json;
  NamedValue(Values& values, std::string name, std::string key) : name(std::move(name)), key(std::move(key)), values(values) {
    values.all.push_back(this);
  }
  NamedValue(const NamedValue&) = delete;
  virtual ~NamedValue() = default;
  virtual json read() const = 0;
  virtual void write(const json&) = 0;  // as a tool would: stores it too
  virtual void reset() = 0;
  virtual void restore(const json* found) = 0;

  const std::string name, key;  // no key: not saved

 protected:
  void store(json value) {
    if (!key.empty()) values.store(key, std::move(value));
  }
  Values& values;
};

// One value: declared once with its name and its fresh value, used like the value itself. Setting a
// saved one stores it in the same step.
template <class T>
class Value : public NamedValue {
 public:
  Value(Values& all, const std::string& name, T fresh = {}, Keep keep = saved)
      : NamedValue(all, name, keep == saved ? name : ""), fresh(fresh), value(fresh) {}
  Value(Values& all, const std::string& name, T fresh, const std::string& key) : NamedValue(all, name, key), fresh(fresh), value(fresh) {}

  operator const T&() const { return value; }
  const T& operator*() const { return value; }
  const T* operator->() const { return &value; }
  Value& operator=(T now) {
    value = std::move(now);
    store(value);
    return *this;
  }
  Value& operator=(const Value& other) { return *this = other.value; }
  Value& operator+=(const T& more) { return *this = value + more; }

  json read() const override { return value; }
  void write(const json& now) override { *this = converted(now); }
  void reset() override { value = fresh; }
  // What a saved game lacks comes back as nothing at all: 0, false. Only lists keep what they hold.
  void restore(const json* found) override {
    if (found) value = converted(*found);
    else if constexpr (std::is_same_v<T, double>) value = std::nan("");
    else if constexpr (std::is_arithmetic_v<T> || std::is_same_v<T, std::string>) value = T{};
    if constexpr (std::is_same_v<T, Numbered>) value.resize(fresh.size());
  }

 private:
  // A saved game may come from anywhere: a value of the wrong kind counts as nothing, and so does a number below 0.
  static T converted(const json& j) {
    if constexpr (std::is_same_v<T, bool>) return j.is_boolean() ? j.get<bool>() : j.is_number() && j.get<double>() != 0;
    else if constexpr (std::is_same_v<T, int>) {
      double d = j.is_number() ? j.get<double>() : j.is_boolean() ? j.get<bool>() : 0;
      return d > 0 && d < 1e9 ? int(d) : 0;
    } else if constexpr (std::is_same_v<T, double>) return j.is_number() ? j.get<double>() : std::nan("");
    else {
      try {
        return j.get<T>();
      } catch (const json::exception&) {
        return {};
      }
    }
  }
  T fresh, value;
};

}  // namespace framework
