// What happens to a character when its HP goes down or up: shields, credit, answers to a hit, and death.
#include <algorithm>

#include "battle/engine/battle_caster.h"
#include "battle/engine/be_char.h"
#include "battle/engine/statuses/special_statuses.h"

namespace BattleEngine {
namespace {

using enum BE_CHAR_PHASE;

// The skill that a RESURRECTION status turns into at its holder's death.
constexpr std::string_view REVIVAL_SCRIPT = "BeOnDeath_Revive_Dpbuff";
constexpr SkillSetup REVIVAL = {
    .lgd_id = 20017, .type = BE_SKILL_TYPE::ON_DEATH, .reinforce_count = 1, .need_set_arg = false};

bool CanRevive(const BePSkillBase& skill) {
    return skill.isReviveSkill && skill.IsEmittable();
}

// The pair of giver and skill stands for the status in m_l_applied_resurrection_as, so another
// RESURRECTION with the same pair counts as used already.
AppliedResurrection SourceOf(const AlteredStatus& status) {
    return {status.m_n_affect_char_inst_id, status.m_n_affect_skill_db_id};
}

// The first that has had its turn, else the first that waits for it.
BeChar* FindIdle(const CharList& chars, int passed_over_id) {
    for (BE_CHAR_PHASE phase : {END, BEGIN}) {
        const auto is_idle = [&](const BeChar& c) { return c.m_phase == phase && c.instanceId != passed_over_id; };
        if (BeChar* idle = FindFirst(chars, is_idle)) return idle;
    }
    return nullptr;
}

}  // namespace

void DamagedInfo::Set(int n_attacker_inst_id, BE_SKILL_TYPE skillType, int n_dmg, int n_dmg_bef_shield) {
    // If attacker 101 lands a normal hit for 100 and then an AFTER_NORMAL one for 30, the record
    // keeps the first type and holds 130. Otherwise the reset below zeroes both amounts, so that
    // the additions work as plain assignments.
    const bool follows_up = n_attacker_inst_id == m_n_attacker_inst_id && skillType == BE_SKILL_TYPE::AFTER_NORMAL &&
                            IsNormalFamily(m_skill_type);
    if (!follows_up) *this = {.m_n_attacker_inst_id = n_attacker_inst_id, .m_skill_type = skillType};
    m_n_dmg_amount = WrapAdd(m_n_dmg_amount, n_dmg);
    m_n_dmg_amount_bef_shield = WrapAdd(m_n_dmg_amount_bef_shield, n_dmg_bef_shield);
}

void BeChar::ReduceHP(int value) {
    // Counted before the subtraction, so damage beyond the remaining HP is left out: a hit of 80
    // at 50 HP adds 50.
    totalEarnDamage += std::min(value, m_stat_cur_HP);
    m_stat_cur_HP = WrapSub(m_stat_cur_HP, value);
    if (m_stat_cur_HP <= 0) m_stat_cur_HP = isImmortal() ? 1 : 0;
}

void BeChar::RecoverHP(int recover_value) {
    // A heal of 30 at 90 of 100 HP gains 10, and only those 10 go into the total.
    const int gained = std::min(recover_value, WrapSub(m_stat_max_HP, m_stat_cur_HP));
    totalHeal += gained;
    m_stat_cur_HP = WrapAdd(m_stat_cur_HP, gained);
}

int BeChar::ScaledRecovery(int amount) const {
    // The sum is the whole factor: a status that heals 30 % more holds 1.3.
    const float factor = SumOfPercentages(AlteredStatusType::INC_RECOVERY);
    // Without an INC_RECOVERY status the sum is 0 and the amount stays as it is. With a factor of
    // 1.5, a heal of 5 comes to 7.5 and is rounded up to 8.
    return factor > 0 ? RoundUp(static_cast<float>(amount) * factor) : amount;
}

void BeChar::UseCountShield() {
    AlteredStatus* shield = GetAlteredStatus(AlteredStatusType::SHIELD_COUNT);
    if (!shield) return;
    shield->m_n_value = WrapSub(shield->m_n_value, 1);
    if (shield->m_n_value <= 0) DelAlteredStatus(*shield, false, true);
}

int BeChar::UseExtraHpShield(int n_damage) {
    // Walks a snapshot because used-up shields are deleted from the held list on the way. Damage
    // of 100 against shields of 30 and 90 removes the first, takes 70 from the second, which keeps
    // 20, and returns 0. A shield that equals the damage is removed too, and the break then spares
    // the shields after it.
    for (AlteredStatus* shield : GetAlteredStatusList(AlteredStatusType::SHIELD_ADD_HP)) {
        if (shield->m_n_value > n_damage) {
            shield->m_n_value = WrapSub(shield->m_n_value, n_damage);
            return 0;
        }
        DelAlteredStatus(*shield, false, true);
        n_damage = WrapSub(n_damage, shield->m_n_value);
        if (n_damage == 0) break;
    }
    return n_damage;
}

// The caller must have filled m_damaged_info for this hit, since CheckOnHit and HandOverTurn read
// the attacker from there. Credit comes before ReduceHP because it is capped by the HP that the
// character still has.
void BeChar::ApplyDamage(int dmgValue, int attackerInstId, BE_SKILL_TYPE attackSkillType) {
    CreditDamage(dmgValue, attackerInstId, attackSkillType);
    ReduceHP(dmgValue);
    DelAlteredStatus(AlteredStatusType::SLEEP);
    // Must be set before isCompletelyDead is asked: at 0 HP, an on-hit skill that can revive sends
    // the character to BeginOnHit instead of BeginDying.
    m_b_will_revive = FindFirst(m_l_bepskill, [](const BePSkillBase& skill) {
        return skill.m_type == BE_SKILL_TYPE::ON_HIT && CanRevive(skill);
    });

    const bool answers = isCompletelyDead() ? BeginDying(attackSkillType) : BeginOnHit(attackSkillType);
    if (answers) m_last_target = m_battle_caster->GetBeCharInBattle(attackerInstId);
}

void BeChar::CreditDamage(int dmgValue, int attackerInstId, BE_SKILL_TYPE attackSkillType) {
    // An immortal character at 1 HP has nothing left to lose, so nobody earns credit.
    if (isImmortal() && m_stat_cur_HP == 1) return;
    BeChar* credited = m_battle_caster->GetBeCharAnySide(attackerInstId);
    // When a charmed attacker hits its own side, the giver of the CHARM gets the credit. Damage
    // over time stays with the attacker.
    if (credited && credited->isCharmed() && credited->m_side == m_side && attackSkillType != BE_SKILL_TYPE::DOT) {
        const int charmer_id = credited->GetAlteredStatus(AlteredStatusType::CHARM)->m_n_affect_char_inst_id;
        credited = m_battle_caster->GetBeCharAnySide(charmer_id);
    }
    if (credited) credited->AddTotalDamage(std::min(dmgValue, m_stat_cur_HP));
}

// Returns whether on-hit skills will answer.
bool BeChar::BeginOnHit(BE_SKILL_TYPE attackSkillType) {
    if (!CheckOnHit(attackSkillType)) return false;
    // CheckOnHit has to run first, as it refuses a character in ON_HIT_SKILL, and the old phase
    // has to be saved before it is overwritten.
    SaveCurrentPhase();
    m_phase = ON_HIT_SKILL;
    return true;
}

// Returns whether on-death skills will answer.
bool BeChar::BeginDying(BE_SKILL_TYPE attackSkillType) {
    // Granting comes first so that CheckOnDeath and the search for a revival find the new skill.
    // HandOverTurn must come before m_phase changes, because it reads from it whether the
    // character was in its own turn.
    GrantResurrection();
    HandOverTurn();
    if (!CheckOnDeath(attackSkillType)) {
        CheckLastManStanding();
        m_phase = DISAPPEAR;
        return false;
    }
    // Until here the flag is false, so CheckLastManStanding above counts this character as fallen.
    // From here on, a pending revival keeps its side standing.
    m_b_will_revive = FindFirst(m_l_bepskill, CanRevive);
    // A revival goes by the previous phase to tell whether the character has had its turn.
    if (m_b_will_revive && m_phase == BEGIN) m_prev_phase = BEGIN;
    // A character that dies in DOT_APPLY has already begun its turn, so the previous phase must
    // not be BEGIN.
    if (m_b_will_revive && m_phase == DOT_APPLY) m_prev_phase = NORMAL_ATTACK;
    m_phase = ON_DEATH_SKILL;
    return true;
}

void BeChar::GrantResurrection() {
    const AlteredStatus* unused = FindFirst(m_l_altered_status, [this](const AlteredStatus& status) {
        return status.m_type == AlteredStatusType::RESURRECTION &&
               std::ranges::count(m_l_applied_resurrection_as, SourceOf(status)) == 0;
    });
    if (!unused) return;
    // Noted before the skill is made, so each pair of giver and skill is spent after one grant,
    // even if the script name is not found.
    m_l_applied_resurrection_as.push_back(SourceOf(*unused));
    BeSkillBase* revival = GetSkillBaseFromString(REVIVAL_SCRIPT);
    if (!revival) return;

    // Open comes before RegistSkill, which files by the skill's type. The turns and shares are
    // lent from the status, since REVIVAL itself carries none.
    revival->Open(*m_battle_caster, *this, REVIVAL);
    revival->TakeLoan({.turns = unused->m_numbers.turns,
                       .share = unused->m_f_percentage_value,
                       .second_share = unused->m_numbers.share});
    // At the front of the list, it is cast before the character's other on-death skills.
    RegistSkill(*revival, true);
}

// A turn is ended even when its character dies in it: another one hosts the countdown and the active skills.
void BeChar::HandOverTurn() {
    // In other phases there is no turn to hand over. The dying character cannot be chosen as its
    // own host, since FindIdle takes END or BEGIN; its killer is passed over on both sides.
    if (m_phase != DOT_APPLY && m_phase != TURN_END && m_phase != ACTIVE_SKILL_PROBE) return;
    const int killer_id = m_damaged_info.m_n_attacker_inst_id;
    BeChar* host = FindIdle(m_battle_caster->GetOppositeSideCharList(m_side, false, true), killer_id);
    if (!host) host = FindIdle(m_battle_caster->GetOwnSideCharList(m_side, false), killer_id);
    if (!host) return;

    // A host in BEGIN still has its own turn to come, and the next line overwrites m_phase, so
    // BEGIN is kept in m_prev_phase.
    if (host->m_phase == BEGIN) host->m_prev_phase = BEGIN;
    host->m_phase = m_phase == ACTIVE_SKILL_PROBE ? ACTIVE_SKILL_PROBE : TURN_END;
}

bool BeChar::CheckOnHit(BE_SKILL_TYPE attackSkillType) const {
    using enum BE_SKILL_TYPE;
    // Answers are not answered, or two characters could go on for ever.
    if (attackSkillType == ON_HIT || attackSkillType == ON_DEATH || attackSkillType == DOT) return false;
    // A character that is already answering does not start a second answer.
    if (m_phase == ON_HIT_SKILL || m_phase == ON_DEATH_SKILL) return false;
    if (ExistsAlteredStatus(AlteredStatusType::BAN_COUNTER_ENEMY) || isCharmed()) return false;
    if (!CheckSkillEmittable(ON_HIT)) return false;
    // The attacker must still be in the token list and on the other side, so hits from its own
    // side are not answered.
    const BeChar* attacker = LastAttacker();
    return attacker && attacker->m_side != m_side && !attacker->ExistsAlteredStatus(AlteredStatusType::BAN_COUNTER);
}

bool BeChar::CheckOnDeath(BE_SKILL_TYPE attackSkillType) const {
    // Instance ids count from 1, so a value below 1 means that no side has been wiped out yet.
    const bool is_a_side_wiped_out = m_battle_caster->m_n_last_target_instance_id() >= 1;
    return attackSkillType != BE_SKILL_TYPE::ON_DEATH && !is_a_side_wiped_out &&
           CheckSkillEmittable(BE_SKILL_TYPE::ON_DEATH);
}

void BeChar::CheckLastManStanding() {
    const CharList side = m_battle_caster->GetOwnSideCharList(m_side, true);
    // A character at 0 HP with a revival pending still counts as standing.
    if (FindFirst(side, [](const BeChar& c) { return !c.isCompletelyDead(); })) return;
    m_battle_caster->m_n_last_target_instance_id() = instanceId;
    // Those already waiting to cast on-death skills skip them and go straight to DISAPPEAR.
    for (BeChar* fallen : side) {
        if (fallen->m_phase == ON_DEATH_SKILL) fallen->m_phase = DISAPPEAR;
    }
}

void BeChar::DeathBChar() {
    m_b_is_in_battle = false;
    ResetAllAlteredStatus();
    // From here on, LastAttacker gives null for those whom this character hit last.
    m_battle_caster->RemoveBCharInTokenList(*this);
    m_stat_combo_point = 0;
}

BeChar* BeChar::LastAttacker() const {
    return m_battle_caster->GetBeCharInBattle(m_damaged_info.m_n_attacker_inst_id);
}

}  // namespace BattleEngine
