// What events sell: packages and hot deals, the steps of level-up packages, and an event's own shop and exchange.
#include <algorithm>

#include "protocol/attendance.h"
#include "protocol/event_shop.h"
#include "standin/game/routes.h"
#include "standin/game/schedules.h"
#include "standin/game/trading.h"

namespace StandIn {
namespace {

using GameData::COST_TYPE;
using GameData::EventSheetType;
using GameData::JoEventScheduleRow;

// The table of hot deals keeps no goods, so each gives these.
constexpr std::string_view HOT_DEAL_GOODS = "POTION_EXP:4";
constexpr int HOT_DEAL_AMOUNT = 1;

// What was taken of one schedule's offers. A hot deal goes by its id as text.
struct StoreCounts {
    RECORD(StoreCounts);

    using ByProduct = std::map<std::string, Purchases>;
    // Bought since the last reset. CountsOf sets an outdated count back to 0 but leaves the entry
    // and its last time.
    ByProduct FIELD(packs);
    // When a daily package stops.
    using Ends = std::map<std::string, int64_t>;
    Ends FIELD(ends);
    using ById = std::map<int, int>;
    // Units by the offer's m_n_id, not visits to the shop. CountsOf doesn't set these or the
    // traded ones back, so their limits hold for as long as the schedule's entry does.
    ById FIELD(bought);
    ById FIELD(traded);
};

struct EventStoreRecord {
    RECORD(EventStoreRecord);

