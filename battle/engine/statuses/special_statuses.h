// The statuses with rules of their own, and the way from a type to its class.
#pragma once

#include "battle/engine/battle_formula.h"
#include "battle/engine/be_skill_base.h"
#include "battle/engine/statuses/altered_status.h"

namespace BattleEngine {

// A new, unopened status of that type. Throws for the three types that no skill can give. Beside their payload some are
// built with numbers:
//
//     BURN, BURN_EX       amount: the defence that each tick takes
//     POISON              amount: the attack that each tick takes
//     CURSE               share: of its maximum HP that the giver loses when the curse breaks
//     IRON_WALL           amount: the defence that it trades for attack
//     RESURRECTION        turns and share: the defence buff that comes with the revival
//     COUNTER_*, GIVE_*   those of the skill that they lend
AlteredStatus& MakeStatus(AlteredStatusType type, Pool& pool, const Loan& numbers = {});

// Damage over time. It hurts by its integer payload at the start of every turn, whoever acts. It notes its victim and
// its giver's stats when it is opened: later changes to the giver do not reach it, and once stolen it still hurts its
// first holder. An electric shock also silences, and an infection passes through shields.
class DotStatus : public AlteredStatus {
public:
    using AlteredStatus::AlteredStatus;

    void Open(BattleCaster& bc, BeChar& src_char, int affect_char_inst_id, int affect_skill_db_id, int n_turn_cnt,
              int n_value) override;
    using AlteredStatus::Open;

    std::optional<MDamageDesc> OnTurnStart() override;

protected:
    std::optional<MDamageDesc> Hurt();

    DotDamageDescParam m_dot_dmgdesc_param;
};

// A burn or a poison. With every tick, before the damage, it takes defence or attack, and gives that back when it is
// dismissed. The last tick comes after the dismissal, so what that one takes is lost for good.
class DrainingStatus final : public DotStatus {
public:
    using DotStatus::DotStatus;

    std::optional<MDamageDesc> OnTurnStart() override;

private:
    void Dismiss() override;
    int& Stat() const;

    int m_drained = 0;
};

// Heals with every tick, or hurts a holder of DEATH_HEAL.
class HealStatus final : public DotStatus {
public:
    using DotStatus::DotStatus;

    std::optional<MDamageDesc> OnTurnStart() override;
};

// Does not tick. When its turns run out it hurts once, past every defence, and moves on to a random companion. When
// its holder casts an active skill before that, it breaks and hurts its giver instead.
class CurseStatus final : public DotStatus {
public:
    using DotStatus::DotStatus;

    std::optional<MDamageDesc> OnTurnStart() override { return std::nullopt; }

private:
    std::optional<MDamageDesc> DismissWithDamage() override;
    void MoveOn(MDamageDesc& damage);
};

// Its holder takes the hits on the characters linked to it, and gains its real payload as damage decrease. It ends
// when no link is left, and its own end ends all links.
class LinkMainStatus final : public AlteredStatus {
public:
    static constexpr AlteredStatusType TYPE = AlteredStatusType::LINK_MAIN;

    using AlteredStatus::AlteredStatus;

    // Counts a linked character, once.
    void MakeLink(int n_sub_char_inst_id);

    // Counts one link less. The character stays in the list, and loses whatever link it has when this one ends.
    void UnLink();

    IntList m_l_linked_sub_inst_id;
    int m_n_linked_sub_count = 0;
    bool dismissing = false;

private:
    void Dismiss() override;
};

// Hits on its holder go to the character whose instance id is its integer payload.
class LinkSubStatus final : public AlteredStatus {
public:
    static constexpr AlteredStatusType TYPE = AlteredStatusType::LINK_SUB;

    using AlteredStatus::AlteredStatus;

private:
    void Dismiss() override;
};

// Hits on its holder go to the foremost visible character of the holder's row.
class SpreadStatus final : public AlteredStatus {
public:
    static constexpr AlteredStatusType TYPE = AlteredStatusType::DMG_SPREAD;

    using AlteredStatus::AlteredStatus;

    // That character, which may be the holder. It is remembered in the integer payload while it stays and is visible.
    BeChar& GetSecondTarget();

private:
    void Dismiss() override { m_n_value = 0; }
};

// A counter or give status, which lends its holder a skill while it lasts: one of a fixed class and row, made by name.
// The skill's Loan takes its turns from the integer payload and, for most counters, its share from the real payload;
// anything else is what the status was built with. A class that the registry lacks is logged and left out.
class LendingStatus final : public AlteredStatus {
public:
    using AlteredStatus::AlteredStatus;

private:
    void Apply() override;
    void Dismiss() override;

    // Made once, so that a stolen status takes its skill along.
    Kept<BeSkillBase> m_lent_skill;
};

}  // namespace BattleEngine
