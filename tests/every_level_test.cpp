// What holds for every level of the game: things are large enough for a finger, texts fit their places, and
// whoever follows the hints gets out.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <random>
#include <regex>
#include <set>
#include <sstream>
#include <unordered_set>

#include "framework/proofread.h"
#include "host/way_out.h"
#include "levels/levels.h"
#include "stage/lettering.h"
#include "stage/report.h"

using host::Command;
using json = nlohmann::json;
using stage::Clip;
using stage::ClipPtr;
using stage::Point;

namespace {

struct Speakers : stage::Speakers {
  using stage::Speakers::Speakers;
  std::vector<std::string> endless() const {
    std::vector<std::string> all;
    for (const auto& [number, channel] : channels)
      if (channel.endless) all.push_back(channel.sound);
    return all;
  }
} speakers("sounds");
stage::Drawings drawings("art");
stage::Catalogue catalogue("text");

struct EveryLevel : testing::TestWithParam<int> {
  const int reportsBefore = stage::reports();
  host::ScriptPlayer player{speakers, drawings, catalogue, GetParam(), "English"};
  host::WayOut way{player};
  framework::Level& level() { return *player.level; }
  std::string label() { return level().scenes.label(); }
  void wait(int ms) { player.act(Command("wait " + std::to_string(ms))); }
  void TearDown() override { speakers.stopAll(); }
};

INSTANTIATE_TEST_SUITE_P(Level, EveryLevel, testing::ValuesIn(levels::numbers()), testing::PrintToStringParamName());

// ---------------------------------------------------------------- room for a finger

// Somewhere on the clip a round fingertip finds nothing else.
bool hasRoomFor(double finger, const stage::Stage& stage, const Clip& clip) {
  auto liesFree = [&](Point middle) {
    if (!stage.reaches(middle, clip)) return false;
    for (double r : {finger * .498, finger * .25})
      for (int turn = 0; turn < 12; ++turn)
        if (!stage.reaches({middle.x + r * std::cos(turn * M_PI / 6), middle.y + r * std::sin(turn * M_PI / 6)}, clip)) return false;
    return true;
  };
  const stage::Box a = clip.bounds();
  if (liesFree(a.middle())) return true;
  for (double y = a.y + finger / 2; y <= a.y + a.h - finger / 2; y += 4)
    for (double x = a.x + finger / 2; x <= a.x + a.w - finger / 2; x += 4)
      if (liesFree({x, y})) return true;
  return false;
}

bool isFree(const stage::Stage& stage, const Clip& clip) {
  return stage.reaches(clip.bounds().middle(), clip);
}

TEST_P(EveryLevel, GivesEveryThingRoomForAFinger) {
  constexpr double finger = 44, smallKey = 32;
  std::set<std::string> tooSmall;
  auto look = [&] {
    for (const ClipPtr& clip : player.answering()) {
      const std::string path = clip->path();
      const bool isKey = path.find(".puz") != std::string::npos || path.find(level().sheet.puzzle.clip + ".") != std::string::npos;
      const bool isProp = !clip->answer.empty();  // only for fun
      const stage::Box area = clip->bounds();
      if (isFree(player.stage, *clip) && !hasRoomFor(isKey || isProp ? smallKey : finger, player.stage, *clip))
        tooSmall.insert(label() + ": " + path + " at " + std::to_string(int(area.x)) + " " + std::to_string(int(area.y)));
      if (const framework::ViewSheet* opens = level().scenes.view(clip->name)) {
        EXPECT_TRUE(area.holds(level().clip(framework::clipOf(opens->number)).bounds().middle())) << path << " lies beside its thing";
      }
    }
  };
  std::set<std::string> seen;
  do {
    if (level().input.free() && seen.insert(label() + std::to_string(player.answering().size())).second) look();
  } while (way.goOn());
  for (const std::string& thing : tooSmall) ADD_FAILURE() << thing << " is too small or too much of it is covered";
}

// ---------------------------------------------------------------- room for words

void expectRoom(const Clip& clip, const std::string& key, const std::string& where) {
  EXPECT_TRUE(catalogue.has("English", key)) << where << ": no text `" << key << "`";
  for (const stage::Language& language : stage::languages)
    EXPECT_TRUE(stage::fits(catalogue.text(language.name, key), language.name, clip.text->style))
        << where << ": `" << key << "` is too long in " << language.name;
}

void expectRoomInside(const Clip& clip, const std::string& where) {
  if (clip.text && !clip.text->key.empty()) expectRoom(clip, clip.text->key, where);
  for (const ClipPtr& child : clip.children()) expectRoomInside(*child, where);
}

TEST(Texts, FitTheirPlacesInEveryDrawing) {
  for (const auto& file : std::filesystem::recursive_directory_iterator("art"))
    if (file.path().extension() == ".svg") {
      const std::string drawing = std::filesystem::relative(file.path(), "art").replace_extension();
      expectRoomInside(*drawings.make(drawing, "English"), drawing);
    }
}

// A text that nobody says has another one in its place. What is told in figures is so in every language.
TEST(Texts, AreAllSaidSomewhere) {
  std::unordered_set<std::string> said;  // whatever stands in quotes
  for (auto folder : {"art", "src"})
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
      std::ifstream in(file.path());
      for (std::string piece; std::getline(in, piece, '"');) said.insert(piece);
    }
  for (const auto& [key, text] : catalogue.all("English")) {
    const std::string begins = key.substr(0, key.rfind('.'));  // the game may add the rest
    EXPECT_TRUE(said.count(key) || said.count(begins + ".") || (begins.find('.') != begins.npos && said.count(begins))) << key;
    static const std::regex figures("[0-9]+");
    for (std::sregex_iterator figure(text.begin(), text.end(), figures), end; figure != end; ++figure)
      for (const stage::Language& language : stage::languages)
        EXPECT_NE(catalogue.text(language.name, key).find(figure->str()), std::string::npos) << key << " in " << language.name;
  }
}

