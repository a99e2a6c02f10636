// How the arena words its numbers.
#pragma once

#include <string>

#include "data/local_game_data.h"
#include "state/modes/arena.h"

// Wins, losses, and the share of wins with its fraction cut off.
std::string RecordText(const Arena::TotalBattleHistory& record);
// How long ago a battle was, in its largest whole unit; at least a minute.
std::string TimeAgoText(int64_t seconds);
// The ranks or the score that earn a tier.
std::string QualificationText(const GameData::JoArenaRewardRow& tier);
