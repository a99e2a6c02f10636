// How far a character can rise.
#pragma once

struct CharInfo;

// The level at which it needs another star to go on.
int MaxLevelOf(const CharInfo& character);
bool IsAtMaxLevel(const CharInfo& character);
bool HasAllStars(const CharInfo& character);
