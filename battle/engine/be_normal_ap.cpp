// The normal attack.
#include "battle/engine/be_normal_ap.h"

#include "battle/engine/be_char.h"

namespace BattleEngine {

bool BeNormal_Ap::IsEmittable() const {
    return m_src->m_last_target && m_src->m_last_target->m_b_is_in_battle;
}

MSkillDesc* BeNormal_Ap::Emit(MSkillDesc& desc) {
    // Returns the descriptor rather than null, which would drop what has been recorded so far.
    if (!m_src->m_last_target) return &desc;
    const NPoint center = m_src->m_last_target->position();
    desc.m_n_enemy_aoe_key = enemyAoeId();
    desc.m_enemy_aoe_center_point = center;
    const TargetList targets = GetSkillTargets(enemyAoeId(), m_src->m_side, BE_CHAR_SIDE::ENEMY, center);
    // The base is the current AP times the skill's first percentage: 200 AP at 1.5 gives 300.
    AddDamageOrder(targets, {.base = static_cast<float>(m_src->m_stat_cur_AP()) * m_f_dmg_percentage}, desc);
    return &desc;
}

}  // namespace BattleEngine
