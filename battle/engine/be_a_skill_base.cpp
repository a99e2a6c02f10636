// The cost, the target and the reservation of an active skill.
#include "battle/engine/be_a_skill_base.h"

#include <algorithm>

#include "battle/engine/battle_caster.h"
#include "data/local_game_data.h"

namespace BattleEngine {

void BeASkillBase::Open(BattleCaster& bc, BeChar& src, const SkillSetup& setup) {
    // Goes first, because the lines below read m_skill_data, m_lgd_id and m_type, which this
    // method does not set itself.
    BeSkillBase::Open(bc, src, setup);
    m_own_side = src.m_side;
    m_n_inst_id = src.instanceId;
    orgNeedMana = m_skill_data->need_mana;
    if (bc.m_world.m_b_disable_enemy_active && m_own_side == BE_CHAR_SIDE::ENEMY) {
        // The sum also replaces the all-mana mark: -1 plus 100 is a plain cost of 99, so the skill
        // cannot be had for whatever mana there is.
        orgNeedMana = WrapAdd(orgNeedMana, bc.m_world.m_n_force_end_game_round);
    }

    m_skill_desc = &bc.NewSkillDesc(m_lgd_id, m_type, &src);
    m_skill_desc->m_n_enemy_aoe_key = enemyAoeId();
    m_skill_desc->m_n_ally_aoe_key = allyAoeId();
    // BeforePart and AfterPart follow their pointers unchecked, so both parts have to exist from
    // the start.
    m_skill_desc->EnsureAfter();
    m_skill_desc->EnsureBefore();
}

bool BeASkillBase::IsTargetable() const {
    return m_main_target_position && m_main_target_char && !m_main_target_char->isCompletelyDead();
}

int BeASkillBase::NeedMana() const {
    if (!IsNeedAllMana()) return orgNeedMana;
    // The minimum makes a poor side fail IsManaEnough. If it is 3, a side with 5 mana pays 5,
    // while one with 2 would need 3 and cannot cast.
    return std::max(m_bc->GetCurrentMana(m_own_side), m_bc->Constants().n_min_active_mana);
}

bool BeASkillBase::IsManaEnough() const {
    return m_bc->GetCurrentMana(m_own_side) >= NeedMana();
}

void BeASkillBase::ReduceManaPoint(int n_mana_point) {
    orgNeedMana = WrapSub(orgNeedMana, n_mana_point);
}

void BeASkillBase::UpdateMainTargetChar(BeChar& wantTargetChar) {
    m_main_target_char = &wantTargetChar;
    // A copy of the cell at this moment; it does not follow the target if that moves later.
    m_main_target_position = wantTargetChar.position();
}

void BeASkillBase::SetReserve() {
    m_b_is_reserved = true;
    // Has to be read before the rule takes the mana, or an all-mana skill would record the cost of
    // what is left.
    m_n_reserved_mana = NeedMana();
    totalUsedMana = WrapAdd(totalUsedMana, m_n_reserved_mana);
}

}  // namespace BattleEngine
