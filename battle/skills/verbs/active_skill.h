// The base of the BeActive_ family.
#pragma once

#include "battle/skills/verbs/skill_verbs.h"

namespace BattleEngine::Skills {

// A mana skill. It aims, which fills `area`, and then performs. Its hits are the cast itself; what it does through
// Before() and After() happens just as much at once, but is shown before or after them.
class ActiveSkill : public BeASkillBase, protected SkillVerbs {
protected:
    ActiveSkill() : SkillVerbs(static_cast<BeSkillBase&>(*this)) {}

    // Finds the targets. A skill that finds none to aim at is not cast.
    virtual bool Aim() { return AimAtMainTarget(); }
    virtual void Perform() = 0;

    // The ways to aim. Closest and farthest go by columns; within one, the owner's row comes first, then those above.
    bool AimAtMainTarget();
    bool AimAtClosest() { return AimByDistance(+1); }
    bool AimAtFarthest() { return AimByDistance(-1); }
    bool AimWithoutArea();
    // Fills `area` anew, after something that changes who takes its hits.
    void FindArea();

    // Those who take the area's hits, one for each character in it.
    Group Enemies() const { return Group(area); }

    Effects Before() { return Effects(*this, &BeforePart()); }
    Effects After() { return Effects(*this, &AfterPart()); }

    // The enemies in the skill's area around the main target.
    TargetList area;

private:
    MSkillDesc* Emit() final;
    bool AimByDistance(int sign);
};

}  // namespace BattleEngine::Skills
