/*
 * Fetches and raises the purchase counts of event stores, and sends the purchases themselves. Shop
 * and exchange counts sit in deals found by schedule and offer id, while packages and hot deals
 * share one list in which offers are named by text. The package reply replaces that list and the
 * hot deal reply adds to it, so a refresh must run them in this order. After a purchase the count
 * is raised locally, without a new fetch.
 */
#include "net/events/event_store_requests.h"

#include "base/numbers.h"
#include "data/local_game_data.h"
#include "net/deltas.h"
#include "net/send.h"
#include "protocol/event_shop.h"
#include "state/remote_save_data.h"

using namespace protos;
using GameData::COST_TYPE;
using enum GameData::COST_TYPE;

namespace {

// The sum is formed with WrapAdd because plain signed overflow is undefined in C++.
void Raise(EventDealInfo& deal, int count) {
    deal.m_n_count = WrapAdd(deal.m_n_count, count);
}

// Tells whether a reset has passed since the last purchase, so that the count starts afresh. A
// missing schedule, NONE and the reset types that come after HALF_MONTHLY in the enum never reset
// here, so the order of that enum matters. The comparison is strict: at the very moment of the
// reset the old count still stands.
bool HasStartedAgain(const EventStores::Bought& entry) {
    const GameData::JoEventScheduleRow* schedule = Tables().GetEventScheduleInfo(entry.schedule_id);
    if (!schedule || schedule->reset_type == ResetTimeType::NONE || schedule->reset_type > ResetTimeType::HALF_MONTHLY)
        return false;
    return UtilityTime::Now() >
           UtilityTime::GetRemainTimeToDateTime(schedule->reset_type, SecondsOf(entry.last_bought_at));
}

// GOLD and DIA are kept, and any other type, such as P_EVENT_1, becomes P_ARENA. The buying
// requests use the result twice, for the balance they send and for the one they take from the
// reply, so both speak of the same currency.
COST_TYPE CurrencyOfOffer(COST_TYPE cost_type) {
    return cost_type == GOLD || cost_type == DIA ? cost_type : P_ARENA;
}

// Diamonds are taken by the delta.
void NoteOfferBought(int schedule_id, std::string_view package, COST_TYPE currency, int64_t balance) {
    TakeBalance(currency, balance, {GOLD, P_ARENA});
    Player().m_stores.CountPurchase(schedule_id, package);
}

}  // namespace

Request<> ReqEventShopInfo(std::vector<int> schedule_ids) {
    return Send(EventShopInfoRequest{.schedule_id = std::move(schedule_ids)}, [](EventShopInfoResponse& reply) {
        for (const EventShopInfoResponse::Bought& entry : reply.bought) {
            // The fetched count replaces the old one. An offer that the reply doesn't name keeps
            // what it had.
            Player().m_stores.ShopDeal(entry.schedule_id, entry.shop_id).m_n_count = entry.count;
        }
    });
}

Request<> ReqEventTradeInfo(std::vector<int> schedule_ids) {
    return Send(EventTradeInfoRequest{.schedule_id = std::move(schedule_ids)}, [](EventTradeInfoResponse& reply) {
        for (const EventTradeInfoResponse::Traded& entry : reply.traded) {
            Player().m_stores.TradeDeal(entry.schedule_id, entry.trade_id).m_n_count = entry.count;
        }
    });
}

Request<> ReqEventShopBuy(int schedule_id, int shop_id, int64_t cost, int64_t has, COST_TYPE cost_type, int count) {
    const EventShopBuyRequest message{
        .schedule_id = schedule_id, .shop_id = shop_id, .cost = cost, .has = has, .howmany = count};
    return Send(message, [=](EventShopBuyResponse& reply) {
        ApplyDeltas(reply, reply.drops);
        // For a free offer `reply.remains` is not taken. It is also ignored for a currency outside
        // this list, such as DIA.
        if (cost > 0) TakeBalance(cost_type, reply.remains, {GOLD, P_EVENT_1, P_EVENT_2, P_EVENT_3});
        Raise(Player().m_stores.ShopDeal(schedule_id, shop_id), count);
    });
}