TEST(Texts, FitWhereTheGameSaysThem) {
  const struct { std::string drawing, clip; std::vector<std::string> keys; } places[] = {
      {"host/levels", "message.txt", {"levels.locked"}},
      {"host/warning", "txt", {"warning.disk", "warning.damaged"}},
      {"host/settings", "cloud.txt", {"settings.cloud", "settings.cloud.trouble"}},
  };
  for (const auto& place : places) {
    const ClipPtr panel = drawings.make(place.drawing, "English");
    for (const std::string& key : place.keys) expectRoom(*panel->find(place.clip), key, place.drawing);
  }
}

TEST_P(EveryLevel, HasRoomForItsMessages) {
  std::set<int> messages = {2, 3, 5, 6, 8};
  for (const auto& [number, text] : level().sheet.messages) messages.insert(number);
  for (int message : messages) {
    level().display.text_funs(message);
    expectRoomInside(level().clip("start_text"), "message " + std::to_string(message));
  }
  level().hints.BghintFun123();
  if (!level().sheet.tip.empty()) expectRoomInside(level().clip("mcHintContainer.words"), "tip");
  for (const stage::Language& language : stage::languages) {
    player.host.Language = language.name;
    for (int item = 1; item <= 12; ++item) {
      level().inventory.showName(item);
      const Clip& name = level().display.hud("txtObject1");
      EXPECT_TRUE(stage::fits(name.words(), language.name, name.text->style))
          << name.words() << " is too long in " << language.name;
    }
  }
}

// ---------------------------------------------------------------- the way out

// Each sign of an answer stands to the right of the last one, or below. What is drawn between two may tell another order.
void expectToBeReadOn(const Clip& clue, const std::string& answer, size_t signs) {
  for (size_t k = 1; k < signs; ++k) {
    const Clip *sign = clue.find(answer + std::to_string(k)), *next = clue.find(answer + std::to_string(k + 1));
    if (!sign || !next || sign->parent != next->parent) continue;
    const bool sideBySide = std::abs(sign->parent->indexOf(*sign) - sign->parent->indexOf(*next)) == 1;
    EXPECT_TRUE(!sideBySide || next->x > sign->x || next->y > sign->y) << next->path() << " stands before the sign that it follows";
  }
}

