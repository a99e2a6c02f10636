// The bases of the skills that are cast on a descriptor which their owner hands them.
#pragma once

#include "battle/engine/be_skill_base.h"

namespace BattleEngine {

// The normal attack, and the skills that answer a hit or a death. All of a character's skills for one trigger fill one
// descriptor, which each passes on to the next.
class BePSkillBase : public BeSkillBase {
public:
    void Open(BattleCaster& bc, BeChar& src, const SkillSetup& setup) override;

    // An on-death skill fires once, and only for a dead owner. Every other may always fire.
    bool IsEmittable() const override;

    // Makes the descriptor the current one and performs the skill on it. The cast is not counted and breaks no curse.
    MSkillDesc* Cast(MSkillDesc& prevSkillDesc);
    using BeSkillBase::Cast;

    // Set by members that fire only once.
    bool alreadyCastedSkill = false;
    // Set by members that bring their owner back, which then does not count as fallen while they may fire.
    bool isReviveSkill = false;

protected:
    // Performs the skill and returns the descriptor to go on with. Null drops what has been recorded so far.
    virtual MSkillDesc* Emit(MSkillDesc& prevSkillDesc) { return &prevSkillDesc; }
    using BeSkillBase::Emit;
};

// A skill that acts once, while the battle opens. At that time every character has 1 HP.
class BeOBSkillBase : public BePSkillBase {};

}  // namespace BattleEngine
