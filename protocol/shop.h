// The standing shops. A request names the price that the client expects and the balance that it `has`; a reply tells
// the balance that `remains`.

#pragma once

#include "protocol/common.h"
#include "protocol/deltas.h"
#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// Asks what was bought in some shops, named as in "SHOP_GUILD".
struct ShopInfoRequest {
    MESSAGE(ShopInfoRequest);
    POSTED_TO("api/shop/info", ShopInfoResponse);
    std::string FIELD(shop_id, 1);
    std::vector<std::string> FIELD(shop_ids, 2);
};

// The reply: an entry for each product that was bought.
struct ShopInfoResponse {
    // The purchases of one product.
    struct detail {
        MESSAGE(detail);
        int FIELD(prod_id, 1);
        int FIELD(bought, 2);
        Optional<Timestamp> FIELD(last, 3);
        std::string FIELD(shop_id, 4);
    };

    MESSAGE(ShopInfoResponse);
    ResultCode FIELD(result, 1);
    std::vector<detail> FIELD(details, 2);
};

// Buys some units of a product.
struct ShopBuyRequest {
    MESSAGE(ShopBuyRequest);
    POSTED_TO("api/shop/buy", ShopBuyResponse);
    std::string FIELD(shop_id, 1);
    int FIELD(prod_id, 2);
    int64_t FIELD(cost, 3);  // of one unit
    int64_t FIELD(has, 4);
    int FIELD(howmany, 5);
};

// The reply: the goods.
struct ShopBuyResponse {
    MESSAGE(ShopBuyResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(bought, 2);
    int64_t FIELD(remains, 3);
    Optional<GuildQuestDelta> FIELD(guild_quest, 4);
    Optional<EventMissionDelta> FIELD(event_mission, 5);
};

// The offers of one limited shop, which hold until `next_refresh`.
struct LimShopInfo {
    // One offer.
    struct Product {
        MESSAGE(Product);
        int FIELD(product_id, 1);
        Optional<Item> FIELD(product, 2);
        int FIELD(stock, 3);
        int FIELD(bought, 4);
        Optional<Item> FIELD(cost, 5);  // before the discount; its id names the currency
        int FIELD(discount, 6);         // per cent
    };

    MESSAGE(LimShopInfo);
    std::vector<Product> FIELD(products, 2);
    Optional<Timestamp> FIELD(refreshed, 3);
    Optional<Timestamp> FIELD(next_refresh, 4);
    Optional<DailyOccur> FIELD(reset, 5);
};

// Asks for the offers of a limited shop.
struct LimShopInfoRequest {
    MESSAGE(LimShopInfoRequest);
    POSTED_TO("api/limshop/info", LimShopInfoResponse);
    int FIELD(limshop_id, 1);
};

// The reply: the offers.
struct LimShopInfoResponse {
    MESSAGE(LimShopInfoResponse);
    ResultCode FIELD(result, 1);
    Optional<LimShopInfo> FIELD(info, 2);
    bool FIELD(refreshed, 3);
};

// Buys an offer of a limited shop.
struct LimShopBuyRequest {
    MESSAGE(LimShopBuyRequest);
    POSTED_TO("api/limshop/buy", LimShopBuyResponse);
    int FIELD(limshop_id, 1);
    int FIELD(product_id, 2);
    Optional<Item> FIELD(product, 3);
    int64_t FIELD(fullcost, 4);
    int64_t FIELD(cost, 5);  // after the discount
    int64_t FIELD(has, 6);
    int FIELD(howmany, 7);
};

// The reply: the goods.
struct LimShopBuyResponse {
    MESSAGE(LimShopBuyResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(bought, 2);
    int64_t FIELD(remains, 3);
    Optional<EventMissionDelta> FIELD(event_mission, 4);
};

// Buys new offers for diamonds.
struct LimShopResetRequest {
    MESSAGE(LimShopResetRequest);
    POSTED_TO("api/limshop/reset", LimShopResetResponse);
    int FIELD(limshop_id, 1);
    int FIELD(dia, 2);
    int FIELD(has_dia, 3);
};

// The reply: the new offers and the diamonds left.
struct LimShopResetResponse {
    MESSAGE(LimShopResetResponse);
    ResultCode FIELD(result, 1);
    Optional<LimShopInfo> FIELD(info, 2);
    int FIELD(dia, 3);
    Optional<EventMissionDelta> FIELD(event_mission, 4);
};

// No path: asks what was bought today in the diamond shop.
struct DiaShopInfoRequest {
    MESSAGE(DiaShopInfoRequest);
};

// The reply: a counter for each product.
struct DiaShopInfoResponse {
    // The purchases of one product.
    struct Product {
        MESSAGE(Product);
        int FIELD(id, 1);
        Optional<DailyOccur> FIELD(occur, 2);
    };

    MESSAGE(DiaShopInfoResponse);
    ResultCode FIELD(result, 1);
    std::vector<Product> FIELD(product, 2);
};

// No path: buys in the diamond shop.
struct DiaShopBuyRequest {
    MESSAGE(DiaShopBuyRequest);
    int FIELD(id, 1);
    int FIELD(dia, 2);
    int FIELD(has_dia, 3);
    int FIELD(full_dia, 4);
};

// The reply: the goods.
struct DiaShopBuyResponse {
    // A new reading of stamina or of a ticket.
    struct StaminaOrTicket {
        MESSAGE(StaminaOrTicket);
        std::string FIELD(item_id, 1);
        Optional<Stamina> FIELD(stamina, 2);
    };

    MESSAGE(DiaShopBuyResponse);
    ResultCode FIELD(result, 1);
    int FIELD(dia, 2);
    int64_t FIELD(gold, 3);
    Optional<StaminaOrTicket> FIELD(staminaOrTicket, 4);
    Optional<InventoryDelta> FIELD(bought, 5);
    int FIELD(more_char_slot, 6);
    int FIELD(more_arti_slot, 7);
    Optional<EventMissionDelta> FIELD(event_mission, 8);
    Optional<DailyOccur> FIELD(occur, 30);
};

// The offers of the soul shop, and the points to pay them with.
struct SoulShopInfo {
    // One offer.
    struct Product {
        MESSAGE(Product);
        int FIELD(product_id, 1);
        Optional<Item> FIELD(product, 2);
        int FIELD(stock, 3);
        int FIELD(bought, 4);
        int FIELD(cost, 5);
    };

    MESSAGE(SoulShopInfo);
    Optional<Timestamp> FIELD(when, 1);
    std::vector<Product> FIELD(products, 2);
    int FIELD(soul_point, 3);
    Optional<Timestamp> FIELD(soul_point_expire, 4);
};

// No path: asks for the offers of the soul shop.
struct SoulShopInfoRequest {
    MESSAGE(SoulShopInfoRequest);
};

// The reply: the offers.
struct SoulShopInfoResponse {
    MESSAGE(SoulShopInfoResponse);
    ResultCode FIELD(result, 1);
    Optional<SoulShopInfo> FIELD(info, 2);
};

// No path: buys with soul points.
struct SoulShopBuyRequest {
    MESSAGE(SoulShopBuyRequest);
    int FIELD(product_id, 1);
    Optional<Item> FIELD(product, 2);
    int FIELD(cost, 3);
    int FIELD(has, 4);
    int FIELD(howmany, 5);
};

// The reply: the goods and the points left.
struct SoulShopBuyResponse {
    MESSAGE(SoulShopBuyResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(bought, 2);
    int FIELD(soul_point_remains, 3);
    Optional<Timestamp> FIELD(soul_point_expire, 4);
};

}  // namespace protos
