// The words for the game's things, so that each reads the same on every screen.
#pragma once

#include <string>

#include "base/texts.h"
#include "data/local_game_data.h"

class Label;
class Node;
struct CharInfo;

// What stands before a quantity, a level, and a level that can't rise any more.
inline constexpr UiText QUANTITY_PREFIX{1049};
inline constexpr UiText LEVEL_PREFIX{1414};
inline constexpr UiText MAX_LEVEL_PREFIX{1411};

// "1,200,000", "x3" and "Lv.12".
std::string SetNumberAddComma(int64_t number);
std::string QuantityText(int64_t quantity);
std::string LevelText(int level);
// The turns that a status lasts; more than fifty count as endless.
std::string TurnsText(int turns);

std::string GetRuneStatString(bool is_percentage, float value);
std::string GetRuneName(GameData::RuneCategory category);
std::string GetRewardTierName(GameData::TierType tier, int level);
std::string GetBattleTypeLocale(GameData::CharBattleType type, bool for_description);
// The names of a character's two battle types; empty for one that it lacks.
void UpdateCharBattleTypeLabel(Label& first, Label& second, int char_id);
// Shows a group whose label tells why a character can't be spent, or hides it. True when it is busy.
bool UpdateBusyLabel(const CharInfo& character, Node& group, Label& label);

// A skill as far as it has grown, and how its text is wanted.
struct SkillWording {
    int skill_id = 0;
    int reinforcement_count = 0;
    int upgrade_count = 0;
    int mismatch_count = 0;
    bool simple = false;
    bool is_awaken_skill = false;
    GameData::SKILL_SHOW_TYPE show_type = GameData::SKILL_SHOW_TYPE::ALL;
};

// Its text with all its upgrades, and what its last upgrade alone adds.
std::string GetSkillDescription(const SkillWording& skill);
std::string GetSkillDescOnlyOnce(SkillWording skill);
