#pragma once
#include <list>

#include "contract/host.h"
#include "stage/stage.h"

namespace host {

// The least host that a level can run on: it keeps its members, counts coins, and grants or refuses what
// it is told to. It remembers every call.
class PlainHost : public Host {
 public:
  explicit PlainHost(stage::Stage&);
  void load(LevelOperations&, int level);  // hands the level over
  void unload();

  enum Reply { yes, no, later };
  // From now on; yes or no also settles what waits. False if nobody ever asks for this operation.
  bool answer(const std::string& operation, Reply);
  std::vector<std::string> calls;                    // since somebody last emptied it

  // Any plain member by its name; false if there is none.
  bool set(const std::string& member, const nlohmann::json& value);

  LibraryItem getClass(const std::string& name) override;
  void storeData1(Record) override;
  void ClearShar() override;
  void cloudFun(int level) override;
  void shared_object(double walkNO, double score) override;
  void hideFrame() override;
  void deductHintPuzzleCoins(Answer, int level, int hint, int kind) override;
  void reduceHint(Answer, int level, int hint, int kind) override;
  void deductSkipPuzzleCoins(Answer, int level, int puzzle) override;
  void reduceSkip(Answer, int level, int puzzle) override;
  void deductvideoPuzzleCoins(Answer, int level, int puzzle) override;
  void reduceWalk(Answer, int level, int puzzle) override;
  void RewardFun() override;
  void lifeAd() override;
  void NativerUrl(const std::string& address) override;
  void walkthroughFun(int level) override;
  void useobject_count() override;
  void useobject_mainfun(int gadget) override;
  void stopPlayingSound() override;
  void nextLevel() override;
  void leaveLevel() override;
  void dustbinSoundFun() override;
  void slidedoorSoundFun() override;
  void extrasdSoundFun() override;
  void maindoorSoundFun() override;
  void metaldoor1SoundFun() override;
  void gear4SoundFun() override;
  void userIdele1() override;
  void UrateusFun() override;

 protected:
  void play(const char* sound);  // unless the player has switched effects off
  stage::Stage& stage;
  LevelOperations* level = nullptr;

 private:
  template <class... Values>
  void note(const char* operation, Values... values);
  void ask(const std::string& operation, std::function<void(bool)> settle);
  void sell(const std::string& operation, const std::vector<int>& prices, std::vector<std::string>* bought, int level, int id, Answer);
  stage::ClipPtr panel(const std::string& name);

  struct Waiting {
    std::string operation;
    std::function<void(bool)> settle;
  };
  std::map<std::string, Reply> replies = {
      {"deductHintPuzzleCoins", yes}, {"reduceHint", yes}, {"deductSkipPuzzleCoins", yes}, {"reduceSkip", yes},
      {"deductvideoPuzzleCoins", yes}, {"reduceWalk", yes}, {"RewardFun", yes}, {"lifeAd", yes}, {"useobject_mainfun", yes}};
  std::list<Waiting> waiting;
};

}  // namespace host
