// Bars of experience, and how they fill.
#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "data/enums.h"
#include "platform/tween/tween.h"

class Label;
class ProgressBar;

namespace ExpBar {

// The seconds from empty to full.
inline constexpr float TIME_INCREASE_BY_PERCENT = 2;

// How far a character with so much experience is on its way from a level to the next.
float ShareOf(int level, int exp, GameData::Rarity rarity);
// The same for the player; all of it at the last level.
float ShareOfPlayer(int level, int64_t exp);

// A step that takes a bar from one share to another, at the usual pace or in a given time.
Tween Move(ProgressBar& bar, float from, float to);
Tween Move(ProgressBar& bar, float from, float to, float seconds);
// Fills a bar up, calls a function, and fills it from nothing to a share. One that is to end full stays so.
Sequence Wrap(ProgressBar& bar, float to, std::function<void()> on_full);

// A step that counts a label from one number to another, in the words that a function gives.
Tween Count(Label& label, int64_t from, int64_t to, float seconds, std::function<std::string(int64_t)> word);

}  // namespace ExpBar
