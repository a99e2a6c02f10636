/*
 * Fetches what was bought in the shops and sends purchases, while keeping the counts in m_shop
 * current without asking the server each time. A fetch opens a shop's entry and fills it, after
 * which KnowsCounts lets later fetches end at once. A purchase adds to an entry that exists; a
 * refusal as sold out puts the entry in doubt, so the next fetch asks the server again. Limited
 * shops take no part in this: their offers are fetched and stored on each call.
 */
#include "net/goods/shop_requests.h"

#include <optional>

#include "base/log.h"
#include "base/numbers.h"
#include "data/local_game_data.h"
#include "net/deltas.h"
#include "net/send.h"
#include "protocol/dungeon.h"
#include "state/remote_save_data.h"

using namespace protos;
using GameData::COST_TYPE;
using GameData::ShopType;
using enum GameData::COST_TYPE;
using enum GameData::ShopType;

namespace {

// A purchase opens no entry, so a shop that was bought from but not fetched still counts as
// unknown here.
bool KnowsCounts(ShopType type, int schedule_id = 0) {
    const BoughtInfo* shop = Player().m_shop.Find(type, schedule_id);
    return shop && !shop->m_b_in_doubt;
}

void TakeCounts(ShopType type, const ShopInfoResponse& reply) {
    // The entry is opened even if the reply names no product of this shop, so a shop where nothing
    // was bought is known afterwards too.
    BoughtInfo& shop = Player().m_shop.Open(type);
    shop.m_b_in_doubt = false;
    for (const ShopInfoResponse::detail& bought : reply.details) {
        // One reply can cover several shops, and TakeCounts runs once for each of them, so the
        // details of the others are skipped.
        if (bought.shop_id != NameOf(type)) continue;
        shop.Product(bought.prod_id) = {bought.prod_id, bought.bought, SecondsOf(bought.last)};
    }
}

// Counts that have not been fetched yet will come with this purchase in them.
void CountPurchase(BoughtInfo* shop, int product_id, int count, int64_t time) {
    // The product's record is replaced as a whole, time included. With 3 bought before and 2 now,
    // it holds 5.
    if (shop) shop->Product(product_id) = {product_id, WrapAdd(shop->BoughtCount(product_id), count), time};
}

// What the client still offers can't be sold out.
auto DoubtIfSoldOut(ShopType type, int schedule_id = 0) {
    // Type and id are copied, since the lambda outlives this call. The entry is looked up only
    // when the refusal arrives, as it may have been opened or dropped in the meantime.
    return [=](const auto& reply) {
        BoughtInfo* shop = Player().m_shop.Find(type, schedule_id);
        if (shop && reply.result == ResultCode::SHOP_SOLD_OUT) shop->m_b_in_doubt = true;
    };
}

// SHOP_EVENT has its prices in a table of its own. An id without a row gives no price, which
// ReqShopBuy turns into a refusal before anything is sent.
std::optional<int> PriceOf(ShopType type, int product_id) {
    if (type == SHOP_EVENT) {
        if (const auto* row = Tables().GetShopEventdata(product_id)) return row->m_n_cost;
    } else if (const auto* row = Tables().GetShopRow(product_id)) {
        return row->m_n_sell_cost;
    }
    return std::nullopt;
}

// The lambda copies the view but not its characters, so the text must outlive the request, as a
// literal does.
auto LogRefusalOf(std::string_view method) {
    return [method](const auto& reply) { Log::Error("{0} Error, Result : {1}", method, reply.result); };
}

}  // namespace

Request<> ReqShopInfo(ShopType type) {
    // The vector picks the overload that fetches in any case.
    return KnowsCounts(type) ? Request<>::Done() : ReqShopInfo(std::vector{type});
}

Request<> ReqShopInfo(std::vector<ShopType> types) {
    ShopInfoRequest message;
    for (const ShopType type : types) message.shop_ids.emplace_back(NameOf(type));
    return Send(message, [types](ShopInfoResponse& reply) {
        for (const ShopType type : types) TakeCounts(type, reply);
    });
}

