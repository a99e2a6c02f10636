/*
 * Hands deltas on to the parts of the player's state that keep them, and takes a balance from a
 * reply where that is wanted.
 */
#include "net/deltas.h"

#include <algorithm>

#include "protocol/dungeon.h"
#include "state/remote_save_data.h"

using namespace protos;

void ApplyDelta(Optional<InventoryDelta>& goods, Announce announce) {
    Player().ApplyInvenDelta(goods, announce == Announce::Yes);
}

void ApplyDelta(const Optional<QuestDelta>& quest, Announce announce) {
    Player().m_quests.ApplyQuestDelta(quest, announce == Announce::Yes);
}

void ApplyDelta(const Optional<DungeonQuestDelta>& dungeon_quest) {
    // This one is unwrapped here because the dungeons take a plain delta, not an optional one.
    if (dungeon_quest) Player().m_dungeons.ApplyEventDungeonQuestDelta(*dungeon_quest);
}

void ApplyDelta(const Optional<GuildQuestDelta>& guild_quest) {
    Player().m_guild_quests.ApplyGuildQuestDelta(guild_quest);
}

void TakeBalance(GameData::COST_TYPE paid, int64_t balance, std::initializer_list<GameData::COST_TYPE> told) {
    // With GOLD and P_ARENA in `told`, a payment in DIA leaves the wallet untouched here.
    if (std::ranges::count(told, paid) > 0) Player().wallet().SetBalance(paid, balance);
}
