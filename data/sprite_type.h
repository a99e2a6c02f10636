// The kinds of picture that the tables name, and how a kind and an id make a sprite's name.
#pragma once

#include <string>

#include "base/enum.h"

namespace GameData {

ENUM(SpriteType, ITEM, CHAR_THUMB, CHAR_ILLUST, CHAR_ILLUST_S, ARTIFACT_WEAPON, ARTIFACT_ARMOR, SKILL_THUMB,
     CHAR_CUTSCENE, SKIN_THUMB, QUEST, SHOP_GOODS, STAGE_BOSS, TUTORIAL, STORY_THUMB, STORY_BG, GUIDE, RUNE, SOUL,
     GACHA, CHAR_ACTIVE_CUTIN, LOADING, EVENT_DUNGEON, BOSS_ACTIVE_CUTIN, BOSS_FOOTHOLD, BOSS_OBJ, BOSS_STAND,
     BOSS_THUMB, BOSS_ILLUST);

// The kind's prefix and the id, as in "char_thumb_12"; a skin id above 0 is appended after "_". Kinds whose sprites
// are named by their rows have neither prefix nor id.
std::string GetSpriteName(SpriteType type, int id, int skin_id = 0);

}  // namespace GameData
