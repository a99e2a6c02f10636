// What a player is told who can't pay.
#pragma once

#include <cstdint>

#include "data/enums.h"

// For gold it also offers to tell where that is earned.
void TellShortage(GameData::COST_TYPE currency);
// For gold and diamonds it offers the way to the shop instead.
void OfferShopFor(GameData::COST_TYPE currency);
// Whether the wallet holds a price. If not, the player is told.
bool CanPay(GameData::COST_TYPE currency, int64_t price);
