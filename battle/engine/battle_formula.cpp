// The steps of the damage formulas. Every operation rounds to single precision, so their order and grouping are rules.
#include "battle/engine/battle_formula.h"

#include <algorithm>

#include "battle/engine/battle_caster.h"
#include "data/local_game_data.h"

namespace BattleEngine::BattleFormula {
namespace {

using GameData::JoConstDataRow;
using enum AlteredStatusType;

// All that decides how much of its base damage a hit or a tick deals.
struct Blow {
    // Absent when the giver of a tick is no longer known.
    const BeChar* attacker;
    const BeChar& victim;
    // Whose column sets the bonus of the field.
    const BeChar& placed;
    // Taken off the victim's defence before anything is blocked.
    int penetration;
    float increase;
    // Set against the increase before the floor applies, so the two do not act as separate
    // factors.
    float decrease;
    // The attacker's rate alone. IsCritical takes the victim's resistance off.
    float critical_rate;
    // What a critical hit adds, not the whole factor: with a table constant of 1, a value of 0.5
    // makes 1.5.
    float critical_damage;
    bool ignores_defence;
    bool must_be_critical;
};

struct Outcome {
    // Rounded, but still before shields.
    int damage = 0;
    bool is_critical = false;
    // Which defence against jump and back attacks counted, if one did.
    std::optional<DAMAGE_TYPE> special_defence;
};

float DefenceFactor(const Blow& blow, const JoConstDataRow& constants) {
    const int defence = WrapSub(blow.victim.m_stat_cur_DP(), blow.penetration);
    // Penetration can cancel defence but gives no bonus beyond that, as anything below 1 leaves
    // the damage whole. A defence of 300 with a penetration of 100 counts as 200; with A = 1, B =
    // 200 and a formula constant of 1 it blocks 200 / 400, so the factor is 0.5.
    if (blow.ignores_defence || defence < 1) return 1;
    const float blocked = static_cast<float>(defence) * constants.m_f_battle_dp_val_A /
                          static_cast<float>(WrapAdd(defence, constants.m_n_battle_dp_val_B));
    // A negative quotient, as a wrapped sum could give, blocks nothing instead of raising the
    // damage.
    return 1 - std::max(blocked, 0.0f) * constants.formula_dp_const;
}

float IncreaseFactor(const Blow& blow, const JoConstDataRow& constants) {
    // The floor limits reduction, while an increase has no cap here. With an increase of 0.25, a
    // decrease of 1, a limit of 0.5 and a constant of 1, the net of -0.75 becomes -0.5 and the
    // factor 0.5.
    return std::max(blow.increase - blow.decrease, -constants.battle_max_dmg_dec) * constants.formula_dmg_const + 1;
}

// Draws only when nothing else has decided.
bool IsCritical(const Blow& blow, BattleCaster& bc) {
    // The chance stands last because || stops at the first reason that holds. Moving it forward
    // would spend draws and shift later random results of the battle. A rate equal to the
    // resistance gives exactly 0, which costs no draw either.
    return blow.must_be_critical || blow.victim.ExistsAlteredStatus(STUN) || blow.victim.ExistsAlteredStatus(WEAKEN) ||
           bc.IsPassProbability(blow.critical_rate - blow.victim.m_stat_cur_CRI_R());
}

// Long battles grow deadlier, but for raids.
float RoundFactor(const BeWorld& world, const JoConstDataRow& constants) {
    const std::vector<float>& amounts = constants.battle_buff_amounts;
    const int rounds_over = world.m_n_cur_round - constants.battle_buff_round;
    if (world.m_battle_type == BATTLE_TYPE::RAID || rounds_over < 0 || amounts.empty()) return 1;
    // The last amount holds for all later rounds. With a start at round 10 and amounts of 0.1 and
    // 0.2, round 10 gives 1.1, round 11 gives 1.2, and so does round 15.
    return amounts[std::min<size_t>(rounds_over, amounts.size() - 1)] + 1;
}

float ColumnFactor(const BeChar& placed, const BeWorld& world, const JoConstDataRow& constants) {
    const int depth = placed.ColumnDepth(world.m_n_spawn_area);
    // The entries are whole factors, unlike the round amounts, which are added to 1. A column
    // outside the table changes nothing.
    return depth >= 0 && depth < std::ssize(constants.field_dmg_bonus) ? constants.field_dmg_bonus[depth] : 1;
}

float SpecialDefenceFactor(const Blow& blow, const JoConstDataRow& constants, Outcome& outcome) {
    const bool jumps = blow.attacker && blow.attacker->HasBattleType(CharBattleType::JUMP_ATTACK);
    const bool backstabs = blow.attacker && blow.attacker->HasBattleType(CharBattleType::BACK_ATTACK);
    if (!jumps && !backstabs) return 1;

    // Because of the return above, DEFENSE_UP counts against jump and back attacks alone, but
    // there it counts even when the victim has neither special defence. A DEFENSE_UP of 0.25 and a
    // jump bonus of 0.5 under a cap of 0.5 block 0.5, not 0.75.
    float blocked = blow.victim.SumOfPercentages(DEFENSE_UP);
    if (jumps && blow.victim.HasBattleType(CharBattleType::JUMP_ATTACK_DEFENCE)) {
        blocked += constants.jump_attack_defence_bonus;
        outcome.special_defence = DAMAGE_TYPE::JUMP_ATTACK_DEFENCE;
    }
    if (backstabs && blow.victim.HasBattleType(CharBattleType::BACK_ATTACK_DEFENCE)) {
        blocked += constants.back_attack_defence_bonus;
        // When both defences apply, both bonuses add up, and this later one is the type that is
        // shown.
        outcome.special_defence = DAMAGE_TYPE::BACK_ATTACK_DEFENCE;
    }
    return 1 - std::min(blocked, constants.battle_max_defense_up);
}

// The sum is capped as it grows.
float ReceivedFactor(const BeChar& victim, AlteredStatusType type, const JoConstDataRow& constants) {
    if (!victim.ExistsAlteredStatus(type)) return 1;
    float sum = 0;
    for (const AlteredStatus* status : victim.m_l_altered_status) {
        if (status->m_type == type) {
            // The cap inside the loop makes the order of statuses matter once a negative value is
            // among them. With a cap of 1, the values 1, 0.5, -0.5 end at 0.5, while -0.5, 1, 0.5
            // end at 1.
            sum = std::min(sum + status->m_f_percentage_value, constants.battle_max_receive_dmg);
        }
    }
    return sum + 1;
}

// From the base damage to the damage before shields.
Outcome Weigh(float damage, const Blow& blow, BattleCaster& bc) {
    const JoConstDataRow& constants = bc.Constants();
    const bool is_from_hiding = blow.attacker && blow.attacker->isHide();
    Outcome outcome;
    outcome.is_critical = IsCritical(blow, bc);

    // For example, a base of 100 with a defence factor of 0.5, an increase factor of 1.5 and a
    // critical factor of 2 comes to 150 when all other factors are 1.
    damage *= DefenceFactor(blow, constants);
    damage *= IncreaseFactor(blow, constants);
    if (outcome.is_critical) damage *= constants.formula_cri_dmg_const * blow.critical_damage + 1;
    damage *= RoundFactor(bc.m_world, constants);
    damage *= ColumnFactor(blow.placed, bc.m_world, constants);
    damage *= SpecialDefenceFactor(blow, constants, outcome);
    if (outcome.is_critical) damage *= ReceivedFactor(blow.victim, INC_RECEIVE_DMG_CRI, constants);
    if (is_from_hiding) damage *= ReceivedFactor(blow.victim, INC_RECEIVE_DMG_HIDE, constants);
    damage *= ReceivedFactor(blow.victim, INC_RECEIVE_DMG, constants);
    // Exactly one of the two hiding statuses can count for a blow. A tick whose giver is not found
    // counts as not from hiding.
    if (!is_from_hiding) damage *= ReceivedFactor(blow.victim, INC_RECEIVE_DMG_HIDE_NONE, constants);

    outcome.damage = RoundUp(damage);
    return outcome;
}

// Enters what gets through the victim's shields. A hit that is not guarded deals at least 1.
void MeetShields(int damage, BeChar& victim, bool ignores_shields, MDamageDesc& record) {
    const bool has_hp_shield = victim.ExistsAlteredStatus(SHIELD_ADD_HP);
    if (ignores_shields) {
        // It is shown as guarded, and yet deals its whole damage.
        record.m_b_is_guarded = has_hp_shield;
    } else if (victim.ExistsAlteredStatus(SHIELD_COUNT)) {
        // Stops the whole hit, however large. It is asked before the HP shield, which therefore
        // loses nothing to this hit.
        victim.UseCountShield();
        record.m_b_is_guarded = true;
        damage = 0;
    } else if (has_hp_shield) {
        // What comes back is the part that goes on to the victim. If 20 of 50 come back, 30 are
        // noted as absorbed and 20 are dealt. If 0 comes back, the hit is guarded and deals 0, not
        // the minimum of 1.
        const int left = victim.UseExtraHpShield(damage);
        record.m_n_absorb_dmg = WrapSub(damage, left);
        record.m_b_is_guarded = left < 1;
        damage = std::max(left, 0);
    }
    record.m_n_total_dmg = record.m_b_is_guarded ? damage : std::max(damage, 1);
}

void Inflict(MDamageDesc& record, BeChar& victim, int attacker_id, BE_SKILL_TYPE skill_type) {
    // The record keeps its damage figures for a victim that is already dead, though nothing is
    // applied.
    if (victim.isCompletelyDead()) return;
    victim.ApplyDamage(record.m_n_total_dmg, attacker_id, skill_type);
    record.m_target_is_dead = victim.isCompletelyDead();
}

// Inflicts it as the victim's last damage, which its on-hit and on-death skills will go by.
void InflictAndNote(MDamageDesc& record, int before_shields, BeChar& victim, int attacker_id,
                    BE_SKILL_TYPE skill_type) {
    // Noted before the damage is applied, so that whatever it sets off reads this blow and not the
    // one before.
    victim.m_damaged_info.Set(attacker_id, skill_type, record.m_n_total_dmg, before_shields);
    Inflict(record, victim, attacker_id, skill_type);
}

MDamageDesc RecordFor(const DamageDescParam& param) {
    return {.m_type = param.m_skill_type == BE_SKILL_TYPE::ON_HIT ? DAMAGE_TYPE::COUNTER : DAMAGE_TYPE::NORMAL,
            .m_dst_inst_id = param.m_victim->instanceId};
}

WorkingHit AfterHooks(const DamageDescParam& param) {
    WorkingHit hit = {.f_base_dmg = param.m_f_base_dmg,
                      .n_extra_dp_p = param.m_n_extra_dp_p,
                      .base_dmg_type = param.m_base_dmg_type,
                      .b_ignore_dp = param.m_b_ignore_dp,
                      .b_ignore_shield = param.m_b_ignore_shield,
                      .b_must_cri = param.m_b_must_cri};
    // The hooks of the attacker run for normal attacks alone. They change the working copy, while
    // param keeps the first values, which AddedPart needs for its comparison.
    if (param.m_skill_type == BE_SKILL_TYPE::NORMAL) param.m_attacker->CastOnBeforeDamageFormula(*param.m_victim, hit);
    return hit;
}

// How much of the damage dealt is shown as added: by the share of what the skill and the hooks added to the base.
int AddedPart(int damage, const DamageDescParam& param, const WorkingHit& hit) {
    float added = param.m_f_add_dmg;
    // A base that the hooks lowered takes nothing off the added part.
    if (hit.f_base_dmg > param.m_f_base_dmg) added += hit.f_base_dmg - param.m_f_base_dmg;
    // If 20 of a base of 100 were added by the skill and hooks raise the base to 160, 80 of the
    // 160 are added. The share is 0.5, so 150 of 300 damage dealt are shown as added.
    const float share = added > 0 ? added / hit.f_base_dmg : 0;
    return share > 0 ? RoundUp(share * static_cast<float>(damage)) : 0;
}

}  // namespace

MDamageDesc GetDamageDesc(BattleCaster& bc, const DamageDescParam& param) {
    BeChar& attacker = *param.m_attacker;
    BeChar& victim = *param.m_victim;
    const WorkingHit hit = AfterHooks(param);
    const Blow blow = {.attacker = &attacker,
                       .victim = victim,
                       .placed = attacker,
                       .penetration = WrapAdd(attacker.m_stat_cur_DP_P(), hit.n_extra_dp_p),
                       .increase = attacker.m_stat_cur_DMG_INC(),
                       .decrease = victim.m_stat_cur_DMG_DEC(),
                       .critical_rate = attacker.m_stat_cur_CRI(),
                       .critical_damage = attacker.m_stat_cur_CRI_DMG(),
                       .ignores_defence = hit.b_ignore_dp,
                       .must_be_critical = hit.b_must_cri};
    const Outcome outcome = Weigh(hit.f_base_dmg, blow, bc);

    MDamageDesc record = RecordFor(param);
    record.m_b_critical = outcome.is_critical;
    record.m_b_applied_battle_type = outcome.special_defence.has_value();
    // A special defence that counted replaces the type set by RecordFor, even COUNTER.
    record.m_type = outcome.special_defence.value_or(record.m_type);
    MeetShields(outcome.damage, victim, hit.b_ignore_shield, record);
    // Has to follow the shields, since the share is taken of the damage that got through.
    if (!record.m_b_is_guarded) record.m_n_extra_dmg = AddedPart(record.m_n_total_dmg, param, hit);
    InflictAndNote(record, outcome.damage, victim, attacker.instanceId, param.m_skill_type);
    return record;
}

// Skips Weigh and the shields: no defence, critical hit, field or round factor counts. The hooks
// still apply, and at least 1 is dealt. With no shields in play, the damage before them is noted
// as the same amount.
MDamageDesc GetDamageDescPureDamage(const DamageDescParam& param) {
    const WorkingHit hit = AfterHooks(param);
    MDamageDesc record = RecordFor(param);
    record.m_n_total_dmg = std::max(RoundUp(hit.f_base_dmg), 1);
    record.m_n_extra_dmg = AddedPart(record.m_n_total_dmg, param, hit);
    InflictAndNote(record, record.m_n_total_dmg, *param.m_victim, param.m_attacker->instanceId, param.m_skill_type);
    return record;
}

MDamageDesc GetDamageDescForReflect(const DamageDescParam& param) {
    MDamageDesc record = {.m_type = DAMAGE_TYPE::REFLECT, .m_dst_inst_id = param.m_victim->instanceId};
    // The base goes straight to the shields without any factor, and they count whatever param says
    // about ignoring them.
    MeetShields(RoundUp(param.m_f_base_dmg), *param.m_victim, false, record);
    // A reflection does not show what shields took.
    record.m_n_absorb_dmg = 0;
    // Calls Inflict directly, so the victim's last damage still describes the blow before the
    // reflection.
    Inflict(record, *param.m_victim, param.m_attacker->instanceId, param.m_skill_type);
    return record;
}

std::optional<MDamageDesc> GetDamageDescForDot(BattleCaster& bc, const DotDamageDescParam& param) {
    // No record at all means that there was no tick. An untouchable victim, below, does get a
    // record, but no damage is worked out and no shield is used.
    if (!param.m_victim || param.m_victim->isCompletelyDead()) return std::nullopt;
    BeChar& victim = *param.m_victim;
    MDamageDesc record = {.m_type = param.m_dot_dmg_type, .m_dst_inst_id = victim.instanceId};
    if (victim.isUntouchable()) return record;

    float base = param.m_f_base_dmg;
    if (victim.ExistsAlteredStatus(DEC_DOT_IMMUNITY)) {
        // Raises the base before the formula and makes it whole: a base of 10 with a sum of 0.5
        // becomes 15.
        base = static_cast<float>(RoundUp(base * (1 + victim.SumOfPercentages(DEC_DOT_IMMUNITY))));
    }
    // The giver may be gone, so its stats come from param. The character found here matters only
    // for hiding and for jump or back attacks. The bonus of the field goes by the victim's own
    // column, unlike in GetDamageDesc.
    const Blow blow = {.attacker = bc.GetBeCharAnySide(param.m_attacker_inst_id),
                       .victim = victim,
                       .placed = victim,
                       .penetration = WrapAdd(param.m_n_attacker_stat_defpr, param.m_n_extra_dp_p),
                       .increase = param.m_f_attacker_stat_dmgincr,
                       .decrease = param.m_b_ignore_dmg_dec ? 0 : victim.m_stat_cur_DMG_DEC(),
                       .critical_rate = param.m_f_attacker_stat_crir,
                       .critical_damage = param.m_f_attacker_stat_cridmgr,
                       .ignores_defence = param.m_b_ignore_dp,
                       .must_be_critical = false};
    // A tick can still draw for a critical hit and deal more by it, although the record does not
    // say so.
    const Outcome outcome = Weigh(base, blow, bc);

    // A tick keeps its type and is never shown as critical.
    record.m_b_applied_battle_type = outcome.special_defence.has_value();
    MeetShields(outcome.damage, victim, param.m_b_ignore_shield, record);
    InflictAndNote(record, outcome.damage, victim, param.m_attacker_inst_id, BE_SKILL_TYPE::DOT);
    return record;
}

}  // namespace BattleEngine::BattleFormula
