// Every skill class of the game, by its script name.
//
// Each family has one file, with its members in the order of their names and their table at its end. A member names
// its arguments, the statuses that it declares, and what it does in the words of verbs/.
//
// Some members do odd things: they strike their own side, never clear a flag or leave an argument unused. A replay or
// an arena result must come out the same on every peer, so these are rules of the game, not faults to be mended.
#pragma once

#include <span>

#include "battle/engine/skill_registry.h"

namespace BattleEngine {

// The registry to make a BattleCaster with.
const SkillRegistry& AllSkills();

namespace Skills {

std::span<const SkillEntry> ActiveFamily();
std::span<const SkillEntry> BeforeNormalFamily();
std::span<const SkillEntry> AfterNormalFamily();
std::span<const SkillEntry> OnBirthFamily();
std::span<const SkillEntry> OnHitFamily();
std::span<const SkillEntry> OnDeathFamily();

}  // namespace Skills
}  // namespace BattleEngine
