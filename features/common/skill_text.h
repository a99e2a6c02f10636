// How far a skill is raised, and the text that goes with that.
#pragma once

#include <string>

#include "data/enums.h"

struct CharInfo;
namespace GameData {
struct JoCharAllyMasterRow;
}

// A skill that nobody has raised, such as a raid boss's, is `SkillLevel{id}`.
struct SkillLevel {
    // 0 is no skill.
    int skill_id = 0;
    GameData::SkillIndex slot = GameData::SkillIndex::ACTIVE;
    int reinforcements = 0;
    int upgrades = 0;
    // The foreign pieces of the weapon artifact.
    int mismatches = 0;

    // The weapon's skill, while the weapon has no piece.
    bool IsLocked() const { return slot == GameData::SkillIndex::AWAKEN && reinforcements + mismatches < 1; }
};

// The skill in a slot of a table row at a level: the awakening, or for the weapon's skill its matching pieces.
SkillLevel SkillAt(const GameData::JoCharAllyMasterRow& row, GameData::SkillIndex slot, int level, int mismatches = 0);
// The same as a character has it now.
SkillLevel SkillOf(const CharInfo& character, GameData::SkillIndex slot);

// The name of one of a character's six fates.
std::string GetFateName(int char_id, int index);
std::string SkillName(int skill_id);
// In a line or two, and in full.
std::string ShortSkillText(const SkillLevel& skill);
std::string FullSkillText(const SkillLevel& skill);
// The mana that screens show for an active skill.
int SkillCost(int skill_id);
