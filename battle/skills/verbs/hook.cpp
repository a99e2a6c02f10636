/*
 * Runs skills around a normal attack. The engine's call before or after the attack first points
 * the records at the matching part of the attack's descriptor and then calls Perform. Until then
 * there is no descriptor, so Announce, Hits and whatever else reads CastDesc belong inside Perform
 * or later.
 */
#include "battle/skills/verbs/hook.h"

namespace BattleEngine::Skills {

TargetList Hook::AttackTargets() const {
    return GetSkillTargets(enemyAoeId(), Self().m_side, BE_CHAR_SIDE::ENEMY, Self().m_last_target->position());
}

// RemoveStatus may leave the status with its holder, so the dismissed flag decides whether it may
// be reset for the owner. Reset gets the status's own character and skill ids back, not the
// owner's.
bool Hook::TakeAway(BeChar& holder, AlteredStatus& status) const {
    RemoveStatus(holder, status);
    if (!status.m_b_dismissed) return false;
    status.Reset(Self(), status.m_n_affect_char_inst_id, status.m_n_affect_skill_db_id);
    return true;
}

void Hook::Lengthen(const Group& holders, StatusFilter filter, int turns) const {
    for (const BeChar& holder : holders) {
        for (AlteredStatus* status : holder.m_l_altered_status) {
            if (filter(*status)) Lengthen(*status, turns);
        }
    }
}

// A negative number takes turns off but does not remove a status that reaches 0; Shorten does
// that.
void Hook::Lengthen(AlteredStatus& status, int turns) const {
    status.m_n_turn_cnt = WrapAdd(status.m_n_turn_cnt, turns);
    CastDesc().m_b_need_alteredstatus_update = true;
}

void BeforeHook::OnBeforeNormalSkillCast(MSkillDesc& attack) {
    RecordIn(attack, &MSkillDesc::m_before_attack_desc);
    Perform();
}

void BeforeHook::Announce(BE_SKILL_TYPE type) {
    CastDesc().EnsureBefore(m_lgd_id, type, m_src);
}

bool BeforeHook::AddTo(WorkingHit& hit, float damage) {
    if (damage > 0) hit.f_base_dmg += damage;
    return damage > 0;
}

void AfterHook::OnAfterNormalSkillCast(MSkillDesc& attack) {
    RecordIn(attack, &MSkillDesc::m_after_attack_desc);
    Perform();
}

void AfterHook::Announce() {
    CastDesc().EnsureAfter(m_lgd_id, BE_SKILL_TYPE::AFTER_NORMAL, m_src);
}

Group AfterHook::Victims() const {
    Group victims;
    for (const MDamageDesc& hit : Hits()) {
        if (BeChar* victim = m_bc->GetBeCharInBattle(hit.m_dst_inst_id)) victims.Add(*victim);
    }
    return victims;
}

// Keeps the order of the first critical hits: critical on A, plain on B, critical on A again gives
// just A.
Group AfterHook::CriticalVictims() const {
    Group victims;
    for (const MDamageDesc& hit : Hits()) {
        BeChar* victim = m_bc->GetBeCharInBattle(hit.m_dst_inst_id);
        if (victim && hit.m_b_critical && !victims.Contains(*victim)) victims.Add(*victim);
    }
    return victims;
}

}  // namespace BattleEngine::Skills