    using BySchedule = std::map<int, StoreCounts>;
    BySchedule FIELD(stores);
    // By level-up package that is owned: the last step collected.
    using Steps = std::map<std::string, int>;
    Steps FIELD(last_steps);
};

// Resets happen here, when the counts are looked at, so a handler must come through this and not
// read the stores itself. The reference leads into the call's record: what is written through it
// lasts if the call succeeds. An id seen for the first time gets an empty entry.
StoreCounts& CountsOf(Call& call, int schedule_id) {
    StoreCounts& counts = call.Part<EventStoreRecord>().stores[schedule_id];
    if (const JoEventScheduleRow* schedule = call.tables.GetEventScheduleInfo(schedule_id)) {
        for (auto& [product, purchases] : counts.packs) {
            if (IsPastReset(call, schedule->reset_type, purchases.last_time)) purchases.count = 0;
        }
    }
    return counts;
}

// The key is compared with the member that `field` points to, so one search serves all four kinds
// of offers. The result refers into the given list and lives no longer than that.
template <class Offer, class Key, class Field>
const Offer& RequireOffer(const std::vector<Offer>& offers, const Key& key, Field field) {
    const auto offer = std::ranges::find(offers, key, field);
    Require(offer != offers.end(), ResultCode::SHOP_WRONG_ID);
    return *offer;
}

// Diamonds leave through the delta. The others' balance is given.
int64_t PayPrice(Call& call, COST_TYPE currency, const ItemInfo& price, Optional<InventoryDelta>& drops) {
    // The overload without a delta returns what is left, for the reply to tell. For diamonds the
    // delta tells it, and 0 is returned.
    if (currency != COST_TYPE::DIA) return call.Pay(price, ResultCode::SHOP_NOT_ENOUGH_COST);
    call.Pay(price, ResultCode::SHOP_NOT_ENOUGH_COST, drops);
    return 0;
}

// Counts and pays one package or hot deal, for which the client has named `cost` and `has`.
template <class Offer>
int64_t PayForPack(Call& call, Purchases& purchases, const Offer& offer, int64_t cost, int64_t has,
                   Optional<InventoryDelta>& drops) {
    const ItemInfo price(RcodeOf(offer.cost_type), offer.cost);
    // The client must have seen the true price and the true balance. For an offer of 300 and an
    // account holding 500 it has to name exactly 300 and 500; an outdated balance is refused even
    // if it would suffice.
    Require(cost == offer.cost && has == call.Amount(price.m_rcode), ResultCode::SHOP_WRONG_COST);
    // Counted before the limit is checked: with a max_count of 3 the third purchase makes 3 and
    // passes, the fourth makes 4 and is refused. The refusal ends the call before Game::Serve
    // keeps the account, so the raised count is lost with it.
    purchases = {.count = purchases.count + 1, .last_time = call.now};
    Require(purchases.count <= offer.max_count, ResultCode::SHOP_SOLD_OUT);
    return PayPrice(call, offer.cost_type, price, drops);
}

void Packages(Call& call, const PackageShopInfoRequest& request, PackageShopInfoResponse& reply) {
    for (const int id : request.schedule_ids) {
        StoreCounts& counts = CountsOf(call, id);
        for (const auto& [product, purchases] : counts.packs) {
            // A product that has no end gets a 0 in ends by this lookup and is told as Stamp(0).
            // The loop runs over packs, another map, so the insertion doesn't disturb it.
            reply.bought.push_back({.schedule_id = id,
                                    .package = product,
                                    .bought = purchases.count,
                                    .end_at = Stamp(counts.ends[product]),
                                    .last_bought_at = Stamp(purchases.last_time)});
        }
    }
}

void BuyPackage(Call& call, const PackageShopBuyRequest& request, PackageShopBuyResponse& reply) {
    const JoEventScheduleRow& store = RequireRunning(call, request.schedule_id, ResultCode::SHOP_NOT_NOW);
    // The same field sheet_group_no leads to packages, hot deals, shops or trades, so the type has
    // to be right before the number picks a list.
    Require(store.sheet_type == EventSheetType::PACKAGE_SHOP, ResultCode::SHOP_WRONG_ID);
    const auto& offer = RequireOffer(call.tables.GetPackageDatas(store.sheet_group_no), request.package,
                                     &GameData::PackageData::package_id);
    Purchases& purchases = CountsOf(call, store.n_id).packs[offer.package_id];
    reply.cur = PayForPack(call, purchases, offer, request.cost, request.has, reply.drops);
    call.Grant(offer.rewards, reply.drops);
}

void HotDeals(Call& call, const HotdealShopInfoRequest& request, HotdealShopInfoResponse& reply) {
    for (const int id : request.schedule_ids) {
        for (const auto& [product, purchases] : CountsOf(call, id).packs) {
            // Packages share this map, so a key that isn't a number is told as product 0.
            reply.bought.push_back(
                {.schedule_id = id, .product_id = Text::Parse<int>(product).value_or(0), .bought = purchases.count});
        }
    }
}

void BuyHotDeal(Call& call, const HotdealShopBuyRequest& request, HotdealShopBuyResponse& reply) {
    const JoEventScheduleRow& store = RequireRunning(call, request.schedule_id);
    Require(store.sheet_type == EventSheetType::HOTDEAL_SHOP, ResultCode::SHOP_WRONG_ID);
    const auto& offer = RequireOffer(call.tables.GetHotdealShopDatas(store.sheet_group_no), request.product_id,
                                     &GameData::ShopData::id);
    const Item cost = OrEmpty(request.cost);
    // PayForPack compares amounts only, so the currency is checked here.
    Require(cost.item_id == NameOf(offer.cost_type), ResultCode::SHOP_WRONG_COST);
    Purchases& purchases = CountsOf(call, store.n_id).packs[std::to_string(offer.id)];
    reply.remains = PayForPack(call, purchases, offer, cost.quantity, request.has, reply.drops);
    call.Grant(ItemInfo(HOT_DEAL_GOODS, HOT_DEAL_AMOUNT), reply.drops);
}

// The request doesn't name the package: it is the one whose turn that step is.
void CollectStep(Call& call, const LevelupPackageRewardRequest& request, LevelupPackageRewardResponse& reply) {
    for (auto& [product, last_step] : call.Part<EventStoreRecord>().last_steps) {
        const auto& steps = Require(call.tables.GetLevelUpPackageRow(product)).l_package_data;
        // Needs the steps sorted by m_n_id. With steps 11, 12 and 13 and 11 collected this finds
        // 12; with 0, nothing collected yet, it finds 11. So a step can be neither skipped nor
        // collected twice.
        const auto next = std::ranges::upper_bound(steps, last_step, {}, &GameData::LevelUpPackage::m_n_id);
        // Finished packages, and those with another step due, are passed over, as a later one may
        // still match.
        if (next == steps.end() || next->m_n_id != request.reward_id) continue;
        Require(call.account.profile.level >= next->m_n_require_level);
        last_step = next->m_n_id;
        return call.Grant(next->m_reward, reply.reward);
    }
    throw Refusal{ResultCode::BAD_REQUEST};
}

void TellSteps(Call& call, const LobbyRequest& request, LobbyResponse& reply) {
    if (request.quick) return;
    for (const auto& [product, last_step] : call.Part<EventStoreRecord>().last_steps)
        Made(reply.levelup_package).rewarded.push_back({.product_id = product, .last_reward = last_step});
}

// A limit of 0 is none.
void CountDeal(const Call& call, int& taken, int more, int limit) {
    // The amount is the client's. Zero or less would leave or lower the count, so it must be
    // positive, and max_item caps it before anything is multiplied.
    Require(more > 0 && more <= call.tables.ConstData().max_item);
    taken += more;
    // With a limit of 10 and 8 taken, 2 more pass and 3 are refused.
    Require(limit == 0 || taken <= limit, ResultCode::SHOP_SOLD_OUT);
}

// Room is asked for the whole lot: three times a product of 5 needs room for 15.
void GrantTimes(Call& call, int count, const ItemInfo& one, Optional<InventoryDelta>& drops) {
    const ItemInfo goods = Times(count, one);
    RequireRoomFor(call, goods);
    call.Grant(goods, drops);
}

void ShopInfo(Call& call, const EventShopInfoRequest& request, EventShopInfoResponse& reply) {
    for (const int id : request.schedule_id) {
        for (const auto& [offer, count] : CountsOf(call, id).bought)
            reply.bought.push_back({.schedule_id = id, .shop_id = offer, .count = count});
    }
}

void Buy(Call& call, const EventShopBuyRequest& request, EventShopBuyResponse& reply) {
    const JoEventScheduleRow& event = RequireRunning(call, request.schedule_id);
    const auto& shop = Require(call.tables.GetEventShopRowsByGroupNo(event.sheet_group_no), ResultCode::SHOP_WRONG_ID);
    const auto& offer = RequireOffer(shop.m_l_event_shop_data, request.shop_id, &GameData::EventShop::m_n_id);
    const std::string currency = RcodeOf(offer.m_currency_type);
    // The cost is that of one unit: three at 50 are bought by naming 50, and 150 is paid.
    Require(request.cost == offer.m_n_cost && request.has == call.Amount(currency), ResultCode::SHOP_WRONG_COST);
    CountDeal(call, CountsOf(call, event.n_id).bought[offer.m_n_id], request.howmany, offer.m_n_buy_limit_count);
    PayPrice(call, offer.m_currency_type, Times(request.howmany, {currency, offer.m_n_cost}), reply.drops);
    for (const ItemInfo& product : offer.m_l_event_product) GrantTimes(call, request.howmany, product, reply.drops);
    // Read last, so that it includes goods of the same currency that the purchase itself has
    // brought.
    if (offer.m_currency_type != COST_TYPE::DIA) reply.remains = call.Amount(currency);
}

void TradeInfo(Call& call, const EventTradeInfoRequest& request, EventTradeInfoResponse& reply) {
    for (const int id : request.schedule_id) {
        for (const auto& [trade, count] : CountsOf(call, id).traded)
            reply.traded.push_back({.schedule_id = id, .trade_id = trade, .count = count});
    }
}

void Trade(Call& call, const EventTradeBuyRequest& request, EventTradeBuyResponse& reply) {
    const JoEventScheduleRow& event = RequireRunning(call, request.schedule_id);
    const auto& stall =
        Require(call.tables.GetEventTradeRowsByGroupNo(event.sheet_group_no), ResultCode::SHOP_WRONG_ID);
    const auto& trade = RequireOffer(stall.m_l_event_material, request.trade_id, &GameData::EventTrade::m_n_id);
    const auto is_named = [&](const ItemInfo& material, const EventTradeBuyRequest::Which& named) {
        return named.item_id == material.m_rcode && named.howmany == material.m_n_quantity &&
               named.has == call.Amount(material.m_rcode);
    };
    // The materials must come in the table's order and number, each with the amount for a single
    // trade and the balance before paying.
    Require(std::ranges::equal(trade.m_l_material_item, request.items, is_named), ResultCode::SHOP_WRONG_COST);
    CountDeal(call, CountsOf(call, event.n_id).traded[trade.m_n_id], request.howmany, trade.m_n_trade_limit_count);
    // If a later material falls short, the refusal drops the whole call, and the earlier payments
    // with it.
    for (const ItemInfo& material : trade.m_l_material_item)
        call.Pay(Times(request.howmany, material), ResultCode::SHOP_NOT_ENOUGH_COST, reply.drops);
    GrantTimes(call, request.howmany, trade.m_result_item, reply.drops);
}

// package SCHEDULE PRODUCT [hours=N]: it was bought for money; a daily one runs so much longer.
void Package(Call& call, const Words& words) {
    const std::string& product = words.Text(1);
    StoreCounts& counts = CountsOf(call, words.Number(0));
    // Set, not added to, so repeating the line still leaves one purchase. Neither price nor goods
    // are moved here.
    counts.packs[product] = {.count = 1, .last_time = call.now};
    if (const int hours = words.Option("hours", 0)) counts.ends[product] = call.now + hours * SECONDS_PER_HOUR;
    if (call.tables.GetLevelUpPackageRow(product)) call.Part<EventStoreRecord>().last_steps[product] = 0;
}

const Routes ROUTES(Packages, BuyPackage, HotDeals, BuyHotDeal, CollectStep, ShopInfo, Buy, TradeInfo, Trade);
const Shares SHARES(TellSteps);
const Verb PACKAGE("package", Package);

}  // namespace
}  // namespace StandIn
