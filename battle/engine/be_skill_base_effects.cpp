// The verbs of a skill. Each applies its effect at once and records it in a descriptor.
#include <algorithm>

#include "battle/engine/battle_caster.h"
#include "battle/engine/battle_formula.h"
#include "battle/engine/be_skill_base.h"
#include "battle/engine/statuses/special_statuses.h"
#include "data/local_game_data.h"

namespace BattleEngine {
namespace {

// Carries out what a skill does to characters: hits, heals, revivals, extra values and statuses.
// Aimed hits go through ResolveHit, which refuses or calculates them and appends to the
// descriptor's damage list; reflected damage and plain heals append there directly. The forms that
// give a status meet in the AddAlteredStatusDesc overload for an open status, which hands it to
// the target and records it. Hits and given statuses are recorded in the order of the calls.
void MarkRedirection(const SkillTarget& aim, MDamageDesc& record) {
    switch (aim.m_second_reason_as) {
        case AlteredStatusType::PROVOKE: record.m_sub_type = DAMAGE_TYPE::PROVOKE; break;
        case AlteredStatusType::DMG_SPREAD: record.m_sub_type = DAMAGE_TYPE::DMG_SPREAD; break;
        case AlteredStatusType::LINK_MAIN: record.m_sub_type = DAMAGE_TYPE::LINK; break;
        default: return;
    }
    record.m_type = record.m_sub_type;
    record.m_org_dst_inst_id = aim.m_first_target->instanceId;
}

// Turns a pure hit into one that ignores defence and takes the normal formula. The hit is passed
// by value, so the caller's own stays pure.
Hit AsOrdered(Hit hit) {
    if (std::exchange(hit.pure, false)) hit.ignore_dp = true;
    return hit;
}

bool IsDamageOverTime(AlteredStatusType type, const GameData::LocalGameData& tables) {
    const GameData::JoAlteredStatusRow* row = tables.GetAlteredStatusData(type);
    return row && (row->category_1 == AlteredStatusCategory::DOT || row->category_2 == AlteredStatusCategory::DOT);
}

// Returns whether the character held any status of the category.
bool DeleteCategory(BeChar& target, AlteredStatusCategory category) {
    // Asked before the deletion, since the answer would be lost afterwards.
    if (target.isCompletelyDead() || !target.ExistsAlteredStatus(category)) return false;
    target.DelAlteredStatus(category);
    return true;
}

}  // namespace

void BeSkillBase::AddDamageDesc(BeChar& targetChar, const Hit& hit, MSkillDesc& desc) {
    ResolveHit(targetChar, hit, desc);
}

void BeSkillBase::AddDamageDesc(const SkillTarget& skill_target, const Hit& hit, MSkillDesc& desc) {
    MDamageDesc* record = ResolveHit(skill_target.GetTarget(), hit, desc);
    if (!record) return;
    MarkRedirection(skill_target, *record);
    // Comes after MarkRedirection and replaces m_type alone. A provoked counter thus has type
    // COUNTER, but keeps sub-type PROVOKE and the first target's id.
    if (m_type == BE_SKILL_TYPE::ON_HIT) record->m_type = DAMAGE_TYPE::COUNTER;
}

// Returns the record of a hit that went through a formula, or null when the victim is immune to it.
MDamageDesc* BeSkillBase::ResolveHit(BeChar& targetChar, const Hit& hit, MSkillDesc& desc) {
    BeChar& victim = GetRealBeChar(targetChar);
    DamageList& records = desc.m_dmg_order.m_l_dmgs;
    // Tested before immunity, so a banned extra hit leaves no record even on an untouchable
    // victim.
    if (hit.is_extra && victim.ExistsAlteredStatus(AlteredStatusType::BAN_EXTRADMG)) return nullptr;
    if (victim.isUntouchable() ||
        (victim.ExistsAlteredStatus(AlteredStatusType::ACTIVE_ONLY) && m_type != BE_SKILL_TYPE::ACTIVE)) {
        // Immunity does leave a record, with just the victim's id, so an order that follows up
        // this list still tries the character.
        records.push_back({.m_dst_inst_id = victim.instanceId});
        return nullptr;
    }

    // With base 100 and add 20, the formula gets 120 as base damage and 20 as the added share
    // within it.
    const DamageDescParam param = {.m_attacker = m_src,
                                   .m_victim = &victim,
                                   .m_skill_type = m_type,
                                   .m_f_base_dmg = hit.base + hit.add,
                                   .m_f_add_dmg = hit.add,
                                   .m_n_extra_dp_p = hit.extra_dp_p,
                                   .m_b_ignore_shield = hit.ignore_shield || m_src->isIgnoreShield(),
                                   .m_b_ignore_dp = hit.ignore_dp,
                                   .m_base_dmg_type = hit.base_type};
    // Gives out the address of the record inside the list, so that the caller can mark it in place
    // before another is appended.
    return &records.emplace_back(hit.pure ? BattleFormula::GetDamageDescPureDamage(param)
                                          : BattleFormula::GetDamageDesc(*m_bc, param));
}

void BeSkillBase::AddDamageOrder(const TargetList& l_target, const Hit& hit, MSkillDesc& desc) {
    for (const SkillTarget& target : l_target) AddDamageDesc(target, AsOrdered(hit), desc);
}

void BeSkillBase::AddDamageOrder(const DamageList& l_dmg_desc, const Hit& hit, MSkillDesc& desc) {
    // The list may be the one that receives the new hits, which are not followed up in turn.
    for (size_t i = 0, count = l_dmg_desc.size(); i < count; ++i) {
        // A character recorded twice is hit twice, and an id that finds nobody is skipped. Records
        // for victims 4, 7 and 4 lead to hits on 4, 7 and 4.
        if (BeChar* target = m_bc->GetBeCharInBattle(l_dmg_desc[i].m_dst_inst_id)) AddDamageOrder(*target, hit, desc);
    }
}

void BeSkillBase::AddDamageOrder(BeChar& target, const Hit& hit, MSkillDesc& desc) {
    AddDamageDesc(target, AsOrdered(hit), desc);
}

void BeSkillBase::AddDamageDescForReflect(BeChar& targetChar, float damage, MSkillDesc& desc) {
    desc.m_dmg_order.m_l_dmgs.push_back(BattleFormula::GetDamageDescForReflect(
        {.m_attacker = m_src, .m_victim = &GetRealBeChar(targetChar), .m_skill_type = m_type, .m_f_base_dmg = damage}));
}

void BeSkillBase::AddDamageDescForRecovery(BeChar& targetChar, int recoveryAmount, MSkillDesc& desc) {
    if (targetChar.isDead() || !targetChar.canReceiveHeal()) return;
    // Scaled before the choice below, so a heal turned into a hit strikes with the scaled amount
    // too.
    const int amount = targetChar.ScaledRecovery(recoveryAmount);
    DamageList& records = desc.m_dmg_order.m_l_dmgs;
    if (targetChar.ExistsAlteredStatus(AlteredStatusType::DEATH_HEAL)) {
        // This hit is not an extra one, so ResolveHit records it on every path, immunity included,
        // and back() is its record. An extra hit could be refused without one, and an older record
        // would be relabelled.
        AddDamageDesc(targetChar, {.base = static_cast<float>(amount)}, desc);
        records.back().m_type = DAMAGE_TYPE::DEATH_HEAL;
        return;
    }
    targetChar.RecoverHP(amount);
    records.push_back({.m_n_total_dmg = amount, .m_type = DAMAGE_TYPE::HEAL, .m_dst_inst_id = targetChar.instanceId});
}

void BeSkillBase::AddReviveDesc(BeChar& targetChar, int revive_hp, MSkillDesc& desc) {
    BeChar& target = GetRealBeChar(targetChar);
    target.RecoverHP(revive_hp);
    target.ResetAllAlteredStatus();
    target.m_phase = target.m_prev_phase == BE_CHAR_PHASE::BEGIN ? BE_CHAR_PHASE::BEGIN : BE_CHAR_PHASE::END;
    desc.m_l_revive_desc.push_back({target.instanceId});
    // Both calls come last, so that the rule sees the character with its HP, statuses and phase
    // already restored.
    m_bc->Rule().CheckActiveSkillCoolTime(target.m_side);
    m_bc->Rule().ReorderActiveSkill(target.m_side);
}

void BeSkillBase::AddExtraDesc(BeChar& targetChar, int n_value, EXTRA_TYPE extra_type, MSkillDesc& desc) {
    BeChar& target = GetRealBeChar(targetChar);
    if (target.isCompletelyDead()) return;
    if (extra_type == EXTRA_TYPE::COMBOPOINT) {
        // The record carries the new total, not the change: with 3 points held, adding 2 records
        // 5. Other types are recorded as given.
        target.m_stat_combo_point = WrapAdd(target.m_stat_combo_point, n_value);
        n_value = target.m_stat_combo_point;
    }
    desc.m_l_extra_desc.push_back({extra_type, target.instanceId, n_value});
}

AlteredStatus& BeSkillBase::NewStatus(AlteredStatusType type, const Loan& numbers) const {
    return MakeStatus(type, OwnPool(), numbers);
}

// The payload's type picks the overload. Only an int can get the damage over time boosts. A double
// such as 0.5 is ambiguous and does not compile, so write 0.5f.
bool BeSkillBase::AddAlteredStatusDesc(BeChar& targetChar, AlteredStatusType type, int n_value, int turnCount,
                                       MSkillDesc& desc) {
    return AddAlteredStatusDesc(targetChar, NewStatus(type), n_value, turnCount, desc);
}

bool BeSkillBase::AddAlteredStatusDesc(BeChar& targetChar, AlteredStatusType type, float f_value, int turnCount,
                                       MSkillDesc& desc) {
    return AddAlteredStatusDesc(targetChar, NewStatus(type), f_value, turnCount, desc);
}

bool BeSkillBase::AddAlteredStatusDesc(BeChar& targetChar, AlteredStatus& status, int n_value, int turnCount,
                                       MSkillDesc& desc) {
    BeChar& target = GetRealBeChar(targetChar);
    if (target.isCompletelyDead()) return false;

    const bool boosts_damage = m_src->ExistsAlteredStatus(AlteredStatusType::INC_DOT_DMG);
    const bool boosts_turns = m_src->ExistsAlteredStatus(AlteredStatusType::INC_DOT_TIME);
    if ((boosts_damage || boosts_turns) && IsDamageOverTime(status.m_type, *m_bc->m_lgd)) {
        const float factor = 1 + m_src->SumOfPercentages(AlteredStatusType::INC_DOT_DMG);
        // A value of 55 with boosts of 0.25 in sum becomes 68.75 and is rounded to 69. Without
        // INC_DOT_DMG it stays as given, even when the turns grow.
        if (boosts_damage) n_value = RoundUp(static_cast<float>(n_value) * factor);
        turnCount = WrapAdd(turnCount, m_src->SumOfValues(AlteredStatusType::INC_DOT_TIME));
    }
    status.Open(*m_bc, target, m_src->instanceId, m_lgd_id, turnCount, n_value);
    return AddAlteredStatusDesc(target, status, desc);
}

bool BeSkillBase::AddAlteredStatusDesc(BeChar& targetChar, AlteredStatus& status, float f_value, int turnCount,
                                       MSkillDesc& desc) {
    BeChar& target = GetRealBeChar(targetChar);
    if (target.isCompletelyDead()) return false;
    status.Open(*m_bc, target, m_src->instanceId, m_lgd_id, turnCount, f_value);
    return AddAlteredStatusDesc(target, status, desc);
}

bool BeSkillBase::AddAlteredStatusDesc(BeChar& targetChar, AlteredStatus& status, MSkillDesc& desc) {
    BeChar& target = GetRealBeChar(targetChar);
    // A refusal by the target also ends here, with no record and no start turn. After 7 counted
    // turns, a status from an active skill gets start turn 7, one from any other skill 8.
    if (target.isCompletelyDead() || !target.AddAlteredStatus(status)) return false;

    // An active skill is cast after its turn has been counted, all others before.
    status.m_n_affect_start_turn = m_bc->m_world.m_n_passed_turn_count + (m_type == BE_SKILL_TYPE::ACTIVE ? 0 : 1);
    // Set on the whole descriptor, even when the record goes into its before or after part.
    desc.m_b_need_alteredstatus_update = true;
    PoolList<MAlteredStatusDesc>& records = PartForStatusRecords(desc).m_l_altered_status;
    // Counted before the new record is added, so indexes run from 0 for each target within this
    // list: the third status on one target gets 2.
    const auto earlier = std::ranges::count(records, target.instanceId, &MAlteredStatusDesc::m_dst_inst_id);
    records.push_back({.m_cast_skill_type = m_type,
                       .m_type = status.m_type,
                       .m_dst_inst_id = target.instanceId,
                       .m_applied_index = static_cast<int>(earlier)});
    return true;
}

MSkillDesc& BeSkillBase::PartForStatusRecords(MSkillDesc& desc) const {
    // Serves the statuses that are given. Removals, deletions and redraws write into the
    // descriptor passed in, whatever the trigger.
    if (m_type == BE_SKILL_TYPE::BEFORE_NORMAL) return desc.EnsureBefore(0, BE_SKILL_TYPE::NONE, nullptr);
    if (m_type == BE_SKILL_TYPE::AFTER_NORMAL) return desc.EnsureAfter(0, BE_SKILL_TYPE::NONE, nullptr);
    return desc;
}

void BeSkillBase::AddRemoveAlteredStatusDesc(BeChar& targetChar, AlteredStatus& status, MSkillDesc& desc) {
    BeChar& target = GetRealBeChar(targetChar);
    if (target.isCompletelyDead()) return;
    target.DelAlteredStatus(status, false, false);
    // The type is read after the removal, so the status object must outlive DelAlteredStatus.
    desc.m_l_altered_status.push_back({.m_type = status.m_type, .m_dst_inst_id = target.instanceId});
}

void BeSkillBase::AddDeleteAlteredStatusDesc(BeChar& targetChar, AlteredStatusCategory category, MSkillDesc& desc) {
    BeChar& target = GetRealBeChar(targetChar);
    if (!DeleteCategory(target, category)) return;
    desc.AddDeletion({.m_cast_skill_type = m_type, .m_dst_inst_id = target.instanceId, .m_del_category = category});
}

void BeSkillBase::AddDeleteAlteredStatusDesc(BeChar& targetChar, AlteredStatusCategory category) {
    DeleteCategory(GetRealBeChar(targetChar), category);
}

void BeSkillBase::AddUpdateAlteredStatusDesc(BeChar& targetChar, MSkillDesc& desc) {
    const BeChar& target = GetRealBeChar(targetChar);
    // A record with a target but no status type stands for a redraw.
    if (!target.isCompletelyDead()) desc.m_l_altered_status.push_back({.m_dst_inst_id = target.instanceId});
}

}  // namespace BattleEngine
