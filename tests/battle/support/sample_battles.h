// The battles of the sample world, between characters that have nothing but their levels.
#pragma once

#include <vector>

#include "battle/engine/battle_open_param.h"
#include "data/local_game_data.h"

namespace SampleBattles {

using BattleEngine::BattleOpenParam;
using Party = std::vector<BattleEngine::BCharOpenParam>;

constexpr int RAID_BOSS = 5001;

// Who has joined through the rewards of stages and guide quests.
inline const std::vector<int> FIRST_TWO = {7, 1};
inline const std::vector<int> FOUR = {3, 1, 7, 17};
inline const std::vector<int> SIX = {3, 19, 7, 1, 17, 37};

const GameData::LocalGameData& Tables();

// It has as many matching artifacts as awakenings.
BattleEngine::BCharOpenParam Fighter(int id, NPoint at, int level, int awaken = 0,
                                     GameData::BalanceInfo scale = {1, 1});
// These characters in the standard formation, whose first and third places are the front.
Party Formation(const std::vector<int>& ids, BattleEngine::BE_CHAR_SIDE side, int level, int awaken = 0);

// In all of them the enemy begins.
BattleOpenParam Battle(BattleEngine::BATTLE_TYPE type, Party allies, Party enemies);
BattleOpenParam Stage(int id, const std::vector<int>& party, int level);
BattleOpenParam Raid(int boss_level, const std::vector<int>& party, int level);
BattleOpenParam ArenaBot(const std::vector<int>& party, int level, int awaken = 0);

}  // namespace SampleBattles
