// Using a consumable, from the request to the reward.
#pragma once

#include <functional>

#include "data/item_info.h"
#include "platform/routine/routine.h"

namespace protos {
struct InventoryDelta;
}

// Uses so many of an item, after the player's choice where it offers one. The action runs as soon as they are spent.
Routine CoUseItem(ItemInfo item, int count, std::function<void()> on_used);
// Reveals the rare characters or artifacts that a box has given, and then shows all of it as a reward.
Routine CoPresentGain(ItemInfo box, protos::InventoryDelta gain, std::function<void()> before_reward = {});
