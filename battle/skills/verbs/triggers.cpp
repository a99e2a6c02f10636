/*
 * Runs the skills that fire at birth, on a hit or at death. Each Emit points the records at the
 * descriptor it is given, calls Perform if the skill's conditions hold, and answers with that
 * descriptor, or with null when a hit skill wants its records unshown. Birth skills write straight
 * into base stats, while hit skills read what the last hit left in the owner.
 */
#include "battle/skills/verbs/triggers.h"

#include <stdexcept>

#include "data/local_game_data.h"

namespace BattleEngine::Skills {
namespace {

// Answers with a reference, so that the caller changes the stat in place. A stat of the wrong kind
// throws.
int& WholeBaseStat(BeChar& bchar, Stat stat) {
    switch (stat) {
        case Stat::AP: return bchar.m_stat_base_AP;
        case Stat::HP: return bchar.m_stat_base_HP;
        case Stat::DP: return bchar.m_stat_base_DP;
        case Stat::DP_P: return bchar.m_stat_base_DP_P;
        default: throw std::logic_error("The stat is no whole number");
    }
}

float& FractionalBaseStat(BeChar& bchar, Stat stat) {
    switch (stat) {
        case Stat::CRI: return bchar.m_stat_base_CRI;
        case Stat::CRI_DMG: return bchar.m_stat_base_CRI_DMG;
        case Stat::DMG_INC: return bchar.m_stat_base_DMG_INC;
        case Stat::DMG_DEC: return bchar.m_stat_base_DMG_DEC;
        default: throw std::logic_error("The stat is no fraction");
    }
}

}  // namespace

MSkillDesc* BirthSkill::Emit(MSkillDesc& desc) {
    RecordIn(desc);
    Perform();
    return &desc;
}

// The amount is worked out for each character from its stats at that moment: a tenth of a base AP
// of 105 is 10.5, rounded up to 11, which gives 116.
void BirthSkill::Add(const Group& chars, Stat stat, Amount amount) {
    for (BeChar& bchar : chars) {
        int& base = WholeBaseStat(bchar, stat);
        base = WrapAdd(base, amount.For(bchar));
    }
}

// Two raises of 0.25 on a birth AP of 100 add 25 each; a share of the grown base would add 32 the
// second time. DP and DP_P are no fractions and throw here.
void BirthSkill::Raise(const Group& chars, Stat stat, float share) {
    if (stat == Stat::AP) return Add(chars, stat, {&BeChar::m_stat_birth_AP, share});
    if (stat == Stat::HP) return Add(chars, stat, {&BeChar::m_stat_birth_HP, share});
    for (BeChar& bchar : chars) FractionalBaseStat(bchar, stat) += share;
}

// An unknown script name teaches nothing. The skill is opened and given its numbers before it is
// registered, so the owner never holds it half prepared.
void BirthSkill::Learn(std::string_view script_name, int skill_id, BE_SKILL_TYPE type, const Loan& numbers) {
    BeSkillBase* skill = Self().GetSkillBaseFromString(script_name);
    if (!skill) return;
    skill->Open(*m_bc, Self(),
                {.lgd_id = skill_id, .type = type, .reinforce_count = m_n_reinforce_count, .need_set_arg = false});
    skill->TakeLoan(numbers);
    Self().RegistSkill(*skill);
}

MSkillDesc* HitSkill::Emit(MSkillDesc& desc) {
    RecordIn(desc);
    // The same object answers many hits, so a drop asked for in an earlier answer must not hide
    // this one.
    m_drops_records = false;
    Perform();
    return m_drops_records ? nullptr : &desc;
}

// The attack type comes from the attacker's row in the ally table. Without an attacker or a row,
// or for a skill that is neither normal nor active, the answer is false.
bool HitSkill::WasHitInMelee() const {
    const auto* row = Attacker() ? m_bc->m_lgd->GetCharAllyData(Attacker()->m_n_db_id) : nullptr;
    if (!row) return false;
    const BE_SKILL_TYPE type = Self().m_damaged_info.m_skill_type;
    if (IsNormalFamily(type)) return row->normal_atk_type == GameData::SkillAtkType::MELEE;
    return IsActiveFamily(type) && row->active_atk_type == GameData::SkillAtkType::MELEE;
}

MSkillDesc* DeathSkill::Emit(MSkillDesc& desc) {
    RecordIn(desc);
    // A skill that is not due leaves before it is marked as used. The mark is set ahead of
    // Perform, so a death check that Perform sets off cannot fire it again.
    if (alreadyCastedSkill || !Self().isDead() || !IsDue()) return &desc;
    alreadyCastedSkill = true;
    Perform();
    return &desc;
}

// The HP comes back first, so that the rule goes over the side's active skills with the owner
// alive again.
void CheatDeath(BeChar& owner) {
    owner.RecoverHP(1);
    owner.m_phase = owner.m_prev_phase;
    BeRuleBase& rule = owner.m_battle_caster->Rule();
    rule.CheckActiveSkillCoolTime(owner.m_side);
    rule.ReorderActiveSkill(owner.m_side);
}

}  // namespace BattleEngine::Skills
