// The counter and give statuses, which lend their holder a skill while they last.
#pragma once

#include "battle/engine/be_skill_base.h"
#include "battle/engine/statuses/altered_status_base.h"

namespace BattleEngine {

// Builds a skill of a fixed class and row, by name, and files it with its holder. The skill's Loan takes its turns
// from the integer payload and, for most counters, its share from the real payload; anything else is given to the
// constructor: NewStatus<AlteredStatusGiveBurn>(Loan{.share = damage, .amount = defence}). A class that the registry
// lacks is logged and left out.
class LendingStatus : public AlteredStatusBase {
public:
    // What it was built with.
    Loan m_loan;

protected:
    explicit LendingStatus(AlteredStatusType type, const Loan& loan = {}) : AlteredStatusBase(type), m_loan(loan) {}

private:
    void Apply() override;
    void Dismiss() override;

    // Made once, so that a stolen status takes its skill along.
    Ref<BeSkillBase> m_lent_skill;
};

// Counters, which lend an on-hit skill. These need nothing beyond their payload.
using AlteredStatusCounterAttack = StatusOf<AlteredStatusType::COUNTER_ATTACK, LendingStatus>;
using AlteredStatusCounterAttackDp = StatusOf<AlteredStatusType::COUNTER_ATTACK_DP, LendingStatus>;
using AlteredStatusCounterAttackMaxHp = StatusOf<AlteredStatusType::COUNTER_ATTACK_MAX_HP, LendingStatus>;
using AlteredStatusCounterSilence = StatusOf<AlteredStatusType::COUNTER_SILENCE, LendingStatus>;
using AlteredStatusCounterBlind = StatusOf<AlteredStatusType::COUNTER_BLIND, LendingStatus>;
using AlteredStatusCounterCharm = StatusOf<AlteredStatusType::COUNTER_CHARM, LendingStatus>;
using AlteredStatusCounterHeal = StatusOf<AlteredStatusType::COUNTER_HEAL, LendingStatus>;
using AlteredStatusCounterReflect = StatusOf<AlteredStatusType::COUNTER_REFLECT, LendingStatus>;
using AlteredStatusCounterRecovery = StatusOf<AlteredStatusType::COUNTER_RECOVERY, LendingStatus>;
using AlteredStatusCounterRecoveryAoe = StatusOf<AlteredStatusType::COUNTER_RECOVERY_AOE, LendingStatus>;
using AlteredStatusCounterRecoveryEnemy = StatusOf<AlteredStatusType::COUNTER_RECOVERY_ENEMY, LendingStatus>;
using AlteredStatusCounterDelBuff = StatusOf<AlteredStatusType::COUNTER_DEL_BUFF, LendingStatus>;
using AlteredStatusCounterDelHeal = StatusOf<AlteredStatusType::COUNTER_DEL_DOT_HEAL, LendingStatus>;
// Built with a second share: the damage added against tankers, the share of the damage that heals.
using AlteredStatusCounterAttackDpTanker = StatusOf<AlteredStatusType::COUNTER_ATTACK_DP_TANKER, LendingStatus>;
using AlteredStatusCounterAttackBloodsucking = StatusOf<AlteredStatusType::COUNTER_ATTACK_BLOODSUCKING, LendingStatus>;
// Built with an amount: penetration, defence, shield charges.
using AlteredStatusCounterAttackIgnoredp = StatusOf<AlteredStatusType::COUNTER_ATTACK_IGNOREDP, LendingStatus>;
using AlteredStatusCounterIncDpTurn = StatusOf<AlteredStatusType::COUNTER_INC_DP_TURN, LendingStatus>;
using AlteredStatusCounterDecDpTurn = StatusOf<AlteredStatusType::COUNTER_DEBUFF_DEC_DP, LendingStatus>;
using AlteredStatusCounterShieldCount = StatusOf<AlteredStatusType::COUNTER_SHIELD_COUNT, LendingStatus>;
// Built with a share.
using AlteredStatusCounterIncAp = StatusOf<AlteredStatusType::COUNTER_INC_AP, LendingStatus>;
using AlteredStatusCounterIncDmgDecAlly = StatusOf<AlteredStatusType::COUNTER_INC_DMG_DEC_ALLY, LendingStatus>;
using AlteredStatusCounterShieldAddHp = StatusOf<AlteredStatusType::COUNTER_SHIELD_ADD_HP, LendingStatus>;
using AlteredStatusCounterIncCriDmgAlly = StatusOf<AlteredStatusType::COUNTER_INC_CRI_DMG_ALLY, LendingStatus>;
using AlteredStatusCounterIncCriAlly = StatusOf<AlteredStatusType::COUNTER_INC_CRI_ALLY, LendingStatus>;
using AlteredStatusCounterDecDotImmunity = StatusOf<AlteredStatusType::COUNTER_DEC_DOT_IMMUNITY, LendingStatus>;
// Built with both shares: the poison's damage and its AP decrease.
using AlteredStatusCounterPoison = StatusOf<AlteredStatusType::COUNTER_POISON, LendingStatus>;

// Give statuses, which lend an after-normal hook. These need nothing beyond their payload.
using AlteredStatusGiveBloodsucking = StatusOf<AlteredStatusType::GIVE_BLOODSUCKING, LendingStatus>;
using AlteredStatusGiveStun = StatusOf<AlteredStatusType::GIVE_STUN, LendingStatus>;
using AlteredStatusGiveWeaken = StatusOf<AlteredStatusType::GIVE_WEAKEN, LendingStatus>;
using AlteredStatusGiveShieldDisRegard = StatusOf<AlteredStatusType::GIVE_SHIELD_DISREGARD, LendingStatus>;
using AlteredStatusGiveDelBuff = StatusOf<AlteredStatusType::GIVE_DEL_BUFF, LendingStatus>;
using AlteredStatusGiveDelHeal = StatusOf<AlteredStatusType::GIVE_DEL_DOT_HEAL, LendingStatus>;
// Built with a share.
using AlteredStatusGiveBleeding = StatusOf<AlteredStatusType::GIVE_BLEEDING, LendingStatus>;
using AlteredStatusGiveElectricShock = StatusOf<AlteredStatusType::GIVE_ELECTRIC_SHOCK, LendingStatus>;
using AlteredStatusGiveDecDotImmunity = StatusOf<AlteredStatusType::GIVE_DEC_DOT_IMMUNITY, LendingStatus>;
using AlteredStatusGiveInfection = StatusOf<AlteredStatusType::GIVE_INFECTION, LendingStatus>;
// Built with a share and an amount: the burn's damage and its defence decrease.
using AlteredStatusGiveBurn = StatusOf<AlteredStatusType::GIVE_BURN, LendingStatus>;
using AlteredStatusGiveBurnEx = StatusOf<AlteredStatusType::GIVE_BURN_EX, LendingStatus>;

// Lends the on-death skill that keeps its holder alive once.
using AlteredStatusGiveImmortal = StatusOf<AlteredStatusType::GIVE_IMMORTAL, LendingStatus>;

}  // namespace BattleEngine
