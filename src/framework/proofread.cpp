#include "framework/proofread.h"

#include "framework/level.h"
#include "stage/report.h"

namespace framework {

namespace {

class Proofreader {
 public:
  explicit Proofreader(Level& level) : level(level), sheet(level.sheet) {
    for (const std::string& scene : sheet.row) rooms[scene] = level.draw(scene);
    rooms[sheet.puzzle.label] = level.draw(sheet.puzzle.label);
  }

  void read() const {
    for (const ViewSheet& view : sheet.views) read(view);
    for (const std::string& hotspot : sheet.hotspots)
      if (!hotspot.empty()) expect(somewhere(hotspot), "`.hotspots`: no room has a clip `" + hotspot + "`");
    for (const auto* targets : {&sheet.glows, &sheet.pointers})
      for (const auto& [number, target] : *targets)
        expect(somewhere(target), "hint " + std::to_string(number) + " points at `" + target + "`, which no room has");
    expectIn(sheet.door.scene, "doora1");
    expectVariable(sheet.door.condition);
    expectVariable(sheet.door.variable);
    expectVariable(sheet.puzzle.variable);
    expectIn(sheet.puzzle.label, sheet.puzzle.clip);
    if (sheet.puzzle.machine) expectIn(sheet.puzzle.label, sheet.puzzle.clip + "." + sheet.puzzle.machine->clip + ".bttn");
    if (sheet.sign) expectIn(sheet.start, sheet.sign->clip + ".close_btn");
    for (const DropRule& drop : sheet.drops) read(drop);
    for (const std::string& name : sheet.door.hides) expect(somewhere(name), "`.door` hides `" + name + "`, which no room has");
    expectPlace(sheet.puzzle.back);
    expectPlace("zoom" + std::to_string(sheet.puzzle.entry));
    for (const auto* guard : {&sheet.cameras, &sheet.secondCameras, &sheet.alarm, &sheet.patrol, &sheet.dog})
      if (*guard) read(**guard);
    for (const Tells& tells : sheet.tells) {
      expect(somewhere(tells.clip), "`.tells`: no room has a clip `" + tells.clip + "`");
      expectVariable(tells.done.variable);
    }
    const std::string pages = "level" + std::to_string(sheet.number) + "/help";
    for (const auto& [page, where] : sheet.solutions)
      expect(level.stage.drawings.has(pages) && level.draw("help")->frames() >= page,
             "the solution of `" + where + "` is missing: page " + std::to_string(page) + " of art/" + pages + ".svg");
    const std::string twice = level.values.calledAlike();
    expect(twice.empty(), "two variables are called `" + twice + "`");
  }

  // A script runs when its clip arrives on its label.
  void readScript(const std::string& clip, const std::string& label) const {
    const Clip* found = somewhere(clip);
    expect(found, "a script waits for `" + clip + "`, which no room has");
    expect(!found || found->frameOf(label), "a script waits for `" + clip + "` at `" + label + "`, which its drawing lacks");
  }

 private:
  void read(const ViewSheet& view) const {
    const std::string number = std::to_string(view.number);
    expect(level.scenes.isMain(view.scene), "close-up " + number + " stands in `" + view.scene + "`, which `.row` lacks");
    expectIn(view.scene, "puz" + number);
    expectIn(view.scene, "zoom" + number);
    if (!view.seen.empty()) expectVariable(view.seen);
    for (const auto& step : {view.done, view.gone, view.comes})
      if (step) expectVariable(step->variable);
  }

  void read(const GuardSheet& guard) const {
    for (const std::string& place : {guard.scene, guard.safe})
      if (!place.empty()) expectPlace(place);
    for (int view : guard.thrownOutOf)
      if (view != 51) expectPlace("zoom" + std::to_string(view));
    if (guard.from) expectVariable(guard.from->variable);
  }

  void read(const DropRule& drop) const {
    expectVariable(drop.variable);
    if (!drop.taken.empty()) expectVariable(drop.taken);
    expectPlace(drop.where);
    const Clip* target = somewhere(drop.target);
    expect(target && target->frameOf(drop.label), "an item is to be dropped on `" + drop.target + "` at `" + drop.label + "`, which no room has");
  }

  void expect(bool right, const std::string& mistake) const {
    if (!right) stage::report("level " + std::to_string(sheet.number), mistake);
  }
  void expectIn(const std::string& scene, const std::string& clip) const {
    const auto room = rooms.find(scene);
    expect(room == rooms.end() || room->second->find(clip), "`" + scene + "` has no clip `" + clip + "`");
  }
  void expectPlace(const std::string& label) const {
    expect(level.scenes.isMain(label) || level.scenes.view(label), "neither `.row` nor `.views` has `" + label + "`");
  }
  void expectVariable(const std::string& name) const { level.variable(name); }

  const Clip* somewhere(const std::string& clip) const {
    for (const auto& [scene, room] : rooms)
      if (const Clip* found = scene == clip ? room.get() : room->find(clip)) return found;
    return level.gameMc().find(clip);
  }

  Level& level;
  const LevelSheet& sheet;
  std::map<std::string, ClipPtr> rooms;
};

}  // namespace

void proofread(Level& level) {
  const Proofreader reader(level);
  reader.read();
  level.scenes.eachScript([&reader](const std::string& clip, const std::string& label) { reader.readScript(clip, label); });
}

}  // namespace framework
