/*
 * Keeps purchase counts for event stores in three flat lists. Packages are looked up by name
 * alone, shop and exchange offers by schedule and sheet together, and a missing record is added by
 * the call that counts or asks for it.
 */
#include "state/events/event_stores.h"

#include <algorithm>

#include "base/numbers.h"

namespace {

EventDealInfo& DealIn(std::vector<EventDealInfo>& deals, int schedule_id, int sheet_id) {
    for (EventDealInfo& deal : deals) {
        if (deal.m_n_schedule_id == schedule_id && deal.m_n_sheet_id == sheet_id) return deal;
    }
    // Merely asking leaves a record with count 0. The reference holds until the same list grows;
    // the other list does not affect it.
    return deals.emplace_back(EventDealInfo{schedule_id, sheet_id});
}

}  // namespace

EventStores::Bought* EventStores::FindPackage(std::string_view package) {
    const auto entry = std::ranges::find(m_l_bought_package_infos, package, &Bought::package);
    return entry == m_l_bought_package_infos.end() ? nullptr : &*entry;
}

void EventStores::AddPackage(int schedule_id, std::string_view package, int bought) {
    // Appends without looking for an earlier entry. FindPackage would keep returning the first of
    // two, so CountPurchase looks before it adds.
    m_l_bought_package_infos.push_back(
        {.schedule_id = schedule_id, .package = std::string(package), .bought = bought, .end_at = protos::Timestamp()});
}

void EventStores::CountPurchase(int schedule_id, std::string_view package) {
    if (Bought* entry = FindPackage(package)) {
        // The entry keeps the schedule it was added with; `schedule_id` serves only a new one.
        entry->bought = WrapAdd(entry->bought, 1);
    } else {
        AddPackage(schedule_id, package, 1);
    }
}

EventDealInfo& EventStores::ShopDeal(int schedule_id, int shop_id) {
    return DealIn(m_l_event_shop, schedule_id, shop_id);
}

EventDealInfo& EventStores::TradeDeal(int schedule_id, int trade_id) {
    return DealIn(m_l_event_trade, schedule_id, trade_id);
}
