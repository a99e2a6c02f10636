/*
 * Sends the requests that use, sell and combine items and that buy room, and writes the replies
 * into the player's state. The messages tell the server what the client believes the player has,
 * next to what is wanted. The function given to Send runs on the reply, changes inventory, wallet
 * or profile, and forms the answer for the caller.
 */
#include "net/goods/item_requests.h"

#include "data/local_game_data.h"
#include "net/deltas.h"
#include "net/send.h"
#include "protocol/item.h"
#include "state/remote_save_data.h"

using namespace protos;

Request<InventoryDelta> ReqInvenItemUse(const std::string& rcode, int count, const std::string& chosen_rcode) {
    ItemUseRequest message{.item_id = rcode, .has = Player().inventory.GetInvenItemAmount(rcode), .howmany = count};
    // The choice goes out with a quantity of 1 whatever `count` is; without a choice `want` stays
    // unset.
    if (!chosen_rcode.empty()) message.want = Item{.item_id = chosen_rcode, .quantity = 1};
    return Send(message, [](ItemUseResponse& reply) {
        ApplyDeltas(reply, reply.delta);
        return OrEmpty(reply.delta);
    });
}

Request<> ReqItemSell(const std::string& rcode, int amount, int held) {
    const ItemSellRequest message{.items = {{.item_id = rcode, .howmany = amount, .has = held}}};
    return Send(message, [](ItemSellResponse& reply) {
        ApplyDelta(reply.selled);
        // The reply brings the balance after the sale and not the gain, so it is set and not
        // added.
        Player().wallet().SetGold(reply.gold);
    });
}

Request<Item> ReqItemCombine(int combine_id, const std::vector<ItemInfo>& materials, int count, int64_t need_gold) {
    ItemCombineRequest message{
        .recipe_id = combine_id, .count = count, .need_gold = need_gold, .has_gold = Player().wallet().gold()};
    for (const ItemInfo& material : materials) {
        // With a count of 3, a material of quantity 5 is sent as 15.
        message.items.push_back({.item_id = material.m_rcode,
                                 .howmany = count * material.m_n_quantity,
                                 .has = Player().inventory.GetInvenItemAmount(material.m_rcode)});
    }
    // Settled before sending, from the balance the message names. With 500 gold and a need of 500,
    // a reply of 0 becomes the new balance; with 800 gold it would be passed over.
    return Send(message, [takes_all_gold = need_gold == message.has_gold](ItemCombineResponse& reply) {
        // Otherwise a balance of 0 means that none was told.
        if (reply.gold > 0 || takes_all_gold) Player().wallet().SetGold(reply.gold);
        ApplyDelta(reply.delta);
        const std::vector<Item>& made = OrEmpty(reply.delta).item_added;
        // Only the first added item is answered, though the whole delta has been applied.
        return made.empty() ? Item() : made.front();
    });
}

Request<> ReqInvenBuy(GameData::ContentsType contents_type, int count) {
    using InvenType = InventoryBuyRequest::InvenType;
    const bool for_chars = contents_type == GameData::ContentsType::GATE;
    const GameData::JoConstDataRow& constants = Tables().ConstData();
    const InventoryBuyRequest message{
        .what = for_chars ? InvenType::Character : InvenType::Rune,
        .cost = for_chars ? constants.m_n_gate_inventory_dia : constants.m_n_rune_inventory_dia,
        .has = Player().wallet().diamondTotal(),
        .count = count};
    // The room comes from the table and not from the reply: 2 steps of 5 add 10 once the server
    // has agreed.
    const int room = count * (for_chars ? constants.m_n_gate_inventory_add : constants.m_n_rune_inventory_add);
    return Send(message, [for_chars, room](InventoryBuyResponse& reply) {
        Player().wallet().ApplyRemainDia(reply.dia);
        ::UserProfile& profile = Player().profile();
        (for_chars ? profile.m_n_total_char_inven_count : profile.m_n_total_rune_inven_count) += room;
    });
}
