// The offer to buy stamina or a ticket that is missing for a battle.
#pragma once

#include <functional>

#include "data/enums.h"
#include "platform/routine/routine.h"

// Offers the diamond shop's first product of that category. A player who says yes without enough diamonds is asked
// whether to go to the shop. The action runs only after a purchase.
Routine CoBuyTicket(GameData::ItemCategory category, std::function<void()> act_on_success);
