// The shops that take the game's own currencies: the standing ones, the limited ones, and those of event dungeons.
#pragma once

#include <cstdint>
#include <vector>

#include "net/request.h"
#include "state/goods/shop_counts.h"

// Fetches what was bought in a shop, unless that is known.
Request<> ReqShopInfo(GameData::ShopType type);
// Fetches it for these shops in any case.
Request<> ReqShopInfo(std::vector<GameData::ShopType> types);
// Buys at the table's price, of whose currency the player `has` so much, and answers the goods.
Request<protos::InventoryDelta> ReqShopBuy(GameData::ShopType type, int product_id, int64_t has,
                                           GameData::COST_TYPE cost_type, int count);

// An offer of a limited shop, as the player takes it.
struct LimitShopPurchase {
    int product_id = 0;
    protos::Item product;
    // Before and after the discount.
    int64_t full_cost = 0;
    int64_t cost = 0;
    int64_t has = 0;
    GameData::COST_TYPE cost_type{};
    int count = 1;
};

// Fetches the offers of a limited shop.
Request<protos::LimShopInfo> ReqLimitShopInfo(LimitShopType shop);
// Buys one of them. The stored offers stay as they are.
Request<> ReqLimitShopBuy(LimitShopType shop, const LimitShopPurchase& purchase);

// Fetches what was bought in an event dungeon's shop, unless that is known.
Request<> ReqDungeonShopInfo(int schedule_id);
// Buys there for the dungeon's points, at `cost` a piece, and answers the goods.
Request<protos::InventoryDelta> ReqDungeonShopBuy(int schedule_id, int product_id, int count, int cost);
