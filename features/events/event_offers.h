// The packages and hot deals of events, and whether they can be bought.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/tables/event_tables.h"
#include "net/request.h"

// One offer that is paid in a currency of the game.
struct EventOffer {
    // Row `index` of a schedule's group. None for a row that it lacks, and for what is sold for money.
    static std::optional<EventOffer> Of(const GameData::JoEventScheduleRow& schedule, int index);

    // With a limit of 0 it always is.
    bool IsSoldOut() const { return BoughtOf(product) >= limit; }
    // Only gold, diamonds and arena points count.
    bool IsAffordable() const;
    Request<> Buy() const;

    // How often the player has bought a product, in whichever schedule.
    static int BoughtOf(std::string_view product);

    int schedule_id = 0;
    bool is_hot_deal = false;
    int id = 0;
    // The text by which its purchases are counted.
    std::string product;
    GameData::COST_TYPE currency{};
    int cost = 0;
    int limit = 0;
    // The table doesn't tell those of a hot deal.
    std::vector<ItemInfo> goods{};
};
