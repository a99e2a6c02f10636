// The ticks of damage and healing over time, and the end of a curse.
#include "battle/engine/statuses/dot_statuses.h"

#include "battle/engine/battle_caster.h"

namespace BattleEngine {
namespace {

// How the damage of a type is shown, and what it passes through.
DotDamageDescParam NatureOf(AlteredStatusType type) {
    switch (type) {
        case AlteredStatusType::BLEEDING: return {.m_dot_dmg_type = DAMAGE_TYPE::BLEEDING};
        case AlteredStatusType::BURN: return {.m_dot_dmg_type = DAMAGE_TYPE::BURN};
        case AlteredStatusType::BURN_EX: return {.m_dot_dmg_type = DAMAGE_TYPE::EX_BURN, .m_b_ignore_dp = true};
        case AlteredStatusType::POISON: return {.m_dot_dmg_type = DAMAGE_TYPE::POISON};
        case AlteredStatusType::ELECTRIC_SHOCK: return {.m_dot_dmg_type = DAMAGE_TYPE::SHOCK};
        case AlteredStatusType::INFECTION: return {.m_dot_dmg_type = DAMAGE_TYPE::INFECTION, .m_b_ignore_shield = true};
        // A heal reaches the damage formula only when its holder has DEATH_HEAL, hence this damage
        // type.
        case AlteredStatusType::HEAL: return {.m_dot_dmg_type = DAMAGE_TYPE::DEATH_HEAL};
        case AlteredStatusType::CURSE:
            return {.m_b_ignore_shield = true, .m_b_ignore_dmg_dec = true, .m_b_ignore_dp = true};
        default: return {};
    }
}

// Takes an amount from a stat, and notes it to be given back.
void Drain(int& stat, int amount, int& drained) {
    stat = WrapSub(stat, amount);
    drained = WrapAdd(drained, amount);
}

}  // namespace

// Only this integer form fills the damage parameters. The real-payload form is the base one and
// leaves them alone, so a status that is to hurt must be opened with an integer.
void AlteredStatusDot::Open(BattleCaster& bc, BeChar& src_char, int affect_char_inst_id, int affect_skill_db_id,
                            int n_turn_cnt, int n_value) {
    AlteredStatusBase::Open(bc, src_char, affect_char_inst_id, affect_skill_db_id, n_turn_cnt, n_value);
    // Replacing the whole description drops the stats of an earlier giver if the status is opened
    // again.
    DotDamageDescParam& param = m_dot_dmgdesc_param = NatureOf(m_type);
    param.m_victim = &src_char;
    param.m_f_base_dmg = static_cast<float>(n_value);
    param.m_attacker_inst_id = affect_char_inst_id;
    // A giver that can't be found leaves its stats at their defaults; the base damage and the
    // giver's id are set either way.
    if (const BeChar* giver = bc.GetBeCharAnySide(affect_char_inst_id)) {
        param.m_n_attacker_stat_defpr = giver->m_stat_cur_DP_P();
        param.m_f_attacker_stat_dmgincr = giver->m_stat_cur_DMG_INC();
        param.m_f_attacker_stat_crir = giver->m_stat_cur_CRI();
        param.m_f_attacker_stat_cridmgr = giver->m_stat_cur_CRI_DMG();
    }
}

std::optional<MDamageDesc> AlteredStatusDot::OnTurnStart() {
    return m_src_char->canReceiveDot() ? Hurt() : std::nullopt;
}

std::optional<MDamageDesc> AlteredStatusDot::Hurt() {
    return BattleFormula::GetDamageDescForDot(*m_bc, m_dot_dmgdesc_param);
}

std::optional<MDamageDesc> BurningStatus::OnTurnStart() {
    if (!m_src_char->canReceiveDot()) return std::nullopt;
    // The ban was checked when the burn was offered, but the holder may have gained it since. Such
    // a tick takes neither HP nor defence.
    if (m_src_char->ExistsAlteredStatus(AlteredStatusType::BAN_DOT_BURN_ALL)) return std::nullopt;
    // With a decrease of 50, three ticks leave the extra defence 150 lower and 150 noted, and
    // Dismiss adds those 150 back in one step.
    Drain(m_src_char->m_stat_extra_DP, m_n_dec_defr, m_n_stored_dec_defr);
    return Hurt();
}

void BurningStatus::Dismiss() {
    m_src_char->m_stat_extra_DP = WrapAdd(m_src_char->m_stat_extra_DP, m_n_stored_dec_defr);
}

std::optional<MDamageDesc> AlteredStatusPoison::OnTurnStart() {
    if (!m_src_char->canReceiveDot()) return std::nullopt;
    // Attack is drained only on ticks that the holder can receive, so the noted sum matches what
    // was really taken.
    Drain(m_src_char->m_stat_extra_AP, m_n_dec_atk, m_n_stored_dec_atk);
    return Hurt();
}

void AlteredStatusPoison::Dismiss() {
    m_src_char->m_stat_extra_AP = WrapAdd(m_src_char->m_stat_extra_AP, m_n_stored_dec_atk);
}

std::optional<MDamageDesc> AlteredStatusHeal::OnTurnStart() {
    BeChar& holder = *m_src_char;
    if (holder.isDead() || !holder.canReceiveHeal()) return std::nullopt;
    const int amount = holder.ScaledRecovery(m_n_value);
    if (holder.ExistsAlteredStatus(AlteredStatusType::DEATH_HEAL)) {
        // Overwrites the base damage from Open with the amount scaled for this tick, so changes in
        // the holder's recovery count here too.
        m_dot_dmgdesc_param.m_f_base_dmg = static_cast<float>(amount);
        return Hurt();
    }
    // If a payload of 100 scales to 120, the holder recovers 120 and the record says 100.
    holder.RecoverHP(amount);
    // The record shows the plain amount, without the holder's factor.
    return MDamageDesc{.m_n_total_dmg = m_n_value, .m_type = DAMAGE_TYPE::HEAL, .m_dst_inst_id = holder.instanceId};
}

std::optional<MDamageDesc> AlteredStatusCurse::DismissWithDamage() {
    std::optional<MDamageDesc> damage = Hurt();
    // Without a damage record the curse ends here, because the next curse is reported inside that
    // record.
    if (damage) MoveOn(*damage);
    return damage;
}

void AlteredStatusCurse::MoveOn(MDamageDesc& damage) {
    const CharList companions = m_bc->m_world.Chars(m_src_char->m_side).Where([this](const BeChar* c) {
        return c != m_src_char && !c->isCompletelyDead();
    });
    // With nobody left to take it the curse dies out, and the random pick below never sees an
    // empty list.
    if (companions.empty()) return;

    BeChar& next = *companions[m_bc->GetRandomNumberInRange(0, companions.size())];
    auto& curse = OwnPool().Make<AlteredStatusCurse>(m_f_self_dmg);
    // The new curse keeps the first giver, skill and damage and starts with the full original turn
    // count: one opened for 2 turns gets 2 again, so it can go on from companion to companion.
    curse.Open(*m_bc, next, m_n_affect_char_inst_id, m_n_affect_skill_db_id, m_n_org_turn_cnt, m_n_value);
    damage.AddAlteredStatusDesc(next, curse, *m_bc);
    // If 7 turns have passed, the new curse counts down from 8, so the turn end that moved it
    // doesn't already shorten it.
    curse.m_n_affect_start_turn = m_bc->m_world.m_n_passed_turn_count + 1;
}

}  // namespace BattleEngine
