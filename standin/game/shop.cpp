// The standing shops: what was bought of each product since its last reset, and buying more.
#include "protocol/shop.h"

#include <algorithm>

#include "standin/game/routes.h"
#include "standin/game/trading.h"

namespace StandIn {
namespace {

using GameData::COST_TYPE;
using GameData::JoShopRow;
using GameData::ShopType;

// The reply's `remains` tells the balance of these. What is paid in another currency is told with the goods.
constexpr COST_TYPE TOLD_BY_BALANCE[] = {COST_TYPE::DIA, COST_TYPE::P_ARENA, COST_TYPE::P_CRUSADE, COST_TYPE::P_ARTI,
                                         COST_TYPE::P_GUILD};

// What the account has bought, by product id. Read it through PurchasesOf, as counts from before a
// reset stay stored until that function meets them.
struct ShopRecord {
    RECORD(ShopRecord);

    using ByProduct = std::map<int, Purchases>;
    ByProduct FIELD(bought);
};

// Since the product's last reset.
Purchases& PurchasesOf(Call& call, const JoShopRow& product) {
    // A product without an entry gets an empty one here, so a mere look leaves a count of 0
    // behind. Info skips those.
    Purchases& purchases = call.Part<ShopRecord>().bought[product.m_n_id];
    // Resets happen on access, not by a timer: the first look after the reset time clears the
    // count.
    if (IsPastReset(call, product.m_reset_type, purchases.last_time)) purchases = {};
    return purchases;
}

void Info(Call& call, const ShopInfoRequest& request, ShopInfoResponse& reply) {
    std::vector<std::string> names = request.shop_ids;
    if (!request.shop_id.empty()) names.push_back(request.shop_id);
    for (const std::string& name : names) {
        const std::optional<ShopType> shop = ParseEnum<ShopType>(name);
        Require(shop.has_value(), ResultCode::SHOP_WRONG_ID);
        for (const JoShopRow* product : call.tables.GetShopRows(*shop)) {
            const Purchases& purchases = PurchasesOf(call, *product);
            if (purchases.count == 0) continue;
            reply.details.push_back({.prod_id = product->m_n_id,
                                     .bought = purchases.count,
                                     .last = Stamp(purchases.last_time),
                                     .shop_id = name});
        }
    }
}

void Buy(Call& call, const ShopBuyRequest& request, ShopBuyResponse& reply) {
    const JoShopRow& product = Require(call.tables.GetShopRow(request.prod_id), ResultCode::SHOP_WRONG_ID);
    Require(request.shop_id == NameOf(product.m_shop_type), ResultCode::SHOP_WRONG_ID);
    // The cost in the request is for a single piece; the total is worked out further down.
    Require(request.cost == product.m_n_sell_cost, ResultCode::SHOP_WRONG_COST);
    const COST_TYPE currency = product.m_sell_cost_type;
    // The client also sends the balance it believes it has, and a purchase based on another
    // balance is refused.
    Require(request.has == call.Amount(RcodeOf(currency)), ResultCode::SHOP_WRONG_COST);
    // Must come before the count is raised, since a negative number would lower it.
    Require(request.howmany > 0 && request.howmany <= call.tables.ConstData().max_item);

    Purchases& purchases = PurchasesOf(call, product);
    purchases = {.count = purchases.count + request.howmany, .last_time = call.now};
    // The count already includes this purchase. With a limit of 5 and 3 bought, 2 more make 5 and
    // pass, while 3 more make 6 and are refused. A limit of 0 or less means none.
    Require(product.m_n_limit <= 0 || purchases.count <= product.m_n_limit, ResultCode::SHOP_SOLD_OUT);
    const ItemInfo goods = Times(request.howmany, product.m_sell_info);
    // Asked before the payment, so that goods without room aren't charged for.
    RequireRoomFor(call, goods);

    const ItemInfo price = Times(request.howmany, {RcodeOf(currency), product.m_n_sell_cost});
    if (std::ranges::count(TOLD_BY_BALANCE, currency) > 0) {
        reply.remains = call.Pay(price, ResultCode::SHOP_NOT_ENOUGH_COST);
    } else {
        // This form of Pay writes the change into the same delta that the goods go into.
        call.Pay(price, ResultCode::SHOP_NOT_ENOUGH_COST, reply.bought);
    }
    call.Grant(goods, reply.bought);
}

// bought PRODUCT COUNT: so many in all, the last of them just now.
void Bought(Call& call, const Words& words) {
    const JoShopRow& product = Require(call.tables.GetShopRow(words.Number(0)));
    // Sets the count instead of adding to it: "bought 12 3" given twice leaves 3. The time matters
    // as well, since an old one could make the next PurchasesOf clear the count.
    PurchasesOf(call, product) = {.count = words.Number(1), .last_time = call.now};
}

const Routes ROUTES(Info, Buy);
const Verb BOUGHT("bought", Bought);

}  // namespace
}  // namespace StandIn
