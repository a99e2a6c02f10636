// Applying what a reply carries to the player's state. An absent delta changes nothing.
//
//     return Send(request, [](PactRewardResponse& reply) { ApplyDeltas(reply, reply.drops); });
#pragma once

#include <initializer_list>

#include "data/enums.h"
#include "protocol/deltas.h"

namespace protos {
struct DungeonQuestDelta;
}

// Whether the quests that a delta fulfils are announced.
enum class Announce { No, Yes };

// Goods are cut to what there was room for, so show that delta afterwards.
void ApplyDelta(Optional<protos::InventoryDelta>& goods, Announce announce = Announce::Yes);
void ApplyDelta(const Optional<protos::QuestDelta>& quest, Announce announce = Announce::Yes);
void ApplyDelta(const Optional<protos::DungeonQuestDelta>& dungeon_quest);
void ApplyDelta(const Optional<protos::GuildQuestDelta>& guild_quest);

// Takes the balance that is left after a purchase, if this kind of reply tells it for the currency that was paid. Any
// other currency is taken by the delta of the goods.
void TakeBalance(GameData::COST_TYPE paid, int64_t balance, std::initializer_list<GameData::COST_TYPE> told);

// Those of `quest`, `dungeon_quest` and `guild_quest` that this kind of reply has, in that order.
template <class Reply>
void ApplyDeltas(const Reply& reply, Announce announce = Announce::Yes) {
    if constexpr (requires { reply.quest; }) ApplyDelta(reply.quest, announce);
    if constexpr (requires { reply.dungeon_quest; }) ApplyDelta(reply.dungeon_quest);
    if constexpr (requires { reply.guild_quest; }) ApplyDelta(reply.guild_quest);
}

// The same after the goods, whose field has another name in every family.
template <class Reply>
void ApplyDeltas(const Reply& reply, Optional<protos::InventoryDelta>& goods, Announce announce = Announce::Yes) {
    ApplyDelta(goods, announce);
    ApplyDeltas(reply, announce);
}
