// What the player has bought in the stores that events open.
#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "protocol/event_shop.h"

// How often one offer of an event's shop or exchange was taken.
struct EventDealInfo {
    int m_n_schedule_id = 0;
    int m_n_sheet_id = 0;
    int m_n_count = 0;
};

// Packages and hot deals share one list, in which a hot deal goes by its product id in decimal.
class EventStores {
public:
    using Bought = protos::PackageShopInfoResponse::Bought;

    // The first entry of a package, or none.
    Bought* FindPackage(std::string_view package);
    // Adds an entry that has no end.
    void AddPackage(int schedule_id, std::string_view package, int bought);
    // Counts one purchase.
    void CountPurchase(int schedule_id, std::string_view package);

    // The record of an offer. It is made when it is missing, which moves the others.
    EventDealInfo& ShopDeal(int schedule_id, int shop_id);
    EventDealInfo& TradeDeal(int schedule_id, int trade_id);

    std::vector<Bought> m_l_bought_package_infos;
    std::vector<EventDealInfo> m_l_event_shop;
    std::vector<EventDealInfo> m_l_event_trade;
};
