// Which skill each counter and give status lends, and with which numbers.
#include "battle/engine/statuses/lending_statuses.h"

#include <algorithm>

#include "battle/engine/battle_caster.h"

namespace BattleEngine {
namespace {

using enum AlteredStatusType;

// Turns a counter or give status into a real skill on its holder. Apply finds the status's row in
// the table, makes the skill by its script name, opens it for the holder, hands it the loan and
// registers it; Dismiss only unregisters it. The skill object outlives the dismissal, so a later
// Apply opens the same one again for whoever holds the status then.
constexpr BE_SKILL_TYPE ON_HIT = BE_SKILL_TYPE::ON_HIT;
constexpr BE_SKILL_TYPE AFTER_NORMAL = BE_SKILL_TYPE::AFTER_NORMAL;

// Whether the loan's share is the status's real payload, or what the status was built with.
enum class Share { Built, Payload };

struct LentSkill {
    // The search key. Only the first match is used, so a type should have one row.
    AlteredStatusType status;
    std::string_view script_name;
    // Not unique: the three recovery counters share 20018, and stun and bleeding share 20012. The
    // script name tells them apart.
    int skill_id;
    BE_SKILL_TYPE trigger;
    // Rows that leave this out keep the share that the status was built with.
    Share share = Share::Built;
};

// Every type built on LendingStatus needs a row here, since Apply uses the search result without
// testing for a miss.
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

}  // namespace

void LendingStatus::Apply() {
    const LentSkill& lent = *std::ranges::find(LENT_SKILLS, m_type, &LentSkill::status);
    if (!m_lent_skill) m_lent_skill = m_src_char->GetSkillBaseFromString(lent.script_name);
    // The status itself stays on the holder, but lends nothing, and Dismiss skips it by the same
    // null test.
    if (!m_lent_skill) return;

    // Works on a copy, so that each Apply starts from the numbers the status was built with.
    // Opened for 3 turns with a payload of 2, a status lends 2 turns, but COUNTER_INC_AP lends 3.
    Loan loan = m_loan;
    // The AP buff of this one counter lasts as long as the counter itself.
    loan.turns = m_type == COUNTER_INC_AP ? m_n_turn_cnt : m_n_value;
    // Replaces the share alone; a second share or an amount from the constructor still reaches the
    // skill.
    if (lent.share == Share::Payload) loan.share = m_f_percentage_value;

    // The reinforce count is the giver's id times its skill's id, so it varies with both but isn't
    // unique: 2 by 6 and 3 by 4 both give 12.
    m_lent_skill->Open(*m_bc, *m_src_char,
                       {.lgd_id = lent.skill_id,
                        .type = lent.trigger,
                        .reinforce_count = WrapMul(m_n_affect_char_inst_id, m_n_affect_skill_db_id),
                        .need_set_arg = false});
    m_lent_skill->TakeLoan(loan);
    // Comes last, so that the holder files a skill that is already opened and carries its loan.
    m_src_char->RegistSkill(*m_lent_skill);
}

// Unregisters from the current holder, so it must run before Reset points the status at another
// one.
void LendingStatus::Dismiss() {
    if (m_lent_skill) m_src_char->UnRegistSkill(*m_lent_skill);
}

}  // namespace BattleEngine
