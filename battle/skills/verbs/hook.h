// The bases of the BeBefNor_ and BeAftNor_ families.
#pragma once

#include "battle/skills/verbs/skill_verbs.h"

namespace BattleEngine::Skills {

// A skill that runs around its owner's normal attack and records in a part of that attack's descriptor.
class Hook : public BeAXSkillBase, protected SkillVerbs {
protected:
    Hook() : SkillVerbs(static_cast<BeSkillBase&>(*this)) {}

    // The enemies in the attack's area, and those who take their hits.
    TargetList AttackTargets() const;
    Group AttackArea() const { return Group(AttackTargets()); }

    // Removes a status and readies it for the owner, with its full turn count. False when it stays with its holder.
    bool TakeAway(BeChar& holder, AlteredStatus& status) const;

    // Adds to the turns that statuses have left. It leaves no record but has the statuses drawn again.
    void Lengthen(const Group& holders, StatusFilter filter, int turns) const;
    void Lengthen(AlteredStatus& status, int turns) const;
};

// A hook that acts before the attack, adds to the damage of each of its hits, or both.
class BeforeHook : public Hook {
protected:
    virtual void Perform() {}
    // Counts only when it is above 0.
    virtual float AddedDamage(const BeChar& /*victim*/) const { return 0; }

    // Makes the part before the attack and shows it under this skill's name, unless an earlier hook has made it. Only
    // statuses can be recorded without it; they then make a part that bears no name.
    void Announce(BE_SKILL_TYPE type = BE_SKILL_TYPE::BEFORE_NORMAL);

    // Adds damage that is above 0, and answers whether it was.
    static bool AddTo(WorkingHit& hit, float damage);

    void OnBeforeDamageFormula(BeChar& victim, WorkingHit& hit) override { AddTo(hit, AddedDamage(victim)); }

private:
    void OnBeforeNormalSkillCast(MSkillDesc& attack) final;
};

// A hook that acts after the attack.
class AfterHook : public Hook {
protected:
    virtual void Perform() = 0;

    // Makes the part after the attack, as BeforeHook::Announce makes the one before it.
    void Announce();

    // The attack's damage records, and whom they hit: who was hit twice is met twice.
    const DamageList& Hits() const { return CastDesc().m_dmg_order.m_l_dmgs; }
    Group Victims() const;
    // Those who were hit critically, each once.
    Group CriticalVictims() const;

private:
    void OnAfterNormalSkillCast(MSkillDesc& attack) final;
};

}  // namespace BattleEngine::Skills
