#include "levels/levels.h"

#include <map>

#include "levels/gamecontainer1/gamecontainer1.h"
#include "levels/gamecontainer2/gamecontainer2.h"
#include "levels/gamecontainer3/gamecontainer3.h"
#include "levels/gamecontainer4/gamecontainer4.h"
#include "levels/gamecontainer5/gamecontainer5.h"
#include "levels/gamecontainer6/gamecontainer6.h"
#include "levels/gamecontainer7/gamecontainer7.h"
#include "levels/gamecontainer8/gamecontainer8.h"
#include "levels/gamecontainer9/gamecontainer9.h"
#include "levels/gamecontainer10/gamecontainer10.h"
#include "levels/gamecontainer11/gamecontainer11.h"
#include "levels/gamecontainer12/gamecontainer12.h"
#include "levels/gamecontainer13/gamecontainer13.h"
#include "levels/gamecontainer14/gamecontainer14.h"
#include "levels/gamecontainer15/gamecontainer15.h"
#include "levels/gamecontainer16/gamecontainer16.h"
#include "levels/gamecontainer17/gamecontainer17.h"
#include "levels/gamecontainer18/gamecontainer18.h"
#include "levels/gamecontainer19/gamecontainer19.h"
#include "levels/gamecontainer20/gamecontainer20.h"
#include "levels/gamecontainer21/gamecontainer21.h"
#include "levels/gamecontainer22/gamecontainer22.h"
#include "levels/gamecontainer23/gamecontainer23.h"
#include "levels/gamecontainer24/gamecontainer24.h"
#include "levels/gamecontainer25/gamecontainer25.h"
#include "levels/gamecontainer26/gamecontainer26.h"
#include "levels/gamecontainer27/gamecontainer27.h"
#include "levels/gamecontainer28/gamecontainer28.h"
#include "levels/gamecontainer29/gamecontainer29.h"
#include "levels/gamecontainer30/gamecontainer30.h"
#include "levels/gamecontainer31/gamecontainer31.h"
#include "levels/gamecontainer32/gamecontainer32.h"
#include "levels/gamecontainer33/gamecontainer33.h"
#include "levels/gamecontainer34/gamecontainer34.h"
#include "levels/gamecontainer35/gamecontainer35.h"
#include "levels/gamecontainer36/gamecontainer36.h"
#include "levels/gamecontainer37/gamecontainer37.h"
#include "levels/gamecontainer38/gamecontainer38.h"
#include "levels/gamecontainer39/gamecontainer39.h"
#include "levels/gamecontainer40/gamecontainer40.h"
#include "levels/gamecontainer41/gamecontainer41.h"
#include "levels/gamecontainer42/gamecontainer42.h"
#include "levels/gamecontainer43/gamecontainer43.h"
#include "levels/gamecontainer44/gamecontainer44.h"
#include "levels/gamecontainer45/gamecontainer45.h"
#include "levels/gamecontainer46/gamecontainer46.h"
#include "levels/gamecontainer47/gamecontainer47.h"
#include "levels/gamecontainer48/gamecontainer48.h"
#include "levels/gamecontainer49/gamecontainer49.h"
#include "levels/gamecontainer50/gamecontainer50.h"
#include "stage/report.h"

namespace levels {

template <class L>
static std::unique_ptr<framework::Level> make(stage::Stage& stage) {
  return std::make_unique<L>(stage);
}

// Every level of the game: one line here, one folder beside this file.
static const std::map<int, std::unique_ptr<framework::Level> (*)(stage::Stage&)> all = {
    {1, make<gamecontainer1>},
    {2, make<gamecontainer2>},
    {3, make<gamecontainer3>},
    {4, make<gamecontainer4>},
    {5, make<gamecontainer5>},
    {6, make<gamecontainer6>},
    {7, make<gamecontainer7>},
    {8, make<gamecontainer8>},
    {9, make<gamecontainer9>},
    {10, make<gamecontainer10>},
    {11, make<gamecontainer11>},
    {12, make<gamecontainer12>},
    {13, make<gamecontainer13>},
    {14, make<gamecontainer14>},
    {15, make<gamecontainer15>},
    {16, make<gamecontainer16>},
    {17, make<gamecontainer17>},
    {18, make<gamecontainer18>},
    {19, make<gamecontainer19>},
    {20, make<gamecontainer20>},
    {21, make<gamecontainer21>},
    {22, make<gamecontainer22>},
    {23, make<gamecontainer23>},
    {24, make<gamecontainer24>},
    {25, make<gamecontainer25>},
    {26, make<gamecontainer26>},
    {27, make<gamecontainer27>},
    {28, make<gamecontainer28>},
    {29, make<gamecontainer29>},
    {30, make<gamecontainer30>},
    {31, make<gamecontainer31>},
    {32, make<gamecontainer32>},
    {33, make<gamecontainer33>},
    {34, make<gamecontainer34>},
    {35, make<gamecontainer35>},
    {36, make<gamecontainer36>},
    {37, make<gamecontainer37>},
    {38, make<gamecontainer38>},
    {39, make<gamecontainer39>},
    {40, make<gamecontainer40>},
    {41, make<gamecontainer41>},
    {42, make<gamecontainer42>},
    {43, make<gamecontainer43>},
    {44, make<gamecontainer44>},
    {45, make<gamecontainer45>},
    {46, make<gamecontainer46>},
    {47, make<gamecontainer47>},
    {48, make<gamecontainer48>},
    {49, make<gamecontainer49>},
    {50, make<gamecontainer50>},
};

std::unique_ptr<framework::Level> load(int number, stage::Stage& stage) {
  auto found = all.find(number);
  if (found == all.end()) return nullptr;
  auto level = found->second(stage);
  if (level->sheet.number != number) stage::report("level " + std::to_string(number), "its sheet says level " + std::to_string(level->sheet.number));
  return level;
}

std::vector<int> numbers() {
  std::vector<int> list;
  for (auto& [number, level] : all) list.push_back(number);
  return list;
}

int named(const std::string& word) {
  for (auto& [number, level] : all)
    if (std::to_string(number) == word) return number;
  return 0;
}

}  // namespace levels
