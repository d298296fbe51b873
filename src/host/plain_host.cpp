#include "host/plain_host.h"

#include <sstream>

#include "host/economy.h"

namespace host {

PlainHost::PlainHost(stage::Stage& stage) : stage(stage) {
  HintArray = priceList(Help::sceneHint);
  SkipArray = priceList(Help::skip);
  VideoArray = priceList(Help::walkthrough);
  mcEarnCoins = panel("mcEarnCoins");
  mcEarnCoins->add(std::make_shared<stage::Clip>("mcEarnCoins"));
  useobject_MC = panel("useobject_MC");
  USE_OBJECTHERE = panel("USE_OBJECTHERE");
  exit_panel = panel("exit_panel");
  mcHintPuzzleContainer = panel("mcHintPuzzleContainer");
  popupMc = panel("popupMc");
  mcSkipPuzzleContainer = panel("mcSkipPuzzleContainer");
  mcVideoPuzzleContainer = panel("mcVideoPuzzleContainer");
  life_game1 = panel("life_game1");
}

stage::ClipPtr PlainHost::panel(const std::string& name) {
  const std::string drawing = "host/" + name;
  auto made = stage.drawings.has(drawing) ? stage.make(drawing) : std::make_shared<stage::Clip>(name);
  made->visible = false;
  stage.add(made);
  return made;
}

void PlainHost::load(LevelOperations& loaded, int number) {
  level = &loaded;
  WalkThrough_url_no = number;
  if (!ssst) ssst = number;
  str3 = stage::languageNumber(Language);
  stage.language = Language;
  level->getAccess(*this, {}, Language, number);
}

void PlainHost::unload() {
  level = nullptr;
  waiting.clear();
  stage.speakers.stopAll();
  life_game1->visible = false;
}

bool PlainHost::set(const std::string& member, const nlohmann::json& value) {
  auto into = [&](auto& target) {
    try {
      target = value.get<std::decay_t<decltype(target)>>();
      return true;
    } catch (const nlohmann::json::exception&) {
      return false;
    }
  };
  const std::map<std::string, std::function<bool()>> members = {
      {"WalkThrough_url_no", [&] { return into(WalkThrough_url_no); }},
      {"Language", [&] { return into(Language); }},
      {"str3", [&] { return into(str3); }},
      {"ssst", [&] { return into(ssst); }},
      {"walkNO", [&] { return into(walkNO); }},
      {"CurrentVer", [&] { return into(CurrentVer); }},
      {"TotalHintCount", [&] { return into(TotalHintCount); }},
      {"HintArray", [&] { return into(HintArray); }},
      {"SkipArray", [&] { return into(SkipArray); }},
      {"VideoArray", [&] { return into(VideoArray); }},
      {"SarrShownHint", [&] { return into(SarrShownHint); }},
      {"ZSarrShownHint", [&] { return into(ZSarrShownHint); }},
      {"SSKarrShownHint", [&] { return into(SSKarrShownHint); }},
      {"SPVarrShownHint", [&] { return into(SPVarrShownHint); }},
      {"ULskip_var1", [&] { return into(ULskip_var1); }},
      {"ULwalk_var2", [&] { return into(ULwalk_var2); }},
      {"Arr_isRewardGet", [&] { return into(Arr_isRewardGet); }},
      {"timeValue", [&] { return into(timeValue); }},
      {"bgsoundon", [&] { return into(bgsoundon); }},
      {"effctsound", [&] { return into(effctsound); }},
  };
  auto found = members.find(member);
  return found != members.end() && found->second();
}

// ---------------------------------------------------------------- answering

template <class... Values>
void PlainHost::note(const char* operation, Values... values) {
  std::ostringstream line;
  line << operation;
  ((line << ' ' << values), ...);
  calls.push_back(line.str());
}

bool PlainHost::answer(const std::string& operation, Reply reply) {
  const auto asked = replies.find(operation);
  if (asked == replies.end()) return false;
  asked->second = reply;
  if (reply == later) return true;
  std::list<Waiting> settled;
  for (auto it = waiting.begin(); it != waiting.end();) {
    auto next = std::next(it);
    if (it->operation == operation) settled.splice(settled.end(), waiting, it);
    it = next;
  }
  for (Waiting& w : settled) w.settle(reply == yes);
  return true;
}

void PlainHost::ask(const std::string& operation, std::function<void(bool)> settle) {
  const Reply reply = replies.at(operation);
  if (reply == later) waiting.push_back({operation, std::move(settle)});
  else settle(reply == yes);
}

void PlainHost::sell(const std::string& operation, const std::vector<int>& prices, std::vector<std::string>* bought, int number, int id, Answer answer) {
  ask(operation, [this, &prices, bought, number, id, answer](bool granted) {
    if (granted && size_t(number) < prices.size()) TotalHintCount -= prices[size_t(number)];
    if (granted && bought) bought->push_back(std::to_string(number) + std::to_string(id));
    answer(granted);
  });
}

void PlainHost::deductHintPuzzleCoins(Answer answer, int number, int hint, int kind) {
  note("deductHintPuzzleCoins", number, hint, kind);
  sell("deductHintPuzzleCoins", HintArray, kind == 0 ? nullptr : &ZSarrShownHint, number, hint, answer);
}

void PlainHost::reduceHint(Answer answer, int number, int hint, int kind) {
  note("reduceHint", number, hint, kind);
  sell("reduceHint", HintArray, nullptr, number, hint, answer);
}

void PlainHost::deductSkipPuzzleCoins(Answer answer, int number, int puzzle) {
  note("deductSkipPuzzleCoins", number, puzzle);
  sell("deductSkipPuzzleCoins", SkipArray, &SSKarrShownHint, number, puzzle, answer);
}

void PlainHost::reduceSkip(Answer answer, int number, int puzzle) {
  note("reduceSkip", number, puzzle);
  ask("reduceSkip", answer);
}

void PlainHost::deductvideoPuzzleCoins(Answer answer, int number, int puzzle) {
  note("deductvideoPuzzleCoins", number, puzzle);
  sell("deductvideoPuzzleCoins", VideoArray, &SPVarrShownHint, number, puzzle, answer);
}

void PlainHost::reduceWalk(Answer answer, int number, int puzzle) {
  note("reduceWalk", number, puzzle);
  ask("reduceWalk", answer);
}

void PlainHost::RewardFun() {
  note("RewardFun");
  ask("RewardFun", [this](bool granted) { if (level) level->level_skipfun(granted); });
}

void PlainHost::lifeAd() {
  note("lifeAd");
  life_game1->visible = false;
  ask("lifeAd", [this](bool granted) {
    if (!level) return;
    if (granted) level->lifecontinue();
    else level->lifecontinue1();
  });
}

void PlainHost::useobject_mainfun(int gadget) {
  note("useobject_mainfun", gadget);
  ask("useobject_mainfun", [this](bool granted) { if (granted && level) level->useyes_fun(); });
}

// ---------------------------------------------------------------- the rest

LibraryItem PlainHost::getClass(const std::string& name) {
  const std::string own = "level" + std::to_string(WalkThrough_url_no) + "/" + name;
  for (const std::string& drawing : {own, "framework/" + name, "host/" + name})
    if (stage.drawings.has(drawing)) return {stage.make(drawing), {}};
  if (stage.speakers.has(name)) return {nullptr, name};
  return {};
}

void PlainHost::storeData1(Record emptied) {
  note("storeData1");
  Game[WalkThrough_url_no] = std::move(emptied);
}

void PlainHost::play(const char* sound) {
  if (effctsound) stage.speakers.play(sound, false, 1);
}

void PlainHost::ClearShar() { note("ClearShar"); }
void PlainHost::cloudFun(int number) { note("cloudFun", number); }
void PlainHost::shared_object(double count, double score) { note("shared_object", count, score); }
void PlainHost::hideFrame() { note("hideFrame"); }
void PlainHost::NativerUrl(const std::string& address) { note("NativerUrl", address); }
void PlainHost::walkthroughFun(int number) { note("walkthroughFun", number); }
void PlainHost::useobject_count() { note("useobject_count"); }
void PlainHost::stopPlayingSound() { note("stopPlayingSound"); }
void PlainHost::nextLevel() { note("nextLevel"); }
void PlainHost::leaveLevel() { note("leaveLevel"); }
void PlainHost::userIdele1() { note("userIdele1"); }
void PlainHost::UrateusFun() { note("UrateusFun"); }

void PlainHost::dustbinSoundFun() { note("dustbinSoundFun"), play("host_dustbin"); }
void PlainHost::slidedoorSoundFun() { note("slidedoorSoundFun"), play("host_slidedoor"); }
void PlainHost::extrasdSoundFun() { note("extrasdSoundFun"), play("host_extrasd"); }
void PlainHost::maindoorSoundFun() { note("maindoorSoundFun"), play("host_maindoor"); }
void PlainHost::metaldoor1SoundFun() { note("metaldoor1SoundFun"), play("host_metaldoor1"); }
void PlainHost::gear4SoundFun() { note("gear4SoundFun"), play("host_gear4"); }

}  // namespace host
