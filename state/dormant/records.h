// Questions about the player's records, and changes to them, that no screen needs today.
#pragma once

#include "state/characters/roster.h"
#include "state/characters/rune.h"
#include "state/events/hot_times.h"
#include "state/goods/inventory.h"
#include "state/goods/shop_counts.h"
#include "state/goods/stamina.h"
#include "state/modes/solo_raid.h"
#include "state/party/party_info.h"
#include "state/progress/dungeon_progress.h"
#include "state/social/chat_mgr.h"

// Whether the gain would lift the counter above what it can hold.
bool IsOverHardLimit(const Own::Stamina& counter, int delta);
// How many there are of the first held item of a category.
int GetInvenItemAmount(const Inventory& inventory, GameData::ItemCategory category);
// Whether an addition would be the first news of its tab. Artifacts have no mark in common, so theirs always is.
bool CheckNewItem(const Inventory& inventory, bool b_added, GameData::InvenCategory tab);
// Forgets the purchases in one shop.
void RemoveBoughtInfo(ShopCounts& shops, GameData::ShopType type, int unique_id);
std::vector<CharRef> GetCharInfos(const Roster& roster, GameData::ClassType class_type);
// Goes on from another comparison's result: of two runes that it found equal, the better one comes first.
int SortDefaultFunction(int n_ret, const Own::Rune& lhs, const Own::Rune& rhs);
// Whether the stage before this one has earned enough stars. Stages count from 0.
bool CheckEnterDungeonStage(const ChapterInfo& chapter, int stage_idx);
bool CheckActiveHottime(const HotTimes& hot_times, GameData::HotTimeType type);
// Ends the hot time that unlocks the star-up dungeon, when it is over.
void RefreshHotTimeForUnlock(HotTimes& hot_times);
// When the season in force ends next. Without a season it is now.
DateTime GetEndDateTime(const SoloRaid& raid);
// Heals all own characters between the fights of a crusade.
void ResetCrusadeOwnCharHp();
// Moves a member to another slot; whoever is there gets the old one. Each keeps its cell and its turn.
void ChangeSlot(PartyInfo& party, const CharInfo& member, int target_slot);
// Whether one of these lists has changed since their marks were taken off.
bool IsInRefreshChatType(const ChatMgr& chat, ChatType type);
void RemoveRefreshChatType(ChatMgr& chat, ChatType type);
