#pragma once
#include "host/contract.h"

// The way through the house: ten wings of five levels each. A level won opens the next one.
namespace host {

constexpr int lastLevel = 50, wings = 10;

int wingOf(int level);  // from 1
bool isOpen(const Player&, int level);
int nextLevel(const Player&);  // the first that is still to be won; 0 when all are

}  // namespace host
