// The record that opens a battle.
#pragma once

#include <cstdint>
#include <memory>
#include <stdexcept>
#include <vector>

#include "battle/engine/bchar_open_param.h"
#include "battle/engine/be_user.h"

enum class GAME_STATE_TYPE : int32_t;

namespace BattleEngine {

class IMotionHandle;

// A list that all copies of a record share. It may be absent.
template <class T>
using SharedList = std::shared_ptr<std::vector<T>>;

template <class T>
SharedList<T> Share(std::vector<T> items) {
    return std::make_shared<std::vector<T>>(std::move(items));
}

// Everything that a battle's course depends on, but for the player's reservations. Sizes and mana rules left at 0 get
// their defaults in the engine's own copy. The lists are shared: closing the battle empties l_users and resets its
// users, while the characters' records stay as they are and may open the next battle.
struct BattleOpenParam {
    BattleRule rule = BattleRule::LANE;
    const GameData::LocalGameData* game_data = nullptr;
    // Without a handle the battle runs silently.
    IMotionHandle* handle = nullptr;
    SharedList<std::shared_ptr<BeUser>> l_users;
    SharedList<BCharOpenParam> l_allies_param;
    SharedList<BCharOpenParam> l_enemies_param;
    int randomSeed = 0;
    // The number of turns after which an EXERCISE is judged; 0 for no limit.
    int maxStep = 0;
    int stage_db_id = 0;
    // With RANDOM the enemy acts first, but neither side's reservations go ahead of the other's.
    FirstTurn firstTurn = FirstTurn::RANDOM;
    int battleFieldWidth = 0;
    int battleFieldHeight = 0;
    // The first column of the enemy's half.
    int spawnArea = 0;
    int allyManaStartCount = 0;
    int enemyManaStartCount = 0;
    int manaRegenDuration = 0;
    // Only GetOnlyResult heeds it; Open always takes the cap of the constants table.
    int manaMaxCount = 0;
    int manaRegenCount = 0;
    int m_n_raid_boss_try_count = 0;
    BATTLE_TYPE battle_type = BATTLE_TYPE::EXERCISE;
    // No active skills are opened from the characters.
    bool b_use_custom_activeskills = false;
    // Makes the enemy's active skills too dear to be cast.
    bool b_disable_enemy_active = false;

    // For the presentation; the engine does not read these.
    GAME_STATE_TYPE state_after_battle{};
    bool b_only_result = false;
};

// Thrown for an open record that no battle can be played from. The text says what is wrong, and where.
class BadOpenRecord : public std::invalid_argument {
public:
    using std::invalid_argument::invalid_argument;
};

// Fills in the defaults and checks the whole record against its tables. Records come from other players' parties, and
// the rules behind this door take them on trust. Throws BadOpenRecord.
void CheckBattleOpenParam(BattleOpenParam& param);

// Whether battles of this type follow the clear terms and star conditions of a chapter stage.
constexpr bool HasStageRow(BATTLE_TYPE type) {
    return type == BATTLE_TYPE::NORMAL_DUNGEON || type == BATTLE_TYPE::EVENT_DUNGEON;
}

// Whether battles of this type are fought against another player's party.
constexpr bool IsPvp(BATTLE_TYPE type) {
    return type == BATTLE_TYPE::ARENA || type == BATTLE_TYPE::ARENA_REPLAY || type == BATTLE_TYPE::CRUSADE;
}

}  // namespace BattleEngine
