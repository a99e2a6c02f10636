// What the raid's screens work out by themselves.
#pragma once

#include <cstdint>
#include <string>

#include "data/local_game_data.h"
#include "state/modes/arena.h"
#include "state/modes/solo_raid.h"

// "999", "12.3K", "1.2M". Further digits are cut off.
std::string ConvertScore(int64_t score);

// The levels of a boss that have a reward: those still to be cleared, and then the others.
GameData::RowList<GameData::JoSoloRaidBossStatRow> ClearRewardsOf(int boss_id, int cleared_level);

// The player of an entry in the ranking, and the tier that the entry has earned.
Arena::ArenaUser RaiderOf(const SoloRaid::Rank& entry);
GameData::TierType TierOf(const SoloRaid::Rank& entry);