// Drawings, the clips in them, sounds, texts: whatever is missing is reported. A clue stays until its lock is open, and the
// lever gives way to `pulled`. Where nobody watches, only the music plays on.
TEST_P(EveryLevel, HasAllThatItsWayOutNeeds) {
  framework::proofread(level());
  for (const std::string& room : level().sheet.row)
    if (const framework::Guard* guard = level().guards.in(room)) {
      EXPECT_FALSE(level().guards.in(guard->safe)) << "whoever was caught in " << room << " wakes up in a watched room";
    }
  for (const framework::ViewSheet& view : level().sheet.views)
    for (const auto& [name, answer] : level().answers)
      if (view.gone) expectToBeReadOn(*level().draw(framework::clipOf(view.number)), name, answer->size());
  do {
    if (level().scenes.isMain(label()) && level().input.free() && !level().guards.awake(label())) {
      EXPECT_EQ(speakers.endless(), std::vector<std::string>{"soundBg_1"}) << label();
    }
    const framework::ViewSheet* clue = nullptr;
    for (const framework::ViewSheet& view : level().sheet.views) {
      const bool isLocked = label() == framework::hotspotOf(view.number) && level().input.free() &&
                            level().HintCountFun1().kind == framework::Hint::solution;
      EXPECT_FALSE(isLocked && clue && level().reached(*clue->gone)) << label() << " is still locked, and its clue has gone";
      if (view.gone) clue = &view;
    }
  } while (way.goOn());
  EXPECT_TRUE(level().at("cong"));
  const Clip* pulled = level().gameMc().find("pulled");
  for (const framework::ViewSheet& view : level().sheet.views) {
    const Clip* lever = level().gameMc().find(framework::clipOf(view.number));
    EXPECT_FALSE(pulled && lever && lever->shown() && lever->x == pulled->x && lever->y == pulled->y) << lever->name << " is drawn twice";
  }
  EXPECT_EQ(stage::reports(), reportsBefore);
}

TEST_P(EveryLevel, LeadsOutWhoeverFollowsTheHints) { EXPECT_EQ(way.followHints(), ""); }

// Gadgets are named by the notice of their room, and what comes to light at a spot belongs to it.
TEST_P(EveryLevel, SellsNoHandAtAGadgetAndNoneTwice) {
  std::map<std::string, std::vector<Point>> sold;
  do {
    const framework::Hint hint = level().HintCountFun1();
    if (!level().scenes.isMain(label()) || hint.kind != framework::Hint::scene || level().hints.isFree(hint)) continue;
    level().hints.ask(hint);
    const Point hand = player.named("Hintani_mc").onStage() * Point{};
    EXPECT_FALSE(level().display.hud("gadgets").bounds().holds(hand)) << label();
    for (Point before : sold[label()]) EXPECT_GT(std::hypot(hand.x - before.x, hand.y - before.y), 30) << label();
    sold[label()].push_back(hand);
  } while (way.goOn());
}

// Exits, close-ups, lids, sheets, levers, parts of locks, and items that are pulled to the bag.
TEST_P(EveryLevel, GivesWayToAFingerThatPulls) {
  std::ifstream script("walkthroughs/" + std::to_string(GetParam()) + ".play");
  for (std::string line; std::getline(script, line);) {
    const Command command(line);
    const Clip* thing = command.name == "click" ? level().gameMc().find(command.word(0)) : nullptr;
    const bool opens = thing && level().scenes.view(thing->name);
    const bool followsTheFinger = thing && thing->answers(stage::Event::pull);
    if (opens || (thing && thing->answers(stage::Event::tapOrPull) && !followsTheFinger)) {
      player.act(Command("press " + command.word(0)));
      player.act(Command("at 2 448 slide"));
      player.act(Command("at 2 448 release"));
    } else {
      player.act(command);  // which passes over what is no touch
    }
  }
  EXPECT_TRUE(level().at("cong")) << label();
}

