// How far a character can rise.
#pragma once

struct CharInfo;

inline constexpr int MAX_STAR = 6;

// The level at which it needs another star to go on.
int MaxLevelOf(const CharInfo& character);
bool IsAtMaxLevel(const CharInfo& character);
