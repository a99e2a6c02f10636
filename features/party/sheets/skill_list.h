// The skills that the skill dialog lists for a character, in the order in which it shows them.
#pragma once

#include <vector>

#include "features/common/skill_text.h"

struct ListedSkill {
    SkillLevel level;
    bool is_locked = false;
    // The set of runes that grants it, if one does.
    GameData::RuneCategory rune = GameData::RuneCategory::NONE;
};

// Its own four, and that of its set of runes.
std::vector<ListedSkill> OwnSkills(const CharInfo& character);
// Those of an enemy in the stage that is being entered. One that the stage lacks is logged and has none.
std::vector<ListedSkill> StageEnemySkills(const CharInfo& enemy);
// The active ones of a raid's boss, and the passive ones, which open with its level.
std::vector<ListedSkill> RaidBossSkills(const CharInfo& boss);
