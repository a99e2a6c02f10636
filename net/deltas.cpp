#include "net/deltas.h"

#include "protocol/dungeon.h"
#include "state/remote_save_data.h"

using namespace protos;

void ApplyDelta(Optional<InventoryDelta>& goods, Announce announce) {
    Player().ApplyInvenDelta(goods, announce == Announce::Yes);
}

void ApplyDelta(const Optional<QuestDelta>&, Announce) {}

void ApplyDelta(const Optional<DungeonQuestDelta>& dungeon_quest) {
    if (dungeon_quest) Player().dungeons.ApplyEventDungeonQuestDelta(*dungeon_quest);
}

void ApplyDelta(const Optional<GuildQuestDelta>&) {}
