// The base of the hooks around a normal attack.
#pragma once

#include "battle/engine/be_skill_base.h"

namespace BattleEngine {

// The values of one hit of a normal attack, before the formula uses them.
struct WorkingHit {
    // What a hook adds here is shown as added damage.
    float f_base_dmg = 0;
    int n_extra_dp_p = 0;
    BaseDmgType base_dmg_type = BaseDmgType::NORMAL;
    bool b_ignore_dp = false;
    bool b_ignore_shield = false;
    bool b_must_cri = false;
};

// A skill of type BEFORE_NORMAL or AFTER_NORMAL. Every hook of a character gets all three calls, in the order of the
// character's list, and overrides those that it needs.
class BeAXSkillBase : public BeSkillBase {
public:
    // Before the attack, with its still empty descriptor.
    virtual void OnBeforeNormalSkillCast(MSkillDesc& /*skillDesc*/) {}

    // For each of its hits, with the values that earlier hooks have left.
    virtual void OnBeforeDamageFormula(BeChar& /*target*/, WorkingHit& /*hit*/) {}

    // After the attack, unless its owner has fallen.
    virtual void OnAfterNormalSkillCast(MSkillDesc& /*skillDesc*/) {}
};

}  // namespace BattleEngine
