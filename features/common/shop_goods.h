// What the standing shops sell, and who may buy how much of it.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/texts.h"
#include "base/utility_time.h"
#include "data/enums.h"
#include "data/item_info.h"
#include "data/tables/shop_tables.h"

// A shop. Only that of an event has a schedule.
struct ShopId {
    bool IsEvent() const { return type == GameData::ShopType::SHOP_EVENT; }

    GameData::ShopType type{};
    int schedule_id = 0;
};

// One product, from whichever table, with what the player has bought of it.
struct ShopProduct {
    std::string Name() const;
    // The character on the goods: of a skin its wearer, of soul stones their owner. Else 0.
    int CharId() const;
    // 0 unless the goods are a skin.
    int SkinId() const;
    bool IsSoldOut() const;
    // Whether it is bought without a choice of the count.
    bool IsSoldSingly() const;
    // The most that one purchase can take with so much of the currency.
    int MostToBuy(int64_t balance) const;
    // Whether its count is waiting to start again, and for how long yet.
    bool AwaitsReset() const { return reset != ResetTimeType::NONE && bought > 0; }
    TimeSpan TimeToReset() const;

    ShopId shop{};
    int id = 0;
    ItemInfo goods;
    GameData::COST_TYPE currency{};
    int price = 0;
    // 0 is none.
    int limit = 0;
    ResetTimeType reset = ResetTimeType::NONE;
    std::string atlas_name;
    std::string sprite_name;
    int bought = 0;
    int64_t last_bought_time = 0;
};

// In the order of the table.
std::vector<ShopProduct> ProductsOf(ShopId shop);
// How much the player holds of what a shop takes.
int64_t GetCurrentCost(ShopId shop);

// What keeps goods from being bought so many times.
enum class NoRoom { NONE, STACK, ROSTER };
NoRoom CheckRoomFor(const ItemInfo& goods, int count);
