// The stores that events open: their shop, their exchange, packages and hot deals.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/item_info.h"
#include "net/request.h"
#include "protocol/common.h"

// Fetches how often the offers of some events' shops or exchanges were taken.
Request<> ReqEventShopInfo(std::vector<int> schedule_ids);
Request<> ReqEventTradeInfo(std::vector<int> schedule_ids);
// Buys at `cost` a piece, of whose currency the player `has` so much.
Request<> ReqEventShopBuy(int schedule_id, int shop_id, int64_t cost, int64_t has, GameData::COST_TYPE cost_type,
                          int count);
// Trades so many times. The materials are those of one trade.
Request<> ReqEventTradeBuy(int schedule_id, int trade_id, const std::vector<ItemInfo>& materials, int count);

// Fetches the counts of all running pop-up stores. Without one it ends at once.
Request<> RefreshPopupStoreBuyCount();
// Its two steps. The first empties the list to which the second adds.
Request<> ReqPackageInfo(std::vector<int> schedule_ids);
Request<> ReqHotdealShopInfo(std::vector<int> schedule_ids);
// Each buys one. What costs neither gold nor diamonds is paid in arena points.
Request<> ReqPackageBuy(int schedule_id, std::string package, int64_t cost, GameData::COST_TYPE cost_type);
Request<> ReqHotDealBuy(int schedule_id, int product_id, protos::Item cost, GameData::COST_TYPE cost_type);
