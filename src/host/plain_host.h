#pragma once
#include <sstream>

#include "host/level_host.h"

namespace host {

// A host for tests, tools and films. It counts coins, grants or refuses what it is told to, and remembers every call but
// those for a sound.
class PlainHost : public LevelHost {
 public:
  using LevelHost::LevelHost;
  void unload() override;

  enum Reply { yes, no, later };
  struct Asked {
    Reply reply = yes;
    std::vector<Answer> waiting = {};
  };
  std::map<std::string, Asked> asked = {  // all that a level may ask for
      {"deductHintPuzzleCoins", {}}, {"reduceHint", {}}, {"deductSkipPuzzleCoins", {}}, {"reduceSkip", {}},
      {"deductvideoPuzzleCoins", {}}, {"reduceWalk", {}}, {"RewardFun", {}}, {"lifeAd", {}}, {"useobject_mainfun", {}}};
  // From now on; yes or no also settles what waits. False if nobody ever asks for this operation.
  bool answer(const std::string& operation, Reply);
  std::vector<std::string> calls;  // since somebody last emptied it

  // Any plain member by its name; false if there is none.
  bool set(const std::string& member, const nlohmann::json& value);

  void storeData1(Record) override;
  void deductHintPuzzleCoins(Answer, int level, int hint, int kind) override;
  void reduceHint(Answer, int level, int hint, int kind) override;
  void deductSkipPuzzleCoins(Answer, int level, int puzzle) override;
  void reduceSkip(Answer, int level, int puzzle) override;
  void deductvideoPuzzleCoins(Answer, int level, int puzzle) override;
  void reduceWalk(Answer, int level, int puzzle) override;
  void RewardFun() override;
  void lifeAd() override;
  void useobject_mainfun(int gadget) override;

  void ClearShar() override { note("ClearShar"); }
  void cloudFun(int number) override { note("cloudFun", number); }
  void shared_object(double count, double score) override { note("shared_object", count, score); }
  void hideFrame() override { note("hideFrame"); }
  void NativerUrl(const std::string& address) override { note("NativerUrl", address); }
  void walkthroughFun(int number) override { note("walkthroughFun", number); }
  void useobject_count() override { note("useobject_count"); }
  void stopPlayingSound() override { note("stopPlayingSound"); }
  void nextLevel() override { note("nextLevel"); }
  void leaveLevel() override { note("leaveLevel"); }
  void userIdele1() override { note("userIdele1"); }
  void UrateusFun() override { note("UrateusFun"); }

 private:
  template <class... Values>
  void note(const char* operation, Values... values) {
    std::ostringstream line;
    line << operation;
    ((line << ' ' << values), ...);
    calls.push_back(line.str());
  }
  template <class... Values>
  void ask(Answer settle, const char* operation, Values... values) {
    note(operation, values...);
    Asked& now = asked.at(operation);
    if (now.reply == later) now.waiting.push_back(std::move(settle));
    else settle(now.reply == yes);
  }
  Answer sold(Answer, const std::vector<int>& prices, int level, int id, std::vector<std::string>* bought);
};

}  // namespace host