Request<> ReqEventTradeBuy(int schedule_id, int trade_id, const std::vector<ItemInfo>& materials, int count) {
    EventTradeBuyRequest message{.schedule_id = schedule_id, .trade_id = trade_id, .howmany = count};
    for (const ItemInfo& material : materials) {
        // The message's own `howmany` counts trades, and this one the pieces for a single trade.
        // Three trades at 5 pieces send 3 and 5, not 15. What the player has is read from the
        // inventory at the call.
        message.items.push_back({.item_id = material.m_rcode,
                                 .howmany = material.m_n_quantity,
                                 .has = Player().inventory.GetInvenItemAmount(material.m_rcode)});
    }
    return Send(message, [=](EventTradeBuyResponse& reply) {
        ApplyDeltas(reply, reply.drops);
        Raise(Player().m_stores.TradeDeal(schedule_id, trade_id), count);
    });
}

Request<> RefreshPopupStoreBuyCount() {
    std::vector<int> packages, hot_deals;
    for (const GameData::JoEventScheduleRow* row : Tables().GetEventScheduleInfos(GameData::EventType::POPUP_STORE)) {
        if (!EventSchedule::CheckActiveEvent(*row)) continue;
        (row->sheet_type == GameData::EventSheetType::HOTDEAL_SHOP ? hot_deals : packages).push_back(row->n_id);
    }
    if (packages.empty() && hot_deals.empty()) return Request<>::Done();

    // The caller gets this request at once, and the handlers finish it later through their copies.
    const Request<> refresh;
    // This step is sent even when `packages` is empty and just hot deals are running, because its
    // reply clears the old list. If it fails, its answer ends the whole refresh and the hot deals
    // are not asked for.
    ReqPackageInfo(packages).Then([hot_deals, refresh](const Answer<>& first) {
        if (!first || hot_deals.empty()) return refresh.Finish(first);
        ReqHotdealShopInfo(hot_deals).Then([refresh](const Answer<>& last) { refresh.Finish(last); });
    });
    return refresh;
}

Request<> ReqPackageInfo(std::vector<int> schedule_ids) {
    return Send(PackageShopInfoRequest{.schedule_ids = std::move(schedule_ids)}, [](PackageShopInfoResponse& reply) {
        for (EventStores::Bought& entry : reply.bought) {
            // Counts from a period that is over are set to 0 before the list is stored. The
            // level-up packages are refreshed after that, when the new list is in place.
            if (HasStartedAgain(entry)) entry.bought = 0;
        }
        Player().m_stores.m_l_bought_package_infos = std::move(reply.bought);
        Player().m_levelup_packages.RefreshLevelUpPackageRewardable();
    });
}

Request<> ReqHotdealShopInfo(std::vector<int> schedule_ids) {
    return Send(HotdealShopInfoRequest{.schedule_ids = std::move(schedule_ids)}, [](HotdealShopInfoResponse& reply) {
        for (const HotdealShopInfoResponse::Bought& entry : reply.bought) {
            // Product 12 is stored under the text "12". ReqHotDealBuy names its purchase in the
            // same way, so both mean the same entry.
            Player().m_stores.AddPackage(entry.schedule_id, std::to_string(entry.product_id), entry.bought);
        }
    });
}

Request<> ReqPackageBuy(int schedule_id, std::string package, int64_t cost, COST_TYPE cost_type) {
    const COST_TYPE currency = CurrencyOfOffer(cost_type);
    const PackageShopBuyRequest message{
        .schedule_id = schedule_id, .package = package, .cost = cost, .has = Player().wallet().Balance(currency)};
    return Send(message, [=](PackageShopBuyResponse& reply) {
        NoteOfferBought(schedule_id, package, currency, reply.cur);
        ApplyDeltas(reply, reply.drops);
    });
}

Request<> ReqHotDealBuy(int schedule_id, int product_id, Item cost, COST_TYPE cost_type) {
    const COST_TYPE currency = CurrencyOfOffer(cost_type);
    const HotdealShopBuyRequest message{.schedule_id = schedule_id,
                                        .product_id = product_id,
                                        .cost = std::move(cost),
                                        .has = Player().wallet().Balance(currency)};
    return Send(message, [=](HotdealShopBuyResponse& reply) {
        NoteOfferBought(schedule_id, std::to_string(product_id), currency, reply.remains);
        ApplyDeltas(reply, reply.drops);
    });
}
