/*
 * Joins the six family tables into one registry, built on the first call and shared afterwards.
 */
#include "battle/skills/all_skills.h"

namespace BattleEngine {

const SkillRegistry& AllSkills() {
    using namespace Skills;
    static const SkillRegistry registry(
        {ActiveFamily(), BeforeNormalFamily(), AfterNormalFamily(), OnBirthFamily(), OnHitFamily(), OnDeathFamily()});
    return registry;
}

}  // namespace BattleEngine
