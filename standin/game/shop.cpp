// The standing shops: what was bought of each product since its last reset, and buying more.
#include "protocol/shop.h"

#include <algorithm>
#include <climits>

#include "standin/game/routes.h"

namespace StandIn {
namespace {

using GameData::COST_TYPE;
using GameData::JoShopRow;
using GameData::ShopType;

// The reply's `remains` tells the balance of these. What is paid in another currency is told with the goods.
constexpr COST_TYPE TOLD_BY_BALANCE[] = {COST_TYPE::DIA, COST_TYPE::P_ARENA, COST_TYPE::P_CRUSADE, COST_TYPE::P_ARTI,
                                         COST_TYPE::P_GUILD};

// Of one product.
struct Purchases {
    RECORD(Purchases);

    int FIELD(count);
    int64_t FIELD(last_time);
};

struct ShopRecord {
    RECORD(ShopRecord);

    using ByProduct = std::map<int, Purchases>;
    ByProduct FIELD(bought);
};

// A product's count starts again when this number changes.
int64_t PeriodOf(const JoShopRow& product, int64_t time) {
    switch (product.m_reset_type) {
        case ResetTimeType::NONE: return 0;
        case ResetTimeType::DAILY: return GameDay(time);
        case ResetTimeType::WEEKLY: return GameWeek(time);
        default: return GameMonth(time);
    }
}

// Since the product's last reset.
Purchases& PurchasesOf(Call& call, const JoShopRow& product) {
    Purchases& purchases = call.Part<ShopRecord>().bought[product.m_n_id];
    if (PeriodOf(product, purchases.last_time) != PeriodOf(product, call.now)) purchases = {};
    return purchases;
}

std::string RcodeOf(COST_TYPE currency) {
    return Text::Fill("{0}:0", currency);
}

// So many times the amount.
ItemInfo Times(int count, const ItemInfo& goods) {
    const int64_t amount = int64_t{count} * goods.m_n_quantity;
    Require(amount <= INT_MAX);
    return {goods.m_rcode, static_cast<int>(amount)};
}

// Nobody pays for what would not fit.
void RequireRoomFor(const Call& call, const ItemInfo& goods) {
    const GameData::JoConstDataRow& constants = call.tables.ConstData();
    const int64_t amount = call.Amount(goods.m_rcode) + goods.m_n_quantity;
    switch (goods.m_category) {
        case ItemCategory::STAMINA:
            return Require(amount <= constants.staminaHardLimit, ResultCode::DIASHOP_STAMINA_OVER);
        case ItemCategory::ARENA_TICKET: return Require(amount <= constants.arenaticketHardLimit);
        case ItemCategory::RAID_TICKET: return Require(amount <= constants.raid_ticket_hard_limit);
        case ItemCategory::SKIN:
            return Require(std::ranges::count(call.account.skins, Text::Parse<int>(goods.m_id).value_or(0)) == 0,
                           ResultCode::SHOP_SOLD_OUT);
        default: return;
    }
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
    Require(request.cost == product.m_n_sell_cost, ResultCode::SHOP_WRONG_COST);
    const COST_TYPE currency = product.m_sell_cost_type;
    Require(request.has == call.Amount(RcodeOf(currency)), ResultCode::SHOP_WRONG_COST);
    Require(request.howmany > 0 && request.howmany <= call.tables.ConstData().max_item);

    Purchases& purchases = PurchasesOf(call, product);
    purchases = {.count = purchases.count + request.howmany, .last_time = call.now};
    Require(product.m_n_limit <= 0 || purchases.count <= product.m_n_limit, ResultCode::SHOP_SOLD_OUT);
    const ItemInfo goods = Times(request.howmany, product.m_sell_info);
    RequireRoomFor(call, goods);

    const ItemInfo price = Times(request.howmany, {RcodeOf(currency), product.m_n_sell_cost});
    if (std::ranges::count(TOLD_BY_BALANCE, currency) > 0) {
        reply.remains = call.Pay(price, ResultCode::SHOP_NOT_ENOUGH_COST);
    } else {
        call.Pay(price, ResultCode::SHOP_NOT_ENOUGH_COST, reply.bought);
    }
    call.Grant(goods, reply.bought);
}

// bought PRODUCT COUNT: so many in all, the last of them just now.
void Bought(Call& call, const Words& words) {
    const JoShopRow& product = Require(call.tables.GetShopRow(words.Number(0)));
    PurchasesOf(call, product) = {.count = words.Number(1), .last_time = call.now};
}

const Routes ROUTES(Info, Buy);
const Verb BOUGHT("bought", Bought);

}  // namespace
}  // namespace StandIn
