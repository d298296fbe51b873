/*
 * Builds what every level's host shares: the price lists, the hidden panels and the lookup of
 * library items. load() notes the level's number and language before it passes this host to the
 * level through getAccess(); unload() lets go of the level and silences the sounds.
 */
#include "host/level_host.h"

#include "host/economy.h"

namespace host {

LevelHost::LevelHost(stage::Stage& stage) : stage(stage) {
  HintArray = priceList(Help::sceneHint);
  SkipArray = priceList(Help::skip);
  VideoArray = priceList(Help::walkthrough);
  for (auto [panel, name] : {std::pair{&mcEarnCoins, "mcEarnCoins"},
                             {&useobject_MC, "useobject_MC"},
                             {&USE_OBJECTHERE, "USE_OBJECTHERE"},
                             {&exit_panel, "exit_panel"},
                             {&mcHintPuzzleContainer, "mcHintPuzzleContainer"},
                             {&popupMc, "popupMc"},
                             {&mcSkipPuzzleContainer, "mcSkipPuzzleContainer"},
                             {&mcVideoPuzzleContainer, "mcVideoPuzzleContainer"},
                             {&life_game1, "life_game1"}}) {
    *panel = stage.make(std::string("host/") + name);
    stage.add(*panel).visible = false;
  }
}

void LevelHost::load(LevelOperations& loaded, int number) {
  level = &loaded;
  WalkThrough_url_no = number;
  // Only set while it is still 0; a later load leaves it.
  if (!ssst) ssst = number;
  str3 = stage::languageNumber(Language);
  stage.language = Language;
  level->getAccess(*this, {}, Language, number);
}

void LevelHost::unload() {
  level = nullptr;
  stage.speakers.stopAll();
  life_game1->visible = false;
}

LibraryItem LevelHost::getClass(const std::string& name) {
  const std::string own = "level" + std::to_string(WalkThrough_url_no) + "/" + name;
  // The level's own drawing wins over a shared one of the same name; a sound is tried only when no
  // drawing has it, and an unknown name gives an empty item.
  for (const std::string& drawing : {own, "framework/" + name, "host/" + name})
    if (stage.drawings.has(drawing)) return {stage.make(drawing), {}};
  if (stage.speakers.has(name)) return {nullptr, name};
  return {};
}

void LevelHost::playSound(const char* name) {
  if (effctsound) stage.speakers.play(name, false, 1);
}

}  // namespace host
