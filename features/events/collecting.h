// What all rewards of quests, missions and goals share when they are collected.
#pragma once

#include "net/request.h"
#include "ui/rewards.h"
#include "ui/room_checks.h"

inline constexpr UiText QUEST_IS_STALE{1856};
inline constexpr UiText REWARD_RECEIVED{2415};

// Takes the refusals which mean that a list of the board or the guide is out of date, and tells the player. True if it
// was one of them.
bool TakeStaleQuest(const Outcome& refusal);
