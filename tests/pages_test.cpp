// Whoever buys a page and does what it shows, and nothing else, solves the puzzle and opens the lock.
#include <gtest/gtest.h>

#include <regex>

#include "host/way_out.h"
#include "levels/levels.h"

using host::Command;
using stage::Clip;
using stage::ClipPtr;
using stage::Point;

namespace {

stage::Speakers speakers("sounds");
stage::Drawings drawings("art");
stage::Catalogue catalogue("text");

// ---------------------------------------------------------------- what a page shows

// A clip of a page that has a name; art/README.md tells what it means.
struct Sign {
  std::string name;
  int number, times, frame;       // its turn, and how often
  double rotation;
  Point onPage;
  std::optional<Point> onBoard;   // in the puzzle's own places, if it lies in a picture of it
  bool isTouch() const { return name.find(' ') != name.npos; }
};

std::string numbersOn(const Clip& clip, bool inside) {
  static const std::regex text("<text[^>]*>([^<]*)<");
  std::string all;
  for (const Clip::Part& part : clip.parts)
    if (const auto* child = std::get_if<ClipPtr>(&part)) {
      if (inside && (*child)->shown()) all += numbersOn(**child, inside);
    } else {
      const std::string& drawn = std::get<1>(part)->svg;
      for (std::sregex_iterator found(drawn.begin(), drawn.end(), text), end; found != end; ++found) all += (*found)[1];
    }
  return all;
}

int timesOn(const Clip& clip) {
  static const std::regex times("([0-9]+)×|× ([0-9]+)");
  const std::string all = numbersOn(clip, true);
  std::smatch found;
  return std::regex_search(all, found, times) ? std::stoi(found[1].matched ? found[1] : found[2]) : 1;
}

void read(const Clip& clip, int number, const Clip* board, std::vector<Sign>& page) {
  if (!clip.shown()) return;
  static const std::regex turn("[0-9]{1,2}");
  if (const std::string own = numbersOn(clip, false); std::regex_match(own, turn)) number = std::stoi(own);
  const Point place = clip.onStage() * Point{};
  if (!clip.name.empty())
    page.push_back({clip.name, number, timesOn(clip), clip.frame(), clip.rotation, place,
                    board ? std::optional(board->onStage().back(place)) : std::nullopt});
  if (clip.name == "board") board = &clip;
  for (const ClipPtr& child : clip.children()) read(*child, number, board, page);
}

template <class Things, class Place>
void sortAsRead(Things& things, Place place) {
  constexpr double line = 25;
  std::stable_sort(things.begin(), things.end(), [&](const auto& a, const auto& b) {
    const Point p = place(a), q = place(b);
    return std::pair(std::lround(p.y / line), p.x) < std::pair(std::lround(q.y / line), q.x);
  });
}

// ---------------------------------------------------------------- whoever believes it

struct Pages : testing::TestWithParam<int> {
  std::unique_ptr<host::ScriptPlayer> player;
  framework::Level& level() { return *player->level; }
  void open(const nlohmann::json& record) {
    player = std::make_unique<host::ScriptPlayer>(speakers, drawings, catalogue, GetParam(), "English", record);
  }

  std::vector<std::string> touches;  // so far
  void act(const std::string& commands) {
    std::istringstream all(commands);
    try {
      for (std::string command; std::getline(all, command, ';');) {
        player->act(Command(command));
        if (Command(command).name != "wait") touches.push_back(command);
      }
    } catch (const host::Failure& failure) {
      ADD_FAILURE() << commands << ": " << failure.reason;
    }
  }
  void look() {  // until all has come to rest
    for (int tenths = 0; tenths < 25 && !level().puzzle.solved(); ++tenths) act("wait 100");
  }

  std::vector<Sign> buy(const framework::Hint& solution) {
    level().hints.ask(solution);
    std::vector<Sign> page;
    read(level().clip("mcHintContainer.page"), 0, nullptr, page);
    std::stable_sort(page.begin(), page.end(), [](const Sign& a, const Sign& b) { return a.number < b.number; });
    player->act(Command("click mcHintContainer.but"));
    return page;
  }

