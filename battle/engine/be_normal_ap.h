// Every character's normal attack.
#pragma once

#include "battle/engine/be_p_skill_base.h"

namespace BattleEngine {

// Deals a share of its owner's AP to every enemy in the owner's area around the main target. It is the class of skill
// row 0.
class BeNormal_Ap final : public BePSkillBase {
public:
    // The owner has a main target that is still in battle.
    bool IsEmittable() const override;

private:
    MSkillDesc* Emit(MSkillDesc& desc) override;

    const float& m_f_dmg_percentage = Percentage(0);
};

}  // namespace BattleEngine
