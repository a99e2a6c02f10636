// The enumerations and short lists that the whole engine speaks in. Those that a table can name are in data/.
#pragma once

#include <cfloat>

#include "base/enum.h"
#include "battle/engine/fixed_list.h"
#include "data/battle_enums.h"
#include "data/enums.h"
#include "data/npoint.h"

// A battle has to come out the same on every machine, so no operation on floats may keep extra precision.
static_assert(FLT_EVAL_METHOD == 0);

namespace GameData {
class LocalGameData;
}

namespace BattleEngine {

using GameData::CharBattleType;
using GameData::ClassType;
using GameData::Stat;
using GameData::TargetOrder;

class AlteredStatus;
class BattleCaster;
class BeASkillBase;
class BeChar;
class BeSkillBase;
class MSkillDesc;

ENUM(BattleRule, LANE, RAID);
ENUM(FirstTurn, RANDOM, ALLY, ENEMY);
ENUM(BATTLE_TYPE, EXERCISE, NORMAL_DUNGEON, RUNE_DUNGEON, RAID, ARENA, ARENA_REPLAY, CRUSADE, EVENT_DUNGEON);

// Always as the ally side sees it.
ENUM(BATTLE_RESULT, NONE, WIN, LOSE);

// Where the whole battle stands.
ENUM(BE_PHASE, NONE, START, START_ROUND, ING, FINISH);

// Where one character stands in its turn: BEGIN waits for its turn of this round, END has had it.
ENUM(BE_CHAR_PHASE, BEGIN, DOT_APPLY, NORMAL_ATTACK, TURN_END, ACTIVE_SKILL_PROBE, END, ON_HIT_SKILL, ON_DEATH_SKILL,
     DISAPPEAR, ACTIVE_SKILL);

// A DUMMY is one of the cells on which a raid boss can be hit.
ENUM(BE_CHAR_TYPE, NORMAL, DUMMY, RAID_BOSS);
ENUM(CHAR_DIR, EAST, WEST, SOUTH, NORTH);

// What the base damage of a hit is measured on. No result depends on it.
ENUM(BaseDmgType, NORMAL, MY_CUR_HP, MY_MAX_HP, ENEMY_CUR_HP, ENEMY_MAX_HP);

// The most characters that one side may open, and the most hit cells that a raid boss may have beside them.
constexpr int MAX_SIDE_CHARS = 16;
constexpr int MAX_LIST_CHARS = 2 * MAX_SIDE_CHARS;

using CharList = FixedList<BeChar*, MAX_LIST_CHARS>;
using IntList = FixedList<int, MAX_LIST_CHARS>;
using CellList = FixedList<NPoint, 64>;

// Where a rule goes through both sides, the allies come first.
constexpr BE_CHAR_SIDE BOTH_SIDES[] = {BE_CHAR_SIDE::ALLY, BE_CHAR_SIDE::ENEMY};

constexpr BE_CHAR_SIDE Opposite(BE_CHAR_SIDE side) {
    return side == BE_CHAR_SIDE::ALLY ? BE_CHAR_SIDE::ENEMY : BE_CHAR_SIDE::ALLY;
}

}  // namespace BattleEngine