// Who begins again or closes the puzzle while the last piece is still on its way has solved it all the same.
TEST_P(EveryLevel, NeverTakesAWinBack) {
  size_t steps = 0;
  std::ostringstream last;
  player.diary = &last;
  for (; !level().puzzle.solved(); ++steps) {
    last.str({});
    ASSERT_TRUE(way.goOn());
  }
  const bool onlyBegins = GetParam() == 6;  // its last touch holds a key until the ducks are there
  if (!last.str().starts_with("wait") || onlyBegins) return;  // or the touch itself has solved it
  for (const char* haste : {"click resetbtn", "click downbt"}) {
    host::ScriptPlayer again(speakers, drawings, catalogue, GetParam(), "English");
    host::WayOut(again).goOn(steps - 1);
    if (again.level->puzzle.solved()) continue;
    try {
      again.act(Command(haste));
    } catch (const host::Failure&) {  // it may be refused, too
    }
    again.act(Command("wait 1000"));
    EXPECT_TRUE(again.level->puzzle.solved()) << haste;
  }
}

// Whoever buys the page half-way goes on from there. Its button begins anew.
TEST_P(EveryLevel, SellsPagesThatLeaveThePuzzleAlone) {
  auto pieces = [this] {
    wait(1500);
    std::set<std::string> lie;
    for (const ClipPtr& piece : level().puzzle.puzzle().children())
      if (piece->answers(stage::Event::press))
        lie.insert(piece->name + " " + std::to_string(piece->frame()) + " at " + std::to_string(int(piece->x)) + " " +
                   std::to_string(int(piece->y)));
    return lie;
  };
  while (!level().puzzle.isOpen()) ASSERT_TRUE(way.goOn());
  const auto fresh = pieces();
  way.goOn(5);
  const auto begun = pieces();
  if (level().puzzle.solved()) return;
  player.act(Command("click paidhint"));
  EXPECT_EQ(pieces(), begun);
  const Clip* again = level().clip("mcHintContainer.page").find("startagain");
  if (!again) return;
  constexpr double thumb = 45 / .8;  // in a window of 800 x 360
  EXPECT_GE(std::min(again->bounds().w, again->bounds().h), thumb);
  player.act(Command("click startagain"));
  EXPECT_EQ(pieces(), fresh);
}

// ---------------------------------------------------------------- damaged saved games

// Always the same few. Others, as many as you like: --gtest_filter=*Damaged* --gtest_shuffle --gtest_repeat=100
TEST_P(EveryLevel, CanBeWonFromADamagedRecord) {
  const json values[] = {nullptr, true, "", "cellar", -1, 0, 1, 2, 3, 99, -1e300, 2.5, 4294967297, json::array(), {1, 1, 1, 1, 99, -3}, {{"a", 1}}};
  std::vector<json> records;  // one for each step on the way out
  do records.push_back(*player.host.Game[GetParam()]);
  while (way.goOn());
  std::mt19937 random(unsigned(GetParam() + 100 * testing::UnitTest::GetInstance()->random_seed()));
  auto below = [&](size_t limit) { return random() % limit; };
  for (int i = 0; i < 6; ++i) {
    json record = records[below(records.size())];
    if (record.empty()) continue;
    for (size_t changes = 1 + below(3); changes > 0; --changes) {
      auto entry = std::next(record.begin(), long(below(record.size())));
      if (below(4) == 0 && record.size() > 1) record.erase(entry);
      else *entry = values[below(std::size(values))];
    }
    host::ScriptPlayer again(speakers, drawings, catalogue, GetParam(), "English", record);
    EXPECT_EQ(host::WayOut(again).take(), "") << record;
  }
}

}  // namespace
