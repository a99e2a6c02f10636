// The names of the engine in which the battle's screen speaks.
#pragma once

#include "battle/engine/battle_caster.h"

using BattleEngine::BCharOpenParam;
using BattleEngine::BE_CHAR_SIDE;
using BattleEngine::BE_PHASE;
using BattleEngine::BeASkillBase;
using BattleEngine::BeChar;

// The record from which a character was opened.
inline const BCharOpenParam& RecordOf(const BeChar& bchar) {
    return bchar.m_battle_caster->GetBCharParam(bchar.m_side, bchar.m_n_db_id);
}
