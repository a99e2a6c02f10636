// The look-up of skill classes by name.
#include "battle/engine/skill_registry.h"

#include "battle/engine/be_normal_ap.h"

namespace BattleEngine {

// Maps script names to functions that make the skills. The engine's own normal attack goes in
// first, then the families' tables in the order given, so a family cannot use that name again.
SkillRegistry::SkillRegistry(std::initializer_list<std::span<const SkillEntry>> tables) {
    static constexpr SkillEntry ENGINE_SKILLS[] = {SKILL(BeNormal_Ap)};
    Add(ENGINE_SKILLS);
    for (std::span<const SkillEntry> table : tables) Add(table);
}

void SkillRegistry::Add(std::span<const SkillEntry> table) {
    for (const SkillEntry& entry : table) m_makers.Add(entry.script_name, entry.make);
}

BeSkillBase* SkillRegistry::Make(std::string_view script_name, Pool& pool) const {
    const SkillMaker* make = m_makers.Find(script_name);
    // An unknown name leaves the pool untouched. Nobody holds a new skill yet, so the caller has
    // to put it in a Kept before the next Sweep.
    return make ? &(*make)(pool) : nullptr;
}

std::vector<std::string_view> SkillRegistry::Names() const {
    std::vector<std::string_view> names;
    for (const auto& [name, make] : m_makers) names.push_back(name);
    return names;
}

}  // namespace BattleEngine
