/*
 * Checks the names a level uses against its drawings and variables and reports what does not fit,
 * without stopping. `proofread` builds one `Proofreader`, hands it to the `needs` of every unit,
 * then checks the registered answers and looks for variables with the same name. Most clip checks
 * search freshly drawn rooms, so they don't depend on the scene the player is in. The level must
 * have its host by then, since drawing asks it.
 */
#include "framework/proofread.h"

#include <algorithm>

#include "framework/level.h"
#include "stage/report.h"

namespace framework {

Proofreader::Proofreader(Level& level) : level(level) {
  for (const std::string& room : level.sheet.row) rooms[room] = level.draw(room);
  rooms[level.sheet.puzzle.label] = level.draw(level.sheet.puzzle.label);
}

void Proofreader::expect(bool right, const std::string& mistake) const {
  if (!right) stage::report("level " + std::to_string(level.sheet.number), mistake);
}

// Several rooms may have a clip of this name: the best of them counts.
void Proofreader::clip(const std::string& path, const std::string& label) const {
  bool found = false, right = false;
  for (const Clip* one : called(path)) found = true, right = right || label.empty() || one->frameOf(label);
  expect(found, "no room has a clip `" + path + "`");
  // Held back when no clip was found, so one mistake gives one report.
  expect(!found || right, "the clip `" + path + "` has no label `" + label + "`");
}

// Clips with 3 and 5 frames pass when 4 are needed: only the largest count matters.
void Proofreader::clip(const std::string& path, int frames) const {
  int most = 0;
  for (const Clip* one : called(path)) most = std::max(most, one->frames());
  expect(most, "no room has a clip `" + path + "`");
  expect(!most || most >= frames,
         "the clip `" + path + "` has " + std::to_string(most) + " frames, and frame " + std::to_string(frames) + " is needed");
}

std::vector<const Clip*> Proofreader::called(const std::string& path) const {
  std::vector<const Clip*> all;
  for (const auto& [name, room] : rooms)
    if (const Clip* found = name == path ? room.get() : room->find(path)) all.push_back(found);
  // Catches clips that hang in the level clip itself and not in a drawn room.
  if (const Clip* found = level.gameMc().find(path)) all.push_back(found);
  return all;
}

void Proofreader::clipIn(const std::string& room, const std::string& path) const {
  const auto found = rooms.find(room);
  // An unknown room passes here without a report.
  expect(found == rooms.end() || found->second->find(path), "`" + room + "` has no clip `" + path + "`");
}

void Proofreader::place(const std::string& label, const std::string& whatFor) const {
  expect(level.scenes.isMain(label) || level.scenes.view(label),
         whatFor + " `" + label + "`, which neither `.row` nor `.views` has");
}

void Proofreader::answer(const std::string& prefix) const {
  // Only the first clip is looked for: for `d` that is `d1`. The help page is asked for with
  // `drawn` first, because `draw` would report it as missing.
  const std::string first = prefix + "1";
  expect(!called(first).empty() || (level.drawn("help") && level.draw("help")->find(first)),
         "no drawing has a clip `" + first + "`, in which `shows(\"" + prefix + "\", ...)` could tell its answer");
}

// The lookup itself reports a missing name, so its result isn't needed.
void Proofreader::variable(const std::string& name) const { level.variable(name); }

void Proofreader::text(const std::string& key) const {
  expect(level.stage.catalogue.has("English", key), "text/English.txt has no `" + key + "`");
}

void proofread(Level& level) {
  const Proofreader reader(level);
  for (const Unit* unit : level.units) unit->needs(reader);
  for (const auto& [prefix, answer] : level.answers) reader.answer(prefix);
  const std::string twice = level.values.calledAlike();
  reader.expect(twice.empty(), "two variables are called `" + twice + "`");
}

}  // namespace framework