Request<InventoryDelta> ReqShopBuy(ShopType type, int product_id, int64_t has, COST_TYPE cost_type, int count) {
    const std::optional<int> price = PriceOf(type, product_id);
    if (!price) return Request<InventoryDelta>::Refused(ResultCode::BAD_REQUEST, ShopBuyRequest::PATH);

    // The price is not multiplied: 3 pieces at 50 go out as a cost of 50 and a howmany of 3.
    const ShopBuyRequest message{
        .shop_id = std::string(NameOf(type)), .prod_id = product_id, .cost = *price, .has = has, .howmany = count};
    // `sent` is set before sending, so the purchase is recorded with the client's time of asking
    // and not that of the reply.
    const auto apply = [=, sent = UtilityTime::curUnixTime()](ShopBuyResponse& reply) {
        ApplyDelta(reply.bought);
        TakeBalance(cost_type, reply.remains, {DIA, P_ARENA, P_CRUSADE, P_ARTI, P_GUILD});
        ApplyDeltas(reply);
        CountPurchase(Player().m_shop.Find(type), product_id, count, sent);
        return OrEmpty(reply.bought);
    };
    return Send(message, apply, DoubtIfSoldOut(type));
}

Request<LimShopInfo> ReqLimitShopInfo(LimitShopType shop) {
    const auto apply = [=](LimShopInfoResponse& reply) {
        Player().m_shop.SetLimitShop(shop, OrEmpty(reply.info));
        return OrEmpty(reply.info);
    };
    return Send(LimShopInfoRequest{.limshop_id = NumberOf(shop)}, apply, LogRefusalOf("ReqLimitShopInfo"));
}

Request<> ReqLimitShopBuy(LimitShopType shop, const LimitShopPurchase& purchase) {
    const LimShopBuyRequest message{.limshop_id = NumberOf(shop),
                                    .product_id = purchase.product_id,
                                    .product = purchase.product,
                                    .fullcost = purchase.full_cost,
                                    .cost = purchase.cost,
                                    .has = purchase.has,
                                    .howmany = purchase.count};
    // Only the currency is copied, since `purchase` is a reference that may be gone when the reply
    // comes.
    const auto apply = [cost_type = purchase.cost_type](LimShopBuyResponse& reply) {
        ApplyDeltas(reply, reply.bought);
        TakeBalance(cost_type, reply.remains, {GOLD, DIA});
    };
    return Send(message, apply, LogRefusalOf("ReqLimitShopBuy"));
}

Request<> ReqDungeonShopInfo(int schedule_id) {
    // All event dungeons share the type SHOP_EVENT, so it takes the schedule id to tell their
    // counts apart.
    if (KnowsCounts(SHOP_EVENT, schedule_id)) return Request<>::Done();
    return Send(DungeonShopInfoRequest{.schedule_id = schedule_id}, [=](DungeonShopInfoResponse& reply) {
        BoughtInfo& shop = Player().m_shop.Open(SHOP_EVENT, schedule_id);
        shop.m_b_in_doubt = false;
        for (const DungeonShopInfoResponse::Product& product : OrEmpty(reply.shop).products) {
            // No time of purchase is kept for these shops: only the count is written here, and
            // ReqDungeonShopBuy records a time of 0.
            shop.Product(product.id).m_n_bought_count = product.buy;
        }
    });
}

Request<InventoryDelta> ReqDungeonShopBuy(int schedule_id, int product_id, int count, int cost) {
    const DungeonShopBuyRequest message{.schedule_id = schedule_id,
                                        .product_id = product_id,
                                        .howmany = count,
                                        .cost = cost,
                                        .has = Player().m_dungeons.GetEventDungeonInfo(schedule_id).m_n_point};
    const auto apply = [=](DungeonShopBuyResponse& reply) {
        ApplyDeltas(reply, reply.drops);
        // The reply tells the points that are left, so they replace the stored ones and `cost` is
        // not subtracted here.
        Player().m_dungeons.GetEventDungeonInfo(schedule_id).m_n_point = OrEmpty(reply.point).point;
        CountPurchase(Player().m_shop.Find(SHOP_EVENT, schedule_id), product_id, count, 0);
        return OrEmpty(reply.drops);
    };
    return Send(message, apply, DoubtIfSoldOut(SHOP_EVENT, schedule_id));
}
