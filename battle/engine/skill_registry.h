// The closed list of skill classes that a table row can name.
#pragma once

#include <initializer_list>
#include <span>
#include <string_view>

#include "base/registry.h"
#include "battle/engine/be_skill_base.h"

namespace BattleEngine {

using SkillMaker = BeSkillBase& (*)(Pool& pool);

// A script name and the way to make its class.
struct SkillEntry {
    std::string_view script_name;
    SkillMaker make;
};

template <class Skill>
BeSkillBase& MakeSkill(Pool& pool) {
    return pool.Make<Skill>();
}

// The entry of a class under its own name, for a family's table: {SKILL(BeOnHit_Blind), SKILL(BeOnHit_Charm)}.
#define SKILL(Class) ::BattleEngine::SkillEntry(#Class, &::BattleEngine::MakeSkill<Class>)

// Finds skill classes by their exact script names. The engine knows only the normal attack; all others come in the
// tables of their families, gathered by whoever makes the caster.
class SkillRegistry {
public:
    // Throws when a name comes twice.
    explicit SkillRegistry(std::initializer_list<std::span<const SkillEntry>> tables = {});

    // Adds one more table.
    void Add(std::span<const SkillEntry> table);

    // A new, unopened skill of that class, or null.
    BeSkillBase* Make(std::string_view script_name, Pool& pool) const;

    bool Contains(std::string_view script_name) const { return m_makers.Find(script_name) != nullptr; }
    size_t size() const { return m_makers.size(); }

    // All script names, sorted.
    std::vector<std::string_view> Names() const;

private:
    Registry<SkillMaker> m_makers;
};

}  // namespace BattleEngine
