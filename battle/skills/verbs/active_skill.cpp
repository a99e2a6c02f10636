/*
 * Carries a mana skill through its cast: Emit opens the record, aims, and performs only if a
 * target was found; a null result means that nothing was cast.
 */
#include "battle/skills/verbs/active_skill.h"

#include <cstdlib>

namespace BattleEngine::Skills {

MSkillDesc* ActiveSkill::Emit() {
    RecordIn(Desc());
    if (!Aim()) return nullptr;
    Perform();
    return &Desc();
}

bool ActiveSkill::AimWithoutArea() {
    Desc().m_enemy_aoe_center_point = *m_main_target_position;
    Desc().m_l_target_bchar.push_back(m_main_target_char);
    return true;
}

bool ActiveSkill::AimAtMainTarget() {
    AimWithoutArea();
    FindArea();
    return true;
}

bool ActiveSkill::AimByDistance(int sign) {
    const NPoint here = Self().position();
    const Group visible = m_bc->GetOppositeSideCharList(m_own_side, false, false);
    // Least picks by column distance, negated for the farthest, then by rows counted upwards and
    // wrapping round. In a grid of height 3 with the owner in row 1, row 1 counts 0, row 0 counts
    // 1 and row 2 counts -1 + 3 = 2.
    BeChar* chosen = visible.Least([&](const BeChar& enemy) {
        const int rows_up = here.Y - enemy.position().Y;
        return std::pair(sign * std::abs(here.X - enemy.position().X),
                         rows_up >= 0 ? rows_up : m_bc->gridHeight() + rows_up);
    });
    if (!chosen) return false;
    UpdateMainTargetChar(*chosen);
    return AimAtMainTarget();
}

void ActiveSkill::FindArea() {
    area = GetSkillTargets(enemyAoeId(), m_own_side, BE_CHAR_SIDE::ENEMY, *m_main_target_position);
}

}  // namespace BattleEngine::Skills