  // What lies in a picture of the puzzle lies at one of the pieces that it means.
  bool isInPlace(const Sign& sign, const Clip& board) {
    std::istringstream words(sign.name);
    for (std::string word; words >> word;) {
      const Clip* piece = board.find(word.substr(0, word.find(';')));
      if (piece && player->stage.reaches(piece->parent->onStage() * *sign.onBoard, *piece)) return true;
    }
    return false;
  }

  static bool isPiece(const Clip* clip) {
    return clip && (clip->answers(stage::Event::press) || clip->answers(stage::Event::click));
  }
  static bool looksLike(const Clip& piece, const Sign& sign) {
    return piece.frame() == sign.frame && std::abs(std::remainder(piece.rotation - sign.rotation, 360)) < 1;
  }

  // Touched until it looks as the page shows it; one that touches don't change is fetched from elsewhere.
  void copy(const Sign& sign, const std::vector<Sign>& page, const Clip& board) {
    const Clip& piece = *board.find(sign.name);
    constexpr int patience = 16;
    const std::string where = level().scenes.label();
    for (int tap = 0; tap < patience && level().at(where) && !looksLike(piece, sign); ++tap) {
      const auto before = std::pair(piece.frame(), piece.rotation);
      act("click " + board.name + "." + sign.name);
      look();
      if (level().at(where) && before == std::pair(piece.frame(), piece.rotation)) fetch(sign, page, board);
    }
  }
  void fetch(const Sign& sign, const std::vector<Sign>& page, const Clip& board) {
    for (const ClipPtr& other : board.find(sign.name)->parent->children()) {
      const auto isRight = [&](const Sign& shown) { return shown.name == other->name && looksLike(*other, shown); };
      if (!isPiece(other.get()) || !looksLike(*other, sign) || std::any_of(page.begin(), page.end(), isRight)) continue;
      act("drag " + board.name + "." + other->name + " " + board.name + "." + sign.name);
      return look();
    }
  }

  // False if the page shows neither touches nor pieces.
  bool follow(const std::vector<Sign>& page, const Clip& board) {
    bool followed = false;
    const std::string where = level().scenes.label();
    for (const Sign& sign : page) {
      if (level().puzzle.solved() || !level().at(where)) break;  // with a close-up that has shut, its pieces are gone
      if (!sign.isTouch() && !(sign.onBoard && isPiece(board.find(sign.name)))) continue;
      followed = true;
      EXPECT_TRUE(!sign.onBoard || isInPlace(sign, board)) << "`" << sign.name << "`, number " << sign.number << ", stands elsewhere";
      if (!sign.isTouch()) copy(sign, page, board);
      for (int left = sign.isTouch() ? sign.times : 0; left > 0; --left) act(sign.name), look();
    }
    return followed;
  }

  // --- locks
  std::vector<ClipPtr> partsOf(const Clip& lock) {
    std::vector<ClipPtr> parts = player->answering();
    std::erase_if(parts, [&](const ClipPtr& part) { return part->name.empty() || lock.find(part->name) != part.get(); });
    sortAsRead(parts, [](const ClipPtr& part) { return part->bounds().middle(); });
    return parts;
  }
  bool isAnswer(const Sign& sign) {
    return std::any_of(level().answers.begin(), level().answers.end(),
                       [&](const auto& answer) { return std::regex_match(sign.name, std::regex(answer.first + "[0-9]+")); });
  }

  // Sign by sign, from left to right, with another look at the page. Each has a wheel of its own, or a key with its number.
  void enter(std::vector<Sign> page, const Clip& lock, const framework::Hint& solution) {
    std::erase_if(page, [this](const Sign& sign) { return !isAnswer(sign); });
    sortAsRead(page, [](const Sign& sign) { return sign.onPage; });
    const std::vector<ClipPtr> parts = partsOf(lock);
    const char kind = parts.front()->name[0];
    const bool hasWheels = kind == 'a' || kind == 'n';
    for (size_t k = 0; k < page.size(); ++k) {
      if (k == page.size() / 2) buy(solution);
      const std::string part = hasWheels ? parts[k]->name : kind + std::to_string(page[k].frame);
      for (int touches = hasWheels ? turnsTo(page[k].frame, part.substr(1), lock) : 1; touches > 0; --touches)
        act("click " + lock.name + "." + part + "; wait 200");
    }
  }
  // The last frame of a wheel looks like its first.
  static int turnsTo(int frame, const std::string& number, const Clip& lock) {
    const Clip* wheel = lock.find("a" + number);
    if (!wheel) wheel = lock.find("q" + number);
    const int all = wheel->frames() - 1;
    return (frame - wheel->frame() + all) % all;
  }

