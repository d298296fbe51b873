/*
 * Plays the game around a level by recording its calls and answering its requests as told. A paid
 * request wraps the level's callback in sold(); ask() then notes the call and looks up the reply
 * for that operation. Yes or no settles it at once, while later parks the callback until answer()
 * releases it or unload() drops it.
 */
#include "host/plain_host.h"

namespace host {

void PlainHost::unload() {
  LevelHost::unload();
  // Parked callbacks are dropped uncalled, but the replies chosen for each operation stay in
  // force.
  for (auto& [operation, all] : asked) all.waiting.clear();
}

bool PlainHost::set(const std::string& member, const nlohmann::json& value) {
  bool fits = false;
  // Only the entry with the right name converts the value. A conversion that throws does so before
  // the assignment, so the member keeps its old value and `fits` stays false.
  auto into = [&](const char* name, auto& target) {
    if (member != name) return;
    try {
      target = value.get<std::decay_t<decltype(target)>>();
      fits = true;
    } catch (const nlohmann::json::exception&) {
    }
  };
  into("WalkThrough_url_no", WalkThrough_url_no);
  into("Language", Language);
  into("str3", str3);
  into("ssst", ssst);
  into("walkNO", walkNO);
  into("CurrentVer", CurrentVer);
  into("TotalHintCount", TotalHintCount);
  into("HintArray", HintArray);
  into("SkipArray", SkipArray);
  into("VideoArray", VideoArray);
  into("SarrShownHint", SarrShownHint);
  into("ZSarrShownHint", ZSarrShownHint);
  into("SSKarrShownHint", SSKarrShownHint);
  into("SPVarrShownHint", SPVarrShownHint);
  into("ULskip_var1", ULskip_var1);
  into("ULwalk_var2", ULwalk_var2);
  into("Arr_isRewardGet", Arr_isRewardGet);
  into("timeValue", timeValue);
  into("bgsoundon", bgsoundon);
  into("effctsound", effctsound);
  return fits;
}

// ---------------------------------------------------------------- answering

bool PlainHost::answer(const std::string& operation, Reply reply) {
  const auto found = asked.find(operation);
  if (found == asked.end()) return false;
  // Set first, so a request made by one of the released callbacks already gets the new reply.
  found->second.reply = reply;
  // The list is emptied before its callbacks run, so none is settled twice even if one of them
  // calls answer() again.
  if (reply != later)
    for (const auto& settle : std::exchange(found->second.waiting, {})) settle(reply == yes);
  return true;
}

// Once it is granted, it is paid for, and remembered if `bought` is given.
Answer PlainHost::sold(Answer answer, const std::vector<int>& prices, int number, int id, std::vector<std::string>* bought) {
  // The price is looked up when the grant comes, not when the level asks, so the list must outlive
  // a parked request. With prices {5, 8} and number 1, 8 coins go; a number outside the list costs
  // nothing.
  return [=, this, &prices](bool granted) {
    if (granted && size_t(number) < prices.size()) TotalHintCount -= prices[size_t(number)];
    if (granted && bought) bought->push_back(std::to_string(number) + std::to_string(id));
    answer(granted);
  };
}

void PlainHost::deductHintPuzzleCoins(Answer answer, int number, int hint, int kind) {
  // Kind 0 is paid for like the others but not remembered as bought.
  ask(sold(answer, HintArray, number, hint, kind == 0 ? nullptr : &ZSarrShownHint), "deductHintPuzzleCoins", number, hint, kind);
}

void PlainHost::reduceHint(Answer answer, int number, int hint, int kind) {
  ask(sold(answer, HintArray, number, hint, nullptr), "reduceHint", number, hint, kind);
}

void PlainHost::deductSkipPuzzleCoins(Answer answer, int number, int puzzle) {
  ask(sold(answer, SkipArray, number, puzzle, &SSKarrShownHint), "deductSkipPuzzleCoins", number, puzzle);
}

void PlainHost::deductvideoPuzzleCoins(Answer answer, int number, int puzzle) {
  ask(sold(answer, VideoArray, number, puzzle, &SPVarrShownHint), "deductvideoPuzzleCoins", number, puzzle);
}

// These two pass the answer on unwrapped, so a grant takes no coins and notes nothing as bought.
void PlainHost::reduceSkip(Answer answer, int number, int puzzle) { ask(answer, "reduceSkip", number, puzzle); }
void PlainHost::reduceWalk(Answer answer, int number, int puzzle) { ask(answer, "reduceWalk", number, puzzle); }
void PlainHost::RewardFun() {
  ask([this](bool granted) { level->level_skipfun(granted); }, "RewardFun");
}

void PlainHost::lifeAd() {
  // Hidden before asking, because the reply may come at once and let the level continue.
  life_game1->visible = false;
  ask([this](bool granted) { granted ? level->lifecontinue() : level->lifecontinue1(); }, "lifeAd");
}

void PlainHost::useobject_mainfun(int gadget) {
  const auto use = [this, gadget](bool granted) {
    if (!granted) return;
    // The count is kept in the shown text itself: "3" becomes 2. It must read as a number, or stoi
    // throws.
    stage::Clip& count = *stage.find("gadgets.usetxt" + std::to_string(gadget));
    count.write(std::stoi(count.words()) - 1);
    level->useyes_fun();
  };
  ask(use, "useobject_mainfun", gadget);
}

void PlainHost::storeData1(Record emptied) {
  note("storeData1");
  Game[WalkThrough_url_no] = std::move(emptied);
}

}  // namespace host
