// Filling and emptying descriptors.
#include "battle/engine/skill_desc.h"

#include <algorithm>

#include "battle/engine/battle_caster.h"

namespace BattleEngine {
namespace {

// Fills the records of a cast and empties them for reuse. A status is recorded only after the
// character has taken it, while a deletion is recorded when the character still holds the status.
// Nested descriptors come from the same pool as their parent and are held by it, so they outlast
// the pool's sweeps as long as the parent does.
bool IsSomeTurnEnding(const BattleCaster& bc) {
    const auto ends_its_turn = [](const BeChar& c) { return c.m_phase == BE_CHAR_PHASE::TURN_END; };
    return bc.m_be_phase() != BE_PHASE::START && FindFirst(bc.m_l_token_chars(), ends_its_turn);
}

}  // namespace

void MDamageDesc::AddAlteredStatusDesc(BeChar& targetChar, AlteredStatus& statusBase, const BattleCaster& bc) {
    // The order matters: the dead are not offered the status at all, and a refused status gets
    // neither a record nor a start turn.
    if (targetChar.isCompletelyDead() || !targetChar.AddAlteredStatus(statusBase)) return;
    m_alteredstatus = {.m_cast_skill_type = BE_SKILL_TYPE::AFTER_NORMAL,
                       .m_type = statusBase.m_type,
                       .m_dst_inst_id = targetChar.instanceId};
    // With 5 turns passed the status starts to count at turn 6, or at 7 while some character is
    // ending its turn.
    statusBase.m_n_affect_start_turn = bc.m_world.m_n_passed_turn_count + (IsSomeTurnEnding(bc) ? 2 : 1);
}

MSkillDesc::MSkillDesc(Pool& pool, int skill_db_id, BE_SKILL_TYPE skill_type, BeChar* src)
    : m_skill_db_id(skill_db_id),
      m_skill_type(skill_type),
      m_src(src),
      m_l_target_bchar(&pool),
      m_dmg_order{DamageList(&pool)},
      m_l_altered_status(&pool),
      m_l_revive_desc(&pool),
      m_l_extra_desc(&pool) {}

void MSkillDesc::Init() {
    m_enemy_aoe_center_point = m_ally_aoe_center_point = {-1, -1};
    // Clearing keeps the capacity of the lists, so a refill up to the same size takes no new
    // memory.
    m_l_target_bchar.clear();
    m_dmg_order.m_l_dmgs.clear();
    m_l_altered_status.clear();
    m_l_revive_desc.clear();
    m_l_extra_desc.clear();
    if (m_before_attack_desc) m_before_attack_desc->Init();
    if (m_after_attack_desc) m_after_attack_desc->Init();
}

MSkillDesc& MSkillDesc::EnsureBefore(int skill_db_id, BE_SKILL_TYPE skill_type, BeChar* src) {
    Pool& pool = OwnPool();
    // The arguments matter only on the first call; a descriptor that exists keeps its own id, type
    // and source. Storing it in the Kept must happen before the next Sweep, which would otherwise
    // take it back.
    if (!m_before_attack_desc) m_before_attack_desc = &pool.Make<MSkillDesc>(pool, skill_db_id, skill_type, src);
    return *m_before_attack_desc;
}

MSkillDesc& MSkillDesc::EnsureAfter(int skill_db_id, BE_SKILL_TYPE skill_type, BeChar* src) {
    Pool& pool = OwnPool();
    if (!m_after_attack_desc) m_after_attack_desc = &pool.Make<MSkillDesc>(pool, skill_db_id, skill_type, src);
    return *m_after_attack_desc;
}

void MSkillDesc::AddDeleteAlteredStatusDesc(const BeChar& targetChar, AlteredStatusType asType,
                                            MSkillDesc& skillDesc) const {
    if (targetChar.isCompletelyDead() || !targetChar.ExistsAlteredStatus(asType)) return;
    // The record goes into skillDesc but carries the skill type of this descriptor, so the two may
    // differ.
    skillDesc.AddDeletion(
        {.m_cast_skill_type = m_skill_type, .m_dst_inst_id = targetChar.instanceId, .m_del_type = asType});
}

void MSkillDesc::AddDeletion(const MAlteredStatusDesc& deletion) {
    // Set before the search, so a repeated deletion still asks for a redraw.
    m_b_need_alteredstatus_update = true;
    const bool is_known = std::ranges::any_of(m_l_altered_status, [&](const MAlteredStatusDesc& record) {
        // A deletion made above has no m_type, so the record of a status given to the same
        // character does not pass for a duplicate.
        return record.m_dst_inst_id == deletion.m_dst_inst_id && record.m_del_category == deletion.m_del_category &&
               record.m_type == deletion.m_type;
    });
    if (!is_known) m_l_altered_status.push_back(deletion);
}

}  // namespace BattleEngine
