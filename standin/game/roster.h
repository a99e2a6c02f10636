// What several features do with the player's characters.
#pragma once

#include "standin/game/call.h"

namespace StandIn {

// Whether one more character finds a place.
bool HasRosterRoom(const Call& call);
// Uses a character up, as a material or for points. One that is locked, wears anything, defends in the arena or
// explores is refused.
void SpendCharacter(Call& call, int64_t id, Optional<InventoryDelta>& delta);
// Takes the gold that raising or equipping a character costs, and gives the balance.
int64_t PayForGrowth(Call& call, int gold);

}  // namespace StandIn
