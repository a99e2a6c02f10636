// The transforms that enrich one sheet from others, so that a table finds in one sheet what the designers keep in
// several. PreDefineFunction runs them.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "data/sheet.h"

namespace CorvaneConvertJson {

// CHAR_ALLY gets "skin_data" and "skill_tree": the character's rows of CHAR_SKIN and of CHAR_AWAKEN_SKILL_TREE.
void PreDefineCharSkinToCharAlly(GameData::Export& data);
void PreDefineSkillTreeToCharAlly(GameData::Export& data);
// CHAR_ALLY gets one boss character for each raid season.
void PreDefineSoloRaidToCharAlly(GameData::Export& data);
// CHAR_SKIN gets "skin_stat": the constant for the skin's kind.
void PreDefineCharSkin(GameData::Export& data);
// CHAPTER_STAGE gets "drop_reward_rcodes", its best five drops, or for a rune stage the signs in "drop_reward_runes".
void PreDefineStageDropRewards(GameData::Export& data);
// ITEM_INFO gets "goto_stage_id": the ids of the stages that its "goto" names as kind-chapter-stage.
void PreDefineStageIdForInventory(GameData::Export& data);
// PACT gets "pact_term": the pact's rows of PACT_TERM.
void PreDefinePact(GameData::Export& data);
// DATA_CONST gets the rows of DATA_CONST_DIA_COST.
void PreDefineDataConstDiaCost(GameData::Export& data);
// DATA_CONST gets MAX_LOGOUT_STORY: how many stories have a name that begins with "logout".
void PreDefineStoryLogout(GameData::Export& data);

// Splits the two sheets of skill texts into one sheet for each awakening stage. A cell holds the text of stage 0
// between two "!", that of stage 1 between two "@" and that of stage 2 between two "#".
void PreDefineSkillLocale(GameData::Export& data);

// What stands between the first start marker and the last end marker, with the span of any markers inside it replaced
// by "|". Empty when a marker is missing; none when the end does not follow the start.
std::optional<std::string> GetSubstringByString(std::string_view start, std::string_view end, std::string_view text);

}  // namespace CorvaneConvertJson
