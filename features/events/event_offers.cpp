/*
 * Turns a row of an event's schedule into one common form, so that packages and hot deals can be
 * checked and bought alike. Of picks the table by sheet type, the checks compare the offer with
 * the player's purchases and wallet, and Buy sends the request that fits its kind.
 */
#include "features/events/event_offers.h"

#include "data/local_game_data.h"
#include "net/events/event_store_requests.h"
#include "state/remote_save_data.h"

using GameData::COST_TYPE;
using GameData::EventSheetType;

std::optional<EventOffer> EventOffer::Of(const GameData::JoEventScheduleRow& schedule, int index) {
    if (schedule.sheet_type == EventSheetType::DIA_SHOP_CASH) return std::nullopt;
    if (schedule.sheet_type == EventSheetType::PACKAGE_SHOP) {
        const std::vector<GameData::PackageData>& rows = Tables().GetPackageDatas(schedule.sheet_group_no);
        // Only the upper end is tested, so index must not be negative.
        if (index >= std::ssize(rows)) return std::nullopt;
        const GameData::PackageData& row = rows[index];
        return EventOffer{.schedule_id = schedule.n_id,
                          .id = row.id,
                          .product = row.package_id,
                          .currency = row.cost_type,
                          .cost = row.cost,
                          .limit = row.max_count,
                          .goods = row.rewards};
    }
    // Sheet types other than the two above are read as hot deals.
    const std::vector<GameData::ShopData>& rows = Tables().GetHotdealShopDatas(schedule.sheet_group_no);
    if (index >= std::ssize(rows)) return std::nullopt;
    const GameData::ShopData& row = rows[index];
    // Purchases are looked up by text, so a hot deal with id 42 is counted under "42".
    return EventOffer{.schedule_id = schedule.n_id,
                      .is_hot_deal = true,
                      .id = row.id,
                      .product = std::to_string(row.id),
                      .currency = row.cost_type,
                      .cost = row.cost,
                      .limit = row.max_count};
}

int EventOffer::BoughtOf(std::string_view product) {
    const EventStores::Bought* record = Player().m_stores.FindPackage(product);
    return record ? record->bought : 0;
}

bool EventOffer::IsAffordable() const {
    // Another currency counts as a balance of 0, so an offer in it passes only if it costs
    // nothing.
    const bool counts = currency == COST_TYPE::GOLD || currency == COST_TYPE::DIA || currency == COST_TYPE::P_ARENA;
    return (counts ? Player().wallet().Balance(currency) : 0) >= cost;
}

Request<> EventOffer::Buy() const {
    if (!is_hot_deal) return ReqPackageBuy(schedule_id, product, cost, currency);
    return ReqHotDealBuy(schedule_id, id, {.item_id = std::string(NameOf(currency)), .quantity = cost}, currency);
}
