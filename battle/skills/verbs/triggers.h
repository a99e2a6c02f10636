// The bases of the BeOnBirth_, BeOnHit_ and BeOnDeath_ families.
#pragma once

#include <string_view>

#include "battle/skills/verbs/skill_verbs.h"

namespace BattleEngine::Skills {

// A skill that acts once while the battle opens, allies first. Everyone has 1 HP then, and the base HP that the birth
// skills leave becomes the maximum.
class BirthSkill : public BeOBSkillBase, protected SkillVerbs {
protected:
    BirthSkill() : SkillVerbs(static_cast<BeSkillBase&>(*this)) {}

    virtual void Perform() = 0;

    // Adds to the base AP, HP, DP or DP_P for the whole battle.
    static void Add(const Group& chars, Stat stat, Amount amount);
    // Adds a share to a base stat that is a fraction. AP and HP grow by that share of their birth value, so that such
    // raises never compound.
    static void Raise(const Group& chars, Stat stat, float share);
    int OfMyBirthHp(float share) const { return RoundUp(Self().m_stat_birth_HP * share); }

    // Gives the owner another skill for the whole battle, shown as the row with this id.
    void Learn(std::string_view script_name, int skill_id, BE_SKILL_TYPE type, const Loan& numbers);

private:
    MSkillDesc* Emit(MSkillDesc& desc) final;
};

// A skill that answers the last hit on its owner, once for all hits that came before its step.
class HitSkill : public BePSkillBase, protected SkillVerbs {
protected:
    HitSkill() : SkillVerbs(static_cast<BeSkillBase&>(*this)) {}

    virtual void Perform() = 0;

    // Null when the attacker has left the battle; the second also when it has fallen.
    BeChar* Attacker() const { return Self().LastAttacker(); }
    BeChar* StandingAttacker() const { return Group(Attacker()).Standing().First(); }
    bool WasHitBy(BE_SKILL_TYPE type) const { return Self().m_damaged_info.m_skill_type == type; }
    // Whether the hit was a normal attack or an active skill that the attacker makes at close range.
    bool WasHitInMelee() const;
    // Before shields.
    int DamageTaken() const { return Self().m_damaged_info.m_n_dmg_amount_bef_shield; }

    // Leaves unshown what the owner's skills have done so far in answer to this hit. The effects stay.
    void DropRecords() { m_drops_records = true; }

    // The numbers of a skill that a counter status lends. All 0 in a skill that comes from a table row.
    Loan loan;

private:
    void TakeLoan(const Loan& numbers) override { loan = numbers; }
    MSkillDesc* Emit(MSkillDesc& desc) final;

    bool m_drops_records = false;
};

// A skill that fires at its owner's death, once in a battle, and is used up even when it finds nobody to act on.
class DeathSkill : public BePSkillBase, protected SkillVerbs {
protected:
    DeathSkill() : SkillVerbs(static_cast<BeSkillBase&>(*this)) {}

    // A skill that is not due at a death stays armed for a later one.
    virtual bool IsDue() const { return true; }
    virtual void Perform() = 0;

private:
    MSkillDesc* Emit(MSkillDesc& desc) final;
};

// Lets an owner at 0 HP go on with 1 HP as if it had not died: its statuses stay and no revival is shown.
void CheatDeath(BeChar& owner);

}  // namespace BattleEngine::Skills
