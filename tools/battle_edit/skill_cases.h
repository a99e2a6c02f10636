// The battle log's cases: short scripts in which every character of a roster meets every other.
#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "battle/engine/battle_open_param.h"
#include "state/characters/char_info.h"

namespace SkillCases {

// A is the attacker, B the defender, and C the dummy on the other side of whoever hits it.
enum class Role { A, B, C };

struct Hit {
    Role from;
    BattleEngine::BE_SKILL_TYPE type;
    Role to;
};

struct Case {
    std::string_view description;
    // Only the last is logged.
    std::vector<Hit> hits;
};

std::span<const Case> All();
// The battle in which they run: empty, not shown, and with mana for everything.
BattleEngine::BattleOpenParam BattleParam();
// Plays a case in that battle, which must be open, and gives the text of its file. The attacker keeps its wounds and
// statuses through all its opponents. A hit that can't be made is logged and skipped.
std::string Run(const Case& played, std::span<const CharRef> roster);

}  // namespace SkillCases
