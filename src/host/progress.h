#pragma once
#include "host/contract.h"

// The way through the house: ten wings of five levels each. A level won opens the next one.
namespace host {

constexpr int lastLevel = 50, wings = 10;

int wingOf(int level);       // from 1
bool isWalledUp(int level);  // a door with nothing behind it: the way leads past it

// A door that is missing in this version of the game holds nobody up either.
using IsThere = bool (*)(int level);
bool isOpen(const Player&, int level, IsThere);
int nextLevel(const Player&, IsThere);  // the first that is still to be won; 0 when all are

}  // namespace host
