// The one tooltip, which stands beside a widget for as long as the player holds that.
//
//     HANDLER(OnHoldPress_hdb_info)(HoldButton& held) { ShowTooltipOnlyMsg(held.GetNode(), HOW_IT_WORKS); }
//     HANDLER(OnHoldRelease_hdb_info)() { HideTooltip(); }
//
// It opens towards the middle of the screen, and goes by itself when its target is hidden.
#pragma once

#include <string_view>

#include "data/battle_enums.h"
#include "data/enums.h"

class Node;
struct ItemInfo;
struct RuneLook;
struct SkillWording;

void ShowTooltipOnlyMsg(Node& target, std::string_view msg, std::string_view title = {});
void ShowTooltipItem(Node& target, const ItemInfo& item);
void ShowTooltipRune(Node& target, const RuneLook& rune);
void ShowTooltipChar(Node& target, int char_id);
// The slot decides its frame, and whether it is worded as a weapon's skill.
void ShowTooltipSkill(Node& target, SkillWording skill, GameData::SkillIndex slot);
void ShowTooltipAlteredStatus(Node& target, BattleEngine::AlteredStatusType status, int turns);
void ShowTooltipCharBattleType(Node& target, GameData::CharBattleType first,
                               GameData::CharBattleType second = GameData::CharBattleType::NONE);
// Gives the message that is shown another text.
void UpdateTooltipOnlyMsg(std::string_view msg, std::string_view title = {});
void HideTooltip();
