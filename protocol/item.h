// Using, selling and combining items, and buying room. A request's `has` is what the client believes the player owns; a
// reply's `gold` and `dia` are balances.

#pragma once

#include "protocol/common.h"
#include "protocol/deltas.h"
#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// Uses an item.
struct ItemUseRequest {
    MESSAGE(ItemUseRequest);
    POSTED_TO("api/item/use", ItemUseResponse);
    std::string FIELD(item_id, 1);
    int FIELD(has, 2);
    int FIELD(param, 3);
    Optional<Item> FIELD(want, 4);  // the reward chosen with a choice ticket
    int FIELD(howmany, 5);
};

// The reply: what was used up and what it gave.
struct ItemUseResponse {
    MESSAGE(ItemUseResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(delta, 2);
    Optional<QuestDelta> FIELD(quest, 3);
};

// Sells items for gold.
struct ItemSellRequest {
    // One kind of item to sell.
    struct Which {
        MESSAGE(Which);
        std::string FIELD(item_id, 1);
        int FIELD(howmany, 2);
        int FIELD(has, 3);
    };

    MESSAGE(ItemSellRequest);
    POSTED_TO("api/item/sell", ItemSellResponse);
    std::vector<Which> FIELD(items, 1);
};

// The reply: what was sold.
struct ItemSellResponse {
    MESSAGE(ItemSellResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(selled, 2);
    int64_t FIELD(earned, 3);
    int64_t FIELD(gold, 4);
};

// Combines materials by a recipe.
struct ItemCombineRequest {
    // One material.
    struct Which {
        MESSAGE(Which);
        std::string FIELD(item_id, 1);
        int FIELD(howmany, 2);  // for the whole order
        int FIELD(has, 3);
    };

    MESSAGE(ItemCombineRequest);
    POSTED_TO("api/item/combine", ItemCombineResponse);
    int FIELD(recipe_id, 1);
    std::vector<Which> FIELD(items, 2);
    int FIELD(count, 3);
    int64_t FIELD(need_gold, 4);
    int64_t FIELD(has_gold, 5);
};

// The reply: what was used up and what was made.
struct ItemCombineResponse {
    MESSAGE(ItemCombineResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(delta, 2);
    int64_t FIELD(gold, 3);
};

// Buys more room for diamonds.
struct InventoryBuyRequest {
    // Which room grows.
    NESTED_ENUM(InvenType, Character, Rune);

    MESSAGE(InventoryBuyRequest);
    POSTED_TO("api/inven/buy", InventoryBuyResponse);
    InvenType FIELD(what, 1);
    int64_t FIELD(cost, 2);  // of one step
    int64_t FIELD(has, 3);
    int FIELD(count, 4);
};

// The reply: the diamonds left.
struct InventoryBuyResponse {
    MESSAGE(InventoryBuyResponse);
    ResultCode FIELD(result, 1);
    int64_t FIELD(dia, 2);
    Optional<EventMissionDelta> FIELD(event_mission, 3);
};

}  // namespace protos
