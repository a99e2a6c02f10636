// What the stages need of the event dungeons.
#pragma once

#include "protocol/dungeon.h"
#include "standin/game/call.h"

namespace StandIn {

// Whether an event's battles go on now; or, if asked, the collecting of its rewards.
bool IsEventOpen(const Call& call, int schedule_id, bool with_reward_time);
// Counts a win that has brought so many new stars, and tells the points and the quests.
void CountEventClear(Call& call, int schedule_id, int new_stars, DungeonExitResponse& reply);

}  // namespace StandIn
