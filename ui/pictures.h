// The pictures of the game's things, so that each looks the same on every screen. A sprite that is only given a name
// must draw from "atl_ui_main".
#pragma once

#include <string>
#include <string_view>

#include "data/local_game_data.h"

class AssistantPanel;
class Button;
class Node;
class Sprite;

// Gives a sprite its picture and shows it. With an empty atlas name it draws nothing.
void SetAtlasToSprite(Sprite& sprite, std::string_view atlas_name, std::string_view sprite_name);
// The same over frames, for a large picture. The panel doesn't close meanwhile; of several calls the last one counts.
void SetAtlasToSpriteAsync(Sprite& sprite, std::string atlas_name, std::string sprite_name, AssistantPanel& panel);
// The picture of a row; nothing for none.
void SetSpriteAutoDecide(Sprite& sprite, const GameData::JoItemInfoRow* item);
void SetSpriteAutoDecide(Sprite& sprite, const GameData::JoSkillDataRow* skill);
void SetSpriteAutoDecide(Sprite& sprite, const GameData::JoAlteredStatusRow* status);
void SetAtlasToSpriteForChar(Sprite& sprite, GameData::SpriteType type, int char_id, int skin_id = 0);
void SetAtlasToSpriteForCharAsync(Sprite& sprite, GameData::SpriteType type, int char_id, int skin_id,
                                  AssistantPanel& panel);
void SetAtlasToSpriteForBoss(Sprite& sprite, GameData::SpriteType type, int boss_id);
void SetAtlasToSpriteForRune(Sprite& sprite, GameData::RuneCategory sign);
void SetAtlasToSpriteForQuest(Sprite& sprite, std::string_view clear_terms);
// The points of an event, from its own atlas.
void SetCurrencyIconEvent(Sprite& sprite, std::string_view event_atlas_name);

// Colours a frame.
void UpdateRarity(Sprite& frame, GameData::Rarity rarity);
void UpdateStarSprite(Sprite& sprite, GameData::Rarity rarity, int stars);
void UpdateFootholdSprite(Sprite& sprite, GameData::Rarity rarity);
// A class without an icon leaves the sprite as it is.
void UpdateClassSprite(Sprite& sprite, GameData::ClassType class_type);
void UpdateClassForRender(Sprite& sprite, GameData::ClassType class_type);
void UpdateSkillFrameByType(Sprite& frame, GameData::SkillIndex slot);
// Shows a battle type, or hides the sprite for NONE; the second form does so for a character's two.
void UpdateBattleTypeSprite(Sprite& sprite, GameData::CharBattleType type, bool simple);
void UpdateCharBattleTypeSprite(Sprite& first, Sprite& second, int char_id, bool simple);
// Lets a button take touches, or greys it out and lets them through.
void SetButtonState(Button& button, bool on);

std::string_view GetRaritySpriteName(GameData::Rarity rarity);
std::string_view GetClassIconSpriteName(GameData::ClassType class_type);
std::string_view GetClassBlurSpriteName(GameData::ClassType class_type);
std::string GetBattleTypeSpriteName(GameData::CharBattleType type, bool simple);
std::string_view GetRewardTierSpriteName(GameData::TierType tier);
// Whether a skin only recolours its character.
bool CheckAnotherSkin(int skin_id);
