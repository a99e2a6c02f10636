// Which of its areas a character attacks.
#pragma once

#include <span>

#include "data/tables/character_tables.h"

namespace GameData {

// Of a character's two areas for one side, the one that applies at an awakening; 0 for none. Without a period the first
// one always does.
inline int AreaIdAt(std::span<const int> aoe_ids, const SkillTree& tree, int awaken) {
    const size_t index = tree.aoe_awaken_period > 0 && awaken >= tree.aoe_awaken_period ? 1 : 0;
    return index < aoe_ids.size() ? aoe_ids[index] : 0;
}

}  // namespace GameData
