// The shops that an event opens: its own shop, its exchange, hot deals and packages. A request names the price that the
// client expects and the balance that it `has`.

#pragma once

#include "protocol/common.h"
#include "protocol/deltas.h"
#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// Asks what was bought in some events' shops.
struct EventShopInfoRequest {
    MESSAGE(EventShopInfoRequest);
    POSTED_TO("api/event/shop/event/info", EventShopInfoResponse);
    std::vector<int> FIELD(schedule_id, 1);
};

// The reply: the counts.
struct EventShopInfoResponse {
    // The purchases of one entry.
    struct Bought {
        MESSAGE(Bought);
        int FIELD(schedule_id, 1);
        int FIELD(shop_id, 2);
        int FIELD(count, 3);
    };

    MESSAGE(EventShopInfoResponse);
    ResultCode FIELD(result, 1);
    std::vector<Bought> FIELD(bought, 2);
};

// Buys in an event's shop.
struct EventShopBuyRequest {
    MESSAGE(EventShopBuyRequest);
    POSTED_TO("api/event/shop/event/buy", EventShopBuyResponse);
    int FIELD(schedule_id, 1);
    int FIELD(shop_id, 2);
    int64_t FIELD(cost, 3);  // of one purchase
    int64_t FIELD(has, 4);
    int FIELD(howmany, 5);
};

// The reply: the goods and the balance left.
struct EventShopBuyResponse {
    MESSAGE(EventShopBuyResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(drops, 2);
    int64_t FIELD(remains, 3);
    Optional<EventMissionDelta> FIELD(event_mission, 4);
};

// Asks what was traded in some events' exchanges.
struct EventTradeInfoRequest {
    MESSAGE(EventTradeInfoRequest);
    POSTED_TO("api/event/trade/info", EventTradeInfoResponse);
    std::vector<int> FIELD(schedule_id, 1);
};

// The reply: the counts.
struct EventTradeInfoResponse {
    // The trades of one entry.
    struct Traded {
        MESSAGE(Traded);
        int FIELD(schedule_id, 1);
        int FIELD(trade_id, 2);
        int FIELD(count, 3);
    };

    MESSAGE(EventTradeInfoResponse);
    ResultCode FIELD(result, 1);
    std::vector<Traded> FIELD(traded, 2);
};

// Trades materials for an item.
struct EventTradeBuyRequest {
    // One material.
    struct Which {
        MESSAGE(Which);
        std::string FIELD(item_id, 1);
        int FIELD(howmany, 2);  // for one trade
        int FIELD(has, 3);
    };

    MESSAGE(EventTradeBuyRequest);
    POSTED_TO("api/event/trade/buy", EventTradeBuyResponse);
    int FIELD(schedule_id, 1);
    int FIELD(trade_id, 2);
    std::vector<Which> FIELD(items, 3);
    int FIELD(howmany, 4);
};

// The reply: what was given and taken.
struct EventTradeBuyResponse {
    MESSAGE(EventTradeBuyResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(drops, 2);
    Optional<EventMissionDelta> FIELD(event_mission, 3);
};

// Asks which hot deals were bought.
struct HotdealShopInfoRequest {
    MESSAGE(HotdealShopInfoRequest);
    POSTED_TO("api/event/shop/hotdeal/info", HotdealShopInfoResponse);
    std::vector<int> FIELD(schedule_ids, 1);
};

// The reply: the counts.
struct HotdealShopInfoResponse {
    // The purchases of one deal.
    struct Bought {
        MESSAGE(Bought);
        int FIELD(schedule_id, 1);
        int FIELD(product_id, 2);
        int FIELD(bought, 3);
    };

    MESSAGE(HotdealShopInfoResponse);
    ResultCode FIELD(result, 1);
    std::vector<Bought> FIELD(bought, 2);
};

// Buys a hot deal.
struct HotdealShopBuyRequest {
    MESSAGE(HotdealShopBuyRequest);
    POSTED_TO("api/event/shop/hotdeal/buy", HotdealShopBuyResponse);
    int FIELD(schedule_id, 1);
    int FIELD(product_id, 2);
    Optional<Item> FIELD(cost, 3);  // its id names the currency
    int64_t FIELD(has, 4);
};

// The reply: the goods and the balance left.
struct HotdealShopBuyResponse {
    MESSAGE(HotdealShopBuyResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(drops, 2);
    int64_t FIELD(remains, 3);
    Optional<EventMissionDelta> FIELD(event_mission, 4);
};

// Asks which packages were bought.
struct PackageShopInfoRequest {
    MESSAGE(PackageShopInfoRequest);
    POSTED_TO("api/event/shop/package/info", PackageShopInfoResponse);
    std::vector<int> FIELD(schedule_ids, 1);
};

// The reply: the counts.
struct PackageShopInfoResponse {
    // The purchases of one package since its last reset.
    struct Bought {
        MESSAGE(Bought);
        int FIELD(schedule_id, 1);
        std::string FIELD(package, 2);
        int FIELD(bought, 3);
        Optional<Timestamp> FIELD(end_at, 4);
        Optional<Timestamp> FIELD(last_bought_at, 5);
    };

    MESSAGE(PackageShopInfoResponse);
    ResultCode FIELD(result, 1);
    std::vector<Bought> FIELD(bought, 2);
};

// Buys a package.
struct PackageShopBuyRequest {
    MESSAGE(PackageShopBuyRequest);
    POSTED_TO("api/event/shop/package/buy", PackageShopBuyResponse);
    int FIELD(schedule_id, 1);
    std::string FIELD(package, 2);
    int64_t FIELD(cost, 3);
    int64_t FIELD(has, 4);
};

// The reply: the goods and the balance left.
struct PackageShopBuyResponse {
    MESSAGE(PackageShopBuyResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(drops, 2);
    int64_t FIELD(cur, 3);
    Optional<EventMissionDelta> FIELD(event_mission, 4);
};

}  // namespace protos
