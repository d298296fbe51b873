#pragma once
#include <any>
#include <functional>
#include <map>
#include <memory>
#include <nlohmann/json.hpp>
#include <string>
#include <vector>

#include "contract/prices.h"
#include "stage/clip.h"

// The one place where the game around the levels and a level meet. The host owns all that outlives a
// level: coins, prices, saved games, sound switches, the panels above a level. A level reads these
// members whenever it needs them, and writes only where it says so.
namespace host {

using Record = std::shared_ptr<nlohmann::json>;  // a level's saved game: text keys to plain values
using Answer = std::function<void(bool granted)>;

// How well a level was won.
struct Result {
  int score = 0, seconds = 0;
  bool beats(const Result& other) const { return score > other.score || (score == other.score && seconds < other.seconds); }
};

// What the art and sound library gives: a new clip, or a sound's name to play.
struct LibraryItem {
  stage::ClipPtr clip;
  std::string sound;
};

// What a player owns and takes along from level to level. All of it is saved (saved.cpp).
struct Player {
  std::map<int, Record> Game;                // the saved game of each level
  std::string Language = "English";
  bool bgsoundon = true, effctsound = true;  // music and effects
  double TotalHintCount = startCoins;        // coins: what is left of all that were earned

  // --- what was found and bought, as hint keys: level and hint number written together
  std::vector<std::string> SarrShownHint;         // hotspots the player has found; the level adds to it
  std::vector<std::string> ZSarrShownHint;        // close-up and puzzle hints
  std::vector<std::string> SSKarrShownHint;       // skipped puzzles
  std::vector<std::string> SPVarrShownHint;       // walkthroughs
  bool ULskip_var1 = false, ULwalk_var2 = false;  // all skips, all walkthroughs
  std::vector<int> Arr_isRewardGet;               // values of `ssst` whose reward was given
  nlohmann::json sharedobj3 = nlohmann::json::object();  // the host's own stored object

  // --- only for the game around the levels
  std::vector<std::string> sceneHints;  // hints in rooms that were bought
  std::map<int, Result> results;        // the best of every level won
  std::map<int, int> gadgetsLeft;       // by gadget number
  bool cloudCopy = false;               // the player has agreed to it

  // --- all coins that came to the first ones, and all that went. Each time a game is opened it has an account of its own,
  // so none is ever written by two devices, or again by a game that was killed or restored. Only account 0 is everybody's.
  std::map<int, int> earned, spent;  // by account
};

class Host : public Player {
 public:
  virtual ~Host() = default;

  // --- hand-over
  int WalkThrough_url_no = 0;       // the level that runs
  int str3 = 1;                     // the language's number, from 1
  int ssst = 0;                     // how far the player has come: the level being played
  double walkNO = 0;                // goes back to the host with the score
  double CurrentVer = 1;            // from 1 on, puzzle machines have their sound
  double timeValue = 0;             // seconds of the level won last

  std::vector<int> HintArray, SkipArray, VideoArray;  // prices by level

  // --- panels above the level. Play is blocked while one shows.
  stage::ClipPtr mcEarnCoins, useobject_MC, USE_OBJECTHERE, exit_panel, mcHintPuzzleContainer, popupMc,
      mcSkipPuzzleContainer, mcVideoPuzzleContainer;
  stage::ClipPtr life_game1;  // the continue offer: txt1, yes_btn1, no_btn1; the level shows and hides it

  // --- the library
  virtual LibraryItem getClass(const std::string& name) = 0;

  // --- saved games and reports
  virtual void storeData1(Record emptied) = 0;  // becomes the level's saved game from now on
  virtual void ClearShar() {}
  virtual void cloudFun(int level) = 0;
  virtual void shared_object(double walkNO, double score) = 0;
  virtual void hideFrame() = 0;
  virtual void settled() {}  // the big puzzle is solved, or the level's last panel shows: nothing is asked about it any more

  // --- purchases: answered once, during the call or later, after the balance has changed
  virtual void deductHintPuzzleCoins(Answer, int level, int hint, int kind) = 0;
  virtual void reduceHint(Answer, int level, int hint, int kind) = 0;
  virtual void deductSkipPuzzleCoins(Answer, int level, int puzzle) = 0;
  virtual void reduceSkip(Answer, int level, int puzzle) = 0;
  virtual void deductvideoPuzzleCoins(Answer, int level, int puzzle) = 0;
  virtual void reduceWalk(Answer, int level, int puzzle) = 0;

  // --- offers and links
  virtual void RewardFun() = 0;  // answered by level_skipfun
  virtual void lifeAd() = 0;     // answered by lifecontinue or lifecontinue1, once life_game1 is hidden
  virtual void NativerUrl(const std::string& address) = 0;
  virtual void walkthroughFun(int level) = 0;

  // --- gadgets
  virtual void useobject_count() = 0;
  virtual void useobject_mainfun(int gadget) = 0;  // answered by useyes_fun, or not at all
  virtual void stopPlayingSound() {}

  // --- where to now
  virtual void nextLevel() = 0;   // the level is won, the player goes on
  virtual void leaveLevel() = 0;  // the player would rather do something else

  // --- sounds that the host plays itself
  virtual void dustbinSoundFun() = 0;
  virtual void slidedoorSoundFun() = 0;
  virtual void extrasdSoundFun() = 0;
  virtual void maindoorSoundFun() = 0;
  virtual void metaldoor1SoundFun() = 0;
  virtual void gear4SoundFun() = 0;

  // --- pause
  virtual void userIdele1() = 0;   // the level has paused itself
  virtual void UrateusFun() {}     // the player goes on
};

// What the host may ask of the level that runs.
class LevelOperations {
 public:
  virtual ~LevelOperations() = default;
  virtual void getAccess(Host&, std::any obj, const std::string& languageName, int levelNumber) = 0;
  virtual void level_skipfun(bool granted) = 0;
  virtual void useyes_fun() = 0;
  virtual void lifecontinue() = 0;
  virtual void lifecontinue1() = 0;
  virtual void pauseGame() = 0;
  virtual void soundreset() = 0;
  virtual void CsoundActions() = 0;
  virtual void countValue() = 0;
  virtual void skiplevelAction(std::any) {}
};

}  // namespace host
