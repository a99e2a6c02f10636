// The statuses that do nothing themselves: marks that the turn rule, the formulas and the skills look for.
#pragma once

#include "battle/engine/statuses/altered_status_base.h"

namespace BattleEngine {

// The holder cannot act. Every hit on the stunned is critical, the frozen cannot be healed, any hit ends sleep.
using AlteredStatusStun = StatusOf<AlteredStatusType::STUN>;
using AlteredStatusFreezing = StatusOf<AlteredStatusType::FREEZING>;
using AlteredStatusSleep = StatusOf<AlteredStatusType::SLEEP>;

// Its sides change places; its hooks do not run; its areas shrink to one cell; every hit on it is critical.
using AlteredStatusCharm = StatusOf<AlteredStatusType::CHARM>;
using AlteredStatusSilence = StatusOf<AlteredStatusType::SILENCE>;
using AlteredStatusBlind = StatusOf<AlteredStatusType::BLIND>;
using AlteredStatusWeaken = StatusOf<AlteredStatusType::WEAKEN>;

// The holder is never a main target and draws no hit from others, but areas still reach it.
class AlteredStatusHide final : public StatusOf<AlteredStatusType::HIDE> {
public:
    // The last one of a side cannot hide.
    bool IsApplyable() const override;
};

// The holder takes every hit of an area in which it stands.
using AlteredStatusProvoke = StatusOf<AlteredStatusType::PROVOKE>;

// TARGET_ONLY without TARGET keeps all damage away; ACTIVE_ONLY all hits but those of ACTIVE skills.
using AlteredStatusTarget = StatusOf<AlteredStatusType::TARGET>;
using AlteredStatusTargetOnly = StatusOf<AlteredStatusType::TARGET_ONLY>;
using AlteredStatusActiveOnly = StatusOf<AlteredStatusType::ACTIVE_ONLY>;

// The holder's HP does not fall below 1.
using AlteredStatusImmortal = StatusOf<AlteredStatusType::IMMORTAL>;

// Marks that only skills read.
using AlteredStatusIronbloodWill = StatusOf<AlteredStatusType::IRONBLOOD_WILL>;
using AlteredStatusBerserker = StatusOf<AlteredStatusType::BERSERKER>;

// Brings the holder back once, with its real payload as the share of HP, and with a defence buff when it has turns.
class AlteredStatusResurrection final : public StatusOf<AlteredStatusType::RESURRECTION> {
public:
    explicit AlteredStatusResurrection(int n_dp_turn = 0, float f_dp_value = 0)
        : m_n_dp_turn(n_dp_turn), m_f_dp_value(f_dp_value) {}

    int m_n_dp_turn;
    float m_f_dp_value;
};

// Shields of so many points, and of so many hits. The hits of a holder of SHIELD_DISREGARD pass through both.
using AlteredStatusShieldAddHp = StatusOf<AlteredStatusType::SHIELD_ADD_HP>;
using AlteredStatusShieldCount = StatusOf<AlteredStatusType::SHIELD_COUNT>;
using AlteredStatusShieldDisRegard = StatusOf<AlteredStatusType::SHIELD_DISREGARD>;

// The damage over time that the holder gives is stronger, or lasts longer; that which it takes is stronger.
using AlteredStatusIncDotDmg = StatusOf<AlteredStatusType::INC_DOT_DMG>;
using AlteredStatusIncDotTime = StatusOf<AlteredStatusType::INC_DOT_TIME>;
using AlteredStatusDecDotImmunity = StatusOf<AlteredStatusType::DEC_DOT_IMMUNITY>;

// Heals on the holder are multiplied by the sum of the real payloads; or they hurt it.
using AlteredStatusIncRecovery = StatusOf<AlteredStatusType::INC_RECOVERY>;
using AlteredStatusDeathHeal = StatusOf<AlteredStatusType::DEATH_HEAL>;

// Bans that keep new statuses away. What is already held stays, but banned ticks and heals do nothing.
using AlteredStatusBanBuff = StatusOf<AlteredStatusType::BAN_BUFF>;
using AlteredStatusBanDebuff = StatusOf<AlteredStatusType::BAN_DEBUFF>;
using AlteredStatusBanDot = StatusOf<AlteredStatusType::BAN_DOT>;
using AlteredStatusBanHeal = StatusOf<AlteredStatusType::BAN_HEAL>;
using AlteredStatusBanMez = StatusOf<AlteredStatusType::BAN_MEZ>;
using AlteredStatusBanBlind = StatusOf<AlteredStatusType::BAN_BLIND>;
using AlteredStatusBanCharm = StatusOf<AlteredStatusType::BAN_CHARM>;
using AlteredStatusBanSilence = StatusOf<AlteredStatusType::BAN_SILENCE>;
using AlteredStatusBanStun = StatusOf<AlteredStatusType::BAN_STUN>;
using AlteredStatusBanDecDotImmunity = StatusOf<AlteredStatusType::BAN_DEC_DOT_IMMUNITY>;
using AlteredStatusBanDotBurnAll = StatusOf<AlteredStatusType::BAN_DOT_BURN_ALL>;
using AlteredStatusBanImmunity = StatusOf<AlteredStatusType::ALL_BAN_IMMUNITY>;

// The holder's hits are not reflected; are not answered; it answers no hit itself; it takes no extra hits.
using AlteredStatusBanReflect = StatusOf<AlteredStatusType::BAN_REFLECT>;
using AlteredStatusBanCounter = StatusOf<AlteredStatusType::BAN_COUNTER>;
using AlteredStatusBanCounterEnemy = StatusOf<AlteredStatusType::BAN_COUNTER_ENEMY>;
using AlteredStatusBanExtradmg = StatusOf<AlteredStatusType::BAN_EXTRADMG>;

// Closes the list of types, and is never given.
using AlteredStatusMax = StatusOf<AlteredStatusType::MAX>;

}  // namespace BattleEngine
