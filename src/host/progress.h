#pragma once
#include "contract/host.h"

// The way through the house, wing by wing. A level won opens the next one, and what was begun stays open.
namespace host {

constexpr int levelsInAWing = 5;

int lastLevel();
int levelAfter(int level);  // 0 behind the last one
int wingOf(int level);      // from 1
bool exists(int level);     // a wing may have fewer levels than doors
bool isOpen(const Player&, int level);
int nextLevel(const Player&);  // the first that is still to be won; 0 when all are

}  // namespace host
