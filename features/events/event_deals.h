// The offers of an event's shop and of its exchange: how many are left, and how many the player can take.
#pragma once

#include <cstdint>
#include <optional>

#include "data/tables/event_tables.h"

// How often an offer can still be taken; none when it has no limit.
using DealsLeft = std::optional<int>;

DealsLeft LeftOf(const GameData::EventShop& offer, int schedule_id);
DealsLeft LeftOf(const GameData::EventTrade& trade, int schedule_id);

// Whether it is one of the three currencies of events.
bool IsEventPoint(GameData::COST_TYPE currency);
// What the player holds. Only gold, diamonds and event points count.
int64_t GetCurrentCurrency(GameData::COST_TYPE currency);
// The most that is left and that the player can pay for.
int MostToTake(const GameData::EventShop& offer, int schedule_id);
int MostToTake(const GameData::EventTrade& trade, int schedule_id);
