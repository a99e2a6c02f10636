// What several features do with the player's characters.
#pragma once

#include "standin/game/call.h"

namespace StandIn {

// Uses a character up, as a material or for points. One that is locked, defends or wears anything is refused.
void SpendCharacter(Call& call, int64_t id, Optional<InventoryDelta>& delta);

}  // namespace StandIn
