// What a battle could need, for a preload table that has no battle to go by.
#pragma once

#include "battle/engine/bchar_open_param.h"
#include "battle/view/handles/preload_table.h"

namespace BattleEngine {
class BeSkillBase;
}

// All that a character's motions can need. Gives the size of its area.
int RegisterAssetNames(PreloadTable& table, const BattleEngine::BCharOpenParam& record);
// The effects of all statuses that a skill can give.
void RegisterSkillASNames(PreloadTable& table, const BattleEngine::BeSkillBase& skill);
