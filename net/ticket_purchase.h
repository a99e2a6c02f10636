// The offer to buy stamina or a ticket that is missing for a battle.
#pragma once

#include <functional>

#include "data/enums.h"

// Fetches the diamond shop's counts behind the loading screen, and then makes the offer.
void VerifyBuyTicket(GameData::ItemCategory item_category, std::function<void()> act_on_success);
// Offers the diamond shop's first product of that category. A player who says yes without enough diamonds is asked
// whether to go to the shop. The action runs only after a purchase, while the loading screen is still up.
void BuyTicket(GameData::ItemCategory item_category, std::function<void()> act_on_success);
