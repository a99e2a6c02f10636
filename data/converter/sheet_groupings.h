// The transforms that reshape one sheet for its table: designers write one row for each entry, tables read one row for
// each group. PreDefineFunction runs them.
#pragma once

#include "data/sheet.h"

namespace CorvaneConvertJson {

// Filters: only the enabled rows stay.
void PreDefineEventSchedule(GameData::Export& data);
void PreDefineGachaPreview(GameData::Export& data);
void PreDefineItemCombine(GameData::Export& data);
void PreDefineShop(GameData::Export& data);

// Groupings: one row for each key, which holds a list of records.
void PreDefineCharPrfMotion(GameData::Export& data);
void PreDefineEnemyGroup(GameData::Export& data);
void PreDefineEventMission(GameData::Export& data);
void PreDefineEventShop(GameData::Export& data);
void PreDefineEventTrade(GameData::Export& data);
void PreDefineExplore(GameData::Export& data);
void PreDefineGachaPickup(GameData::Export& data);
void PreDefineHotdealShop(GameData::Export& data);
void PreDefineHotTime(GameData::Export& data);
void PreDefineLevelUpPackage(GameData::Export& data);
void PreDefinePackageShop(GameData::Export& data);
void PreDefineQuestEventDungeon(GameData::Export& data);
void PreDefineStoryMenu(GameData::Export& data);
// This one also makes the id of the last row the constant LAST_GUIDE_QUEST_ID.
void PreDefineQuestGuide(GameData::Export& data);

// Groupings in two levels: one row for each key, which holds a map of such lists.
void PreDefineFestival(GameData::Export& data);
void PreDefineGuide(GameData::Export& data);
void PreDefineOpenFestival(GameData::Export& data);

}  // namespace CorvaneConvertJson
