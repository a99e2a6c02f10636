// Opening and casting a passive skill.
#include "battle/engine/be_p_skill_base.h"

#include "battle/engine/battle_caster.h"
#include "data/local_game_data.h"

namespace BattleEngine {

void BePSkillBase::Open(BattleCaster& bc, BeChar& src, const SkillSetup& setup) {
    BeSkillBase::Open(bc, src, setup);
}

bool BePSkillBase::IsEmittable() const {
    return m_type != BE_SKILL_TYPE::ON_DEATH || (!alreadyCastedSkill && m_src->isDead());
}

MSkillDesc* BePSkillBase::Cast(MSkillDesc& prevSkillDesc) {
    // Must come before Emit: DelAlteredStatus records removals in the current descriptor, so a
    // status lost through this skill would otherwise be noted in an earlier one.
    m_bc->m_current_desc = &prevSkillDesc;
    return Emit(prevSkillDesc);
}

}  // namespace BattleEngine
