// Damage and healing over time, and the curse.
#pragma once

#include "battle/engine/battle_formula.h"
#include "battle/engine/statuses/altered_status_base.h"

namespace BattleEngine {

// Hurts by its integer payload at the start of every turn, whoever acts. It notes its victim and its giver's stats
// when it is opened: later changes to the giver do not reach it, and once stolen it still hurts its first holder.
class AlteredStatusDot : public AlteredStatusBase {
public:
    void Open(BattleCaster& bc, BeChar& src_char, int affect_char_inst_id, int affect_skill_db_id, int n_turn_cnt,
              int n_value) override;
    using AlteredStatusBase::Open;

    std::optional<MDamageDesc> OnTurnStart() override;

    DotDamageDescParam m_dot_dmgdesc_param;

protected:
    explicit AlteredStatusDot(AlteredStatusType type) : AlteredStatusBase(type) {}

    std::optional<MDamageDesc> Hurt();
};

using AlteredStatusBleeding = StatusOf<AlteredStatusType::BLEEDING, AlteredStatusDot>;
// Also silences.
using AlteredStatusElectricShock = StatusOf<AlteredStatusType::ELECTRIC_SHOCK, AlteredStatusDot>;
// Passes through shields.
using AlteredStatusInfection = StatusOf<AlteredStatusType::INFECTION, AlteredStatusDot>;

// Takes defence with every tick, before the damage, and gives it back when it is dismissed. The last tick comes after
// the dismissal, so what that one takes is lost for good.
class BurningStatus : public AlteredStatusDot {
public:
    std::optional<MDamageDesc> OnTurnStart() override;

    int m_n_dec_defr;
    int m_n_stored_dec_defr = 0;

protected:
    explicit BurningStatus(AlteredStatusType type, int decDefrValue = 0)
        : AlteredStatusDot(type), m_n_dec_defr(decDefrValue) {}

private:
    void Dismiss() override;
};

using AlteredStatusBurn = StatusOf<AlteredStatusType::BURN, BurningStatus>;
// Ignores defence.
using AlteredStatusBurnEx = StatusOf<AlteredStatusType::BURN_EX, BurningStatus>;

// Takes attack in the way that a burn takes defence.
class AlteredStatusPoison final : public StatusOf<AlteredStatusType::POISON, AlteredStatusDot> {
public:
    explicit AlteredStatusPoison(int decAtkValue = 0) : m_n_dec_atk(decAtkValue) {}

    std::optional<MDamageDesc> OnTurnStart() override;

    int m_n_dec_atk;
    int m_n_stored_dec_atk = 0;

private:
    void Dismiss() override;
};

// Heals with every tick, or hurts a holder of DEATH_HEAL.
class AlteredStatusHeal final : public StatusOf<AlteredStatusType::HEAL, AlteredStatusDot> {
public:
    std::optional<MDamageDesc> OnTurnStart() override;
};

// Does not tick. When its turns run out it hurts once, past every defence, and moves on to a random companion. When
// its holder casts an active skill before that, it breaks and hurts its giver instead.
class AlteredStatusCurse final : public StatusOf<AlteredStatusType::CURSE, AlteredStatusDot> {
public:
    explicit AlteredStatusCurse(float f_dmg_value = 0) : m_f_self_dmg(f_dmg_value) {}

    std::optional<MDamageDesc> OnTurnStart() override { return std::nullopt; }

    // The share of its maximum HP that the giver loses when the curse breaks.
    float m_f_self_dmg;

private:
    std::optional<MDamageDesc> DismissWithDamage() override;
    void MoveOn(MDamageDesc& damage);
};

}  // namespace BattleEngine
