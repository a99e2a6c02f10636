// The limited shops: ten offers each, drawn from a list at the hours of LIMIT_SHOP_TIME.
#include <algorithm>

#include "protocol/shop.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

// Keeps a diamond shop and a gold shop for the account, with random offers that hold until the
// next refresh hour. Only Info draws: it replaces stale offers and tells the client that it did.
// Buy refuses stale offers, so the client must ask Info again before it can go on buying.
// Purchases are counted in the stored offers themselves, so a new draw starts the counts afresh.
constexpr int DIAMOND_SHOP = 1;
constexpr int GOLD_SHOP = 2;
constexpr int OFFERS_A_SHOP = 10;
constexpr int GOLD_A_DIAMOND = 150;
// One is drawn by its place in the list. As 0 stands there twice, two of the six places mean the
// full price.
constexpr int DISCOUNTS[] = {0, 0, 10, 20, 30, 50};

// The price is for the whole quantity, and the stock is how often the offer can be bought.
// ARTIFACT_EXP:1 gives 10 for 15 diamonds, up to five times.
struct Ware {
    std::string_view rcode;
    int quantity;
    int diamonds;
    int stock;
};

// Needs at least OFFERS_A_SHOP entries, because each draw takes one out. These are 14.
constexpr Ware WARES[] = {
    {"POTION_EXP:1", 10, 10, 5},    {"POTION_EXP:2", 5, 20, 3},    {"POTION_EXP:3", 3, 30, 3},
    {"POTION_EXP:4", 1, 40, 2},     {"ARTIFACT_EXP:1", 10, 15, 5}, {"ARTIFACT_EXP:2", 5, 30, 3},
    {"ARTIFACT_STAR:1", 2, 40, 2},  {"GRA:1", 10, 20, 5},          {"CHAR_S:20", 5, 60, 2},
    {"CHAR:901", 1, 50, 2},         {"CHAR:902", 1, 25, 3},        {"CHAR_RBOX_ALL:1", 1, 200, 1},
    {"ARTI_RBOX_ALL:1", 1, 120, 1}, {"GACHA_CHAR:0", 1, 100, 1},
};

struct LimitedShops {
    RECORD(LimitedShops);

    using ById = std::map<int, LimShopInfo>;
    ById FIELD(offers);
};

int64_t NextRefresh(const Call& call) {
    const int64_t midnight = call.now - call.now % SECONDS_PER_DAY;
    // The first hour after now wins, so the hours must be in rising order. With 9 and 21, ten
    // o'clock gives 21, while 21 sharp gives the next midnight.
    for (const int hour : call.tables.ConstData().limit_shop_time) {
        if (midnight + hour * SECONDS_PER_HOUR > call.now) return midnight + hour * SECONDS_PER_HOUR;
    }
    return midnight + SECONDS_PER_DAY;
}

LimShopInfo DrawOffers(Call& call, int shop) {
    LimShopInfo info{.refreshed = Stamp(call.now), .next_refresh = Stamp(NextRefresh(call))};
    std::vector<Ware> left(std::begin(WARES), std::end(WARES));
    for (int id = 1; id <= OFFERS_A_SHOP; ++id) {
        const auto ware = left.begin() + call.Roll(static_cast<int>(left.size()));
        const bool is_gold = shop == GOLD_SHOP;
        info.products.push_back({.product_id = id,
                                 .product = ItemOf({ware->rcode, ware->quantity}),
                                 .stock = ware->stock,
                                 .cost = Item{.item_id = is_gold ? "GOLD" : "DIA",
                                              .quantity = ware->diamonds * (is_gold ? GOLD_A_DIAMOND : 1)},
                                 .discount = DISCOUNTS[call.Roll(std::size(DISCOUNTS))]});
        // Taken out so that no ware appears twice in a shop, and only after the offer has been
        // built from it.
        left.erase(ware);
    }
    return info;
}

LimShopInfo& OffersOf(Call& call, int shop) {
    // Must come before the look-up, which would add an entry to the map for any number.
    Require(shop == DIAMOND_SHOP || shop == GOLD_SHOP, ResultCode::SHOP_WRONG_ID);
    return call.Part<LimitedShops>().offers[shop];
}

// Offers hold through the very second of their refresh. Those that were drawn later than now are left from before the
// machine's clock was set back.
bool IsStale(const Call& call, const LimShopInfo& offers) {
    return SecondsOf(offers.next_refresh) < call.now || SecondsOf(offers.refreshed) > call.now;
}

void Info(Call& call, const LimShopInfoRequest& request, LimShopInfoResponse& reply) {
    LimShopInfo& offers = OffersOf(call, request.limshop_id);
    // Noted before the draw, after which the old state can no longer be told.
    reply.refreshed = IsStale(call, offers);
    if (reply.refreshed) offers = DrawOffers(call, request.limshop_id);
    reply.info = offers;
}

void Buy(Call& call, const LimShopBuyRequest& request, LimShopBuyResponse& reply) {
    LimShopInfo& offers = OffersOf(call, request.limshop_id);
    Require(!IsStale(call, offers), ResultCode::SHOP_WRONG_REFRESH);
    const auto offer = std::ranges::find(offers.products, request.product_id, &LimShopInfo::Product::product_id);
    // The item is compared as well, because after a new draw the same product_id may stand for
    // another ware.
    Require(offer != offers.products.end() && offer->product->item_id == OrEmpty(request.product).item_id,
            ResultCode::SHOP_WRONG_ID);
    // The test itself counts the purchase: a stock of 2 lets bought reach 1 and 2, and refuses at
    // 3.
    Require(request.howmany == 1 && ++offer->bought <= offer->stock, ResultCode::SHOP_SOLD_OUT);

    // The discount rounds down in the player's favour: 15 diamonds less 10 percent cost 13.
    const ItemInfo price(offer->cost->item_id + ":0", offer->cost->quantity * (100 - offer->discount) / 100);
    Require(request.fullcost == offer->cost->quantity && request.cost == price.m_n_quantity &&
                request.has == call.Amount(price.m_rcode),
            ResultCode::SHOP_WRONG_COST);
    reply.remains = call.Pay(price, ResultCode::SHOP_NOT_ENOUGH_COST);
    call.Grant({offer->product->item_id, offer->product->quantity}, reply.bought);
}

const Routes ROUTES(Info, Buy);

}  // namespace
}  // namespace StandIn
