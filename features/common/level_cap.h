// The level at which a character needs another star to go on.
#pragma once

struct CharInfo;

int MaxLevelOf(const CharInfo& character);
bool IsAtMaxLevel(const CharInfo& character);