  // What somebody has tried before: a right beginning or, with more touches than there are right ones, only the last of them.
  void tryFirst(const std::vector<std::string>& right, size_t tries) {
    for (size_t k = 0; k < std::min(tries, right.size()); ++k) act((tries < right.size() ? right[k] : right.back()) + "; wait 200");
  }
};

INSTANTIATE_TEST_SUITE_P(Level, Pages, testing::ValuesIn(levels::numbers()), testing::PrintToStringParamName());

TEST_P(Pages, SolveThePuzzle) {
  open(nlohmann::json::object());
  open({{"saved", "saved"}, {"labelname", level().sheet.puzzle.label}});
  constexpr int parts = 2;  // whoever has solved the first reads on
  for (int part = 0; part < parts && !level().puzzle.solved(); ++part)
    follow(buy(framework::solutionPanel(level().sheet.puzzle.hintId)), level().puzzle.puzzle());
  EXPECT_TRUE(level().puzzle.solved());
}

TEST(Locks, KeepThePagesThatOlderGamesHaveBought) {
  for (const auto& [level, bought] : {std::pair{32, "32132"}, {33, "33132"}, {35, "35132"}}) {
    host::ScriptPlayer player(speakers, drawings, catalogue, level, "English");
    host::WayOut way(player);
    while (player.level->HintCountFun1().kind != framework::Hint::solution) ASSERT_TRUE(way.goOn());
    player.host.ZSarrShownHint = {bought};
    EXPECT_TRUE(player.level->hints.isFree(player.level->HintCountFun1())) << level;
  }
}

TEST(Locks, HearWhoeverSlipsAndHurries) {
  for (int level : {1, 2, 17, 22, 25, 36, 37, 38}) {
    host::ScriptPlayer player(speakers, drawings, catalogue, level, "English");
    host::WayOut way(player);
    while (player.level->HintCountFun1().kind != framework::Hint::solution) ASSERT_TRUE(way.goOn());
    const std::string where = player.level->scenes.label();
    const framework::Numbered& order = *player.level->answers.at("d");
    framework::Numbered touches{order[1], order.back(), order[1], order[2]};
    touches.insert(touches.end(), order.begin(), order.end());
    player.act(Command("wait 1000"));  // its lid comes off
    for (int k : touches) player.act(Command("click q" + std::to_string(k)));
    player.act(Command("wait 3000"));
    EXPECT_FALSE(player.level->at(where)) << level;
  }
}

TEST_P(Pages, OpenTheLocksWhateverWasTriedBefore) {
  std::map<std::string, std::vector<std::string>> right;  // by lock
  for (size_t tried : {0, 1, 2, 5, 100}) {
    open(nlohmann::json::object());
    std::set<std::string> shut;
    for (const auto& [page, where] : level().sheet.solutions)
      if (where != level().sheet.puzzle.label) shut.insert(where);
    for (host::WayOut way(*player); !shut.empty() && way.goOn();) {
      const std::string where = level().scenes.label();
      if (!shut.count(where)) continue;
      const framework::ViewSheet& view = *level().scenes.view(where);
      const Clip& lock = level().clip(framework::clipOf(view.number));
      if (partsOf(lock).empty()) continue;  // its lid is on
      shut.erase(where);
      tryFirst(right[where], tried);
      const framework::Hint solution = framework::solutionPanel(view.solution);
      const std::vector<Sign> page = buy(solution);
      touches.clear();
      if (!follow(page, lock)) enter(page, lock, solution);
      if (!tried) right[where] = touches;
      act("wait 3000");
      EXPECT_FALSE(level().at(where) && level().HintCountFun1().kind == framework::Hint::solution)
          << where << " is still locked after " << tried << " touches of one's own";
    }
    EXPECT_TRUE(shut.empty());
  }
}

}  // namespace
