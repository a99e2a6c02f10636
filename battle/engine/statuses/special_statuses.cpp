// What the special statuses do, and which skill each counter and give status lends.
#include "battle/engine/statuses/special_statuses.h"

#include <algorithm>
#include <array>
#include <stdexcept>

#include "base/text.h"
#include "battle/engine/battle_caster.h"

namespace BattleEngine {
namespace {

using enum AlteredStatusType;

// How the damage of a type is shown, and what it passes through.
DotDamageDescParam NatureOf(AlteredStatusType type) {
    // Members that a case leaves out keep their defaults, so BURN still meets defence, shields and
    // damage decrease, BURN_EX skips the first, and CURSE skips all three.
    switch (type) {
        case BLEEDING: return {.m_dot_dmg_type = DAMAGE_TYPE::BLEEDING};
        case BURN: return {.m_dot_dmg_type = DAMAGE_TYPE::BURN};
        case BURN_EX: return {.m_dot_dmg_type = DAMAGE_TYPE::EX_BURN, .m_b_ignore_dp = true};
        case POISON: return {.m_dot_dmg_type = DAMAGE_TYPE::POISON};
        case ELECTRIC_SHOCK: return {.m_dot_dmg_type = DAMAGE_TYPE::SHOCK};
        case INFECTION: return {.m_dot_dmg_type = DAMAGE_TYPE::INFECTION, .m_b_ignore_shield = true};
        // A heal needs an entry because HealStatus sends its amount through Hurt when the holder
        // has DEATH_HEAL.
        case HEAL: return {.m_dot_dmg_type = DAMAGE_TYPE::DEATH_HEAL};
        case CURSE: return {.m_b_ignore_shield = true, .m_b_ignore_dmg_dec = true, .m_b_ignore_dp = true};
        default: return {};
    }
}

constexpr BE_SKILL_TYPE ON_HIT = BE_SKILL_TYPE::ON_HIT;
constexpr BE_SKILL_TYPE AFTER_NORMAL = BE_SKILL_TYPE::AFTER_NORMAL;

// Whether the loan's share is the status's real payload, or what the status was built with.
enum class Share { Built, Payload };

// One row of the table below. A row that names no share lends the one that the status was built
// with.
struct LentSkill {
    AlteredStatusType status;
    std::string_view script_name;
    int skill_id;
    BE_SKILL_TYPE trigger;
    Share share = Share::Built;
};

// The script name chooses the class, and the id alone does not tell rows apart: the three recovery
// counters share 20018 and differ only in their script.
constexpr LentSkill LENT_SKILLS[] = {
    {COUNTER_ATTACK, "BeOnHit_Dmg", 20005, ON_HIT, Share::Payload},
    {COUNTER_ATTACK_DP, "BeOnHit_Dmg_With_Dp", 20035, ON_HIT, Share::Payload},
    {COUNTER_ATTACK_DP_TANKER, "BeOnHit_Dmg_With_Dp_AddDmg_By_Tanker", 20034, ON_HIT, Share::Payload},
    {COUNTER_ATTACK_IGNOREDP, "BeOnHit_Dmg_IgnoreDp", 20033, ON_HIT, Share::Payload},
    {COUNTER_ATTACK_BLOODSUCKING, "BeOnHit_Dmg_RecoveryHp", 20006, ON_HIT, Share::Payload},
    {COUNTER_ATTACK_MAX_HP, "BeOnHit_Dmg_With_Hp", 20009, ON_HIT, Share::Payload},
    {COUNTER_SILENCE, "BeOnHit_Silence", 20003, ON_HIT},
    {COUNTER_BLIND, "BeOnHit_Blind", 20031, ON_HIT},
    {COUNTER_CHARM, "BeOnHit_Charm", 20002, ON_HIT},
    {COUNTER_HEAL, "BeOnHit_Heal", 20028, ON_HIT, Share::Payload},
    {COUNTER_REFLECT, "BeOnHit_Reflect", 20008, ON_HIT, Share::Payload},
    {COUNTER_POISON, "BeOnHit_Poison", 20007, ON_HIT},
    {COUNTER_INC_DP_TURN, "BeOnHit_Dpbuff", 20020, ON_HIT},
    {COUNTER_RECOVERY, "BeOnHit_RecoveryHp", 20018, ON_HIT, Share::Payload},
    {COUNTER_RECOVERY_AOE, "BeOnHit_RecoveryHp_Ally", 20018, ON_HIT, Share::Payload},
    {COUNTER_RECOVERY_ENEMY, "BeOnHit_RecoveryHp_Enemy", 20018, ON_HIT, Share::Payload},
    {COUNTER_INC_AP, "BeOnHit_Apbuff_Ally", 20010, ON_HIT},
    {COUNTER_SHIELD_COUNT, "BeOnHit_ShieldCount_Ally", 20016, ON_HIT},
    {COUNTER_INC_DMG_DEC_ALLY, "BeOnHit_DmgDecbuff_Ally", 20019, ON_HIT},
    {COUNTER_SHIELD_ADD_HP, "BeOnHit_ShieldAddHp", 20024, ON_HIT},
    {COUNTER_INC_CRI_DMG_ALLY, "BeOnHit_CriDmgbuff_Ally", 20026, ON_HIT},
    {COUNTER_INC_CRI_ALLY, "BeOnHit_Cribuff_Ally", 20027, ON_HIT},
    {COUNTER_DEC_DOT_IMMUNITY, "BeOnHit_DecDotImmunity", 20030, ON_HIT},
    {COUNTER_DEL_BUFF, "BeOnHit_DelBuff", 20044, ON_HIT},
    {COUNTER_DEL_DOT_HEAL, "BeOnHit_DelHeal", 20045, ON_HIT},
    {COUNTER_DEBUFF_DEC_DP, "BeOnHit_Dpdebuff", 20046, ON_HIT},

    {GIVE_BLOODSUCKING, "BeAftNor_Recovery_With_Dmg", 20014, AFTER_NORMAL, Share::Payload},
    {GIVE_BURN, "BeAftNor_Burn", 20013, AFTER_NORMAL},
    {GIVE_BURN_EX, "BeAftNor_BurnEx", 20037, AFTER_NORMAL},
    {GIVE_STUN, "BeAftNor_Stun", 20012, AFTER_NORMAL},
    {GIVE_BLEEDING, "BeAftNor_Bleeding", 20012, AFTER_NORMAL},
    {GIVE_ELECTRIC_SHOCK, "BeAftNor_Shock", 20021, AFTER_NORMAL},
    {GIVE_WEAKEN, "BeAftNor_Weaken", 20040, AFTER_NORMAL},
    {GIVE_SHIELD_DISREGARD, "BeAftNor_ShieldDisregard", 20041, AFTER_NORMAL},
    {GIVE_DEL_BUFF, "BeAftNor_DelBuff", 20042, AFTER_NORMAL},
    {GIVE_DEL_DOT_HEAL, "BeAftNor_DelHeal", 20043, AFTER_NORMAL},
    {GIVE_DEC_DOT_IMMUNITY, "BeAftNor_DecDotImmunity", 20049, AFTER_NORMAL},
    {GIVE_INFECTION, "BeAftNor_Infection", 20048, AFTER_NORMAL},

    {GIVE_IMMORTAL, "BeOnDeath_Immortal", 1041, BE_SKILL_TYPE::ON_DEATH},
};

// By the number of the type; null for those that lend nothing.
constexpr auto LENT_BY_TYPE = [] {
    // One place more than MAX, so that MAX itself is a valid index. The braces set every pointer
    // to null, and the table is filled at compile time, where an index outside the array would not
    // compile.
    std::array<const LentSkill*, NumberOf(MAX) + 1> by_type{};
    for (const LentSkill& lent : LENT_SKILLS) by_type[NumberOf(lent.status)] = &lent;
    return by_type;
}();

}  // namespace

// The switch takes the types that have a class of their own, the table then takes the lenders, and
// whatever is left becomes a plain AlteredStatus. So a new counter needs only a row in
// LENT_SKILLS, while a type with new behaviour needs a case here.
AlteredStatus& MakeStatus(AlteredStatusType type, Pool& pool, const Loan& numbers) {
    switch (type) {
        // None of these three has a row in LENT_SKILLS, so without the throw they would end up as
        // plain statuses.
        case NONE:
        case COUNTER_INC_AP_ENEMY:
        case DISREGARD: throw std::logic_error(Text::Fill("Status {0} can't be given", type));
        case BLEEDING:
        case ELECTRIC_SHOCK:
        case INFECTION: return pool.Make<DotStatus>(type, numbers);
        case BURN:
        case BURN_EX:
        case POISON: return pool.Make<DrainingStatus>(type, numbers);
        case HEAL: return pool.Make<HealStatus>(type, numbers);
        case CURSE: return pool.Make<CurseStatus>(type, numbers);
        case LINK_MAIN: return pool.Make<LinkMainStatus>(type, numbers);
        case LINK_SUB: return pool.Make<LinkSubStatus>(type, numbers);
        case DMG_SPREAD: return pool.Make<SpreadStatus>(type, numbers);
        default: break;
    }
    if (LENT_BY_TYPE[NumberOf(type)]) return pool.Make<LendingStatus>(type, numbers);
    return pool.Make<AlteredStatus>(type, numbers);
}

void DotStatus::Open(BattleCaster& bc, BeChar& src_char, int affect_char_inst_id, int affect_skill_db_id,
                     int n_turn_cnt, int n_value) {
    AlteredStatus::Open(bc, src_char, affect_char_inst_id, affect_skill_db_id, n_turn_cnt, n_value);
    // The whole record is replaced first, and param then refers to the member itself. Opening a
    // status again therefore starts without the stats of an earlier giver.
    DotDamageDescParam& param = m_dot_dmgdesc_param = NatureOf(m_type);
    param.m_victim = &src_char;
    param.m_f_base_dmg = static_cast<float>(n_value);
    param.m_attacker_inst_id = affect_char_inst_id;
    // If the giver is not found, its id is still noted and its stats keep the defaults of the
    // record.
    if (const BeChar* giver = bc.GetBeCharAnySide(affect_char_inst_id)) {
        param.m_n_attacker_stat_defpr = giver->m_stat_cur_DP_P();
        param.m_f_attacker_stat_dmgincr = giver->m_stat_cur_DMG_INC();
        param.m_f_attacker_stat_crir = giver->m_stat_cur_CRI();
        param.m_f_attacker_stat_cridmgr = giver->m_stat_cur_CRI_DMG();
    }
}

// The ban is asked of the present holder, while Hurt works on the victim that Open noted. A banned
// tick yields no damage record.
std::optional<MDamageDesc> DotStatus::OnTurnStart() {
    return m_src_char->canReceiveDot() ? Hurt() : std::nullopt;
}

// The common end of ticks, broken heals and curses. It asks for no ban itself, so callers that
// must respect one check it first.
std::optional<MDamageDesc> DotStatus::Hurt() {
    return BattleFormula::GetDamageDescForDot(*m_bc, m_dot_dmgdesc_param);
}

// Both checks come before the drain, so a banned tick takes no stat either. BAN_DOT_BURN_ALL stops
// the two burns and lets poison through.
std::optional<MDamageDesc> DrainingStatus::OnTurnStart() {
    if (!m_src_char->canReceiveDot()) return std::nullopt;
    if (m_type != POISON && m_src_char->ExistsAlteredStatus(BAN_DOT_BURN_ALL)) return std::nullopt;
    Stat() = WrapSub(Stat(), m_numbers.amount);
    // Keeps the running total for Dismiss. With an amount of 50, three ticks lower the stat by 150
    // and leave 150 here.
    m_drained = WrapAdd(m_drained, m_numbers.amount);
    return Hurt();
}

// Gives back what was really taken. Amount times turns would be too much whenever a ban had
// skipped a tick.
void DrainingStatus::Dismiss() {
    Stat() = WrapAdd(Stat(), m_drained);
}

// A reference into the holder, so that ticks and dismissal change the same stat: attack for
// poison, defence for both burns.
int& DrainingStatus::Stat() const {
    return m_type == POISON ? m_src_char->m_stat_extra_AP : m_src_char->m_stat_extra_DP;
}

// The heal ban guards both outcomes: a holder that cannot be healed is not hurt through DEATH_HEAL
// either.
std::optional<MDamageDesc> HealStatus::OnTurnStart() {
    BeChar& holder = *m_src_char;
    if (holder.isDead() || !holder.canReceiveHeal()) return std::nullopt;
    const int amount = holder.ScaledRecovery(m_n_value);
    if (holder.ExistsAlteredStatus(DEATH_HEAL)) {
        // Open stored the plain payload here. It is replaced at each such tick, because the
        // holder's recovery factor can differ from one tick to the next.
        m_dot_dmgdesc_param.m_f_base_dmg = static_cast<float>(amount);
        return Hurt();
    }
    holder.RecoverHP(amount);
    // The record shows the plain amount, without the holder's factor.
    return MDamageDesc{.m_n_total_dmg = m_n_value, .m_type = DAMAGE_TYPE::HEAL, .m_dst_inst_id = holder.instanceId};
}

std::optional<MDamageDesc> CurseStatus::DismissWithDamage() {
    std::optional<MDamageDesc> damage = Hurt();
    // The curse moves on only if it did hurt. MoveOn writes the new status into the same record,
    // so the damage and the move are reported together.
    if (damage) MoveOn(*damage);
    return damage;
}

void CurseStatus::MoveOn(MDamageDesc& damage) {
    const CharList companions = m_bc->m_world.Chars(m_src_char->m_side).Where([this](const BeChar* c) {
        return c != m_src_char && !c->isCompletelyDead();
    });
    // Without a companion the curse ends here, since the draw below would have nothing to pick
    // from.
    if (companions.empty()) return;

    // The upper end must be excluded from the draw: three companions allow the indexes 0, 1 and 2.
    BeChar& next = *companions[m_bc->GetRandomNumberInRange(0, companions.size())];
    AlteredStatus& curse = MakeStatus(CURSE, OwnPool(), m_numbers);
    // The new curse gets the original number of turns, as those of this one have run out. The
    // giver stays the same, but Open reads its stats afresh.
    curse.Open(*m_bc, next, m_n_affect_char_inst_id, m_n_affect_skill_db_id, m_n_org_turn_cnt, m_n_value);
    damage.AddAlteredStatusDesc(next, curse, *m_bc);
    // Set after Open, so that this value is the one that stands. With 5 turns passed it becomes 6.
    curse.m_n_affect_start_turn = m_bc->m_world.m_n_passed_turn_count + 1;
}

void LinkMainStatus::MakeLink(int n_sub_char_inst_id) {
    // A repeated id must not raise the count, or more UnLink calls would be needed than there are
    // links.
    if (m_l_linked_sub_inst_id.Contains(n_sub_char_inst_id)) return;
    m_l_linked_sub_inst_id.push_back(n_sub_char_inst_id);
    ++m_n_linked_sub_count;
}

void LinkMainStatus::UnLink() {
    // With three links the count goes 2, 1, 0, and the third call ends the status.
    if (--m_n_linked_sub_count <= 0) m_src_char->DelAlteredStatus(*this, false, true);
}

void LinkMainStatus::Dismiss() {
    // Deleting a LINK_SUB below runs its Dismiss, which calls UnLink on the main character. The
    // flag marks that time, while the list is still being walked.
    dismissing = true;
    AlteredStatus::Dismiss();
    for (int id : m_l_linked_sub_inst_id) {
        BeChar* sub = m_bc->GetBeCharInBattle(id);
        if (sub && !sub->isCompletelyDead()) sub->DelAlteredStatus(LINK_SUB);
    }
    m_l_linked_sub_inst_id.clear();
    dismissing = false;
}

// Runs both when this link ends alone and when the main status takes it off. The integer payload
// is the main character's instance id.
void LinkSubStatus::Dismiss() {
    BeChar* main = m_bc->GetBeCharInBattle(m_n_value);
    if (main && !main->isCompletelyDead()) main->UnLink();
}

BeChar& SpreadStatus::GetSecondTarget() {
    BeChar* partner = m_bc->GetBeCharInBattle(m_n_value);
    // A remembered partner is kept even if another visible companion has since come to stand
    // before it.
    if (partner && !partner->isHide()) return *partner;

    // The holder is the starting candidate, so there is a result even when no companion qualifies.
    partner = m_src_char;
    for (BeChar* companion : m_bc->GetOwnSideCharList(m_src_char->m_side, false)) {
        const bool is_visible_in_row = companion->position().Y == m_src_char->position().Y && !companion->isHide();
        // The candidate gives way unless it stands before the companion, so between two equals the
        // later in the list wins.
        if (is_visible_in_row && !partner->StandsBefore(*companion)) partner = companion;
    }
    m_n_value = partner->instanceId;
    return *partner;
}

void LendingStatus::Apply() {
    // Relies on MakeStatus, which builds this class only for types with a row.
    const LentSkill& lent = *LENT_BY_TYPE[NumberOf(m_type)];
    // A failed lookup leaves this null, and then neither Apply nor Dismiss touches the holder's
    // skills.
    if (!m_lent_skill) m_lent_skill = m_src_char->GetSkillBaseFromString(lent.script_name);
    if (!m_lent_skill) return;

    // Works on a copy, so that a later Apply starts again from the numbers the status was built
    // with.
    Loan loan = m_numbers;
    // The AP buff of this one counter lasts as long as the counter itself.
    loan.turns = m_type == COUNTER_INC_AP ? m_n_turn_cnt : m_n_value;
    if (lent.share == Share::Payload) loan.share = m_f_percentage_value;

    // The loan is handed over after opening and before registering, so the holder's list receives
    // a skill whose numbers are complete. Character 12 and skill 300 give a reinforce count of
    // 3600.
    m_lent_skill->Open(*m_bc, *m_src_char,
                       {.lgd_id = lent.skill_id,
                        .type = lent.trigger,
                        .reinforce_count = WrapMul(m_n_affect_char_inst_id, m_n_affect_skill_db_id),
                        .need_set_arg = false});
    m_lent_skill->TakeLoan(loan);
    m_src_char->RegistSkill(*m_lent_skill);
}

// Only the registration ends. The skill object is kept, and another Apply opens and registers it
// again.
void LendingStatus::Dismiss() {
    if (m_lent_skill) m_src_char->UnRegistSkill(*m_lent_skill);
}

}  // namespace BattleEngine
