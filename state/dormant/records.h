// Questions about the player's records, and changes to them, that no screen needs today.
#pragma once

#include "state/events/hot_times.h"
#include "state/goods/stamina.h"
#include "state/modes/solo_raid.h"
#include "state/party/party_info.h"
#include "state/progress/dungeon_progress.h"
#include "state/social/chat_mgr.h"

// Whether the gain would lift the counter above what it can hold.
bool IsOverHardLimit(const Own::Stamina& counter, int delta);
// Whether the stage before this one has earned enough stars. Stages count from 0.
bool CheckEnterDungeonStage(const ChapterInfo& chapter, int stage_idx);
bool CheckActiveHottime(const HotTimes& hot_times, GameData::HotTimeType type);
// When the season in force ends next. Without a season it is now.
DateTime GetEndDateTime(const SoloRaid& raid);
// Heals all own characters between the fights of a crusade.
void ResetCrusadeOwnCharHp();
// Moves a member to another slot; whoever is there gets the old one. Each keeps its cell and its turn.
void ChangeSlot(PartyInfo& party, const CharInfo& member, int target_slot);
// Whether one of these lists has changed since their marks were taken off.
bool IsInRefreshChatType(const ChatMgr& chat, ChatType type);
void RemoveRefreshChatType(ChatMgr& chat, ChatType type);
